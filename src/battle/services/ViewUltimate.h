#pragma once

#include "battle/skills/TargetBehaviour.h"
#include "engine/core/Event.h"
#include "engine/describe/Enum.h"

namespace talvenor {

class BaseCharacter;

/// Which hero's ultimate or ability an IAbilityTag belongs to.
ENUM(AbilityTag, int, NONE, DorideziUltimate, GolemusUltimate, VyUltimate, FellowUltimate, BomberUltimate,
     ChironUltimate, ClockCrankUltimate, DingerUltimate, HazeUltimate, JubabaaUltimate, LynnUltimate,
     MiduUltimate, RafikiUltimate, SonataUltimate, DorividaUltimate, SwiftUltimate, SyllaBearUltimate,
     TurkUltimate, ViktorUltimate, WukongUltimate, FaegonUltimate, DuskUltimate, TalonUltimate,
     GumihoUltimate, LionaUltimate, RuvinaUltimate, NamaUltimate, TomeeUltimate, JeathUltimate, KeppyUltimate,
     HadesUltimate, QQTroxUltimate, ZakUltimate, FarahUltimate, DiggyUltimate, BerthaUltimate,
     ENE_ULTIMATE = 1000, ABILITY1 = 2000, KhaAbility1, KeppyAbility1, DingerAbility1)

/// An ability or action that can report which units it hits.
class IAbilityTag {
public:
    virtual ~IAbilityTag() = default;
    virtual AbilityTag A_Tag() const = 0;
};

/// Abilities and actions with a tag report here which units they hit. Two copies of one ability report
/// separately.
struct ViewUltimate {
    using Tag = const Ref<IAbilityTag>&;
    using Owner = const Ref<BaseCharacter>&;  // empty if no unit owns the ability

    inline static Event<void(Tag, Owner, const Ref<ICharacter>&)> OnHitCharacter;
    inline static Event<void(Tag, Owner, const Characters&)> OnHitCharacters;
    inline static Event<void(Tag)> OnRemove;

    /// Reports all units of a hit, also those that were reported before.
    static void Add(Owner owner, Tag tag, const Characters& units);
    /// Reports a single unit, but only the first time.
    static void Add(Owner owner, Tag tag, const Ref<ICharacter>& unit);
    /// Ends a report, and forgets its hits.
    static void Remove(Tag tag);
    /// Called between battles. Forgets the hits, and removes the handlers of OnHitCharacter. Other handlers
    /// have to remove themselves.
    static void ClearAll();
};

}  // namespace talvenor
