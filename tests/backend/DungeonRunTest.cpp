#include <algorithm>
#include <map>
#include <set>
#include <utility>
#include <vector>

#include "TestClient.h"
#include "answers/DungeonFloors.h"
#include "engine/math/Random.h"
#include "engine/time/Clock.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigReward.h"
#include "model/config/ConfigRune.h"
#include "model/config/ConfigVip.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/HeroHelper.h"
#include "model/items/GiftPack.h"
#include "model/items/PFItemRune.h"
#include "model/modes/DungeonMode.h"
#include "model/net/messages/DungeonMessages.h"
#include "model/net/messages/FormationMessages.h"

namespace talvenor::backend {

using Kind = DungeonNodeType;

/// A player in the middle of the campaign, without a screen.
struct DungeonRunTest : BackendTest {
    DateTime now = DateTime::Of(2030, 5, 6, 12, 0);
    std::optional<TestClient> client;
    Random luck{7};
    std::map<Kind, std::string> lastEnemies;
    int strongest = 0;  // the power of the strongest enemies on this floor

    DungeonRunTest() {
        Clock::SetUtcNow(now);
        client.emplace(*this);
        EXPECT_EQ(client->Connect(), 0);
        client->Change([](StoredPlayer& player) {
            player.statistics["stage"] = 804;
            player.currencies["GE"] = 100'000;
            player.AddItem("ELIXIR", 3);
        });
        EnterTeam();
    }

    const StoredPlayer& Player() { return *backend->Game().Players().Find(client->id); }
    DungeonMode Run() { return Player().Section<DungeonMode>(); }
    /// Sets the places that come next.
    void Stand(Kind left, Kind right = Kind::EMPTY) {
        client->Change([&](StoredPlayer& player) {
            player.Edit<DungeonMode>([&](auto& run) {
                run.nextNode->nodeLeft = left;
                run.nextNode->nodeRight = right;
                run.nextNode->nodeChosen = -1;
            });
        });
    }
    void EnterTeam() {
        const Text hero = client->Hero("hero_Kha");
        EXPECT_EQ(
            client->ErrorOf(SetupFormationRequest{.gameMode = GameMode::DUNGEON, .heroes = {{3, hero}}}), 0);
    }
    DungeonCompletedNodeResponse Fight(BattleResult result, float hp, int way = 0) {
        const auto node = Run().nextNode;
        if (node->nodeChosen < 0) EXPECT_EQ(client->ErrorOf(DungeonChooseNodeRequest{.node = way}), 0);
        EXPECT_EQ(client->ErrorOf(DungeonStartBattleRequest{}), 0);
        auto heroes = Run().listHeroes;
        for (const auto& hero : heroes) {
            hero->hpPercent = hp;
            hero->status = hp > 0 ? HeroStatus::ALIVE : HeroStatus::DIED;
        }
        return client->Ask(DungeonCompletedNodeRequest{.heroesStatus = heroes, .result = result});
    }
    static int PowerOf(const List<std::shared_ptr<BattleHeroInfo>>& heroes) {
        HeroTeam team = kEmpty;
        for (const auto& hero : heroes) team[hero->idx] = hero;
        return HeroHelper::GetFormationPowerRating(team);
    }
    /// Takes the next step, whatever lies there, and returns what it was.
    Kind GoOn() {
        const auto node = Run().nextNode;
        const bool hasTwoWays = node->nodeChosen < 0;
        const int way = hasTwoWays ? luck.Int(0, 2) : node->nodeChosen;
        const Kind kind = way ? node->nodeRight : node->nodeLeft;
        int error = 0;
        switch (kind) {
            case Kind::NORMAL_BATTLE:
            case Kind::ELITE_BATTLE:
            case Kind::BOSS:
            case Kind::MYSTERY_BOSS:
                EXPECT_NE(client->ErrorOf(DungeonCompletedNodeRequest{.pathChosen = way}), 0) << "no fight";
                EXPECT_FALSE(node->listEnemiesNormal.empty() && node->listEnemiesHard.empty() &&
                             node->listEnemiesMysteryBoss.empty());
                if (node->nodeLeft == Kind::NORMAL_BATTLE)
                    EXPECT_GT(PowerOf(node->listEnemiesHard), 1.05 * PowerOf(node->listEnemiesNormal))
                        << "the hard battle is the harder one";
                node->nodeChosen = way;
                EXPECT_NE(ToJson(node->GetListEnemies(101)), lastEnemies[kind]) << "the next are others";
                lastEnemies[kind] = ToJson(node->GetListEnemies(101));
                if (const int power = PowerOf(node->GetListEnemies(101)); kind == Kind::BOSS)
                    EXPECT_GE(power, std::exchange(strongest, 0)) << "nobody on his floor is stronger";
                else
                    strongest = std::max(strongest, power);
                error = Fight(BattleResult::WIN, 0.5f, way).Header.Error;
                EXPECT_EQ(client->ErrorOf(DungeonCompletedNodeRequest{.heroesStatus = Run().listHeroes,
                                                                      .result = BattleResult::WIN}),
                          Error::DUNGEON_END_INVALID)
                    << "told twice";
                break;
            case Kind::STORE:
                EXPECT_EQ(client->ErrorOf(DungeonChooseNodeRequest{.node = way}), 0);
                EXPECT_EQ(client->ErrorOf(DungeonBuyItemRequest{.idx = 1}), 0);
                EXPECT_EQ(client->ErrorOf(DungeonBuyItemRequest{.idx = 1}), Error::DUNGEON_ITEM_BOUGHT);
                EXPECT_EQ(client->ErrorOf(DungeonBuyItemRequest{.idx = 99}), Error::DUNGEON_ITEM_NOT_FOUND);
                [[fallthrough]];
            default:
                error = client->ErrorOf(DungeonCompletedNodeRequest{.idxItem = 1, .pathChosen = way});
        }
        EXPECT_EQ(error, 0) << "at " << ToString(kind);
        return kind;
    }
};

TEST_F(DungeonRunTest, EveryStepLeadsToTheNextUntilTheRunIsOver) {
    std::set<Kind> seen;
    for (int floor = 0; floor <= 2; ++floor) {
        int step = 1;
        for (int visits = 0; !Run().giftPackFinishedFloor; ++visits) {
            ASSERT_LT(visits, 40) << "the floor has no end";
            ASSERT_EQ(Run().floor, floor);
            EXPECT_GE(Run().nextNode->node, step);
            EXPECT_LE(Run().nextNode->node, step + 1);
            step = Run().nextNode->node;
            const auto node = Run().nextNode;
            if (!node->listRunesToChoose.empty())
                EXPECT_EQ(node->nodeChosen ? node->nodeRight : node->nodeLeft, Kind::RUNE);
            seen.insert({node->nodeLeft, node->nodeRight});
            GoOn();
        }
        EXPECT_EQ(step, 10);
        EXPECT_NE(client->ErrorOf(DungeonCompletedNodeRequest{}), 0) << "the chest comes first";
        const auto chest = client->Ask(DungeonClaimRewardRequest{});
        EXPECT_FALSE(chest.giftPack->IsEmpty());
        EXPECT_EQ(chest.finishedDungeon, floor == 2);
        EXPECT_EQ(client->ErrorOf(DungeonClaimRewardRequest{}), Error::DUNGEON_END_REWARD_EMPTY);
        if (floor == 0) {
            EXPECT_EQ(client->ErrorOf(DungeonChooseHardModeRequest{}),
                      Error::DUNGEON_HARD_MODE_FLOOR_INVALID);
            EXPECT_EQ(client->ErrorOf(DungeonCompletedNodeRequest{}), 0);
        } else if (floor == 1) {
            client->Change([](StoredPlayer& player) { player.statistics["stage"] = 9999; });  // all won
            EXPECT_EQ(client->ErrorOf(DungeonChooseHardModeRequest{}), 0);
            DungeonMode run = Run();
            EXPECT_TRUE(std::exchange(run.hardMode, false));
            EXPECT_GT(PowerOf(run.nextNode->listEnemiesHard),
                      PowerOf(DungeonFloors(Player(), run).Step(1)->listEnemiesHard))
                << "stronger ones, also when no stage is left";
        }
    }
    for (int kind = static_cast<int>(Kind::NORMAL_BATTLE); kind <= static_cast<int>(Kind::MYSTERY_BOSS);
         ++kind)
        if (static_cast<Kind>(kind) != Kind::DOOR)
            EXPECT_TRUE(seen.contains(static_cast<Kind>(kind))) << ToString(static_cast<Kind>(kind));
    EXPECT_FALSE(Run().listRunes.empty());
    EXPECT_EQ(client->ErrorOf(DungeonCompletedNodeRequest{}), Error::DUNGEON_FINISHED_ALREADY);
    EXPECT_EQ(client->ErrorOf(DungeonUseElixirRequest{}), Error::DUNGEON_FINISHED_ALREADY);
}

TEST_F(DungeonRunTest, TheTreasureBossPaysVipsMore) {
    client->Change([](StoredPlayer& player) { player.statistics["vipLevel"] = 15; });
    const int bonus = GameConfigManager::ConfigVip->GetConfigRecordByLevel(15)->coinDungeonTrial;
    ASSERT_GT(bonus, 0);
    const auto& usual = ConfigReward::RowOf("DUNGEON_TREASURE_BOSS").rewardMap;
    for (const auto& [coin, amount] : DungeonFloors(Player(), Run()).Treasure().PrimitiveInts)
        EXPECT_EQ(amount, usual.Get(coin) * (100 + bonus) / 100);
}

TEST_F(DungeonRunTest, ARuneIsOfferedAgainOnlyIfThatMakesItStronger) {
    const auto idOf = [](const char* name) {
        return GameConfigManager::configRune->Find(&ConfigRuneRecord::itemName, name)->id;
    };
    const int bread = idOf("Shared_Bread"), hunter = idOf("Trophy_Hunter");  // each up to four times
    DungeonMode run = Run();
    run.listRunes = kEmpty;
    const auto hold = [&](int id) {
        run.listRunes.push_back(std::make_shared<PFItemRune>(PFItemRune{.id = id}));
    };
    for (const auto& ids : {ConfigRune::runeRareId(), ConfigRune::runeEpicId()})
        for (const int id : ids)
            for (int i = 0; i < (id == bread ? 3 : 4); ++i) hold(id);
    std::set<int> offered;
    for (int i = 0; i < 50; ++i) {
        PFDungeonNode node;
        DungeonFloors(Player(), run).FillNode(node, Kind::RUNE);
        EXPECT_EQ(node.listRunesToChoose.Count(), 3);
        offered.insert(node.listRunesToChoose.begin(), node.listRunesToChoose.end());
    }
    EXPECT_TRUE(offered.contains(bread));
    EXPECT_FALSE(offered.contains(hunter));

    for (int choices : {1, 2}) {
        Stand(Kind::RUNE);
        client->Change([&](StoredPlayer& player) {
            player.Edit<DungeonMode>([&](auto& stored) { stored.nextNode->listRunesToChoose = {bread}; });
        });
        EXPECT_EQ(client->ErrorOf(DungeonCompletedNodeRequest{}), 0);
        EXPECT_EQ(Run().listRunes.Count(), choices) << "the list of runes shows each choice";
    }
}

TEST_F(DungeonRunTest, ALostFightLeavesItsMarksOnBothSides) {
    client->Change([](StoredPlayer& player) {
        player.Edit<DungeonMode>([&](auto& run) {
            run.nextNode->listEnemiesNormal = kEmpty;
            for (int slot : {0, 1, 2})
                run.nextNode->listEnemiesNormal.push_back(std::make_shared<BattleHeroInfo>(BattleHeroInfo{
                    .idx = slot, .id = slot == 2 ? 5 : 4, .instanceId = std::to_string(slot), .level = 1}));
        });
    });
    EXPECT_EQ(client->ErrorOf(DungeonChooseNodeRequest{.node = 0}), 0);
    EXPECT_NE(client->ErrorOf(DungeonChooseNodeRequest{.node = 1}), 0) << "there is no way back";
    EXPECT_EQ(client->ErrorOf(DungeonStartBattleRequest{}), 0);
    auto heroes = Run().listHeroes;
    ASSERT_EQ(heroes.Count(), 1);
    heroes[0]->status = HeroStatus::DIED;
    const auto told = [](int id, float hp) {
        return std::make_shared<BattleHeroInfo>(BattleHeroInfo{
            .id = id, .hpPercent = hp, .status = hp > 0 ? HeroStatus::ALIVE : HeroStatus::DIED});
    };
    EXPECT_EQ(client->ErrorOf(
                  DungeonCompletedNodeRequest{.heroesStatus = heroes,
                                              .result = BattleResult::LOSE,
                                              .enemiesStatus = {told(5, 1), told(4, 0), told(4, 0.3f)}}),
              0);
    const auto enemies = Run().nextNode->listEnemiesNormal;
    EXPECT_EQ(Run().nextNode->node, 1);
    EXPECT_EQ(enemies[0]->status, HeroStatus::DIED);
    EXPECT_FLOAT_EQ(enemies[1]->hpPercent, 0.3f);
    EXPECT_FLOAT_EQ(enemies[2]->hpPercent, 1);
    EXPECT_EQ(client->ErrorOf(DungeonStartBattleRequest{}), Error::DUNGEON_HEROES_EMPTY);

    EXPECT_EQ(client->ErrorOf(DungeonUseElixirRequest{}), 0);
    EXPECT_EQ(Run().listHeroes[0]->status, HeroStatus::ALIVE);
    EXPECT_EQ(client->ErrorOf(DungeonUseElixirRequest{}), Error::DUNGEON_HEROES_EMPTY) << "nobody needs it";
    EXPECT_EQ(client->ErrorOf(DungeonStartBattleRequest{}), Error::DUNGEON_HEROES_EMPTY) << "not sent yet";
    EnterTeam();
    EXPECT_EQ(Run().listHeroes.Count(), 1) << "he is there already";
    EXPECT_EQ(Fight(BattleResult::WIN, 0.4f).Header.Error, 0);
    EXPECT_EQ(Run().nextNode->node, 2);

    Stand(Kind::HEAL);
    EXPECT_EQ(client->ErrorOf(DungeonCompletedNodeRequest{}), 0);
    EXPECT_FLOAT_EQ(Run().listHeroes[0]->hpPercent, 1);
    Stand(Kind::RESURRECTION);
    EXPECT_TRUE(client->Ask(DungeonCompletedNodeRequest{}).heroChosenResurrect.empty()) << "all are well";

    client->Change([](StoredPlayer& player) {
        player.Edit<DungeonMode>([](auto& run) {
            for (const int level : {3, 9, 5})
                run.listHeroes.push_back(std::make_shared<BattleHeroInfo>(
                    BattleHeroInfo{.idx = -1,
                                   .id = 4,
                                   .instanceId = "sp_" + std::to_string(level),
                                   .level = level,
                                   .hpPercent = 0,
                                   .status = HeroStatus::DIED}));
        });
    });
    Stand(Kind::RESURRECTION);
    EXPECT_EQ(client->Ask(DungeonCompletedNodeRequest{}).heroChosenResurrect, "sp_9")
        << "the best comes back";
}

TEST_F(DungeonRunTest, ANewRunTakesThePlaceOfAFightThatGoesOn) {
    const DateTime end = Run().sessionTime;
    EXPECT_GT(end, now);
    EXPECT_LE(end, now.AddDays(2));
    EXPECT_EQ(client->ErrorOf(DungeonChooseNodeRequest{.node = 0}), 0);
    EXPECT_EQ(client->ErrorOf(DungeonStartBattleRequest{}), 0);
    Clock::SetUtcNow(end.AddSeconds(1));
    backend->Update();
    EXPECT_EQ(client->ErrorOf(DungeonCompletedNodeRequest{.result = BattleResult::WIN}),
              Error::DUNGEON_END_INVALID);
    EXPECT_EQ(Run().nextNode->node, 1);
    EXPECT_TRUE(Run().listHeroes.empty());
    EXPECT_EQ(Run().sessionTime, end.AddDays(2));
}

TEST_F(DungeonRunTest, TheNextDungeonsHoldOthersWhoAreAsStrong) {
    for (const int stage : {106, 313, 804}) {
        client->Change([&](StoredPlayer& player) { player.statistics["stage"] = stage; });
        std::set<std::multiset<int>> teams;
        std::vector<int> powers;
        for (int dungeon = 0; dungeon < 3; ++dungeon) {
            Clock::SetUtcNow(Run().sessionTime.AddSeconds(1));
            backend->Update();
            EXPECT_NE(client->ErrorOf(DungeonClaimRewardRequest{}), 0);
            const auto enemies = Run().nextNode->listEnemiesNormal;
            std::multiset<int> team;
            for (const auto& enemy : enemies) team.insert(enemy->id);
            teams.insert(team);
            powers.push_back(PowerOf(enemies));
        }
        EXPECT_EQ(teams.size(), 3) << "at " << stage;
        const auto [weakest, strongest] = std::ranges::minmax(powers);
        EXPECT_LT(strongest, 1.1 * weakest) << "at " << stage;
    }
}

}  // namespace talvenor::backend
