#include "shop/merchant/PopupMerchantNew.h"

#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Box.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "model/config/UIDirection.h"
#include "model/data/PlayerSignals.h"
#include "net/NetSignals.h"
#include "shop/ShopSignals.h"
#include "shop/merchant/HeroGrowthPackView.h"
#include "shop/merchant/VipBar.h"
#include "ui/reddot/NoticeType.h"
#include "ui/reddot/UINotificationManager.h"

namespace talvenor {

DESCRIBE(PopupMerchantNew, Extends<UIDialog>(), Child<ToggleGroup>("Tabs"),
         Member<&Self::ToggleSpecialDeals, &Self::OnChangedTab>().In("Tabs"),
         Member<&Self::ToggleHeroGrowthPack, &Self::OnChangedTab>().In("Tabs"),
         Member<&Self::ToggleGiftOfSaintOffer, &Self::OnChangedTab>().In("Tabs"),
         Member<&Self::ToggleMiracleGift, &Self::OnChangedTab>().In("Tabs"),
         Member<&Self::ToggleFortuneGift, &Self::OnChangedTab>().In("Tabs"),
         Member<&Self::ToggleSkinOffer, &Self::OnChangedTab>().In("Tabs"),
         MEMBERS(pnlSpecialOffer, pnlheroGrowth, pnlGiftOfSant, pnlMiracleGift, pnlFortuneGift, pnlSkinOffer,
                 notiSpecialOffer, notiHeroGrowth, notiGiftOfSant, notiMiracleGift, notiFortuneGift,
                 notiSkinOffer, VipBlock));

std::vector<PopupMerchantNew::Page> PopupMerchantNew::Pages() const {
    return {{ToggleSpecialDeals, pnlSpecialOffer, notiSpecialOffer},
            {ToggleHeroGrowthPack, pnlheroGrowth, notiHeroGrowth},
            {ToggleGiftOfSaintOffer, pnlGiftOfSant, notiGiftOfSant},
            {ToggleMiracleGift, pnlMiracleGift, notiMiracleGift},
            {ToggleFortuneGift, pnlFortuneGift, notiFortuneGift},
            {ToggleSkinOffer, pnlSkinOffer, notiSkinOffer}};
}

void PopupMerchantNew::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    Messages::ListenWhileShown<&PopupMerchantNew::Refresh>(
        MessageType::OnUpdatePopupMerchant, MessageType::OnBuyFromMerchant, MessageType::OnVipDataChange,
        MessageType::OnReceiveSyncDataMessage, MessageType::OnReadHeroCustomPack, this);
    (param_ == UIDirection::MERCHANT_SKIN_OFFER ? ToggleSkinOffer : ToggleSpecialDeals)->ShowOn(true);
    Refresh();
    ScrollToWanted();
}

/// Returns the first offer with this mark, or null. Gifts have a red dot, and reduced offers have a badge.
static Ref<SceneObject> FindMarked(const SceneObject& page, Ref<SceneObject> OfferCard::*mark) {
    for (const Ref<OfferCard>& card : page.GetAllInChildren<OfferCard>())
        if (((*card).*mark)->IsActive()) return Ref(&card->Owner());
    return nullptr;
}

static void ScrollTo(const Ref<SceneObject>& target) {
    if (target && target->IsShown()) ScrollView::ShowItem(*target);
}

/// Scrolls to the wanted deals, because a page shows all its sections below each other.
void PopupMerchantNew::ScrollToWanted() {
    const char* section = param_ == UIDirection::MERCHANT_GEM_DEAL        ? "pnlGems"
                          : param_ == UIDirection::MERCHANT_MONTHLY_OFFER ? "pnlMonthlyCard"
                                                                          : "pnlCustomOffer";
    ScrollTo(param_ == UIDirection::NONE                  ? FindMarked(*pnlSpecialOffer, &OfferCard::Notify)
             : param_ == UIDirection::MERCHANT_SKIN_OFFER ? FindMarked(*pnlSkinOffer, &OfferCard::badge)
                                                          : pnlSpecialOffer->FindChild(section));
}

void PopupMerchantNew::Hidden() { UINotificationManager::CheckShowNotice(NoticeType::MERCHANT); }

void PopupMerchantNew::OnChangedTab() {
    Refresh();
    ScrollView::ShowTop(pnlSpecialOffer);
    for (const Page& page : Pages())
        if (page.toggle->IsOn()) ScrollTo(FindMarked(*page.panel, &OfferCard::Notify));
}

void PopupMerchantNew::Refresh() {
    const ClientDataPlayer& me = Me();
    VipBlock->RenderVIPInfo(me);
    HeroGrowthPackView::AddMissing(*pnlheroGrowth, me);
    const auto sectionsOf = [](const Page& page) {
        std::vector<Ref<OfferSection>> sections;
        for (int i = 0; i < page.panel->ChildCount(); ++i)
            if (auto* section = page.panel->Child(i)->Get<OfferSection>()) sections.push_back(Ref(section));
        return sections;
    };
    for (const Page& page : Pages()) {
        bool hasOffers = false, hasNotice = false;
        for (const auto& section : sectionsOf(page)) {
            const bool isOffered = section->IsOffered(me);
            section->Owner().SetActive(isOffered);
            hasOffers |= isOffered;
            hasNotice |= isOffered && section->HasNotice(me);
        }
        page.toggle->Owner().SetActive(hasOffers);
        page.notice->SetActive(hasNotice);
        if (page.toggle->IsOn() && !hasOffers) ToggleSpecialDeals->ShowOn(true);  // its only gift was taken
    }
    for (const Page& page : Pages()) {
        page.panel->SetActive(page.toggle->IsOn());
        if (page.toggle->IsOn())
            for (const auto& section : sectionsOf(page))
                if (section->IsEnabledAndShown()) section->Show(me);
    }
}

}  // namespace talvenor
