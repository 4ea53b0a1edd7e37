#include <stdexcept>

#include "TestClient.h"
#include "answers/QuestProgress.h"
#include "engine/time/Clock.h"
#include "engine/values/FindBy.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigQuest.h"
#include "model/data/SyncEntityName.h"
#include "model/heroes/ShopResonate.h"
#include "model/items/GiftPack.h"
#include "model/modes/DungeonMode.h"
#include "model/modes/Quest.h"
#include "model/modes/QuestActionID.h"
#include "model/modes/QuestLineModel.h"
#include "model/modes/QuestLines.h"
#include "model/net/messages/CampaignMessages.h"
#include "model/net/messages/QuestMessages.h"
#include "model/social/GiftMails.h"

namespace talvenor::backend {

struct QuestsTest : BackendTest {
    DateTime now = DateTime::Of(2030, 5, 5, 23, 30);  // a Sunday
    std::optional<TestClient> client;

    QuestsTest() {
        Pass(0);
        client.emplace(*this);
        EXPECT_EQ(client->Connect(), 0);
    }
    void Pass(double hours) {
        Clock::SetUtcNow(now = now.AddSeconds(hours * 3600));
        backend->Update();
    }
    const StoredPlayer& Kept() { return *backend->Game().Players().Find(client->id); }
    QuestLineModel Line(std::string_view name) {
        return Kept().Section<QuestLineModel>(QuestLinePlace::Find(name)->entity);
    }
    /// Returns the quest of a line that counts something.
    std::shared_ptr<Quest> Find(std::string_view name, QuestActionID action, AchievementID goal = {}) {
        for (const auto& quest : Line(name).quests) {
            const auto& record = *GameConfigManager::ConfigQuest->GetConfigById(quest->Id());
            if (record.Action == action && record.AchievementID == goal) return quest;
        }
        throw std::runtime_error("the test needs another quest, because " + std::string(name) +
                                 " no longer has this one");
    }
    int Done(std::string_view name, QuestActionID action) { return Find(name, action)->Done(); }
    int Goal(AchievementID goal) { return Find("progress", QuestActionID::Achievement, goal)->Done(); }
    int Claim(std::string_view line, int quest) {
        return client->ErrorOf(QuestClaimRewardRequest{.lineName = line, .questId = quest});
    }
    int OpenChest(int chest) {
        return client->ErrorOf(QuestOpenChestRequest{.lineName = "daily", .chestIndex = chest});
    }
    void WinAStage() {
        EXPECT_EQ(client->ErrorOf(CampaignStageBeginRequest{.playerStage = Kept().Statistic("stage")}), 0);
        EXPECT_EQ(client->ErrorOf(CampaignStageCompletedRequest{.result = BattleResult::WIN}), 0);
    }
    void Do(ActionName action, int times = 1) {
        client->Change([&](StoredPlayer& player) { player.CountAction(action, times); });
    }
};

TEST_F(QuestsTest, TheServerCountsWhatEachQuestAsksFor) {
    for (const ConfigQuestRecord* quest : GameConfigManager::ConfigQuest->Records())
        EXPECT_TRUE(CanBeDone(*quest)) << quest->id << ", " << quest->name;
}

TEST_F(QuestsTest, ADeedCountsOnceOnTheDayItEnds) {
    using Action = QuestActionID;
    WinAStage();
    EXPECT_EQ(client->ErrorOf(CampaignStageCompletedRequest{.result = BattleResult::WIN}), 0) << "the same";
    EXPECT_EQ(Done("daily", Action::StartCampaign), 1);
    EXPECT_EQ(Done("weekly", Action::StartCampaign), 1);
    EXPECT_EQ(Done("bootcamp_1", Action::StartCampaign), 1);
    EXPECT_EQ(Done("bootcamp_2", Action::StartCampaign), 0) << "not open yet";
    EXPECT_EQ(Goal(AchievementID::CompleteStage), 101) << "the last one won";

    EXPECT_EQ(client->ErrorOf(CampaignStageBeginRequest{.playerStage = 102}), 0);
    Pass(1);  // a new day, and a new week
    EXPECT_EQ(client->ErrorOf(CampaignStageCompletedRequest{.result = BattleResult::LOSE}), 0);
    EXPECT_EQ(Done("daily", Action::StartCampaign), 1);
    EXPECT_EQ(Done("weekly", Action::StartCampaign), 1);
    EXPECT_EQ(Done("bootcamp_1", Action::StartCampaign), 2);
    EXPECT_EQ(Goal(AchievementID::CompleteStage), 101);
    EXPECT_EQ(Line("daily").expiredAt, DateTime::Of(2030, 5, 7));
    EXPECT_EQ(Line("weekly").expiredAt, DateTime::Of(2030, 5, 13));
}

TEST_F(QuestsTest, PointsOpenEachChestOnce) {
    const int hero = Find("daily", QuestActionID::LevelUpHero)->Id();
    const int chest = Find("daily", QuestActionID::CollectAfkReward)->Id();
    EXPECT_EQ(Claim("daily", hero), Error::QUEST_NOT_FINISHED_YET);
    Do("LEVEL_UP_HERO", 7);
    Do("COLLECT_AFK", 2);
    EXPECT_EQ(OpenChest(0), Error::QUEST_NOT_FINISHED_YET);
    EXPECT_EQ(Claim("daily", hero), 0);
    EXPECT_EQ(Claim("daily", hero), Error::QUEST_CLAIMED);
    EXPECT_EQ(Claim("weekly", hero), Error::QUEST_NOT_EXIST);
    EXPECT_EQ(Claim("daily", chest), 0);
    const int gems = client->known.Currency.Get("GE");
    EXPECT_EQ(OpenChest(0), 0);
    EXPECT_GT(client->known.Currency.Get("GE"), gems);
    EXPECT_EQ(OpenChest(0), Error::QUEST_CLAIMED);
    EXPECT_EQ(OpenChest(99), Error::QUEST_NOT_EXIST_CHESS);
    EXPECT_EQ(Claim("yearly", hero), Error::QUEST_LINE_NOT_EXIST);
}

TEST_F(QuestsTest, QuestsThatCannotBeDoneAnyMoreAreCompleted) {
    using enum QuestActionID;
    const auto reach = [&](StatisticName statistic, int value) {
        client->Change([&](StoredPlayer& player) { player.statistics[statistic] = value; });
        Pass(0.1);
    };
    const int last = GameConfigManager::configCampaignChapter->GetLastCampaign()->id;
    reach("stage", last);
    EXPECT_EQ(Done("weekly", StartCampaign), 0) << "one is left";
    reach("stage", last + 1);
    EXPECT_EQ(Claim("weekly", Find("weekly", StartCampaign)->Id()), 0);
    reach("towerLevel", 999);
    reach("towerLevelBeast", 999);
    EXPECT_EQ(Done("daily", StartTownMadness), 0) << "on Sundays the towers of all races are open";

    Pass(1);
    EXPECT_EQ(Claim("weekly", Find("weekly", StartCampaign)->Id()), 0) << "of the next week";
    EXPECT_EQ(Claim("daily", Find("daily", StartTownMadness)->Id()), 0) << "Monday's is won";
    EXPECT_EQ(Done("weekly", StartTownMadness), 1) << "the others open later in the week";
    EXPECT_EQ(Done("daily", LevelUpHero), 0);
    client->Change([](StoredPlayer& player) {  // no hero has ascended far enough for more levels
        player.SetSection(ShopResonate{.slotData = kEmpty, .strengthBlessing = 1});
    });
    Pass(0.1);
    EXPECT_EQ(Claim("daily", Find("daily", LevelUpHero)->Id()), 0);

    Pass(24);
    reach("towerLevelElf", 999);
    EXPECT_EQ(Done("daily", StartTownMadness), 0) << "whoever wins Tuesday's on Tuesday fights there";
}

TEST_F(QuestsTest, AGoalGivesWayToTheNextAndItsCountStays) {
    client->Change(
        [](StoredPlayer& player) { player.statistics["stage"] = 111; });  // where gear can be enhanced
    Do("ENHANCE_GEAR", 4);
    const auto first = Find("progress", QuestActionID::Achievement, AchievementID::EnhanceGear);
    const int gold = client->known.Currency.Get("GO");
    EXPECT_EQ(Claim("progress", first->Id()), 0);
    EXPECT_GT(client->known.Currency.Get("GO"), gold);
    EXPECT_EQ(Claim("progress", first->Id()), Error::QUEST_NOT_EXIST);
    const auto next = Find("progress", QuestActionID::Achievement, AchievementID::EnhanceGear);
    EXPECT_EQ(next->Id(), first->Id() + 1);
    EXPECT_EQ(next->Done(), 4);

    const int goals = Line("progress").quests.Count();
    client->Change([&](StoredPlayer& player) {  // the chain has ended here until today
        player.Edit<QuestLineModel>(SyncEntityName::PROGRESS_QUEST,
                                    [&](auto& line) { line.GetQuest(next->Id())->SetClaimed(true); });
    });
    Pass(24);
    EXPECT_EQ(Line("progress").quests.Count(), goals) << "a day brings no chain twice";
    const auto added = Find("progress", QuestActionID::Achievement, AchievementID::EnhanceGear);
    EXPECT_EQ(added->Id(), next->Id() + 1);
    EXPECT_EQ(added->Done(), 4);
}

TEST_F(QuestsTest, GoalsFollowTheRecord) {
    client->Change([](StoredPlayer& player) {
        player.statistics["stage"] = 113;  // behind the last battle of the chapter
        player.statistics["towerLevel"] = 12;
        player.SetSection(ShopResonate{.slotData = kEmpty, .strengthBlessing = 1, .levelStrengthen = 35});
    });
    EXPECT_EQ(Goal(AchievementID::MaxHeroLevel), 243) << "by the blessing";
    EXPECT_EQ(Goal(AchievementID::CompleteStage), 112);
    EXPECT_EQ(Goal(AchievementID::CompleteChapter), 1);
    EXPECT_EQ(Goal(AchievementID::MaxMadnessTowerFloor), 12);

    const auto go = [&](int floor, int node) {
        client->Change([&](StoredPlayer& player) {
            auto done = std::make_shared<PFDungeonNode>();
            done->node = node;
            player.SetSection(DungeonMode{.sessionTime = DateTime::Of(2030, 5, 8),
                                          .currentNode = node ? done : nullptr,
                                          .floor = floor});
        });
    };
    go(0, 9);
    EXPECT_EQ(Goal(AchievementID::FirstFloorOfChallenger), 0);
    go(0, 10);
    go(1, 0);
    go(1, 10);
    EXPECT_EQ(Goal(AchievementID::FirstFloorOfChallenger), 1);
    EXPECT_EQ(Goal(AchievementID::SecondFloorOfChallenger), 1);
    EXPECT_EQ(Goal(AchievementID::ThirdFloorOfChallenger), 0);
}

TEST_F(QuestsTest, TheBootCampEndsAfterAWeek) {
    Do("COLLECT_AFK");
    Do("LEVEL_UP_HERO", 5);
    const int quest = Find("bootcamp_1", QuestActionID::CollectAfkReward)->Id();
    const int other = Find("bootcamp_1", QuestActionID::LevelUpHero)->Id();
    EXPECT_EQ(Claim("bootcamp_1", quest), 0);
    Pass(7 * 24 + 1);
    EXPECT_EQ(Claim("bootcamp_1", other), Error::QUEST_LINE_NOT_EXIST);

    Pass(24);
    const auto mails = Kept().Section<UndefinedMails>().Mails;
    ASSERT_EQ(std::ranges::count(mails, "UI_BOOT_CAMP", [](const auto& mail) { return mail->Name; }), 1);
    EXPECT_EQ(FindBy(mails, &GiftPack::Name, "UI_BOOT_CAMP")->GetPrimitiveInt("GO"), 50'000)
        << "what was not claimed";
}

}  // namespace talvenor::backend
