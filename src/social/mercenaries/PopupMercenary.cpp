#include "social/mercenaries/PopupMercenary.h"

#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "engine/values/OrEmpty.h"
#include "foundation/UtcTime.h"
#include "heroes/collection/HeroFilters.h"
#include "heroes/collection/PopupHeroInfo.h"
#include "model/battle/GameMode.h"
#include "model/config/ConfigHero.h"
#include "model/data/PFHero.h"
#include "model/data/PlayerSignals.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/Mercenaries.h"
#include "model/net/messages/AccountMessages.h"
#include "net/api/ServerAPINetwork.h"
#include "social/SocialSignals.h"
#include "social/explore/ExploreQuests.h"
#include "social/explore/UIFriendExploreQuestComp.h"
#include "social/friends/PFFriendManager.h"
#include "social/mercenaries/MercenaryManager.h"
#include "social/mercenaries/PopupMercenaryApplicant.h"
#include "social/mercenaries/RentMercenarySlotView.h"
#include "ui/AddPanel.h"
#include "ui/UIManager.h"
#include "ui/reddot/UINotificationManager.h"
#include "ui/widgets/CountTimerComp.h"
#include "ui/widgets/EmptyNote.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(PopupMercenary, Extends<UIDialog>(), MEMBERS(TabsButton),
         Member<&Self::toggleMercenary, &Self::OnTabChanged>().In("TabsButton").Caption("UI_MERCENARY"),
         Member<&Self::toggleExplore, &Self::OnTabChanged>().In("TabsButton").Caption("UI_EXPLORE"),
         Member<&Self::NoticeTab>().In("toggleExplore"), Member<&Self::NotifyMercenaryTab>().In("toggleMercenary"),
         MEMBERS(FriendExploreTabTrans, TabMercenary), Member<&Self::TimerComp>().In("TabMercenary"),
         Member<&Self::rentHeroes>().Rows<RentMercenarySlotView>().In("TabMercenary"),
         Member<&Self::AllRace>().In("TabMercenary"), Member<&Self::pnlClazz>().In("TabMercenary"),
         Member<&Self::heroesTrans>().Rows<MercenarySlotView>().In("TabMercenary"),
         MEMBERS(HideHeroTierComp),
         Operation<&Self::OnButtonSettingClick>().Button().Caption("UI_LEND_HEROES"),
         Member<&Self::NotifyApplicant>().In("OnButtonSettingClick"));

void PopupMercenary::Init() {
    AddPanel(FriendExploreTabTrans, "UITabFriendExplore");
    toggleExplore->ShowOn(true);
}

/// Keeps the tab that a battle has left, because the player comes back from a boss that his friends have
/// found.
void PopupMercenary::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    Messages::ListenWhileShown<&PopupMercenary::OnMercenaryChanged>(
        MessageType::OnMercenaryChanged, MessageType::OnDownloadFriendCompleted, this);
    Messages::ListenWhileShown<&PopupMercenary::ShowNotices>(MessageType::OnUpdateFriendExploreQuest, this);
    race_ = ERace::None, clazz_ = EClass::None;
    OnTabChanged();
}

void PopupMercenary::Hidden() { FriendExploreTabTrans->SetActive(false); }

/// Returns to the quests, which are there every day, for the next time. Battles hide the dialog without
/// calling this.
void PopupMercenary::CloseDialog() {
    UIDialog::CloseDialog();
    toggleExplore->ShowOn(true);
}

void PopupMercenary::OnTabChanged() {
    FriendExploreTabTrans->SetActive(toggleExplore->IsOn());
    TabMercenary->SetActive(toggleMercenary->IsOn());
    OnMercenaryChanged();
    ScrollView::ShowTop(TabMercenary);
    if (ExploreQuests::CanAutoAssign()) return;  // "Collect All" is at the top
    for (const auto& quest : FriendExploreTabTrans->GetAllInChildren<UIFriendExploreQuestComp>())
        if (quest->fxReward->IsActive()) return ScrollView::ShowItem(quest->Owner());
}

void PopupMercenary::OnMercenaryChanged() { toggleMercenary->IsOn() ? Refresh() : ShowNotices(); }

void PopupMercenary::ShowNotices() {
    const auto& applicants = Me().Data.KeyFriend.loanApplicants;
    NotifyApplicant->SetActive(applicants && !applicants->Slots.empty());
    NotifyMercenaryTab->SetActive(Me().Data.HasNotifyInMercenaryTab());
    NoticeTab->SetActive(UINotificationManager::CheckFriendExplore());
}

void PopupMercenary::OnButtonSettingClick() { OpenDialog(UIDialogName::PopupMercenaryLoan); }

void PopupMercenary::Refresh() {
    ShowNotices();
    const auto& rented = Me().Data.KeyFriend.rentMercenaries;
    RenderRented(OrEmpty(rented));
    EmptyNote::SetKnown(heroesTrans, false);
    RenderHighestSharedHeroes();
    const auto show = [this, visit = Visit()] {
        if (!visit) return;
        EmptyNote::SetKnown(heroesTrans, true);
        RenderHighestSharedHeroes();
    };
    MercenaryManager::FetchShareHeroes(show, true);
    if (rented) ShowRentalChanges(*rented);
}

void PopupMercenary::RenderRented(const RentMercenaries& rented) {
    constexpr size_t kPlaces = 3;
    if (rented.Slots.empty()) {
        TimerComp->Stop();
        TimerComp->Say(Translate("UI_HAVE_NOT_MERCENARIES"));
    } else {
        TimerComp->InitRenewal(
            UtcTime::NextSunday(), [this] { Refresh(); }, "UI_HEROES_RETURN_IN");
    }
    Rows(rentHeroes, kPlaces, [&](int i, RentMercenarySlotView& view) {
        view.SetHero(i < rented.Slots.Count() ? rented.Slots[i] : nullptr);
        view.OnClick = [this](const RentMercenarySlot& slot) { OnViewRentMercenaryInfoClick(slot); };
    });
}

/// Tells once what has happened since the player last looked.
void PopupMercenary::ShowRentalChanges(RentMercenaries& rented) {
    const int count = rented.Slots.Count(), seen = std::exchange(rented.lastSeemNumOfMercenary, count);
    if (count == seen) return;
    const auto tell = [](const char* term) { ShowFloatingText(term, FloatingType::OK); };
    if (count == 0)
        tell("UI_FLOAT_HEROES_RETURNED");
    else if (count > seen)
        tell("UI_FLOAT_REQUEST_APPROVED");
    ServerAPINetwork::Tell(
        SaveCachesStatsRequest{.type = SaveCachesStatsRequest::SEE_DIFF_NUM_OF_MERCENARY, .value = count});
}

// --- What friends offer

void PopupMercenary::RenderHighestSharedHeroes() {
    HeroFilters::ShowEither(AllRace, race_, pnlClazz, clazz_, [this] { RenderHighestSharedHeroes(); });
    struct Shown {
        const ConfigHeroRecord* row;
        MercenaryManager::SharedHero shared;
    };
    std::vector<Shown> shown;
    for (auto& one : MercenaryManager::GetHighestHeroes()) {
        const auto* row = HeroHelper::RowOf(*one.hero);
        if (row && HeroFilters::Matches(*row, race_) && HeroFilters::Matches(*row, clazz_))
            shown.push_back({row, std::move(one)});
    }
    const auto& applied = Me().Data.KeyFriend.mercenaryApplications;
    EmptyNote::Say(heroesTrans, MercenaryManager::Owners.empty() ? "UI_NO_FRIEND_LENDS" : "UI_NO_HERO_FITS");
    const int level = Me().GetHighestHeroLevel();  // borrowed heroes have that level
    Rows(heroesTrans, shown.size(), [&](int i, MercenarySlotView& view) {
        const auto& [row, shared] = shown[i];
        auto& tile = view.Owner().GetOrAdd<HeroTierComp>();
        tile.source = HeroTierComp::Source::Mercenary;
        tile.OnClick = [this](HeroTierComp& tapped) { OnClickShareableHero(tapped); };
        tile.LoadUI(*row, level, HeroHelper::TierOf(*shared.hero), PFHero::GetDivision(*shared.hero), 0, true,
                    -1, MyInventory::GetHeroSkinEquipped(shared.owner->Data.KeyEquippedGear, *shared.hero));
        view.requestedMark->SetActive(applied && applied->Contains(shared.hero->ItemId));
    });
}

void PopupMercenary::OnClickShareableHero(const HeroTierComp& tile) {
    OpenDialog<PopupMercenaryApplicant>({MercenaryManager::GetHeroesByHeroId(tile.heroId)});
}

// --- The page of a borrowed hero

/// Returns the hero's owner, with only the data that the hero's page needs.
static std::shared_ptr<ClientDataPlayer> OwnerOf(const RentMercenarySlot& slot, const ItemRef& hero) {
    auto owner = std::make_shared<ClientDataPlayer>(slot.ownerId);
    const FriendInfo* info = PFFriendManager::GetFriendInfo(slot.ownerId);
    owner->Profile.SetDisplayName(info ? info->TitleDisplayName : slot.ownerName);
    owner->Statistic.Level = info ? info->GetStatistic("level") : slot.ownerLevel;
    owner->Statistic.Avatar = info ? info->GetStatistic("avatar") : slot.ownerAvatar;
    owner->Statistic.Frame = info ? info->GetStatistic("frame") : slot.ownerFrame;
    owner->Statistic.Server = info ? info->GetStatistic("server") : slot.ownerServer;
    auto worn = std::make_shared<EquippedGears>();
    owner->Inventory.Set(hero);
    int place = 0;
    for (const ItemRef& item :
         {slot.GetWeaponItemInstance(), slot.GetHeadItemInstance(), slot.GetArmorItemInstance(),
          slot.GetLegItemInstance(), slot.GetArtifactItemInstance()}) {
        if (item) owner->Inventory.Set(item), worn->Set(place, item->ItemInstanceId);
        ++place;
    }
    owner->Data.KeyEquippedGear.SetEquippedGearsOfHero(hero->ItemInstanceId, worn);
    owner->Data.KeyEquippedGear.SetSkinEquippedByHero(hero->ItemInstanceId, slot.skinId);
    return owner;
}

void PopupMercenary::OnViewRentMercenaryInfoClick(const RentMercenarySlot& slot) {
    const ItemRef hero = slot.GetHeroItemInstance(Me().GetHighestHeroLevel());
    owner_ = OwnerOf(slot, hero);
    HideHeroTierComp->source = HeroTierComp::Source::Mercenary;
    HideHeroTierComp->SetPlayerOwnThisHero(owner_);
    HideHeroTierComp->LoadUI(hero, true);
    OpenDialog<PopupHeroInfo>({.comp = HideHeroTierComp,
                               .type = PopupHeroInfoParam::Type::Info,
                               .player = owner_,
                               .isRentMercenary = true,
                               .heroInfo = Me().GetBattleHeroInfo(slot.GetInstanceId(), GameMode::CAMPAIGN)});
}

}  // namespace talvenor
