#include <gtest/gtest.h>

#include "data/Me.h"
#include "engine/io/Files.h"
#include "heroes/elder_tree/ElderTreeManager.h"
#include "heroes/elder_tree/ElderTreeNode.h"
#include "model/config/ConfigElderTreeSkill.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "support/Battle.h"
#include "support/Blows.h"
#include "support/ElderTrees.h"

namespace talvenor {
namespace {

ElderTreeManager& Trees() { return ElderTreeManager::Instance(); }

TEST(ElderTree, HasANodeForEachSkill) {
    Battle battle({Dummy()}, {Dummy()});
    for (const auto& [rank, skills] : ConfigElderTreeSkill::ListAllSkill())
        for (const SkillTreeConfigInfo& skill : skills) EXPECT_TRUE(Trees().Add(skill.id, 1, 0)) << skill.id;
    EXPECT_EQ(battle.errors, "");
}

// The tree's screen says how much a skill brings each time. Its node stores that in percent or as a fraction.
TEST(ElderTree, GivesWhatItsScreenTells) {
    Battle loadsTheTables({Dummy()}, {Dummy()});
    for (const auto& [rank, skills] : ConfigElderTreeSkill::ListAllSkill())
        for (const SkillTreeConfigInfo& skill : skills) {
            if (skill.type != "stats") continue;
            const auto node = Files::Read(Files::Content("handmade/ElderTree/" + skill.id + ".json"));
            ASSERT_TRUE(node) << skill.id;
            const auto has = [&](float amount) {
                return node->find(fmt::format(": {:g}\n", amount)) != node->npos ||
                       node->find(fmt::format(": {:g},", amount)) != node->npos;
            };
            EXPECT_TRUE(has(skill.valuePercent) || has(skill.valuePercent / 100)) << skill.id;
        }
}

/// Returns values of some units that show whether anything of an elder tree is left on them.
std::vector<float> Strength(const Battle& battle) {
    std::vector<float> numbers;
    for (const Battle::Unit& unit : {battle.Mine(0), battle.Mine(6), battle.Enemy(0), battle.Enemy(6)})
        for (const float number :
             {static_cast<float>(unit->MaxHP()), unit->AttackDamage(), unit->Defense(), unit->Evasion(),
              unit->LifeLeech(), unit->AttackSpeed(), unit->PercentHealingIsAmplified(), unit->ResistDebuff(),
              static_cast<float>(unit->AnotherModifier().size())})
            numbers.push_back(number);
    return numbers;
}

// Seven against seven, and everything that can be learnt on both sides.
TEST(ElderTree, GoesTheSameWayAgainAndLeavesNothingBehind) {
    Battle loadsTheTables({Dummy()}, {Dummy()});
    const auto heroes = GameConfigManager::configHero->Records();
    for (size_t first = 0; first + 14 <= heroes.size(); first += 14) {
        const auto fight = [&] {
            const auto hero = [&](size_t i) { return Hero(heroes[first + i]->name).Level(130); };
            Battle battle({hero(0), hero(1), hero(2), hero(3), hero(4), hero(5), hero(6)},
                          {hero(7), hero(8), hero(9), hero(10), hero(11), hero(12), hero(13)});
            const std::vector<float> before = Strength(battle);
            const auto strengthen = [&] {
                for (const int team : {0, 1})
                    for (const std::string& path : Assets::PathsBelow("ElderTree"))
                        Trees().Add(path.substr(path.rfind('/') + 1), 3, team);
                Trees().OnStart();
                return Strength(battle);
            };
            const std::vector<float> strengthened = strengthen();
            EXPECT_NE(strengthened, before);
            for (int second = 0; second < 90 && !battle.Game().isEndGame; ++second) battle.Run(1);
            EXPECT_TRUE(Trees().Nodes().empty());
            battle.Run(1);
            battle.Game().RetryGame();
            battle.Game().StartBattle();
            EXPECT_EQ(Strength(battle), before);
            EXPECT_EQ(strengthen(), strengthened);
            EXPECT_EQ(battle.errors, "");
            return battle.Trace();
        };
        EXPECT_EQ(fight(), fight()) << "from " << heroes[first]->name << " on";
    }
}

TEST(ElderTree, AnOpponentsTreeStrengthensTheEnemies) {
    Battle battle({Dummy()}, {Dummy()});
    const auto me = std::make_shared<ClientDataPlayer>("me");
    me->Data.KeyElderTree.elderTreeInfo = TreeWith({"UI_AGILITY"});
    SetPlayerMe(me);
    const auto nodes = [&](std::shared_ptr<ElderTreeInfo> opponents) {
        battle.Game().setup.opponentTree = std::move(opponents);
        Trees().ClearAll();
        Trees().SetupNode();
        std::string sides;
        for (const Ref<ElderTreeNode>& node : Trees().Nodes()) sides += std::to_string(node->IdTeam());
        return sides;
    };
    EXPECT_EQ(nodes(nullptr), "0") << "the computer has none";
    EXPECT_EQ(nodes(TreeWith({})), "0");
    EXPECT_EQ(nodes(TreeWith({"UI_AGILITY", "UI_RAVENOUS"})), "011");
    EXPECT_EQ(battle.errors, "");
    SetPlayerMe(nullptr);
}

TEST(Saboteur, DoesNotProlongWhatAUnitResists) {
    Battle battle({Dummy()}, {Dummy()});
    const Battle::Unit& enemy = battle.Enemy();
    Trees().Add("UI_SABOTEUR", 3, 0);
    Trees().OnStart();
    enemy->Give(Stat::NegativeResistance, MakePooled<BuffConst_>(99.0f, 0.0f, 101.0f), enemy);
    const float before = enemy->AttackDamage();
    enemy->Give(Stat::AttackDamage, MakePooled<DebuffTimer_>(5.0f, -50.0f, 0.0f), battle.Mine());
    EXPECT_EQ(enemy->AttackDamage(), before);
}

TEST(TheWilloftheDead, LetsWhoRisesFightOn) {
    Battle battle({Hero("Odin").Level(130).At(2, 3)}, {Rock().At(2, 4)});
    Trees().Add("UI_THE_WILL_OF_THE_DEAD", 1, 0);
    Trees().OnStart();
    Wound(battle.Mine(), 9);
    battle.Run(1.5f);
    EXPECT_EQ(Lost(battle.Enemy()), 0);
    battle.Run(4);
    EXPECT_GT(Lost(battle.Enemy()), 0);
}

TEST(TheWilloftheDead, SavesTheLastUnitOfEachSideOnce) {
    Battle battle({Dummy().At(2, 2)}, {Dummy().At(2, 5)});
    for (const int team : {0, 1}) Trees().Add("UI_THE_WILL_OF_THE_DEAD", 1, team);
    Trees().OnStart();
    for (const Battle::Unit& unit : {battle.Mine(), battle.Enemy()}) {
        Wound(unit, 9);
        EXPECT_TRUE(unit->IsAlive());
        EXPECT_TRUE(battle.Game().IsBattlePhase());
    }
    battle.Run(3);
    Wound(battle.Mine(), 9);
    EXPECT_FALSE(battle.Mine()->IsAlive());
    EXPECT_EQ(battle.Game().battleResult, BattleResult::LOSE);
    EXPECT_EQ(battle.errors, "");
}

// The extra strike falls while the critical hit is still on its way.
TEST(RelentlessStrike, KillsOnlyOnce) {
    Battle battle({Dummy().Level(130)}, {Dummy(), Dummy()});
    Trees().Add("UI_RELENTLESS_STRIKE", 1, 0);
    Trees().OnStart();
    static int kills = 0;
    battle.Mine()->OnKill.Add([](const Ref<ICharacter>&, const Ref<ICharacter>&) { ++kills; });
    battle.Enemy()->SetCurrentHp(1);
    battle.Enemy()->OnTakeSkillDamage(
        {.amount = 100, .type = DamageType::Pure, .isCritical = true, .attacker = battle.Mine()});
    EXPECT_FALSE(battle.Enemy()->IsAlive());
    EXPECT_EQ(kills, 1);
}

}  // namespace
}  // namespace talvenor
