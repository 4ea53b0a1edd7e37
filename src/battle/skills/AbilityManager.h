#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Vector.h"
#include "engine/time/Routine.h"
#include "engine/values/Map.h"
#include "foundation/MonoSingleton.h"

namespace talvenor {

class AbilityController;
class BaseAbility;
class BaseCharacter;
class CCharacter;
class DataSkill;
class IAbilityExecuter;
class ISonata;
class KScriptableObject;
class SceneObject;
class Skill;
using ICharacter = CCharacter;

/// The battle's abilities: finds their assets by name, owns the controllers that run them and the copies they
/// run on, advances the lasting effects each step, and clears all of it between battles.
///
/// The code is in three files: AbilityManagerAssets.cpp, AbilityManager.cpp and AbilityManagerRoutines.cpp.
class AbilityManager : public MonoSingleton<AbilityManager> {
public:
    static constexpr float TIME_BATTLE = 9999;

    AbilityManager();
    ~AbilityManager() override;
    void Init() override;
    void OnDestroyed() override;

    /// Returns how long a step of the battle is: 1/60 s. Code that can change a fight counts steps
    /// (Timer::Follow, or NextStep() in a routine), and never asks how long a frame was.
    static float DELTATIME();
    /// Lets a routine wait for seconds of the battle.
    static Routine WaitFor(float seconds);

    // --- Assets (AbilityManagerAssets.cpp)
    /// Finds an asset by the last part of its path, ignoring case. Returns an empty reference if
    /// there is none.
    Ref<BaseAbility> GetAbility(std::string_view name);
    Ref<DataSkill> Get(std::string_view name);
    /// Owns a copy that DeepCopy made, to destroy it between battles (KScriptableObject.h).
    void Keep(std::unique_ptr<KScriptableObject> copy);

    // --- Controllers
    AbilityController& GetAbilityController(const std::shared_ptr<Skill>& skill,
                                            const Ref<BaseAbility>& source);
    /// Creates a controller for an ability that isn't started by a skill, but by a synergy or an artifact,
    /// for example.
    AbilityController& AddExtraAbility(const Ref<IAbilityExecuter>& owner, const Ref<BaseAbility>& source);
    AbilityController& CreateNewAbilityController(const Ref<IAbilityExecuter>& owner,
                                                  const Ref<BaseAbility>& source) {
        return AddExtraAbility(owner, source);
    }
    /// Returns a controller for a single run. The caller must not keep it, because it is reused afterwards.
    AbilityController& LendExtraAbility(const Ref<IAbilityExecuter>& owner, const Ref<BaseAbility>& source);
    std::vector<Ref<AbilityController>> AllAbilityInGame;
    Map<std::shared_ptr<Skill>, std::vector<Ref<AbilityController>>> SkillsMapping;

    /// Actions that are told when a dead unit is back on the board.
    std::vector<Ref<ISonata>> AllActWithSonata;
    void TellOfRevivals(const Ref<ISonata>& action);

    // --- The step and the end
    void DoUpdate(float deltaTime);
    /// Called between battles: ends every ability and clears all state that the battle leaves behind
    /// (BetweenBattles.h).
    void ClearAll();
    /// Ends the damage over time that a unit suffers, and restores the texture of its model.
    void RemoveNegativeEffect(const Ref<ICharacter>& unit);

    // --- Forced motion (AbilityManagerRoutines.cpp)
    // High enough to pass over the front line, and fast enough to arrive before the fight begins.
    float HeightAssasinJump = 3, DurationAssasinJump = 0.5f;
    /// Runs a routine until it ends, StopRoutine is called, or the battle is cleared.
    RoutineHandle Run(const Routine& routine);
    void StopRoutine(const RoutineHandle& routine);

    using Arrived = std::function<void()>;
    using Together = std::function<void(const Ref<BaseCharacter>& caster, const Ref<BaseCharacter>& target)>;
    /// Throws a unit up and lets it fall down again.
    static Routine IEKnockUp(Ref<SceneObject> target, float duration, float height);
    /// Moves a unit in an arc from `start` to `end`, while it turns to `lookAt`.
    static Routine IEJumpTo(Ref<SceneObject> jumper, Vector3 start, Vector3 end, float height, float duration,
                            Vector3 lookAt, Arrived arrived = {});
    static Routine ITinyMechJump(Ref<SceneObject> jumper, Vector3 start, Vector3 end, float height,
                                 float duration, Vector3 lookAt, float floor, Arrived arrived);
    /// Pushes the target aside, off the line that the caster faces along.
    RoutineHandle CastKnockAside(const Ref<BaseCharacter>& caster, const Ref<BaseCharacter>& target,
                                 float duration, float distance, float delay);
    /// Lets the caster charge until it stands on the target's cell, or is told to stop.
    RoutineHandle CastRushToTarget(
        const Ref<BaseCharacter>& caster, const Ref<BaseCharacter>& target, float speed, Together charging,
        Together reached,
        std::function<bool(const Ref<BaseCharacter>&, const Ref<BaseCharacter>&)> isCancelled);

private:
    AbilityController& AddNew();
    void Attach();
    static Routine IEKnockAsideModel(Ref<BaseCharacter> caster, Ref<BaseCharacter> target, float duration,
                                     float distance, float delay);

    std::vector<std::unique_ptr<KScriptableObject>> copies_;
    Map<Ref<BaseAbility>, std::vector<Ref<AbilityController>>> lent_;
};

}  // namespace talvenor
