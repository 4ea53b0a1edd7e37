#include "heroes/signatures/SignatureManager.h"

#include "battle/skills/AbilityManager.h"
#include "battle/units/AIController.h"
#include "battle/units/BossCharacter.h"
#include "heroes/signatures/BaseSignature.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

void SignatureManager::Set(const ChessManager::Units& units) {
    for (const Ref<AIController>& controller : units) {
        const Ref<BaseCharacter> unit = controller ? controller->Character() : nullptr;
        if (unit && !unit->IsMysteryBoss && !unit.As<BossCharacter>()) Set(unit, unit->levelSignature);
    }
}

void SignatureManager::Set(const Ref<BaseCharacter>& unit, int levelSign) {
    if (IsIgnore || levelSign < ConfigSignatureAbility::LEVEL_SIGN_MIN ||
        unit->tier < ConfigSignatureItem::kActivationTier)
        return;
    const ConfigSignatureAbilityRecord* record =
        GameConfigManager::configSignatureAbility->GetConfigRecordById(unit->Id());
    if (!record) return;
    AbilityManager& abilities = AbilityManager::Instance();
    for (const Text& name : record->GetSign(levelSign)) {
        const Ref<BaseAbility> asset = name.empty() ? nullptr : abilities.GetAbility(name);
        if (!asset) continue;
        AbilityController& controller = abilities.AddExtraAbility(unit, asset);
        controller.StartAbility();
        listSignatureAfterStart.push_back(controller.CurrentState());
    }
}

void SignatureManager::EndBattle() {
    const std::vector<Ref<BaseAbility>> ended = std::move(listSignatureAfterStart);
    listSignatureAfterStart.clear();
    for (const Ref<BaseAbility>& signature : ended)
        if (const auto mine = signature.As<BaseSignature>()) mine->OnEndBattle();
}

}  // namespace talvenor
