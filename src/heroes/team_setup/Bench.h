#pragma once

#include <optional>
#include <vector>

#include "battle/HeroBoardInfo.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/data/ItemInstance.h"

namespace talvenor {

class ClientDataPlayer;
struct BattleSetup;
struct ConfigHeroRecord;
enum class ERace : int16_t;

/// A hero on the bench, from which the player sets up a team.
struct BenchHero {
    Text instanceId;
    const ConfigHeroRecord* config = nullptr;
    BattleHeroInfo info;  // the hero's data in a battle
    ItemRef item;         // null: rented, or lent by the mode
    bool isTrial = false;
    bool isMercenary = false;
    int usesLeft = 0;               // how many uses of mercenaries are left here this week
    std::optional<int> otherTeam;   // number of another team of the mode that it fights in
    bool isSelected = false;        // fights in the team on the board
    const char* refusal = nullptr;  // text key of the reason why it can't join the team now
};

/// The heroes on the bench, and which of them may join the team.
struct Bench {
    static std::vector<BenchHero> Heroes(const ClientDataPlayer& me, const BattleSetup& param);
    /// Returns false if a race can't fight in this battle. Gods, demons and naga may enter the towers of all
    /// races.
    static bool MayEnter(ERace race, const BattleSetup& param);
    /// Updates isSelected and refusal. Call it after each change of the team.
    static void Mark(std::vector<BenchHero>& heroes, const Formation& team, const BattleSetup& param);
    /// Returns the text key of the reason why a whole team can't be put on the board, or null.
    static const char* RefusalOfTeam(const ClientDataPlayer& me, const std::vector<BattleHeroInfo>& team,
                                     const BattleSetup& param);
    /// Removes heroes of other races from a tower's saved team, except guests that it has room for.
    static void LeaveTower(Formation& team, const BattleSetup& param);
};

}  // namespace talvenor
