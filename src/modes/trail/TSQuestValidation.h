#pragma once

#include "engine/core/Object.h"
#include "engine/values/List.h"
#include "foundation/Singleton.h"
#include "model/modes/AscensionFloors.h"

namespace talvenor {

/// Finds out which kinds of rewards a battle on the trail earns by meeting the floor's conditions. They are
/// sent to the server with the result.
class TSQuestValidation : public Object, public Singleton<TSQuestValidation> {
public:
    /// Kinds of rewards (AscensionReward::typeReward) whose conditions the newest battle has met, except
    /// those that were earned before. The list may contain a kind several times.
    static inline List<int> questCompleted = kEmpty;

    /// Call it when the team is on the board, before the battle begins.
    void InitQuestCondition(int floor);

private:
    void ResetCondition();
    void Subscribe();
    void UnSubscribe();
    void OnHeroDied();
    void OnEndBattle();
    void JudgeDeaths();

    AscensionCondition conditions_;  // checked during the battle
    bool winFrontlineCondition_ = false;
    bool isDeathNew_ = false;  // a death in this step hasn't been judged yet
};

}  // namespace talvenor
