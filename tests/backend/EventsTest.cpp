#include <algorithm>
#include <set>

#include "TestClient.h"
#include "data/Me.h"
#include "engine/time/Clock.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigEventLogin.h"
#include "model/config/ConfigLostTreasure.h"
#include "model/config/GameConfigManager.h"
#include "model/data/SyncEntityName.h"
#include "model/events/EventLoginType.h"
#include "model/events/GameEventType.h"
#include "model/events/ItemEvents.h"
#include "model/events/LoginRewards.h"
#include "model/events/RiseOfEmpire.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/EventMessages.h"
#include "model/net/messages/HeroMessages.h"
#include "model/net/messages/LoginRewardMessages.h"
#include "model/social/GiftMails.h"

namespace talvenor::backend {
namespace {

using Entity = SyncEntityName;

struct EventsTest : BackendTest {
    DateTime now = DateTime::Of(2030, 5, 6, 12);
    std::unique_ptr<TestClient> client;

    EventsTest() {
        Pass(0);
        client = std::make_unique<TestClient>(*this);
        client->Connect();
        client->Change([](StoredPlayer& player) { player.statistics["stage"] = 605; });
    }

    void Pass(int days) {
        Clock::SetUtcNow(now = now.AddDays(days));
        backend->Update();
    }
    void Await(GameEventType event) {
        while (!ConfigEvent::IsEventActive(event)) Pass(7);
        client->Change([](StoredPlayer&) {});
    }
    StoredPlayer& Me() { return *backend->Game().Players().Find(client->id); }
    int Count(const char* item) {
        const ItemInstance* stack = Me().FindItem(item);
        return stack ? stack->FindRemainQuantity() : 0;
    }
    void Own(const char* item, int count) {
        client->Change([&](StoredPlayer& player) { player.AddItem(item, count); });
    }
    template <class Question>
    int ErrorOf(Question question) {
        return client->ErrorOf(question);
    }
    template <class Record>
    Record Of(int entity) {
        return Me().Section<Record>(entity);
    }
};

TEST_F(EventsTest, OffersAreTradedUntilTheyOrTheItemsAreUsedUp) {
    Await(GameEventType::Treasure_Hunter);
    Own("DUNGEON_TREASURE", 450);
    const auto offer = [](int id, int times, GameEventType event = GameEventType::Treasure_Hunter) {
        return EventExchangeItemRequest{.eventType = event, .confId = id, .quantity = times};
    };
    const auto scroll = offer(1, 1);  // up to 20 times, for 20 treasures each
    const int scrolls = Count("HERO_SCROLL_COMMON"), gems = Me().currencies["GE"];
    EventExchangeItemRequest many = scroll;
    many.quantity = 19;
    EXPECT_EQ(client->Ask(many).giftPack->Items[0], "HERO_SCROLL_COMMON");
    EXPECT_EQ(ErrorOf(many), Error::EVENT_EXCHANGE_LIMIT);
    EXPECT_EQ(ErrorOf(scroll), 0);
    EXPECT_EQ(ErrorOf(scroll), Error::EVENT_EXCHANGE_LIMIT);
    EXPECT_EQ(Count("HERO_SCROLL_COMMON"), scrolls + 20);
    EXPECT_EQ(Count("DUNGEON_TREASURE"), 50);
    EXPECT_EQ(ErrorOf(offer(3, 1)), 0);  // 100 gems for 40 treasures
    EXPECT_EQ(Me().currencies["GE"], gems + 100);
    EXPECT_EQ(ErrorOf(offer(3, 1)), Error::EVENT_EXCHANGE_NOT_ENOUGH_ITEM);
    EXPECT_EQ(ErrorOf(offer(3, -1)), Error::WRONG_REQUEST);
    EXPECT_EQ(ErrorOf(offer(1, 1, GameEventType::Matrix)), Error::EVENT_WRONG_TYPE);

    // The collector counts all treasures that were found, also those that were spent.
    EXPECT_EQ(Of<EventTreasureHunter>(Entity::EVENT_TREASURE_HUNTER).itemAccumulate, 450);
    const auto chest = [](int id) {
        return EventCollectorClaimChestRequest{.eventType = GameEventType::Treasure_Hunter, .confId = id};
    };
    EXPECT_EQ(ErrorOf(chest(8)), 0);
    EXPECT_EQ(ErrorOf(chest(8)), Error::EVENT_COLLECTOR_CLAIMED_CHEST);
    EXPECT_EQ(ErrorOf(chest(10)), Error::EVENT_COLLECTOR_CONDITION_FAILED);
}

TEST_F(EventsTest, AnOwnedSkinCannotBeExchangedAgain) {
    Await(GameEventType::Lunar);
    Own("GOLD_INGOT", 1500);
    const EventExchangeItemRequest skin{.eventType = GameEventType::Lunar, .confId = 3, .quantity = 1};
    EXPECT_EQ(ErrorOf(skin), 0);
    Pass(7);
    Await(GameEventType::Lunar);
    EXPECT_EQ(ErrorOf(skin), Error::EVENT_EXCHANGE_LIMIT);
    EXPECT_EQ(Count("GOLD_INGOT"), 750);
}

TEST_F(EventsTest, TheRecordBeginsAnewWithEachWindow) {
    Await(GameEventType::Lunar);
    EXPECT_EQ(ErrorOf(LunarEventMarkAsSeenDailyRequest{.SeenDaily = true}), 0);
    EXPECT_TRUE(Of<EventLunar>(Entity::EVENT_LUNAR).flagSeenDaily);
    Pass(1);
    client->Change([](StoredPlayer&) {});
    EXPECT_FALSE(Of<EventLunar>(Entity::EVENT_LUNAR).flagSeenDaily) << "another day";

    Await(GameEventType::FortuneWheel);
    const auto hasSeenNaga = [&] { return Of<EventFortuneWheel>(Entity::EVENT_FORTUNE_WHEEL).seenBossDaily; };
    EXPECT_EQ(ErrorOf(MarkAsSeenFortuneWheelRequest{.seenBossDaily = true}), 0);
    EXPECT_TRUE(hasSeenNaga());
    Pass(1);
    client->Change([](StoredPlayer&) {});
    EXPECT_FALSE(hasSeenNaga()) << "another day";

    Await(GameEventType::Treasure_Hunter);
    Own("DUNGEON_TREASURE", 100);
    const auto hunter = [&] { return Of<EventTreasureHunter>(Entity::EVENT_TREASURE_HUNTER); };
    EXPECT_EQ(hunter().endEventTrigger, 1);
    EXPECT_EQ(hunter().itemAccumulate, 100);
    Pass(7);
    Await(GameEventType::Treasure_Hunter);
    EXPECT_EQ(hunter().itemAccumulate, 0);
    EXPECT_EQ(Count("DUNGEON_TREASURE"), 100) << "for the next time";
}

TEST_F(EventsTest, AFloorIsSearchedToItsEnd) {
    Await(GameEventType::Collect_Key);
    const auto play = [&](EvtCollectKeyRequestAction act, int brick = -1, const char* item = "",
                          bool keep = false) {
        return client->Ask(EventCollectKeyRequest{.eventType = GameEventType::Collect_Key,
                                                  .act = act,
                                                  .brickIndex = brick,
                                                  .itemDesireSelected = item,
                                                  .useDefault = keep});
    };
    const auto tower = [&] { return Of<EventCollectKey>(Entity::EVENT_COLLECT_KEY); };
    using enum EvtCollectKeyRequestAction;
    EXPECT_EQ(play(INIT).Header.Error, Error::EVENT_COLLECT_KEY_DESIRE_ITEM_EMPTY);
    EXPECT_EQ(play(SELECT_REWARD, -1, "HERO_LEGENDARY_CARD").Header.Error,
              Error::EVENT_COLLECT_KEY_SELECT_ITEM_INVALID);
    EXPECT_EQ(play(SELECT_REWARD, -1, "GE", true).Header.Error, 0);
    EXPECT_EQ(play(USE_KEY, 0).Header.Error, Error::EVENT_COLLECT_KEY_NOT_BEGIN);
    EXPECT_EQ(play(INIT).Header.Error, 0);
    EXPECT_EQ(play(USE_KEY, 0).Header.Error, Error::EVENT_COLLECT_KEY_ITEM_NOT_FOUND) << "no key";
    Own("EVENT_COLLECT_KEY", 36 * 11);

    const auto first = play(USE_KEY, 7);
    EXPECT_EQ(first.Header.Error, 0);
    EXPECT_EQ(tower().listBrickUnlocked.Get(7), first.rewardId);
    EXPECT_NE(play(USE_KEY, 7).Header.Error, 0) << "it is open";
    const auto rest = play(AUTO_SEARCH);
    EXPECT_EQ(rest.listRewardsAutoSearch.Count(), 35);
    int before = -1;
    for (const auto& [brick, reward] : rest.listRewardsAutoSearch)
        EXPECT_GT(brick, std::exchange(before, brick));
    EXPECT_EQ(Count("EVENT_COLLECT_KEY"), 36 * 10);
    EXPECT_EQ(tower().TimesRewarded(105), 1) << "the only thing that counts";
    EXPECT_EQ(tower().listRewarded.Count(), 1);

    // The chosen reward is kept from floor to floor, but has to be chosen anew for each tenth floor and after
    // it.
    for (int floor = 2; floor <= 9; ++floor) {
        EXPECT_EQ(play(MOVE_NEXT_FLOOR).Header.Error, 0);
        if (tower().itemDesire.empty()) {  // used up after five times
            EXPECT_EQ(floor, 6);
            EXPECT_EQ(play(SELECT_REWARD, -1, "GE", true).Header.Error,
                      Error::EVENT_COLLECT_KEY_MAX_ITEM_SELECTED);
            play(SELECT_REWARD, -1, "EPIC_SOULSTONE", true);
            play(INIT);
        }
        EXPECT_EQ(tower().floor, floor);
        EXPECT_EQ(play(MOVE_NEXT_FLOOR).Header.Error, Error::EVENT_COLLECT_KEY_DESIRE_ITEM_NOT_CLAIMED);
        EXPECT_EQ(play(AUTO_SEARCH).listRewardsAutoSearch.Count(), 36);
    }
    play(MOVE_NEXT_FLOOR);
    EXPECT_TRUE(tower().IsUltimateFloor());
    EXPECT_EQ(tower().itemDesire, "");
    EXPECT_EQ(play(SELECT_REWARD, -1, "HERO_LEGENDARY_CARD", true).Header.Error, 0);
    play(INIT);
    play(AUTO_SEARCH);
    EXPECT_EQ(tower().TimesRewarded(109), 1);
    play(MOVE_NEXT_FLOOR);
    EXPECT_EQ(tower().floor, 11);
    EXPECT_EQ(tower().itemDesire, "");
    EXPECT_EQ(tower().hasBegun, 0);

    play(SELECT_REWARD, -1, "EPIC_SOULSTONE", true);
    play(INIT);
    play(USE_KEY, 0);
    EXPECT_EQ(tower().listBrickUnlocked.Count(), 1);
    Pass(7);
    Await(GameEventType::Collect_Key);
    EXPECT_EQ(tower().floor, 1) << "the next time, everything begins anew";
    EXPECT_EQ(tower().itemDesire, "");
    EXPECT_EQ(tower().hasBegun, 0);
    EXPECT_TRUE(tower().listBrickUnlocked.empty());
    EXPECT_TRUE(tower().listRewarded.empty());
}

TEST_F(EventsTest, TheWheelTakesTicketsAndFillsChests) {
    Await(GameEventType::FortuneWheel);
    Own("FORTUNE_WHEEL_TICKET", 22);
    const auto spun = client->Ask(ClaimFortuneWheelRewardRequest{.numSpin = 5});
    EXPECT_EQ(spun.listItemIdxReceived.Count(), 5);
    EXPECT_EQ(Of<EventFortuneWheel>(Entity::EVENT_FORTUNE_WHEEL).progressPoint, 5);
    EXPECT_EQ(ErrorOf(ClaimFortuneWheelChestRequest{.chestId = 1}), Error::FORTUNE_WHEEL_NOT_ENOUGH_PROGRESS);
    EXPECT_EQ(ErrorOf(ClaimFortuneWheelRewardRequest{.numSpin = -5}), Error::WRONG_REQUEST);
    for (int i = 0; i < 3; ++i) EXPECT_EQ(ErrorOf(ClaimFortuneWheelRewardRequest{.numSpin = 5}), 0);
    EXPECT_EQ(ErrorOf(ClaimFortuneWheelRewardRequest{.numSpin = 5}), Error::ITEM_NOT_ENOUGH_QUANTITY);
    EXPECT_EQ(ErrorOf(ClaimFortuneWheelChestRequest{.chestId = 1}), 0);
    EXPECT_EQ(ErrorOf(ClaimFortuneWheelChestRequest{.chestId = 1}),
              Error::FORTUNE_WHEEL_ALREADY_CLAIMED_CHEST);
}

TEST_F(EventsTest, ALineOfTheTreasureIsWorthAChest) {
    Await(GameEventType::The_Lost_Treasure);
    using Collect = EventCollectLostTreasureRequest;
    const auto collect = [&](int kind, int place) {
        return ErrorOf(Collect{.idx = place, .typeReward = kind});
    };
    EXPECT_EQ(collect(Collect::COLLECT_QUEST_SLOT, 4), Error::EVENT_LOST_TREASURE_PROGRESS_INVALID);
    client->Change([](StoredPlayer& player) {
        for (const auto* slot : GameConfigManager::ConfigLostTreasure->Records())
            player.CountAction(ActionName::Of(slot->keyQuest), slot->valueRequired);
    });
    for (int slot : {4, 5, 6}) EXPECT_EQ(collect(Collect::COLLECT_QUEST_SLOT, slot), 0);
    EXPECT_EQ(collect(Collect::COLLECT_QUEST_SLOT, 4), Error::EVENT_LOST_TREASURE_CLAIMED_REWARD_ALREADY);
    EXPECT_EQ(collect(Collect::COLLECT_HORIZONTAL, 1), Error::EVENT_LOST_TREASURE_PROGRESS_INVALID);
    EXPECT_EQ(collect(Collect::COLLECT_HORIZONTAL, 2), 0);
    EXPECT_EQ(collect(Collect::COLLECT_VERTICAL, 1), Error::EVENT_LOST_TREASURE_PROGRESS_INVALID);
    for (int slot : {1, 7, 10, 13}) EXPECT_EQ(collect(Collect::COLLECT_QUEST_SLOT, slot), 0);
    EXPECT_EQ(collect(Collect::COLLECT_VERTICAL, 1), 0);
    EXPECT_EQ(collect(Collect::COLLECT_FINAL, 1), Error::EVENT_LOST_TREASURE_PROGRESS_INVALID);
    for (int slot : {2, 3, 8, 9, 11, 12, 14, 15}) EXPECT_EQ(collect(Collect::COLLECT_QUEST_SLOT, slot), 0);
    EXPECT_EQ(collect(Collect::COLLECT_FINAL, 1), 0);
    EXPECT_NE(collect(Collect::COLLECT_FINAL, 1), 0);

    client->Change([](StoredPlayer& player) { player.statistics["stage"] = 9999; });
    Pass(28);
    EXPECT_EQ(collect(Collect::COLLECT_QUEST_SLOT, 3), 0)
        << "of whoever has won all stages no fights are asked";
    EXPECT_NE(collect(Collect::COLLECT_QUEST_SLOT, 4), 0);
}

TEST_F(EventsTest, UnclaimedRewardsAreMailedAfterAnEvent) {
    const auto mail = [&](std::string_view name) {
        std::shared_ptr<GiftPack> found;
        for (const auto& one : Me().Section<UndefinedMails>().Mails)
            if (one->Name == name) EXPECT_FALSE(std::exchange(found, one)) << "twice";
        return found ? *found : GiftPack();
    };
    Await(GameEventType::Treasure_Hunter);  // in the same week as the lost treasure
    Own("DUNGEON_TREASURE", 30);
    client->Change([](StoredPlayer& player) {
        for (const auto* slot : GameConfigManager::ConfigLostTreasure->Records())
            player.CountAction(ActionName::Of(slot->keyQuest), slot->valueRequired);
    });
    EXPECT_EQ(
        ErrorOf(EventCollectorClaimChestRequest{.eventType = GameEventType::Treasure_Hunter, .confId = 1}),
        0);
    EXPECT_EQ(ErrorOf(EventCollectLostTreasureRequest{
                  .idx = 4, .typeReward = EventCollectLostTreasureRequest::COLLECT_QUEST_SLOT}),
              0);
    EXPECT_TRUE(mail("UI_COLLECTOR").IsEmpty());
    Pass(7);
    client->Change([](StoredPlayer&) {});
    EXPECT_EQ(mail("UI_COLLECTOR").GetPrimitiveInt("GE"), 100) << "the second chest";
    EXPECT_EQ(mail("UI_HUB_LOST_TREASURE").GetPrimitiveInt("GE"), 540 - 28) << "all slots but the fourth";
    EXPECT_TRUE(mail("UI_HUB_LOST_TREASURE").Items.Contains("HERO_LEGENDARY_CARD"));

    Await(GameEventType::FortuneWheel);
    Own("FORTUNE_WHEEL_TICKET", 20);
    for (int i = 0; i < 4; ++i) EXPECT_EQ(ErrorOf(ClaimFortuneWheelRewardRequest{.numSpin = 5}), 0);
    Pass(7);
    client->Change([](StoredPlayer&) {});
    EXPECT_FALSE(mail("UI_HUB_FORTUNE_WHEEL").IsEmpty());
}

TEST_F(EventsTest, HeroesRaiseTheEmpire) {
    Pass(1);
    EXPECT_EQ(ErrorOf(ClaimRiseOfEmpireRewardRequest{.rewardIndex = 0}), Error::ROE_NOT_ENOUGH_HERO_ACQUIRED);
    client->Change([](StoredPlayer& player) { player.CountAction("SUMMON_EPIC_HERO", 3); });
    EXPECT_EQ(ErrorOf(ClaimRiseOfEmpireRewardRequest{.rewardIndex = 0}), 0);
    EXPECT_EQ(ErrorOf(ClaimRiseOfEmpireRewardRequest{.rewardIndex = 0}), Error::ROE_ALREADY_CLAIMED);
    EXPECT_EQ(ErrorOf(MarkAsSeenROERequest{}), 0);
    EXPECT_TRUE(Of<RiseOfEmpire>(Entity::RISE_OF_EMPIRE).seen);

    client->Change([](StoredPlayer& player) { player.CountAction("SUMMON_EPIC_HERO", 7); });
    Pass(15);
    client->Change([](StoredPlayer&) {});
    const auto mails = Me().Section<UndefinedMails>().Mails;
    EXPECT_EQ(std::ranges::count(mails, "UI_HUB_RISE_OF_EMPIRE", [](const auto& mail) { return mail->Name; }),
              1);
}

TEST_F(EventsTest, AscendedAndCombinedHeroesCountForRiseOfEmpire) {
    Pass(1);
    const auto won = [&] { return Of<RiseOfEmpire>(Entity::RISE_OF_EMPIRE).numEpicOrAboveAcquired; };
    client->Change([](StoredPlayer& player) {
        player.FindItem("hero_Kha")->CustomData = {{"lv", "1"}, {"t", "1"}, {"d", "1"}};
        player.AddItem("shard_Kha", 1000);
    });
    EXPECT_EQ(ErrorOf(HeroAscendRequest{.heroId = 2}), 0);
    EXPECT_EQ(won(), 0) << "still a rare one";
    EXPECT_EQ(ErrorOf(HeroAscendRequest{.heroId = 2}), 0);
    EXPECT_EQ(won(), 1);
    EXPECT_EQ(ErrorOf(HeroAscendRequest{.heroId = 2}), 0);
    EXPECT_EQ(won(), 1) << "epic before";
    client->Change([](StoredPlayer& player) { player.AddShards("shard_Lynn", 60); });
    EXPECT_EQ(won(), 2);
    client->Change([](StoredPlayer& player) {
        player.CountAction("SUMMON_EPIC_HERO", 2);
        player.AddItem("hero_Finn");
    });
    EXPECT_EQ(won(), 4) << "a summoned one counts once, also when the player has it already";
}

/// A day can be claimed once, and the next one only tomorrow.
TEST_F(EventsTest, CalendarsGiveADayADay) {
    EXPECT_EQ(ErrorOf(ClaimDailyLoginRequest{.day = 0}), 0);
    EXPECT_EQ(ErrorOf(ClaimDailyLoginRequest{.day = 0}), Error::ALREADY_CLAIMED_REWARD);
    EXPECT_EQ(ErrorOf(ClaimDailyLoginRequest{.day = 1}), Error::NOT_CLAIMABLE_REWARD);
    EXPECT_EQ(ErrorOf(ClaimNewComerLoginRequest{.day = 1}), 0);
    EXPECT_EQ(ErrorOf(ClaimNewComerLoginRequest{.day = 1}), Error::ALREADY_CLAIMED_REWARD);
    EXPECT_EQ(ErrorOf(ClaimNewComerLoginRequest{.day = 2}), Error::NOT_CLAIMABLE_REWARD);
    Pass(1);
    EXPECT_EQ(ErrorOf(ClaimDailyLoginRequest{.day = 1}), 0);
    EXPECT_EQ(ErrorOf(ClaimNewComerLoginRequest{.day = 2}), 0);
}

TEST_F(EventsTest, OneFeastAfterTheOtherGivesADayADay) {
    const auto& calendars = GameConfigManager::ConfigEventLogin->Records();
    std::set<int> celebrated;
    for (size_t turn = 0; turn < calendars.size(); ++turn, Pass(14)) {
        int open = 0;
        for (const auto* calendar : calendars) {
            const int type = static_cast<int>(calendar->EventLoginType());
            const auto claim = [&](int day) {
                return ErrorOf(ClaimEventLoginRequest{.type = type, .day = day});
            };
            if (!calendar->IsActive()) {
                EXPECT_EQ(claim(0), Error::EVENT_LOGIN_EXPIRED);
                continue;
            }
            ++open;
            celebrated.insert(type);
            EXPECT_EQ(claim(0), 0) << calendar->eventLoginType;
            EXPECT_EQ(claim(0), Error::ALREADY_CLAIMED_REWARD);
            EXPECT_EQ(claim(1), Error::NOT_CLAIMABLE_REWARD);
            EXPECT_EQ(claim(100), Error::WRONG_REWARD_INDEX);
        }
        EXPECT_EQ(open, 1);
    }
    EXPECT_EQ(celebrated.size(), calendars.size());
}

TEST_F(EventsTest, ComebackRewardsStartAfterALongAbsence) {
    EXPECT_EQ(ErrorOf(ClaimComebackLoginRequest{.day = 0}), Error::COMEBACK_LOGIN_INACTIVE);
    client->connection.Stop();
    ASSERT_TRUE(client->Until([&] { return !Me().isOnline; }));
    Pass(15);
    client = std::make_unique<TestClient>(*this);
    ASSERT_EQ(client->Connect(), 0);
    EXPECT_EQ(ErrorOf(ClaimComebackLoginRequest{.day = 0}), 0);
    EXPECT_EQ(ErrorOf(ClaimComebackLoginRequest{.day = 1}), Error::COMEBACK_LOGIN_INVALID_CLAIM_TIME);
    EXPECT_EQ(ErrorOf(MarkAsSeenRecommendRequest{}), 0);
    EXPECT_TRUE(Of<ComebackLoginReward>(Entity::COMEBACK_LOGIN_REWARD).seenRecommend);
}

}  // namespace
}  // namespace talvenor::backend
