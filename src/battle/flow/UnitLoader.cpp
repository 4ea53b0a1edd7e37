#include "battle/flow/UnitLoader.h"

#include <vector>

#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/presentation/EffectManager.h"
#include "battle/presentation/Modeling.h"
#include "battle/units/AIController.h"
#include "battle/units/BossCharacter.h"
#include "battle/units/CharacterData.h"
#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/math/Numbers.h"
#include "engine/scene/SceneObject.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {
namespace {

AIController& Load(std::string_view model, std::string_view tag) {
    return Modeling::LoadPrefab(model, tag)->GetOrAdd<AIController>();
}

/// Checks a hero and its slot. Teams come from servers and other players, so heroes without a valid slot or
/// with an unknown id are left out.
bool HasValidSlot(const std::shared_ptr<BattleHeroInfo>& hero, int slot) {
    const bool hasPlace = slot >= 0 && slot < static_cast<int>(ChessBoardHexagon::PLAYER_FORMATION.size());
    if (hero && hasPlace && GameConfigManager::configHero->GetConfigRecordById(hero->id)) return true;
    if (hero && slot >= 0) LogWarning("Hero {} can't stand in slot {}", hero->id, slot);
    return false;
}

std::vector<BattleHeroInfo> HeroesWithSlots(const HeroTeam& team) {
    std::vector<BattleHeroInfo> heroes;
    for (const auto& [slot, hero] : team)
        if (HasValidSlot(hero, slot)) heroes.emplace_back(*hero).idx = slot;
    return heroes;
}

}  // namespace

std::string UnitLoader::ModelOf(const CharacterData& data, int skinId) {
    const auto* skin = skinId > 0 ? GameConfigManager::configHeroSkin->GetConfigRecordById(skinId) : nullptr;
    return skin ? skin->name : data.Path();
}

UnitLoader::Unit UnitLoader::LoadAIController(const BattleHeroInfo& hero, std::string_view tag,
                                              std::string_view model) {
    auto data = std::make_shared<CharacterData>(hero.id);
    AIController& controller = Load(model.empty() ? ModelOf(*data, hero.skinId) : std::string(model), tag);
    controller.Character()->SetBattleHeroInfo(hero);
    controller.Init(GameManager::instance, data);
    controller.idxFormation = hero.idx;
    return &controller;
}

UnitLoader::Unit UnitLoader::LoadBossContorller(const BattleHeroInfo& boss, std::string_view tag) {
    auto data = std::make_shared<BossData>(boss.id);
    AIController& controller = Load(data->Path(), tag);
    controller.AddCharacter<BossCharacter>().SetBattleHeroInfo(boss);
    controller.Init(GameManager::instance, data);
    controller.idxFormation = boss.idx;
    return &controller;
}

void UnitLoader::PutOnBoard(const Unit& unit, const BattleHeroInfo& hero) {
    GameManager& battle = *GameManager::instance;
    battle.heroesManager->listHeroOnBoard.push_back(unit);
    battle.chessBoard->SetPlayerToBoard(&unit->Owner(),
                                        ChessBoardHexagon::FormationOf(unit->IsPlayer()).at(hero.idx));
}

UnitLoader::Unit UnitLoader::AddWithSavedHp(const BattleHeroInfo& hero, std::string_view tag) {
    const Unit unit = Add(hero, tag);
    BaseCharacter& character = *unit->Character();
    if (hero.hpPercent < 1)
        character.SetCurrentHp(
            static_cast<float>(RoundHalfEven(hero.hpPercent * static_cast<float>(character.MaxHP()))));
    return unit;
}

void UnitLoader::ShowArrival(const Unit& unit) {
    EffectManager::Show("FxTeamSetup_SelectHero", unit->Character()->Position(), 2);
}

void UnitLoader::ClearSide(std::string_view tag) {
    GameManager::instance->heroesManager->DestroyGameObjectByGameTag(tag);
}

void UnitLoader::LoadPlayerHeroes(BattleSetup& param, bool spawnFx) {
    ChessBoardHexagon& board = Board();
    board.UpdateFormationHighLight(false);
    ClearSide("Player");
    for (const auto& [slot, hero] : Formation(param.Team())) {
        const auto found = Me().GetUsableBattleHeroInfo(hero.instanceId, param.gameMode, param.towerRace);
        if (!found) {  // a rented hero that is used up, or one whose trial is over
            param.Team().Remove(slot);
            continue;
        }
        BattleHeroInfo info = *found;
        info.idx = slot;
        const Unit unit = AddWithSavedHp(info, "Player");
        if (spawnFx) ShowArrival(unit);
    }
    board.UpdateFormationHighLight(true);
}

void UnitLoader::LoadEnemyFromList(const HeroTeam& listConf) {
    for (const BattleHeroInfo& hero : HeroesWithSlots(listConf)) Add(hero, "Enemy");
}

void UnitLoader::LoadEnemyFromList(const Heroes& listHeroes) {
    for (const auto& hero : listHeroes)
        if (HasValidSlot(hero, hero ? hero->idx : -1)) Add(*hero, "Enemy");
}

void UnitLoader::LoadHeroesFromTeam(const List<HeroTeam>& listTeam, int team, std::string_view playerTag) {
    if (team < 0 || team >= listTeam.Count()) return;
    ClearSide(playerTag);
    for (BattleHeroInfo& hero : HeroesWithSlots(listTeam[team])) {
        hero.instanceId = "";
        Add(hero, playerTag);
    }
    Board().UpdateFormationHighLight(true);
}

void UnitLoader::LoadHeroesFromTeamInCastleMode(const HeroTeams& dictTeam, int team,
                                                std::string_view playerTag) {
    ClearSide(playerTag);
    // An attacker only sees the first of the defending teams.
    if (team != 0 && !GameManager::instance->setup.isDefTeam) return Board().UpdateHiddenHighlight();
    if (const HeroTeam* heroes = dictTeam.Find(team))
        for (const BattleHeroInfo& hero : HeroesWithSlots(*heroes)) AddWithSavedHp(hero, playerTag);
    Board().UpdateFormationHighLight(true);
}

}  // namespace talvenor
