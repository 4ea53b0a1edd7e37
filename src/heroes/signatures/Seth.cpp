#include "heroes/abilities/Seth.h"

#include <memory>

#include "battle/GameManager.h"
#include "battle/actions/UnitMotions.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/values/TakeOutIf.h"
#include "engine/core/Pooled.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Seth's hook heals him and gives him a shield. At the highest level, a kill with it makes the enemies
/// around him hop away in terror.
class SethSign0 : public BaseSignature {
public:
    float lifeLeechBuffFlatValue = 0;
    float percentShieldByAttack = 0, shieldDuration = 0;
    bool isSign30 = false;
    float terrifyRange = 0, terrifyTime = 0;
    std::shared_ptr<VFXSettings> bloodShedVfxSettings;

    void DoUpdate(AbilityController&, float deltaTime) override {
        const auto isCalm = [&](Fleeing& each) { return (each.untilNext -= deltaTime) <= 0 && !Hop(each); };
        TakeOutIf(fleeing_, isCalm, [&](const Fleeing& each) {
            if (each.victim) each.victim->RemoveTerrify(each.terror, this);
        });
    }
    void Exit(AbilityController& controller) override {
        for (const Fleeing& each : std::exchange(fleeing_, {}))
            if (each.victim) each.victim->RemoveTerrify(each.terror, this);
        BaseSignature::Exit(controller);
    }
    void TurnOffVFX() override { TurnOff(bloodShedVfxSettings); }

protected:
    void BeforeAbility(AbilityController&, BaseAbility& ability) override {
        auto* hook = dynamic_cast<SethUltimateAbility*>(&ability);
        if (!hook) return;
        hook->signatureLifeLeechFlatValue = lifeLeechBuffFlatValue;
        if (percentShieldByAttack > 0) {
            hook->signaturePercentShieldByAttack = percentShieldByAttack;
            hook->signatureShieldDuration = shieldDuration;
        }
        if (isSign30) Follow<&SethSign0::Terrify>(hook->onKillVictim, this);
    }

private:
    static constexpr int kHops = 3;
    struct Fleeing {
        Ref<ICharacter> victim;
        CCToken terror;
        int hops;
        float untilNext;
    };
    void Terrify(const Ref<ICharacter>&, const Ref<ICharacter>&) {
        TurnOffVFX();
        SpawnAt(bloodShedVfxSettings, Owner_->Position());
        Characters near;
        FinderCharacter::FindDontIgnoreUnTargetable(Owner_, Owner_->Position(), terrifyRange,
                                                    RelationShip::Enemies, near);
        for (const Ref<ICharacter>& unit : near) {
            const CCToken terror = MakePooled<CCValueTimer>(terrifyTime);
            unit->DoTerrify(terror, this);
            fleeing_.push_back({unit, terror, 0, 0});
        }
    }
    /// Makes the unit hop to a free cell beside it. Returns false if it is no longer fleeing.
    bool Hop(Fleeing& fleeing) const {
        constexpr float kHeight = 0.4f;
        const Ref<ICharacter>& unit = fleeing.victim;
        if (fleeing.hops == kHops || !unit || unit->IsDied() || !unit->IsTerrify()) return false;
        const ChessPiece* cell = Board().FindRandomEmptySquareSurround(unit->GridPoint());
        if (!cell) return false;
        ++fleeing.hops;
        fleeing.untilNext = terrifyTime / kHops;
        const Vector3 place = Displacement::Begin(unit, cell->Position());
        const Routine leap = Displacement::Leap(unit, place, kHeight, fleeing.untilNext, place);
        DashSystem::Dash(unit, leap);
        return true;
    }

    PooledList<Fleeing> fleeing_;
};

DESCRIBE(SethSign0,
         MEMBERS(lifeLeechBuffFlatValue, percentShieldByAttack, shieldDuration, isSign30, terrifyRange,
                 terrifyTime, bloodShedVfxSettings));

}  // namespace talvenor
