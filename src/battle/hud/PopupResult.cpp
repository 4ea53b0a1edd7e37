#include "battle/hud/PopupResult.h"

#include "assets/audio/SfxManager.h"
#include "battle/GameManager.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "items/ItemGrid.h"
#include "rules/GameUtils.h"
#include "shop/GiftPack.h"

namespace talvenor {

DESCRIBE(PopupResult, Extends<UIDialog>(), Member<&Self::txtResult>(), Member<&Self::txtStage>(),
         Member<&Self::txt_tap_continue>(), Member<&Self::itemGrid>());

static PopupResult::Param Mockup() {
    auto gifts = std::make_shared<GiftPack>();
    gifts->IncGold(1200);
    gifts->IncHeroExp(300);
    gifts->AddItem("hero_Kha", 1);
    return {.result = BattleResult::WIN, .giftPack = gifts, .oldStage = 101};
}

void PopupResult::Shown() {
    const Param param = useMockupData ? Mockup() : std::any_cast<const Param&>(Parameter);
    const bool isWon = param.result == BattleResult::WIN;
    SfxManager::Play2D(isWon ? "SFX_Battle_Victory" : "SFX_Battle_Defeat");
    txtResult->SetText(Translate(isWon ? "UI_VICTORY" : "UI_DEFEAT"));
    txtResult->SetColor(isWon ? Color{0.96f, 0.78f, 0.35f} : Color{0.62f, 0.67f, 0.82f});
    txtStage->SetText(Translate("UI_STAGE") + " " + GameUtils::GetStageName(param.oldStage));
    txt_tap_continue->SetText(Translate("UI_TAP_TO_CONTINUE"));

    itemGrid->SetGiftPack(param.giftPack ? *param.giftPack : GiftPack());
    itemGrid->PlayEffectItemsAppear();
}

void PopupResult::Hidden() {
    if (state == DialogState::Hiding && GameManager::instance) GameManager::instance->ResetGame();
}

}  // namespace talvenor
