#pragma once

namespace talvenor {

/// Units that some rule of the game names, by their hero ids.
enum SpecialUnit {
    kDarkKnight = 18,
    kLordOfFlames = 35,  // the world boss
    kNagaQueen = 48,
    kLordOfLight = 57,
    kSuperMech = 65,  // several machines that fight as one
};

}  // namespace talvenor
