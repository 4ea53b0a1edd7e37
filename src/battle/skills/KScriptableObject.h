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

protected:
    /// Runs on a new copy: classes that own further assets replace them by copies here.
    virtual void OwnParts() {}
};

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
