#pragma once

#include <vector>

#include "engine/describe/Asset.h"

namespace talvenor {

class KScriptableObject;

// The life of a copy of a skill asset. Battles run on copies, so that assets stay as they were loaded. Copies
// are used again, one use after the other, so that a fight soon needs no new memory.
//   1. Code that runs an asset gets a copy, mostly from its own BattleCopies (Make; in an asset:
//      CopyForBattle). The copy then gets copies of the assets that it runs itself (CopyParts).
//   2. The copy is in use until it is given back (GiveBack). It may still be running at that moment.
//   3. From the next step on, the copy is free if no event can call it or its own copies any more (IsFree).
//      That may take long, because events of a unit can still use what a skill has left on that unit.
//   4. The next Make takes a free copy and makes it like new: it gets the asset's values, the initial
//      running state and another identity. So references from the former use are empty, and effects that the
//      former use has left on units don't count as effects of the new use.
//   5. The ability manager owns all copies and destroys them between battles.
// The controllers that run abilities are reused by the same rules (AbilityController::PrepareNextUse).

/// The copies that one object uses in a battle, such as the abilities and actions of a skill.
class BattleCopies {
public:
    BattleCopies() = default;
    /// When the object that holds the copies is copied, the new object starts without any. An object that is
    /// made like new keeps those that it has.
    BattleCopies(const BattleCopies&) {}
    BattleCopies& operator=(const BattleCopies&) { return Renew(), *this; }

    template <class T>
    Ref<T> Make(const Ref<T>& original) {
        return original ? Make(*original).template As<T>() : nullptr;
    }
    /// Replaces the originals by copies.
    template <class T>
    void ReplaceWithCopies(std::vector<Ref<T>>& originals) {
        for (Ref<T>& original : originals) original = Make(original);
    }
    /// Ends the use of a copy, which may be running right now. It can be used again from the next step on.
    void GiveBack(const Ref<KScriptableObject>& copy);
    /// Makes all copies free at once. The caller has to know that none is running.
    void Renew();
    /// Returns true if no event can call any of the copies. Some may still be running.
    bool AreFree() const;

private:
    struct Entry {
        Identity original;
        Ref<KScriptableObject> copy;
        int64_t freeSince;  // it can be used again after this step
    };
    Ref<KScriptableObject> Make(KScriptableObject& original);
    std::vector<Entry> all_;
};

/// The base of most assets for skills, such as abilities, actions, triggers and target rules. A battle runs
/// copies of those that have a running state.
class KScriptableObject : public Asset {
public:
    /// Returns a new copy for this battle. It has the same values, the initial running state, and copies of
    /// the assets that it runs itself (CopyParts). It shares all others.
    Ref<KScriptableObject> DeepCopy();

    /// Returns true if no event would call this copy or one of its own copies.
    virtual bool IsFree() const { return !IsListening() && copies_.AreFree(); }
    /// Called before the copy is destroyed with its battle. All abilities have ended by then.
    virtual void Clear() {}

protected:
    /// Called on a copy that is new, or like new. Classes that own more assets replace them by copies here.
    virtual void CopyParts() {}
    /// Makes copies that belong to this object.
    template <class T>
    Ref<T> CopyForBattle(const Ref<T>& asset) {
        return copies_.Make(asset);
    }
    template <class T>
    void CopyForBattle(std::vector<Ref<T>>& assets) {
        copies_.ReplaceWithCopies(assets);
    }
    /// Gives back a copy that was made while this object acted, and isn't needed any more.
    void GiveBack(const Ref<KScriptableObject>& copy) { copies_.GiveBack(copy); }

private:
    friend class BattleCopies;
    /// Makes a free copy of this asset like new.
    bool Renew(KScriptableObject& copy) const;
    BattleCopies copies_;
};

/// Makes copies that last as long as the battle.
template <class T>
Ref<T> CopyForBattle(const Ref<T>& asset) {
    return asset ? asset->DeepCopy().template As<T>() : nullptr;
}

template <class T>
void CopyForBattle(std::vector<Ref<T>>& assets) {
    for (Ref<T>& asset : assets) asset = CopyForBattle(asset);
}

}  // namespace talvenor
