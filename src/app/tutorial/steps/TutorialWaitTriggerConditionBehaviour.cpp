#include "app/tutorial/TutorialBaseBehaviour.h"
#include "app/tutorial/TutorialManager.h"
#include "battle/units/BaseCharacter.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Enum.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"
#include "engine/values/Text.h"

namespace talvenor {

ENUM(ConditionContext, int, COMPONENT_ACTIVE, HERO_HP, HERO_MANA, TIME_DELAY)
ENUM(ValueMacro, int, NONE, EQUAL, GREATER, GREATER_OR_EQUAL, LOWER, LOWER_OR_EQUAL, ACTIVE_FALSE,
     ACTIVE_TRUE)

/// Waits until an object appears or disappears, a hero's health or fury has reached a share of its maximum,
/// or some time has passed.
class TutorialWaitTriggerConditionBehaviour : public TutorialBaseBehaviour {
public:
    Text nameObject;
    ConditionContext context{};
    ValueMacro macro{};
    float percentValue = 0;     // a share, 0 to 1, or seconds
    bool blockRaycast = false;  // the player can touch nothing meanwhile

    void OnInit() override {
        isReady_ = true;
        currTime_ = 0;
        if (context != ConditionContext::TIME_DELAY && !AwaitsObject()) {
            target_ = Scenes::Find(nameObject);
            if (!target_) {
                // Only active objects are found, so an object that has to disappear may be gone already.
                if (macro != ValueMacro::ACTIVE_FALSE)
                    LogError("Cannot find object with name = {}", nameObject);
                return Complete();
            }
            character_ = target_->Get<BaseCharacter>();
            if (!character_ && context != ConditionContext::COMPONENT_ACTIVE) {
                LogError("Hero {} missing BaseCharacter Component", nameObject);
                return Complete();
            }
        }
        TutorialManager::Instance()->SetTouchesBlocked(blockRaycast);
    }

    void OnUpdate() override {
        if (!isReady_) return;
        currTime_ += Clock::FrameTime();
        if (!IsDue()) return;
        TutorialManager::Instance()->SetTouchesBlocked(false);
        Complete();
    }

private:
    /// Returns true if the step waits for an object to appear. OnUpdate looks for it in each frame, because
    /// the object may not exist yet.
    bool AwaitsObject() const {
        return context == ConditionContext::COMPONENT_ACTIVE && macro == ValueMacro::ACTIVE_TRUE;
    }
    bool IsDue() const {
        switch (context) {
            case ConditionContext::COMPONENT_ACTIVE:
                if (AwaitsObject()) return static_cast<bool>(Scenes::Find(nameObject));
                return (!target_ || !target_->IsActive()) && macro == ValueMacro::ACTIVE_FALSE;
            case ConditionContext::HERO_HP:
                return !character_ || Fits(Share(character_->CurrentHp(), character_->MaxHP()));
            case ConditionContext::HERO_MANA:
                return !character_ || Fits(Share(static_cast<float>(character_->charAttr->currentMana),
                                                 character_->charAttr->mana));
            case ConditionContext::TIME_DELAY:
                return Fits(currTime_);
        }
        return false;
    }
    static float Share(float current, int most) { return current / static_cast<float>(std::max(most, 1)); }
    bool Fits(float value) const {
        switch (macro) {
            case ValueMacro::EQUAL:
                return value == percentValue;
            case ValueMacro::GREATER:
                return value > percentValue;
            case ValueMacro::GREATER_OR_EQUAL:
                return value >= percentValue;
            case ValueMacro::LOWER:
                return value < percentValue;
            case ValueMacro::LOWER_OR_EQUAL:
                return value <= percentValue;
            default:
                return false;
        }
    }

    Ref<SceneObject> target_;
    Ref<BaseCharacter> character_;
    float currTime_ = 0;
    bool isReady_ = false;
};

DESCRIBE(TutorialWaitTriggerConditionBehaviour, Extends<TutorialBaseBehaviour>(),
         MEMBERS(nameObject, context, macro, percentValue, blockRaycast));

}  // namespace talvenor
