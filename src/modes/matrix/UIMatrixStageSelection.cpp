#include "modes/matrix/UIMatrixStageSelection.h"

#include <fmt/core.h>

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigMatrixGameMode.h"
#include "model/items/GiftPack.h"
#include "model/modes/MatrixMode.h"
#include "modes/matrix/MatrixGameManager.h"
#include "ui/Confirm.h"
#include "ui/UIManager.h"

namespace talvenor {

using Game = MatrixGameManager;

DESCRIBE(UIMatrixRemainingReward, MEMBERS(itemGrid), Operation<&Self::HideUI>());
DESCRIBE(UIMatrixStageSelection,
         MEMBERS(goFx, imgLand, imgStage, txtStageName, txtStageInfo, txtStageProgress, txtProgressWood,
                 txtProgressGold, stageProgress, woodProgress, goldProgress),
         Member<&Self::btnBeginStage, &Self::OnClickedBeginAdventure>(),
         Member<&Self::btnFinishStage, &Self::OnClickedFinishAdventure>(), MEMBERS(uiRemainingReward),
         Operation<&Self::OnClickedShowWood>(), Operation<&Self::OnClickedShowGold>());

void UIMatrixStageSelection::ShowUI(const ConfigMatrixGameModeRecord& stage) {
    conf = &stage;
    const MatrixMode& run = Game::RunOrEmpty();
    const bool isUnderWay = run.CurrentStage() == stage.stage;
    const float progress = run.GetStageProgression(stage.stage);
    Owner().SetActive(true);
    uiRemainingReward->HideUI();
    txtStageName->SetText(Translate(stage.title));
    txtStageInfo->SetText(Translate(stage.desc));
    imgStage->SetPicture(SpriteResource::GetSprite(stage.icon));
    imgLand->SetPicture("door_" + ToLower(stage.plane));
    txtStageProgress->SetText(WithUnit(fmt::format("{:.0f}", progress * 100), "%"));
    stageProgress->SetValue(progress);
    const auto showChests = [](Label& text, Slider& bar, int taken, int all) {
        text.SetText(fmt::format("{}/{}", taken, all));
        bar.SetValue(all > 0 ? static_cast<float>(taken) / static_cast<float>(all) : 0);
    };
    showChests(*txtProgressWood, *woodProgress, run.GetCountChestClaimed(stage, false),
               stage.GetTotalWoodChest());
    showChests(*txtProgressGold, *goldProgress, run.GetCountChestClaimed(stage, true),
               stage.GetTotalGoldChest());
    btnFinishStage->Owner().SetActive(isUnderWay);
    goFx->SetActive(isUnderWay);
    btnBeginStage->Owner().Get<Label>()->SetText(
        Translate(isUnderWay ? "UI_CONTINUE_ADVENTURE" : "UI_START"));
}

void UIMatrixStageSelection::OnClickedBeginAdventure() {
    const int underWay = Game::RunOrEmpty().CurrentStage();
    if (underWay < 1 || underWay == conf->stage) return SendRequestInitStage();
    Confirm(Translate("UI_MATRIX_EXPLORING", ""), this, [this] { SendRequestInitStage(); });
}

void UIMatrixStageSelection::SendRequestInitStage() {
    Game::GetOrCreate().SendRequestInitMatrix(*conf, {}, Visit());
}

void UIMatrixStageSelection::OnClickedFinishAdventure() {
    Confirm("UI_ASK_END_ADVENTURE", this, [this] {
        Game::GetOrCreate().SendRequestFinishMatrix(*conf,
                                                    [self = Ref(this)](MatrixFinishStageResponse* answer) {
                                                        if (answer && self && self->onFinished)
                                                            self->onFinished();
                                                    });
    });
}

void UIMatrixStageSelection::OnClickedShowWood() {
    uiRemainingReward->ShowUI(*conf, EMatrixTile::WOOD_CHEST);
}
void UIMatrixStageSelection::OnClickedShowGold() {
    uiRemainingReward->ShowUI(*conf, EMatrixTile::GOLD_CHEST);
}

void UIMatrixRemainingReward::ShowUI(const ConfigMatrixGameModeRecord& stage, EMatrixTile chest) {
    const MatrixMode& run = Game::RunOrEmpty();
    GiftPack left;
    for (const auto& [floor, tiles] : stage.listTileInfo) {
        const MatrixClaimedReward* claimed = run.FindClaimed(stage.stage, floor);
        for (const ConfigMatrixTileInfo& tile : tiles) {
            if (tile.tile != chest || (claimed && claimed->listIndexClaimed.Contains(tile.index))) continue;
            tile.SetGiftPack(left);
        }
    }
    if (left.IsEmpty())
        return UIManager::Instance().AddFloatingText(
            Translate("UI_ALL_CHEST_COLLECTED", Translate("UI_" + std::string(ToString(chest)))));
    itemGrid->SetGiftPack(left);
    Owner().SetActive(true);
}
void UIMatrixRemainingReward::HideUI() { Owner().SetActive(false); }

}  // namespace talvenor
