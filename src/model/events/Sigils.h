#pragma once

#include <vector>

#include "model/heroes/ERace.h"

namespace talvenor {

struct EventLostSigil;
struct LostSigilItemRequired;

/// A race whose sigils players can win and trade in.
struct SigilRace {
    ERace race;
    const char* name;                   // a text key
    int EventLostSigil::*owned;         // the player's sigils of that race
    int LostSigilItemRequired::*price;  // how many of them an offer costs

    /// Returns all races with sigils, in the order of LostSigilItemRequired.
    static const std::vector<SigilRace>& All();
    /// Returns the entry of a race, or null for races without sigils.
    static const SigilRace* Of(ERace race);
    static int CountOf(const EventLostSigil& event, ERace race);
};

/// The price of an offer, in sigils of some races.
struct SigilPrice {
    std::vector<std::pair<const SigilRace*, int>> parts;

    SigilPrice() = default;
    explicit SigilPrice(const LostSigilItemRequired& required);
    /// Returns how often the player could pay this price.
    int AffordableCount(const EventLostSigil& event) const;
    void Take(EventLostSigil& event, int times) const;
};

}  // namespace talvenor
