#pragma once

#include <memory>
#include <vector>

#include "app/tutorial/TutorialBaseBehaviour.h"
#include "engine/core/Messages.h"
#include "engine/describe/Enum.h"
#include "engine/time/Routine.h"
#include "engine/values/List.h"
#include "ui/UIDialogName.h"
#include "ui/reddot/NoticeType.h"

namespace talvenor {

ENUM(TutorialWaitType, int,
     NONE,           // begins right after the step before it has begun
     WAIT_COMPLETED  // begins when all steps before it are completed
)

struct TutorialStepData {
    int stepId = 0;       // rises from one tutorial to the next
    NoticeType notice{};  // the step is left out if nothing in this area waits for the player
    Ref<TutorialBaseBehaviour> behaviour;
    TutorialWaitType waitType{};
    bool requiredSaveStep = false;
    bool requiredTriggerCompletedMainStep = false;

    bool IsWanted() const;
};

/// Settings of a tutorial that begins when something happens, and not with a stage.
struct TutorialSubData {
    struct StageRange {
        int x = 0, y = 0;  // both included
    };
    bool isSubTutorial = false;
    StageRange rangeStageRequired;
};

/// One tutorial: its steps in their order. TutorialManager runs copies of what the designers have written.
class TutorialStepController : public Asset {
public:
    int id = 0;  // the stage of the campaign that it belongs to, if any
    TutorialSubData subTut;
    UIDialogName page{};  // the tutorial begins anew if the player leaves this page for the menu
    List<TutorialStepData> listStep = kEmpty;

    /// Begins with the first step that the player still needs.
    void Init() { LoadStep(0); }
    void OnUpdate();
    /// Stops updating the steps, and drops steps whose start is delayed. Steps that wait for the player may
    /// still be completed.
    void Clear() { running_.clear(); }
    /// Ends the running steps that end with a main step. Returns true if there was one.
    bool EndMainStep();
    bool HasEnded() const { return stepCompleted_ >= listStep.Count(); }

private:
    void LoadStep(int step);
    Routine AsyncBehaviour(Ref<TutorialBaseBehaviour> behaviour);
    void DoBehaviour(const Ref<TutorialBaseBehaviour>& behaviour);
    void OnStepCompleted(TutorialBaseBehaviour& behaviour);

    std::vector<std::shared_ptr<Object>> behaviours_;  // owns the copies of the steps
    std::vector<Ref<TutorialBaseBehaviour>> running_;
    int stepCompleted_ = 0;  // also counts skipped steps
};

namespace MessageType {
constexpr Signal<Ref<TutorialStepController>> OnTriggerCompletedMainStep{"OnTriggerCompletedMainStep"};
}

}  // namespace talvenor
