#pragma once

#include "engine/values/Text.h"

namespace talvenor {

/// The data of OnClickedChooseHero: a hero that the player taps while a team is set up, on the bench or on
/// the board.
struct ChooseHeroInfo {
    int heroId = 0;
    Text heroInstanceId;
    bool contains = false;  // the hero is in the team already, so the tap removes it
    bool isFull = false;    // the team is full, so the hero can't join
    int heroLevel = 0;
};

}  // namespace talvenor
