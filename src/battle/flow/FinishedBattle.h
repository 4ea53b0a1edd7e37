#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "battle/BattleSetup.h"
#include "model/battle/BattleResult.h"
#include "model/battle/HeroStatus.h"

namespace talvenor {

class GameManager;
class Recording;
struct PFBattleLogInfo;

/// What the report of a battle needs, also once the server has answered. It is filled when the battle
/// ends, because the player may set up another one before the answer is there.
struct FinishedBattle {
    struct Unit {
        bool isPlayer = false;
        int heroId = 0, idxFormation = 0;
        Text instanceId;
        float hpPercent = 0;  // share of the maximum HP, 0 to 1
        int mana = 0;         // fury
        HeroStatus status{};
        int signatureLevel = -1, levelTree = 0;
        bool isSuperMech = false;  // several machines that fight as one: no hero of any team
    };
    struct Boss {
        int64_t damage = 0;  // that the boss has received
        float percent = 0;   // `damage` in percent of the most that it can receive
        uint32_t enrage = 0;
    };

    BattleResult result{};
    BattleSetup setup;                     // what was fought
    std::shared_ptr<PFBattleLogInfo> log;  // of this battle alone, also when it is one of three
    std::vector<Unit> units;               // of both sides
    std::shared_ptr<Recording> replay;     // may be null
    std::optional<Boss> boss;              // the first boss on the board
    int seconds = 0;                       // how long the battle took
    /// All rounds of the match that ends with this battle.
    List<std::shared_ptr<PFBattleLogInfo>> rounds = kEmpty;

    /// Reads the battlefield as it is now.
    static std::shared_ptr<FinishedBattle> Of(const GameManager& battle, BattleResult result);
};

}  // namespace talvenor
