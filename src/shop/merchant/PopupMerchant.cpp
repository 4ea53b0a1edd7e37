#include "shop/merchant/PopupMerchant.h"

#include <algorithm>
#include <iterator>
#include <utility>
#include <vector>

#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Toggle.h"
#include "foundation/UtcTime.h"
#include "model/config/UIDirection.h"
#include "model/data/PlayerNotice.h"
#include "model/data/PlayerSignals.h"
#include "model/shop/OfferEvents.h"
#include "net/NetSignals.h"
#include "platform/UICachedDataManager.h"
#include "shop/ShopSignals.h"
#include "shop/merchant/BeginnerPackTab.h"
#include "shop/merchant/HeroGrowthPackView.h"
#include "shop/merchant/SectionTabs.h"
#include "shop/merchant/VipBar.h"
#include "ui/UIManager.h"
#include "ui/menu/UIRemote.h"
#include "ui/reddot/NoticeType.h"
#include "ui/reddot/UINotificationManager.h"

namespace talvenor {

DESCRIBE(PopupMerchant, Extends<UIDialog>(), Child<ToggleGroup>("Tabs"),
         Member<&Self::ToggleLimitOffer, &Self::OnChangedTab>().In("Tabs"),
         Member<&Self::ToggleSpecialOffer, &Self::OnChangedTab>().In("Tabs"),
         Member<&Self::ToggleBattlePass, &Self::OnChangedTab>().In("Tabs"),
         Member<&Self::ToggleMonthlyCard, &Self::OnChangedTab>().In("Tabs"),
         Member<&Self::ToggleHeroGrowthPack, &Self::OnChangedTab>().In("Tabs"),
         MEMBERS(pnlLimitOffer, pnlSpecialOffer, pnlBattlePass, pnlMonthlyCard, pnlHeroGrowthPack, VipBlock));

static const UIRemote::Way way({UIDirection::POPUP_MERCHANT, UIDirection::MERCHANT_EVENT_DEALS,
                                UIDirection::MERCHANT_MONTHLY_OFFER, UIDirection::MERCHANT_SKIN_OFFER,
                                UIDirection::MERCHANT_EVENT_CUSTOM_OFFER},
                               [](UIDirection to) {
                                   const auto part = to == UIDirection::POPUP_MERCHANT ? UIDirection() : to;
                                   // Only the new merchant sells skins.
                                   OpenDialog(to == UIDirection::MERCHANT_SKIN_OFFER
                                                  ? UIDialogName::PopupMerchantNew
                                                  : UICachedDataManager::MerchantUsing(),
                                              part);
                               });

std::vector<PopupMerchant::Page> PopupMerchant::Pages() const {
    return {{ToggleLimitOffer, pnlLimitOffer},
            {ToggleSpecialOffer, pnlSpecialOffer},
            {ToggleBattlePass, pnlBattlePass},
            {ToggleMonthlyCard, pnlMonthlyCard},
            {ToggleHeroGrowthPack, pnlHeroGrowthPack}};
}

void PopupMerchant::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    Messages::ListenWhileShown<&PopupMerchant::Refresh>(
        MessageType::OnUpdatePopupMerchant, MessageType::OnBuyFromMerchant, MessageType::OnVipDataChange,
        MessageType::OnReceiveSyncDataMessage, MessageType::OnReadHeroCustomPack, this);
    const Text player = Me().PlayerId;
    if (std::exchange(lastPlayerId_, player) != player || ToggleHeroGrowthPack->IsOn())
        Choose(ToggleSpecialOffer, "GemDeal");
    for (const Ref<SceneObject>& page : {pnlLimitOffer, pnlHeroGrowthPack})
        page->Get<SectionTabs>()->ChooseFirst();
    if (param_ == UIDirection::MERCHANT_GEM_DEAL) Choose(ToggleSpecialOffer, "GemDeal");
    if (param_ == UIDirection::MERCHANT_MONTHLY_OFFER) Choose(ToggleMonthlyCard);
    if (param_ == UIDirection::MERCHANT_EVENT_DEALS || param_ == UIDirection::MERCHANT_EVENT_CUSTOM_OFFER)
        Choose(ToggleLimitOffer, "EventOffer");
    Refresh();
}
void PopupMerchant::Hidden() { UINotificationManager::CheckShowNotice(NoticeType::MERCHANT); }

void PopupMerchant::Choose(const Ref<Toggle>& toggle, std::string_view section) {
    toggle->ShowOn(true);
    for (const Page& page : Pages())
        if (auto* tabs = page.toggle == toggle ? page.panel->Get<SectionTabs>() : nullptr)
            tabs->Choose(section);
}
void PopupMerchant::OnChangedTab() { Refresh(); }

// --- Heroes whose growth packs are new

/// Returns the heroes with new packs that the player hasn't looked at.
static std::vector<std::shared_ptr<HeroGrowthConfig>> NewHeroes(const ClientDataPlayer& me) {
    const auto& notices = PFDataManager::Instance().notices;
    const auto& event = me.Data.KeyEventOffer.HeroGrowthEvent;
    std::vector<std::shared_ptr<HeroGrowthConfig>> heroes;
    if (notices && event)
        std::ranges::copy_if(event->heroes, std::back_inserter(heroes), [&](const auto& hero) {
            return event->IsActive(hero->hero) &&
                   notices->tickHeroGrowthPack.Get(hero->hero) <= UtcTime::CurrentSeconds();
        });
    return heroes;
}
static void SetGrowthSeen(const ClientDataPlayer& me) {
    const auto heroes = NewHeroes(me);
    if (heroes.empty()) return;
    PFDataManager::Instance().EditNotices([&](PlayerNotice& notices) {
        for (const auto& hero : heroes)
            notices.tickHeroGrowthPack[hero->hero] = UtcTime::ConvertToUnixTimestamp(hero->endAt);
    });
}

// --- Display

bool PopupMerchant::HasNotice(const Page& page, const ClientDataPlayer& me) const {
    const auto* tabs = page.panel->Get<SectionTabs>();
    if (!tabs)
        return me.Data.HasClaimableHeroicPassReward() || me.Data.HasClaimableCrusadePassReward() ||
               me.Data.HasClaimableGloriusPassReward();
    if (page.toggle == ToggleSpecialOffer && !BeginnerPackTab::HasSpecialOffers(me)) return false;
    return tabs->HasNotice(me) || (page.toggle == ToggleHeroGrowthPack && !NewHeroes(me).empty());
}

void PopupMerchant::Refresh() {
    const ClientDataPlayer& me = Me();
    VipBlock->RenderVIPInfo(me);
    HeroGrowthPackView::AddMissing(*pnlHeroGrowthPack->Get<SectionTabs>()->Sections, me);
    for (const Page& page : Pages()) {
        const auto* tabs = page.panel->Get<SectionTabs>();
        const bool isOffered =
            tabs ? tabs->IsOffered(me)
                 : me.Data.HasHeroicPass() || me.Data.HasCrusadePass() || me.Data.HasGloriusPass();
        page.toggle->Owner().SetActive(isOffered);
        if (page.toggle->IsOn() && !isOffered) Choose(ToggleSpecialOffer);
    }
    if (ToggleHeroGrowthPack->IsOn()) SetGrowthSeen(me);
    for (const Page& page : Pages()) {
        page.panel->SetActive(page.toggle->IsOn());
        page.toggle->Owner().FindChild("Notify")->SetActive(HasNotice(page, me));
        if (auto* tabs = page.toggle->IsOn() ? page.panel->Get<SectionTabs>() : nullptr) tabs->Refresh(me);
    }
}

}  // namespace talvenor
