#include "battle/flow/TeamSetupBoard.h"

#include <algorithm>
#include <utility>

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
#include "foundation/MessageType.h"
#include "heroes/team_setup/ChooseHeroInfo.h"
#include "model/heroes/ShopResonate.h"
#include "ui/UIManager.h"

namespace talvenor {
namespace {

using Unit = Ref<AIController>;
using Heroes = List<std::shared_ptr<BattleHeroInfo>>;

BattleSetup& Param() { return GameManager::setup; }
GameManager& Game() { return *GameManager::instance; }
FormationRef NewFormation() { return std::make_shared<Formation>(kEmpty); }

template <class F>
void ForMyUnits(F action) {
    for (const Unit& unit : Game().heroesManager->listHeroOnBoard)
        if (unit && unit->IsPlayer()) action(*unit);
}

void ShowBar(AIController& unit) {
    if (const Ref<HPBarController> bar = unit.hudController) {
        bar->ActiveTextLevel(true);
        bar->ActiveHPBar(BattleMode::Of(Param().gameMode).KeepsWounds());
    }
}

/// Who of the mode's run may not be sent: the dead, and when it has used up its strength also everybody new.
void DropUnfit(Formation& formation) {
    const BattleRun run = BattleMode::Of(Param().gameMode).RunOf(Me(), Param());
    for (const auto& [slot, hero] : Formation(formation)) {
        const bool isDead = std::ranges::any_of(run.heroes, [&](const auto& one) {
            return one && one->status == HeroStatus::DIED && one->id == hero.id;
        });
        if (isDead || (!run.TakesOthers() && !run.Find(hero.instanceId))) formation.Remove(slot);
    }
}

}  // namespace

void TeamSetupBoard::OnCreated() {
    using Me = TeamSetupBoard;
    Messages::Listen<&Me::OnClickedChooseHero>(MessageType::OnClickedChooseHero, this);
    Messages::Listen<&Me::OnSelectSubFormation>(MessageType::OnSelectSubFormation, this);
    Messages::Listen<&Me::OnClearHeroFormation>(MessageType::OnClearHeroFormation, this);
    Messages::Listen<&Me::OnCancelSetupTeam>(MessageType::OnCancelSetupTeam, this);
    Messages::Listen<&Me::OnHeroLevelUpSuccess>(MessageType::OnHeroLevelUpSuccess, this);
    Messages::Listen<&Me::OnHeroResetSuccess>(MessageType::OnHeroResetSuccess, this);
    Messages::Listen<&Me::OnLevelStrengthenSuccess>(MessageType::OnLevelStrengthenSuccess, this);
    for (std::string_view message : {MessageType::UpdateHeroListMessage, MessageType::OnReceivedHeroItem})
        Messages::Listen<&Me::OnHeroesChanged>(message, this);
}

void TeamSetupBoard::OnClickedChooseHero(const Message& message) {
    if (Game().gamePhase() != GamePhase::NONE) return;
    const auto& hero = message.Data<ChooseHeroInfo>();
    if (hero.isFull) return Tell("UI_MAX_HERO");
    const FormationRef formation = FormationStore::Instance().GetListFormationByGameMode(Param());
    if (hero.contains)
        RemoveHero(hero.heroId, formation);
    else
        AddHero(hero, formation);
}

/// How a hero of the player's would fight now; null when nobody knows.
static std::shared_ptr<BattleHeroInfo> InfoOf(std::string_view instanceId) {
    return Me().GetBattleHeroInfo(instanceId, Param().gameMode);
}

void TeamSetupBoard::AddHero(const ChooseHeroInfo& hero, const FormationRef& formation) {
    SfxManager::Play2D("SFX_Hero_" + std::to_string(hero.heroId) + "_Dialog_Select");
    int slot = 0;
    while (slot < static_cast<int>(ChessBoardHexagon::PLAYER_FORMATION.size()) && formation->Contains(slot))
        ++slot;
    if (slot == static_cast<int>(ChessBoardHexagon::PLAYER_FORMATION.size())) slot = 0;

    BattleHeroInfo info{.id = hero.heroId, .instanceId = hero.heroInstanceId, .level = 1};
    if (const auto known = InfoOf(hero.heroInstanceId)) info = *known;
    info.idx = slot;
    const Unit unit = UnitLoader::AddMine(info);
    const Vector2Int cell = ChessBoardHexagon::PLAYER_FORMATION.at(slot);
    (*formation)[slot] = {hero.heroId, hero.heroInstanceId, cell};
    ShowBar(*unit);
    SavedStates(Game()).RestoreOfRun(*unit);
    FormationStore::Instance().SaveHeroSetupForGameMode(Param(), slot, (*formation)[slot]);
    UnitLoader::ShowArrival(unit);
}

void TeamSetupBoard::RemoveHero(int heroId, const FormationRef& formation) {
    const auto entry =
        std::ranges::find_if(*formation, [&](const auto& other) { return other.second.id == heroId; });
    if (entry == formation->end()) return;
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
    formation->Remove(slot);
}

void TeamSetupBoard::OnSelectSubFormation(const Message& message) {
    FormationStore& formations = FormationStore::Instance();
    const auto index = static_cast<size_t>(message.Data<int>());
    if (index >= formations.listPlayerSubFormation.size()) return;
    const FormationRef chosen = std::make_shared<Formation>(*formations.listPlayerSubFormation[index]);
    DropUnfit(*chosen);
    formations.SaveHeroSetupForGameMode(Param(), chosen);
    UnitLoader::LoadPlayerHeroes(Param(), true);
    const SavedStates saved(Game());
    ForMyUnits([&](AIController& unit) {
        ShowBar(unit);
        saved.RestoreOfRun(unit);
    });
}

void TeamSetupBoard::OnClearHeroFormation() {
    Game().heroesManager->DestroyGameObjectByGameTag("Player");
    BattleSetup& param = Param();
    FormationStore::Instance().SaveHeroSetupForGameMode(param, NewFormation());
    // Of a stage's teams those who have won their battle already stay as they were.
    if (param.gameMode != GameMode::CAMPAIGN || GroupStage::Victories() == 0)
        for (auto& [number, team] : param.teams) team = NewFormation();
    Game().chessBoard->UpdateFormationHighLight(true);
    if (param.gameMode == GameMode::CASTLE_LORD && !param.isDefTeam && param.idxCastleFormation != 0)
        Game().chessBoard->UpdateHiddenHighlight();
}

/// What isn't saved is lost with the set-up, but for what the store keeps.
void TeamSetupBoard::OnCancelSetupTeam() {
    if (Param().subFormation) FormationStore::Instance().LoadSubFormation(Param().idxSubFormation);
}

static void SetLevel(const Text& instanceId, int level) {
    ForMyUnits([&](AIController& unit) {
        if (std::string_view(unit.Character()->InstanceId) == std::string_view(instanceId))
            unit.Character()->level = level;
    });
}
void TeamSetupBoard::OnHeroLevelUpSuccess(const Message& message) {
    const auto& [instanceId, level] = message.Data<std::pair<Text, int>>();
    SetLevel(instanceId, level);
}
void TeamSetupBoard::OnHeroResetSuccess(const Message& message) { SetLevel(message.Data<Text>(), 1); }
/// Those in slots of the resonance rise and fall with others.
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
void TeamSetupBoard::OnLevelStrengthenSuccess(const Message& message) {
    const int levelStrengthen = message.Data<int>();
    ForMyUnits([&](AIController& unit) {
        BaseCharacter& hero = *unit.Character();
        if (hero.levelStrengthen == 0) return;
        hero.level = ShopResonate::BlessedLevelOf(levelStrengthen);
        hero.levelStrengthen = levelStrengthen;
    });
}

}  // namespace talvenor
