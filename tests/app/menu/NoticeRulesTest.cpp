#include "app/menu/NoticeRules.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "items/ItemSignals.h"
#include "model/battle/BattleLogs.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/data/PlayerSignals.h"
#include "model/data/SyncEntityName.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/modes/BountyHunter.h"
#include "model/modes/BountyQuest.h"
#include "model/modes/DungeonMode.h"
#include "model/modes/IdleTime.h"
#include "model/modes/MatrixMode.h"
#include "model/pvp/HallOfFame.h"
#include "model/social/PrivateMail.h"
#include "net/NetSignals.h"
#include "support/EngineTest.h"
#include "ui/reddot/BaseNotificationComponent.h"
#include "ui/reddot/UINotificationManager.h"

namespace talvenor {

struct NoticeRulesTest : EngineTest {
    std::shared_ptr<ClientDataPlayer> player = std::make_shared<ClientDataPlayer>("me");

    NoticeRulesTest() {
        GameConfigManager::LoadAll();
        SetPlayerMe(player);
    }
    ItemRef Give(const char* id, const char* itemClass, int count = 1) {
        const auto item = std::make_shared<ItemInstance>(
            ItemInstance{.ItemInstanceId = id, .ItemId = id, .ItemClass = itemClass, .RemainingUses = count});
        player->Inventory.Set(item);
        return item;
    }
    void Take(const char* id) { player->Inventory.Revoke(List<Text>{id}); }
    void Push(int entity, const char* json) { player->Sync({.JsonEntities = {{entity, json}}}); }
    bool Waits(NoticeType area) const { return IsNoticeable(area, *player); }
};

TEST_F(NoticeRulesTest, ItemsThatCanBeUsedNowWaitInTheBag) {
    const struct {
        const char *id, *itemClass;
        int count;
        bool waits;
    } cases[] = {{"RARE_SOULSTONE", "Consumable", 59, false},
                 {"RARE_SOULSTONE", "Consumable", 60, true},
                 {"CHEST_FORTUNE", "Consumable", 1, true},
                 {"GOLD_2_HOURS", "Consumable", 9, false},
                 {"chest", "ItemChoiceChest", 1, true}};
    for (const auto& each : cases) {
        Give(each.id, each.itemClass, each.count);
        EXPECT_EQ(Waits(NoticeType::BAG), each.waits) << each.count << " " << each.id;
        Take(each.id);
    }
}

TEST_F(NoticeRulesTest, OnlyMailsWithGiftsRaiseTheGiftNotice) {
    List<std::shared_ptr<PlayerNews>>& news = PFDataManager::Instance().newsRead;
    news.push_back(std::make_shared<PlayerNews>(PlayerNews{.timeStamp = UtcTime::Now()}));
    EXPECT_TRUE(Waits(NoticeType::MAIL));
    EXPECT_FALSE(Waits(NoticeType::GIFT_MAIL));
    Give("gift", "GiftBox");
    EXPECT_TRUE(Waits(NoticeType::GIFT_MAIL));
    news.clear();
}

TEST_F(NoticeRulesTest, ExpiredMailsRaiseNoNotice) {
    auto& letters = PFDataManager::Instance().inboxes;
    const auto letter = std::make_shared<PrivateMail>(PrivateMail{.timeStamp = UtcTime::Now().AddDays(-6)});
    letters = {letter};
    EXPECT_TRUE(Waits(NoticeType::MAIL));
    letter->timeStamp = UtcTime::Now().AddDays(-7);
    EXPECT_FALSE(Waits(NoticeType::MAIL));
    letters = kEmpty;
}

TEST_F(NoticeRulesTest, ScrollsWaitInTheStoreOnceItIsOpen) {
    for (const char* scroll : {"HERO_SCROLL_COMMON", "HERO_SCROLL_SPECIAL"}) {
        Give(scroll, "Consumable");
        player->Statistic.Stage = 101;
        EXPECT_FALSE(Waits(NoticeType::STORE)) << scroll;
        player->Statistic.Stage = 9999;
        EXPECT_TRUE(Waits(NoticeType::STORE)) << scroll;
        Take(scroll);
    }
    Give("GRAND_SCROLL", "Consumable");
    player->Statistic.Stage = 101;
    EXPECT_TRUE(Waits(NoticeType::STORE));
}

TEST_F(NoticeRulesTest, HeroesWaitWithShardsAndWithTheirStory) {
    const auto& heroes = *GameConfigManager::configHero;
    const auto first = [&](std::string_view rarity) {
        for (const ConfigHeroRecord* hero : heroes.Records())
            if (hero->rarity == rarity) return hero;
        return static_cast<const ConfigHeroRecord*>(nullptr);
    };
    Give(first("Common")->catalogId.c_str(), "Hero");
    EXPECT_FALSE(Waits(NoticeType::HEROES)) << "nobody tells the story of a common hero";
    const ConfigHeroRecord& rare = *first("Rare");
    const ItemRef hero = Give(rare.catalogId.c_str(), "Hero");
    EXPECT_TRUE(Waits(NoticeType::HEROES));
    PFHero::SetGotStoryReward(*hero, true);
    EXPECT_FALSE(Waits(NoticeType::HEROES));
    const std::string shard = rare.GetHeroShardId();
    Give(shard.c_str(), "HeroShard", 9999);
    EXPECT_TRUE(Waits(NoticeType::HEROES));
    EXPECT_TRUE(Waits(NoticeType::HEROES_TAB));
    PFHero::SetTier(*hero, 5);
    PFHero::SetDivision(*hero, 4);
    EXPECT_FALSE(Waits(NoticeType::HEROES)) << "he can't rise any more";
}

TEST_F(NoticeRulesTest, QuestsWaitWhenTheyAreDoneAndChestsWhenTheirPointsAreThere) {
    const struct {
        const char* line;
        bool waits;
    } cases[] = {{R"({"q":[[1,2,0,0]],"m":19})", false},
                 {R"({"q":[[1,3,0,0]],"m":0})", true},
                 {R"({"q":[[1,3,1,0]],"m":0})", false},
                 {R"({"q":[],"m":20})", true},
                 {R"({"q":[],"m":20,"o":[0]})", false}};
    for (const auto& each : cases) {
        Push(SyncEntityName::DAILY_QUEST, each.line);
        EXPECT_EQ(Waits(NoticeType::QUEST), each.waits) << each.line;
    }
}

TEST_F(NoticeRulesTest, QuestsOfTheBootCampWaitAmongTheEvents) {
    player->Data.KeyActivity.bootCampInfo =
        std::make_shared<BootCampInfo>(BootCampInfo{.expiredBootCampAt = UtcTime::Now().AddDays(7)});
    Push(SyncEntityName::BOOT_CAMP_1, R"({"q":[[22,1,0,0]]})");
    EXPECT_TRUE(Waits(NoticeType::BOOT_CAMP));
    EXPECT_TRUE(Waits(NoticeType::EVENT));
    EXPECT_FALSE(Waits(NoticeType::QUEST)) << "they aren't in that list";
}

/// Each area has something new, then the player looks at it or isn't that far yet.
TEST_F(NoticeRulesTest, AnAreaWaitsOnlyForWhatThePlayerCanUse) {
    auto& data = player->Data;
    player->Statistic.Stage = 305;
    const auto expect = [&](NoticeType area, const char* what, const std::function<void(bool)>& set) {
        for (const bool isNew : {true, false, true}) {
            set(isNew);
            EXPECT_EQ(Waits(area), isNew) << what;
        }
    };
    data.KeyReward.FastReward = std::make_shared<FastReward>();
    expect(NoticeType::FAST_REWARD, "the free one",
           [&](bool isNew) { data.KeyReward.FastReward->CurrentIndex = !isNew; });
    expect(NoticeType::FAST_REWARD, "locked",
           [&](bool isNew) { player->Statistic.Stage = isNew ? 305 : 102; });
    data.KeyGameMode.DungeonMode = std::make_shared<DungeonMode>();
    data.KeyGameMode.DungeonMode->nextNode = std::make_shared<PFDungeonNode>();
    expect(NoticeType::FORTRESS, "a new dungeon",
           [&](bool isNew) { data.KeyGameMode.DungeonMode->nextNode->node = isNew ? 1 : 2; });
    data.KeyGameMode.DungeonMode = nullptr;
    data.KeyBattleLog.arena = std::make_shared<ArenaLog>();
    const auto fight = std::make_shared<PFBattleLogInfo>(PFBattleLogInfo{.time = UtcTime::CurrentSeconds()});
    data.KeyBattleLog.arena->battleLog.push_back(fight);
    expect(NoticeType::FORTRESS, "a defeat in the arena", [&](bool isNew) { fight->isPlayerWin = !isNew; });
    fight->isPlayerWin = true;
    data.KeyActivity.bounty = std::make_shared<BountyHunter>();
    data.KeyActivity.bounty->Init();
    const auto quest = std::make_shared<BountyQuest>(BountyQuest{.dispatch = 1});
    data.KeyActivity.bounty->normalQuests.push_back(quest);
    expect(NoticeType::FORTRESS, "a hero who is back",
           [&](bool isNew) { quest->claimAt = UtcTime::Now().AddSeconds(isNew ? -1 : 999); });
    player->Statistic.Stage = 405;
    expect(NoticeType::COMMANDER, "enough for a place in the resonance",
           [&](bool isNew) { player->Currency.BlessingEssence = isNew ? 999'999 : 0; });
    data.KeyMatrix.matrix = std::make_shared<MatrixMode>();
    expect(NoticeType::MATRIX, "a stage of the matrix",
           [&](bool isNew) { data.KeyMatrix.matrix->notifiedStages = isNew ? List<int>{} : List<int>{1}; });
    expect(NoticeType::VIP, "a gift for a VIP level", [&](bool isNew) {
        player->Statistic.VipLevel = 1;
        player->Statistic.VipReward = isNew ? 0 : 2;
    });
}

TEST(HallOfFame, AStageOfTheCampaignMustHaveBeenPassed) {
    const auto& campaign = *HallOfFameBoard::Of(LeaderboardType::CAMPAIGN);
    const auto& tower = *HallOfFameBoard::Of(LeaderboardType::TOWER);
    EXPECT_FALSE(campaign.IsReached(300, 300));
    EXPECT_TRUE(campaign.IsReached(300, 301));
    EXPECT_TRUE(tower.IsReached(300, 300));
}

TEST_F(NoticeRulesTest, ADotFollowsWhatTheGameTells) {
    const Ref<SceneObject> screen = SceneObject::Create("screen");
    const Ref<SceneObject> dot = SceneObject::Create("dot", screen);
    dot->Add<BaseNotificationComponent>().typeNoti = NoticeType::BAG;
    dot->SetActive(false);
    Give("CHEST_FORTUNE", "Consumable");
    UINotificationManager::AddChildsNotiComponent(screen);
    EXPECT_TRUE(dot->IsActive()) << "it is checked when it comes";
    Take("CHEST_FORTUNE");
    Messages::Send(MessageType::OnUsedItemConsumable);
    EXPECT_FALSE(dot->IsActive());
    Give("CHEST_FORTUNE", "Consumable");
    Messages::Send(MessageType::OnQuestChange);
    EXPECT_FALSE(dot->IsActive()) << "that isn't about the bag";
    Messages::Send(MessageType::OnReceiveSyncDataMessage, {});
    EXPECT_TRUE(dot->IsActive()) << "the server has changed something: it may be about anything";
    Take("CHEST_FORTUNE");
    Messages::Send(MessageType::OnReLoginSuccessful);
    EXPECT_FALSE(dot->IsActive());
    Destroy(screen);
    Loop::Frame(0.02);
    Messages::Send(MessageType::OnUsedItemConsumable);  // the dot is gone, and must not be updated
}

}  // namespace talvenor
