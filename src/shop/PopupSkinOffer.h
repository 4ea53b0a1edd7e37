#pragma once

#include <memory>

#include "engine/values/Text.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class ClientDataPlayer;
class CountTimerComp;
class Image;
class Label;
struct SkinOfferConfig;

/// Advertises a hero's skin that costs less for a while. Without the catalog id of a skin, it shows the one
/// that Running returns.
class PopupSkinOffer : public DialogWith<Text> {
public:
    Ref<Label> txtHeroName, txtWithoutHero, txtSkinName, txtOldPrice, txtNewPrice, txtDiscount;
    Ref<CountTimerComp> txtPromotionEndsIn;
    Ref<SceneObject> pnlPriceOld;
    Ref<Image> imgBanner, imgClass, imgRace;
    Ref<Button> btnAcquisition;  // leads to the events, if one gives the skin away

    /// Returns the first skin that costs less now and that the player doesn't have, or null if there is none.
    static std::shared_ptr<SkinOfferConfig> Running(const ClientDataPlayer& me);

    void OnClickedBuy();
    void OnClickedAcquisition();

    void Shown() override;

private:
    void Setup();
    void OnChangeSkinOffers() { CloseDialog(); }
};

}  // namespace talvenor
