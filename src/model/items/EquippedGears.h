#pragma once

#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

/// What one hero wears: instance ids by slot, null where nothing is worn.
struct EquippedGears {
    enum { INDEX_WEAPON, INDEX_HEAD, INDEX_ARMOR, INDEX_LEG, INDEX_ARTIFACT, COUNT };

    List<Text> equips = List<Text>(COUNT);  // shorter in old data, until the missing slots are asked for

    Text Get(int slot);
    void Set(int slot, const Text& id);
    bool IsContains(const Text& id) const { return !id.empty() && equips.Contains(id); }
    void Remove(const Text& id);
    int CountNumOfWearingGears() const;
};

/// Which heroes wear an artifact of one kind: instance ids, null where the place is free.
struct HeroEquipedArtifact {
    static constexpr int COUNT = 8;

    List<Text> equips = List<Text>(COUNT);

    void Set(int slot, const Text& hero);
    bool IsContains(const Text& hero) const { return GetIndex(hero) >= 0; }
    void Remove(const Text& hero);
    /// Returns the hero's place, or -1 if the hero doesn't wear such an artifact.
    int GetIndex(const Text& hero) const { return hero.empty() ? -1 : equips.IndexOf(hero); }
    /// Moves free places to the end.
    void SortList();
};

}  // namespace talvenor
