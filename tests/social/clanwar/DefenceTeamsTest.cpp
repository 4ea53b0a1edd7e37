#include <gtest/gtest.h>

#include "engine/Loop.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/net/messages/AccountMessages.h"
#include "model/net/messages/ClanWarMessages.h"
#include "model/social/ClanPlayer.h"
#include "model/social/MasterClan.h"
#include "net/Servers.h"
#include "net/api/ServerAPINetwork.h"
#include "social/clan/ClientClanManager.h"
#include "social/clanwar/DefenceTeams.h"
#include "support/StartLogin.h"
#include "support/TestAccounts.h"
#include "support/TestScreens.h"

namespace talvenor {
namespace {

using Manager = ClientClanManager;

/// Makes a war with two bases of the first tower; "" stands for nobody.
std::shared_ptr<ClanWar> WarOf(const Text& first, const Text& second) {
    auto war = std::make_shared<ClanWar>();
    int id = 0;
    for (const Text& holder : {first, second}) {
        const auto base = std::make_shared<ClanTowerDefenseBasePlayer>();
        base->id = ++id;
        if (!holder.empty()) {
            base->memberAssigned = std::make_shared<ClanPlayer>();
            base->memberAssigned->playFabId = holder;
            base->listHeroes = {std::make_shared<BattleHeroInfo>(BattleHeroInfo{.instanceId = holder})};
        }
        war->listTowerDefenseStatus[1].push_back(base);
    }
    return war;
}
std::string Holders() {
    std::string holders;
    for (const auto& base : Manager::myClan->clanWar->listTowerDefenseStatus[1]) {
        holders += base->memberAssigned ? base->memberAssigned->playFabId : Text("-");
        holders += base->listHeroes.empty() ? "- " : std::string(base->listHeroes[0]->instanceId) + " ";
    }
    return holders;
}

}  // namespace

/// The server's message that teams have moved may arrive before the answer to the request, or long after it.
TEST(DefenceTeams, StandWhereTheServerSaysWhateverComesFirst) {
    struct {
        const char *first, *second, *now;
        bool isNewsFirst;
    } cases[] = {{"A", "", "-- AA ", false},
                 {"A", "", "-- AA ", true},
                 {"A", "B", "BB AA ", false},
                 {"A", "B", "BB AA ", true}};
    for (const auto& c : cases) {
        TestServer server;
        TestScreens screens;
        TestAccounts accounts;
        server.router.Subscribe<LoginRequest>([](LoginRequest& request, NetPlayer& player) {
            LoginResponse response{.token = "token"};
            response.Receipt = std::make_shared<SyncPlayerDataReceipt>();
            player.Reply(request, response);
        });
        server.router.Subscribe<ClanWarSwitchAssignBaseRequest>([&](auto& request, NetPlayer& player) {
            if (c.isNewsFirst) {
                ClanWarUpdateMessageServer news;
                news.clanWar = WarOf(c.second, c.first);
                player.Send(news);
            }
            player.Reply(request, ClanWarSwitchAssignBaseResponse());
        });
        const auto until = [&](auto condition) {
            return Until(
                server, [] { Loop::Frame(0.01); }, condition);
        };
        StartLogin(accounts, server);
        ASSERT_TRUE(until([] { return ServerAPINetwork::Instance().LoginAPISuccess; }));
        Manager::myClan = std::make_shared<MasterClan>();
        Manager::myClan->clanWar = WarOf(c.first, c.second);
        bool isMoved = false;
        DefenceTeams::Move(1, 1, 1, 2, [&] { isMoved = true; });
        EXPECT_TRUE(until([&] { return isMoved; }));
        EXPECT_EQ(Holders(), c.now) << c.isNewsFirst;
        Manager::ClearAll();
        Loop::Reset();
    }
}

}  // namespace talvenor
