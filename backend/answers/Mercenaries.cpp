#include "model/heroes/Mercenaries.h"

#include <algorithm>
#include <array>

#include "Answers.h"
#include "ChangeHandler.h"
#include "ComputerPlayers.h"
#include "Formations.h"
#include "OtherPlayers.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "PlayerStore.h"
#include "Relations.h"
#include "RentedHeroes.h"
#include "foundation/QEVGameConst.h"
#include "foundation/UtcTime.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/battle/GameMode.h"
#include "model/config/ConfigSingleValue.h"
#include "model/data/KeyEquippedGear.h"
#include "model/data/PFHero.h"
#include "model/data/SyncEntityName.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/heroes/ElderTreeInfo.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/SavedTeams.h"
#include "model/modes/TowerKind.h"
#include "model/net/messages/FriendMessages.h"
#include "model/net/messages/MercenaryMessages.h"
#include "model/rules/GameFormula.h"

namespace talvenor::backend {
namespace {

using Entity = SyncEntityName;
using News = FriendNotifyFromServerMessage;

template <class Slots, class Test>
void RemoveSlots(Slots& slots, Test test) {
    std::erase_if(slots, [&](const auto& slot) { return !slot || test(*slot); });
}
template <class Slots, class Test>
bool Has(const Slots& slots, Test test) {
    return std::ranges::any_of(slots, [&](const auto& slot) { return slot && test(*slot); });
}

/// Returns the number of the week for loans. They end on Sundays, so this week begins a day earlier than
/// others.
int WeekOfMercenaries(DateTime now) { return WeekOf(now.AddDays(1)); }
const SavedKey kWeek("mercenaries");
/// Returns false if the owner hasn't logged in this week. His record still holds last week's loans then.
bool IsRecordOfThisWeek(const StoredPlayer& owner) {
    return owner.session.Get(kWeek) == WeekOfMercenaries(UtcTime::Now());
}

bool IsOnLoan(const StoredPlayer& owner, const Text& hero) {
    return IsRecordOfThisWeek(owner) && Has(owner.Section<HeroesOnLoan>().Slots,
                                            [&](const auto& lent) { return lent.heroItemId == hero; });
}

// --- What friends offer: their best heroes, with all that these wear

constexpr size_t kMaxOffered = 10;

std::vector<const ItemInstance*> HeroesFromTheBest(const StoredPlayer& owner) {
    std::vector<const ItemInstance*> heroes;
    for (const auto& [id, item] : owner.items)
        if (item.ItemClass == "Hero") heroes.push_back(&item);
    std::ranges::stable_sort(heroes, std::ranges::greater(), [](const ItemInstance* hero) {
        return std::tuple(HeroHelper::TierOf(*hero), PFHero::GetDivision(*hero), PFHero::GetLevel(*hero));
    });
    return heroes;
}

std::shared_ptr<SyncPlayerDataReceipt> OfferOf(const StoredPlayer& owner, PlayerStore& players) {
    const auto heroes = HeroesFromTheBest(owner);
    StoredPlayer shown = owner;  // a copy, because the marks are only for this answer
    for (size_t i = kMaxOffered; i < heroes.size(); ++i) shown.items.Remove(heroes[i]->ItemInstanceId);
    if (!IsRecordOfThisWeek(owner)) return PublicDataOf(shown);
    for (const auto& lent : owner.Section<HeroesOnLoan>().Slots) {
        ItemInstance* hero = lent ? shown.FindItem(lent->heroItemId) : nullptr;
        if (!hero) continue;
        const StoredPlayer* renter = players.Find(lent->renterId);  // his name may have changed
        const Text& name = renter ? renter->displayName : lent->renterName;
        hero->SetString("renter", name.empty() ? Text(QEVGameConst::PREFIX_DEFAULT_NICK_NAME) : name);
    }
    for (const auto& one : owner.Section<LoanApplicants>().Slots)
        if (ItemInstance* hero = one ? shown.FindItem(one->heroItemId) : nullptr)
            hero->SetInt("applyCount", hero->GetInt("applyCount", 0) + 1);
    return PublicDataOf(shown);
}

FriendGetShareHeroesResponse ShowOffers(StoredPlayer& player, const FriendGetShareHeroesRequest&,
                                        GameServer& server) {
    FriendGetShareHeroesResponse answer;
    for (const StoredPlayer* owner : Relations::FriendsOf(player, server.Players()))
        answer.Receipts.push_back(OfferOf(*owner, server.Players()));
    return answer;
}

// --- Lending

/// Returns the hero as he is now. What the owner does with him later doesn't matter to the renter.
std::shared_ptr<RentMercenarySlot> CopyOf(const StoredPlayer& owner, const ItemInstance& hero) {
    auto slot = std::make_shared<RentMercenarySlot>(
        RentMercenarySlot{.heroItemId = hero.ItemId,
                          .tier = HeroHelper::TierOf(hero),
                          .division = PFHero::GetDivision(hero),
                          .ownerId = owner.id,
                          .ownerName = owner.displayName,
                          .ownerAvatar = owner.Statistic("avatar"),
                          .ownerFrame = owner.Statistic("frame"),
                          .ownerServer = owner.Statistic("server"),
                          .ownerLevel = owner.Statistic("level"),
                          .sig = PFHero::GetSignatureLevel(hero),
                          .levelTree = owner.Section<ElderTreeInfo>().currentRank});
    const auto equipment = owner.Section<KeyEquippedGear>(Entity::EQUIPPED_GEAR);
    slot->skinId = equipment.GetSkinEquippedByHero(hero.ItemInstanceId);
    const auto worn = equipment.GetEquippedGearsOfHero(hero.ItemInstanceId);
    const auto item = [&](int place) -> const ItemInstance* {
        return worn ? owner.items.Find(worn->Get(place)) : nullptr;
    };
    const auto gear = [&](int place) -> std::shared_ptr<RentMercenaryGear> {
        const ItemInstance* one = item(place);
        if (!one) return nullptr;
        return std::make_shared<RentMercenaryGear>(
            RentMercenaryGear{.ItemId = one->ItemId,
                              .ItemInstanceId = one->ItemInstanceId,
                              .ep = PFGear::GetEnhancementPoint(*one),
                              .star = PFGear::GetStar(*one),
                              .race = static_cast<int>(PFGear::GetRaceBonus(*one)),
                              .stone = PFGear::GetEnhanceStone(*one)});
    };
    slot->weapon = gear(EquippedGears::INDEX_WEAPON);
    slot->head = gear(EquippedGears::INDEX_HEAD);
    slot->armor = gear(EquippedGears::INDEX_ARMOR);
    slot->leg = gear(EquippedGears::INDEX_LEG);
    if (const ItemInstance* one = item(EquippedGears::INDEX_ARTIFACT))
        slot->artifact = std::make_shared<RentMercenaryArtifact>(
            RentMercenaryArtifact{.ItemId = one->ItemId,
                                  .ItemInstanceId = one->ItemInstanceId,
                                  .star = PFArtifact::GetStar(*one),
                                  .unlock = PFArtifact::IsUnlocked(*one)});
    return slot;
}

/// Gives friend points to a player who lends a hero, up to a weekly limit.
void PayLender(StoredPlayer& owner) {
    const int most = ConfigSingleValue::GetIntValue(ConfigSingleValueName::FRIEND_POINTS_OF_LOAN);
    owner.Edit<LoanApplicants>([&](LoanApplicants& applicants) {
        const int points =
            std::clamp(GameFormula::CapFriendPointForWeek - applicants.BonusFriendPoint, 0, most);
        applicants.BonusFriendPoint += points;
        owner.AddCurrency("FP", points);
    });
}

void Lend(StoredPlayer& owner, const StoredPlayer& renter, const Text& hero) {
    owner.Edit<HeroesOnLoan>([&](HeroesOnLoan& lent) {
        lent.Slots.push_back(std::make_shared<HeroesOnLoanSlot>(
            HeroesOnLoanSlot{hero, renter.id, renter.displayName, renter.Statistic("server")}));
    });
    PayLender(owner);
}
void Rent(StoredPlayer& renter, std::shared_ptr<RentMercenarySlot> hero) {
    renter.Edit<RentMercenaries>([&](RentMercenaries& rented) { rented.Slots.push_back(std::move(hero)); });
}

void ForgetApplication(StoredPlayer& applicant, const Text& owner, const Text& hero) {
    applicant.Edit<MercenaryApplications>([&](MercenaryApplications& sent) {
        RemoveSlots(sent.Slots,
                    [&](const auto& one) { return one.owner == owner && one.heroItemId == hero; });
    });
}
void ForgetApplicant(StoredPlayer& owner, const Text& applicant, const Text& hero) {
    owner.Edit<LoanApplicants>([&](LoanApplicants& waiting) {
        RemoveSlots(waiting.Slots,
                    [&](const auto& one) { return one.applicantId == applicant && one.heroItemId == hero; });
    });
}

void AddApplicant(StoredPlayer& owner, const StoredPlayer& applicant, const Text& hero) {
    owner.Edit<LoanApplicants>([&](LoanApplicants& waiting) {
        waiting.Slots.push_back(
            std::make_shared<LoanApplicant>(LoanApplicant{.heroItemId = hero,
                                                          .applicantId = applicant.id,
                                                          .renterName = applicant.displayName,
                                                          .renterServer = applicant.Statistic("server"),
                                                          .avatar = applicant.Statistic("avatar"),
                                                          .frame = applicant.Statistic("frame"),
                                                          .level = applicant.Statistic("level")}));
    });
}

/// Asks a friend for a hero. Computer players agree at once.
FriendRentMercenaryResponse Apply(StoredPlayer& player, const FriendRentMercenaryRequest& request,
                                  GameServer& server) {
    StoredPlayer* owner = server.Players().Find(request.owner);
    if (!owner || Relations::Of(player, request.owner) != FriendStatus::FRIEND)
        throw Refusal{Error::NOT_A_FRIEND};
    const Text& id = request.heroItemId;
    const ItemInstance* hero = owner->FindItem(id);
    if (!hero || hero->ItemClass != "Hero") throw Refusal{Error::WRONG_REQUEST};
    const auto sent = player.Section<MercenaryApplications>();
    if (IsOnLoan(*owner, id)) throw Refusal{Error::ALREADY_RENT};
    if (sent.Contains(id, owner->id)) throw Refusal{Error::ALREADY_SENT_RENT_REQUEST};
    if (player.Section<RentMercenaries>().Slots.Count() >= RentMercenaries::kMax)
        throw Refusal{Error::MAX_RENT_COUNT};
    if (ComputerPlayers::Is(*owner)) {
        Rent(player, CopyOf(*owner, *hero));
        server.Change(*owner, [&] { Lend(*owner, player, id); });
        return {};
    }
    if (sent.Slots.Count() >= MercenaryApplications::kMax) throw Refusal{Error::MAX_SENT_RENT_REQUEST_COUNT};
    player.Edit<MercenaryApplications>([&](MercenaryApplications& applications) {
        applications.Slots.push_back(
            std::make_shared<MercenaryApplication>(MercenaryApplication{id, owner->id, owner->displayName}));
    });
    server.Change(*owner, [&] { AddApplicant(*owner, player, id); });
    server.Push(*owner, News{.notifyId = News::RECEIVE_MERCENARY_REQUEST});
    return {};
}

FriendRevokeRentMercenaryResponse Revoke(StoredPlayer& player,
                                         const FriendRevokeRentMercenaryRequest& request,
                                         GameServer& server) {
    if (!player.Section<MercenaryApplications>().Contains(request.heroItemId, request.owner))
        throw Refusal{Error::WRONG_REQUEST};
    ForgetApplication(player, request.owner, request.heroItemId);
    StoredPlayer* owner = server.Players().Find(request.owner);
    if (!owner) return {};
    server.Change(*owner, [&] { ForgetApplicant(*owner, player.id, request.heroItemId); });
    server.Push(*owner, News{.notifyId = News::REVOKE_MERCENARY_REQUEST});
    return {};
}

/// Answers each application by itself. If the hero is away, or the applicant has enough heroes, a yes becomes
/// a no.
FriendApproveLoanMercenaryResponse Answer(StoredPlayer& player,
                                          const FriendApproveLoanMercenaryRequest& request,
                                          GameServer& server) {
    if (request.heroItemIds.size() != request.applicants.size()) throw Refusal{Error::WRONG_REQUEST};
    for (size_t i = 0; i < request.applicants.size(); ++i) {
        const Text &id = request.applicants[i], &heroId = request.heroItemIds[i];
        const bool hasAsked = Has(player.Section<LoanApplicants>().Slots, [&](const auto& one) {
            return one.applicantId == id && one.heroItemId == heroId;
        });
        if (!hasAsked) continue;
        ForgetApplicant(player, id, heroId);
        StoredPlayer* applicant = server.Players().Find(id);
        if (!applicant) continue;
        const ItemInstance* hero = player.FindItem(heroId);
        const bool isLent = request.isApprove[i] && hero && !IsOnLoan(player, heroId) &&
                            applicant->Section<RentMercenaries>().Slots.Count() < RentMercenaries::kMax;
        if (isLent) Lend(player, *applicant, heroId);
        server.Change(*applicant, [&] {
            ForgetApplication(*applicant, player.id, heroId);
            if (isLent) Rent(*applicant, CopyOf(player, *hero));
        });
        server.Push(*applicant, News{.notifyId = News::APPROVE_REJECT_MERCENARY});
    }
    return {};
}

/// Removes the open applications of a friendship that has ended. The player couldn't withdraw them, because
/// he doesn't see the other's heroes any more.
const ChangeHandler friendLost([](const StoredPlayer& before, StoredPlayer& player) {
    if (Relations::Count(player, FriendStatus::FRIEND) >= Relations::Count(before, FriendStatus::FRIEND))
        return;
    const auto isGone = [&](const Text& id) { return Relations::Of(player, id) != FriendStatus::FRIEND; };
    player.Edit<MercenaryApplications>([&](MercenaryApplications& sent) {
        RemoveSlots(sent.Slots, [&](const auto& one) { return isGone(one.owner); });
    });
    player.Edit<LoanApplicants>([&](LoanApplicants& waiting) {
        RemoveSlots(waiting.Slots, [&](const auto& one) { return isGone(one.applicantId); });
    });
});

// --- Returning heroes

/// Removes rented heroes from a team, if `leaves` says so.
template <class Leaves>
void LeaveTeam(Map<int, Text>& team, Leaves leaves) {
    for (const auto& [slot, hero] : Map<int, Text>(team))
        if (hero.starts_with("Mercenary-") && leaves(hero)) team.Remove(slot);
}
/// Removes rented heroes from the campaign's team, if `leaves` says so; returns true if a hero has left.
template <class Leaves>
bool LeaveCampaign(StoredPlayer& player, Leaves leaves) {
    auto saved = player.Section<CampaignFormation>();
    const std::string before = ToJson(saved);
    LeaveTeam(saved.l, leaves);
    for (auto& [number, team] : saved.lt)
        if (team) LeaveTeam(team->teamCampaign, leaves);
    if (ToJson(saved) == before) return false;
    player.SetSection(saved);
    return true;
}
template <class Leaves>
bool LeaveTower(StoredPlayer& player, const TowerKind& tower, Leaves leaves) {
    auto saved = player.Section<TowerFormation>(tower.teamEntity);
    const int before = saved.l.Count();
    LeaveTeam(saved.l, leaves);
    if (saved.l.Count() == before) return false;
    player.SetSection(tower.teamEntity, saved);
    return true;
}

/// Removes heroes who are no longer rented from all teams.
void LeaveTeams(StoredPlayer& player) {
    const auto rented = player.Section<RentMercenaries>();
    const auto isGone = [&](const Text& hero) { return !rented.FindMercenarySlotByInstanceId(hero); };
    bool hasLeft = LeaveCampaign(player, isGone);
    for (const TowerKind& tower : TowerKind::All()) hasLeft |= LeaveTower(player, tower, isGone);
    if (hasLeft) SavePowers(player);
}

FriendReturnMercenaryResponse Return(StoredPlayer& player, const FriendReturnMercenaryRequest& request,
                                     GameServer& server) {
    const auto isMeant = [&](const RentMercenarySlot& one) {
        return one.ownerId == request.owner && one.heroItemId == request.heroItemId;
    };
    if (!Has(player.Section<RentMercenaries>().Slots, isMeant)) return {};  // they all return on Sundays
    player.Edit<RentMercenaries>([&](RentMercenaries& rented) {
        RemoveSlots(rented.Slots, isMeant);
        // Or else the player would see a red dot for a hero whom he has returned himself.
        rented.lastSeemNumOfMercenary = std::min(rented.lastSeemNumOfMercenary, rented.Slots.Count());
    });
    LeaveTeams(player);
    StoredPlayer* owner = server.Players().Find(request.owner);
    if (!owner) return {};
    server.Change(*owner, [&] {
        owner->Edit<HeroesOnLoan>([&](HeroesOnLoan& lent) {
            RemoveSlots(lent.Slots, [&](const auto& one) {
                return one.renterId == player.id && one.heroItemId == request.heroItemId;
            });
        });
    });
    return {};
}

const PeriodicUpdate allGoHome(kWeek.text.c_str(), WeekOfMercenaries, [](StoredPlayer& player) {
    const auto has = [&](int entity) { return player.sections.Contains(entity); };
    if (std::ranges::none_of(
            std::array{Entity::FRIEND_RENT_MERCENARIES, Entity::FRIEND_MERCENARY_APPLICATIONS,
                       Entity::FRIEND_HERO_ON_LOAN, Entity::FRIEND_LOAN_APPLICANTS},
            has))
        return;
    const auto begin = [](auto& record) { record.MakeNewSession(); };
    player.Edit<RentMercenaries>([&](RentMercenaries& rented) {
        const int seen = rented.lastSeemNumOfMercenary;
        begin(rented);
        rented.lastSeemNumOfMercenary = seen;  // so that a red dot tells the player that they have left
    });
    player.Edit<MercenaryApplications>(begin);
    player.Edit<HeroesOnLoan>(begin);
    player.Edit<LoanApplicants>([](LoanApplicants& applicants) { applicants = {}; });
    LeaveTeams(player);
});

/// Lets a friend who is a computer player ask for one of the player's best heroes.
void LetComputerPlayerAsk(StoredPlayer& player, GameServer& server) {
    if (ComputerPlayers::Is(player)) return;
    allGoHome.RunIfDue(player, server);  // removes last week's requests
    const int today = DayOf(UtcTime::Now());
    const auto choose = [&](const char* what, const auto& from) {
        return from[ComputerPlayers::Choose(player, what, today, static_cast<int>(from.size()))];
    };
    auto friends = Relations::FriendsOf(player, server.Players());
    std::erase_if(friends, [](const StoredPlayer* other) {
        return !ComputerPlayers::Is(*other) ||
               other->Section<RentMercenaries>().Slots.Count() >= RentMercenaries::kMax;
    });
    auto heroes = HeroesFromTheBest(player);
    if (heroes.size() > kMaxOffered) heroes.resize(kMaxOffered);
    const auto waiting = player.Section<LoanApplicants>().Slots;
    std::erase_if(heroes, [&](const ItemInstance* hero) {
        return IsOnLoan(player, hero->ItemId) ||
               Has(waiting, [&](const auto& one) { return one.heroItemId == hero->ItemId; });
    });
    if (friends.empty() || heroes.empty()) return;
    AddApplicant(player, *choose("who asks for a hero", friends), choose("hero to ask for", heroes)->ItemId);
}
const PeriodicUpdate askDaily("a friend asks for a hero", DayOf, LetComputerPlayerAsk);

// --- Uses of rented heroes

/// Removes rented heroes from the team when a stage or floor is won, and counts this as a use.
const ChangeHandler used([](const StoredPlayer& before, StoredPlayer& player) {
    const auto all = [](const Text&) { return true; };
    const auto count = [&](GameMode mode, TowerRace tower) {
        player.Edit<RentMercenaries>([&](RentMercenaries& rented) { rented.IncreaseUseCount(mode, tower); });
        SavePowers(player);
    };
    if (player.Statistic("stage") > before.Statistic("stage") && LeaveCampaign(player, all))
        count(GameMode::CAMPAIGN, TowerRace::Normal);
    for (const TowerKind& tower : TowerKind::All())
        if (player.Statistic(tower.statistic) > before.Statistic(tower.statistic) &&
            LeaveTower(player, tower, all))
            count(GameMode::TOWER, tower.race);
});

}  // namespace

void CountRentedHeroes(StoredPlayer& player, GameMode mode,
                       const List<std::shared_ptr<BattleHeroInfo>>& party) {
    auto rented = player.Section<RentMercenaries>();
    // The party still has a place for a hero who has gone home.
    const bool hasFought = std::ranges::any_of(party, [&](const auto& hero) {
        return hero && hero->idx >= 0 && rented.FindMercenarySlotByInstanceId(hero->instanceId);
    });
    if (!hasFought || rented.GetUseCount(mode, TowerRace::Normal) > 0) return;
    rented.IncreaseUseCount(mode, TowerRace::Normal);
    player.SetSection(rented);
}

namespace {

const Answers answers(ShowOffers, Apply, Revoke, Answer, Return);

}  // namespace
}  // namespace talvenor::backend
