#include <enet/enet.h>

#include <limits>
#include <nlohmann/json.hpp>
#include <thread>

#include "ChoiceChests.h"
#include "Clans.h"
#include "TestClient.h"
#include "engine/core/Log.h"
#include "engine/time/Clock.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/battle/BattleStatisticsHeroData.h"
#include "model/config/ConfigBadWord.h"
#include "model/heroes/SavedTeams.h"
#include "model/modes/MatrixMode.h"
#include "model/net/messages/ArenaMessages.h"
#include "model/net/messages/CampaignMessages.h"
#include "model/net/messages/ChatMessages.h"
#include "model/net/messages/ClanMessages.h"
#include "model/net/messages/FormationMessages.h"
#include "model/net/messages/FriendMessages.h"
#include "model/net/messages/ItemMessages.h"
#include "model/net/messages/LoginRewardMessages.h"
#include "model/net/messages/MatrixMessages.h"
#include "model/net/messages/OfferMessages.h"
#include "model/social/ChatMessage.h"
#include "model/social/ClanTypes.h"

namespace talvenor::backend {

/// Requests that the game itself would never send, damaged files and wrong clocks. Other players must not
/// notice anything.
struct HostileRequestsTest : BackendTest {
    TestClient ann{*this, "ann"}, bob{*this, "bob"};

    HostileRequestsTest() {
        EXPECT_EQ(ann.Connect(), 0);
        EXPECT_EQ(bob.Connect(), 0);
    }
    static Text IdOf(const TestClient& client) { return client.id; }
    StoredPlayer& Record(const TestClient& client) { return *backend->Game().Players().Find(IdOf(client)); }
    static void GoToTheChat(TestClient& client) {
        client.connection.Stop();
        client.me = nullptr;
        client.connection.StartUDP("127.0.0.1", Json::parse(client.servers)["Chat"]["home"]["port"],
                                   Settings::Get("chat.secret"));
        ASSERT_TRUE(client.Until([&] { return client.me != nullptr; }));
    }
    static ChatLoginResponse EnterTheChat(TestClient& client, const Text& language) {
        auto answer = client.Ask(ChatPlayerLoginRequest{.playerId = IdOf(client),
                                                        .sessionTicket = client.ticket,
                                                        .serverId = 1,
                                                        .pullHistory = true,
                                                        .language = language});
        client.me->Token = answer.token;
        return answer;
    }
};

TEST_F(HostileRequestsTest, ImpossibleRequestsAreRefused) {
    const Text longText = std::string(100'000, 'x');
    const auto line = std::make_shared<ChatMessage>(ChatMessage{.textMessage = longText});
    const auto fighter = std::make_shared<BattleStatisticsHeroData>();
    const auto refuse = [&](const char* what, const auto& request) {
        EXPECT_EQ(ann.ErrorOf(request), Error::WRONG_REQUEST) << what;
        EXPECT_EQ(bob.ErrorOf(HelloRequest{}), 0) << what;
    };
    refuse("a place behind the offers", ClaimBigOfferRequest{.type = 100'000'000});
    refuse("a place before the offers", ClaimBigOfferRequest{.type = -1});
    refuse("a table that isn't there",
           SelectItemCustomOfferRequest{.type = 99999, .pack = 1, .listConfigId = {1}});
    refuse("a whisper that no line carries",
           WhisperBroadcastRequest{.guestId = IdOf(bob), .chatMessage = line});
    refuse("a language that no line carries", ClanCreateRequest{.clanName = "Owls", .lang = longText});
    refuse("a rank below all others",
           ClanChangeRoleRequest{.playFabId = IdOf(bob), .newRole = static_cast<ClanRoleType>(-7)});
    ArenaCompletedRequest crowd;
    crowd.playerStatistics = List<std::shared_ptr<BattleStatisticsHeroData>>(2000, fighter);
    refuse("more fighters than a battle has", crowd);
    refuse("more friends than anybody has",
           FriendApproveRequest{.friendIds = List<Text>(5000, "A"), .isApprove = List<bool>(5000, true)});
}

/// Connects again and again and never logs in.
class Crowd {
public:
    Crowd(int port, std::string key) : key_(std::move(key)) {
        enet_address_set_host_ip(&server_, "127.0.0.1");
        server_.port = static_cast<enet_uint16>(port);
        thread_ = std::jthread([this](const std::stop_token& end) { Run(end); });
    }

private:
    void Run(const std::stop_token& end) {
        constexpr size_t kMany = 1500, kChannels = 2;
        ENetHost* host = enet_host_create(nullptr, kMany, kChannels, 0, 0);
        for (size_t next = 0; !end.stop_requested(); next = (next + 1) % kMany) {
            if (key_.empty()) enet_peer_reset(&host->peers[next]);
            enet_host_connect(host, &server_, kChannels, 0);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            ENetEvent event;
            while (enet_host_service(host, &event, 1) > 0) {
                if (event.type == ENET_EVENT_TYPE_RECEIVE) enet_packet_destroy(event.packet);
                if (event.type != ENET_EVENT_TYPE_CONNECT || key_.empty()) continue;
                const std::string proof = '\0' + key_;
                enet_peer_send(event.peer, 1,
                               enet_packet_create(proof.data(), proof.size(), ENET_PACKET_FLAG_RELIABLE));
            }
        }
        enet_host_destroy(host);
    }

    std::string key_;
    ENetAddress server_{};
    std::jthread thread_;
};

TEST_F(HostileRequestsTest, ConnectionsWithoutLoginDoNotBlockPlayers) {
    for (const char* key : {"", "open sesame"}) {
        const Crowd crowd(backend->Game().Port(), key);
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(1);
        ann.Until([&] { return std::chrono::steady_clock::now() > end; });
        EXPECT_EQ(ann.ErrorOf(HelloRequest{}), 0) << key;
        EXPECT_EQ(bob.Connect(), 0) << key;
    }
}

TEST_F(HostileRequestsTest, AFrameThatIsTooLongEndsTheConnection) {
    ann.me->Send(TestRequest{.msg = std::string(1'000'000, 'x')}, true);
    EXPECT_TRUE(ann.Until([&] { return ann.hasEnded; }));
    EXPECT_EQ(bob.ErrorOf(HelloRequest{}), 0);
    EXPECT_EQ(ann.Connect(), 0);
}

TEST_F(HostileRequestsTest, HeroesWithoutARecordAreNotKept) {
    ASSERT_EQ(ann.ErrorOf(MatrixStartBattleRequest{}), 0);
    const auto hero = std::make_shared<BattleHeroInfo>(BattleHeroInfo{.instanceId = "one"});
    EXPECT_EQ(ann.ErrorOf(MatrixCompletedBattleRequest{.playerHeroesStatus = {nullptr, hero, nullptr}}), 0);
    EXPECT_EQ(Record(ann).Section<MatrixMode>().listHeroes.Count(), 1);
}

TEST_F(HostileRequestsTest, AnothersDamagedRecordIsHisTroubleAlone) {
    allowedErrors.push_back("can't be read");
    ann.Change([&](StoredPlayer& player) { player.friends[IdOf(bob)] = FriendStatus::FRIEND; });
    Data().Write("players", IdOf(bob), "{damaged");
    Restart();
    TestClient again(*this, "ann");
    ASSERT_EQ(again.Connect(), 0);
    const std::string ticket = again.ticket;
    EXPECT_EQ(Ask("GetFriendsList", Json::object(), ticket)["Friends"], Json::array());
    EXPECT_EQ(Ask("GetPlayerProfile", {{"PlayFabId", std::string(IdOf(bob))}}, ticket)["error"],
              "AccountNotFound");
    EXPECT_EQ(LogIn("bob")["error"], "ServiceUnavailable") << "and not a new account in the place of his";
}

TEST_F(HostileRequestsTest, TheAccountServiceNamesOnlyWhoHasNoName) {
    const auto isNamed = [&](const TestClient& client, const char* name) {
        return Ask("UpdateUserTitleDisplayName", {{"DisplayName", name}}, client.ticket)
            .contains("DisplayName");
    };
    EXPECT_TRUE(isNamed(ann, "New PlayerAbc123def45"));
    EXPECT_FALSE(isNamed(ann, "Ann")) << "that has a price";
    ann.Change([](StoredPlayer& player) { player.displayName = "Ann"; });
    for (const char* name : {"ann", "B\nob", "B\x01ob", "B ob", "New Player\nBob", "Bob who is too long"})
        EXPECT_FALSE(isNamed(bob, name)) << name;
    EXPECT_TRUE(isNamed(bob, "Bob"));
}

TEST_F(HostileRequestsTest, OneAccountTakesOnePlaceInTheChat) {
    TestClient again(*this, "ann");
    for (TestClient* client : {&ann, &again}) {
        GoToTheChat(*client);
        EXPECT_EQ(EnterTheChat(*client, "English").Header.Error, 0);
    }
    EXPECT_TRUE(ann.Until([&] { return ann.hasEnded; }));
    EXPECT_FALSE(ann.lastWords.empty()) << "or it would come back, and end the other one";
    EXPECT_TRUE(again.me->IsConnected());
}

TEST_F(HostileRequestsTest, AConnectionWithoutTheKeyIsClosed) {
    const std::string address = ann.me->Peer()->Address();
    ann.connection.Stop();
    ann.hasEnded = false;
    ann.connection.StartTCP("127.0.0.1", std::stoi(address.substr(address.rfind(':') + 1)));
    EXPECT_TRUE(ann.Until([&] { return ann.hasEnded; })) << "over TCP it is never shown";
}

TEST_F(HostileRequestsTest, TheServerChecksRequirementsOfTheClient) {
    ann.Change([](StoredPlayer& player) { player.AddItem("UltimateGearKWChoiceChest"); });
    const UseItemChoiceChestRequest open{
        .itemId = "UltimateGearKWChoiceChest",
        .itemChoiceId = FindChoiceChest("UltimateGearKWChoiceChest")->contents[0]};
    EXPECT_EQ(ann.ErrorOf(open), Error::WRONG_REQUEST) << "before its stage";
    ann.Change([](StoredPlayer& player) { player.statistics["stage"] = 1501; });
    EXPECT_EQ(ann.ErrorOf(open), 0);
    const Text bad(GameConfigManager::configBadNickName->Records()[0]->word);
    EXPECT_EQ(ann.ErrorOf(ChangeNameRequest{.newNickName = bad + "xyz"}), Error::WRONG_REQUEST);
}

TEST_F(HostileRequestsTest, ANewVipLevelBringsOneMail) {
    const auto hasMail = [&] {
        return Ask("ExecuteCloudScript", {{"FunctionName", "Send_Inbox_Level_Vip_Up"}}, ann.ticket)
            .contains("FunctionResult");
    };
    EXPECT_FALSE(hasMail());
    ann.Change([](StoredPlayer& player) { player.statistics["vipLevel"] = 1; });
    EXPECT_TRUE(hasMail());
    EXPECT_FALSE(hasMail());
}

TEST_F(HostileRequestsTest, TheChatRemembersSoManyRooms) {
    GoToTheChat(ann);
    const auto enter = [&](const Text& language) { return EnterTheChat(ann, language); };
    const auto say = [&](const Text& language) {
        Record(ann).talkedUntil = {};
        return ann.Ask(ChatPlayerSendChatRequest{
            .server = 1, .message = "two\nlines", .chanel = ChatChanel::LANGUAGE, .roomName = language});
    };
    EXPECT_NE(enter(std::string(100'000, 'x')).Header.Error, 0);
    enter("!");
    EXPECT_EQ(say("!").msg->textMessage, "two lines");
    EXPECT_EQ(enter("!").languageChanelHistory.Count(), 1);
    for (int i = 100; i < 200; ++i) {
        const Text language = std::to_string(i);
        enter(language);
        say(language);
    }
    EXPECT_EQ(enter("199").languageChanelHistory.Count(), 1);
    EXPECT_EQ(enter("!").languageChanelHistory.Count(), 0);

    int refused = 0;
    for (int i = 0; i < 40; ++i)
        refused += ann.ErrorOf(ChatPlayerSendChatRequest{.server = 1, .message = "buy gems"}) != 0;
    EXPECT_GT(refused, 0) << "nobody types that fast";
}

TEST_F(HostileRequestsTest, ATeamWithTooManyHeroesIsRefused) {
    const Text hero = Record(ann).Section<CampaignFormation>().l.begin()->second;
    const Map<int, Text> team{{0, hero}}, none = kEmpty;
    EXPECT_EQ(ann.ErrorOf(SetupFormationRequest{
                  .gameMode = GameMode::ARENA, .heroes = {{7, hero}}, .setupDefend = true}),
              Error::FORMATION_INVALID);
    const auto errorOf = [&](const List<Map<int, Text>>& teams) {
        return ann.ErrorOf(SetupTournamentRequest{.team = teams, .setupDefend = true});
    };
    EXPECT_EQ(errorOf({team, team, none}), Error::FORMATION_HERO_DUPLICATE);
    EXPECT_EQ(errorOf({team, none, none, none}), Error::FORMATION_INVALID);
    EXPECT_EQ(errorOf({team, none, none}), 0);
}

TEST_F(HostileRequestsTest, ATeamWithInvalidHeroesIsRefused) {
    Text first, copy, elf;
    ann.Change([&](StoredPlayer& player) {
        const auto add = [&](const char* id) { return Text(player.AddItem(id).ItemInstanceId); };
        first = add("hero_Ares"), copy = add("hero_Ares"), elf = add("hero_Bram");
    });
    ASSERT_NE(first, copy);
    const Map<int, Text> one{{0, first}}, other{{0, copy}}, both{{0, first}, {1, copy}};
    EXPECT_EQ(ann.ErrorOf(SetupFormationRequest{.gameMode = GameMode::ARENA, .heroes = both}),
              Error::FORMATION_HERO_DUPLICATE);
    EXPECT_EQ(ann.ErrorOf(SetupTournamentRequest{.team = {one, other}, .setupDefend = true}),
              Error::FORMATION_HERO_DUPLICATE);
    EXPECT_EQ(ann.ErrorOf(SetupTeamCampaignFormationRequest{.teamHeroes = {{0, one}, {1, one}}}),
              Error::FORMATION_HERO_DUPLICATE);
    EXPECT_EQ(ann.ErrorOf(SetupFormationRequest{
                  .gameMode = GameMode::TOWER, .heroes = {{0, elf}}, .towerType = TowerRace::Beast}),
              Error::FORMATION_TOWER_RACE_INVALID);
}

TEST_F(HostileRequestsTest, AvatarsAndFramesMustBeOwned) {
    for (const int picture : {0, 999'999'999, -999'999'999, std::numeric_limits<int>::min()})
        EXPECT_EQ(ann.ErrorOf(ChangeAvatarRequest{.heroId = picture}), Error::WRONG_REQUEST);
    constexpr int kForLevel100 = 3;
    EXPECT_EQ(ann.ErrorOf(ChangeFrameRequest{.frameId = kForLevel100}), Error::WRONG_REQUEST);
    ann.Change([](StoredPlayer& player) { player.AddItem("FRAME_LEVEL_100"); });
    for (const int frame : {kForLevel100, 0}) EXPECT_EQ(ann.ErrorOf(ChangeFrameRequest{.frameId = frame}), 0);
}

TEST_F(HostileRequestsTest, AnImpossibleIdIsNoDamagedRecord) {
    int errors = 0;
    LogWatcher log([&](LogLevel level, std::string_view) { errors += level == LogLevel::Error; });
    const std::string ticket = ann.ticket, id(1000, 'A');
    EXPECT_EQ(Ask("GetPlayerProfile", {{"PlayFabId", id}}, ticket)["error"], "AccountNotFound");
    EXPECT_EQ(errors, 0) << "they would all be remembered";
}

TEST_F(HostileRequestsTest, PowerRatingsOfTheClientAreLimited) {
    const int power = Record(ann).Statistic("powerCampaign");
    for (const int told : {2'147'483'647, 1})
        EXPECT_EQ(ann.ErrorOf(
                      UpdateFormationPowerRatingRequest{.gameMode = GameMode::CAMPAIGN, .powerRating = told}),
                  0);
    EXPECT_GT(Record(ann).Statistic("powerCampaign"), 1);
    EXPECT_LT(Record(ann).Statistic("powerCampaign"), std::max(power, 100) * 100);
}

TEST_F(HostileRequestsTest, AClockThatWasAheadCostsNoIncome) {
    const DateTime today = DateTime::Of(2030, 1, 10, 8);
    Clock::SetUtcNow(today.AddDays(30));
    EXPECT_EQ(ann.ErrorOf(CollectIdleRewardRequest{}), 0);
    EXPECT_EQ(ann.ErrorOf(ClaimDailyLoginRequest{.day = 0}), 0);
    const ClaimFreeGemRequest video{.nextClaimAt = today.AddDays(31), .flagReset = true, .gemRequest = 20};
    EXPECT_EQ(ann.ErrorOf(video), 0);
    Clock::SetUtcNow(today);
    EXPECT_EQ(ann.ErrorOf(CollectIdleRewardRequest{}), 0);
    backend->Update();
    Clock::SetUtcNow(today.AddDays(1));
    EXPECT_GT(ann.Ask(CollectIdleRewardRequest{}).elapseSeconds, 3600);
    EXPECT_EQ(ann.ErrorOf(ClaimDailyLoginRequest{.day = 1}), 0);
    EXPECT_EQ(ann.ErrorOf(video), 0);
}

TEST_F(HostileRequestsTest, ARankFromBeforeTheyWereCheckedBecomesAMembers) {
    SharedClanInfo info;
    info.name = "Owls";
    Clans& clans = backend->Game().AllClans();
    StoredClan& clan = clans.Found(info, 1);
    const Text id = clan.Id();
    ann.Change([&](StoredPlayer& player) { Clans::Enter(player, clan); });
    clans.Add(clan, Record(ann), static_cast<ClanRoleType>(-7));
    Restart();
    EXPECT_EQ(backend->Game().AllClans().Find(id)->clan.members.at(0)->role, ClanRoleType::MEMBER);
}

}  // namespace talvenor::backend
