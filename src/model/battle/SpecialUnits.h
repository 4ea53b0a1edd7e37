#pragma once

namespace talvenor {

/// Units that some rule of the game names, by their hero ids.
enum SpecialUnit {
    kFirstHero = 1,  // whom dialogs show when nobody was chosen
    kDarkKnight = 18,
    kLordOfFlames = 35,  // the world boss
    kNagaQueen = 48,
    kLordOfLight = 57,
    kSuperMech = 65,  // several machines that fight as one
};

}  // namespace talvenor
