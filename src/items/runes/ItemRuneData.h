#pragma once

#include <vector>

#include "engine/describe/Asset.h"
#include "engine/describe/Enum.h"
#include "model/heroes/EClass.h"
#include "model/heroes/ERace.h"

namespace talvenor {

namespace Rune {
ENUM(RuneAttributeKey, int, Crit_Damage_Percent, Crit_Rate_Percent, Deal_Damage_Percent,
     Decrease_Damage_Received, Defense_Percent, Evasion_Percent, Life_Leech_Percent,
     Mana_Recovery_At_Start_Battle, Mana_Recovery_Injured, Race_Damage_Advantage_Percent,
     Recovery_Percent_HP_At_Start_Battle, Recovery_Percent_HP_Per_Second, Recovery_Percent_HP_End_Battle,
     Recovery_Percent_HP_On_Slain_Enemy, Recovery_Percent_HP_Weakest_Target, Attack_Speed_Percent,
     Time_Buff_Attack_Speed, Raise_Max_HP, Holder_Value)
ENUM(LineFormation, int, All, FrontLine, BackLine)
ENUM(Mode, int, All, Normal, Hard)
}  // namespace Rune

struct RuneAttribute {
    Rune::RuneAttributeKey key{};
    float value = 0;
    float duration = 0;  // seconds
};

/// The effects of a rune, and which heroes it helps. They come from the file in content/generated/Runes with
/// the rune's name.
class ItemRuneData : public Asset {
public:
    float powerIncr = 0;                                      // the share of a team's power that it is worth
    ERace raceActiveRequired = ERace::None;                   // None: all
    std::vector<EClass> classesActiveRequired{EClass::None};  // all, if None is among them
    Rune::LineFormation lineFormation{};
    Rune::Mode mode{};  // Hard: works only if BattleRun::isHard is set
    std::vector<RuneAttribute> attributes;

    bool Suits(ERace race, EClass clazz) const;
    /// Returns the numbers for its description.
    virtual std::vector<float> GetAttribute() const;
};

/// A rune whose values are multiplied.
class ItemRuneStackableData : public ItemRuneData {
public:
    int maxStack = 1;
    // The factor of the values, up to maxStack. If neither member is set, it is how often the rune was
    // chosen.
    ERace stackByRace = ERace::None;        // number of heroes of this race
    bool stackByEveryEpicOrHigher = false;  // number of epic and better runes in the run

    bool IsMultipliedByChoices() const { return stackByRace == ERace::None && !stackByEveryEpicOrHigher; }
    std::vector<float> GetAttribute() const override;
};

namespace RuneDatabase {
/// Returns a rune by its id in the table of runes, or null, with an error in the log, if there is none.
Ref<ItemRuneData> GetRuneById(int runeId);
}  // namespace RuneDatabase

}  // namespace talvenor
