/*
 * Hands out the controllers that run abilities, and takes the whole battle down again. AddNew
 * enters a new controller into AllAbilityInGame, while SkillsMapping and lent_ only remember which
 * of them can be used again for a skill or an asset. Each step of the timer reaches DoUpdate,
 * which advances the lasting effects. Two messages lead to ClearAll, where the order matters:
 * controllers end and are destroyed first, because their states are copies that this manager owns,
 * and only then do the copies go.
 */
#include "battle/skills/AbilityManager.h"

#include <algorithm>

#include "battle/BattleSignals.h"
#include "battle/board/ChessPrefabTransformInformation.h"
#include "battle/services/BurnedDamagedManager.h"
#include "battle/services/EffectStackableMananger.h"
#include "battle/services/FrostManager.h"
#include "battle/services/GrievousWoundsManager.h"
#include "battle/services/KeppyMarkedManager.h"
#include "battle/services/ShieldManager.h"
#include "battle/services/ViewUltimate.h"
#include "battle/skills/AbilityController.h"
#include "battle/skills/BaseAbility.h"
#include "battle/skills/Skill.h"
#include "battle/skills/SkillManager.h"
#include "battle/units/BaseController.h"
#include "battle/values/BetweenBattles.h"
#include "engine/core/Guard.h"
#include "foundation/Timer.h"

namespace talvenor {

AbilityManager::AbilityManager() = default;
AbilityManager::~AbilityManager() = default;

float AbilityManager::DELTATIME() { return Timer::FixedDeltaTime(); }

void AbilityManager::Init() {
    MonoSingleton::Init();
    Messages::Listen<&AbilityManager::ClearAll>(MessageType::OnResetGame, MessageType::OnPreparePhase, this);
    Attach();
}

// The manager outlives the scenes of battles, each of which has a timer of its own.
void AbilityManager::Attach() {
    // Leaving first keeps a repeated call, such as the one in ClearAll, from following the same
    // timer twice, which would advance the effects two times in a step.
    Timer::Leave<&AbilityManager::DoUpdate>(this);
    Timer::Follow<&AbilityManager::DoUpdate>(this);
}

void AbilityManager::OnDestroyed() {
    Messages::StopListening<&AbilityManager::ClearAll>(MessageType::OnResetGame, MessageType::OnPreparePhase,
                                                       this);
}

AbilityController& AbilityManager::AddNew() {
    AbilityController& controller = Owner().Add<AbilityController>();
    AllAbilityInGame.push_back(&controller);
    return controller;
}

AbilityController& AbilityManager::GetAbilityController(const std::shared_ptr<Skill>& skill,
                                                        const Ref<BaseAbility>& source) {
    // A skill without IsMultiAbility gets its first living controller back, even if that one is
    // still running, and `source` is then ignored. With IsMultiAbility, a controller is taken only
    // if PrepareNextUse accepts it, so overlapping uses each get their own.
    std::vector<Ref<AbilityController>>& controllers = SkillsMapping[skill];
    for (const Ref<AbilityController>& controller : controllers) {
        if (!controller || (skill->IsMultiAbility && !controller->PrepareNextUse(source))) continue;
        controller->Init(skill);
        return *controller;
    }
    AbilityController& controller = AddNew();
    if (source) controller.SetInitState(source);
    controllers.push_back(&controller);
    controller.Init(skill);
    return controller;
}

AbilityController& AbilityManager::AddExtraAbility(const Ref<IAbilityExecuter>& owner,
                                                   const Ref<BaseAbility>& source) {
    // This controller isn't entered into SkillsMapping or lent_, so it is never handed out again,
    // and lives until ClearAll finds it in AllAbilityInGame.
    AbilityController& controller = AddNew();
    controller.SetInitState(source);
    controller.SetCaster(owner);
    return controller;
}

AbilityController& AbilityManager::LendExtraAbility(const Ref<IAbilityExecuter>& owner,
                                                    const Ref<BaseAbility>& source) {
    // The lists are kept by asset, so a controller is only lent again for the ability it ran
    // before. The caster is set anew for each loan.
    std::vector<Ref<AbilityController>>& lent = lent_[source];
    for (const Ref<AbilityController>& controller : lent) {
        if (!controller || !controller->PrepareNextUse(source)) continue;
        controller->SetCaster(owner);
        return *controller;
    }
    AbilityController& controller = AddExtraAbility(owner, source);
    lent.push_back(&controller);
    return controller;
}

void AbilityManager::TellOfRevivals(const Ref<ISonata>& action) {
    if (std::ranges::find(AllActWithSonata, action) == AllActWithSonata.end())
        AllActWithSonata.push_back(action);
}

void AbilityManager::Keep(std::unique_ptr<KScriptableObject> copy) { copies_.push_back(std::move(copy)); }

// Controllers aren't advanced here, only the effects that outlast the ability that caused them.
void AbilityManager::DoUpdate(float deltaTime) {
    BurnedDamagedManager::DoUpate(deltaTime);
    FrostManager::DoUpdate(deltaTime);
    EffectStackableMananger::DoUpate(deltaTime);
    GrievousWoundsManager::DoUpdate(deltaTime);
    ShieldManager::Instance().ShieldSystem.DoUpdate(deltaTime);
    KeppyMarkedManager::DoUpdate(deltaTime);
}

void AbilityManager::ClearAll() {
    Attach();
    OnClearAll();
    // The end of an ability may start another one.
    for (size_t i = 0; i < AllAbilityInGame.size(); ++i) {
        // The reference is copied and the size is read again in each round, because an ability
        // that starts during OnEnd may push to this vector and move its elements. The new
        // controller is then ended by the same loop.
        Ref<AbilityController> controller = AllAbilityInGame[i];
        if (!controller) continue;
        Guarded("the end of an ability", [&] { controller->OnEnd(); });
        // OnEnd may already have destroyed the controller, so the reference is checked once more.
        if (controller) DestroyNow(controller);
    }
    AllAbilityInGame.clear();
    SkillsMapping.clear();
    lent_.clear();
    AllActWithSonata.clear();
    OnAbilitiesEnded();

    for (size_t i = 0; i < copies_.size(); ++i)
        Guarded("the end of a skill's copy", [&] { copies_[i]->Clear(); });
    // One of the abilities may be running right now, so their memory is freed at the end of the frame.
    std::vector<std::unique_ptr<KScriptableObject>> copies = std::move(copies_);
    // Copies that are kept from here on go into the emptied member, not into the vector that the
    // loop below walks through.
    copies_.clear();
    for (std::unique_ptr<KScriptableObject>& copy : copies) {
        copy->EndLife();
        DeleteLater(std::move(copy));
    }
    StopRoutines();
    KSkill::SkillManager::Instance().ClearAll();
}

void AbilityManager::RemoveNegativeEffect(const Ref<ICharacter>& unit) {
    // The burn ends for any unit, but only a BaseCharacter has a model whose texture can be reset.
    BurnedDamagedManager::Remove(unit);
    if (Ref<BaseCharacter> hero = unit.As<BaseCharacter>())
        if (auto information = hero->Controller().ChessPrefabTransformInformation())
            information->ResetTexture();
}

}  // namespace talvenor
