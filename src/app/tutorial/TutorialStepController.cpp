#include "app/tutorial/TutorialStepController.h"

#include <array>

#include "app/menu/NoticeRules.h"
#include "app/tutorial/TutorialManager.h"
#include "app/tutorial/TutorialPlayerData.h"
#include "data/Me.h"
#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Copy.h"
#include "engine/describe/Describe.h"
#include "engine/time/After.h"
#include "platform/GameAnalytic.h"

namespace talvenor {

DESCRIBE(TutorialBaseBehaviour, MEMBERS(timeDelayAtStart));
DESCRIBE(TutorialStepData,
         MEMBERS(stepId, notice, behaviour, waitType, requiredSaveStep, requiredTriggerCompletedMainStep));
using StageRange = TutorialSubData::StageRange;
DESCRIBE(StageRange, MEMBERS(x, y));
DESCRIBE(TutorialSubData, MEMBERS(isSubTutorial, rangeStageRequired));
DESCRIBE(TutorialStepController, MEMBERS(id, subTut, page, listStep));

void TutorialBaseBehaviour::Complete() {
    if (std::exchange(isCompleted_, true)) return;
    if (OnStepCompleted) OnStepCompleted(*this);
}

bool TutorialStepData::IsWanted() const { return notice == NoticeType::NONE || IsNoticeable(notice, Me()); }

void TutorialStepController::LoadStep(int step) {
    for (; step < listStep.Count(); ++step) {
        const TutorialStepData& data = listStep[step];
        if (TutorialPlayerData::GetStepId() >= data.stepId || !data.IsWanted()) {
            ++stepCompleted_;
            continue;
        }
        behaviours_.push_back(Copy(*data.behaviour));
        const Ref<TutorialBaseBehaviour> behaviour =
            dynamic_cast<TutorialBaseBehaviour*>(behaviours_.back().get());
        behaviour->Step = step;
        behaviour->StepId = data.stepId;
        behaviour->RequiredSave = data.requiredSaveStep;
        behaviour->RequiredSaveMainStep = data.requiredTriggerCompletedMainStep;
        behaviour->IsWanted = [this, step] { return listStep[step].IsWanted(); };
        if (data.waitType == TutorialWaitType::WAIT_COMPLETED) {
            TutorialManager::Instance()->Run(AsyncBehaviour(behaviour));
            return;
        }
        DoBehaviour(behaviour);
    }
    LogInfo("No more step tutorial");
}

Routine TutorialStepController::AsyncBehaviour(Ref<TutorialBaseBehaviour> behaviour) {
    while (stepCompleted_ < behaviour->Step) co_await NextFrame();
    DoBehaviour(behaviour);
    LoadStep(behaviour->Step + 1);
}

void TutorialStepController::DoBehaviour(const Ref<TutorialBaseBehaviour>& behaviour) {
    behaviour->OnStepCompleted = [this](TutorialBaseBehaviour& done) { OnStepCompleted(done); };
    running_.push_back(behaviour);
    // Waits in real time, because the step before may have stopped the game. Meanwhile, another tutorial may
    // have begun.
    if (behaviour->timeDelayAtStart > 0)
        AfterUnscaled(behaviour->timeDelayAtStart, behaviour, [this, behaviour] {
            if (std::ranges::count(running_, behaviour)) behaviour->OnInit();
        });
    else
        behaviour->OnInit();
}

void TutorialStepController::OnStepCompleted(TutorialBaseBehaviour& behaviour) {
    // The ids of subordinate tutorials are above those of all others, so they are compared separately.
    static std::array<int, 2> analyticStepIds{};
    int& analyticStepId = analyticStepIds.at(subTut.isSubTutorial);
    ++stepCompleted_;
    std::erase(running_, Ref(&behaviour));
    if (HasEnded()) LogInfo("End Tutorial");
    if (behaviour.RequiredSave) {
        LogInfo("Saving tutorial step {}", behaviour.StepId);
        TutorialPlayerData::SaveStep(behaviour.StepId, true);
    }
    if (analyticStepId < behaviour.StepId) {
        analyticStepId = behaviour.StepId;
        GameAnalytic::TutorialStep(analyticStepId, id);
    }
    if (behaviour.RequiredSaveMainStep) {
        GameAnalytic::TutorialComplete(id);
        Messages::Send(MessageType::OnTriggerCompletedMainStep, Ref(this));
    }
}

void TutorialStepController::OnUpdate() {
    // Goes through a copy, because a step may end itself, others and even this tutorial.
    const auto running = running_;
    for (const Ref<TutorialBaseBehaviour>& behaviour : running)
        if (behaviour) Guarded("a step of the tutorial", [&] { behaviour->OnUpdate(); });
}

bool TutorialStepController::EndMainStep() {
    return std::erase_if(running_, [](const Ref<TutorialBaseBehaviour>& behaviour) {
               const bool ends = behaviour->EndsWithMainStep();
               if (ends) behaviour->EndLife();
               return ends;
           }) > 0;
}

}  // namespace talvenor
