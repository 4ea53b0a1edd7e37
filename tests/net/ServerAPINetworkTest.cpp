#include <nlohmann/json.hpp>

#include "app/SwitchServerComp.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "engine/io/Preferences.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Translate.h"
#include "engine/ui/TouchHandlers.h"
#include "foundation/SessionReset.h"
#include "foundation/Version.h"
#include "heroes/summon/PendingSummon.h"
#include "items/Claim.h"
#include "model/config/ConfigEventLogin.h"
#include "model/config/GameConfigManager.h"
#include "model/data/SyncEntityName.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/items/GiftPack.h"
#include "model/net/KickReason.h"
#include "model/net/codes/NetAPIErrorCode.h"
#include "model/net/messages/AccountMessages.h"
#include "model/net/messages/ChatMessages.h"
#include "model/net/messages/FriendMessages.h"
#include "model/net/messages/LoginRewardMessages.h"
#include "model/net/messages/MailMessages.h"
#include "model/net/messages/OfferMessages.h"
#include "model/net/messages/SummonMessages.h"
#include "model/pvp/GrandTournament.h"
#include "model/pvp/Leaderboards.h"
#include "model/shop/MerchantShopType.h"
#include "model/shop/ShopPacks.h"
#include "model/social/ChatMessage.h"
#include "model/social/PrivateMail.h"
#include "net/NetSignals.h"
#include "net/Servers.h"
#include "net/accounts/GameServerSuggestion.h"
#include "net/accounts/NetApiConfig.h"
#include "net/accounts/PlayFabAuthService.h"
#include "net/api/APINetworkErrorHandler.h"
#include "net/api/APINetworkHelper.h"
#include "net/api/RequestSender.h"
#include "net/api/ServerAPINetwork.h"
#include "net/api/ServerErrorHandler.h"
#include "social/chat/ClientWhisperManager.h"
#include "support/EngineTest.h"
#include "support/TestAccounts.h"
#include "support/TestScreens.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"

namespace talvenor {

struct ServerAPINetworkTest : EngineTest {
    TestServer server;
    TestScreens screens;
    TestAccounts accounts;
    std::vector<LoginRequest> logins;
    Map<int, Text> entities;  // what the game server sends at login
    int gold = 50;
    Object listener;  // removes its handlers at the end of the test

    ServerAPINetworkTest() {
        Preferences::RemoveAll();
        Welcome(server);
    }
    void Welcome(TestServer& to) {
        to.router.Subscribe<LoginRequest>([this](LoginRequest& request, NetPlayer& player) {
            logins.push_back(request);
            LoginResponse response{.token = "token", .masterId = "master"};
            if (logins.size() > 1) response.token = "token" + std::to_string(logins.size());
            response.Receipt = std::make_shared<SyncPlayerDataReceipt>();
            response.Receipt->Currency = {{"GO", gold}};
            response.Receipt->JsonEntities = entities;
            player.Reply(request, response);
        });
    }
    bool Until(auto condition) {
        return talvenor::Until(
            server, [] { Loop::Frame(0.001); }, condition);
    }
    ServerAPINetwork& Network() { return ServerAPINetwork::Instance(); }
    /// Logs in with a list of servers whose first address leads nowhere.
    void LogIn() {
        NetApiConfig::Instance().buildVersion = "1.2";
        NetApiConfig::Instance().secret = "key";
        accounts.titleData["RELEASE_SERVERS_REAL_V2"] =
            R"({"suggest":4,"Servers":{"4":[{"version":"1.1","ip":"127.0.0.2"},
            {"version":"1.2","ip":"no..host","directIps":["127.0.0.1"],"port":)" +
            std::to_string(server.server.Port()) + "}]}}";
        Network().StartService();
        ASSERT_TRUE(Until([&] { return Network().LoginAPISuccess; }));
    }
};

TEST_F(ServerAPINetworkTest, LogsInAndAsks) {
    std::vector<LOGIN_STEP> steps;
    Network().OnLoginStatus.Add([&](LOGIN_STEP step) { steps.push_back(step); });
    EXPECT_FALSE(Network().SendRequest(HelloRequest{})) << "there is no connection yet";
    LogIn();
    EXPECT_EQ(steps, (std::vector{LOGIN_STEP::LOGIN_PLAYFAB_SUCCESS, LOGIN_STEP::FETCH_SERVER_INFO,
                                  LOGIN_STEP::CONNECT_TO_SERVER, LOGIN_STEP::START_GAME}));
    ASSERT_EQ(logins.size(), 1u);
    EXPECT_EQ(logins[0].sessionTicket, "ticket");
    EXPECT_EQ(logins[0].serverId, 4) << "new players go where the list says";
    EXPECT_TRUE(logins[0].createMaster);
    EXPECT_EQ(PlayFabAuthService::Instance().GetMasterId(), "master");
    ASSERT_TRUE(Network().PlayerMe());
    EXPECT_EQ(Network().PlayerMe()->Currency.Gold, 50);

    server.router.Subscribe<ChangeNameRequest>([&](ChangeNameRequest& request, NetPlayer& player) {
        EXPECT_EQ(request.Header.Token, "token");
        player.Refuse(request, NetAPIErrorCode::NAME_NOT_AVAILABLE);
    });
    int refused = 0;
    Network().SendRequest(ChangeNameRequest{.newNickName = "Ares"},
                          {.error = [&](ChangeNameResponse&, int error) { refused = error; }});
    ASSERT_TRUE(Until([&] { return refused; }));
    EXPECT_EQ(screens.boxes, std::vector{Translate("UI_NAME_IN_USED")});
}

TEST_F(ServerAPINetworkTest, TakesOverWhatTheServerChanges) {
    LogIn();
    List<int> changed;
    Messages::Of(MessageType::OnReceiveSyncDataMessage).Add(Ref(&listener), [&](const List<int>& entities) {
        changed = entities;
    });
    SyncDataMessage push;
    push.Receipt = std::make_shared<SyncPlayerDataReceipt>();
    push.Receipt->Currency = {{"GO", 70}};
    push.Receipt->JsonEntities = {{100, "{}"}, {7, "{}"}};
    server.last->Send(push, true);
    ASSERT_TRUE(Until([&] { return !changed.empty(); }));
    EXPECT_EQ(changed, (List<int>{100, 7}));
    EXPECT_EQ(Network().PlayerMe()->Currency.Gold, 70);
}

TEST_F(ServerAPINetworkTest, FetchesMailsAndWhatTheServerPublishes) {
    accounts.titleData = {{"zHALL_OF_FAME_4", R"([{"s":4,"lc":{"101":"first"}}])"},
                          {"REGION_CONFIG", R"({"1":[2,3],"5":[3,4]})"},
                          {"zGRAND_TOURNAMENT_REGION_5", R"({"s":12,"g1":{"1":{"l":{"player":3}}}})"}};
    LogIn();
    auto& data = PFDataManager::Instance();
    EXPECT_EQ(data.hallOfFameAchivements.at(0)->listUserCampaignAchivement.Get(101), "first");
    EXPECT_EQ(data.playerRegion, 5);
    EXPECT_EQ(data.listGTInfo.Get(5)->listMatchGroupStage.Get(1)->listPlayers.Get("player"), 3);

    accounts.documents = {{"Inbox", R"([{"i":"7","t":"UI_HELLO","d":"2024-05-01T12:00:00Z"}])"}};
    server.last->Send(NewInboxNotiFromServerMessage{}, true);
    ASSERT_TRUE(Until([&] { return !data.inboxes.empty(); }));
    EXPECT_EQ(data.inboxes[0]->title, "UI_HELLO");

    OnSessionReset()();
    EXPECT_TRUE(data.inboxes.empty());
    EXPECT_EQ(data.playerRegion, 0);
}

/// The menu greets the player with the running feast, even if the published data comes late.
TEST_F(ServerAPINetworkTest, TheLoginTellsWhenEventsAre) {
    using Json = PlayFabClient::Json;
    accounts.titleData["CONFIG"] =
        R"([{"version":")" + std::string(kVersion) + R"(","active":true,"configEventLogin":"[{\"id\":7}]"}])";
    accounts.answers["GetTitleData"] = [](const Json&) -> Json {
        throw PlayFabError{.Error = PlayFabError::ServiceUnavailable};
    };
    Json keys;
    accounts.answers["LoginWithCustomID"] =
        [&, login = accounts.answers["LoginWithCustomID"]](const Json& request) {
            keys = request["InfoRequestParameters"]["TitleDataKeys"];
            return login(request);
        };
    LogIn();
    EXPECT_EQ(keys, (Json{"RELEASE_SERVERS_REAL_V2", "CONFIG"}));
    EXPECT_TRUE(GameConfigManager::ConfigEventLogin->GetConfigById(7));
}

TEST_F(ServerAPINetworkTest, KeepsWhispers) {
    accounts.documents = {
        {"Whisper", R"({"old_3":{"listMessage":[{"playerId":"old","playerName":"Kha","avatar":6}]}})"}};
    LogIn();
    auto& whispers = ClientWhisperManager::Instance();
    auto old = whispers.GetWhisperData("old");
    ASSERT_TRUE(old) << "kept under another key once";
    EXPECT_EQ(old->guestName, "Kha");
    EXPECT_EQ(old->guestServer, 3);

    auto whisper = [&](const char* author, int count) {
        for (int i = 0; i < count; ++i) {
            auto line = std::make_shared<ChatMessage>(ChatMessage{.playerId = author, .createAt = i});
            server.last->Send(
                WhisperMessageFromServer{.senderId = "guest", .chatMessage = line, .senderName = "Vy"}, true);
        }
    };
    whisper("player", 1);  // the player's own line comes back
    whisper("guest", 101);
    ASSERT_TRUE(Until([&] {
        auto guest = whispers.GetWhisperData("guest");
        return guest && guest->listMessage[0]->createAt == 1;  // the oldest goes first
    }));
    EXPECT_EQ(whispers.GetWhisperData("guest")->Count(), WhisperData::kMax);

    whispers.ClearCacheMessages();
    whispers.MarkAsReadMessage("guest");
    whispers.PullListMessages();
    EXPECT_EQ(whispers.GetWhisperData("guest")->Count(), WhisperData::kMax) << "the service has them all";

    server.last->Send(
        WhisperBlockMessageFromServer{.blockerId = "guest", .blockerName = "Vy", .doLock = true}, true);
    ASSERT_TRUE(Until([&] { return whispers.GetWhisperData("guest")->isBlockedByReceiver; }));
    EXPECT_EQ(whispers.GetWhisperData("guest")->Count(), 0) << "what a blocked player has said is gone";
}

TEST_F(ServerAPINetworkTest, WhispersAreKeptAlthoughTheyCouldNotBeReadAtLogin) {
    accounts.documents = {{"Whisper",  // it already has the line that the server will push
                           R"({"guest":{"listMessage":[{"createAt":1},{"createAt":2}]},"other":{}})"}};
    accounts.isBroken = true;
    LogIn();
    auto& whispers = ClientWhisperManager::Instance();
    auto hear = [&](int time) {
        whispers.UpdateListMessage("guest", 1, std::make_shared<ChatMessage>(ChatMessage{.createAt = time}),
                                   "Vy", 3, 0, false);
    };
    hear(2);
    accounts.isBroken = false;
    hear(3);
    whispers.ClearCacheMessages();
    whispers.PullListMessages();
    std::vector<int64_t> times;
    for (const auto& line : whispers.GetWhisperData("guest")->listMessage) times.push_back(line->createAt);
    EXPECT_EQ(times, (std::vector<int64_t>{1, 2, 3}));
    EXPECT_TRUE(whispers.GetWhisperData("other"));
}

TEST_F(ServerAPINetworkTest, WhispersOfACutAreHeardAfterIt) {
    LogIn();
    auto& whispers = ClientWhisperManager::Instance();
    const auto line = std::make_shared<ChatMessage>(ChatMessage{.playerId = "guest", .createAt = 1});
    whispers.UpdateListMessage("guest", 1, line, "Vy", 3, 0, false, {}, true);
    server.last->Disconnect();
    ASSERT_TRUE(Until([&] { return !screens.boxes.empty(); }));
    accounts.documents["Whisper"] =  // the server has added others, one from the same second
        R"({"guest":{"listMessage":[{"playerId":"guest","createAt":1},)"
        R"({"playerId":"guest","createAt":1,"textMessage":"So?"},{"playerId":"guest","createAt":2}]}})";
    screens.answer(MessageBox::DialogResult::Yes);
    ASSERT_TRUE(Until([&] { return Network().PlayerMe()->IsValidConnection(); }));
    const auto guest = whispers.GetWhisperData("guest");
    ASSERT_EQ(guest->Count(), 3) << "the next save would have written over them";
    EXPECT_EQ(guest->listMessage[1]->textMessage, "So?");
    EXPECT_EQ(guest->listMessage[2]->createAt, 2);
    EXPECT_FALSE(guest->isRead);
}

TEST_F(ServerAPINetworkTest, ClaimsWhatWasPaidAndNeverHandedOut) {
    GameConfigManager::LoadAll();
    std::vector<int> claims;
    server.router.SubscribeUnknown([&](const RequestHeader& header, NetPlayer& player) {
        claims.push_back(header.NetCommand);
        player.Refuse(header, NetAPIErrorCode::WRONG_REQUEST);
    });
    std::vector<bool> duringEvent;
    server.router.Subscribe<ClaimBeginnerOrAdvancePackRequest>(
        [&](ClaimBeginnerOrAdvancePackRequest& request, NetPlayer& player) {
            claims.push_back(request.Header.NetCommand);
            duringEvent.push_back(request.isEventOffer);
            player.Refuse(request, NetAPIErrorCode::WRONG_REQUEST);
        });
    // A weekly, a personal and a daily offer, while the event runs that has daily offers of its own.
    accounts.readOnlyDocuments = {{"Shop", R"({"9":{"merchantShop":{"1":6,"2":9,"5":5}}})"}};
    entities = {{SyncEntityName::EVENT_OFFER,
                 R"({"startAt":"2020-01-01T00:00:00Z","endAt":"9999-01-01T00:00:00Z"})"}};
    auto item = [id = 0](std::string product, const char* itemClass) mutable {
        return std::make_shared<ItemInstance>(
            ItemInstance{.ItemInstanceId = std::to_string(++id), .ItemId = product, .ItemClass = itemClass});
    };
    const std::string ours = "com.orlent.talvenor.";
    auto offer = [&](const char* product) { return item(ours + product, "LimitOfferReceipt"); };
    auto gems = [&] { return item(ours + "gem1", "GemShop"); };
    ItemRef hero = item("hero_Kha", "Hero"), card = item(ours + "smallmonthlycard", ""),
            pass = item(ours + "battlepassheroic", "");
    namespace Command = NetAPICommand;
    struct {
        Items inventory;
        std::vector<int> claims;
    } cases[] = {
        {{hero, gems(), card, gems(), pass},
         {Command::CLAIM_GEM_SHOP, Command::CLAIM_MONTHLY_CARD, Command::CLAIM_GEM_SHOP,
          Command::ACTIVE_BATTLE_PASS}},
        {{offer("nothing"), offer("skin1"), card},
         {Command::CLAIM_BEGINNER_PACK, Command::CLAIM_MONTHLY_CARD}},
        {{offer("skin3")}, {Command::CLAIM_BEGINNER_PACK}},
        {{offer("skin1sale"), gems()}, {Command::CLAIM_PERSONAL_OFFER, Command::CLAIM_GEM_SHOP}},
        {{offer("investment1"), gems()}, {Command::CLAIM_INVESTMENT_PACK, Command::CLAIM_GEM_SHOP}},
        {{pass}, {Command::ACTIVE_BATTLE_PASS}},
        {{offer("skin2"), pass}, {Command::CLAIM_SKIN_PACK, Command::ACTIVE_BATTLE_PASS}},
        {{offer("growthvy1")}, {Command::BUY_HERO_GROWTH_PACK}},
        {{offer("customweekly2")}, {Command::CLAIM_CUSTOM_OFFER_REWARD}},
        {{item("co.orlent.talvenor.sub1w", "")}, {Command::SUBSCRIPTION}},
    };
    for (const auto& c : cases) {
        claims.clear();
        accounts.inventory = c.inventory;
        LogIn();
        EXPECT_TRUE(Until([&] { return claims.size() >= c.claims.size(); }));
        EXPECT_EQ(claims, c.claims);
    }
    EXPECT_EQ(duringEvent, (std::vector{false, true})) << "only daily offers differ then";
}

TEST_F(ServerAPINetworkTest, ComesBackAfterACut) {
    GameConfigManager::LoadAll();
    entities = {{SyncEntityName::CLAN_INFO, R"({"0":"owls"})"},
                {SyncEntityName::BIG_OFFER_FIRST_PURCHASE, R"({"2":true})"}};
    accounts.statistics = {{"level", 3}};
    LogIn();
    ClientDataPlayer& me = *Network().PlayerMe();
    EXPECT_TRUE(me.IsJoinedClan());
    EXPECT_TRUE(me.Data.ServerRewards.empty());
    std::vector<std::string> told;
    me.Statistic.OnStageLevelChanged.Add(Ref(&listener),
                                         [&](int stage) { told.push_back(std::to_string(stage)); });
    me.Currency.OnGoldChanged.Add(Ref(&listener), [&](int) { told.push_back("gold"); });
    me.Data.OnFirstPurchaseOfferChanged.Add(Ref(&listener), [&] { told.push_back("offer"); });
    me.Data.OnBattlePassChanged.Add(Ref(&listener), [&] { told.push_back("pass"); });
    entities = kEmpty;
    accounts.statistics = {{"stage", 105}, {"level", 5}};
    int again = 0;
    Messages::Of(MessageType::OnReLoginSuccessful).Add(Ref(&listener), [&] { ++again; });
    server.router.Subscribe<HelloRequest>([](HelloRequest&, NetPlayer&) {});
    std::vector<int> lost;
    Network().SendRequest(HelloRequest{}, {.failed = [&](int reason) { lost.push_back(reason); }});
    server.router.Subscribe<WhisperBroadcastRequest>([](WhisperBroadcastRequest&, NetPlayer&) {});
    ClientWhisperManager::Instance().UpdateListMessage("guest", 1, std::make_shared<ChatMessage>(), "Vy", 3,
                                                       0, true);
    const int published = accounts.asked["GetTitleData"];
    server.last->Disconnect();
    ASSERT_TRUE(Until([&] { return !screens.boxes.empty(); }));
    EXPECT_EQ(screens.boxes, std::vector{Translate("UI_RECONNECT")});
    screens.answer(MessageBox::DialogResult::Yes);
    ASSERT_TRUE(Until([&] { return again; }));
    EXPECT_TRUE(Until([&] { return !lost.empty(); })) << "nobody waits for an answer that went down";
    Loop::Run(11);
    EXPECT_EQ(lost, std::vector{0}) << "once, and the player isn't asked about it";
    EXPECT_EQ(ClientWhisperManager::Instance().GetWhisperData("guest")->Count(), 0) << "who knows it?";
    EXPECT_EQ(accounts.asked["GetPlayerCombinedInfo"], 1) << "outside battles the data is fetched anew";
    EXPECT_GT(accounts.asked["GetTitleData"], published) << "a day with other events may have begun";
    EXPECT_EQ(Network().PlayerMe(), &me);
    EXPECT_EQ(me.Statistic.Stage, 105);
    EXPECT_EQ(told, (std::vector<std::string>{"105", "offer"})) << "whoever follows him hears what differs";
    EXPECT_FALSE(me.IsJoinedClan()) << "what is gone is empty";
    ASSERT_EQ(me.Data.ServerRewards.Count(), 1) << "nobody has celebrated the levels yet";
    EXPECT_EQ(me.Data.ServerRewards[0]->tag, 3);
    ASSERT_EQ(logins.size(), 2u);
    EXPECT_FALSE(logins[1].createMaster) << "accounts are created once";

    // The game also reconnects when the player comes back to it.
    server.last->Disconnect();
    ASSERT_TRUE(Until([&] { return screens.boxes.size() == 2; }));
    NetApiConfig::Instance().OnApplicationFocusOrUnPause(false);
    NetApiConfig::Instance().OnApplicationFocusOrUnPause(true);
    EXPECT_TRUE(Until([&] { return again == 2; }));
}

TEST_F(ServerAPINetworkTest, ALostConnectionAsksWhetherToReconnect) {
    using Answer = MessageBox::DialogResult;
    auto cut = [&] { server.last->Disconnect(); };
    auto kick = [&](int reason) { return [this, reason] { server.last->Kick(reason); }; };
    auto silence = [&] {
        server.router.Subscribe<HelloRequest>([](HelloRequest&, NetPlayer&) {});
        Network().SendRequest(HelloRequest{}, {.timeOut = 1});
        Loop::Run(1.1);
    };
    enum Outcome { Stays, ComesBack, GoesToLogin };
    const struct {
        const char* how;
        std::function<void()> lose;
        const char* question;
        MessageBox::Buttons buttons;
        Answer answer;
        Outcome outcome;
    } cases[] = {
        {"cut", cut, "UI_RECONNECT", MessageBox::RestartRetry, Answer::Yes, ComesBack},
        {"cut", cut, "UI_RECONNECT", MessageBox::RestartRetry, Answer::No, GoesToLogin},
        {"another device", kick(KickReason::REASON_ALREADY_LOGIN), "UI_ALREADY_LOGGED_ON_ANOTHER_DEVICE",
         MessageBox::Restart, Answer::Yes, GoesToLogin},
        {"new server", kick(KickReason::REASON_REFRESH_SERVER), "UI_RECONNECT", MessageBox::RestartRetry,
         Answer::Yes, ComesBack},
        {"silence", silence, "UI_TIMEOUT", MessageBox::YesNo, Answer::No, Stays},
        {"silence", silence, "UI_TIMEOUT", MessageBox::YesNo, Answer::Yes, GoesToLogin},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.how);
        Loop::Reset();
        LogIn();
        screens.boxes.clear();
        c.lose();
        ASSERT_TRUE(Until([&] { return !screens.boxes.empty(); }));
        EXPECT_EQ(screens.boxes, std::vector{Translate(c.question)});
        EXPECT_EQ(screens.buttons, c.buttons);
        const size_t before = logins.size();
        screens.answer(c.answer);
        EXPECT_FALSE(c.outcome == Stays && screens.IsShowingLoading());
        EXPECT_TRUE(Until([&] { return c.outcome == Stays || logins.size() > before; }));
        EXPECT_EQ(!Scenes::Active().empty(), c.outcome == GoesToLogin);  // which leads on to the menu
        EXPECT_TRUE(Until([&] { return Network().PlayerMe()->IsValidConnection(); }));
    }
}

TEST_F(ServerAPINetworkTest, KicksSayWhy) {
    struct {
        int reason;
        std::vector<std::string> boxes;
        std::vector<UIDialogName> dialogs;
    } cases[] = {
        {KickReason::REASON_FORCE_UPDATE, {}, {UIDialogName::PopupForceUpdate}},
        {KickReason::REASON_SERVER_MAINTENANCE, {}, {UIDialogName::PopupMaintenance}},
        {KickReason::REASON_ALREADY_LOGIN, {Translate("UI_ALREADY_LOGGED_ON_ANOTHER_DEVICE")}, {}},
        {KickReason::REASON_REFRESH_SERVER, {Translate("UI_RECONNECT")}, {}},
    };
    for (const auto& c : cases) {
        screens.boxes.clear();
        screens.dialogs.clear();
        LogIn();
        screens.ShowLoading(&listener);  // such as for a profile, which will never come now
        server.last->Kick(c.reason);
        ASSERT_TRUE(Until([&] { return screens.boxes.size() + screens.dialogs.size() > 0; }));
        EXPECT_EQ(screens.boxes, c.boxes) << c.reason;
        EXPECT_EQ(screens.dialogs, c.dialogs) << c.reason;
        EXPECT_FALSE(screens.IsShowingLoading()) << c.reason;
        NetApiConfig::Instance().OnApplicationFocusOrUnPause(false);
        NetApiConfig::Instance().OnApplicationFocusOrUnPause(true);
        EXPECT_FALSE(Network().PlayerMe()->IsConnected())
            << "who was kicked does not come back by themselves";
    }
}

TEST_F(ServerAPINetworkTest, MissesAnAnswer) {
    LogIn();
    std::optional<HelloRequest> late;
    server.router.Subscribe<HelloRequest>([&](HelloRequest& request, NetPlayer&) { late = request; });
    int expired = 0, answered = 0;
    Network().SendRequest(HelloRequest{}, {.success = [&](HelloResponse&, ClientDataPlayer&) { ++answered; },
                                           .timeOut = 3,
                                           .onTimeOut = [&] { ++expired; }});
    ASSERT_TRUE(Until([&] { return late.has_value(); }));
    EXPECT_FALSE(screens.IsShowingLoading());
    Loop::Run(1);
    EXPECT_TRUE(screens.IsShowingLoading());
    EXPECT_EQ(expired, 0);
    Loop::Run(2.1);
    EXPECT_EQ(expired, 1);
    EXPECT_EQ(screens.boxes, std::vector{Translate("UI_TIMEOUT")});
    server.last->Reply(*late, HelloResponse{});
    EXPECT_TRUE(Until([&] { return answered; })) << "a late answer is still good";
    EXPECT_FALSE(screens.IsShowingLoading());
}

TEST_F(ServerAPINetworkTest, TheWheelTurnsUntilTheLastAnswerThatAScreenStillWaitsFor) {
    LogIn();
    std::vector<HelloRequest> asked;
    server.router.Subscribe<HelloRequest>(
        [&](HelloRequest& request, NetPlayer&) { asked.push_back(request); });
    std::string told;
    const auto ask = [&](StepOwner screen, char name) {
        AskOnce(
            screen, HelloRequest{}, [&told, name] { told += name; }, [&told] { told += '-'; },
            {.takesLateAnswer = name == 'c'});
    };
    auto closed = std::make_unique<Object>();
    ask(&listener, 'a');
    ask(&listener, 'b');
    ask(closed.get(), 'x');
    ASSERT_TRUE(Until([&] { return asked.size() == 3; }));
    Loop::Run(1);
    EXPECT_TRUE(screens.IsShowingLoading());
    server.last->Reply(asked[0], HelloResponse{});
    ASSERT_TRUE(Until([&] { return told == "a"; }));
    EXPECT_TRUE(screens.IsShowingLoading());
    server.last->Reply(asked[1], HelloResponse{});
    ASSERT_TRUE(Until([&] { return told == "ab"; }));
    EXPECT_TRUE(screens.IsShowingLoading());
    closed = nullptr;
    EXPECT_TRUE(Until([&] { return !screens.IsShowingLoading(); })) << "nobody wants the last answer";

    ask(&listener, 'c');
    ASSERT_TRUE(Until([&] { return asked.size() == 4; }));
    Loop::Run(10.1);
    EXPECT_EQ(told, "ab-");
    server.last->Reply(asked[3], HelloResponse{});
    EXPECT_TRUE(Until([&] { return told == "ab-c"; }));
}

TEST_F(ServerAPINetworkTest, ARewardWhoseAnswerIsLostIsShownAfterTheLogin) {
    LogIn();
    std::optional<SummonHeroRequest> summon;
    bool isClaimed = false, hasSummoned = false;
    server.router.Subscribe<SummonHeroRequest>(
        [&](SummonHeroRequest& request, NetPlayer&) { summon = request; });
    server.router.Subscribe<ClaimDailyLoginRequest>(
        [&](ClaimDailyLoginRequest&, NetPlayer&) { isClaimed = true; });
    Claim claim;
    MarkTouchAnswered();  // buttons send them
    PendingSummon::Ask(SummonHeroType::GEM, [&](SummonHeroResponse&) { hasSummoned = true; });
    claim.Send(ClaimDailyLoginRequest{}, [] {});
    ASSERT_TRUE(Until([&] { return summon && isClaimed; }));
    SyncDataMessage push;
    push.Receipt = std::make_shared<SyncPlayerDataReceipt>();
    push.Receipt->Currency = {{"GO", gold = 60}};
    server.last->Send(push, true);
    server.last->Reply(*summon, SummonHeroResponse{});
    ASSERT_TRUE(Until([&] { return hasSummoned; }));
    gold = 80;
    server.last->Disconnect();
    ASSERT_TRUE(Until([&] { return !screens.boxes.empty(); }));
    EXPECT_EQ(screens.boxes[0], Translate("UI_RECONNECT") + "\n" + Translate("UI_MAY_BE_UNSAVED"));
    EXPECT_FALSE(PendingReward::Settle());
    screens.answer(MessageBox::DialogResult::Yes);
    ASSERT_TRUE(Until([&] { return Network().PlayerMe()->Currency.Gold == 80; }));
    EXPECT_TRUE(PendingReward::Settle());
    const auto shown = std::any_cast<PopupReward::Param>(screens.parameter).rewards;
    EXPECT_EQ(shown->Items, List<Text>{"GO"});
    EXPECT_EQ(shown->ItemQuantities, List<int>{20}) << "only the second reward";
    EXPECT_FALSE(PendingReward::Settle()) << "only once";
}

TEST_F(ServerAPINetworkTest, AButtonSendsOneRequestAtATimeAndLearnsOfLateAnswers) {
    LogIn();
    std::vector<HelloRequest> asked;
    server.router.Subscribe<HelloRequest>(
        [&](HelloRequest& request, NetPlayer&) { asked.push_back(request); });
    std::string told;
    RequestSender sender;
    const auto tap = [&] {
        sender.Send(
            HelloRequest{}, [&] { told += "done "; },
            [&](int reason) { told += std::to_string(reason) + " "; });
    };
    tap();
    tap();
    ASSERT_TRUE(Until([&] { return !asked.empty(); }));
    Loop::Run(10.1);
    EXPECT_EQ(told, "0 ");
    tap();
    ASSERT_TRUE(Until([&] { return asked.size() == 2; })) << "the player may try again";
    server.last->Reply(asked[0], HelloResponse{});
    ASSERT_TRUE(Until([&] { return told == "0 done "; }));
    EXPECT_TRUE(sender.IsAwaited()) << "the second request has no answer yet";
    server.last->Refuse(asked[1], NetAPIErrorCode::COMMON_ERROR);
    ASSERT_TRUE(Until([&] { return told == "0 done 1 "; }));
    EXPECT_FALSE(sender.IsAwaited());
}

/// After a profile, callers go on with what may cost something, such as the battle of a clan war.
TEST_F(ServerAPINetworkTest, AProfileThatComesTooLateIsNotFoundASecondTime) {
    LogIn();
    std::optional<FriendGetPlayerRequest> late;
    server.router.Subscribe<FriendGetPlayerRequest>(
        [&](FriendGetPlayerRequest& request, NetPlayer&) { late = request; });
    server.router.Subscribe<HelloRequest>(
        [](HelloRequest& request, NetPlayer& player) { player.Reply(request, HelloResponse{}); });
    std::vector<bool> found;
    PFDataManager::Instance().GetPlayerProfile(
        "bob", 1, [&](const auto& player) { found.push_back(player != nullptr); });
    ASSERT_TRUE(Until([&] { return late.has_value(); }));
    Loop::Run(10.1);
    EXPECT_EQ(found, std::vector{false});
    server.last->Reply(*late, FriendGetPlayerResponse{.Receipt = std::make_shared<SyncPlayerDataReceipt>()});
    bool isLater = false;  // answers come in order
    AskOnce(&listener, HelloRequest{}, [&] { isLater = true; });
    ASSERT_TRUE(Until([&] { return isLater; }));
    EXPECT_EQ(found, std::vector{false});
}

TEST_F(ServerAPINetworkTest, SaysHello) {
    using Answer = std::pair<bool, ClientDataPlayer*>;
    std::vector<Answer> heard;
    auto sayHello = [&] {
        heard.clear();
        APINetworkHelper::SayHello([&](bool answers, ClientDataPlayer* me) {
            heard.push_back({answers, me});
        });
    };
    std::optional<HelloRequest> request;
    server.router.Subscribe<HelloRequest>([&](HelloRequest& r, NetPlayer&) { request = r; });
    LogIn();

    sayHello();
    ASSERT_TRUE(Until([&] { return request.has_value(); }));
    Loop::Run(1.1);
    EXPECT_EQ(heard, (std::vector<Answer>{{false, nullptr}}));
    server.last->Reply(*request, HelloResponse{});
    ASSERT_TRUE(Until([&] { return heard.size() == 2; }));
    EXPECT_EQ(heard[1], Answer(true, Network().PlayerMe())) << "late is better than never";

    server.router.Subscribe<HelloRequest>([](HelloRequest& r, NetPlayer& p) { p.Refuse(r, 1); });
    sayHello();
    ASSERT_TRUE(Until([&] { return !heard.empty(); }));
    Loop::Run(1.1);
    EXPECT_EQ(heard, (std::vector<Answer>{{true, nullptr}})) << "an error is an answer";
}

TEST_F(ServerAPINetworkTest, TriesAllAddressesAgainWhenThePlayerDoes) {
    const int port = server.server.Port();
    server.server.Stop();
    NetApiConfig::Instance().buildVersion = "1.2";
    accounts.titleData["RELEASE_SERVERS_REAL_V2"] =
        R"({"Servers":{"0":[{"version":"1.2","tcp":true,"ip":"127.0.0.1","port":)" + std::to_string(port) +
        "}]}}";
    Network().StartService();
    ASSERT_TRUE(Until([&] { return !screens.boxes.empty(); }));
    EXPECT_EQ(screens.boxes, std::vector{Translate("UI_RECONNECT")});
    EXPECT_FALSE(screens.IsShowingLoading()) << "it would lie over the question";
    server.server.Start("127.0.0.1", port, "key", true);
    screens.answer(MessageBox::DialogResult::Yes);
    EXPECT_TRUE(Until([&] { return Network().LoginAPISuccess; }));
    ServerAPINetwork::useTCP = false;
}

TEST_F(ServerAPINetworkTest, NoServerAnswersAndNothingHangs) {
    NetApiConfig::Instance().netAddressFromTitleData = false;
    NetApiConfig::Instance().host = "";
    Network().StartService();
    EXPECT_EQ(screens.boxes, std::vector{Translate("UI_INTERNAL_SERVER_ERROR")})
        << "there is no list of servers";
    accounts.titleData["RELEASE_SERVERS_REAL_V2"] = "{}";
    Network().StartService();
    EXPECT_EQ(screens.boxes.back(), Translate("UI_RECONNECT"));
}

TEST_F(ServerAPINetworkTest, ALoginThatLeadsNowhereAsks) {
    bool isSilent = true;
    int asked = 0;
    server.router.Subscribe<LoginRequest>([&](LoginRequest& request, NetPlayer& player) {
        ++asked;
        if (!isSilent) player.Refuse(request, NetAPIErrorCode::AUTHENTICATE_SEASON_TICKET_INVALID);
    });
    accounts.titleData["RELEASE_SERVERS_REAL_V2"] =
        R"({"Servers":{"0":[{"version":"1.2","ip":"127.0.0.1","port":)" +
        std::to_string(server.server.Port()) + "}]}}";
    NetApiConfig::Instance().buildVersion = "1.2";
    NetApiConfig::Instance().secret = "key";
    Network().StartService();
    ASSERT_TRUE(Until([&] { return asked == 1; }));
    Loop::Run(14);
    EXPECT_TRUE(screens.boxes.empty());
    Loop::Run(1.1);
    EXPECT_EQ(screens.boxes, std::vector{Translate("UI_RECONNECT")});

    isSilent = false;
    screens.answer(MessageBox::DialogResult::Yes);
    ASSERT_TRUE(Until([&] { return screens.boxes.size() == 2; }));
    Welcome(server);
    screens.answer(MessageBox::DialogResult::Yes);
    EXPECT_TRUE(Until([&] { return Network().LoginAPISuccess; }));
}

TEST_F(ServerAPINetworkTest, WithoutAnAccountServiceItAsksAfterSomeAttempts) {
    PlayFabClient::Instance = nullptr;
    Scenes::Load("scene_login");
    ASSERT_TRUE(Until([&] { return !screens.boxes.empty(); }));
    EXPECT_EQ(screens.boxes,
              std::vector{Translate("UI_NETWORK_ERROR") + " " + Translate("UI_OK_TRIES_AGAIN")});

    // If the account service answers with an error, the player's connection isn't to blame.
    PlayFabClient::Instance = &accounts;
    const auto login =
        std::exchange(accounts.answers["LoginWithCustomID"], [](const auto&) -> TestAccounts::Json {
            throw PlayFabError{.Error = PlayFabError::ServiceUnavailable,
                               .ErrorMessage = "ServiceUnavailable"};
        });
    screens.answer(MessageBox::DialogResult::Ok);
    ASSERT_TRUE(Until([&] { return screens.boxes.size() == 2; }));
    EXPECT_EQ(screens.boxes[1], Translate("UI_REQUEST_REFUSED"));
    accounts.answers["LoginWithCustomID"] = login;

    NetApiConfig::Instance().secret = "key";
    NetApiConfig::Instance().netAddressFromTitleData = false;
    NetApiConfig::Instance().port = server.server.Port();
    accounts.titleData["RELEASE_SERVERS_REAL_V2"] = "{}";
    screens.answer(MessageBox::DialogResult::Ok);
    EXPECT_TRUE(Until([&] { return Network().LoginAPISuccess; }));
}

TEST_F(ServerAPINetworkTest, MovesToAnotherServer) {
    const struct {
        int error;  // how the server answers; 0: there is no account yet, and it tells how to make it
        const char* next;
    } cases[] = {{NetAPIErrorCode::COMMON_ERROR, "player"},
                 {NetAPIErrorCode::ALREADY_CREATED_ACCOUNT_IN_THIS_SERVER, "mine"},
                 {0, "key"}};
    server.router.Subscribe<HelloRequest>([](HelloRequest& r, NetPlayer& p) { p.Reply(r, HelloResponse{}); });
    for (const auto& c : cases) {
        Loop::Reset();
        LogIn();
        const ClusterAccount& cluster = PlayFabAuthService::Instance().Cluster();
        server.router.Subscribe<CheckCreateNodeAccountRequest>([&](CheckCreateNodeAccountRequest& request,
                                                                   NetPlayer& player) {
            EXPECT_EQ(request.masterId, "master");
            player.Reply(request,
                         CheckCreateNodeAccountResponse{.playerId = "mine", .customId = "key", .server = 7},
                         c.error);
        });
        auto& way = SceneObject::Create("server 7")->Add<SwitchServerComp>();
        way.Init(7);
        way.SwitchAccount();
        bool stays = false;  // set by a later answer, since they come in order
        Network().SendRequest(HelloRequest{},
                              {.success = [&](HelloResponse&, ClientDataPlayer&) { stays = true; }});
        EXPECT_TRUE(Until([&] { return stays || Scenes::Active() == "scene_login"; }));
        EXPECT_EQ(stays, c.error == NetAPIErrorCode::COMMON_ERROR);
        EXPECT_TRUE(cluster.startUpPlayFabId.starts_with(c.next)) << cluster.startUpPlayFabId;
        auto account = cluster.GetStartUpAccount();
        EXPECT_EQ(account ? account->serverID : 0, stays ? 4 : 7);
    }
}

TEST_F(ServerAPINetworkTest, ErrorsAreShownAsADialogOrANote) {
    struct {
        int code;
        bool known;
        size_t boxes, floating;
    } cases[] = {{701, true, 1, 0},  {1100, true, 0, 0},  {14, true, 0, 0},
                 {2002, true, 0, 1}, {1104, false, 0, 0}, {0, false, 0, 0}};
    for (const auto& c : cases) {
        screens.boxes.clear();
        screens.floating.clear();
        EXPECT_EQ(APINetworkErrorHandler::OnError(c.code), c.known) << c.code;
        EXPECT_EQ(screens.boxes.size(), c.boxes) << c.code;
        EXPECT_EQ(screens.floating.size(), c.floating) << c.code;
    }
}

TEST_F(ServerAPINetworkTest, ARefusalSaysWhyWhereThereAreWordsForIt) {
    ServerErrorHandler::HandleError(NetAPIErrorCode::NOT_ENOUGH_GEM);
    ServerErrorHandler::HandleError(NetAPIErrorCode::NULL_MODEL);
    ServerErrorHandler::HandleError(NetAPIErrorCode::QUEST_NOT_FINISHED_YET);  // a quest of yesterday
    EXPECT_EQ(screens.boxes,
              (std::vector{
                  Translate("UI_NOT_ENOUGH_GEM"),
                  Translate("UI_REQUEST_REFUSED") + " (" + std::to_string(NetAPIErrorCode::NULL_MODEL) + ")",
                  Translate("UI_REQUEST_OUTDATED") + " (" +
                      std::to_string(NetAPIErrorCode::QUEST_NOT_FINISHED_YET) + ")"}));
}

TEST_F(ServerAPINetworkTest, CommonRefusalsHaveATextNotANumber) {
    using Code = NetAPIErrorCode;
    for (const int code :
         {Code::PLAYER_NOT_EXIST, Code::ALREADY_RENT, Code::NOT_A_FRIEND, Code::FORMATION_HERO_NOT_FOUND,
          Code::FRIEND_EXPLORE_POWER_TOO_LOW, Code::FRIEND_EXPLORE_BOSS_IN_VALID, Code::ARENA_IN_RESET_SEASON,
          Code::CLAN_MEMBER_NOT_EXISTED, Code::CLAN_MEMBER_KICK_NOT_EXISTED, Code::CLAN_APPLICANT_NOT_FOUND,
          Code::CLAN_BOSS_END_QOD_SESSION, Code::CLAN_START_HUNTING_TIME_INVALID,
          Code::CLAN_GIFT_PACK_MAX_CANDIDATE, Code::CLAN_WAR_PHASE_INVALID,
          Code::CLAN_WAR_DEFENSE_BASE_HAD_DESTROYED, Code::CLAN_WAR_DEFENSE_BASE_NOT_ASSIGN,
          Code::TRAIL_ASCENSION_FLOOR_NOT_UNLOCK, Code::EVENT_INACTIVE, Code::EVENT_LOGIN_EXPIRED}) {
        screens.boxes.clear();
        ServerErrorHandler::HandleError(code);
        ASSERT_EQ(screens.boxes.size(), 1u) << code;
        EXPECT_EQ(screens.boxes[0].find_first_of("0123456789_"), std::string::npos) << screens.boxes[0];
    }
}

}  // namespace talvenor
