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

    /// 0: the hero's own look.
    int GetSkinEquippedByHero(std::string_view heroInstanceId) const {
        return EquippedSkin.Get(heroInstanceId);
    }
    void SetSkinEquippedByHero(const Text& heroInstanceId, int skinId) {
        EquippedSkin[heroInstanceId] = skinId;
    }

    /// Null for a hero that never wore anything.
    std::shared_ptr<EquippedGears> GetEquippedGearsOfHero(std::string_view heroInstanceId) const {
        return EquippedOfHeroes.Get(heroInstanceId);
    }
    /// Null removes the hero's entry.
    void SetEquippedGearsOfHero(const Text& heroInstanceId, std::shared_ptr<EquippedGears> gears);
    bool IsEquipped(const Text& gearInstanceId) const { return FindEquippedGears(gearInstanceId) != nullptr; }
    /// All that the hero with this gear wears; null when nobody wears it.
    std::shared_ptr<EquippedGears> FindEquippedGears(const Text& gearInstanceId) const;
    Text FindOwnerHero(const Text& gearInstanceId) const;
    /// The instance ids of all gears and artifacts that are worn, except by one hero.
    std::unordered_set<Text> GetALLEquippedGears(const Text& exceptHeroInstanceId = nullptr) const;

    // Which heroes wear an artifact of one kind. Null: there is no such entry.
    std::shared_ptr<HeroEquipedArtifact> GetHeroEquipedArtifact(std::string_view artifactItemId) const {
        return EquipedArtifactOfHero.Get(artifactItemId);
    }
    std::shared_ptr<HeroEquipedArtifact> FindHeroEquipedArtifact(const Text& heroInstanceId) const;
    /// All that the hero wears; null if the artifact isn't part of it.
    std::shared_ptr<EquippedGears> FindEquipedArtifactByHeroId(const Text& heroInstanceId,
                                                               const Text& artifactInstanceId) const;
    Text FindOwnerArtfactSlot(std::string_view artifactItemId, int slot) const;
    /// Null removes the artifact's entry.
    void SetEquipArtifactByHero(const Text& artifactItemId, std::shared_ptr<HeroEquipedArtifact> holders);
    /// -1 when nobody ever wore that artifact, -2 when this hero doesn't.
    int GetSlotEquipedArtifactByHero(std::string_view artifactItemId, const Text& heroInstanceId) const;
    /// The heroes that wear an artifact of that kind, each once, in the order of slots.
    std::vector<Text> GetAllEquipHeroByArtifactItemId(std::string_view artifactItemId) const;
};

}  // namespace talvenor
