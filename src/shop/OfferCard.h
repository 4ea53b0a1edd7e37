#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/draw/Picture.h"
#include "engine/scene/SceneObject.h"
#include "engine/values/DateTime.h"

namespace talvenor {

class Button;
class CountTimerComp;
class Image;
class ItemGrid;
class Label;
class Slider;
struct GiftPack;

/// A card for something that costs real money or is free. It shows the contents, and a button with the price.
/// A layout can leave out what its offers never have.
///
///     Rows(pnlPacks, packs.size(), [&](int i, OfferCard& card) {
///         card.Show({.title = ..., .price = ...});
///     });
class OfferCard : public Component {
public:
    struct Offer {
        std::string title, note;
        std::string icon;     // name of a picture; empty: none
        std::string iconUrl;  // web address of a picture that replaces it; empty: none
        std::string badge;    // such as "x5"; empty: none
        std::shared_ptr<GiftPack> reward;
        int emptySlots = 0;      // items that the player has still to choose
        std::string price;       // as the button shows it; empty: no button
        std::string oldPrice;    // without the discount; empty: none
        DateTime end;            // of the offer or its price; unset: none
        float progress = -1;     // of a bar with the note on it, which is full from 1 on; below 0: no bar
        bool isOpen = true;      // false: the button can't be used
        bool isSoldOut = false;  // shows a lock on each item
        bool isRequirementMissing = false;  // the button is grey, and a tap says what is missing
        bool hasNotice = false;             // has a red dot if the player can take it
        std::function<void()> onTap;
        std::function<void()> onChange;  // for a second button, such as "Change"; none: no such button
        std::function<void()> onSlot;  // for taps on items that the player chooses; none: a tap explains them
        std::function<void()> onSeen;  // called when a dialog opens that shows the offer on a page of its own

        int Gems() const;  // that it holds
    };

    Ref<Image> imgIcon;
    Ref<Label> txtTitle, txtNote, txtBadge, txtOldPrice;
    Ref<CountTimerComp> ExpiredAt;
    Ref<Slider> sldProgress;
    Ref<SceneObject> badge, Notify;
    Ref<SceneObject> Shine;        // behind the picture
    Ref<SceneObject> Fine, Great;  // if it holds many gems, or the most of all beside it
    Ref<ItemGrid> itemGrid;
    Ref<Button> btnBuy, btnChange;

    void Show(Offer offer, bool isBest = false);
    void OnTap() const;
    void OnChange() const;

private:
    void ShowPicture(const PictureRef& picture);
    void ShowItems();

    Offer offer_;
};

}  // namespace talvenor
