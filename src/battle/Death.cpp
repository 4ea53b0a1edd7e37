#include "battle/Death.h"

#include "battle/BattleMode.h"
#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/units/BaseCharacter.h"
#include "battle/units/CCharacterManager.h"
#include "engine/core/Messages.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

void Death::Died(const Ref<BaseCharacter>& unit) {
    BoardSet::Release(unit);
    Messages::Send(MessageType::OnHeroDied, &unit->Owner());
    if (!unit) return;
    unit->OnRealDead(unit);

    bool dies = true;
    const std::vector<CanDie> hooks = _Before;
    for (const CanDie& hook : hooks) hook(unit, dies);
    CCharacterManager::Instance().ReCheck();
    if (unit && dies && Condition::IsEnd(unit->IdTeam())) Condition::End(unit->IdTeam());
}

static void EndFight(BattleResult result) {
    GameManager* battle = GameManager::instance.Get();
    if (battle && battle->IsBattlePhase()) battle->Decide(result);
}

bool Condition::IsEnd(int team) {
    const GameManager* battle = GameManager::instance.Get();
    if (!battle || BattleMode::Of(battle->setup.gameMode).isSandbox) return false;
    return (team == 0 && battle->heroesManager->IsAllPlayerDied()) ||
           (team == 1 && battle->heroesManager->IsAllEnemiesDied());
}

void Condition::End(int team) {
    EndFight(!IsEnd(team) ? BattleResult::NONE : team == 0 ? BattleResult::LOSE : BattleResult::WIN);
}

void Condition::End() {
    EndFight(IsEnd(0) ? BattleResult::LOSE : IsEnd(1) ? BattleResult::WIN : BattleResult::NONE);
}

}  // namespace talvenor
