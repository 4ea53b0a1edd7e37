#include <gtest/gtest.h>

#include "data/Me.h"
#include "heroes/team_setup/SubFormations.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/heroes/SavedTeams.h"
#include "model/net/codes/NetAPIErrorCode.h"
#include "model/net/messages/AccountMessages.h"
#include "model/net/messages/FormationMessages.h"
#include "net/Servers.h"
#include "net/api/ServerAPINetwork.h"
#include "support/EngineTest.h"
#include "support/StartLogin.h"
#include "support/TestAccounts.h"
#include "support/TestScreens.h"

namespace talvenor {
namespace {

/// A player with the teams "1" and "2", of one hero each, and a server that refuses some requests.
struct SubFormationsTest : EngineTest {
    TestServer server;
    TestScreens screens;
    TestAccounts accounts;
    std::vector<int> refused;  // numbers of the requests that it refuses, from 1
    int asked = 0;

    SubFormationsTest() {
        GameConfigManager::LoadAll();
        server.router.Subscribe<LoginRequest>([](LoginRequest& request, NetPlayer& player) {
            LoginResponse response{.token = "token"};
            response.Receipt = std::make_shared<SyncPlayerDataReceipt>();
            player.Reply(request, response);
        });
        server.router.Subscribe<SetupFormationRequest>(
            [this](SetupFormationRequest& request, NetPlayer& player) {
                Answer(request, player, request.idxSubFormation, {request.heroes, request.formationName});
            });
        server.router.Subscribe<ClearFormationRequest>(
            [this](ClearFormationRequest& request, NetPlayer& player) {
                Answer(request, player, request.idxFormation, {});
            });
        server.router.Subscribe<SetupSubFormationNameRequest>(
            [this](SetupSubFormationNameRequest& request, NetPlayer& player) {
                Answer(request, player, request.idx, {Saved(request.idx).l, request.name});
            });
        StartLogin(accounts, server);
        EXPECT_TRUE(Until([] { return ServerAPINetwork::Instance().LoginAPISuccess; }));
        for (int i : {0, 1}) {
            auto hero = std::make_shared<ItemInstance>();
            hero->ItemInstanceId = "hero" + std::to_string(i + 1);
            hero->ItemId = GameConfigManager::configHero->GetConfigRecordById(i + 1)->catalogId;
            hero->ItemClass = "Hero";
            PlayerMe()->Inventory.Set(hero);
            Saved(i) = {{{i, hero->ItemInstanceId}}, std::to_string(i + 1)};
        }
    }

    bool Until(auto condition) {
        return talvenor::Until(
            server, [] { Loop::Frame(0.001); }, condition);
    }
    static SubFormation& Saved(int index) {
        return *PlayerMe()->Data.KeyFormation.GetSubFormationByIndex(index);
    }
    template <class Question>
    void Answer(Question& request, NetPlayer& player, int index, const SubFormation& team) {
        const bool isRefused = std::ranges::count(refused, ++asked) > 0;
        for (int i = 0; i < 3 && !isRefused && !team.l.empty(); ++i)
            if (Saved(i).l == team.l) Saved(i) = Saved(index);  // a team stands in one place only
        if (!isRefused) Saved(index) = team;
        player.Reply(request, typename Question::Answer(),
                     isRefused ? NetAPIErrorCode::FORMATION_INVALID : 0);
    }
    /// Returns the saved teams by place, as the server has them: "1:hero1 2:hero2 -".
    static std::string Teams() {
        std::string text;
        for (int i = 0; i < 3; ++i) {
            const auto heroes = SubFormations::HeroesOf(i);
            text += heroes.empty() ? "-" : SubFormations::NameOf(i) + ":" + heroes[0].instanceId;
            if (i < 2) text += " ";
        }
        return text;
    }
    /// Moves a team up. Returns true if the server has accepted it.
    bool MoveUp(int index) {
        int done = -1;
        EXPECT_TRUE(SubFormations::MoveUp(index, [&](bool isDone) { done = isDone; }));
        EXPECT_FALSE(SubFormations::MoveUp(index, {})) << "a second tap";
        EXPECT_TRUE(Until([&] { return done >= 0; }));
        return done == 1;
    }
};

TEST_F(SubFormationsTest, ATeamThatMovesUpChangesPlacesAndNothingIsLost) {
    EXPECT_TRUE(MoveUp(1));
    EXPECT_EQ(Teams(), "2:hero2 1:hero1 -");

    refused = {4};  // the second request of this move
    EXPECT_FALSE(MoveUp(1));
    EXPECT_EQ(Teams(), "1:hero1 2:hero2 -");

    refused = {5};
    EXPECT_FALSE(MoveUp(1));
    EXPECT_EQ(asked, 5) << "nothing was written";
    EXPECT_EQ(Teams(), "1:hero1 2:hero2 -");

    Saved(0) = {};
    EXPECT_TRUE(MoveUp(1));
    EXPECT_EQ(Teams(), "2:hero2 - -");
    EXPECT_FALSE(SubFormations::MoveUp(0, {}));

    Saved(2).name = "Bosses";
    EXPECT_TRUE(MoveUp(2));
    EXPECT_EQ(SubFormations::NameOf(1), "Bosses") << "also while it is empty";
}

TEST_F(SubFormationsTest, ATeamIsSavedInTheFirstFreePlace) {
    const Formation board{{3, {.id = 7}}};
    EXPECT_EQ(SubFormations::CanSaveNewSubFormation(board), 2);
    EXPECT_EQ(SubFormations::CanSaveNewSubFormation(SubFormations::Team(1)), SubFormations::kSavedAlready);
    for (int i = 2; i < SubFormations::kMax; ++i) Saved(i).l = {{i % 7, "hero1"}};
    EXPECT_EQ(SubFormations::CanSaveNewSubFormation(board), SubFormations::kAllTaken);
    Saved(0).l.clear();
    EXPECT_EQ(SubFormations::CanSaveNewSubFormation(board), 0);
}

}  // namespace
}  // namespace talvenor
