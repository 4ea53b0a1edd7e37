#include "heroes/mercenaries/PopupMercenaryApplicant.h"

#include <algorithm>
#include <tuple>

#include "config/ConfigHero.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "data/PFHero.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "foundation/MessageType.h"
#include "heroes/collection/HeroTierComp.h"
#include "heroes/team_setup/Mercenaries.h"
#include "heroes/team_setup/MercenaryManager.h"
#include "net/messages/MercenaryMessages.h"
#include "ui/UIManager.h"

namespace talvenor {

struct PopupMercenaryApplicantComp : Component {
    Ref<HeroTierComp> Hero;
    Ref<Label> TextOwnerName, TextStatus;
    Ref<Button> BtnApply, BtnRevoke;
};

DESCRIBE(PopupMercenaryApplicantComp, Member<&Self::Hero>(), Member<&Self::TextOwnerName>(),
         Member<&Self::TextStatus>(), Member<&Self::BtnApply>(), Member<&Self::BtnRevoke>());
DESCRIBE(PopupMercenaryApplicant, Extends<UIDialog>(), Member<&Self::txtRequestStatus>(),
         Member<&Self::contents>().Rows<PopupMercenaryApplicantComp>());

namespace {

constexpr int kMostRented = 3, kMostRequests = 5;

const KeyFriend& MyFriends() { return ClientDataPlayer::PlayerMe()->Data.KeyFriend; }
int Requests() {
    return MyFriends().mercenaryApplications ? MyFriends().mercenaryApplications->Slots.Count() : 0;
}
int Rented() { return MyFriends().rentMercenaries ? MyFriends().rentMercenaries->Slots.Count() : 0; }

bool HasAsked(const Text& owner, const Text& hero) {
    return Requests() > 0 &&
           std::ranges::any_of(MyFriends().mercenaryApplications->Slots, [&](const auto& one) {
               return one && one->owner == owner && one->heroItemId == hero;
           });
}
bool IsMine(const Text& owner, const Text& hero) {
    return Rented() > 0 && std::ranges::any_of(MyFriends().rentMercenaries->Slots, [&](const auto& one) {
               return one && one->ownerId == owner && one->heroItemId == hero;
           });
}

void Tell(const char* term) { UIManager::Instance().AddFloatingText(Translate(term)); }

}  // namespace

void PopupMercenaryApplicant::Init() {
    Messages::Listen<&PopupMercenaryApplicant::Refresh>(MessageType::OnMercenaryChanged, this);
}

void PopupMercenaryApplicant::Shown() {
    if (!useMockupData) heroItemId_ = std::any_cast<const Param&>(Parameter).heroItemId;
    Refresh();
}

/// Those that are free come first, and of them the best.
void PopupMercenaryApplicant::Refresh() {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (!me) return;
    txtRequestStatus->SetText(Translate("UI_MERCENARY_APPLICATION_COUNT", Requests(), kMostRequests));
    auto heroes = MercenaryManager::GetHeroesByHeroId(heroItemId_);
    const auto renterOf = [&](const MercenaryManager::SharedHero& one) {
        return IsMine(one.owner->PlayerId, heroItemId_) ? me->Profile.DisplayName()
                                                        : one.hero->GetString("renter");
    };
    std::ranges::stable_sort(heroes, {}, [&](const auto& one) {
        return std::tuple(!renterOf(one).empty(), -PFHero::GetTier(*one.hero, ItemRarity::Legendary));
    });
    Rows(contents, heroes.size(), [&](int i, PopupMercenaryApplicantComp& card) {
        const auto& [hero, owner] = heroes[i];
        const auto* record = GameConfigManager::configHero->GetConfigRecordByCatalogId(hero->ItemId);
        if (record)
            card.Hero->LoadUI(*record, PFHero::GetLevel(*hero),
                              PFHero::GetTier(*hero, record->GetHeroRarity()), PFHero::GetDivision(*hero), 0,
                              true, PFHero::GetSignatureLevel(*hero));
        card.TextOwnerName->SetText(owner->Profile.DisplayName());
        const Text renter = renterOf(heroes[i]), id = owner->PlayerId;
        const bool hasAsked = HasAsked(id, heroItemId_);
        card.TextStatus->SetText(renter.empty()
                                     ? Translate("UI_PLAYER_APPLY_COUNT", hero->GetInt("applyCount", 0))
                                     : Translate("UI_HELP_SOME_ONE_ON_QUEST", renter));
        card.BtnApply->Owner().SetActive(renter.empty() && !hasAsked);
        card.BtnRevoke->Owner().SetActive(renter.empty() && hasAsked);
        card.BtnApply->onClick.Clear();
        card.BtnApply->onClick.Add([this, id] { OnApplyClick(id); });
        card.BtnRevoke->onClick.Clear();
        card.BtnRevoke->onClick.Add([this, id] { OnRevokeClick(id); });
    });
}

/// How many want it now is the server's to tell.
void PopupMercenaryApplicant::AskAgain() {
    MercenaryManager::ForceDownloadInNextFetch();
    MercenaryManager::FetchShareHeroes([self = Ref(this)] {
        if (self && self->state == DialogState::Shown) self->Refresh();
    });
}

void PopupMercenaryApplicant::OnApplyClick(const Text& owner) {
    if (Rented() >= kMostRented) return Tell("UI_FULL_MERCENARY_SLOT");
    if (Requests() >= kMostRequests) return Tell("UI_MAX_MERCENARY_REQUEST");
    request_.Send(FriendRentMercenaryRequest{.owner = owner, .heroItemId = heroItemId_},
                  [self = Ref(this)](ClientDataPlayer&) {
                      if (self) self->AskAgain();
                  });
}

void PopupMercenaryApplicant::OnRevokeClick(const Text& owner) {
    UIManager::Instance().ShowMessage(
        Translate("UI_CONFIRM_REVOKE_REQUEST_DES"), Translate("UI_REVOKE_REQUEST"), nullptr,
        MessageBox::YesNo, [self = Ref(this), owner](MessageBox::DialogResult answer) {
            if (answer != MessageBox::DialogResult::Yes || !self) return;
            self->request_.Send(
                FriendRevokeRentMercenaryRequest{.owner = owner, .heroItemId = self->heroItemId_},
                [self](ClientDataPlayer&) {
                    Tell("UI_REQUEST_REVOKED");
                    if (self) self->AskAgain();
                });
        });
}

}  // namespace talvenor
