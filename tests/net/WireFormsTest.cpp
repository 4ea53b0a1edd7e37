#include <gtest/gtest.h>

#include "battle/replay/ReplayPackets.h"
#include "engine/describe/Json.h"
#include "engine/describe/MessagePack.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/battle/BattleLogs.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/data/PFProfile.h"
#include "model/events/ItemEvents.h"
#include "model/items/EquippedGears.h"
#include "model/items/HeroGearInfo.h"
#include "model/modes/BountyQuest.h"
#include "model/modes/Quest.h"
#include "model/net/accounts/ClusterAccount.h"
#include "model/net/messages/GearMessages.h"
#include "model/net/messages/OfferMessages.h"
#include "model/social/ChatMessage.h"
#include "model/social/ClanWar.h"
#include "model/social/WhisperData.h"

namespace talvenor {

template <class T>
static std::string Hex(const T& record) {
    std::string hex;
    char digits[3];
    for (uint8_t byte : ToMessagePack(record)) {
        snprintf(digits, sizeof digits, "%02x", byte);
        hex += digits;
    }
    return hex;
}

TEST(WireForms, AreThoseOfTheServers) {
    EXPECT_EQ(Hex(HeroGearInfo{.idx = 1, .id = 1001, .lv = 5, .rarity = 3, .isRaceBonus = true, .tier = 4}),
              "9401cd03e90503");
    EXPECT_EQ(Hex(BattleHeroInfo{.id = 7, .instanceId = "abc", .level = 100, .tier = 3, .division = 2}),
              "9f0007a361626364030290ca3f800000000000ca00000000ff0000");
    EXPECT_EQ(Hex(ClusterAccount{.isMaster = true}), "98c3c090c0c2c2c2c2");
    EXPECT_EQ(Hex(SelectItemCustomDungeonOfferRequest{.pack = 1, .listConfigId = {2}}), "93c0019102");
    PFProfile nameless;
    nameless.SetDisplayName("");
    EXPECT_EQ(Hex(nameless).substr(0, 24), "97aa4e657720506c61796572");  // "New Player"
    EXPECT_EQ(Hex(TournamentLog()), "93c0c0c0");
    EXPECT_EQ(Hex(BountyReward{.gem = 5, .gold = 100, .rareSoulStone = 1}), "9405ca42c800000001");
    EXPECT_EQ(Hex(ResetRaceGearResponse{.race = ERace::All}), "91cd3bff");

    // Four members, 96 gaps, an empty list.
    EventHalloween event;
    event.timeReset = DateTime::FromUnixSeconds(1);
    std::string gaps;
    for (int i = 0; i < 96; ++i) gaps += "c0";
    EXPECT_EQ(Hex(event), "dc0065d6ff00000001000000" + gaps + "90");
}

TEST(WireForms, AnyPacketCanBeReadAsACommonOne) {
    ReplaySpawnHeroPacket hero;
    hero.replayObjectId = 200;
    hero.replayType = ReplayType::SPAWN_HERO;
    hero.gridPoint = {2, 3};
    auto common = FromMessagePack<ReplayCommonPacket>(ToMessagePack(hero));
    ASSERT_TRUE(common) << common.Error();
    EXPECT_EQ(common->replayObjectId, 200);
    EXPECT_EQ(common->replayType, ReplayType::SPAWN_HERO);
}

TEST(WireForms, TheEnemySeesBasesWithoutTheirDefenders) {
    auto base = std::make_shared<ClanTowerDefenseBasePlayer>();
    base->id = 2;
    base->maxConquestPoint = 300;
    base->listHeroes = kEmpty;
    EXPECT_EQ(Hex(*base), "98020000cd012c0000c090");
    EXPECT_EQ(Hex(ClanOpponentBattleData{.listTowerDefenseStatus = {{1, {base}}}}),
              "940081019196020000cd012c00000000");
}

TEST(WireForms, MembersThatAreNotSentKeepTheirDefaults) {
    EventFortuneWheel wheel;
    wheel.ItemCollectableFrom = EventItemCanCollectable::NONE;
    auto read = FromMessagePack<EventFortuneWheel>(ToMessagePack(wheel));
    ASSERT_TRUE(read) << read.Error();
    EXPECT_EQ(static_cast<int>(read->ItemCollectableFrom), 83);
    auto line = FromMessagePack<ChatMessage>(ToMessagePack(ChatMessage{.isPlayerSendChat = false}));
    ASSERT_TRUE(line) << line.Error();
    EXPECT_TRUE(line->isPlayerSendChat);
}

TEST(WhisperData, ACloneHasLinesOfItsOwn) {
    WhisperData whisper{.guestId = "ann"};
    whisper.Add(std::make_shared<ChatMessage>(ChatMessage{.textMessage = "hi"}));
    WhisperData copy = whisper.Clone();
    copy.listMessage[0]->textMessage = "bye";
    EXPECT_EQ(whisper.listMessage[0]->textMessage, "hi");
    EXPECT_EQ(copy.guestId, "ann");
}

TEST(WireForms, RowsAreStoredBare) {
    EquippedGears gears;
    gears.Set(EquippedGears::INDEX_HEAD, "helmet");
    EXPECT_EQ(ToJson(gears), R"([null,"helmet",null,null,null])");
    EXPECT_EQ(ToJson(Quest{.data = {12, 3, 0, 41000}}), "[12,3,0,41000]");

    // Heroes had four slots once.
    auto old = FromJson<EquippedGears>(R"(["sword",null,null,"boots"])");
    ASSERT_TRUE(old) << old.Error();
    EXPECT_EQ(old->equips.Count(), 4);
    EXPECT_TRUE(old->Get(EquippedGears::INDEX_ARTIFACT).IsNull());
    EXPECT_EQ(ToJson(*old), R"(["sword",null,null,"boots",null])");
}

}  // namespace talvenor
