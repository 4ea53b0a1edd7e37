#include "data/Me.h"
#include "engine/describe/Json.h"
#include "model/net/messages/ClanMessages.h"
#include "model/social/ChatMessage.h"
#include "model/social/ClanActivity.h"
#include "model/social/ClanChat.h"
#include "model/social/ClanPlayer.h"
#include "model/social/MasterClan.h"
#include "net/api/Pushes.h"
#include "social/clan/ClanNews.h"
#include "social/clan/ClientClanManager.h"
#include "support/EngineTest.h"

namespace talvenor {

using Manager = ClientClanManager;
using enum EClanSystemMessage;

struct ClanNewsTest : EngineTest {
    std::shared_ptr<ClientDataPlayer> me = std::make_shared<ClientDataPlayer>("ME");

    ClanNewsTest() {
        SetPlayerMe(me);
        me->Data.KeyClan.info->id = "clan";
        Manager::myClan = std::make_shared<MasterClan>();
        Manager::myClan->sharedInfo->CountMember = 5;
        Manager::myClan->members = {Member("ME", ClanRoleType::ELDER)};
    }
    ~ClanNewsTest() override { Manager::ClearAll(); }

    static std::shared_ptr<ClanMember> Member(const Text& id, ClanRoleType role = ClanRoleType::MEMBER) {
        auto member = std::make_shared<ClanMember>();
        member->playFabId = id;
        member->displayName = "Name; of " + id;
        member->role = role;
        return member;
    }
    void Push(EClanSystemMessage kind, const Text& sender, const Text& data = "") {
        ClanCommonMessageServer message;
        message.contents = {std::make_shared<ClanCommonMessage>(
            ClanCommonMessage{.senderId = sender, .sysMsg = kind, .customData = data})};
        OnPush<ClanCommonMessageServer>()(message, *me);
    }
};

TEST_F(ClanNewsTest, MembersComeRiseAndGo) {
    auto applicant = std::make_shared<ClanApplication>();
    applicant->playFabId = "NEW";
    Manager::myClan->AddApplication(applicant);
    Push(PLAYER_JOIN_CLAN, "NEW", ToJson(*Member("NEW")));
    EXPECT_EQ(Manager::myClan->sharedInfo->CountMember, 6);
    EXPECT_TRUE(Manager::myClan->applications.empty());
    ASSERT_TRUE(Manager::myClan->FindMemberById("NEW"));

    Push(PLAYER_PROMOTED_TO_CLAN_DEPUTY, "NEW");
    EXPECT_EQ(Manager::myClan->FindMemberById("NEW")->role, ClanRoleType::DEPUTY);
    Push(PLAYER_LEFT_CLAN, "NEW", "New");
    Push(PLAYER_LEFT_CLAN, "SOMEBODY", "Not loaded here");
    EXPECT_EQ(Manager::myClan->sharedInfo->CountMember, 4);
    EXPECT_FALSE(Manager::myClan->FindMemberById("NEW"));
}

TEST_F(ClanNewsTest, AKickArrivesEvenBehindALineThatCantBeRead) {
    ClanCommonMessageServer message;
    message.contents = {std::make_shared<ClanCommonMessage>(
                            ClanCommonMessage{.sysMsg = PLAYER_JOIN_CLAN, .customData = "{no JSON"}),
                        std::make_shared<ClanCommonMessage>(ClanCommonMessage{
                            .sysMsg = PLAYER_BE_KICKED, .customData = R"({"ME":"I myself"})"})};
    OnPush<ClanCommonMessageServer>()(message, *me);
    EXPECT_FALSE(Manager::myClan);
    EXPECT_FALSE(me->IsJoinedClan());
}

TEST_F(ClanNewsTest, SettingsKeepTheNumberOfMembers) {
    Push(PLAYER_CHANGED_SETTING, "X", ToJson(SharedClanInfo{.id = "clan", .name = "Owls", .lang = "de"}));
    EXPECT_EQ(Manager::myClan->sharedInfo->name, "Owls");
    EXPECT_EQ(Manager::myClan->sharedInfo->CountMember, 5);
}

TEST_F(ClanNewsTest, TheHistoryKeepsItsLastHundredLines) {
    ClanChatHistory history;
    List<std::shared_ptr<ClanCommonMessage>> many = kEmpty;
    for (int i = 0; i < 250; ++i) {
        many.push_back(std::make_shared<ClanCommonMessage>(ClanCommonMessage{.createAt = i}));
        if (i == 69 || i == 249) history.AddMessages(std::exchange(many, kEmpty));
    }
    EXPECT_EQ(history.messageHistory.Count(), 100);
    EXPECT_EQ(history.messageHistory[0]->createAt, 150);
}

TEST_F(ClanNewsTest, NewsBecomeSentencesWhateverTheNamesAre) {
    const auto sentence = [](EClanSystemMessage kind, const Text& data) {
        const auto line = ClanCommonMessage{.sysMsg = kind, .customData = data}.ToChatMessage();
        const auto news = ClanNews::Of(*line);
        return news ? news->Sentence() : "none";
    };
    EXPECT_EQ(sentence(PLAYER_JOIN_CLAN, ToJson(*Member("A"))), "Name; of A has joined the clan.");
    EXPECT_EQ(sentence(PLAYER_BE_KICKED, R"({"B":"Bo"})"), "Bo was kicked out.");
    EXPECT_EQ(sentence(PLAYER_LEFT_CLAN, "<b>"), "<\u200Bb> has left the clan.");
    EXPECT_EQ(sentence(PLAYER_LEFT_CLAN, ""), "New Player has left the clan.");
    EXPECT_EQ(sentence(PLAYER_ATTACK_CLAN_WAR, R"({"r":0,"s":"Al","t":""})"),
              "Al attacked New Player and won.");
    EXPECT_EQ(sentence(static_cast<EClanSystemMessage>(77), "?"), "none");
}

TEST_F(ClanNewsTest, TheFirstOfTheBestDealtTheMost) {
    MasterClan clan;
    for (const int64_t damage : {500, 900, 900}) {
        clan.members.push_back(Member("M" + std::to_string(clan.members.Count())));
        clan.members.back()->UpdateHighestDamage(ClanBossType::KING_OF_LIGHT, damage);
        clan.members.back()->UpdateHighestDamage(ClanBossType::KING_OF_LIGHT, 1);
    }
    EXPECT_EQ(clan.GetMemberWithHighestDamage(ClanBossType::KING_OF_LIGHT), clan.members[1]);
    EXPECT_FALSE(clan.GetMemberWithHighestDamage(static_cast<ClanBossType>(1)));
}

}  // namespace talvenor
