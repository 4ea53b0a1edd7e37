#include "social/mercenaries/PopupMercenaryApplicant.h"

#include <algorithm>

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Markup.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "heroes/collection/PopupHeroInfo.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PlayerSignals.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/Mercenaries.h"
#include "model/net/messages/ClanMessages.h"
#include "model/net/messages/MercenaryMessages.h"
#include "model/social/ClanActivity.h"
#include "model/social/ClanPlayer.h"
#include "model/social/MasterClan.h"
#include "social/clan/ClientClanManager.h"
#include "social/mercenaries/MercenaryManager.h"
#include "ui/Confirm.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/HeroTierComp.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

DESCRIBE(PopupMercenaryApplicantComp, MEMBERS(Hero, TextOwnerName, TextStatus, TextPower),
         Member<&Self::BtnApply, &Self::OnApplyClick>(), Member<&Self::BtnRevoke, &Self::OnRevokeClick>(),
         MEMBERS(ImgElder));
DESCRIBE(PopupMercenaryApplicant, Extends<UIDialog>(), MEMBERS(txtRequestStatus),
         Member<&Self::contents>().Rows<PopupMercenaryApplicantComp>());

using Manager = MercenaryManager;

static Text OwnerOf(const ItemInstance& hero) { return hero.GetString(Manager::kOwnerId); }

static bool IsElderOfMyClan(const Text& player) {
    const auto& clan = ClientClanManager::myClan;
    return clan && std::ranges::any_of(clan->members, [&](const auto& member) {
               return member && member->playFabId == player && member->role == ClanRoleType::ELDER;
           });
}

/// Returns who uses the hero now; empty if nobody does.
static Text RenterOf(const ItemInstance& hero) {
    if (const Text renter = hero.GetString(Manager::kRenter); !renter.empty()) return renter;
    const auto& rented = Me().Data.KeyFriend.rentMercenaries;
    const bool isMine = rented && std::ranges::any_of(rented->Slots, [&](const auto& slot) {
                            return slot && slot->ownerId == OwnerOf(hero) && slot->heroItemId == hero.ItemId;
                        });
    return isMine ? Me().Profile.DisplayName() : Text();
}

void PopupMercenaryApplicantComp::Render(const ItemRef& hero) {
    hero_ = hero;
    const auto owner = Manager::FindPlayer(OwnerOf(*hero));
    Hero->source = HeroTierComp::Source::Mercenary;
    Hero->SetPlayerOwnThisHero(owner);
    Hero->LoadUI(hero, true);
    Hero->OnClick = [](HeroTierComp& tile) {
        if (const auto player = Manager::FindPlayer(OwnerOf(*tile.Hero)))
            OpenDialog<PopupHeroInfo>(
                {.comp = &tile, .type = PopupHeroInfoParam::Type::Info, .player = player});
    };
    TextPower->SetText(owner ? GameUtils::MinimizeValue(HeroHelper::FindHeroStats(*owner, *hero).power) : "");
    const auto nameOf = [](const Text& name) { return EscapeMarkup(PublicPlayer{.name = name}.ShownName()); };
    TextOwnerName->SetText(nameOf(hero->GetString(Manager::kOwnerName)));

    const Text renter = RenterOf(*hero);
    const auto& applied = Me().Data.KeyFriend.mercenaryApplications;
    const bool hasApplied = applied && applied->Contains(hero->ItemId, OwnerOf(*hero));
    BtnApply->Owner().SetActive(renter.empty() && !hasApplied);
    BtnRevoke->Owner().SetActive(renter.empty() && hasApplied);
    TextStatus->SetText(renter.empty()
                            ? Translate("UI_PLAYER_APPLY_COUNT", hero->GetInt(Manager::kApplyCount, 0))
                            : Translate("UI_HELP_SOME_ONE_ON_QUEST", nameOf(renter)));
    ImgElder->SetActive(IsElderOfMyClan(OwnerOf(*hero)));
}

void PopupMercenaryApplicant::Shown() {
    Refresh();
    const auto& clan = ClientClanManager::myClan;
    const auto& mine = Me().Data.KeyClan.info;
    if (!mine || mine->id.empty() || (clan && clan->members.size() > 1)) return;
    // The members tell who is an elder.
    ClientClanManager::RequestFetchMembers(mine->id, [this, visit = Visit()](ClanGetMembersResponse* answer) {
        if (answer && visit) Refresh();
    });
}

/// Lists the heroes: first those that nobody uses, the best of them on top.
void PopupMercenaryApplicant::Refresh() {
    const auto& applied = Me().Data.KeyFriend.mercenaryApplications;
    txtRequestStatus->SetText(Translate("UI_MERCENARY_APPLICATION_COUNT",
                                        applied ? applied->Slots.Count() : 0, MercenaryApplications::kMax));
    Items heroes = param_.heroes;
    std::ranges::stable_sort(heroes, {}, [](const ItemRef& hero) {
        return std::pair(!hero->GetString(Manager::kRenter).empty(), -Manager::TierOf(*hero));
    });
    Rows(contents, heroes.size(), [&](int i, PopupMercenaryApplicantComp& card) {
        card.OnApply = [this](const ItemRef& hero) { OnApplyClick(hero); };
        card.OnRevoke = [this](const ItemRef& hero) { OnRevokeClick(hero); };
        card.Render(heroes[i]);
    });
}

void PopupMercenaryApplicant::OnApplyClick(const ItemRef& hero) {
    const KeyFriend& mine = Me().Data.KeyFriend;
    if (mine.rentMercenaries && mine.rentMercenaries->Slots.Count() >= RentMercenaries::kMax)
        return ShowFloatingText("UI_FULL_MERCENARY_SLOT");
    if (mine.mercenaryApplications &&
        mine.mercenaryApplications->Slots.Count() >= MercenaryApplications::kMax)
        return ShowFloatingText("UI_MAX_MERCENARY_REQUEST");
    ask_.Send(
        FriendRentMercenaryRequest{.owner = OwnerOf(*hero), .heroItemId = hero->ItemId},
        [this, hero] {
            // If the friend has lent the hero at once, there is no application to count.
            if (RenterOf(*hero).empty())
                hero->SetInt(Manager::kApplyCount, hero->GetInt(Manager::kApplyCount, 0) + 1);
            Refresh();
        },
        [this] {  // somebody was faster: the page below learns who
            Manager::ForceDownloadInNextFetch();
            Messages::Send(MessageType::OnMercenaryChanged);
            CloseDialog();
        });
}

void PopupMercenaryApplicant::OnRevokeClick(const ItemRef& hero) {
    Confirm(
        "UI_CONFIRM_REVOKE_REQUEST_DES", this, [this, hero] { Revoke(hero); }, "UI_REVOKE_REQUEST",
        MessageBox::CancelConfirm);
}

void PopupMercenaryApplicant::Revoke(const ItemRef& hero) {
    ask_.Send(FriendRevokeRentMercenaryRequest{.owner = OwnerOf(*hero), .heroItemId = hero->ItemId},
              [this, hero] {
                  ShowFloatingText("UI_REQUEST_REVOKED", FloatingType::OK);
                  hero->SetInt(Manager::kApplyCount, std::max(hero->GetInt(Manager::kApplyCount, 0) - 1, 0));
                  Refresh();
              });
}

}  // namespace talvenor
