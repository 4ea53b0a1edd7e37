#include "DefendingTeams.h"
#include "OwnItemsTest.h"
#include "TestClient.h"
#include "engine/time/Clock.h"
#include "engine/ui/Toggle.h"
#include "foundation/UtcTime.h"
#include "heroes/collection/PopupHeroInfo.h"
#include "heroes/progression/LevelUpHeroComp.h"
#include "heroes/team_setup/UISetupHero.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/battle/GameMode.h"
#include "model/config/ConfigHero.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/SyncEntityName.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/heroes/Mercenaries.h"
#include "model/heroes/SavedTeams.h"
#include "model/modes/DungeonMode.h"
#include "model/modes/TowerRace.h"
#include "model/net/messages/AccountMessages.h"
#include "model/net/messages/DungeonMessages.h"
#include "model/net/messages/EventMessages.h"
#include "model/net/messages/FormationMessages.h"
#include "model/net/messages/FriendMessages.h"
#include "model/net/messages/MercenaryMessages.h"
#include "social/mercenaries/PopupMercenary.h"
#include "social/mercenaries/PopupMercenaryApplicant.h"
#include "social/mercenaries/PopupMercenaryLoan.h"
#include "social/mercenaries/RentMercenarySlotView.h"
#include "ui/UIFloatingText.h"
#include "ui/widgets/AvatarSlotComp.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor::backend {
namespace {

using Entity = SyncEntityName;

struct MercenariesTest : BackendTest {
    struct Person : TestClient {
        Person(MercenariesTest& test, const std::string& device) : TestClient(test, device) {
            EXPECT_EQ(Connect(), 0);
        }
        StoredPlayer& Kept() { return *test.backend->Game().Players().Find(id); }
        template <class Record>
        auto Slots(int entity) {
            return Kept().Section<Record>(entity).Slots;
        }
        auto Rented() { return Slots<RentMercenaries>(Entity::FRIEND_RENT_MERCENARIES); }
        auto Applications() { return Slots<MercenaryApplications>(Entity::FRIEND_MERCENARY_APPLICATIONS); }
        auto Applicants() { return Slots<LoanApplicants>(Entity::FRIEND_LOAN_APPLICANTS); }
        auto Lent() { return Slots<HeroesOnLoan>(Entity::FRIEND_HERO_ON_LOAN); }
    };
    Person ann{*this, "ann"}, bob{*this, "bob"}, cid{*this, "cid"};

    MercenariesTest() {
        for (Person* other : {&bob, &cid}) {
            EXPECT_EQ(ann.ErrorOf(FriendAddRequest{.friendId = other->id}), 0);
            EXPECT_EQ(other->ErrorOf(FriendAddRequest{.friendId = ann.id}), 0);
        }
    }

    int Ask(Person& who, const char* hero = "hero_Kha") {
        return who.ErrorOf(FriendRentMercenaryRequest{.owner = ann.id, .heroItemId = hero});
    }
    void Lend(Person& to, const char* hero = "hero_Kha") {
        EXPECT_EQ(Ask(to, hero), 0);
        EXPECT_EQ(ann.ErrorOf(FriendApproveLoanMercenaryRequest{
                      .applicants = {to.id}, .heroItemIds = {hero}, .isApprove = {true}}),
                  0);
    }
};

TEST_F(MercenariesTest, OnlyFriendsBorrowAndOnlyWhatIsThere) {
    EXPECT_EQ(bob.ErrorOf(FriendRentMercenaryRequest{.owner = cid.id, .heroItemId = "hero_Kha"}),
              Error::NOT_A_FRIEND);
    EXPECT_EQ(Ask(bob, "hero_Odin"), Error::WRONG_REQUEST);
    EXPECT_EQ(Ask(bob), 0);
    EXPECT_EQ(Ask(bob), Error::ALREADY_SENT_RENT_REQUEST);
    EXPECT_EQ(bob.ErrorOf(FriendRevokeRentMercenaryRequest{.owner = ann.id, .heroItemId = "hero_Kha"}), 0);
    EXPECT_TRUE(bob.Applications().empty() && ann.Applicants().empty());

    EXPECT_EQ(Ask(bob), 0);
    EXPECT_EQ(Ask(cid), 0);
    EXPECT_EQ(ann.ErrorOf(FriendBlockRequest{.friendId = bob.id}), 0);
    EXPECT_TRUE(bob.Applications().empty())
        << "he doesn't see her heroes any more, and couldn't take it back";
    ASSERT_EQ(ann.Applicants().Count(), 1);
    EXPECT_EQ(ann.Applicants()[0]->applicantId, cid.id);
}

TEST_F(MercenariesTest, AHeroIsLentOnlyOnce) {
    EXPECT_EQ(Ask(bob), 0);
    EXPECT_EQ(Ask(cid), 0);
    EXPECT_EQ(ann.Applicants().Count(), 2);
    EXPECT_EQ(
        ann.ErrorOf(FriendApproveLoanMercenaryRequest{.applicants = {bob.id, cid.id, bob.id},
                                                      .heroItemIds = {"hero_Kha", "hero_Kha", "hero_Kha"},
                                                      .isApprove = {true, false, true}}),
        0);
    EXPECT_EQ(bob.Rented().Count(), 1) << "once, however often he is accepted";
    EXPECT_TRUE(cid.Rented().empty() && cid.Applications().empty() && ann.Applicants().empty());
    EXPECT_EQ(ann.Lent().Count(), 1);
    EXPECT_EQ(Ask(cid), Error::ALREADY_RENT);
    const auto isRentedBy = [&](const char* name) {
        const auto offers = cid.Ask(FriendGetShareHeroesRequest{}).Receipts;
        return std::ranges::any_of(offers.at(0)->JsonUpdateItems, [&](const std::string& hero) {
            return hero.find("renter") != hero.npos && hero.find(name) != hero.npos;
        });
    };
    EXPECT_TRUE(isRentedBy("New Player")) << "or she would seem free: Bob has no name yet";
    bob.Change([](StoredPlayer& player) { player.displayName = "Bob"; });
    EXPECT_TRUE(isRentedBy("Bob"));
    EXPECT_EQ(ann.Kept().currencies.Get("FP"), 10);
}

TEST_F(MercenariesTest, ARentedHeroLeavesTheTeamThatHasWon) {
    Lend(bob);
    const Text id = "Mercenary-" + ann.id + "-hero_Kha";
    EXPECT_EQ(bob.ErrorOf(SetupFormationRequest{.gameMode = GameMode::CAMPAIGN, .heroes = {{0, id}}}), 0);
    backend->Game().Change(bob.Kept(), [&] { ++bob.Kept().statistics["stage"]; });
    EXPECT_TRUE(bob.Kept().Section<CampaignFormation>().l.empty());
    EXPECT_EQ(bob.Kept().Section<RentMercenaries>().useCount[0], 1);
    EXPECT_EQ(bob.ErrorOf(SetupFormationRequest{.gameMode = GameMode::CAMPAIGN, .heroes = {{0, id}}}),
              Error::FORMATION_HERO_NOT_FOUND)
        << "one fight a week";
    using Seen = SaveCachesStatsRequest;
    EXPECT_EQ(bob.ErrorOf(Seen{.type = Seen::SEE_DIFF_NUM_OF_MERCENARY, .value = 1}), 0);
    EXPECT_EQ(bob.ErrorOf(FriendReturnMercenaryRequest{.owner = ann.id, .heroItemId = "hero_Kha"}), 0);
    EXPECT_TRUE(bob.Rented().empty() && ann.Lent().empty());
    EXPECT_EQ(bob.Kept().Section<RentMercenaries>().lastSeemNumOfMercenary, 0)
        << "or its red dot would burn for the rest of the week";
}

TEST_F(MercenariesTest, OthersSeeATeamAsStrongAsThoseWhoStayInIt) {
    const Text own = bob.Kept().FindItem("hero_Durin")->ItemInstanceId,
               guest = "Mercenary-" + ann.id + "-hero_Kha";
    const auto powerWith = [&](const Map<int, Text>& team) {
        EXPECT_EQ(bob.ErrorOf(SetupFormationRequest{.gameMode = GameMode::CAMPAIGN, .heroes = team}), 0);
        return bob.Kept().Statistic("powerCampaign");
    };
    const int alone = powerWith({{0, own}});
    Lend(bob);
    EXPECT_GT(powerWith({{0, own}, {1, guest}}), alone);
    backend->Game().Change(bob.Kept(), [&] { ++bob.Kept().statistics["stage"]; });
    EXPECT_EQ(bob.Kept().Statistic("powerCampaign"), alone);
}

TEST_F(MercenariesTest, ARentedHeroHasTheTierThatItHasAtHome) {
    backend->Game().Change(ann.Kept(), [&] { ann.Kept().AddItem("hero_Lynn"); });
    Lend(bob, "hero_Lynn");
    const auto tier = [](Person& who, const Text& id) {
        return DefendingTeams::AsClient(who.Kept())->GetBattleHeroInfo(id, GameMode::CAMPAIGN)->tier;
    };
    const int atHome = tier(ann, ann.Hero("hero_Lynn"));
    EXPECT_GT(atHome, 0) << "the least of its rarity: it has never ascended";
    EXPECT_EQ(tier(bob, "Mercenary-" + ann.id + "-hero_Lynn"), atHome);
}

TEST_F(MercenariesTest, RentedHeroesCannotDefendInTheArena) {
    Lend(bob);
    const Text rented = "Mercenary-" + ann.id + "-hero_Kha", own = bob.Hero("hero_Durin");
    EXPECT_EQ(bob.ErrorOf(SetupFormationRequest{
                  .gameMode = GameMode::ARENA, .heroes = {{0, rented}}, .setupDefend = true}),
              Error::FORMATION_HERO_NOT_FOUND);
    EXPECT_EQ(bob.ErrorOf(SetupTournamentRequest{.team = {{{0, rented}}}, .setupDefend = true}),
              Error::FORMATION_HERO_NOT_FOUND);
    // A player without a team for defence defends himself with his campaign team.
    EXPECT_EQ(
        bob.ErrorOf(SetupFormationRequest{.gameMode = GameMode::CAMPAIGN, .heroes = {{0, rented}, {1, own}}}),
        0);
    const auto teams = DefendingTeams::Of(*DefendingTeams::AsClient(bob.Kept()), GameMode::ARENA);
    EXPECT_FALSE(teams[0].Contains(0));
    EXPECT_TRUE(teams[0].Contains(1));
}

TEST_F(MercenariesTest, ARentedHeroHelpsInOneFightOfARun) {
    Lend(bob);
    backend->Game().Change(bob.Kept(), [&] {
        bob.Kept().Edit<DungeonMode>(
            [&](auto& run) { run.nextNode->nodeLeft = DungeonNodeType::NORMAL_BATTLE; });
    });
    const Text id = "Mercenary-" + ann.id + "-hero_Kha";
    EXPECT_EQ(bob.ErrorOf(SetupFormationRequest{.gameMode = GameMode::DUNGEON, .heroes = {{0, id}}}), 0);
    EXPECT_EQ(bob.ErrorOf(DungeonChooseNodeRequest{.node = 0}), 0);
    const auto uses = [&] {
        return bob.Kept().Section<RentMercenaries>().GetUseCount(GameMode::DUNGEON, TowerRace::Normal);
    };
    EXPECT_EQ(uses(), 0) << "he only stands there";
    for (int fight = 0; fight < 2; ++fight) {
        EXPECT_EQ(bob.ErrorOf(DungeonStartBattleRequest{}), 0);
        EXPECT_EQ(bob.ErrorOf(DungeonCompletedNodeRequest{.result = BattleResult::LOSE}), 0);
        EXPECT_EQ(uses(), 1);
    }

    backend->Game().Change(bob.Kept(), [&] {
        bob.Kept().Edit<RentMercenaries>([](auto& rented) { rented = {}; });  // as on Sundays
        bob.Kept().Edit<DungeonMode>([&](auto& run) {
            for (const auto& hero : run.listHeroes) hero->idx = 0, hero->status = HeroStatus::ALIVE;
        });
    });
    EXPECT_EQ(bob.ErrorOf(DungeonStartBattleRequest{}), 0);
    EXPECT_EQ(bob.ErrorOf(DungeonCompletedNodeRequest{.result = BattleResult::LOSE}), 0);
    EXPECT_EQ(uses(), 0) << "he has gone home, though he is still in the team";
}

TEST_F(MercenariesTest, ElixirsIgnoreUsedUpMercenaries) {
    Lend(bob);
    const Text rented = "Mercenary-" + ann.id + "-hero_Kha", own = bob.Hero("hero_Kha");
    const auto fallen = [](const Text& id, int level) {
        return std::make_shared<BattleHeroInfo>(BattleHeroInfo{
            .idx = -1, .instanceId = id, .level = level, .hpPercent = 0, .status = HeroStatus::DIED});
    };
    bob.Change([&](StoredPlayer& player) {
        player.AddItem("ELIXIR", 1);
        player.Edit<RentMercenaries>(
            [](auto& heroes) { heroes.IncreaseUseCount(GameMode::DUNGEON, TowerRace::Normal); });
        player.Edit<DungeonMode>([&](auto& run) {
            run.nextNode->nodeLeft = DungeonNodeType::RESURRECTION;
            run.nextNode->nodeChosen = -1;
            run.listHeroes = {fallen(rented, 200), fallen(own, 1)};
        });
    });
    EXPECT_EQ(bob.Ask(DungeonCompletedNodeRequest{}).heroChosenResurrect, own) << "though he is weaker";
    EXPECT_EQ(bob.ErrorOf(DungeonUseElixirRequest{}), Error::DUNGEON_HEROES_EMPTY)
        << "only the friend's hero needs it";
}

TEST_F(MercenariesTest, AComputerPlayerAsksForAHeroEachDay) {
    MakeComputerPlayers();
    const Text friend_ = ComputerPlayers::Find(backend->Game().Players(), 1, 1)->id;
    EXPECT_EQ(ann.ErrorOf(FriendAddRequest{.friendId = friend_}), 0);
    for (int day = 1; day <= 2; ++day) {
        Clock::SetUtcNow(UtcTime::Now().AddDays(1));
        backend->Update();
        ASSERT_EQ(ann.Applicants().Count(), 1);
        const auto wish = ann.Applicants()[0];
        EXPECT_EQ(wish->applicantId, friend_);
        EXPECT_EQ(ann.ErrorOf(FriendApproveLoanMercenaryRequest{
                      .applicants = {friend_}, .heroItemIds = {wish->heroItemId}, .isApprove = {true}}),
                  0);
        EXPECT_EQ(ann.Lent().Count(), day);
        EXPECT_EQ(ann.Kept().currencies.Get("FP"), 10 * day);
    }
}

TEST_F(MercenariesTest, AFriendsDamagedRecordIsIgnored) {
    bob.Change([](StoredPlayer& player) {
        for (const int section : {Entity::FRIEND_HERO_ON_LOAN, Entity::EVENT_TREASURE_HUNTER})
            player.sections[section] = "{damaged";
    });
    Restart();
    Person again(*this, "ann");
    EXPECT_EQ(again.Ask(FriendGetShareHeroesRequest{}).Receipts.size(), 2u);
    EXPECT_EQ(again.Ask(EventCollectorGetFriendProgressRequest{}).Receipts.size(), 2u);
}

TEST_F(MercenariesTest, LoansEndOnSunday) {
    Clock::SetUtcNow(DateTime::Of(2030, 5, 4, 23));  // a Saturday
    Lend(bob);
    using Seen = SaveCachesStatsRequest;
    const auto see = [&](int count) {
        EXPECT_EQ(bob.ErrorOf(Seen{.type = Seen::SEE_DIFF_NUM_OF_MERCENARY, .value = count}), 0);
    };
    const auto hasNews = [&] { return DefendingTeams::AsClient(bob.Kept())->Data.HasNotifyInMercenaryTab(); };
    see(1);
    EXPECT_EQ(Ask(cid, "hero_Durin"), 0);
    ann.connection.Stop();
    ASSERT_TRUE(Until([&] { return !ann.Kept().isOnline; }, [] {}));
    Clock::SetUtcNow(DateTime::Of(2030, 5, 5, 0, 1));
    EXPECT_EQ(Ask(cid), 0) << "he is back, though she is away";
    EXPECT_EQ(cid.Applications().Count(), ann.Applicants().Count()) << "both forget last week's";
    ASSERT_TRUE(bob.Until([&] { return bob.Rented().empty(); }));
    EXPECT_TRUE(ann.Lent().empty());
    EXPECT_TRUE(hasNews()) << "his hero has left";
    see(0);
    EXPECT_FALSE(hasNews());
}

/// A friend with three heroes gets no fourth one, whatever the owner says.
TEST_F(OwnItemsTest, OnlyWhoReallyLendsAHeroIsToldSo) {
    TestClient friend_(*this, "friend");
    EXPECT_EQ(friend_.Connect(), 0);
    const Text id = friend_.id;
    auto& dialog = Open<PopupMercenaryLoan>(UIDialogName::PopupMercenaryLoan);
    const Ref<SceneObject> texts = &static_cast<Overlays&>(UIManager::Instance()).uiFloatingText->Owner();
    for (const int others : {RentMercenaries::kMax, 0}) {
        friend_.Change([&](StoredPlayer& player) {
            player.Edit<RentMercenaries>(
                [&](auto& rented) { rented.Slots.assign(others, std::make_shared<RentMercenarySlot>()); });
        });
        Change([&](StoredPlayer& player) {
            player.Edit<LoanApplicants>([&](auto& waiting) {
                waiting.Slots = {std::make_shared<LoanApplicant>(
                    LoanApplicant{.heroItemId = "hero_Kha", .applicantId = id})};
            });
        });
        dialog.OnClickAutoLendButton();
        const std::string answer = Translate(others ? "UI_FLOAT_LOAN_IMPOSSIBLE" : "UI_FLOAT_ACCEPT_REQUEST");
        EXPECT_TRUE(Wait([&] {
            return std::ranges::any_of(texts->GetAllInChildren<Label>(),
                                       [&](const auto& text) { return text->GetText() == answer; });
        })) << others;
    }
}

/// Two friends lend the same hero. The better one is offered first, and the player asks for it.
TEST_F(OwnItemsTest, TheStrongestOfFriendsHeroesIsOfferedFirst) {
    TestClient weak(*this, "weak"), strong(*this, "strong");
    for (TestClient* friend_ : {&weak, &strong}) {
        ASSERT_EQ(friend_->Connect(), 0);
        const Text id = friend_->id;
        friend_->Change([&](StoredPlayer& player) {
            for (auto& [_, item] : player.items)
                if (item.ItemId == "hero_Kha") item.SetInt("t", friend_ == &strong ? 5 : 3);
        });
        EXPECT_EQ(ErrorOf(FriendAddRequest{.friendId = id}), 0);
        EXPECT_EQ(friend_->ErrorOf(FriendAddRequest{.friendId = Me().PlayerId}), 0);
    }
    auto& dialog = Open<PopupMercenary>(UIDialogName::PopupMercenary);
    dialog.toggleMercenary->SetOn(true);
    const auto kha = [&]() -> Ref<HeroTierComp> {
        for (const Ref<HeroTierComp>& tile : dialog.heroesTrans->GetAllInChildren<HeroTierComp>())
            if (tile->config && tile->config->catalogId == "hero_Kha" && tile->tier == 5) return tile;
        return nullptr;
    };
    ASSERT_TRUE(Wait(kha)) << "the best offer stands for the hero";
    kha()->OnClicked();
    ASSERT_TRUE(Wait([&] { return Front<PopupMercenaryApplicant>(); }));
    auto& first = *Front<PopupMercenaryApplicant>()->contents->Child(0)->Get<PopupMercenaryApplicantComp>();
    EXPECT_EQ(first.Hero->tier, 5);
    TapTwice(first.BtnApply);
    EXPECT_TRUE(Wait([&] { return first.BtnRevoke->Owner().IsActive(); }));
    strong.Change([&](StoredPlayer& player) {
        EXPECT_EQ(player.Section<LoanApplicants>(Entity::FRIEND_LOAN_APPLICANTS).Slots.Count(), 1);
    });
    Front<PopupMercenaryApplicant>()->CloseDialog();
    Loop::Run(0.5);

    // The filters show the other hero or the one whom the player has asked for.
    const auto offered = [&](const Ref<SceneObject>& filters, int place) {
        filters->Child(place)->GetInChildren<Button>()->Click();
        std::string names;
        for (const auto& view : dialog.heroesTrans->GetAllInChildren<MercenarySlotView>())
            names += view->Owner().Get<HeroTierComp>()->config->name +
                     (view->requestedMark->IsShown() ? "? " : " ");
        return names;
    };
    constexpr int kHuman = 3, kGod = 6, kWarrior = 6;
    EXPECT_EQ(offered(dialog.AllRace, kHuman), "Durin ");
    EXPECT_EQ(offered(dialog.AllRace, kGod), "");
    EXPECT_EQ(EmptyNoteOn(dialog), Translate("UI_NO_HERO_FITS"));
    EXPECT_EQ(offered(dialog.pnlClazz, kWarrior), "Kha? ") << "the new filter replaces the other";

    // The friend agrees, and the player sends the hero home again.
    ASSERT_EQ(strong.ErrorOf(FriendApproveLoanMercenaryRequest{
                  .applicants = {Me().PlayerId}, .heroItemIds = {"hero_Kha"}, .isApprove = {true}}),
              0);
    const auto rented = [&] {
        const auto& heroes = Me().Data.KeyFriend.rentMercenaries;
        return heroes ? heroes->Slots.Count() : 0;
    };
    ASSERT_TRUE(Wait([&] { return rented() == 1; }));
    dialog.CloseDialog();
    Loop::Run(0.5);
    for (const GameMode mode : {GameMode::TOWER, GameMode::ARENA}) {
        PopupSetupTeam::Open({.gameMode = mode});
        ASSERT_TRUE(Wait([&] { return TeamSetup() && TeamSetup()->state == DialogState::Shown; }));
        Loop::Run(0.3);
        const auto& bench = *TeamSetup()->uISetupHero->heroContent;
        EXPECT_EQ(bench.GetInChildren<HeroTierComp>()->imgMercenaryIcon->Owner().IsShown(),
                  mode == GameMode::TOWER)
            << "he comes first where he may fight";
        TeamSetup()->OnClickedBack();
        ASSERT_TRUE(Wait([&] { return !TeamSetup(); }));
    }
    Open<PopupMercenary>(UIDialogName::PopupMercenary).toggleMercenary->SetOn(true);
    const auto& place = *dialog.rentHeroes->GetInChildren<RentMercenarySlotView>();
    EXPECT_TRUE(place.TextOwner->Owner().IsShown());
    place.Owner().GetInChildren<Button>()->Click();
    Loop::Run(0.5);
    PopupHeroInfo& page = *Front<PopupHeroInfo>();
    EXPECT_EQ(page.txt_name->GetText(), "Kha");
    EXPECT_EQ(page.txt_level->GetText(), std::to_string(Me().GetHighestHeroLevel()));
    EXPECT_TRUE(page.ownerAvatar->Owner().IsShown());
    for (const SceneObject* part :
         {&page.btnEquipGears->Owner(), &*page.pnlAscend, &page.levelUpHeroComp->btnLevelUp->Owner()})
        EXPECT_FALSE(part->IsShown()) << part->name << ": he isn't the player's own";
    TapTwice(page.btnReturnMercenary);
    ASSERT_TRUE(Question().isShown());
    Question().OnBtnClick(1);
    ASSERT_TRUE(HasClosed(page));
    EXPECT_EQ(rented(), 0);
    EXPECT_TRUE(IsTold("UI_RETURN_MERCENARY_SUCCESS"));
    EXPECT_FALSE(place.TextOwner->Owner().IsShown());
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
