#include <map>
#include <set>

#include "ChangeHandler.h"
#include "ComputerPlayers.h"
#include "DefendingTeams.h"
#include "PeriodicUpdate.h"
#include "SendMail.h"
#include "TestClient.h"
#include "engine/time/Clock.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigHero.h"
#include "model/data/SyncEntityName.h"
#include "model/events/GameEventType.h"
#include "model/events/ItemEvents.h"
#include "model/heroes/SavedTeams.h"
#include "model/net/messages/CampaignMessages.h"
#include "model/net/messages/MailMessages.h"
#include "model/rules/GameFormula.h"
#include "model/social/GiftMails.h"

namespace talvenor::backend {
namespace {

// Two features that react to a new day. One of them throws.
int days = 0, follows = 0;
bool isBroken = false;  // only in one test
const PeriodicUpdate counted("test: counted", DayOf, [](StoredPlayer& player) {
    ++days;
    ++player.currencies["test"];
});
const PeriodicUpdate broken("test: broken", DayOf, [](StoredPlayer& player) {
    if (!isBroken) return;
    player.currencies.clear();
    throw std::runtime_error("on purpose");
});
const ChangeHandler followed([](const StoredPlayer& before, StoredPlayer& player) {
    follows += player.Statistic("stage") > before.Statistic("stage");
});

struct LivingWorldTest : BackendTest {
    DateTime now = DateTime::Of(2030, 5, 6, 23, 50);  // a Monday

    LivingWorldTest() { Pass(0); }
    ~LivingWorldTest() override { isBroken = false; }

    void Pass(double hours) {
        Clock::SetUtcNow(now = now.AddSeconds(hours * 3600));
        backend->Update();
    }
    StoredPlayer& Kept(const TestClient& client) { return *backend->Game().Players().Find(client.id); }
    void WinAStage(TestClient& client) {
        const int stage = client.known.Statistic.Get("stage");
        EXPECT_EQ(client.ErrorOf(CampaignStageBeginRequest{.playerStage = stage}), 0);
        EXPECT_EQ(client.ErrorOf(CampaignStageCompletedRequest{.result = BattleResult::WIN}), 0);
    }
    /// Returns the heroes with whom computer players fight, each team once.
    std::set<std::set<Text>> TeamsOfOthers() {
        std::set<std::set<Text>> teams;
        for (int number = 1; number <= ComputerPlayers::kCount; ++number) {
            const StoredPlayer& other = *ComputerPlayers::Find(backend->Game().Players(), 1, number);
            std::set<Text> team;
            for (const auto& [place, id] : other.Section<CampaignFormation>().l)
                team.insert(other.items.Find(id)->ItemId);
            teams.insert(team);
        }
        return teams;
    }
};

TEST_F(LivingWorldTest, ADayBeginsOnceForEverybody) {
    days = 0;
    isBroken = true;
    allowedErrors.push_back("on purpose");
    TestClient client(*this);
    ASSERT_EQ(client.Connect(), 0);
    EXPECT_EQ(client.known.Currency.Get("test"), 1);
    EXPECT_GT(client.known.Currency.Get("GO"), 0) << "what is broken harms nothing else";
    ASSERT_EQ(client.Connect(), 0);
    EXPECT_EQ(client.ErrorOf(HelloRequest{}), 0);
    EXPECT_EQ(days, 1);

    Pass(0.2);  // midnight passes while the player is online
    ASSERT_TRUE(client.Until([&] { return client.known.Currency.Get("test") == 2; }));
    client.connection.Stop();
    ASSERT_TRUE(client.Until([&] { return !Kept(client).isOnline; }));
    Pass(24);
    EXPECT_EQ(days, 2) << "nobody is there";
    backend->Game().Change(Kept(client),
                           [&] { EXPECT_EQ(days, 3) << "before somebody else changes the record"; });
    ASSERT_EQ(client.Connect(), 0);
    EXPECT_EQ(client.known.Currency.Get("test"), 3);
}

TEST(DaysTest, WeeksBeginOnMondays) {
    const DateTime monday = DateTime::Of(2030, 5, 6);
    EXPECT_EQ(WeekOf(monday), WeekOf(monday.AddDays(6)));
    EXPECT_EQ(WeekOf(monday.AddDays(-1)) + 1, WeekOf(monday));
    EXPECT_EQ(MonthOf(DateTime::Of(2029, 12, 31)) + 1, MonthOf(DateTime::Of(2030, 1, 1)));
}

TEST_F(LivingWorldTest, DeedsCountOnceAndForTheRunningEvent) {
    while (!ConfigEvent::IsEventActive(GameEventType::The_Lost_Treasure)) Pass(7 * 24);
    TestClient client(*this);
    ASSERT_EQ(client.Connect(), 0);
    client.Change([](StoredPlayer& player) { player.statistics["stage"] = 201; });
    ASSERT_TRUE(client.Until([&] { return client.known.Statistic.Get("stage") == 201; }));
    const auto battles = [&] { return Kept(client).Section<EventTheLostTreasure>().questProgress.Get(3); };
    follows = 0;
    WinAStage(client);
    EXPECT_EQ(battles(), 1);
    EXPECT_EQ(follows, 1);
    EXPECT_EQ(client.ErrorOf(CampaignStageCompletedRequest{.result = BattleResult::WIN}), 0)
        << "the same battle";
    EXPECT_EQ(battles(), 1);
    EXPECT_EQ(follows, 1);

    Pass(28 * 24);
    client.connection.Stop();
    ASSERT_EQ(client.Connect(), 0);
    EXPECT_EQ(battles(), 0) << "a new treasure";
}

TEST_F(LivingWorldTest, AFewEventsRunAtATimeAndEachHasAWeekInFour) {
    std::map<std::string, std::set<DateTime>> begins;
    for (int day = 0; day < 3 * 28; ++day, Pass(24)) {
        const auto open = GameConfigManager::configEvent->GetListEventActive();
        EXPECT_GE(open.size(), 2u) << day;
        EXPECT_LE(open.size(), 4u) << day;
        for (const ConfigEventRecord* event : open) {
            begins[event->eventType].insert(event->dtActiveAt);
            EXPECT_EQ((event->dtExpiredAt - event->dtActiveAt).WholeDays(), 7);
            EXPECT_EQ((event->dtConcludedAt - event->dtActiveAt).WholeDays(), 6);
        }
    }
    GameConfigManager::LoadAll();  // restores the table, whose rows Schedule has replaced
    EXPECT_EQ(begins.size(), GameConfigManager::configEvent->Records().size()) << "none is forgotten";
    for (const auto& [event, days] : begins) {
        EXPECT_EQ(days.size(), 3u) << event;
        EXPECT_EQ((*days.rbegin() - *days.begin()).WholeDays(), 2 * 28) << event;
    }
}

TEST_F(LivingWorldTest, AMailBringsItsGiftOnceAndNoTapLosesIt) {
    TestClient client(*this);
    ASSERT_EQ(client.Connect(), 0);
    const int gems = client.known.Currency.Get("GE");
    GiftPack gift{.Name = "A gift"};
    gift.IncGem(70);
    gift.AddItem("hero_Kha", 1);
    client.Change([&](StoredPlayer& player) {
        player.sections.Remove(SyncEntityName::UNDEFINED_MAILS);  // removes the welcome mails
        SendMail(player, gift);
        SendMail(player, GiftPack{.Name = "Good news", .Description = "Nothing more"});
        SendMail(player, gift);
    });
    const auto waiting = [&] { return Kept(client).Section<UndefinedMails>().Mails; };
    const auto claimed = [&] { return Kept(client).Section<ClaimedMails>().Mails; };
    ASSERT_EQ(waiting().Count(), 3);
    const Text first = waiting()[0]->Id, text = waiting()[1]->Id;

    EXPECT_EQ(client.ErrorOf(MailBoxDeleteRequest{.idOfMail = first}), Error::CAN_NOT_REMOVE_UNDEFINED_MAIL);
    EXPECT_EQ(client.ErrorOf(MailBoxReadMessageRequest{.idOfMail = first}), Error::MESSAGE_CONTAIN_REWARD);
    const auto answer = client.Ask(MailBoxClaimRequest{.idOfMail = first});
    ASSERT_EQ(answer.Header.Error, 0);
    EXPECT_EQ(answer.reward->GetPrimitiveInt("GE"), 70);
    EXPECT_FALSE(answer.reward->Items.Contains("hero_Kha"))
        << "the player gets shards, because he has the hero";
    EXPECT_NE(client.ErrorOf(MailBoxClaimRequest{.idOfMail = first}), 0) << "again";
    EXPECT_EQ(client.known.Currency.Get("GE"), gems + 70);
    EXPECT_EQ(client.ErrorOf(MailBoxReadMessageRequest{.idOfMail = text}), 0);
    EXPECT_EQ(client.ErrorOf(MailBoxReadMessageRequest{.idOfMail = text}), 0) << "at each opening";
    EXPECT_EQ(waiting().Count(), 1);
    EXPECT_EQ(claimed().Count(), 2);
    EXPECT_EQ(client.ErrorOf(MailBoxDeleteRequest{.idOfMails = {first, text}}), 0);
    EXPECT_EQ(claimed().Count(), 0);

    Pass(8 * 24);
    client.Change([](StoredPlayer&) {});
    EXPECT_EQ(waiting().Count(), 0) << "nobody came for it";

    // Mails that come while he is away wait for him, even if others change his record.
    client.connection.Stop();
    ASSERT_TRUE(Until([&] { return !Kept(client).isOnline; }, [] {}));
    Pass(24);
    client.Change([&](StoredPlayer& player) { SendMail(player, gift); });
    Pass(30 * 24);
    client.Change([](StoredPlayer&) {});
    ASSERT_EQ(client.Connect(), 0);
    const auto gifts = [&] {
        return std::ranges::count_if(waiting(), [&](const auto& mail) { return mail->Name == gift.Name; });
    };
    Pass(6 * 24);
    EXPECT_EQ(gifts(), 1);
    Pass(2 * 24);
    EXPECT_EQ(gifts(), 0);
}

TEST_F(LivingWorldTest, AHeroWhoComesAgainByMailIsShownAsShards) {
    TestClient client(*this);
    ASSERT_EQ(client.Connect(), 0);
    client.Change([](StoredPlayer& player) {
        player.AddItem("hero_Haze");
        GiftPack gift{.Name = "A hero"};
        gift.AddItem("hero_Haze", 1);
        SendMail(player, gift);
    });
    const auto mails = Kept(client).Section<UndefinedMails>().Mails;
    const auto answer = client.Ask(MailBoxClaimRequest{.idOfMail = mails.back()->Id});
    ASSERT_TRUE(answer.reward);
    EXPECT_EQ(answer.reward->Items, List<Text>{"shard_Haze"});
}

TEST_F(LivingWorldTest, BeginnersMeetDifferentTeams) {
    TestClient client(*this);
    ASSERT_EQ(client.Connect(), 0);
    client.Change([](StoredPlayer& player) { player.session[DefendingTeams::kPeakPower] = 14000; });
    MakeComputerPlayers();
    EXPECT_GT(TeamsOfOthers().size(), 40u) << "though only a few stages are that easy";
}

TEST_F(LivingWorldTest, TheHallOfFameCountsHeroesWhomPlayersCanMatch) {
    constexpr StatisticName kRaces[] = {"raceBeast", "raceElf", "raceGoblin", "raceHuman", "raceUndead"};
    const auto pointsOf = [&](const StoredPlayer& player) {
        int points = 0;
        for (const StatisticName race : kRaces) points += player.Statistic(race);
        return points;
    };
    TestClient client(*this);
    ASSERT_EQ(client.Connect(), 0);
    const int before = pointsOf(Kept(client));
    client.Change([](StoredPlayer& player) {
        player.session[DefendingTeams::kPeakPower] = 2'000'000;
        for (const auto* hero :
             GameConfigManager::configHero->GetListRecordsByRarity(ItemRarity::Common, false))
            player.AddItem(hero->catalogId).SetInt("t", static_cast<int>(ItemRarity::Ultimate));
    });
    EXPECT_EQ(pointsOf(Kept(client)), before) << "common heroes never rise";
    MakeComputerPlayers();
    const int most = 7 * GameFormula::GetRacePointByTierDivision(5, 4);
    for (int number = 1; number <= ComputerPlayers::kCount; ++number)
        EXPECT_LE(pointsOf(*ComputerPlayers::Find(backend->Game().Players(), 1, number)), most)
            << "one team, not all three";
    StoredPlayer& ofEarlierVersion = *ComputerPlayers::Find(backend->Game().Players(), 1, 1);
    backend->Game().Change(ofEarlierVersion, [&] { ofEarlierVersion.statistics["raceElf"] = 2 * most; });
    EXPECT_EQ(ofEarlierVersion.Statistic("raceElf"), most);
}

TEST_F(LivingWorldTest, OthersKeepUpWithTheBestPlayer) {
    PlayerStore& players = backend->Game().Players();
    TestClient client(*this);
    ASSERT_EQ(client.Connect(), 0);
    client.Change([](StoredPlayer& player) { player.session[DefendingTeams::kPeakPower] = 60000; });
    ComputerPlayers(backend->Game()).Update();  // the game ends while they are being created
    ComputerPlayers others(backend->Game());
    const auto renew = [&] {
        do others.Update();
        while (others.IsBusy());
    };
    renew();
    EXPECT_EQ(players.Everybody().size(), 1u + ComputerPlayers::kCount);
    const auto find = [&](int number) { return players.FindByLogin("house", "1/" + std::to_string(number)); };
    const auto power = [&](int number) { return find(number)->Statistic("powerCampaign"); };
    EXPECT_NEAR(power(1), 30000, 3000);
    EXPECT_NEAR(power(64), 90000, 9000);
    EXPECT_GT(find(64)->Statistic("ladderPoint"), find(1)->Statistic("ladderPoint"));
    EXPECT_FALSE(find(1)->displayName.empty());

    std::set<std::string> heroes;
    const auto teams = find(40)->Section<TournamentFormation>(SyncEntityName::TOURNAMENT_FORMATION).defTeam;
    ASSERT_EQ(teams.Count(), 3);
    for (const auto& team : teams) {
        EXPECT_EQ(team.Count(), 7);
        for (const auto& [place, id] : team) {
            EXPECT_TRUE(find(40)->items.Contains(id));
            EXPECT_TRUE(heroes.insert(id).second) << "a hero fights in one team";
        }
    }

    const int points = find(64)->statistics["ladderPoint"] = 2000;
    const int stage = find(64)->Statistic("stage");
    EXPECT_LT(stage, 400) << "he isn't far ahead of a beginner, however strong that one is";
    client.Change([](StoredPlayer& player) {
        player.session[DefendingTeams::kPeakPower] = 70000;
        player.statistics["stage"] = 2001;
    });
    Pass(0.05);
    renew();
    EXPECT_NEAR(power(64), 90000, 9000) << "not before the next day";
    client.Change([](StoredPlayer& player) { player.session[DefendingTeams::kPeakPower] = 100000; });
    Pass(0.05);
    renew();
    EXPECT_NEAR(power(64), 150000, 15000) << "unless he has become much stronger";
    EXPECT_EQ(find(64)->Statistic("stage"), stage) << "nobody leaps ahead within minutes";
    EXPECT_EQ(find(64)->Statistic("ladderPoint"), points);
    Pass(14 * 24);
    renew();
    EXPECT_GT(find(64)->Statistic("stage"), 2001) << "but in two weeks they are where the best player is";
    EXPECT_LT(find(1)->Statistic("stage"), 2001);
    EXPECT_GT(find(1)->Statistic("stage"), 801) << "those who are as strong as players of his kind look it";
    EXPECT_EQ(players.Everybody().size(), 1u + ComputerPlayers::kCount);

    client.Change([](StoredPlayer& player) { player.session[DefendingTeams::kPeakPower] = 900000; });
    Pass(0.05);
    renew();
    const auto seen = TeamsOfOthers();
    for (const auto& team : seen) EXPECT_EQ(team.size(), 7u);
    EXPECT_GT(seen.size(), 40u) << "who is stronger than all stages doesn't always meet the same heroes";

    client.Change([](StoredPlayer& player) { player.session[DefendingTeams::kPeakPower] = 6'000'000; });
    Pass(0.05);
    renew();
    EXPECT_NEAR(power(1), 3'000'000, 300'000) << "the blessing lifts them as it lifts the player";
    EXPECT_GT(power(64), 6'000'000);

    client.Change([](StoredPlayer& player) {
        player.statistics["stage"] = GameConfigManager::configCampaignChapter->Records().back()->id + 1;
    });
    Pass(14 * 24);
    renew();
    EXPECT_GT(find(64)->Statistic("stage"), 3001) << "they also follow whoever has won all";

    const auto elves = [&] { return players.Ranking("raceElf", 1)[0]->Statistic("raceElf"); };
    const int best = elves();
    client.Change([](StoredPlayer& player) { player.session[DefendingTeams::kPeakPower] = 60000; });
    Pass(24);
    renew();
    EXPECT_GE(elves(), best) << "what somebody has reached in the hall of fame stays so";
}

}  // namespace
}  // namespace talvenor::backend
