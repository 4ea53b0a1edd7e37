#pragma once

#include <memory>
#include <unordered_set>
#include <vector>

#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "model/items/EquippedGears.h"

namespace talvenor {

/// What the player's heroes wear.
struct KeyEquippedGear {
    // By the hero's instance id.
    Map<Text, std::shared_ptr<EquippedGears>> EquippedOfHeroes{kEmpty};
    Map<Text, int> EquippedSkin{kEmpty};
    // By the artifact's item id.
    Map<Text, std::shared_ptr<HeroEquipedArtifact>> EquipedArtifactOfHero{kEmpty};

    /// Returns the id of the hero's skin, or 0 for the hero's own look.
    int GetSkinEquippedByHero(std::string_view heroInstanceId) const {
        return EquippedSkin.Get(heroInstanceId);
    }
    void SetSkinEquippedByHero(const Text& heroInstanceId, int skinId) {
        EquippedSkin[heroInstanceId] = skinId;
    }

    /// Returns what a hero wears, or null if there is no entry for the hero.
    std::shared_ptr<EquippedGears> GetEquippedGearsOfHero(std::string_view heroInstanceId) const {
        return EquippedOfHeroes.Get(heroInstanceId);
    }
    /// Null removes the hero's entry.
    void SetEquippedGearsOfHero(const Text& heroInstanceId, std::shared_ptr<EquippedGears> gears);
    bool IsEquipped(const Text& gearInstanceId) const { return FindEquippedGears(gearInstanceId) != nullptr; }
    /// Returns all that the hero with this gear wears, or null if no hero wears it.
    std::shared_ptr<EquippedGears> FindEquippedGears(const Text& gearInstanceId) const;
    Text FindOwnerHero(const Text& gearInstanceId) const;
    /// Returns the instance ids of all gears and artifacts that are worn, except by one hero.
    std::unordered_set<Text> GetALLEquippedGears(const Text& exceptHeroInstanceId = nullptr) const;

    // These return which heroes wear an artifact of one kind, or null if there is no such entry.
    std::shared_ptr<HeroEquipedArtifact> GetHeroEquipedArtifact(std::string_view artifactItemId) const {
        return EquipedArtifactOfHero.Get(artifactItemId);
    }
    std::shared_ptr<HeroEquipedArtifact> FindHeroEquipedArtifact(const Text& heroInstanceId) const;
    /// Returns all that the hero wears, or null if the artifact isn't part of it.
    std::shared_ptr<EquippedGears> FindEquipedArtifactByHeroId(const Text& heroInstanceId,
                                                               const Text& artifactInstanceId) const;
    Text FindOwnerArtfactSlot(std::string_view artifactItemId, int slot) const;
    /// Null removes the artifact's entry.
    void SetEquipArtifactByHero(const Text& artifactItemId, std::shared_ptr<HeroEquipedArtifact> holders);
    /// Returns the hero's place among those that wear the artifact. Returns -1 if there is no entry for
    /// the artifact, and -2 if this hero doesn't wear it.
    int GetSlotEquipedArtifactByHero(std::string_view artifactItemId, const Text& heroInstanceId) const;
    /// Returns the heroes that wear an artifact of this kind, each once, in the order of slots.
    std::vector<Text> GetAllEquipHeroByArtifactItemId(std::string_view artifactItemId) const;
};

}  // namespace talvenor
