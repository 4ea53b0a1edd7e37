#pragma once

namespace talvenor {

/// The ids of heroes and bosses that the code refers to.
enum SpecialUnit {
    kFirstHero = 1,  // shown by dialogs when no hero was chosen
    kDarkKnight = 18,
    kPharmacist = 33,
    kLordOfFlames = 35,  // the world boss
    kNagaQueen = 48,
    kDinger = 51,
    kLordOfLight = 57,
    kSuperMech = 65,  // several machines that fight as one
    kChiron = 67,
    kTimble = 74,
};

}  // namespace talvenor
