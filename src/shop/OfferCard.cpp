#include "shop/OfferCard.h"

#include "assets/DynamicAssetsManager.h"
#include "assets/SpriteResource.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Slider.h"
#include "items/ItemDetailsComp.h"
#include "items/ItemGrid.h"
#include "model/items/GiftPack.h"
#include "shop/ShopSignals.h"
#include "ui/widgets/ButtonExtension.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(OfferCard,
         MEMBERS(imgIcon, txtTitle, txtNote, txtBadge, txtOldPrice, ExpiredAt, sldProgress, badge, Notify,
                 Shine, Fine, Great, itemGrid), Member<&Self::btnBuy, &Self::OnTap>(),
         Member<&Self::btnChange, &Self::OnChange>());

int OfferCard::Offer::Gems() const { return reward ? reward->GetPrimitiveInt("GE") : 0; }

void OfferCard::Show(Offer offer, bool isBest) {
    offer_ = std::move(offer);
    const auto write = [](const Ref<Label>& label, const std::string& text) {
        if (!label) return;
        label->SetText(text);
        label->Owner().SetActive(!text.empty());
    };
    ShowPicture(offer_.icon.empty() ? nullptr : SpriteResource::GetSprite(offer_.icon));
    if (!offer_.iconUrl.empty())
        DynamicAssetsManager::GetTextureUrl(
            offer_.iconUrl, [self = Ref(this), url = offer_.iconUrl](const PictureRef& picture) {
                // The card may show another offer by now.
                if (picture && self && self->offer_.iconUrl == url) self->ShowPicture(picture);
            });
    write(txtTitle, offer_.title);
    const bool hasBar = sldProgress && offer_.progress >= 0;
    write(txtNote, hasBar ? "" : offer_.note);
    if (sldProgress) sldProgress->Owner().SetActive(hasBar);
    if (hasBar) {
        sldProgress->SetValue(offer_.progress);
        sldProgress->Owner().GetInChildren<Label>(true)->SetText(offer_.note);
    }
    write(txtOldPrice, offer_.oldPrice);
    if (ExpiredAt) ExpiredAt->Owner().SetActive(offer_.end > DateTime());
    if (ExpiredAt && offer_.end > DateTime())
        ExpiredAt->Init(
            {}, offer_.end, [] { Messages::Send(MessageType::OnUpdatePopupMerchant); }, "UI_ENDS_IN");
    const bool isFine = offer_.Gems() >= 1000;
    if (Fine) Fine->SetActive(isFine);
    if (Great) Great->SetActive(isFine && isBest);
    write(txtBadge, offer_.badge);
    if (badge) badge->SetActive(!offer_.badge.empty());
    ShowItems();
    btnBuy->Owner().SetActive(!offer_.price.empty());
    ButtonExtension::SetText(*btnBuy, offer_.price);
    btnBuy->SetInteractable(offer_.isOpen);
    const bool canTake = offer_.isOpen && !offer_.isRequirementMissing;
    ButtonExtension::SetImageMaterial(*btnBuy, canTake);
    if (const auto free = btnBuy->Owner().FindChild("Free")) free->SetActive(canTake && offer_.hasNotice);
    if (btnChange) btnChange->Owner().SetActive(static_cast<bool>(offer_.onChange));
    Notify->SetActive(canTake && offer_.hasNotice);
}

void OfferCard::ShowPicture(const PictureRef& picture) {
    if (Shine) Shine->SetActive(static_cast<bool>(picture));
    if (!imgIcon) return;
    imgIcon->Owner().SetActive(static_cast<bool>(picture));
    if (picture) imgIcon->SetPicture(picture);
}

void OfferCard::ShowItems() {
    itemGrid->SetGiftPack(offer_.reward ? offer_.reward : std::make_shared<GiftPack>());
    const int items = static_cast<int>(itemGrid->listComps.size()), all = items + offer_.emptySlots;
    itemGrid->Owner().SetActive(all > 0);
    Rows(itemGrid, static_cast<size_t>(all), [&](int i, ItemDetailsComp& tile) {
        const bool isEmpty = i >= items;
        tile.SetEmpty(isEmpty);
        tile.SetLocked(offer_.isSoldOut);
        const bool isGiven = !isEmpty && tile.Item()->currencyType == "GE";
        tile.SetTap(isGiven ? nullptr : offer_.onSlot);
    });
}

void OfferCard::OnTap() const {
    if (const auto action = offer_.onTap; action && offer_.isOpen) action();
}

void OfferCard::OnChange() const {
    if (const auto action = offer_.onChange) action();
}

}  // namespace talvenor
