#include "battle/flow/SavedStates.h"

#include <algorithm>

#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/presentation/CharacterAnimatorController.h"
#include "battle/units/AIController.h"
#include "data/ClientDataPlayer.h"
#include "engine/core/Log.h"
#include "engine/math/Numbers.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "modes/castle_lord/CastleLordInfo.h"
#include "modes/dungeon/DungeonMode.h"
#include "modes/matrix/MatrixMode.h"
#include "social/clan/ClanWar.h"

namespace talvenor {
namespace {

/// Whoever lived on with a single point still has it.
void SetHp(BaseCharacter& unit, float share) {
    const int hp = TruncToInt(share * static_cast<float>(unit.MaxHP()));
    unit.SetCurrentHp(static_cast<float>(std::max(hp, share > 0 ? 1 : 0)));
}

}  // namespace

SavedStates::SavedStates(const GameManager& battle) : battle_(battle) {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (!me) return;
    const PFData& data = me->Data;
    if (battle.gameMode == GameMode::CLAN_WAR && data.KeyClan.clanWar)
        players_ = data.KeyClan.clanWar->listHeroes;
    if (battle.gameMode == GameMode::CLAN_WAR && PopupSetupTeam::param.isDeployTeam)
        players_ = PopupSetupTeam::param.listHeroesDeploy;
    if (const auto& matrix = data.KeyMatrix.matrix; battle.gameMode == GameMode::MATRIX && matrix) {
        players_ = matrix->listHeroes;
        enemies_ = matrix->GetListEnemiesByCurrentStageFloor(PopupSetupTeam::param.tileIndex);
    }
    const auto& dungeon = data.KeyGameMode.DungeonMode;
    if (battle.gameMode == GameMode::DUNGEON && dungeon) {
        players_ = dungeon->listHeroes;
        if (dungeon->nextNode) enemies_ = dungeon->nextNode->GetListEnemies();
    }
}

void SavedStates::Restore(AIController& unit) const {
    switch (battle_.gameMode) {
        case GameMode::CLAN_WAR:
        case GameMode::MATRIX:
        case GameMode::DUNGEON:
            return RestoreOfRun(unit);
        case GameMode::CASTLE_LORD:
            return RestoreOfCastle(unit);
        default:
            return;
    }
}

void SavedStates::RestoreForSetup(AIController& controller, const BattleHeroInfo& hero) const {
    if (battle_.gameMode != GameMode::CASTLE_LORD) return Restore(controller);
    BaseCharacter& unit = *controller.Character();
    unit.SetCurrentHp(static_cast<float>(RoundHalfEven(hero.hpPercent * static_cast<float>(unit.MaxHP()))));
}

const BattleHeroInfo* SavedStates::Find(AIController& controller) const {
    const BaseCharacter& unit = *controller.Character();
    const Heroes& saved = controller.IsPlayer() ? players_ : enemies_;
    const auto entry = std::ranges::find_if(saved, [&](const std::shared_ptr<BattleHeroInfo>& hero) {
        return hero && hero->id == unit.Id() && hero->instanceId == unit.InstanceId;
    });
    return entry == saved.end() ? nullptr : entry->get();
}

bool SavedStates::ShowWounds(AIController& controller) const {
    const BattleHeroInfo* hero = Find(controller);
    if (!hero) return false;
    BaseCharacter& unit = *controller.Character();
    SetHp(unit, hero->hpPercent);
    unit.SetFury(static_cast<float>(hero->mana));
    return true;
}

void SavedStates::RestoreOfRun(AIController& controller) const {
    BaseCharacter& unit = *controller.Character();
    if (const BattleHeroInfo* hero = Find(controller)) {
        ShowWounds(controller);
        if (hero->damageBoostPercent > 0) {
            // What it gains in the fight comes on top of this.
            unit.OriginAttackDamge +=
                static_cast<float>(RoundHalfEven(unit.OriginAttackDamge * hero->damageBoostPercent));
            unit.SetAttackDamage(unit.OriginAttackDamge);
        }
    } else if (battle_.gameMode == GameMode::MATRIX && ClientDataPlayer::PlayerMe()->Data.KeyMatrix.matrix) {
        const MatrixMode& matrix = *ClientDataPlayer::PlayerMe()->Data.KeyMatrix.matrix;
        SetHp(unit, matrix.hpStatus);
        unit.SetFury(static_cast<float>(matrix.manaStatus));
    }
    if (unit.IsMysteryBoss && battle_.bossUpStat.mulHP > 0) battle_.bossUpStat.ApplyCharacterStat(unit);
}

void SavedStates::RestoreOfCastle(AIController& controller) const {
    BaseCharacter& unit = *controller.Character();
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    const PopupSetupTeamParam& param = PopupSetupTeam::param;
    const HeroTeams teams = controller.IsPlayer() ? me ? me->GetCastleAttackingFormation() : HeroTeams()
                                                  : param.opponentCastleDefenseList;
    const HeroTeam* team = teams.Find(param.idxCastleFormation);
    const std::shared_ptr<BattleHeroInfo>* saved = nullptr;
    if (team)
        for (const auto& [slot, hero] : *team)
            if (hero && hero->id == unit.Id()) saved = &hero;
    if (!saved) {
        if (controller.IsPlayer()) LogError("No saved state of the hero {}", unit.Id());
        return;
    }
    SetHp(unit, (*saved)->hpPercent);
    if ((*saved)->status != HeroStatus::DIED) return;
    unit.SetIsDied(true);
    battle_.chessBoard->ReleasePiece(&controller.Owner());
    if (const auto animation = controller.CharAnimator()) animation->ForceAnimDead();
}

}  // namespace talvenor
