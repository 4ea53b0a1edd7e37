#pragma once

#include <functional>

#include "engine/describe/Asset.h"

namespace talvenor {

/// One step of a tutorial. Each kind of step is a class of its own. A controller runs copies of the steps
/// that the designers have written.
class TutorialBaseBehaviour : public Asset {
public:
    float timeDelayAtStart = 0;  // seconds until OnInit

    // Set by the controller.

    int Step = 0, StepId = 0;
    bool RequiredSave = false, RequiredSaveMainStep = false;
    std::function<void(TutorialBaseBehaviour&)> OnStepCompleted;
    std::function<bool()> IsWanted;  // whether the step is still needed

    virtual void OnInit() = 0;
    /// Runs in every frame, even while OnInit is still delayed.
    virtual void OnUpdate() {}
    /// Returns true if the step ends when a main step is completed.
    virtual bool EndsWithMainStep() const { return false; }

protected:
    /// Ends the step. Only the first call counts.
    void Complete();

private:
    bool isCompleted_ = false;
};

}  // namespace talvenor
