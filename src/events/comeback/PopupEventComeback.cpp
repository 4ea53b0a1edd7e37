#include "events/comeback/PopupEventComeback.h"

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Toggle.h"
#include "events/comeback/UIEventComebackFriend.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroPopular.h"
#include "model/config/ConfigMonthlyCard.h"
#include "model/config/GameConfigManager.h"
#include "model/events/LoginRewards.h"
#include "model/net/messages/EventMessages.h"
#include "net/api/ServerAPINetwork.h"
#include "platform/Products.h"
#include "ui/AddPanel.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/menu/UIRemote.h"
#include "ui/widgets/ButtonExtension.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

/// A popular hero. A tap opens its page.
struct UIComebackHeroComp : Component {
    Ref<HeroTierComp> comp;
    Ref<Image> imgRace;
    Ref<Label> txtName;

    void LoadData(const ConfigHeroRecord& configHero) {
        comp->LoadUINonOwned(configHero);
        comp->showHeroInfoAsDefault = false;
        comp->source = HeroTierComp::Source::PopularHeroes;
        imgRace->SetPicture(SpriteResource::GetRaceSprite(configHero.Race_()));
        txtName->SetText(GameUtils::GetNameHero(configHero));
    }
    void OnClicked() { comp->ShowHeroInfo(); }
};
DESCRIBE(UIComebackHeroComp, MEMBERS(comp, imgRace, txtName), Operation<&Self::OnClicked>());
DESCRIBE(PopupEventComeback, Extends<UIDialog>(), MEMBERS(txtTitle),
         Member<&Self::toggleOffer, &Self::OnChangedTab>(), Member<&Self::toggleClan, &Self::OnChangedTab>(),
         Member<&Self::toggleFriend, &Self::OnChangedTab>(), Member<&Self::toggleHero, &Self::OnChangedTab>(),
         MEMBERS(pnlOffer, pnlClan, pnlHero, pnlFriend), Member<&Self::heroes>().Rows<UIComebackHeroComp>(),
         MEMBERS(txtPrice, txtOldPrice, txtProceed), Operation<&Self::OnClickedProceed>());

static constexpr const char* kClans = "UIEventComebackClan";

void PopupEventComeback::Shown() {
    pnlFriend->Forget();
    const bool isFromTrial = param_ == UIDirection::EVENT_COMEBACK_HERO;
    (isFromTrial ? toggleHero : toggleOffer)->ShowOn(true);
    OnChangedTab();
    if (!isFromTrial && !useMockupData) ServerAPINetwork::Tell(MarkAsSeenRecommendRequest{});
}

void PopupEventComeback::OnChangedTab() {
    Show(toggleOffer->IsOn() ? OFFER : toggleClan->IsOn() ? CLAN : toggleFriend->IsOn() ? FRIEND : HERO);
}

void PopupEventComeback::Show(ShowingTab tab) {
    static constexpr const char* kTitles[] = {"", "UI_MONTHLY_CARD_OFFER", "UI_WORK_TOGETHER",
                                              "UI_MORE_FRIENDS_MORE_FUN", "UI_POPULAR_HEROES"};
    txtTitle->SetText(Translate(kTitles[tab]));
    pnlOffer->SetActive(tab == OFFER);
    pnlClan->SetActive(tab == CLAN);
    pnlFriend->Owner().SetActive(tab == FRIEND);
    pnlHero->SetActive(tab == HERO);
    if (tab == OFFER) ShowOffer();
    if (tab == CLAN && pnlClan->ChildCount() == 0) AddPanel(pnlClan, kClans);
    if (tab == FRIEND) pnlFriend->ShowFriends(useMockupData);
    if (tab == HERO) ShowPopularHeroes();
}

// --- The offer

static bool IsBought() {
    const auto login = Me().Data.KeyReward.ComebackLoginReward;
    return login && login->boughtOfferPack;
}

static std::string PriceOf(std::string_view monthlyCard) {
    const auto* card = GameConfigManager::ConfigMonthlyCard->GetConfigRecordByAlias(monthlyCard);
    return card ? Products::PriceOf(card->firstReward) : "";
}

void PopupEventComeback::ShowOffer() {
    txtPrice->SetText(PriceOf(ConfigMonthlyCard::kReduced));
    txtOldPrice->SetText(PriceOf(ConfigMonthlyCard::kSmall));
    txtProceed->SetText(Translate(IsBought() ? "UI_ALREADY_PURCHASED" : "UI_PROCEED"));
    ButtonExtension::SetImageMaterial(*txtProceed->Owner().Get<Button>(), !IsBought());
}
void PopupEventComeback::OnClickedProceed() {
    if (IsBought()) return ShowFloatingText("UI_ALREADY_PURCHASED");
    // The lower price ends with the event.
    if (!Me().IsComebackEventActive()) return ShowFloatingText("UI_EVENT_EXPIRED");
    UIRemote::Show({UIDirection::MERCHANT_MONTHLY_OFFER});
}

// --- Heroes

void PopupEventComeback::ShowPopularHeroes() {
    std::vector<const ConfigHeroRecord*> popular;
    for (const auto* row : GameConfigManager::ConfigHeroPopular->GetListPopular())
        if (const auto* hero = GameConfigManager::configHero->GetConfigRecordById(row->id))
            popular.push_back(hero);
    Rows(heroes, popular.size(), [&](int i, UIComebackHeroComp& row) { row.LoadData(*popular[i]); });
}

}  // namespace talvenor
