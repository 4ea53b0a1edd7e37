#pragma once

#include "engine/core/Object.h"
#include "engine/values/List.h"
#include "foundation/Singleton.h"
#include "model/modes/AscensionFloors.h"

namespace talvenor {

/// Which of a floor's conditions a battle on the trail meets. The server hears of it together with the
/// result, and decides what that is worth.
class TSQuestValidation : public Object, public Singleton<TSQuestValidation> {
public:
    /// The kinds of rewards that the newest battle has earned: 1 for the races of the team, 2 for all else.
    /// One may be there several times.
    static inline List<int> questCompleted = kEmpty;

    /// Follows the battle that those on the board are about to fight.
    void InitQuestCondition(int floor);

private:
    void ResetCondition();
    void Subscribe();
    void UnSubscribe();
    void OnHeroDied();
    void OnEndBattle();
    void JudgeDeaths();

    AscensionCondition course_;  // what the course of the battle decides
    bool winFrontlineCondition_ = false;
    bool isDeathNew_ = false;  // it is judged with the others of the same step
};

}  // namespace talvenor
