#include <nlohmann/json.hpp>

#include "EventTest.h"
#include "model/events/ItemEvents.h"
#include "model/heroes/SavedTeams.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/EventMessages.h"
#include "model/pvp/Leaderboards.h"

namespace talvenor::backend {

struct LostSigilsTest : EventTest {
    Text other;

    LostSigilsTest() {
        LogInWith(GameEventType::Lost_Sigil);
        other = LogIn("another device")["PlayFabId"].get<std::string>();
        client->Change([&](StoredPlayer& player) {
            EventFormation team;
            team.formation[0] = player.FindItem("hero_Durin")->ItemInstanceId;
            team.formation[3] = player.FindItem("hero_Kha")->ItemInstanceId;
            player.SetSection(team);
        });
    }
    EventLostSigil Event() { return Record().Section<EventLostSigil>(); }
    int Offer(const Text& id) {
        LostSigilUpdateOpponentFormationRequest offer{.opponentProfile =
                                                          std::make_shared<PlayerMatchmakeProfile>()};
        offer.opponentProfile->playFabId = id;
        offer.opponentTeam[2] = std::make_shared<BattleHeroInfo>(BattleHeroInfo{.id = 1});
        return client->ErrorOf(offer);
    }
};

TEST_F(LostSigilsTest, EachOpponentIsFoughtOnceAndSoManyADay) {
    EXPECT_EQ(client->ErrorOf(LostSigilBeginRequest{}), Error::EVENT_LOST_SIGIL_OPPONENT_FORM_EMPTY);
    EXPECT_EQ(Offer("nobody"), Error::EVENT_LOST_SIGIL_PLAYER_NOT_FOUND);
    EXPECT_EQ(Offer(Record().id), Error::EVENT_LOST_SIGIL_PLAYER_NOT_FOUND) << "himself";
    for (int battle = 0; battle < 5; ++battle) {
        ASSERT_EQ(Offer(other), 0);
        EXPECT_EQ(client->Ask(LostSigilBeginRequest{}).opponentTeam.size(), 1u);
        EXPECT_EQ(client->ErrorOf(LostSigilCompletedRequest{.result = battle == 0 ? BattleResult::WIN
                                                                                  : BattleResult::LOSE}),
                  0);
    }
    EXPECT_EQ(Event().humanSigil, 1) << "for each hero of the race in the battle that was won";
    EXPECT_EQ(Event().beastSigil, 1);
    EXPECT_EQ(client->ErrorOf(LostSigilCompletedRequest{}), Error::BATTLE_END_INVALID);
    EXPECT_EQ(Offer(other), 0);
    EXPECT_EQ(client->ErrorOf(LostSigilBeginRequest{}), Error::EVENT_LOST_SIGIL_DAILY_LIMITED);

    Pass(1);
    EXPECT_FALSE(Event().curOpponentProfile);
    EXPECT_TRUE(Event().listOpponentIdMatched.empty());
    ASSERT_EQ(Offer(other), 0);
    EXPECT_EQ(client->ErrorOf(LostSigilRefreshOpponentRequest{}), 0);
    EXPECT_EQ(Record().currencies.Get("GE"), 995);
    EXPECT_EQ(client->ErrorOf(LostSigilBeginRequest{}), Error::EVENT_LOST_SIGIL_OPPONENT_FORM_EMPTY);
}

TEST_F(LostSigilsTest, SigilsOfAllRacesOfThePriceAreTraded) {
    client->Change([](StoredPlayer& player) {
        GiftPack sigils;
        sigils.AddItem("sigil_Beast", 35);
        sigils.AddItem("sigil_Elf", 12);
        player.Grant(sigils);
    });
    const auto trade = [&](int offer, int times) {
        return client->ErrorOf(EventExchangeItemRequest{
            .eventType = GameEventType::Lost_Sigil, .confId = offer, .quantity = times});
    };
    EXPECT_EQ(trade(1, 3), Error::EVENT_LOST_SIGIL_NOT_ENOUGH_ITEM) << "enough beasts, too few elves";
    EXPECT_EQ(trade(1, 2), 0);
    EXPECT_EQ(trade(1, 9), Error::EVENT_LOST_SIGIL_LIMIT_EXCHANGE);
    EXPECT_EQ(trade(1, -1), Error::WRONG_REQUEST);
    EXPECT_EQ(Event().beastSigil, 15);
    EXPECT_EQ(Event().elfSigil, 2);
    EXPECT_EQ(CountOf("EMBLEM_BEAST"), 20);
    Pass(7);
    EXPECT_EQ(Event().beastSigil, 0) << "they go with the event";
    EXPECT_TRUE(Event().listExchangeItem.empty()) << "and the next one trades anew";
}

}  // namespace talvenor::backend
