/*
 * Lets Zak split into short-lived illusions when he dies, and gives him protection and a taunt
 * after his ultimate. The small Zaks wait in a list ordered by age, which the updates shorten from
 * the front; a revival or the end of the battle empties it. Each death takes the unit off the
 * board through a hook. The second signature runs through its phases with one countdown, and a
 * single method returns it to rest from any of them.
 */
#include <memory>

#include "battle/GameManager.h"
#include "battle/actions/Resurrection.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/AIController.h"
#include "battle/units/SpawnedUnits.h"
#include "battle/values/UnitHook.h"
#include "engine/core/Pooled.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// When Zak dies, small Zaks fight on for a while.
class ZakSign0 : public BaseSignature, public ISonata {
public:
    int divideCount = 0;
    float percentCopyAttribute = 0;
    float miniZakLifetime = 0, miniZakScale = 1;
    std::shared_ptr<VFXSettings> zacDivideVfxSettings;

    Event<void(const Ref<BaseCharacter>&)> OnMiniZakCreated;

    void Initialize(AbilityController&) override { Owner_->OnPrevDead.Add<&ZakSign0::DivideSelf>(this); }
    void DoUpdate(AbilityController&, float deltaTime) override {
        if (small_.empty()) return Sleep();
        // All of them start with the same lifetime and are appended in order, so the first has the
        // least time left and checking it is enough.
        for (MiniZak& each : small_) each.left -= deltaTime;
        while (!small_.empty() && small_.front().left <= 0) KillOldest();  // the oldest comes first
    }
    void OnEndBattle() override {
        while (!small_.empty()) KillOldest();
    }
    void TurnOffVFX() override { TurnOff(zacDivideVfxSettings); }
    void Resurrects(const Ref<ICharacter>&, const Ref<BaseCharacter>& unit, Vector2Int) override {
        if (unit != Owner_) return;
        while (!small_.empty()) KillOldest();
        isDivided_ = false;
    }

private:
    struct MiniZak {
        Ref<BaseCharacter> unit;
        float left;
    };
    // Divides once per life. The flag is set only when a small Zak was really made, so a failed
    // first attempt does not use up the division.
    void DivideSelf() {
        if (isDivided_) return;
        Wake();
        TurnOffVFX();
        SpawnOn(zacDivideVfxSettings, Owner_);
        for (int i = 0; i < divideCount; ++i) {
            // The cell is looked up anew for each one, because the one before may have taken the
            // last cell found.
            const Ref<BaseCharacter> unit = SpawnedUnits::Make(
                Owner_, FreeCell(),
                {.type = CharacterType::Illusions, .share = percentCopyAttribute / 100, .hasClasses = false});
            if (!unit) break;
            isDivided_ = true;
            unit->BeginWithHealth();
            // Relative to Zak's present size: at a scale of 1.2, a miniZakScale of 0.5 gives 0.6.
            unit->GetTransform().SetLocalScale(Owner_->GetTransform().LocalScale() * miniZakScale);
            deaths_.Add(this, unit);
            small_.push_back({unit, miniZakLifetime});
            OnMiniZakCreated(unit);
        }
    }
    /// Returns a free cell in the nearest ring around Zak that has one.
    Vector2Int FreeCell() const {
        constexpr int kFarthest = 7;
        for (int range = 1; range <= kFarthest; ++range)
            if (const Cells free = Board().FindEmptySquaresSurround(Owner_->GridPoint(), range);
                !free.IsEmpty())
                return free[0]->GridPoint();
        // With all 7 rings full, his own cell is the fallback.
        return Owner_->GridPoint();
    }
    /// Ends the oldest of the small Zaks.
    void KillOldest() {
        const Ref<BaseCharacter> unit = small_.front().unit;
        // The entry goes first and in any case, because the callers loop until the list is empty.
        // A small Zak that was killed earlier keeps its entry until then and is only dropped here.
        small_.erase(small_.begin());
        if (unit && unit->IsAlive()) unit->ImDead();
    }
    void RemoveHeroOnBoard(const Ref<ICharacter>& fallen) {
        const Ref<BaseCharacter> unit = fallen.As<BaseCharacter>();
        deaths_.Remove(this, unit);
        GameManager::instance->heroesManager->RemoveHeroUnit(&static_cast<AIController&>(unit->Controller()));
    }

    PooledList<MiniZak> small_;
    bool isDivided_ = false;  // small Zaks were made since he was last revived
    UnitHook<&CCharacter::OnRealDead, &ZakSign0::RemoveHeroOnBoard> deaths_;
};

/// After Zak's ultimate, he takes less physical damage. A little later he also taunts the enemies around him.
class ZakSign20 : public BaseSignature {
public:
    float tauntDelayDuration = 0, tauntDuration = 0;
    int tauntRange = 0;
    float physicResistFlatValue = 0;

    void Initialize(AbilityController&) override {
        // The buff starts at zero and stays in place; later only its flatValue is switched on and
        // off.
        resist_ = Give(Owner_, Stat::PhysicResist, 0, 0, Kind::Buff);
    }
    void DoUpdate(AbilityController&, float deltaTime) override {
        if (step_ == Step::Rest) return Sleep();
        // The countdown covers one phase at a time. With a delay of 1 second and a taunt of 2, the
        // resistance lasts about 3 seconds, and the enemies are taunted after the first.
        if ((left_ -= deltaTime) >= 0) return;
        if (step_ == Step::Taunt) return Rest();
        step_ = Step::Taunt;
        left_ = tauntDuration;
        Characters near;
        FinderCharacter::FindDontIgnoreUnTargetable(
            Owner_, Owner_->Position(), static_cast<float>(tauntRange), RelationShip::Enemies, near);
        for (const Ref<ICharacter>& unit : near) {
            // Each enemy has its own timer, kept in the list so that Rest can end the taunts
            // early.
            taunts_.push_back(MakePooled<CCValueTimer>(tauntDuration));
            unit->DoTaunt(taunts_.back(), Owner_);
        }
    }
    void Exit(AbilityController& controller) override {
        Rest();
        BaseSignature::Exit(controller);
    }

protected:
    void SkillCompleted(Skill& skill) override {
        if (!IsUltimate(skill)) return;
        // Clears what is left of an earlier ultimate. It has to come first, because it also resets
        // the step and the resistance that are set below.
        Rest();
        step_ = Step::Wait;
        Wake();
        left_ = tauntDelayDuration;
        resist_->flatValue = physicResistFlatValue;
    }

private:
    enum class Step { Rest, Wait, Taunt };
    void Rest() {
        step_ = Step::Rest;
        if (resist_) resist_->flatValue = 0;
        for (const CCToken& taunt : std::exchange(taunts_, {})) taunt->Reset();
    }

    SoftToken resist_;
    Step step_ = Step::Rest;
    // Time left in the current Wait or Taunt step, without meaning in Rest.
    float left_ = 0;
    PooledList<CCToken> taunts_;
};

DESCRIBE(ZakSign0,
         MEMBERS(divideCount, percentCopyAttribute, miniZakLifetime, miniZakScale, zacDivideVfxSettings));
DESCRIBE(ZakSign20, MEMBERS(tauntDelayDuration, tauntDuration, tauntRange, physicResistFlatValue));

}  // namespace talvenor
