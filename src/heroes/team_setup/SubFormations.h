#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "battle/HeroBoardInfo.h"
#include "foundation/QEVGameConst.h"
#include "model/battle/BattleHeroInfo.h"

namespace talvenor {

/// The ten teams that the player can save and name, to use them in several modes. They are stored on the
/// server.
struct SubFormations {
    static constexpr int kMax = QEVGameConst::MAX_SUB_FORMATION;

    /// Returns true if a team is saved in this place.
    static bool IsSaved(int index);
    static Text NameOf(int index);  // empty if it has none
    /// Returns what labels show: the team's name, or its number if it has no name.
    static std::string TitleOf(int index, std::string_view name);
    /// Returns a copy of the team, without heroes that the player no longer has.
    static Formation Team(int index);
    /// Returns the team's heroes with their data for a battle.
    static std::vector<BattleHeroInfo> HeroesOf(int index);

    /// Returns true if both teams have the same heroes in the same places. Which copy of a hero it is doesn't
    /// matter.
    static bool IsSame(const Formation& a, const Formation& b);
    /// Returns true if a saved team other than `butFor` is the same as `team`, which must not be empty.
    static bool Has(const Formation& team, int butFor = -1);
    static Map<int, Text> IdsOf(const Formation& team);

    /// Returns the first free index for the team on the board, kSavedAlready if an index before it has the
    /// same team, or kAllTaken.
    static constexpr int kAllTaken = -1, kSavedAlready = -2;
    static int CanSaveNewSubFormation(const Formation& board);

    // --- Requests to the server. They return false if they send nothing, such as while another one is
    // under way.

    using Done = std::function<void(bool isDone)>;
    static bool Save(int index, const Formation& team, int powerRating, Done done);
    static bool Clear(int index, Done done);
    /// Exchanges a saved team with the one before it.
    static bool MoveUp(int index, Done done);
};

}  // namespace talvenor
