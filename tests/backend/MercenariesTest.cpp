#include "TestClient.h"
#include "battle/GameMode.h"
#include "data/SyncEntityName.h"
#include "engine/time/Clock.h"
#include "heroes/team_setup/Formations.h"
#include "heroes/team_setup/Mercenaries.h"
#include "modes/TowerRace.h"
#include "net/codes/NetAPIErrorCode.h"
#include "net/messages/CampaignMessages.h"
#include "net/messages/FormationMessages.h"
#include "net/messages/FriendMessages.h"
#include "net/messages/MercenaryMessages.h"

namespace talvenor::backend {
namespace {

using Error = NetAPIErrorCode;

/// Two friends; what they have comes from what the server has told their clients.
struct MercenariesTest : BackendTest {
    struct Person : TestClient {
        Person(BackendTest& test, const std::string& device) : TestClient(test, device) {
            EXPECT_EQ(Connect(), 0);
        }
        Text Id() const { return account["PlayFabId"].get<std::string>(); }
        const StoredPlayer& Kept() { return *test.backend->Game().Players().Find(Id()); }
        template <class Record>
        Record Told(int entity) {
            ErrorOf(HelloRequest{});  // what was pushed before has arrived by then
            const Text* json = known.JsonEntities.Find(entity);
            return json ? *FromJson<Record>(*json) : Record();
        }
        RentMercenaries Rented() { return Told<RentMercenaries>(SyncEntityName::FRIEND_RENT_MERCENARIES); }
        int Lent() { return Told<HeroesOnLoan>(SyncEntityName::FRIEND_HERO_ON_LOAN).Slots.Count(); }
        int Applicants() {
            return Told<LoanApplicants>(SyncEntityName::FRIEND_LOAN_APPLICANTS).Slots.Count();
        }
        int Applications() {
            return Told<MercenaryApplications>(SyncEntityName::FRIEND_MERCENARY_APPLICATIONS).Slots.Count();
        }
    };
    Person ann{*this, "ann"}, bob{*this, "bob"}, cid{*this, "cid"};
    Text hero;  // of Ann

    MercenariesTest() {
        for (const auto& [id, item] : ann.Kept().items)
            if (item.ItemClass == "Hero") hero = item.ItemId;
        for (Person* other : {&bob, &cid}) {
            EXPECT_EQ(other->ErrorOf(FriendAddRequest{.friendId = ann.Id()}), 0);
            EXPECT_EQ(ann.ErrorOf(FriendApproveRequest{.friendIds = {other->Id()}, .isApprove = {true}}), 0);
        }
    }
    ~MercenariesTest() override { Clock::SetUtcNow({}); }

    int Apply(Person& who) {
        return who.ErrorOf(FriendRentMercenaryRequest{.owner = ann.Id(), .heroItemId = hero});
    }
};

TEST_F(MercenariesTest, AHeroGoesToOneOfThoseWhoAskAndComesBack) {
    ASSERT_FALSE(hero.empty());
    EXPECT_EQ(bob.Ask(FriendGetShareHeroesRequest{}).Receipts.Count(), 1);
    EXPECT_EQ(Apply(bob), 0);
    EXPECT_EQ(Apply(bob), Error::ALREADY_SENT_RENT_REQUEST);
    EXPECT_EQ(Apply(cid), 0);
    EXPECT_EQ(ann.Applicants(), 2);
    EXPECT_EQ(cid.ErrorOf(FriendRevokeRentMercenaryRequest{.owner = ann.Id(), .heroItemId = hero}), 0);
    EXPECT_EQ(ann.Applicants(), 1);
    EXPECT_EQ(Apply(cid), 0);

    // One hero can't be in two places, whatever she says.
    EXPECT_EQ(
        ann.ErrorOf(FriendApproveLoanMercenaryRequest{
            .applicants = {bob.Id(), cid.Id()}, .heroItemIds = {hero, hero}, .isApprove = {true, true}}),
        0);
    EXPECT_EQ(bob.Rented().Slots.Count(), 1);
    EXPECT_EQ(cid.Rented().Slots.Count(), 0);
    EXPECT_EQ(bob.Applications() + cid.Applications() + ann.Applicants(), 0);
    EXPECT_EQ(ann.Lent(), 1);
    EXPECT_EQ(Apply(cid), Error::ALREADY_RENT);

    const Text id = bob.Rented().Slots[0]->GetInstanceId();
    EXPECT_EQ(bob.ErrorOf(SetupFormationRequest{.heroes = {{0, id}}, .gameMode = GameMode::CAMPAIGN}), 0);
    const FriendReturnMercenaryRequest home{.owner = ann.Id(), .heroItemId = hero};
    EXPECT_EQ(cid.ErrorOf(home), Error::WRONG_REQUEST);
    EXPECT_EQ(bob.ErrorOf(home), 0);
    EXPECT_EQ(bob.Rented().Slots.Count() + ann.Lent(), 0);
    EXPECT_TRUE(bob.Kept().Section<CampaignFormation>(SyncEntityName::FORMATION).l.empty());
}

TEST_F(MercenariesTest, AVictoryUsesAHeroUpAndSundayBringsAllHome) {
    EXPECT_EQ(Apply(bob), 0);
    EXPECT_EQ(ann.ErrorOf(FriendApproveLoanMercenaryRequest{
                  .applicants = {bob.Id()}, .heroItemIds = {hero}, .isApprove = {true}}),
              0);
    const Text id = bob.Rented().Slots[0]->GetInstanceId();
    EXPECT_EQ(bob.ErrorOf(SetupFormationRequest{.heroes = {{0, id}}, .gameMode = GameMode::CAMPAIGN}), 0);
    for (const BattleResult result : {BattleResult::LOSE, BattleResult::WIN}) {
        EXPECT_EQ(bob.Rented().GetUseCount(GameMode::CAMPAIGN, TowerRace::Normal), 0);
        EXPECT_EQ(bob.ErrorOf(CampaignStageBeginRequest{.playerStage = bob.Kept().Statistic("stage")}), 0);
        EXPECT_EQ(bob.ErrorOf(CampaignStageCompletedRequest{.result = result}), 0);
    }
    EXPECT_EQ(bob.Rented().GetUseCount(GameMode::CAMPAIGN, TowerRace::Normal), 1);
    EXPECT_TRUE(bob.Kept().Section<CampaignFormation>(SyncEntityName::FORMATION).l.empty());

    Clock::SetUtcNow(Clock::UtcNow().AddDays(7));
    EXPECT_EQ(bob.ErrorOf(HelloRequest{}) + ann.ErrorOf(HelloRequest{}), 0);
    EXPECT_EQ(bob.Rented().Slots.Count() + ann.Lent(), 0);
    EXPECT_EQ(bob.Rented().GetUseCount(GameMode::CAMPAIGN, TowerRace::Normal), 0);
}

}  // namespace

TEST(Mercenaries, CountTheirFightsByMode) {
    const struct {
        GameMode mode;
        int race, place;
    } cases[] = {{GameMode::CAMPAIGN, 0, 0}, {GameMode::ARENA, 3, 0}, {GameMode::TOWER, 0, 1},
                 {GameMode::TOWER, 5, 6},    {GameMode::TOWER, 6, 0}, {GameMode::DUNGEON, 0, 8},
                 {GameMode::MATRIX, 4, 9},   {GameMode::NONE, 0, 0}};
    for (const auto& one : cases) {
        RentMercenaries rented;
        rented.IncreaseUseCount(one.mode, static_cast<TowerRace>(one.race));
        EXPECT_EQ(rented.useCount.IndexOf(1), one.place) << static_cast<int>(one.mode) << " " << one.race;
        rented.useCount.resize(1);
        EXPECT_EQ(rented.GetUseCount(one.mode, static_cast<TowerRace>(one.race)), one.place == 0);
    }
}

}  // namespace talvenor::backend
