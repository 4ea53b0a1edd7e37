#include "modes/matrix/PopupMatrixInteractTile.h"

#include <algorithm>

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "model/modes/GameMatrixBoardHelper.h"
#include "model/modes/MatrixMode.h"
#include "model/modes/MatrixRules.h"
#include "modes/matrix/MatrixGameManager.h"
#include "ui/UIManager.h"
#include "ui/widgets/ButtonExtension.h"

namespace talvenor {

DESCRIBE(PopupMatrixInteractTile, Extends<UIDialog>(),
         MEMBERS(txtTitle, imgIcon, txtInfo, txtNoticeCantUse, txtNoticeFullItem),
         Member<&Self::btnCollect, &Self::OnClickedCollect>(),
         Member<&Self::btnDiscard, &Self::OnClickedDiscard>(), Member<&Self::btnUse, &Self::OnClickedUse>());

using enum EMatrixTile;
using Helper = GameMatrixBoardHelper;

static bool IsFull() {
    const auto run = MatrixGameManager::PlayerMatrix();
    return run && run->listItemsCollected.Count() >= MatrixMode::kSlots;
}

/// Returns true if the cannon could hit an enemy or open a tile.
static bool CanFire() {
    const auto run = MatrixGameManager::PlayerMatrix();
    const auto floor = MatrixGameManager::PlayerFloor();
    if (!run || !floor) return false;
    const auto& tiles = floor->matrix.Cells();
    const auto cannon = std::ranges::find(tiles, CANNON);
    bool canFire = false;
    for (int direction = 0; cannon != tiles.end() && direction < MatrixRules::kDirections; ++direction)
        canFire |= MatrixRules::HasTarget(*run, static_cast<int>(cannon - tiles.begin()), direction);
    return canFire;
}

void PopupMatrixInteractTile::Shown() {
    if (useMockupData) param_ = Param{.eTile = SMALL_BOMB, .hasEnemy = true, .canInteract = true};
    Setup();
}

void PopupMatrixInteractTile::Setup() {
    const EMatrixTile tile = param_.eTile;
    const std::string term = "UI_" + std::string(ToString(tile));
    const bool isItem = Helper::IsItemTile(tile);
    txtTitle->SetText(Translate(term + "_TITLE"));
    txtInfo->SetText(Translate(term + "_INFO"));
    imgIcon->SetPicture(SpriteResource::GetMatrixTileSprite(tile));

    const char* obstacle = nullptr;  // why it can't be used now
    canUse = tile == LIFE_POTION;
    if (tile == CANNON) {
        const bool isLoaded = MatrixGameManager::GetIndexItemOwned(BULLET) >= 0;
        canUse = isLoaded && CanFire();
        param_.canInteract = true;  // the cannon needn't be reachable
        if (!canUse) obstacle = isLoaded ? "UI_MATRIX_NO_TARGET" : "UI_EMPTY_BULLET";
    } else if (!DetermineListTarget().empty()) {
        canUse = param_.hasEnemy || (tile == BULLET && CanFire());
        if (!canUse) obstacle = "UI_MATRIX_NO_TARGET";
    }
    txtNoticeCantUse->Owner().SetActive(obstacle != nullptr);
    if (obstacle) txtNoticeCantUse->SetText(Translate(obstacle));
    txtNoticeFullItem->Owner().SetActive(isItem && !param_.fromInventory && IsFull());
    txtNoticeFullItem->SetText(Translate("UI_FULL_ITEM"));
    btnCollect->Owner().SetActive(isItem && !param_.fromInventory);
    btnDiscard->Owner().SetActive(isItem && param_.fromInventory);
    btnUse->Owner().SetActive(tile != ELEC_GUN);
    ButtonExtension::SetImageMaterial(*btnCollect, !IsFull());
    ButtonExtension::SetImageMaterial(*btnUse, canUse);
}

List<EMatrixTile> PopupMatrixInteractTile::DetermineListTarget() const {
    List<EMatrixTile> targets = kEmpty;
    if (!Helper::IsItemTile(param_.eTile) || param_.eTile == LIFE_POTION) return targets;
    targets = Helper::ListEnemiesTile();
    if (param_.eTile == BULLET && CanFire()) targets.push_back(CANNON);
    return targets;
}

void PopupMatrixInteractTile::OnClickedUse() {
    if (!canUse) return ShowFloatingText("UI_CANT_USE");
    if (!param_.canInteract && !param_.fromInventory) return ShowFloatingText("UI_CANT_REACH");
    if (param_.eTile == CANNON && param_.OnClickedUseCannon) return param_.OnClickedUseCannon();
    if (param_.eTile != CANNON && param_.OnClickedUse) param_.OnClickedUse(DetermineListTarget());
}

void PopupMatrixInteractTile::OnClickedCollect() {
    if (IsFull()) return ShowFloatingText("UI_FULL_ITEM");
    if (!param_.canInteract) return ShowFloatingText("UI_CANT_REACH");
    if (param_.OnClickedCollect) param_.OnClickedCollect();
    CloseDialog();
}

void PopupMatrixInteractTile::OnClickedDiscard() {
    if (param_.OnClickedDiscardItem) param_.OnClickedDiscardItem();
}

}  // namespace talvenor
