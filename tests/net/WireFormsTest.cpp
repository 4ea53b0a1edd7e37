#include <gtest/gtest.h>

#include "app/ClusterAccount.h"
#include "battle/replay/ReplayPackets.h"
#include "data/PFProfile.h"
#include "engine/describe/Json.h"
#include "engine/describe/MessagePack.h"
#include "events/ItemEvents.h"
#include "heroes/team_setup/BattleHeroInfo.h"
#include "items/EquippedGears.h"
#include "items/HeroGearInfo.h"
#include "modes/quests/Quest.h"
#include "net/messages/OfferMessages.h"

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
    EXPECT_EQ(Hex(PFProfile()).substr(0, 24), "97aa4e657720506c61796572");  // "New Player"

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
