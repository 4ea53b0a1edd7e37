#include "app/PopupResult.h"

#include "assets/audio/SfxManager.h"
#include "config/ConfigHero.h"
#include "config/GameConfigManager.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Translate.h"
#include "engine/ui/Rows.h"
#include "rules/GameUtils.h"
#include "shop/GiftPack.h"

namespace talvenor {

struct ResultItemRow : Component {
    Ref<Label> txtItem, txtQuantity;
};
DESCRIBE(ResultItemRow, Member<&Self::txtItem>(), Member<&Self::txtQuantity>());
DESCRIBE(PopupResult, Extends<UIDialog>(), Member<&Self::txtResult>(), Member<&Self::txtStage>(),
         Member<&Self::txt_tap_continue>(), Member<&Self::itemGrid>().Rows<ResultItemRow>());

static std::string NameOf(std::string_view id) {
    const bool isHero = GameConfigManager::configHero->GetConfigRecordByCatalogId(id);
    return GameUtils::GetNameItemReward(isHero        ? ItemRewardType::HERO
                                        : id == "exp" ? ItemRewardType::PLAYER_EXP
                                                      : GameUtils::GetItemRewardTypeById(id),
                                        id);
}

void PopupResult::Shown() {
    Param param{.result = BattleResult::WIN, .oldStage = 101};
    if (!useMockupData) param = std::any_cast<const Param&>(Parameter);
    const bool isWon = param.result == BattleResult::WIN;
    SfxManager::Play2D(isWon ? "SFX_Battle_Victory" : "SFX_Battle_Defeat");
    txtResult->SetText(Translate(isWon ? "UI_VICTORY" : "UI_DEFEAT"));
    txtResult->SetColor(isWon ? Color{0.96f, 0.78f, 0.35f} : Color{0.62f, 0.67f, 0.82f});
    txtStage->SetText(Translate("UI_STAGE") + " " + GameUtils::GetStageName(param.oldStage));
    txt_tap_continue->SetText(Translate("UI_TAP_TO_CONTINUE"));

    std::vector<std::pair<Text, int>> items;
    if (const GiftPack* gifts = param.giftPack.get()) {
        items.assign(gifts->PrimitiveInts.begin(), gifts->PrimitiveInts.end());
        for (int i = 0; i < gifts->Items.Count(); ++i)
            items.emplace_back(gifts->Items[i], gifts->ItemQuantities[i]);
    }
    Rows(itemGrid, items.size(), [&](int i, ResultItemRow& row) {
        const auto& [id, quantity] = items[i];
        row.txtItem->SetText(NameOf(id));
        row.txtQuantity->SetText("+" + GameUtils::MinimizeValue(quantity));
    });
}

void PopupResult::Hidden() {
    if (state == DialogState::Hiding) Scenes::Load("scene_menu");
}

}  // namespace talvenor
