#pragma once

#include <functional>

#include "engine/values/List.h"
#include "model/modes/EMatrixTile.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class Image;
class Label;

struct PopupMatrixInteractTileParam {
    EMatrixTile eTile{};
    /// `targets` is empty if the item needs none.
    std::function<void(const List<EMatrixTile>& targets)> OnClickedUse;
    std::function<void()> OnClickedUseCannon, OnClickedCollect, OnClickedDiscardItem;
    bool hasEnemy = false;     // one can be seen on the floor
    bool canInteract = false;  // the player can get there
    bool fromInventory = false;
};

/// Explains an item or object of the matrix board, and has buttons for the possible actions. The caller
/// provides these actions. The item may lie on the board, or in one of the player's slots.
class PopupMatrixInteractTile : public DialogWith<PopupMatrixInteractTileParam> {
public:
    Ref<Label> txtTitle, txtInfo, txtNoticeCantUse, txtNoticeFullItem;
    Ref<Button> btnUse, btnCollect, btnDiscard;
    Ref<Image> imgIcon;

    void OnClickedUse();
    void OnClickedCollect();
    void OnClickedDiscard();

    void Shown() override;

private:
    void Setup();
    List<EMatrixTile> DetermineListTarget() const;

    bool canUse = false;
};

}  // namespace talvenor
