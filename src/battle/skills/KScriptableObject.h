#pragma once

#include "engine/describe/Asset.h"

namespace talvenor {

/// The base of everything designers author for skills: abilities, actions, triggers, target rules. The loaded
/// asset is never changed; a battle runs copies.
class KScriptableObject : public Asset {
public:
    /// A copy for this battle: the same values, other assets still shared, all running state as constructed.
    /// The ability manager keeps it and destroys it between battles.
    Ref<KScriptableObject> DeepCopy();

    /// Whether a copy has done its work: no event would call it or one of its parts any more.
    bool IsFree() const;
    /// Makes a free copy as good as a new one. References to it are empty then, and what its last use left on
    /// units belongs to another source, as if there were a new copy for every use.
    void BeginAnew();

protected:
    /// Runs on a new copy: classes that own further assets replace them by copies here.
    virtual void OwnParts() {}

private:
    std::vector<KScriptableObject*> parts_;  // the copies that OwnParts made
};

/// Makes all copies of a list begin anew, and the list refer to them again.
template <class T>
void BeginAnew(std::vector<Ref<T>>& copies) {
    for (Ref<T>& ref : copies) {
        T* copy = ref.Get();
        if (copy) copy->BeginAnew();
        ref = copy;
    }
}

/// DeepCopy as the class it is.
template <class T>
Ref<T> CopyForBattle(const Ref<T>& asset) {
    return asset ? asset->DeepCopy().template As<T>() : nullptr;
}

template <class T>
void CopyForBattle(std::vector<Ref<T>>& assets) {
    for (Ref<T>& asset : assets) asset = CopyForBattle(asset);
}

}  // namespace talvenor
