#include <algorithm>

#include "ComputerPlayers.h"
#include "TestClient.h"
#include "battle/GameManager.h"
#include "engine/io/Settings.h"
#include "engine/scene/Scenes.h"
#include "foundation/SceneName.h"
#include "net/accounts/PlayFabWebClient.h"
#include "platform/PlatformUtils.h"
#include "pvp/battle_server/ServerBattle.h"

namespace talvenor::backend {

TEST_F(BackendTest, ABattleServerFindsTheTeamsOfBothPlayersHere) {
    TestClient somebody(*this);
    ASSERT_EQ(somebody.Connect(), 0);
    ComputerPlayers others(backend->Game());  // have teams, and are created once a real player is there
    const auto found = [&](int number) {
        return ComputerPlayers::Find(backend->Game().Players(), 1, number);
    };
    while (!found(2)) others.Update();

    PlatformUtils::isHeadless = true;
    Settings::Set("battleServer.accountId", "battle server");
    PlayFabWebClient accounts(backend->Url());
    PlayFabClient::Instance = &accounts;
    ServerBattle::arguments = {.match = 7, .playerId1 = found(1)->id, .playerId2 = found(2)->id};
    Scenes::Load(SceneName::ServerOnly);
    const auto isPrepared = [] { return GameManager::instance && GameManager::instance->IsPreparePhase(); };
    EXPECT_TRUE(Until(isPrepared, [] {}));
    const ServerBattle& match = *ServerBattle::instance;
    for (const auto& teams : {match.teamP1, match.teamP2})
        EXPECT_TRUE(std::ranges::any_of(teams, [](const HeroTeam& team) { return !team.empty(); }));
    EXPECT_EQ(match.messageLogs.Count(), 0);
    Loop::Reset();
    PlayFabClient::Instance = nullptr;
    PlatformUtils::isHeadless = false;
}

}  // namespace talvenor::backend
