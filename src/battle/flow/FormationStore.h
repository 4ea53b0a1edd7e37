#pragma once

#include <array>
#include <memory>

#include "engine/values/Map.h"
#include "heroes/team_setup/HeroBoardInfo.h"

namespace talvenor {

enum class GameMode : int;
struct BattleSetup;
struct Castle;
struct TeamName;

/// The player's teams. Those of most modes are copied from the player's data when they are set up, and live
/// in the BattleSetup. Only castles and teams with a name are still edited in here, and loaded again when
/// nobody saves them: their BattleMode says where.
///
/// In two sources: FormationStore.cpp, FormationStoreSaved.cpp (from the player's data).
class FormationStore {
public:
    static FormationStore& Instance();
    FormationStore();

    std::array<FormationRef, 10> listPlayerSubFormation;  // those with a name
    Formations castleLordAttack = kEmpty;
    Map<int, Formations> castleLordDefense = kEmpty, castleLordSubDef = kEmpty;  // by castle

    // --- Copies of what the player has saved. Heroes that are gone leave their slot empty.
    static Formation Saved(const TeamName& team);
    /// All that fight for a mode: the teams that a set-up begins with.
    static Formations Saved(const BattleSetup& setup);

    // --- Which one a team set-up means
    /// Where there is none, an empty one that nobody keeps.
    FormationRef GetListFormationByGameMode(const BattleSetup& param);
    void SaveHeroSetupForGameMode(BattleSetup& param, int idx, const HeroBoardInfo& info);
    /// The given object takes the old one's place.
    void SaveHeroSetupForGameMode(BattleSetup& param, const FormationRef& list);
    /// The team of that number. It is made if there is none.
    static FormationRef& Kept(Formations& formations, int number);
    FormationRef GetCastleLordFormation(bool isDefTeam, int idxFormation, int castleId,
                                        bool isSubDefTeam) const;

    // --- Loads again what is edited in here (FormationStoreSaved.cpp)
    void InitPlayerFormation();
    void LoadSubFormation(int index);
    void SaveListAtkCastleLord();
    /// Of the castles in the season, those that are the player's.
    void SaveListDefCastleLord(const Map<int, std::shared_ptr<Castle>>& castles);
    /// Tells the server how strong a team is that others fight.
    static void SyncPowerRatingToServer(GameMode gameMode, int powerRating);

private:
    FormationRef* Find(BattleSetup& param);
};

}  // namespace talvenor
