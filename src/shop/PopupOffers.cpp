#include "shop/PopupOffers.h"

#include <algorithm>
#include <cmath>

#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/time/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "foundation/UtcTime.h"
#include "model/items/GiftPack.h"
#include "model/shop/ShopOffers.h"
#include "shop/OfferDialog.h"
#include "shop/PopupDungeonCustomOffer.h"
#include "shop/ShopSignals.h"

namespace talvenor {

DESCRIBE(PopupOffers, Extends<UIDialog>(), Member<&Self::pnlContent>().Rows<OfferCard>(), MEMBERS(pnlIndexer),
         Member<&Self::btnLeft, &Self::OnClickedLeft>(), Member<&Self::btnRight, &Self::OnClickedRight>());
DESCRIBE(PopupOffersScroll);

static constexpr float kGap = 32;  // between two pages

std::vector<OfferCard::Offer> PopupOffers::Running(const ClientDataPlayer& me) {
    const DateTime now = UtcTime::Now();
    std::vector<OfferCard::Offer> all;
    const auto add = [&](std::optional<OfferCard::Offer> offer) {
        if (offer && offer->end > now) all.push_back(std::move(*offer));
    };
    const KeyShop& shop = me.Data.KeyShop;
    if (shop.personalOffers)
        for (const auto& offer : shop.personalOffers->offers)
            if (offer) add(PopupPersonalOffer::CardOf(*offer));
    add(PopupDungeonCustomOffer::Current(me));
    if (shop.shopLoginOffer) add(PopupLoginPackOffer::CardOf(me));
    return all;
}

std::optional<DateTime> PopupOffers::End(const ClientDataPlayer& me) {
    const auto offers = Running(me);
    return offers.empty() ? std::nullopt : std::optional(offers.back().end);
}

void PopupOffers::Shown() {
    Messages::ListenWhileShown<&PopupOffers::Refresh>(MessageType::OnBuyFromMerchant,
                                                      MessageType::OnUpdatePopupMerchant, this);
    currentIdx_ = 0;
    const auto& personal = Me().Data.KeyShop.personalOffers;
    if (personal && std::ranges::any_of(personal->offers, [](const auto& offer) {
            return offer && !offer->bought && offer->expiredAt > UtcTime::Now();
        }))
        SfxManager::Play2D("SFX_PlayerLevelUp");
    for (const OfferCard::Offer& offer : Running(Me()))
        if (offer.onSeen) offer.onSeen();
    Refresh();
}
void PopupOffers::Refresh() {
    const auto offers = Running(Me());
    count_ = static_cast<int>(offers.size());
    currentIdx_ = std::clamp(currentIdx_, 0, std::max(0, count_ - 1));
    Rows(pnlContent, offers.size(), [&](int i, OfferCard& page) {
        Box& box = *page.Owner().Get<Box>();
        const auto place = static_cast<float>(i);
        box.SetAnchors({place, 0}, {place + 1, 1});
        box.SetAnchoredPosition({place * kGap, 0});
        page.Show(offers[i]);
    });
    ShowCurrent();
    Tween::StopAll(pnlContent);
    pnlContent->Get<Box>()->SetAnchoredPosition({Rest(), 0});
    if (offers.empty() && !useMockupData) CloseDialog();
}

void PopupOffers::ShowCurrent() {
    btnLeft->Owner().SetActive(currentIdx_ > 0);
    btnRight->Owner().SetActive(currentIdx_ + 1 < count_);
    pnlIndexer->SetActive(count_ > 1);
    Rows(pnlIndexer, static_cast<size_t>(count_),
         [&](int i, SceneObject& dot) { dot.FindChild("highlight")->SetActive(i == currentIdx_); });
}

void PopupOffers::MoveNext(bool isLeft) {
    const int next = currentIdx_ + (isLeft ? -1 : 1);
    if (IsSliding() || next < 0 || next >= count_) return;
    currentIdx_ = next;
    ShowCurrent();
    Slide();
}

bool PopupOffers::IsSliding() const { return Tween::IsAnyRunning(pnlContent); }

float PopupOffers::Rest() const {
    return -static_cast<float>(currentIdx_) * (pnlContent->Get<Box>()->Width() + kGap);
}

void PopupOffers::Slide() {
    constexpr float kSeconds = 0.1f;
    const Ref<Box> box = pnlContent->Get<Box>();
    Tween::To<float>(
        pnlContent, [box] { return box->AnchoredPosition().x; },
        [box](float x) {
            box->SetAnchoredPosition({x, 0});
        },
        Rest(), kSeconds)
        .Unscaled();
}

void PopupOffers::Drag(float way) {
    if (count_ > 1 && !IsSliding()) pnlContent->Get<Box>()->SetAnchoredPosition({Rest() + way, 0});
}
void PopupOffers::HandleSwipe(Vector2 swipe) {
    constexpr float kMin = 100;
    if (std::abs(swipe.x) >= kMin) MoveNext(swipe.x > 0);
    // The page slides back after a short swipe, or if there is no other page on that side.
    if (!IsSliding()) Slide();
}

void PopupOffersScroll::OnDrag(const PointerEvent& event) {
    if (auto* offers = Owner().GetInParents<PopupOffers>())
        offers->Drag(event.position.x - event.pressedAt.x);
}
void PopupOffersScroll::OnEndDrag(const PointerEvent& event) {
    if (!IsEnabledAndShown()) return;  // the dialog was closed during the swipe
    if (auto* offers = Owner().GetInParents<PopupOffers>())
        offers->HandleSwipe(event.position - event.pressedAt);
}

}  // namespace talvenor
