#pragma once

#include <vector>

#include "model/heroes/ERace.h"

namespace talvenor {

struct EventLostSigil;
struct LostSigilItemRequired;

/// One of the races whose sigils are lost, won and traded in.
struct SigilRace {
    ERace race;
    const char* name;                   // a term
    int EventLostSigil::*owned;         // where the player's are counted
    int LostSigilItemRequired::*price;  // and those that an offer asks for

    /// In the order in which prices name them.
    static const std::vector<SigilRace>& All();
    /// Null for races without sigils.
    static const SigilRace* Of(ERace race);
    static int CountOf(const EventLostSigil& event, ERace race);
};

/// What an offer asks for, in sigils of some races.
struct SigilPrice {
    std::vector<std::pair<const SigilRace*, int>> parts;

    SigilPrice() = default;
    explicit SigilPrice(const LostSigilItemRequired& required);
    /// How often the player could pay it.
    int TimesPaid(const EventLostSigil& event) const;
    void Take(EventLostSigil& event, int times) const;
};

}  // namespace talvenor
