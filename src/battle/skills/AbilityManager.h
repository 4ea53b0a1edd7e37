#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/math/Vector.h"
#include "engine/time/Routine.h"
#include "engine/values/Map.h"
#include "foundation/MonoSingleton.h"

namespace talvenor {

class AbilityController;
class BaseAbility;
class BurnedDamagedManager;
class CCharacter;
class DataSkill;
class FrostManager;
class IAbilityExecuter;
class ISonata;
class KScriptableObject;
class Skill;
using ICharacter = CCharacter;

/// The battle's abilities: finds their assets by name, owns the controllers that run them and the copies they
/// run on, advances the lasting effects each step, and clears all of it between battles.
///
/// In three sources: AbilityManagerAssets.cpp, AbilityManager.cpp, AbilityManagerRoutines.cpp (forced
/// motion).
class AbilityManager : public MonoSingleton<AbilityManager> {
public:
    static constexpr float TIME_BATTLE = 9999;

    AbilityManager();
    ~AbilityManager() override;
    void Init() override;
    void OnDestroyed() override;

    /// The length of the battle's step, and that of the frame (0 while the battle stands still).
    static float DELTATIME();
    static float DELTATIME_();

    // --- Assets
    // -------------------------------------------------------------------------------------------------
    /// By the last part of its path, in any case; empty, with an error in the log, when there is none.
    Ref<BaseAbility> GetAbility(std::string_view name);
    Ref<DataSkill> Get(std::string_view name);
    /// What DeepCopy made; destroyed between battles.
    std::vector<Ref<KScriptableObject>> AllScriptableObjectBeCreatedInRuntime;

    // --- Controllers
    // ----------------------------------------------------------------------------------------------
    AbilityController& GetAbilityController(const std::shared_ptr<Skill>& skill,
                                            const Ref<BaseAbility>& source);
    /// For what is not a skill: synergies, signatures, artifacts, tree nodes. Always a new controller.
    AbilityController& AddExtraAbility(const Ref<IAbilityExecuter>& owner, const Ref<BaseAbility>& source);
    AbilityController& CreateNewAbilityController(const Ref<IAbilityExecuter>& owner,
                                                  const Ref<BaseAbility>& source) {
        return AddExtraAbility(owner, source);
    }
    const std::vector<Ref<AbilityController>>& AllAbilityController() const { return AllAbilityInGame; }
    std::vector<Ref<AbilityController>> AllAbilityInGame;
    Map<std::shared_ptr<Skill>, std::vector<Ref<AbilityController>>> SkillsMapping;

    /// Effects that take hold again when a unit comes back to life.
    std::vector<Ref<ISonata>> AllActWithSonata;

    // --- The step and the end
    // -------------------------------------------------------------------------------------
    void DoUpdate(float deltaTime);
    void ClearAll();
    void RemoveNegativeEffect(const Ref<ICharacter>& unit);

    std::unique_ptr<BurnedDamagedManager> BurnedDamaged;
    std::unique_ptr<talvenor::FrostManager> FrostManager;

    // --- Forced motion: see AbilityManagerRoutines.cpp
    // ----------------------------------------------------------------
    float HeightAssasinJump = 3, DurationAssasinJump = 0.6f;
    void ClearAllRoutine();

private:
    AbilityController& AddNew();
    std::vector<RoutineHandle> routines_;
};

}  // namespace talvenor
