#pragma once

#include <memory>

#include "engine/values/Text.h"
#include "ui/UIDialog.h"

namespace talvenor {

enum class BattlePassType : int;
class Button;
class Image;
class ItemGrid;
class Label;
struct GiftPack;

struct PopupPurchaseHeroicPassParam {
    std::shared_ptr<GiftPack> giftUnlock, giftReceive;
    Text productId;
    BattlePassType BPType{};
};

/// Shows what a pass unlocks, and what comes at once, before the player buys it.
class PopupPurchaseHeroicPass : public DialogWith<PopupPurchaseHeroicPassParam> {
public:
    Ref<Label> txtName, txt_desc_1;
    Ref<Image> icon;
    Ref<ItemGrid> gridUnlock, gridReceive;
    Ref<Button> btnPurchase;

    void OnPurchaseClicked();
    void Shown() override;

private:
    int Season() const;

    int season_ = 0;  // the one whose rewards are shown
};

}  // namespace talvenor
