#include <fmt/core.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include <ranges>
#include <span>
#include <sstream>
#include <tuple>
#include <vector>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/UnitLoader.h"
#include "battle/replay/ReplayManager.h"
#include "battle/units/AIController.h"
#include "data/Me.h"
#include "engine/Loop.h"
#include "engine/io/Files.h"
#include "engine/math/Random.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"
#include "model/battle/SpecialUnits.h"
#include "model/config/ConfigArtifact.h"
#include "model/config/ConfigBuffRaceNew.h"
#include "model/config/ConfigElderTreeSkill.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/ConfigRune.h"
#include "model/config/GameConfigManager.h"
#include "model/items/HeroGearInfo.h"
#include "model/items/PFItemRune.h"
#include "model/modes/DungeonMode.h"
#include "model/modes/MatrixMode.h"
#include "model/rules/GameFormula.h"
#include "platform/PlatformUtils.h"
#include "support/ElderTrees.h"

// Compares the fights of all heroes, races, classes and bosses with recorded ones. The teams also have gear,
// skins, artifacts, runes and skills of the elder tree, others in each fight, so that all of these take part
// somewhere.

namespace talvenor {
namespace {

/// The enemies that a team meets: common heroes, and teams like itself. Some skills need a victory, others a
/// fallen hero, and others an enemy with skills.
enum Enemy { kWeak, kStrong, kStrongTwins, kWeakTwins, kEnemies };

/// A team fights all of them in four stages of its growth. Each begins at the very level that raises skills,
/// signature items or artifacts, so that a comparison that is off by one is noticed, too.
constexpr int kStages = 4, kRounds = kEnemies * kStages;
constexpr int kLevels[kStages] = {11, 61, 121, 150}, kArtifactStars[kStages] = {1, 2, 4, 5},
              kEnemyLevels[kStages][kEnemies] = {
                  {33, 45, 18, 12}, {160, 215, 95, 65}, {300, 380, 210, 140}, {330, 410, 240, 160}};
constexpr size_t kMixed = 5;  // heroes in a mixed team
/// The first heroes form teams with each other. Each later hero has teams of his own, so a new hero changes
/// no team that is recorded already.
constexpr size_t kFirst = 74;

/// A team that is recorded. Common heroes fill its free places, and also fight for the other side.
struct Team {
    std::string name;
    std::vector<int> heroes;
    int number = 0;  // decides which items and skills of the tree it has
    int boss = 0;    // fights for the other side in place of the heroes
};

using Numbers = std::array<double, 5>;

/// How a team fights on average.
struct Result {
    std::string team;
    int victories = 0;
    double seconds = 0;
    Numbers numbers{};  // power; damage dealt, damage taken and healing in a second; health left, in percent
};

/// Returns every seventh row of a table, starting with another one in each fight. So a new row at the end of
/// a table changes only some fights.
auto Some(const auto& rows, int fight) {
    std::vector<std::decay_t<decltype(rows[0])>> some;
    for (size_t i = fight % 7; i < rows.size(); i += 7) some.push_back(rows[i]);
    return some;
}

std::vector<Team> Teams() {
    std::vector<Team> teams;
    const auto records = GameConfigManager::configHero->Records();
    std::vector heroes(records.begin(), records.end());
    std::ranges::sort(heroes, {}, &ConfigHeroRecord::id);
    for (const ConfigHeroRecord* hero : heroes)
        teams.push_back({hero->name, std::vector<int>(kStages + 1, hero->id), hero->id});
    for (const BuffTable* table : std::initializer_list<const BuffTable*>{
             GameConfigManager::configBuffRaceNew, GameConfigManager::configBuffClassNew})
        for (const ConfigBuffRaceNewRecord* kind : table->Records()) {
            std::vector<int> team;
            for (const ConfigHeroRecord* hero : std::span(heroes).first(kFirst))
                if (hero->races == kind->id || hero->classes == kind->id) team.push_back(hero->id);
            team.erase(team.begin(),
                       team.end() - kind->GetNodeActive().back());  // enough for its best synergy
            teams.push_back({kind->id, team, team.front()});
        }
    // Mixed teams show how skills of different heroes work together. Each hero is in at least three of them.
    for (const size_t stride : {11, 17, 23})
        for (size_t first = 0; first < heroes.size(); ++first) {
            if (first < kFirst && first % kMixed != 0) continue;
            Team& mixed = teams.emplace_back(Team{.number = static_cast<int>(first + stride)});
            for (size_t i = 0; i < kMixed; ++i) {
                const ConfigHeroRecord* hero = heroes[i == 0 ? first : (first + i * stride) % kFirst];
                mixed.heroes.push_back(hero->id);
                mixed.name += (i > 0 ? "+" : "") + hero->name;
            }
        }
    for (const ConfigHeroRecord* boss : GameConfigManager::configBoss->Records())
        teams.push_back({"against" + boss->name, {}, boss->id, boss->id});
    return teams;
}

/// Returns a player in a run through the dungeon or over the matrix board, with runes and skills of the elder
/// tree.
std::shared_ptr<ClientDataPlayer> MakePlayer(int fight, int stage) {
    const auto me = std::make_shared<ClientDataPlayer>("me");
    const auto dungeon = std::make_shared<DungeonMode>();
    const auto matrix = std::make_shared<MatrixMode>();
    for (const ConfigRuneRecord* rune : Some(GameConfigManager::configRune->Records(), fight))
        dungeon->listRunes.push_back(std::make_shared<PFItemRune>(PFItemRune{rune->id, 1 + stage}));
    matrix->listRunes = dungeon->listRunes;
    me->Statistic.Stage = 299 + stage % 2;  // from stage 300 on, heroes don't begin with fury
    dungeon->hardMode = true;
    matrix->hpStatus = 0.8f;
    matrix->manaStatus = 30;
    me->Data.KeyGameMode.DungeonMode = dungeon;
    me->Data.KeyMatrix.matrix = matrix;
    std::vector<std::string> skills;
    for (const auto& [rank, choice] : ConfigElderTreeSkill::ListAllSkill())
        for (const SkillTreeConfigInfo& skill : choice) skills.emplace_back(skill.id);
    me->Data.KeyElderTree.elderTreeInfo = TreeWith(Some(skills, fight));
    return me;
}

/// Gives a hero all that makes it stronger.
void Equip(BattleHeroInfo& hero, int fight, int stage) {
    const ConfigHeroRecord* row = GameConfigManager::configHero->GetConfigRecordById(hero.id);
    hero.division = stage % 3;
    hero.levelStrengthen = 10 * stage;
    hero.levelTree = 20 * stage;
    hero.signatureLevel = 10 * stage;
    for (const ConfigHeroSkinRecord* skin : GameConfigManager::configHeroSkin->Records())
        if (skin->heroId == hero.id && stage % 2) hero.skinId = skin->id;
    const int rarity = (fight + stage) % 6;
    for (const auto* gear :
         ConfigGear::GetListGearByClass(row->Classes()[0], static_cast<ItemRarity>(rarity)))
        hero.listGearEquipped.push_back(std::make_shared<HeroGearInfo>(HeroGearInfo{
            .id = gear->id, .lv = stage, .rarity = rarity, .isRaceBonus = stage == 2, .tier = 1 + stage}));
    for (const auto* artifact : Some(GameConfigManager::ConfigArtifact->Records(), fight + stage))
        hero.listGearEquipped.push_back(
            std::make_shared<HeroGearInfo>(HeroGearInfo{.id = artifact->id, .lv = kArtifactStars[stage]}));
}

/// Adds a fight to the result. In each stage, one more hero of the team takes part.
void AddFight(Result& result, const Team& team, int round) {
    const int stage = round / kEnemies, enemy = round % kEnemies;
    constexpr int kCommon[] = {20, 29, 24, 21, 23, 26, 30}, kTier = 4, kHealth = 3;
    Loop::Reset();
    Clock::SetUtcNow(DateTime::Of(2026, 12, 30));  // the world boss weakens other classes every few days
    Random::Battle().Seed(round);
    Scenes::Load("scene_battle");
    Loop::Run(0.05);
    ReplayManager::Instance()->SetEnabled(false);  // or else most of the time would go into the recordings
    const auto me = MakePlayer(team.number + round, stage);
    SetPlayerMe(me);
    GameManager& battle = *GameManager::instance;
    battle.setup.gameMode = round % 2 ? GameMode::MATRIX : GameMode::DUNGEON;  // both have runes
    const int enemyLevel = kEnemyLevels[stage][enemy];
    if (team.boss == kLordOfLight && enemy > 0)  // he also waits at the end of the dungeon
        UnitLoader::LoadMysteryBoss(std::make_shared<BattleHeroInfo>(BattleHeroInfo{
                                        .idx = 1, .id = team.boss, .level = enemyLevel, .tier = kTier}),
                                    1, 1, 1, "");
    else if (team.boss)
        UnitLoader::LoadBoss(team.boss);
    for (int slot = 0; slot < 7; ++slot) {
        BattleHeroInfo hero{.idx = slot, .id = kCommon[slot], .level = kLevels[stage], .tier = kTier};
        BattleHeroInfo other = hero;
        other.level = enemyLevel;
        if (enemy == kStrong) ++other.tier;
        if (slot <= static_cast<int>(team.heroes.size()) - kStages + stage) {
            hero.id = team.heroes[slot];
            Equip(hero, team.number, stage);
            if (enemy >= kStrongTwins) (other = hero).level = enemyLevel;
        }
        UnitLoader::Add(hero, "Player");
        if (!team.boss) UnitLoader::Add(other, "Enemy");
        result.numbers[0] += static_cast<double>(GameFormula::GetHeroPowerRating(hero)) / kRounds;
    }
    battle.BeginPreparation();
    while (!battle.IsBattlePhase()) Loop::Frame(1.0 / 60);
    // With more health, heroes live long enough to use all their skills.
    for (const Ref<AIController>& unit : battle.heroesManager->listUnitOnBoard)
        if (!team.boss) unit->Character()->SetMaxHP(kHealth * unit->Character()->MaxHP());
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
        for (int i = 0; i < 3; ++i) result.numbers[1 + i] += totals[i] / seconds / kRounds;
        result.numbers[4] += static_cast<double>(hero.CurrentHpPercent()) / 7 / kRounds;
    }
    SetPlayerMe(nullptr);
}

Result FightAll(const Team& team) {
    Result result{team.name};
    for (int round = 0; round < kRounds; ++round) AddFight(result, team, round);
    return result;
}

std::string Write(const std::vector<Result>& results) {
    std::string table = "team\tvictories\tseconds\tpower\tdamage/s\ttaken/s\thealed/s\thealth%\n";
    for (const auto& [team, victories, seconds, numbers] : results)
        table += fmt::format("{}\t{}\t{:.1f}\t{:.0f}\t{:.0f}\t{:.0f}\t{:.0f}\t{:.1f}\n", team, victories,
                             seconds, numbers[0], numbers[1], numbers[2], numbers[3], numbers[4]);
    return table;
}
std::vector<Result> Read(const std::string& table) {
    std::vector<Result> results;
    std::istringstream in(table.substr(table.find('\n') + 1));
    for (Result r; in >> r.team >> r.victories >> r.seconds;) {
        for (double& number : r.numbers) in >> number;
        results.push_back(r);
    }
    return results;
}

/// Says in words how the numbers of a team have changed.
std::string Changes(const Numbers& percent) {
    const auto more = [&](int i) {
        return fmt::format("{:.1f}% {}", std::abs(percent[i]), percent[i] < 0 ? "less" : "more");
    };
    return fmt::format("has {} power, deals {} damage, takes {}, heals {} and keeps {} health", more(0),
                       more(1), more(2), more(3), more(4));
}

/// Lists the teams that fight differently, and begins with those whose victories have changed most.
std::string Compare(const std::vector<Result>& before, const std::vector<Result>& now) {
    constexpr size_t kShown = 20;
    std::string text;
    std::vector<std::tuple<int, double, std::string>> changed;
    int victories = 0;
    Numbers average{};
    for (const Result& r : now) {
        const auto old = std::ranges::find(before, r.team, &Result::team);
        if (old == before.end()) text += r.team + " isn't recorded yet.\n";
        if (old == before.end() || Write({r}) == Write({*old})) continue;
        Numbers percent{};
        for (size_t i = 0; i < percent.size(); ++i) {
            percent[i] = 100 * (r.numbers[i] / std::max(1.0, old->numbers[i]) - 1);
            average[i] += percent[i] / static_cast<double>(now.size());
        }
        victories += r.victories - old->victories;
        changed.emplace_back(std::abs(r.victories - old->victories), std::abs(percent[1]),
                             fmt::format("{}: {} victories (before: {}), {}\n", r.team, r.victories,
                                         old->victories, Changes(percent)));
    }
    std::ranges::sort(changed, std::greater());
    for (const auto& change : changed | std::views::take(kShown)) text += std::get<2>(change);
    return text +
           fmt::format("{} of {} teams fight differently, with {:+} victories. On average, a team {}.\n",
                       changed.size(), now.size(), victories, Changes(average));
}

}  // namespace

TEST(Fights, GoAsRecorded) {
    PlatformUtils::isHeadless = true;
    GameConfigManager::LoadAll();
    const std::vector<Team> teams = Teams();
#ifdef __SANITIZE_ADDRESS__
    // Sanitizers make fights 20 times as slow. An eighth of the teams is enough to find wrong uses of memory.
    for (size_t i = 0; i < teams.size(); i += 8) FightAll(teams[i]);
    return;
#endif
    std::vector<Result> now;
    for (const Team& team : teams) now.push_back(FightAll(team));
    const std::string recorded = Files::Read("tests/battle/fights.tsv").value_or("");
    if (Write(now) == recorded) return;
    Files::Write("build/fights.tsv", Write(now));
    ADD_FAILURE() << Compare(Read(recorded), now)
                  << "By chance alone, most teams change by up to 8%, and the average by 0.5%.\n"
                     "If this is what you want:  cp build/fights.tsv tests/battle/fights.tsv";
}

}  // namespace talvenor
