#pragma once

#include "battle/skills/TargetBehaviour.h"
#include "engine/core/Event.h"
#include "engine/describe/Enum.h"

namespace talvenor {

class BaseCharacter;

/// Which hero's ultimate or ability an effect belongs to.
ENUM(AbilityTag, int, NONE, DorideziUltimate, GolemusUltimate, VyUltimate, FellowUltimate, BomberUltimate,
     ChironUltimate, ClockCrankUltimate, DingerUltimate, HazeUltimate, JubabaaUltimate, LynnUltimate,
     MiduUltimate, RafikiUltimate, SonataUltimate, DorividaUltimate, SwiftUltimate, SyllaBearUltimate,
     TurkUltimate, ViktorUltimate, WukongUltimate, FaegonUltimate, DuskUltimate, TalonUltimate,
     GumihoUltimate, LionaUltimate, RuvinaUltimate, NamaUltimate, TomeeUltimate, JeathUltimate, KeppyUltimate,
     HadesUltimate, QQTroxUltimate, ZakUltimate, FarahUltimate, DiggyUltimate, BerthaUltimate,
     ENE_ULTIMATE = 1000, ABILITY1 = 2000, KhaAbility1, KeppyAbility1, DingerAbility1)

/// An ability or action that reports whom it hits.
class IAbilityTag {
public:
    virtual ~IAbilityTag() = default;
    virtual AbilityTag A_Tag() const = 0;
};

/// Whom each running ability has hit, told to those who answer the ultimates of their team. Two copies of one
/// ability are two reporters.
struct ViewUltimate {
    using Tag = const Ref<IAbilityTag>&;
    using Owner = const Ref<BaseCharacter>&;  // empty when it isn't a unit's

    inline static Event<void(Tag, Owner, const Ref<ICharacter>&)> OnHitCharacter;
    inline static Event<void(Tag, Owner, const Characters&)> OnHitCharacters;
    inline static Event<void(Tag)> OnRemove;

    /// A whole batch, told as it is.
    static void Add(Owner owner, Tag tag, const Characters& units);
    /// A single unit, told only the first time.
    static void Add(Owner owner, Tag tag, const Ref<ICharacter>& unit);
    /// The ability has ended.
    static void Remove(Tag tag);
    /// Between battles. Who follows batches and ends stays, and takes itself off.
    static void ClearAll();
};

}  // namespace talvenor
