#pragma once

#include <functional>

#include "engine/values/Text.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class Image;
class ItemDetailsComp;
class ItemGrid;
struct ConfigGemShopRecord;

struct PopupGemPackInfoParam {
    const ConfigGemShopRecord* gemInfo = nullptr;
    bool isX2Bonus = false;  // twice the gems, for the first purchase of this pack
    std::function<void(const Text& productId)> OnBuyAction;

    bool IsComplete() const { return gemInfo != nullptr; }
};

/// Shows the contents of a pack of gems before the player pays.
class PopupGemPackInfo : public DialogWith<PopupGemPackInfoParam> {
public:
    Ref<Image> imgPack;
    Ref<ItemGrid> itemGrid;
    Ref<ItemDetailsComp> itemClanGift;  // with how many members of the clan the player shares
    Ref<SceneObject> pnlClanGift;
    Ref<Button> btnConfirm;

    void OnButtonConfirmClick();
    void Shown() override;

private:
    void ShowClanGift();
};

}  // namespace talvenor
