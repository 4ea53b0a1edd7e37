#include "modes/matrix/PopupMatrixAdvanceBattle.h"

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/items/GiftPack.h"
#include "modes/matrix/MatrixGameManager.h"
#include "ui/UIManager.h"
#include "ui/widgets/ButtonExtension.h"

namespace talvenor {

DESCRIBE(PopupMatrixAdvanceBattle, Extends<PopupAdvanceBattle>(), MEMBERS(txtInfo, imgTileIcon));

static PopupMatrixAdvanceBattle::Param Mockup() {
    PopupMatrixAdvanceBattle::Param param;
    param.gameMode = GameMode::MATRIX;
    param.title = Translate("UI_PRIEST");
    param.tileInfo = Translate("UI_PRIEST_INFO");
    param.eTile = EMatrixTile::PRIEST;
    param.canAdvance = true;
    for (int slot = 0; slot < 5; ++slot)
        param.listEnemies.push_back(std::make_shared<BattleHeroInfo>(BattleHeroInfo{
            .idx = slot, .id = slot + 3, .level = 40, .tier = 2, .hpPercent = 1 - 0.15f * float(slot)}));
    return param;
}

void PopupMatrixAdvanceBattle::LoadParameter() {
    if (useMockupData) param_ = Mockup();
    PopupAdvanceBattle::param_ = param_;
}

void PopupMatrixAdvanceBattle::LoadEnemyFormation() {
    txtInfo->SetText(param_.tileInfo);
    // Until the fight begins, the event's enemies are adapted to the player's current strength.
    if (MatrixGameManager::IsEventMatrix && !useMockupData)
        MatrixGameManager::Adapt(param_.listEnemies,
                                 MatrixGameManager::EnemyOfEvent(param_.enemyLevelRate, param_.enemyTierRate,
                                                                 param_.enemyDivisionRate));
    PopupAdvanceBattle::LoadEnemyFormation();
}

void PopupMatrixAdvanceBattle::LoadGameModeInfo(ItemDetails& rewards) {
    txtTitle->SetText(param_.title);
    btnAdvance->Owner().Get<Label>()->SetText(Translate("UI_BATTLE"));
    imgTileIcon->SetPicture(SpriteResource::GetMatrixTileSprite(param_.eTile));
    if (const auto& gifts = param_.giftPack)
        for (size_t i = 0; i < gifts->Items.size(); ++i)
            if (const auto reward = MakeItemDetail(gifts->Items[i], gifts->ItemQuantities[i]))
                rewards.push_back(reward);
    txtTitleReward->Owner().SetActive(!rewards.empty());
    txtTitleReward->SetText(Translate("UI_REWARD"));
    ButtonExtension::SetImageMaterial(*btnAdvance, param_.canAdvance);
}

void PopupMatrixAdvanceBattle::DoHandleAdvanceBattle() {
    if (!param_.canAdvance) return ShowFloatingText("UI_CANT_REACH");
    if (param_.OnClickedButtonAdvance) param_.OnClickedButtonAdvance();
}

}  // namespace talvenor
