#include "BackendTest.h"
#include "app/GameServerSuggestion.h"
#include "app/PlayFabWebClient.h"
#include "data/SyncPlayerDataReceipt.h"
#include "engine/io/Preferences.h"
#include "net/api/ServerAPINetwork.h"
#include "net/messages/CampaignMessages.h"
#include "net/messages/FormationMessages.h"
#include "shop/GiftPack.h"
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

}  // namespace talvenor::backend
