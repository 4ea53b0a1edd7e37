#pragma once

#include <vector>

#include "battle/HeroBoardInfo.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/data/ItemInstance.h"

namespace talvenor {

class ClientDataPlayer;
struct BattleSetup;
struct ConfigHeroRecord;
enum class ERace : int16_t;

/// A hero whom the player may send.
struct BenchHero {
    Text instanceId;
    const ConfigHeroRecord* config = nullptr;
    BattleHeroInfo info;  // as it would fight
    ItemRef item;         // null: borrowed, or lent by the mode
    bool isTrial = false;
    bool isMercenary = false;
    int usesLeft = 0;               // of a mercenary, this week
    bool isElsewhere = false;       // fights in another team of the mode
    bool isSelected = false;        // fights in this one
    const char* refusal = nullptr;  // why it can't join the team as that stands: a term
};

/// Who waits on the bench, and who of them may join the team.
struct Bench {
    static std::vector<BenchHero> Heroes(const ClientDataPlayer& me, const BattleSetup& param);
    /// Whether a race has anything to do there: the tower of another one has no use for it.
    static bool MayEnter(ERace race, const BattleSetup& param);
    /// After each change of the team.
    static void Mark(std::vector<BenchHero>& heroes, const Formation& team, const BattleSetup& param);
    /// Why a whole team can't take the board's place; null when it can.
    static const char* RefusalOfTeam(const ClientDataPlayer& me, const std::vector<BattleHeroInfo>& team,
                                     const BattleSetup& param);
    /// Who isn't of the tower's race, nor a guest that it has room for, leaves a team that was saved for it.
    static void LeaveTower(Formation& team, const BattleSetup& param);
};

}  // namespace talvenor
