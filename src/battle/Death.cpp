#include "battle/Death.h"

#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/units/BaseCharacter.h"
#include "battle/units/CCharacterManager.h"
#include "engine/core/Messages.h"
#include "engine/scene/SceneObject.h"
#include "foundation/MessageType.h"

namespace talvenor {

void Death::Died(const Ref<BaseCharacter>& unit) {
    BoardSet::Release(unit);
    Messages::Send(MessageType::OnHeroDied, Ref<SceneObject>(&unit->Owner()));
    if (!unit) return;
    unit->OnRealDead(unit);
    CCharacterManager::Instance().ReCheck();

    // What hears of a death may bring the unit back.
    GameManager* battle = GameManager::instance.Get();
    if (!battle || !battle->IsBattlePhase()) return;
    if (battle->heroesManager->IsAllPlayerDied()) {
        battle->EndBattle(BattleResult::LOSE);
    } else if (battle->heroesManager->IsAllEnemiesDied()) {
        battle->EndBattle(BattleResult::WIN);
    }
}

}  // namespace talvenor
