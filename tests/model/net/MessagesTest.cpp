#include <gtest/gtest.h>

#include "model/net/codes/NetAPIErrorCode.h"
#include "model/net/messages/AccountMessages.h"
#include "model/net/messages/ChatMessages.h"
#include "model/net/messages/ClanMessages.h"
#include "model/net/messages/ClanWarMessages.h"
#include "model/net/messages/ElderTreeMessages.h"
#include "model/net/messages/FormationMessages.h"
#include "model/net/messages/FriendMessages.h"
#include "model/net/messages/GearMessages.h"
#include "model/net/messages/LoginRewardMessages.h"
#include "model/net/messages/MailMessages.h"

namespace talvenor {

TEST(Messages, ArriveUnderTheirCommand) {
    ClearFormationRequest clear{.idxFormation = 2};
    EXPECT_EQ(clear.Header.NetType, ENetType::REQUEST);
    EXPECT_EQ(clear.Header.NetCommand, 203);
    EXPECT_EQ(clear.Header.RequestId, 0);
    EXPECT_TRUE(clear.Header.Token.IsNull());
    EXPECT_EQ(ClaimEventLoginRequest().Header.NetCommand, 757);

    // Unusual types that servers rely on.
    EXPECT_EQ(SyncDataMessage().Header.NetType, ENetType::REQUEST);
    EXPECT_EQ(FriendSendAndReceiveGiftRequest().Header.NetType, ENetType::MESSAGE);
    EXPECT_EQ(ChatServerSendBroadcastResponse().Header.NetType, ENetType::MESSAGE);
    EXPECT_EQ(ChatServerSendBroadcastResponse().Header.NetCommand, 3);
}

TEST(Messages, KnowWhatTheServerRefuses) {
    struct {
        const char* what;
        bool valid, expected;
    } cases[] = {
        {"name of 2", ChangeNameRequest{.newNickName = "ab"}.IsValid(), false},
        {"name of 3 letters, 6 bytes", ChangeNameRequest{.newNickName = "äöü"}.IsValid(), true},
        {"name of 12", ChangeNameRequest{.newNickName = "abcdefghijkl"}.IsValid(), true},
        {"name of 11 and an emoji", ChangeNameRequest{.newNickName = "abcdefghijk😀"}.IsValid(), false},
        {"one mail", MailBoxClaimRequest{.idOfMail = "m"}.IsValid(), true},
        {"no mail at all", MailBoxClaimRequest{}.IsValid(), false},
        {"an empty list of mails", MailBoxClaimRequest{.idOfMails = kEmpty}.IsValid(), true},
        {"a mail without id", MailBoxClaimRequest{.idOfMails = {"m", ""}}.IsValid(), false},
        {"gear and its quantity",
         HeroEnhanceGearRequest{
             .heroInstanceId = "h", .gearInstanceId = "g", .gearMaterials = {"a"}, .gearQuantities = {1}}
             .IsValid(),
         true},
        {"tokens make up for gear without quantity",
         HeroEnhanceGearRequest{.heroInstanceId = "h",
                                .gearInstanceId = "g",
                                .gearMaterials = {"a"},
                                .itemTokens = {"t"},
                                .itemQuantities = {5}}
             .IsValid(),
         true},
        {"gear without quantity",
         HeroEnhanceGearRequest{.heroInstanceId = "h", .gearInstanceId = "g", .gearMaterials = {"a"}}
             .IsValid(),
         false},
        {"30 gifts sent", FriendSendAndReceiveGiftRequest{.sendList = List<Text>(30)}.IsValid(), true},
        {"31 gifts sent", FriendSendAndReceiveGiftRequest{.sendList = List<Text>(31)}.IsValid(), false},
        {"20 gifts taken", FriendSendAndReceiveGiftRequest{.receiveList = List<Text>(20)}.IsValid(), true},
        {"neither", FriendSendAndReceiveGiftRequest{}.IsValid(), false},
        {"tower 6", ClanWarWithdrawRequest{.tower = 6, .defenseBase = 1}.IsValid(), true},
        {"tower 7", ClanWarWithdrawRequest{.tower = 7, .defenseBase = 1}.IsValid(), false},
        {"a skill without id", ElderTreeLearnSkillRequest{.rank = 3, .idSkill = ""}.IsValid(), false},
        {"anything where there is no rule", ClearFormationRequest{.idxFormation = -5}.IsValid(), true},
    };
    for (const auto& c : cases) EXPECT_EQ(c.valid, c.expected) << c.what;
}

TEST(Messages, ChangeWhatPlayersType) {
    EXPECT_EQ(ClaimRedemptionCodeRequest("Spring24").code, "SPRING24");
    std::string line(79, 'x');
    EXPECT_EQ(ClanChatRequest{.textMessage = line + "yz"}.GetValidMessage(), line + "y");
    EXPECT_EQ(ClanChatRequest{.textMessage = line + "😀"}.GetValidMessage(), line);
}

TEST(Codes, NameTheFirstOfTwo) {
    EXPECT_EQ(NetAPIErrorCode::Names().NameOf(4000), "CASTLE_LORD_ATTACK_TEAM_EMPTY");
    EXPECT_EQ(NetAPIErrorCode::Names().ValueOf("WORLD_BOSS_REWARD_HAS_CLAIMED"), 4003);
    EXPECT_EQ(NetAPICommand::Table::Names().NameOf(1), "LOGIN");
    EXPECT_EQ(NetAPICommand::Table::Names().ValueOf("ADS_FORTUNE_SPIN"), 100007);
}

// Each feature lists its own commands. If two had the same number, the server would take one for the other.
TEST(Codes, CommandsAreUnique) {
    const EnumNames& commands = NetAPICommand::Table::Names();
    for (const auto& [name, number] : commands.entries)
        if (name != "TEST_MESSAGE") EXPECT_EQ(commands.NameOf(number), name);
}

// If two codes had the same number, a refusal would show the text of the other one, or none.
TEST(Codes, ErrorCodesAreUniqueExceptForTheWorldBoss) {
    const EnumNames& codes = NetAPIErrorCode::Names();
    for (const auto& [name, number] : codes.entries)
        if (!name.starts_with("WORLD_BOSS_")) EXPECT_EQ(codes.NameOf(number), name);
}

}  // namespace talvenor
