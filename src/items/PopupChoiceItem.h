#pragma once

#include <memory>

#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "items/Claim.h"
#include "model/shop/StoreOffer.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class Image;
class Label;
struct GiftPack;

struct PopupChoiceItemParam {
    enum class Type { Info, Consumable, ChoiceAmount, InfoSigil, Purchase };

    Type type{};
    Text itemId;
    int quantity = 0;
    std::shared_ptr<GiftPack> giftPack;  // what is in the chest
    StoreOffer offer;                    // to purchase
};

/// Shows the contents of a chest. In the bag, the player can choose what to take. In a store, the player can
/// buy the chest.
class PopupChoiceItem : public DialogWith<PopupChoiceItemParam> {
public:
    Ref<Image> imgChest;
    Ref<SceneObject> itemContent;
    Ref<Label> txtTitle, txtAmountChoice, txtUnlockAt, txtPrice;
    Ref<Button> btnUse, btnPurchase;

    void OnClickedUse();
    void OnClickedPurchase();

    void Shown() override;

private:
    bool IsDividedByRace() const {
        return param_.type == Param::Type::ChoiceAmount || param_.type == Param::Type::InfoSigil;
    }
    Text ChestId() const;
    bool CheckItemUnlockChapter();
    void Load();
    void LoadRaces();
    void LoadItemContainer();
    void ChangeAmount(const Text& race, int step);
    void Open(const Text& choice, const Map<Text, int>& choices);

    bool isUnlocked_ = false;
    Map<Text, int> itemChoices_ = kEmpty;  // by race
    Claim claim_{this};                    // to open the chest
    RequestSender ask_{this};              // to buy the chest
};

}  // namespace talvenor
