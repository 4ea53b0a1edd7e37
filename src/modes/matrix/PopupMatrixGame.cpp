#include "modes/matrix/PopupMatrixGame.h"

#include <algorithm>

#include "assets/SpriteResource.h"
#include "battle/presentation/GameCameraPosition.h"
#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/time/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/values/FindBy.h"
#include "heroes/collection/PopupHeroList.h"
#include "items/runes/PopupRune.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigMatrixGameMode.h"
#include "model/config/GameConfigManager.h"
#include "model/items/PFItemRune.h"
#include "model/modes/MatrixMode.h"
#include "model/modes/TileItemCustomData.h"
#include "model/net/messages/MatrixMessages.h"
#include "modes/ModeSignals.h"
#include "modes/matrix/GameMatrixMessageType.h"
#include "modes/matrix/MatrixBoard.h"
#include "modes/matrix/MatrixGameManager.h"
#include "modes/matrix/PopupEventMatrix.h"
#include "modes/matrix/PopupMatrixInteractTile.h"
#include "modes/matrix/TileMatrixComp.h"
#include "ui/Afterimage.h"
#include "ui/ShowsBattlefield.h"
#include "ui/UIManager.h"
#include "ui/menu/MenuSignals.h"
#include "ui/widgets/HeroTierComp.h"
#include "ui/widgets/OnTap.h"

namespace talvenor {

using Dialog = UIDialogName;
using Game = MatrixGameManager;
using News = GameMatrixMessageType;

DESCRIBE(PopupMatrixGame, Extends<UIDialog>(),
         MEMBERS(txtTitle, nodeFloorUIContent, listItems, btnHeroes, particleEnemyHit, particleHeal,
                 uiHeroResurrected, heroResurrected, pnlInfo), Operation<&Self::OnClickedBack>(),
         Operation<&Self::OnClickedBag>(), Operation<&Self::OnClickedHeroes>(),
         Operation<&Self::OnClickedInfo>());

static const ConfigMatrixGameModeRecord* Stage() {
    return GameConfigManager::ConfigMatrixGameMode->GetConfigByStage(
        std::max(Game::RunOrEmpty().CurrentStage(), 1));
}

void PopupMatrixGame::Init() { Owner().Add<ShowsBattlefield>(); }

static void ShowTiles(bool areSeen) {
    if (const auto camera = GameCameraPosition::Current()) camera->showsTiles = areSeen;
}

void PopupMatrixGame::Shown() {
    Messages::ListenWhileShown<&PopupMatrixGame::LoadSlotItems>(News::OnAddedItemToSlot,
                                                                News::OnUsedItemFromSlot, this);
    Messages::ListenWhileShown<&PopupMatrixGame::UpdateTitle>(News::OnMatrixDoneUpdateplayerFloor, this);
    for (const auto& hidden : {particleEnemyHit, particleHeal, uiHeroResurrected, pnlInfo})
        hidden->SetActive(false);
    ShowTiles(true);
    Messages::Send(MessageType::ShowMenu, false);
    UpdateTitle();
    LoadSlotItems();
}
void PopupMatrixGame::Hidden() { ShowTiles(false); }

// --- Title and floors

void PopupMatrixGame::UpdateTitle() {
    const auto* stage = Stage();
    if (!stage) return;
    txtTitle->SetText(Translate(stage->title) + "\n" +
                      Translate("UI_FLOOR_NAME", Game::RunOrEmpty().CurrentFloorNumber() + 1));
    LoadFloors();
}

void PopupMatrixGame::LoadFloors() {
    const auto& floors = Stage()->matrixParsed;
    if (floors.empty()) return LogError("confMatrix floor empty ");
    const int current = Game::RunOrEmpty().CurrentFloorNumber();
    Rows(nodeFloorUIContent, floors.size(), [&](int i, Image& sign) {
        constexpr const char* kKinds[] = {"floor_normal", "floor_boss", "floor_chest"};
        sign.SetPicture(floors[i].floor < current    ? "floor_completed"
                        : floors[i].floor == current ? "floor_current"
                                                     : kKinds[static_cast<int>(floors[i].type)]);
    });
}

// --- The heroes

void PopupMatrixGame::Flash(const Ref<SceneObject>& sign) {
    constexpr float kSeen = 0.9f;
    Tween::CompleteAll(sign);  // the last flash may not be over yet
    sign->SetActive(true);
    Tween::PunchScale(sign, Vector3(0.3f), kSeen).OnComplete([sign] { sign->SetActive(false); });
}
void PopupMatrixGame::PlayUIFxHitStatus() { Flash(particleEnemyHit); }
void PopupMatrixGame::PlayUIFxHealStatus() { Flash(particleHeal); }

void PopupMatrixGame::ShowHeroResurrected(std::string_view instanceId) {
    const ItemRef own = Me().Inventory.FindFromInstanceId(instanceId);
    if (own) {
        heroResurrected->LoadUI(own);
    } else {
        const auto hero = FindBy(Game::RunOrEmpty().listHeroes, &BattleHeroInfo::instanceId, instanceId);
        const auto* config = hero ? GameConfigManager::configHero->GetConfigRecordById(hero->id) : nullptr;
        if (!config) return LogError("Cannot find item by instanceId = {}", instanceId);
        if (hero->level == 0) hero->level = Game::PlayerHeroStrongest.level;
        heroResurrected->LoadUI(*config, *hero);
    }
    constexpr float kSeen = 2.5f;
    uiHeroResurrected->SetActive(true);
    After(kSeen, uiHeroResurrected, [panel = uiHeroResurrected] { panel->SetActive(false); });
}

void PopupMatrixGame::OnClickedHeroes() { OpenDialog<PopupHeroList>({GameMode::MATRIX}); }
void PopupMatrixGame::OnClickedBag() {
    PopupRune::Param param{.gameMode = GameMode::MATRIX};
    for (const auto& rune : Game::RunOrEmpty().listRunes)
        if (rune) param.runesId.push_back(rune->id);
    OpenDialog<PopupRune>(param);
}
void PopupMatrixGame::OnClickedInfo() { pnlInfo->SetActive(!pnlInfo->IsActive()); }

// --- Items in the slots

void PopupMatrixGame::LoadSlotItems() {
    const MatrixMode& run = Game::RunOrEmpty();
    Rows(listItems, MatrixMode::kSlots, [&](int slot, Button& button) {
        const EMatrixTile* item = run.listItemsCollected.Find(slot);
        const auto picture = button.Owner().Child(0);
        picture->SetActive(item != nullptr);
        if (item) picture->Get<Image>()->SetPicture(SpriteResource::GetMatrixTileSprite(*item));
        OnTap(button, [this, slot] { OnClickedSelectItem(slot); });
    });
}

void PopupMatrixGame::OnClickedSelectItem(int slot) {
    const EMatrixTile* item = Game::RunOrEmpty().listItemsCollected.Find(slot);
    const auto floor = Game::PlayerFloor();
    if (!item || !floor) return;
    OpenDialog<PopupMatrixInteractTile>(
        {.eTile = *item,
         .OnClickedUse = [this, slot](const List<EMatrixTile>& targets) { UseItem(slot, targets); },
         .OnClickedDiscardItem =
             [this, slot] {
                 Game::GetOrCreate().SendRequestDiscardItem(
                     slot, [this, slot](MatrixDiscardItemResponse* answer) {
                         if (!answer) return;
                         Game::RunOrEmpty().listItemsCollected.Remove(slot);
                         LoadSlotItems();
                         UIManager::Instance().HideDialog(Dialog::PopupMatrixInteractTile);
                     });
             },
         .hasEnemy = floor->HasAnyEnemyOnBoard(),
         .fromInventory = true});
}

void PopupMatrixGame::UseItem(int slot, const List<EMatrixTile>& targets) {
    const auto hide = [] { UIManager::Instance().HideDialog(Dialog::PopupMatrixInteractTile); };
    if (!targets.empty()) {
        Game::GetOrCreate().matrixBoard->SetItemSelectTargetParam(nullptr, targets, slot);
        Messages::Send(News::OnMatrixItemChooseTarget);
        return hide();
    }
    const EMatrixTile item = Game::RunOrEmpty().listItemsCollected.Get(slot);
    Game::GetOrCreate().SendRequestUseItem(
        slot, TileItemCustomData{.fromInventory = 1}.ToJson(), [item, hide](MatrixUseItemResponse* answer) {
            hide();
            if (!answer) return;
            Game::GetOrCreate().UseTileAbility(item, -1, {});
            Messages::Send(News::OnUsedItemFromSlot, answer->itemIndexToRemove);
        });
}

// --- The way back

void PopupMatrixGame::OnClickedBack() {
    if (Game::GetOrCreate().IsAsking()) return;
    const int stage = Game::RunOrEmpty().CurrentStage();
    Afterimage::FadeOutBattlefield(Afterimage::kBelowDialogs);
    Messages::Send(MessageType::ShowMenu, true);
    Game::GetOrCreate().SendRequestUpdateTileInfo();
    Messages::Send(MessageType::OnCloseMatrixGameSuccess);
    UIDialog::CloseDialog();
    if (stage >= ConfigMatrixGameModeRecord::kFirstEventStage)
        OpenDialog<PopupEventMatrix>({stage});
    else
        OpenDialog(Dialog::PopupMatrixStageInfo);
    // Ends the run after the last chest, so that the next visit begins a new one.
    if (const auto* done = Stage(); done && Game::RunOrEmpty().IsAtTheEnd(*done))
        Game::GetOrCreate().SendRequestFinishMatrix(*done);
}

}  // namespace talvenor
