#include <fmt/core.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <sstream>
#include <vector>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/UnitLoader.h"
#include "battle/units/AIController.h"
#include "data/Me.h"
#include "engine/Loop.h"
#include "engine/io/Files.h"
#include "engine/math/Random.h"
#include "engine/scene/Scenes.h"
#include "model/config/ConfigArtifact.h"
#include "model/config/ConfigBuffRaceNew.h"
#include "model/config/ConfigElderTreeSkill.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigRune.h"
#include "model/config/GameConfigManager.h"
#include "model/items/HeroGearInfo.h"
#include "model/items/PFItemRune.h"
#include "model/modes/DungeonMode.h"
#include "platform/PlatformUtils.h"
#include "support/ElderTrees.h"

// Compares the fights of all heroes, races, classes and bosses with recorded ones. The teams also have
// artifacts, runes and skills of the elder tree, others in each fight, so that all of these take part
// somewhere.

namespace talvenor {
namespace {

/// Returns every seventh row of a table, starting with another one in each fight. So a new row at the end of
/// a table changes only some fights.
auto Some(const auto& rows, int fight) {
    std::vector<std::decay_t<decltype(rows[0])>> some;
    for (size_t i = fight % 7; i < rows.size(); i += 7) some.push_back(rows[i]);
    return some;
}

/// Returns a player with runes and skills of the elder tree.
std::shared_ptr<ClientDataPlayer> MakePlayer(int fight) {
    const auto me = std::make_shared<ClientDataPlayer>("me");
    const auto run = std::make_shared<DungeonMode>();
    run->hardMode = true;
    for (const ConfigRuneRecord* rune : Some(GameConfigManager::configRune->Records(), fight))
        run->listRunes.push_back(std::make_shared<PFItemRune>(PFItemRune{rune->id, 3}));
    me->Data.KeyGameMode.DungeonMode = run;
    std::vector<std::string> skills;
    for (const auto& [rank, choice] : ConfigElderTreeSkill::ListAllSkill())
        for (const SkillTreeConfigInfo& skill : choice) skills.emplace_back(skill.id);
    me->Data.KeyElderTree.elderTreeInfo = TreeWith(Some(skills, fight));
    return me;
}

/// How a team fights on average.
struct Result {
    std::string team;
    int victories = 0;
    double seconds = 0;
    std::array<double, 3> rates{};  // damage dealt, damage taken and healing in a second
};

constexpr int kRounds = 4;

/// Adds a fight against common heroes of a higher level, or against a boss. Common heroes also fill the free
/// places of the team. In each round, one more hero of the team takes part, and their signature items are
/// higher.
void Fight(Result& result, const std::vector<int>& team, int number, int boss, int round) {
    constexpr int kCommon[] = {20, 29, 24, 21, 23, 26, 30}, kLevel = 130, kEnemyLevel = 260, kTier = 4;
    Loop::Reset();
    Random::Battle().Seed(round);
    Scenes::Load("scene_battle");
    Loop::Run(0.05);
    const auto me = MakePlayer(number + round);
    SetPlayerMe(me);
    GameManager& battle = *GameManager::instance;
    battle.setup.gameMode = GameMode::DUNGEON;  // has runes
    if (boss) UnitLoader::LoadBoss(boss);
    for (int slot = 0; slot < 7; ++slot) {
        BattleHeroInfo hero{.idx = slot, .id = kCommon[slot], .level = kEnemyLevel, .tier = kTier};
        if (!boss) UnitLoader::Add(hero, "Enemy");
        hero.level = kLevel;
        if (slot <= static_cast<int>(team.size()) - kRounds + round) {
            hero.id = team[slot];
            hero.signatureLevel = 10 * round;
            for (const auto* artifact : Some(GameConfigManager::ConfigArtifact->Records(), number + round))
                hero.listGearEquipped.push_back(
                    std::make_shared<HeroGearInfo>(HeroGearInfo{.id = artifact->id, .lv = 5}));
        }
        UnitLoader::Add(hero, "Player");
    }
    battle.BeginPreparation();
    while (!battle.isEndGame) {
        // Each step has its own random numbers, so one more or less doesn't change the rest of the fight.
        Random::Battle().Seed(kRounds * battle.Steps() + round);
        Loop::Frame(1.0 / 60);
    }
    const double seconds = battle.Steps() / 60.0;
    result.seconds += seconds / kRounds;
    result.victories += battle.battleResult == BattleResult::WIN;
    for (const Ref<AIController>& unit : battle.heroesManager->listHeroOnBeginBattle) {
        if (!unit || !unit->IsPlayer()) continue;
        const BaseCharacter& hero = *unit->Character();
        const int totals[] = {hero.totalDealDamage, hero.totalTakeDamage, hero.totalHeal};
        for (int i = 0; i < 3; ++i) result.rates[i] += totals[i] / seconds / kRounds;
    }
    SetPlayerMe(nullptr);
}

std::vector<Result> FightAll() {
    std::vector<Result> results;
    const auto fight = [&](const std::string& name, const std::vector<int>& team, int number, int boss = 0) {
        Result& result = results.emplace_back(Result{name});
        for (int round = 0; round < kRounds; ++round) Fight(result, team, number, boss, round);
    };
    const auto heroes = GameConfigManager::configHero->Records();
    for (const ConfigHeroRecord* hero : heroes)
        fight(hero->name, std::vector<int>(kRounds, hero->id), hero->id);
    for (const BuffTable* table : std::initializer_list<const BuffTable*>{
             GameConfigManager::configBuffRaceNew, GameConfigManager::configBuffClassNew})
        for (const ConfigBuffRaceNewRecord* kind : table->Records()) {
            std::vector<int> team;
            for (const ConfigHeroRecord* hero : heroes)
                if (hero->races == kind->id || hero->classes == kind->id) team.push_back(hero->id);
            team.erase(team.begin(),
                       team.end() - kind->GetNodeActive().back());  // enough for its best synergy
            fight(kind->id, team, team.front());
        }
    for (const ConfigHeroRecord* boss : GameConfigManager::configBoss->Records())
        fight("against" + boss->name, {}, boss->id, boss->id);
    return results;
}

std::string Write(const std::vector<Result>& results) {
    std::string table = "team\tvictories\tseconds\tdamage/s\ttaken/s\thealed/s\n";
    for (const auto& [team, victories, seconds, rates] : results)
        table += fmt::format("{}\t{}\t{:.1f}\t{:.0f}\t{:.0f}\t{:.0f}\n", team, victories, seconds, rates[0],
                             rates[1], rates[2]);
    return table;
}
std::vector<Result> Read(const std::string& table) {
    std::vector<Result> results;
    std::istringstream in(table.substr(table.find('\n') + 1));
    for (Result r; in >> r.team >> r.victories >> r.seconds >> r.rates[0] >> r.rates[1] >> r.rates[2];)
        results.push_back(r);
    return results;
}

/// Says in words how the rates of a team have changed.
std::string Changes(const std::array<double, 3>& percent) {
    const auto more = [&](int i) {
        return fmt::format("{:.0f}% {}", std::abs(percent[i]), percent[i] < 0 ? "less" : "more");
    };
    return fmt::format("deals {} damage, takes {} and heals {}", more(0), more(1), more(2));
}

std::string Compare(const std::vector<Result>& before, const std::vector<Result>& now) {
    constexpr int kShown = 20;
    std::string text;
    int changed = 0, victories = 0;
    std::array<double, 3> average{};
    for (const Result& r : now) {
        const auto old = std::ranges::find(before, r.team, &Result::team);
        if (old == before.end() || Write({r}) == Write({*old})) continue;
        std::array<double, 3> percent{};
        for (int i = 0; i < 3; ++i) {
            percent[i] = 100 * (r.rates[i] / std::max(1.0, old->rates[i]) - 1);
            average[i] += percent[i] / static_cast<double>(now.size());
        }
        victories += r.victories - old->victories;
        if (++changed <= kShown)
            text += fmt::format("{}: {} victories (before: {}), {}\n", r.team, r.victories, old->victories,
                                Changes(percent));
    }
    return text +
           fmt::format("{} of {} teams fight differently, with {:+} victories. On average, a team {}.\n",
                       changed, now.size(), victories, Changes(average));
}

}  // namespace

TEST(Fights, GoAsRecorded) {
    PlatformUtils::isHeadless = true;
    GameConfigManager::LoadAll();
    const std::vector<Result> now = FightAll();
    const std::string recorded = Files::Read("tests/battle/fights.tsv").value_or("");
    if (Write(now) == recorded) return;
    Files::Write("build/fights.tsv", Write(now));
    ADD_FAILURE() << Compare(Read(recorded), now)
                  << "By chance alone, a team can change by 10%, and the average by 2%.\n"
                     "If this is what you want:  cp build/fights.tsv tests/battle/fights.tsv";
}

}  // namespace talvenor
