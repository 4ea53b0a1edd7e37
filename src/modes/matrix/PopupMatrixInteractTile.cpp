#include "modes/matrix/PopupMatrixInteractTile.h"

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "modes/matrix/GameMatrixBoardHelper.h"
#include "modes/matrix/MatrixGameManager.h"
#include "modes/matrix/MatrixMode.h"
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

void PopupMatrixInteractTile::Shown() {
    if (useMockupData) param_ = Param{.eTile = SMALL_BOMB, .hasEnemy = true, .canInteract = true};
    Setup();
}

void PopupMatrixInteractTile::Setup() {
    const EMatrixTile tile = param.eTile;
    const std::string term = "UI_" + std::string(ToString(tile));
    const bool isItem = Helper::IsItemTile(tile);
    txtTitle->SetText(Translate(term + "_TITLE"));
    txtInfo->SetText(Translate(term + "_INFO"));
    imgIcon->SetPicture(SpriteResource::GetMatrixTileSprite(tile));

    const char* obstacle = nullptr;  // why it can't be used now
    canUse = tile == LIFE_POTION;
    if (tile == CANNON) {
        canUse = MatrixGameManager::GetIndexItemOwned(BULLET) >= 0;
        param.canInteract = true;  // from wherever it stands
        if (!canUse) obstacle = "UI_EMPTY_BULLET";
    } else if (!DetermineListTarget().empty()) {
        const auto floor = MatrixGameManager::PlayerFloor();
        canUse = param.hasEnemy || (tile == BULLET && floor && floor->GetCountEMatrixTile(CANNON) > 0);
        if (!canUse) obstacle = "UI_CANT_USE";
    }
    txtNoticeCantUse->Owner().SetActive(obstacle != nullptr);
    if (obstacle) txtNoticeCantUse->SetText(Translate(obstacle));
    txtNoticeFullItem->Owner().SetActive(isItem && !param.fromInventory && IsFull());
    txtNoticeFullItem->SetText(Translate("UI_FULL_ITEM"));
    btnCollect->Owner().SetActive(isItem && !param.fromInventory);
    btnDiscard->Owner().SetActive(isItem && param.fromInventory);
    btnUse->Owner().SetActive(tile != ELEC_GUN);
    ButtonExtension::SetImageMaterial(*btnCollect, !IsFull(), SpriteResource::UIGrayScale);
    ButtonExtension::SetImageMaterial(*btnUse, canUse, SpriteResource::UIGrayScale);
}

List<EMatrixTile> PopupMatrixInteractTile::DetermineListTarget() const {
    List<EMatrixTile> targets = kEmpty;
    if (!Helper::IsItemTile(param.eTile) || param.eTile == LIFE_POTION) return targets;
    targets = Helper::ListEnemiesTile();
    if (param.eTile == BULLET) targets.push_back(CANNON);
    return targets;
}

void PopupMatrixInteractTile::OnClickedUse() {
    if (!canUse) return Tell("UI_CANT_USE");
    if (!param.canInteract && !param.fromInventory) return Tell("UI_CANT_REACH");
    if (param.eTile == CANNON && param.OnClickedUseCannon) return param.OnClickedUseCannon();
    if (param.eTile != CANNON && param.OnClickedUse) param.OnClickedUse(DetermineListTarget());
}

void PopupMatrixInteractTile::OnClickedCollect() {
    if (IsFull()) return Tell("UI_FULL_ITEM");
    if (!param.canInteract) return Tell("UI_CANT_REACH");
    if (param.OnClickedCollect) param.OnClickedCollect();
    CloseDialog();
}

void PopupMatrixInteractTile::OnClickedDiscard() {
    if (param.OnClickedDiscardItem) param.OnClickedDiscardItem();
}

}  // namespace talvenor
