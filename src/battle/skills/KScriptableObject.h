#pragma once

#include <vector>

#include "engine/describe/Asset.h"

namespace talvenor {

class KScriptableObject;

// The life of a skill's copy. A loaded asset is never changed: battles run on copies. So that a fight that
// is warm takes no memory, each copy serves many uses, one after the other.
//  1. Whoever runs an asset asks its own BattleCopies for a copy (Make; in an asset: CopyForBattle). The
//     copy then does the same for what it runs itself (OwnParts).
//  2. It is in use until it is given back (GiveBack), which may well happen while it is running.
//  3. From the next step on it is free, once no event would call it or its own copies any more (IsFree):
//     what a skill left on a unit may last for long.
//  4. The next Make gets a free copy, made new: the asset's values, all running state as constructed, and
//     another identity. References to the former use are empty then, and what that one left on units
//     belongs to somebody else. Only the memory is the same.
//  5. The ability manager owns all copies and destroys them between battles.
// The controllers that run abilities serve again by the same rules (AbilityController::PrepareNextUse).

/// The copies that somebody works with in a battle, such as the abilities and actions of one skill.
class BattleCopies {
public:
    BattleCopies() = default;
    /// A copy of their holder makes its own. A holder that is made new goes on with the copies it has.
    BattleCopies(const BattleCopies&) {}
    BattleCopies& operator=(const BattleCopies&) { return Renew(), *this; }

    template <class T>
    Ref<T> Make(const Ref<T>& original) {
        return original ? Make(*original).template As<T>() : nullptr;
    }
    /// Puts copies in the place of the originals.
    template <class T>
    void Own(std::vector<Ref<T>>& originals) {
        for (Ref<T>& original : originals) original = Make(original);
    }
    /// The use of one is over. It may be what is running right now, and serves again from the next step on.
    void GiveBack(const Ref<KScriptableObject>& copy);
    /// All serve again at once: whoever calls this knows that they rest.
    void Renew();
    /// Whether all have done their work.
    bool AreFree() const;

private:
    struct Entry {
        Identity original;
        Ref<KScriptableObject> copy;
        int64_t freeSince;  // the step; endless while it is in use
    };
    Ref<KScriptableObject> Make(KScriptableObject& original);
    std::vector<Entry> all_;
};

/// The base of everything designers author for skills: abilities, actions, triggers, target rules. The loaded
/// asset is never changed; a battle runs copies.
class KScriptableObject : public Asset {
public:
    /// A new copy for this battle: the same values, other assets still shared, all running state as
    /// constructed.
    Ref<KScriptableObject> DeepCopy();

    /// Whether a copy has done its work: no event would call it or one of its own copies any more.
    virtual bool IsFree() const { return !IsListening() && copies_.AreFree(); }
    /// The battle is being cleared, and this copy goes with it. All abilities have ended before.
    virtual void Clear() {}

protected:
    /// Runs on a new copy: classes that own further assets replace them by copies here.
    virtual void OwnParts() {}
    /// Copies of this object's own.
    template <class T>
    Ref<T> CopyForBattle(const Ref<T>& asset) {
        return copies_.Make(asset);
    }
    template <class T>
    void CopyForBattle(std::vector<Ref<T>>& assets) {
        copies_.Own(assets);
    }
    /// One that was made while this object acted, and is done.
    void GiveBack(const Ref<KScriptableObject>& copy) { copies_.GiveBack(copy); }

private:
    friend class BattleCopies;
    /// Makes a free copy of this asset as good as a new one.
    bool Renew(KScriptableObject& copy) const;
    BattleCopies copies_;
};

/// Copies that last as long as the battle.
template <class T>
Ref<T> CopyForBattle(const Ref<T>& asset) {
    return asset ? asset->DeepCopy().template As<T>() : nullptr;
}

template <class T>
void CopyForBattle(std::vector<Ref<T>>& assets) {
    for (Ref<T>& asset : assets) asset = CopyForBattle(asset);
}

}  // namespace talvenor
