#include "BackendTest.h"
#include "app/GameServerSuggestion.h"
#include "app/PlayFabWebClient.h"
#include "data/SyncPlayerDataReceipt.h"
#include "engine/io/Preferences.h"
#include "modes/TowerRace.h"
#include "net/api/ServerAPINetwork.h"
#include "net/chat/ServerChatNetwork.h"
#include "net/codes/NetAPIErrorCode.h"
#include "net/messages/CampaignMessages.h"
#include "net/messages/ChatMessages.h"
#include "net/messages/FormationMessages.h"
#include "shop/GiftPack.h"
#include "social/chat/ChatMessage.h"
#include "ui/UIManager.h"

namespace talvenor::backend {

/// Somebody who tries again whenever the game asks.
struct PatientPlayer : UIManager {
    int asked = 0;
    PatientPlayer() { instance = this; }
    ~PatientPlayer() override { instance = nullptr; }
    void ShowConfirmMessage(std::string, std::string, MessageBox::Callback answered,
                            MessageBox::Buttons) override {
        ++asked;
        answered(MessageBox::DialogResult::Yes);
    }
};

/// The game's own connections, without a window, and the back end.
struct PlayingTest : BackendTest {
    PatientPlayer human;
    PlayFabWebClient accounts{backend->Url()};

    PlayingTest() {
        PlayFabClient::Instance = &accounts;
        GameServerSuggestion::Instance().servers = nullptr;
        Preferences::RemoveAll();
    }
    ~PlayingTest() override {
        Network().StopService();
        PlayFabClient::Instance = nullptr;
    }
    ServerAPINetwork& Network() { return ServerAPINetwork::Instance(); }
    ClientDataPlayer& Me() { return *Network().PlayerMe(); }
    bool Wait(auto condition) {
        return Until(condition, [] {});
    }
    void LogIn() {
        Network().LoginAPISuccess = false;
        Network().StartService();
        ASSERT_TRUE(Wait([&] { return Network().LoginAPISuccess; }));
    }
    template <class Question>
    typename Question::Answer Ask(Question question) {
        typename Question::Answer result;
        bool isDone = false;
        auto take = [&](typename Question::Answer& answer, ClientDataPlayer&) {
            result = answer;
            isDone = true;
        };
        EXPECT_TRUE(Network().SendRequest(question, {.finally = take}));
        EXPECT_TRUE(Wait([&] { return isDone; })) << "no answer";
        return result;
    }
};

TEST_F(PlayingTest, FromTheLoginToTheReward) {
    Text hero;
    auto& synced = ClientDataPlayer::OnSync();
    auto watch = synced.Add([&](ClientDataPlayer&, const SyncPlayerDataReceipt& receipt) {
        for (const Text& item : receipt.JsonUpdateItems)
            hero = Json::parse(item)["ItemInstanceId"].get<std::string>();
    });
    LogIn();
    synced.Remove(watch);
    EXPECT_EQ(Me().Statistic.Get("stage"), 101);
    int gold = Me().Currency.Get("GO");

    EXPECT_EQ(Ask(SetupFormationRequest{.gameMode = GameMode::CAMPAIGN, .heroes = {{0, hero}}}).Header.Error,
              0);
    EXPECT_EQ(Ask(CampaignStageBeginRequest{.playerStage = 101}).Header.Error, 0);
    auto won = Ask(CampaignStageCompletedRequest{.result = BattleResult::WIN});
    ASSERT_TRUE(won.giftPack);
    EXPECT_EQ(won.newStage, 102);
    EXPECT_EQ(Me().Statistic.Get("stage"), 102);
    EXPECT_EQ(Me().Currency.Get("GO"), gold + won.giftPack->PrimitiveInts.Get("GO"));

    Text id = Me().PlayerId;
    LogIn();
    EXPECT_EQ(Me().PlayerId, id) << "the device remembers the account";
    EXPECT_TRUE(Me().Inventory.FindFromInstanceId(hero));
    EXPECT_EQ(Me().Statistic.Get("stage"), 102);

    size_t owned = 0;
    accounts.GetPlayerCombinedInfo(
        Me().PlayerId, [&](Result<PlayerCombinedInfo> info) { owned = info->UserInventory.size(); });
    EXPECT_TRUE(Wait([&] { return owned; })) << "the account service knows the items, too";
}

TEST_F(PlayingTest, GoesOnAfterACut) {
    LogIn();
    EXPECT_EQ(Ask(CampaignStageBeginRequest{.playerStage = 101}).Header.Error, 0);
    Me().Disconnect();
    ASSERT_TRUE(Wait([&] { return human.asked > 0; }));
    ASSERT_TRUE(Wait([&] { return Me().IsValidConnection(); }));
    EXPECT_EQ(Ask(CampaignStageCompletedRequest{.result = BattleResult::WIN}).newStage, 102);
    EXPECT_EQ(Me().Statistic.Get("stage"), 102);
}

TEST_F(PlayingTest, ATowersFloorCountsOnce) {
    LogIn();
    auto begin = [&](int floor) {
        return Ask(TowerBeginRequest{.towerType = TowerRace::Elf, .towerLevel = floor}).Header.Error;
    };
    EXPECT_EQ(begin(2), NetAPIErrorCode::TOWER_LEVEL_INVALID);
    EXPECT_EQ(begin(1), 0);
    auto won = Ask(TowerCompletedRequest{.result = BattleResult::WIN});
    ASSERT_TRUE(won.giftPack);
    EXPECT_EQ(won.towerType, TowerRace::Elf);
    EXPECT_EQ(won.nextTower, 2);
    EXPECT_EQ(Me().Statistic.Get("towerLevelElf"), 2);
    EXPECT_EQ(Me().Statistic.Get("towerLevel"), 1);
    EXPECT_EQ(Ask(TowerCompletedRequest{.result = BattleResult::WIN}).Header.Error,
              NetAPIErrorCode::TOWER_END_INVALID);
}

TEST_F(PlayingTest, ChatsWithTheWorld) {
    LogIn();
    auto& chat = ServerChatNetwork::Instance();
    auto enter = [&](const Text& ticket) {
        chat.StartService(Me().PlayerId, ticket, 1, GameServerSuggestion::Instance().servers.get());
        return Wait([&] { return chat.PlayerMe() && chat.PlayerMe()->IsValidConnection(); });
    };
    ASSERT_TRUE(enter(Network().PlayFabToken()));

    std::shared_ptr<ChatMessage> said;
    chat.SendRequest(
        ChatPlayerSendChatRequest{.server = 1, .message = "Hello", .roomName = ""},
        {.success = [&](ChatPlayerSendChatResponse& answer, ClientChatPlayer&) { said = answer.msg; }});
    ASSERT_TRUE(Wait([&] { return said; }));
    EXPECT_EQ(said->textMessage, "Hello");
    EXPECT_EQ(said->playerId, Me().PlayerId);

    ASSERT_TRUE(enter(Network().PlayFabToken()));
    auto remembered = chat.GetNotShowMessages(ChatChanel::GLOBAL, "");
    ASSERT_EQ(remembered.Count(), 1);
    EXPECT_EQ(remembered[0]->textMessage, "Hello");
    chat.StopService();
}

}  // namespace talvenor::backend
