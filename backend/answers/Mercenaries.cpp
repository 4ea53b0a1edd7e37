#include "heroes/team_setup/Mercenaries.h"

#include <algorithm>

#include "Answers.h"
#include "Consequences.h"
#include "Days.h"
#include "HousePlayers.h"
#include "OtherPlayers.h"
#include "PlayerStore.h"
#include "Relations.h"
#include "config/ConfigHero.h"
#include "config/GameConfigManager.h"
#include "data/KeyEquippedGear.h"
#include "data/PFHero.h"
#include "data/SyncEntityName.h"
#include "data/SyncPlayerDataReceipt.h"
#include "engine/math/Numbers.h"
#include "heroes/team_setup/Formations.h"
#include "net/codes/NetAPIErrorCode.h"
#include "net/messages/AccountMessages.h"
#include "net/messages/FriendMessages.h"
#include "net/messages/MercenaryMessages.h"
#include "rules/GameFormula.h"

namespace talvenor::backend {
namespace {

using Entity = SyncEntityName;
using Error = NetAPIErrorCode;

constexpr int kMostRented = 3, kMostApplications = 5;
constexpr int kPointsForALoan = 10;

template <class Record>
struct EntityOf;
template <>
struct EntityOf<RentMercenaries> : std::integral_constant<int, Entity::FRIEND_RENT_MERCENARIES> {};
template <>
struct EntityOf<MercenaryApplications> : std::integral_constant<int, Entity::FRIEND_MERCENARY_APPLICATIONS> {
};
template <>
struct EntityOf<HeroesOnLoan> : std::integral_constant<int, Entity::FRIEND_HERO_ON_LOAN> {};
template <>
struct EntityOf<LoanApplicants> : std::integral_constant<int, Entity::FRIEND_LOAN_APPLICANTS> {};

template <class Record>
Record Of(const StoredPlayer& player) {
    return player.Section<Record>(EntityOf<Record>::value);
}
template <class Record>
void Keep(StoredPlayer& player, const Record& record) {
    player.SetSection(EntityOf<Record>::value, record);
}
/// Takes out those that a test is true for, and answers whether there were any.
template <class Record, class Test>
bool Drop(StoredPlayer& player, const Test& test) {
    Record record = Of<Record>(player);
    const size_t before = record.Slots.size();
    std::erase_if(record.Slots, [&](const auto& slot) { return !slot || test(*slot); });
    if (record.Slots.size() == before) return false;
    Keep(player, record);
    return true;
}

StoredPlayer& FriendOf(const StoredPlayer& player, const Text& id, GameServer& server) {
    StoredPlayer* other = server.Players().Find(id);
    if (!other || Relations::Of(player, id) != FriendStatus::FRIEND) throw Refusal{Error::NOT_A_FRIEND};
    return *other;
}

bool IsOnLoan(const StoredPlayer& owner, const Text& hero) {
    return std::ranges::any_of(Of<HeroesOnLoan>(owner).Slots,
                               [&](const auto& slot) { return slot && slot->heroItemId == hero; });
}

// --- A hero as it is lent

std::shared_ptr<RentMercenaryGear> GearOf(const StoredPlayer& owner, const Text& id) {
    const ItemInstance* gear = owner.items.Find(id);
    if (!gear) return nullptr;
    return std::make_shared<RentMercenaryGear>(
        RentMercenaryGear{.ItemId = gear->ItemId,
                          .ItemInstanceId = gear->ItemInstanceId,
                          .ep = PFGear::GetEnhancementPoint(*gear),
                          .star = PFGear::GetStar(*gear),
                          .race = static_cast<int>(PFGear::GetRaceBonus(*gear)),
                          .stone = PFGear::GetEnhanceStone(*gear)});
}

RentMercenarySlot AsLent(const StoredPlayer& owner, const ItemInstance& hero) {
    const auto* record = GameConfigManager::configHero->GetConfigRecordByCatalogId(hero.ItemId);
    const auto equipment = owner.Section<KeyEquippedGear>(Entity::EQUIPPED_GEAR);
    RentMercenarySlot slot{.heroItemId = hero.ItemId,
                           .tier = PFHero::GetTier(hero, record ? record->GetHeroRarity() : ItemRarity{}),
                           .division = PFHero::GetDivision(hero),
                           .ownerId = owner.id,
                           .ownerName = owner.displayName,
                           .ownerAvatar = owner.Statistic("avatar"),
                           .ownerFrame = owner.Statistic("frame"),
                           .ownerServer = owner.Statistic("server"),
                           .ownerLevel = owner.Statistic("level"),
                           .sig = PFHero::GetSignatureLevel(hero),
                           .skinId = equipment.GetSkinEquippedByHero(hero.ItemInstanceId)};
    if (const auto worn = equipment.GetEquippedGearsOfHero(hero.ItemInstanceId)) {
        slot.weapon = GearOf(owner, worn->Get(EquippedGears::INDEX_WEAPON));
        slot.head = GearOf(owner, worn->Get(EquippedGears::INDEX_HEAD));
        slot.armor = GearOf(owner, worn->Get(EquippedGears::INDEX_ARMOR));
        slot.leg = GearOf(owner, worn->Get(EquippedGears::INDEX_LEG));
        if (const ItemInstance* artifact = owner.items.Find(worn->Get(EquippedGears::INDEX_ARTIFACT)))
            slot.artifact = std::make_shared<RentMercenaryArtifact>(
                RentMercenaryArtifact{.ItemId = artifact->ItemId,
                                      .ItemInstanceId = artifact->ItemInstanceId,
                                      .star = PFArtifact::GetStar(*artifact),
                                      .unlock = PFArtifact::IsUnlocked(*artifact)});
    }
    return slot;
}

auto IsFor(const Text& owner, const Text& hero) {
    return [owner, hero](const MercenaryApplication& one) {
        return one.owner == owner && one.heroItemId == hero;
    };
}

/// The owner's half of a loan. He earns friend points, so many a week.
void GiveAway(StoredPlayer& owner, const StoredPlayer& renter, const Text& hero) {
    HeroesOnLoan loans = Of<HeroesOnLoan>(owner);
    loans.Slots.push_back(
        std::make_shared<HeroesOnLoanSlot>(HeroesOnLoanSlot{.heroItemId = hero,
                                                            .renterId = renter.id,
                                                            .renterName = renter.displayName,
                                                            .renterServer = renter.Statistic("server")}));
    Keep(owner, loans);
    LoanApplicants applicants = Of<LoanApplicants>(owner);
    const int points =
        std::clamp(GameFormula::CapFriendPointForWeek - applicants.BonusFriendPoint, 0, kPointsForALoan);
    applicants.BonusFriendPoint += points;
    Keep(owner, applicants);
    owner.currencies["FP"] = SaturatedSum(owner.currencies["FP"], points);
}

/// The renter's half.
void Receive(StoredPlayer& renter, const StoredPlayer& owner, const ItemInstance& hero) {
    RentMercenaries rented = Of<RentMercenaries>(renter);
    rented.Slots.push_back(std::make_shared<RentMercenarySlot>(AsLent(owner, hero)));
    Keep(renter, rented);
    Drop<MercenaryApplications>(renter, IsFor(owner.id, hero.ItemId));
}

// --- The commands

/// The heroes of all friends. Each says who has it now, and how many want it.
FriendGetShareHeroesResponse ShowAll(StoredPlayer& player, const FriendGetShareHeroesRequest&,
                                     GameServer& server) {
    FriendGetShareHeroesResponse answer;
    for (const StoredPlayer* one : Relations::FriendsOf(player, server.Players())) {
        StoredPlayer owner = *one;  // the marks are for this answer only
        for (const auto& loan : Of<HeroesOnLoan>(owner).Slots)
            if (ItemInstance* hero = owner.FindItem(loan->heroItemId))
                hero->SetString("renter", loan->renterName);
        for (const auto& applicant : Of<LoanApplicants>(owner).Slots)
            if (ItemInstance* hero = owner.FindItem(applicant->heroItemId))
                hero->SetInt("applyCount", hero->GetInt("applyCount", 0) + 1);
        answer.Receipts.push_back(SeenByOthers(owner));
    }
    return answer;
}

FriendRentMercenaryResponse Apply(StoredPlayer& player, const FriendRentMercenaryRequest& request,
                                  GameServer& server) {
    StoredPlayer& owner = FriendOf(player, request.owner, server);
    const ItemInstance* hero = owner.FindItem(request.heroItemId);
    if (!hero || hero->ItemClass != "Hero") throw Refusal{Error::WRONG_REQUEST};
    if (IsOnLoan(owner, hero->ItemId)) throw Refusal{Error::ALREADY_RENT};
    if (Of<RentMercenaries>(player).Slots.Count() >= kMostRented) throw Refusal{Error::MAX_RENT_COUNT};
    MercenaryApplications mine = Of<MercenaryApplications>(player);
    if (std::ranges::any_of(mine.Slots, [&](const auto& one) { return IsFor(owner.id, hero->ItemId)(*one); }))
        throw Refusal{Error::ALREADY_SENT_RENT_REQUEST};
    if (mine.Slots.Count() >= kMostApplications) throw Refusal{Error::MAX_SENT_RENT_REQUEST_COUNT};

    if (HousePlayers::NumberOf(owner) > 0) {  // who are glad to help
        Receive(player, owner, *hero);
        server.Change(owner, [&] { GiveAway(owner, player, request.heroItemId); });
        server.Push(player, FriendNotifyFromServerMessage{
                                .notifyId = FriendNotifyFromServerMessage::APPROVE_REJECT_MERCENARY});
        return {};
    }
    mine.Slots.push_back(std::make_shared<MercenaryApplication>(MercenaryApplication{
        .heroItemId = request.heroItemId, .owner = owner.id, .ownerName = owner.displayName}));
    Keep(player, mine);
    server.Change(owner, [&] {
        LoanApplicants applicants = Of<LoanApplicants>(owner);
        applicants.Slots.push_back(
            std::make_shared<LoanApplicant>(LoanApplicant{.heroItemId = request.heroItemId,
                                                          .applicantId = player.id,
                                                          .renterName = player.displayName,
                                                          .renterServer = player.Statistic("server"),
                                                          .avatar = player.Statistic("avatar"),
                                                          .frame = player.Statistic("frame"),
                                                          .level = player.Statistic("level")}));
        Keep(owner, applicants);
    });
    return {};
}

/// Of several who want the same hero only the first can have it; the others go on waiting.
FriendApproveLoanMercenaryResponse Decide(StoredPlayer& player,
                                          const FriendApproveLoanMercenaryRequest& request,
                                          GameServer& server) {
    if (!request.IsValid() || request.heroItemIds.size() != request.applicants.size())
        throw Refusal{Error::WRONG_REQUEST};
    for (size_t i = 0; i < request.applicants.size(); ++i) {
        const Text &id = request.applicants[i], &heroId = request.heroItemIds[i];
        StoredPlayer* renter = server.Players().Find(id);
        const ItemInstance* hero = player.FindItem(heroId);
        const bool isGiven = request.isApprove[i] && renter && hero && !IsOnLoan(player, heroId) &&
                             Of<RentMercenaries>(*renter).Slots.Count() < kMostRented;
        if (request.isApprove[i] && !isGiven && renter && hero && IsOnLoan(player, heroId)) continue;
        if (!Drop<LoanApplicants>(player, [&](const LoanApplicant& one) {
                return one.applicantId == id && one.heroItemId == heroId;
            }))
            continue;  // who never asked, or has changed his mind
        if (!renter) continue;
        if (isGiven) GiveAway(player, *renter, heroId);
        server.Change(*renter, [&] {
            if (isGiven)
                Receive(*renter, player, *hero);
            else
                Drop<MercenaryApplications>(*renter, IsFor(player.id, heroId));
        });
        server.Push(*renter, FriendNotifyFromServerMessage{
                                 .notifyId = FriendNotifyFromServerMessage::APPROVE_REJECT_MERCENARY});
    }
    return {};
}

FriendRevokeRentMercenaryResponse Revoke(StoredPlayer& player,
                                         const FriendRevokeRentMercenaryRequest& request,
                                         GameServer& server) {
    if (!Drop<MercenaryApplications>(player, IsFor(request.owner, request.heroItemId)))
        throw Refusal{Error::WRONG_REQUEST};
    if (StoredPlayer* owner = server.Players().Find(request.owner))
        server.Change(*owner, [&] {
            Drop<LoanApplicants>(*owner, [&](const LoanApplicant& one) {
                return one.applicantId == player.id && one.heroItemId == request.heroItemId;
            });
        });
    return {};
}

FriendReturnMercenaryResponse Return(StoredPlayer& player, const FriendReturnMercenaryRequest& request,
                                     GameServer& server) {
    if (!Drop<RentMercenaries>(player, [&](const RentMercenarySlot& one) {
            return one.ownerId == request.owner && one.heroItemId == request.heroItemId;
        }))
        throw Refusal{Error::WRONG_REQUEST};
    if (StoredPlayer* owner = server.Players().Find(request.owner))
        server.Change(*owner, [&] {
            Drop<HeroesOnLoan>(*owner, [&](const HeroesOnLoanSlot& one) {
                return one.renterId == player.id && one.heroItemId == request.heroItemId;
            });
        });
    return {};
}

/// What the player has seen, so that it's told only once.
SaveCachesStatsResponse See(StoredPlayer& player, const SaveCachesStatsRequest& request) {
    if (request.type != SaveCachesStatsRequest::SEE_DIFF_NUM_OF_MERCENARY) return {};
    RentMercenaries rented = Of<RentMercenaries>(player);
    rented.lastSeemNumOfMercenary = request.value;
    Keep(player, rented);
    return {};
}

const Answers answers(ShowAll, Apply, Decide, Revoke, Return, See);

// --- What happens by itself

/// Sunday at midnight everybody goes home.
const Days backHome(
    "mercenaries", [](DateTime now) { return WeekOf(now.AddDays(1)); },
    [](StoredPlayer& player) {
        if (player.sections.Contains(Entity::FRIEND_RENT_MERCENARIES)) Keep(player, RentMercenaries());
        Drop<HeroesOnLoan>(player, [](const HeroesOnLoanSlot&) { return true; });
        LoanApplicants applicants = Of<LoanApplicants>(player);
        if (std::exchange(applicants.BonusFriendPoint, 0) > 0) Keep(player, applicants);
    });

/// A rented hero goes home from a team whose battle is won, and may not come again too often.
template <class Formation>
void LeaveTeam(StoredPlayer& player, int entity, int count) {
    auto formation = player.Section<Formation>(entity);
    std::vector<int> places;
    for (const auto& [slot, id] : formation.l)
        if (id.starts_with("Mercenary-")) places.push_back(slot);
    if (places.empty()) return;
    for (int slot : places) formation.l.Remove(slot);
    player.SetSection(entity, formation);
    RentMercenaries rented = Of<RentMercenaries>(player);
    ++rented.useCount[count];
    Keep(player, rented);
}

const Consequences afterVictory([](const StoredPlayer& before, StoredPlayer& player) {
    const auto isWon = [&](const char* progress) {
        return before.Statistic("server") > 0 && player.Statistic(progress) > before.Statistic(progress);
    };
    if (isWon("stage")) LeaveTeam<CampaignFormation>(player, Entity::FORMATION, RentMercenaries::CAMPAIGN);
    if (isWon("towerLevel"))
        LeaveTeam<TowerFormation>(player, Entity::TOWER_FORMATION, RentMercenaries::TOWER);
});

}  // namespace
}  // namespace talvenor::backend
