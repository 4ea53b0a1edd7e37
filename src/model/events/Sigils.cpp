#include "model/events/Sigils.h"

#include <algorithm>
#include <climits>

#include "engine/values/FindBy.h"
#include "model/config/ConfigExchangeItem.h"
#include "model/events/ItemEvents.h"

namespace talvenor {

const std::vector<SigilRace>& SigilRace::All() {
    using Owned = EventLostSigil;
    using Price = LostSigilItemRequired;
    static const std::vector<SigilRace> races = {
        {ERace::Beast, "UI_BEAST", &Owned::beastSigil, &Price::beast},
        {ERace::Elf, "UI_ELF", &Owned::elfSigil, &Price::elf},
        {ERace::Goblin, "UI_GOBLIN", &Owned::goblinSigil, &Price::goblin},
        {ERace::Human, "UI_HUMAN", &Owned::humanSigil, &Price::human},
        {ERace::Undead, "UI_UNDEAD", &Owned::undeadSigil, &Price::undead},
        {ERace::Demon, "UI_DEMON", &Owned::demonSigil, &Price::demon},
        {ERace::God, "UI_GOD", &Owned::godSigil, &Price::god},
        {ERace::Naga, "UI_NAGA", &Owned::nagaSigil, &Price::naga}};
    return races;
}

const SigilRace* SigilRace::Of(ERace race) { return FindBy(All(), &SigilRace::race, race); }

int SigilRace::CountOf(const EventLostSigil& event, ERace race) {
    const SigilRace* known = Of(race);
    return known ? event.*known->owned : 0;
}

SigilPrice::SigilPrice(const LostSigilItemRequired& required) {
    for (const SigilRace& race : SigilRace::All())
        if (const int count = required.*race.price; count > 0) parts.emplace_back(&race, count);
}

int SigilPrice::AffordableCount(const EventLostSigil& event) const {
    int times = INT_MAX;
    for (const auto& [race, count] : parts) times = std::min(times, event.*race->owned / count);
    return times;
}

void SigilPrice::Take(EventLostSigil& event, int times) const {
    for (const auto& [race, count] : parts) event.*race->owned -= count * times;
}

}  // namespace talvenor
