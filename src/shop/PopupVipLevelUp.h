#pragma once

#include <memory>

#include "ui/UIDialog.h"

namespace talvenor {

class ItemGrid;
class Label;

struct GiftPack;

/// Tells that the player has reached another VIP level. The gift's tag holds the level before.
class PopupVipLevelUp : public DialogWith<std::shared_ptr<GiftPack>> {
public:
    Ref<Label> TextVipLevelLeft, TextVipLevelRight, TextVipBenefit;
    Ref<ItemGrid> RewardView;
    Ref<SceneObject> RowContainer;

    void Shown() override;
    /// Closes the dialog, but not in the first moment, when a tap was meant for something else.
    void CloseDialog() override;

private:
    /// Lets the account service write a mail that leads to the gift later on.
    static void SendMailVipLevelUp();

    double startShowAt_ = 0;
};

}  // namespace talvenor
