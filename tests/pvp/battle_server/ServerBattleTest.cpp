#include <bit>
#include <chrono>
#include <nlohmann/json.hpp>
#include <set>
#include <thread>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/units/AIController.h"
#include "engine/describe/Json.h"
#include "engine/describe/MessagePack.h"
#include "engine/io/Settings.h"
#include "engine/scene/Scenes.h"
#include "foundation/SceneName.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PlayerBattleData.h"
#include "model/net/transport/Frame.h"
#include "model/net/transport/NetServer.h"
#include "platform/PlatformUtils.h"
#include "pvp/battle_server/ServerBattle.h"
#include "support/EngineTest.h"
#include "support/TestAccounts.h"

namespace talvenor {
namespace {

/// Starts battle servers, and waits for their results.
struct Coordinator : NetListener {
    std::vector<BattleResultData> words;
    NetServer server{*this};

    explicit Coordinator(int port = 0) { server.Start("127.0.0.1", port, "battle key"); }
    void OnPeerConnected(const std::shared_ptr<NetPeer>&) override {}
    void OnPeerDisconnected(const std::shared_ptr<NetPeer>&, const DisconnectInfo&) override {}
    void OnPeerMessage(const std::shared_ptr<NetPeer>&, FrameReader& frame) override {
        // A frame begins with 1 and its length in four little-endian bytes. Then comes an array of five.
        const auto bytes = std::bit_cast<std::span<const uint8_t>>(frame);
        ASSERT_GT(bytes.size(), 6u);
        EXPECT_EQ(bytes[0], 1);
        EXPECT_EQ(bytes[1] + 256 * bytes[2] + 65536 * bytes[3], static_cast<int>(bytes.size()) - 5);
        EXPECT_EQ(bytes[5], 0x95);
        auto word = FromMessagePack<BattleResultData>(bytes.subspan(5));
        ASSERT_TRUE(word);
        words.push_back(*word);
    }
};

/// Makes a player's teams. `sizes` has a digit for each team: how many heroes it has.
PlayerBattleDataResult Teams(std::string_view sizes) {
    PlayerBattleDataResult all;
    for (size_t team = 0; team < sizes.size(); ++team)
        for (int slot = 0; slot < sizes[team] - '0'; ++slot) {
            const auto* hero = GameConfigManager::configHero->GetConfigRecordById(1 + slot);
            all.heroes.push_back({.idx = slot,
                                  .id = hero->catalogId,
                                  .ins = std::to_string(slot),
                                  .t = 5,
                                  .f = static_cast<int>(team)});
        }
    return all;
}

}  // namespace

struct ServerBattleTest : EngineTest {
    TestAccounts accounts;
    std::map<std::string, std::string> teams;  // by player
    int lastMatch = 0;
    std::unique_ptr<Coordinator> coordinator = std::make_unique<Coordinator>();

    ServerBattleTest() {
        GameConfigManager::LoadAll();
        PlatformUtils::isHeadless = true;
        Settings::Set("KEY_SERVER_BATTLE", "battle key");
        accounts.answers["ExecuteCloudScript"] = [this](const TestAccounts::Json& request) {
            auto whose = FromJson<PlayerBattleDataParam>(request["FunctionParameter"].get<std::string>());
            const std::string& sizes = teams[std::string(std::string_view(whose->id))];
            if (sizes == "unknown") throw PlayFabError{.Error = PlayFabError::AccountNotFound};
            if (sizes == "silent") return TestAccounts::Json::object();
            return TestAccounts::Json{{"FunctionResult", ToJson(Teams(sizes))}};
        };
    }
    ~ServerBattleTest() override { PlatformUtils::isHeadless = false; }

    void Begin(const std::string& first, const std::string& second, int match = 7) {
        teams = {{"A", first}, {"B", second}};
        ServerBattle::arguments = {
            .port = coordinator->server.Port(), .match = match, .playerId1 = "A", .playerId2 = "B"};
        Scenes::Load(SceneName::ServerOnly);
    }
    /// Lets a match pass much faster than in real time.
    template <class Condition>
    bool Until(Condition condition) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
        while (!condition()) {
            if (std::chrono::steady_clock::now() > end) return false;
            Loop::Frame(1.0 / 60);
            if (coordinator) coordinator->server.Update();
        }
        return true;
    }
    BattleResultData Word() {
        const size_t known = coordinator->words.size();
        EXPECT_TRUE(Until([&] { return coordinator->words.size() > known; }));
        return coordinator->words.size() > known ? coordinator->words.back()
                                                 : BattleResultData{.errCode = -1};
    }
    /// Plays a match and returns its result. That of an earlier match may come again, but has another number.
    BattleResultData Match(const std::string& first, const std::string& second) {
        Begin(first, second, ++lastMatch);
        BattleResultData word = Word();
        while (word.match != lastMatch && !HasFailure()) word = Word();
        return word;
    }
};

/// Returns a letter for each battle. W and L: the first player has won or lost it. w and l: won or lost
/// because somebody had no team.
static std::string CourseOf(const BattleResultData& word) {
    std::string course;
    for (const auto& log : word.battleLogs)
        course += log->battleId ? log->isPlayerWin ? 'W' : 'L' : log->isPlayerWin ? 'w' : 'l';
    return course;
}

TEST_F(ServerBattleTest, AMatchEndsWhenASideHasNoTeamLeft) {
    constexpr struct {
        const char *first, *second, *course;
        BattleResult result;
    } matches[] = {
        {"666", "111", "WWW", BattleResult::WIN},   {"111", "666", "LLL", BattleResult::LOSE},
        {"666", "101", "WwW", BattleResult::WIN},   {"101", "666", "LlL", BattleResult::LOSE},
        {"100", "666", "Lll", BattleResult::LOSE},  {"666", "100", "Www", BattleResult::WIN},
        {"006", "011", "llwWW", BattleResult::WIN}, {"000", "666", "", BattleResult::LOSE},
        {"666", "000", "", BattleResult::WIN},
    };
    for (const auto& match : matches) {
        SCOPED_TRACE(std::string(match.first) + " against " + match.second);
        const BattleResultData word = Match(match.first, match.second);
        EXPECT_EQ(word.errCode, 0);
        EXPECT_EQ(word.result, match.result);
        EXPECT_EQ(CourseOf(word), match.course);
        std::set<int64_t> ids;
        for (const auto& log : word.battleLogs)
            if (log->battleId) ids.insert(log->battleId);
        EXPECT_EQ(ids.size(), std::ranges::count_if(CourseOf(word), [](char c) { return c < 'a'; }));
    }
}

TEST_F(ServerBattleTest, TheWinnerFightsOnAsHeIs) {
    Begin("600", "466");
    ASSERT_TRUE(Until([] {
        const Ref<GameManager> battle = GameManager::instance;
        const Ref<ServerBattle> match = ServerBattle::instance;
        return battle && match && match->currTeamP2 == 1 && battle->IsPreparePhase();
    }));
    const HeroTeam& team = ServerBattle::instance->teamP1[0];
    int wounded = 0, fighting = 0;
    for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listHeroOnBoard) {
        const BaseCharacter& hero = *unit->Character();
        if (!unit->IsPlayer()) {
            EXPECT_EQ(hero.CurrentHp(), static_cast<float>(hero.MaxHP()));
            EXPECT_EQ(hero.Fury(), 0);
            continue;
        }
        ++fighting;
        ASSERT_TRUE(team.Contains(unit->idxFormation));
        const BattleHeroInfo& left = *team.Get(unit->idxFormation);
        EXPECT_NEAR(hero.CurrentHp() / static_cast<float>(hero.MaxHP()), left.hpPercent, 0.001);
        EXPECT_EQ(hero.Fury(), left.mana);
        wounded += left.hpPercent < 1;
    }
    EXPECT_EQ(fighting, static_cast<int>(team.size()));
    EXPECT_GT(wounded, 0);
}

TEST_F(ServerBattleTest, AMissingAnswerIsAnErrorNotADefeat) {
    static constexpr auto code = static_cast<int>(BattleServerErrorCode::GET_PLAYER_DATA_FAILED);
    for (const char* failure : {"unknown", "silent"}) {
        EXPECT_EQ(Match(failure, "111").errCode, code) << failure;
        EXPECT_EQ(Match("111", failure).errCode, code) << failure;
    }
    PlayFabClient::Instance = nullptr;
    const BattleResultData word = Match("111", "111");
    EXPECT_EQ(word.errCode, code);
    EXPECT_FALSE(word.messageLogs.empty());
    EXPECT_TRUE(Until([] { return ServerBattle::exitCode == code; }));
}

TEST_F(ServerBattleTest, TheWordWaitsForACoordinatorWhoComesLate) {
    const int port = coordinator->server.Port();
    Begin("100", "000");
    coordinator = nullptr;
    for (int i = 0; i < 60 * 15; ++i) Loop::Frame(1.0 / 60);  // a match without a team ends after 10 s
    EXPECT_FALSE(ServerBattle::exitCode);
    coordinator = std::make_unique<Coordinator>(port);
    EXPECT_EQ(Word().result, BattleResult::WIN);
    EXPECT_TRUE(Until([] { return ServerBattle::exitCode == 0; }));
}

TEST_F(ServerBattleTest, ACoordinatorWhoComesBackHearsItAgainAndNothingIsWellWhenNobodyDoes) {
    const int port = coordinator->server.Port();
    Begin("666", "111");
    const auto inBattle = [] {
        const Ref<GameManager> battle = GameManager::instance;
        return battle && battle->IsBattlePhase();
    };
    ASSERT_TRUE(Until(inBattle));
    coordinator = nullptr;
    ASSERT_TRUE(Until([&] { return !inBattle(); }));
    coordinator = std::make_unique<Coordinator>(port);
    EXPECT_EQ(Word().result, BattleResult::WIN);

    Begin("666", "111");
    ASSERT_TRUE(Until(inBattle));
    coordinator = nullptr;
    EXPECT_TRUE(Until([] {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));  // the server tries for ten real seconds
        return ServerBattle::exitCode.has_value();
    }));
    EXPECT_EQ(ServerBattle::exitCode, ServerBattle::kResultNotDelivered);
}

TEST(BattleServerArguments, AreWholeOrAnError) {
    const auto find = [](std::vector<const char*> arguments) {
        arguments.insert(arguments.begin(), "/srv/game-mirror/-p1-m/talvenor");
        return BattleServerArguments::Find(arguments);
    };
    EXPECT_FALSE(find({"--stage", "3"}));
    const auto good = find({"-m", "7", "-sec", "-m", "-p2", "B", "-port", "5000", "-t", "x", "-p1", "A"});
    ASSERT_TRUE(good);
    EXPECT_EQ(std::tuple(good->port, good->match, good->playerId1, good->playerId2, good->errCode),
              std::tuple(5000, 7, Text("A"), Text("B"), 0));

    const auto error = [&](const std::vector<const char*>& arguments) { return find(arguments)->errCode; };
    EXPECT_EQ(error({"-m", "7", "-port", "5000"}), 10);
    EXPECT_EQ(find({"-m", "7", "-port", "5000"})->port, 5000) << "who waits there wants to hear of it";
    EXPECT_EQ(error({"-m", "7a", "-port", "5000", "-p1", "A", "-p2", "B", "-t", "x", "-sec", "y"}), 11);
    EXPECT_EQ(error({"-m", "7", "-port", "70000", "-p1", "A", "-p2", "B", "-t", "x", "-sec", "y"}), 11);
    EXPECT_EQ(error({"-m", "7", "-port", "5000", "-p1", "A", "-p1", "B", "-t", "x", "-sec", "y"}), 11);
}

}  // namespace talvenor
