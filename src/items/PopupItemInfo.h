#pragma once

#include <memory>

#include "engine/values/Text.h"
#include "model/heroes/ERace.h"
#include "model/items/ItemConsumableType.h"
#include "model/items/ItemRewardType.h"
#include "model/shop/StoreOffer.h"
#include "net/api/RequestSender.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class Image;
class Label;
class Picture;

struct PopupItemInfoParam {
    enum class Action { NONE = -1, USE, PURCHASE };

    ItemConsumableType itemConsumableType{};
    ItemRewardType itemRewardType{};
    Action action = Action::NONE;
    int amountOwned = 0;  // or how many are for sale
    std::shared_ptr<const Picture> itemSprite;
    Text directItemId;
    ERace sigilRace{};
    StoreOffer offer;  // to purchase
};

/// Explains an item. With an `action`, the player can also use or buy it.
class PopupItemInfo : public DialogWith<PopupItemInfoParam> {
public:
    Ref<Image> imgItem, imgHeroFrame;
    Ref<Label> txtItemName, txtItemType, txtItemDesc, txtQuantity, txtOwned;
    Ref<SceneObject> amount_select, pnlPrice;
    Ref<Label> txtAmountSelect, txtGain, txtPrice;
    Ref<Button> mainBtn;
    Ref<Label> txtButton;

    void OnClickedAction();
    void OnClickedSelectAmount(int step);
    void OnClickedLess() { OnClickedSelectAmount(-1); }
    void OnClickedMore() { OnClickedSelectAmount(1); }

    void Shown() override;

private:
    bool IsSoulstone() const;
    int GetAmountOwned() const;  // how often it can be used
    void ShowTexts();
    void ShowAmount();
    void Use();
    int amountUse_ = 1;
    RequestSender ask_{this};
};

}  // namespace talvenor
