#include "battle/flow/TeamSetupBoard.h"

#include <algorithm>

#include "assets/audio/SfxManager.h"
#include "battle/BattleMode.h"
#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/GroupStage.h"
#include "battle/flow/SavedStates.h"
#include "battle/flow/UnitLoader.h"
#include "battle/hud/HPBarController.h"
#include "battle/units/AIController.h"
#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "heroes/HeroSignals.h"
#include "heroes/team_setup/ChooseHeroInfo.h"
#include "heroes/team_setup/SubFormations.h"
#include "model/heroes/ShopResonate.h"
#include "ui/UIManager.h"

namespace talvenor {
namespace {

using Unit = Ref<AIController>;
using Heroes = List<std::shared_ptr<BattleHeroInfo>>;

GameManager& Game() { return *GameManager::instance; }
BattleSetup& Param() { return Game().setup; }

template <class F>
void ForMyUnits(F action) {
    for (const Unit& unit : Game().heroesManager->listHeroOnBoard)
        if (unit && unit->IsPlayer()) action(*unit);
}

void ShowBar(AIController& unit) {
    if (const Ref<HPBarController> bar = unit.hudController) {
        bar->ActiveTextLevel(true);
        bar->ActiveHPBar(BattleMode::Of(Param().gameMode).KeepsHpAndFury());
    }
}

void RemoveUnavailableHeroes(Formation& formation) {
    const BattleRun run = BattleMode::Of(Param().gameMode).RunOf(Me(), Param());
    for (const auto& [slot, hero] : Formation(formation))
        if (!run.CanJoin(hero.instanceId)) formation.Remove(slot);
}

}  // namespace

void TeamSetupBoard::OnCreated() {
    using Me = TeamSetupBoard;
    Messages::Listen<&Me::OnClickedChooseHero>(MessageType::OnClickedChooseHero, this);
    Messages::Listen<&Me::OnSelectSubFormation>(MessageType::OnSelectSubFormation, this);
    Messages::Listen<&Me::OnClearHeroFormation>(MessageType::OnClearHeroFormation, this);
    Messages::Listen<&Me::OnHeroLevelUpSuccess>(MessageType::OnHeroLevelUpSuccess, this);
    Messages::Listen<&Me::OnHeroResetSuccess>(MessageType::OnHeroResetSuccess, this);
    Messages::Listen<&Me::OnLevelStrengthenSuccess>(MessageType::OnLevelStrengthenSuccess, this);
    Messages::Listen<&Me::OnHeroesChanged>(MessageType::UpdateHeroListMessage,
                                           MessageType::OnReceivedHeroItem, this);
}

void TeamSetupBoard::OnClickedChooseHero(const ChooseHeroInfo& hero) {
    if (Game().gamePhase() != GamePhase::NONE) return;
    if (hero.isFull) return ShowFloatingText("UI_MAX_HERO");
    hero.contains ? RemoveHero(hero.heroId) : AddHero(hero);
}

/// Returns one of the player's heroes as it would fight now, or null if it is unknown.
static std::shared_ptr<BattleHeroInfo> InfoOf(std::string_view instanceId) {
    return Me().GetBattleHeroInfo(instanceId, Param().gameMode);
}

void TeamSetupBoard::AddHero(const ChooseHeroInfo& hero) {
    Formation& team = Param().Team();
    SfxManager::Play2D("SFX_Hero_" + std::to_string(hero.heroId) + "_Dialog_Select");
    int slot = 0;
    while (slot < static_cast<int>(ChessBoardHexagon::PLAYER_FORMATION.size()) && team.Contains(slot)) ++slot;
    if (slot == static_cast<int>(ChessBoardHexagon::PLAYER_FORMATION.size())) slot = 0;

    BattleHeroInfo info{.id = hero.heroId, .instanceId = hero.heroInstanceId, .level = 1};
    if (const auto known = InfoOf(hero.heroInstanceId)) info = *known;
    info.idx = slot;
    const Unit unit = UnitLoader::AddWithSavedHp(info, "Player");
    team[slot] = {hero.heroId, hero.heroInstanceId, ChessBoardHexagon::PLAYER_FORMATION.at(slot)};
    ShowBar(*unit);
    SavedStates(Game()).RestoreOfRun(*unit);
    UnitLoader::ShowArrival(unit);
}

void TeamSetupBoard::RemoveHero(int heroId) {
    Formation& team = Param().Team();
    const auto entry =
        std::ranges::find_if(team, [&](const auto& other) { return other.second.id == heroId; });
    if (entry == team.end()) return;
    const int slot = entry->first;
    ChessManager& heroes = *Game().heroesManager;
    const auto at = std::ranges::find_if(heroes.listHeroOnBoard, [&](const Unit& unit) {
        return unit && unit->IsPlayer() && unit->Id() == heroId;
    });
    if (at == heroes.listHeroOnBoard.end()) {
        LogError("Hero {} not found on board???", heroId);
    } else {
        const Unit unit = *at;
        heroes.RemoveHeroUnit(unit);
        Game().chessBoard->ReleasePiece(ChessBoardHexagon::PLAYER_FORMATION.at(slot));
        if (unit->hudController) Destroy(&unit->hudController->Owner());
        Destroy(&unit->Owner());
    }
    team.Remove(slot);
}

void TeamSetupBoard::OnSelectSubFormation(int number) {
    Param().Team() = SubFormations::Team(number);
    RemoveUnavailableHeroes(Param().Team());
    UnitLoader::LoadPlayerHeroes(Param(), true);
    const SavedStates saved(Game());
    ForMyUnits([&](AIController& unit) {
        ShowBar(unit);
        saved.RestoreOfRun(unit);
    });
}

bool TeamSetupBoard::ClearsOtherTeams() {
    // The other teams of a castle stay as they are, and so do those of a stage if some of them have won
    // already.
    const BattleSetup& param = Param();
    const bool keepsOthers = param.gameMode == GameMode::CASTLE_LORD ||
                             (param.gameMode == GameMode::CAMPAIGN && GroupStage::Victories() > 0);
    return !keepsOthers && std::ranges::any_of(param.teams, [&](const auto& other) {
        return other.first != param.team && !other.second.empty();
    });
}

void TeamSetupBoard::OnClearHeroFormation() {
    Game().heroesManager->DestroyGameObjectByGameTag("Player");
    BattleSetup& param = Param();
    if (ClearsOtherTeams())
        for (auto& [number, team] : param.teams) team = kEmpty;
    param.Team() = kEmpty;
    Game().chessBoard->UpdateFormationHighLight(true);
    if (param.gameMode == GameMode::CASTLE_LORD && !param.isDefTeam && param.team != 0)
        Game().chessBoard->UpdateHiddenHighlight();
}

static void SetLevel(const Text& instanceId, int level) {
    ForMyUnits([&](AIController& unit) {
        if (std::string_view(unit.Character()->InstanceId) == std::string_view(instanceId))
            unit.Character()->level = level;
    });
}
void TeamSetupBoard::OnHeroLevelUpSuccess(const Text& instanceId, int level) { SetLevel(instanceId, level); }
void TeamSetupBoard::OnHeroResetSuccess(const Text& instanceId) { SetLevel(instanceId, 1); }
/// Updates all levels, because the levels of heroes in resonance slots depend on other heroes.
void TeamSetupBoard::OnHeroesChanged() {
    if (Game().gamePhase() != GamePhase::NONE) return;
    ForMyUnits([](AIController& unit) {
        BaseCharacter& hero = *unit.Character();
        const auto info = InfoOf(hero.InstanceId);
        if (!info) return;
        hero.level = info->level;
        hero.levelStrengthen = info->levelStrengthen;
    });
}
void TeamSetupBoard::OnLevelStrengthenSuccess(int levelStrengthen) {
    ForMyUnits([&](AIController& unit) {
        BaseCharacter& hero = *unit.Character();
        if (hero.levelStrengthen == 0) return;
        hero.level = ShopResonate::BlessedLevelOf(levelStrengthen);
        hero.levelStrengthen = levelStrengthen;
    });
}

}  // namespace talvenor
