#include "items/artifacts/ArtifactManager.h"

#include "battle/skills/AbilityController.h"
#include "battle/skills/AbilityManager.h"
#include "battle/units/AIController.h"
#include "battle/values/BetweenBattles.h"
#include "engine/text/Strings.h"
#include "items/artifacts/BaseArtifact.h"
#include "model/config/ConfigArtifact.h"
#include "model/config/GameConfigManager.h"
#include "model/items/HeroGearInfo.h"

namespace talvenor {

static void ClearArtifacts() {
    if (ArtifactManager::HasInstance()) ArtifactManager::Instance().Clear();
}
static const ClearedBetweenBattles<&ClearArtifacts, OnAbilitiesEnded> cleared;

void ArtifactManager::InitArtifactEffect(const ChessManager::Units& units) {
    for (const Ref<AIController>& controller : units)
        if (controller) InitAI(controller->Character());
}

void ArtifactManager::InitAI(const Ref<BaseCharacter>& unit) {
    const std::vector<Ref<AbilityController>> former = running_.Get(unit);
    running_.Remove(unit);
    for (const Ref<AbilityController>& controller : former) {
        if (!controller) continue;
        if (const auto artifact = controller->CurrentState().As<BaseArtifact>()) artifact->TakeBackAll();
        controller->ChangeToState(nullptr);
    }
    for (const std::shared_ptr<HeroGearInfo>& worn : unit->listGearEquipped)
        if (const auto* artifact =
                worn ? GameConfigManager::ConfigArtifact->GetArtifactbyId(worn->id) : nullptr)
            Start(unit, *artifact, worn->lv);
}

void ArtifactManager::Start(const Ref<BaseCharacter>& unit, const ConfigArtifactRecord& artifact, int star) {
    if (star < 0) return;
    const char* band = star < 2 ? "0" : star < 5 ? "2" : "5";  // its effects change at these stars
    AbilityManager& abilities = AbilityManager::Instance();
    const Ref<BaseAbility> asset =
        abilities.GetAbility("ARTIFACT" + ReplaceAll(artifact.stackCatalogId, "ZEUS_", "") + "_LV" + band);
    if (!asset) return;
    AbilityController& controller = abilities.AddExtraAbility(unit, asset);
    running_[unit].push_back(&controller);
    controller.StartAbility();
}

void ArtifactManager::Switch(const Ref<BaseCharacter>& Old, const Ref<BaseCharacter>& New) {
    const std::vector<Ref<AbilityController>> moved = running_.Get(Old);
    if (moved.empty() || Old == New) return;
    running_.Remove(Old);
    for (const Ref<AbilityController>& controller : moved) {
        if (!controller) continue;
        controller->SwitchCaster(New);
        running_[New].push_back(controller);
    }
}

}  // namespace talvenor
