#include "app/StageBattle.h"

#include <fmt/core.h>

#include "battle/GameManager.h"
#include "battle/board/ArenaManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/UnitLoader.h"
#include "battle/units/AIController.h"
#include "battle/units/CharacterData.h"
#include "engine/Loop.h"
#include "engine/text/Strings.h"
#include "foundation/SceneName.h"
#include "heroes/test_hero/TestHeroManager.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

HeroTeam StageBattle::FirstTeam() {
    constexpr struct { int slot, hero; } heroes[] = {{0, 1}, {1, 2}, {3, 6}, {4, 11}};
    HeroTeam team(kEmpty);
    for (auto [slot, hero] : heroes)
        team[slot] = std::make_shared<BattleHeroInfo>(BattleHeroInfo{.idx = slot, .id = hero, .level = 1});
    return team;
}

bool StageBattle::Start(int stage) {
    GameConfigManager::LoadAll();
    const ConfigCampaignChapterRecord* record =
        GameConfigManager::configCampaignChapter->GetConfigById(stage);
    if (!record || record->IsInterstitialStage()) return false;
    Scenes::Load(SceneName::Battle);
    Loop::Run(0.05);
    PutOnBoard(stage, FirstTeam());
    GameManager::instance->BeginPreparation();
    return true;
}

std::string StageBattle::Try(std::string_view teams) {
    GameConfigManager::LoadAll();
    const auto names = [](std::string_view team) {
        const auto found = Split(team, ',');
        return std::vector<std::string>(found.begin(), found.end());
    };
    const size_t colon = teams.find(':');
    std::vector<std::string> allies = names(teams.substr(0, colon)), enemies;
    if (colon != teams.npos) enemies = names(teams.substr(colon + 1));

    const auto find = [](const std::string& name) {
        return GameConfigManager::configHero->Find(&ConfigHeroRecord::name, name);
    };
    for (const auto* team : {&allies, &enemies}) {
        constexpr size_t kMost = 7;
        if (team->size() > kMost)
            return fmt::format("A team has up to {} heroes, not {}.", kMost, team->size());
        for (const std::string& name : *team)
            if (!find(name)) return fmt::format("There is no hero \"{}\".", name);
    }
    const ConfigHeroRecord& hero = *find(allies.front());
    allies.erase(allies.begin());
    Scenes::Load(SceneName::Battle);
    Loop::Run(0.05);
    SceneObject::Create("TestHeroManager")
        ->Add<TestHeroManager>()
        .InitTestHeroTestingMode(hero, allies, enemies);
    return "";
}

void StageBattle::PutOnBoard(int stage, const HeroTeam& team) {
    GameManager& battle = *GameManager::instance;
    battle.setup.gameMode = GameMode::CAMPAIGN;
    battle.heroesManager->DestroyGameObjectByGameTag("Player");
    if (Ref<ArenaManager> arena = ArenaManager::Instance()) arena->LoadMapByCampaignStage(stage);
    for (const auto& [slot, hero] : team) UnitLoader::Add(*hero, "Player");
    UnitLoader::LoadEnemyFromCampaignStage(stage);
}

void StageBattle::ShowCellNumbers() {
    if (GameManager::instance) Board().showDebugGUI = true;
}

StageBattle::Outcome StageBattle::FightToTheEnd() {
    const Ref<GameManager> battle = GameManager::instance;
    while (!battle->isEndGame) Loop::Run(1.0 / 60);
    return {battle->battleResult, battle->Steps(), static_cast<float>(battle->Steps()) / 60};
}

std::string StageBattle::Report() {
    std::string lines;
    for (const Ref<AIController>& controller : GameManager::instance->heroesManager->listHeroOnBeginBattle) {
        if (!controller) continue;
        const BaseCharacter& unit = *controller->Character();
        lines += fmt::format("{:6} {:12} hp {}/{} dealt {} taken {} healed {}\n", controller->Owner().tag,
                             unit.Data->name(), unit.CurrentHp(), unit.MaxHP(), unit.totalDealDamage,
                             unit.totalTakeDamage, unit.totalHeal);
    }
    return lines;
}

}  // namespace talvenor
