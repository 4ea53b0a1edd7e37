#pragma once

#include <memory>
#include <vector>

#include "foundation/ManualSingletonMono.h"

namespace talvenor {

class PopupGuide;
class TutorialStepController;
struct ResetParam;
enum class UIDialogName : int;

/// Chooses the tutorial that fits the player's stage, and runs it. The tutorials of the stages are files in
/// content/handmade/Tutorial/MainStep; each is a list of steps.
class TutorialManager : public ManualSingletonMono<TutorialManager> {
public:
    /// Creates the manager in the current scene.
    static void Open();

    Ref<PopupGuide> popupGuide;
    Ref<SceneObject> handDragGuide;       // shows how to drag a hero
    Ref<SceneObject> blockRaycastObject;  // takes all touches while a step blocks them
    Ref<TutorialStepController> firstLoseTutorial, becomeCastleLord;

    /// Returns true while a text tells the player what to do.
    bool IsTalking() const;
    void LoadTutorialByStage(int stage);
    /// Begins a tutorial that belongs to no single stage, if it is meant for the player's stage. Otherwise
    /// returns false, and the current tutorial goes on.
    bool LoadSubTutorial(const Ref<TutorialStepController>& stepController);
    void LoadBecomeCastleLOrdTut() { LoadSubTutorial(becomeCastleLord); }

    // What steps do to the whole game. All of it is undone before the next tutorial.

    void SetTimeScale(float scale);
    void SetDisableEscape(bool disabled);
    void SetTouchesBlocked(bool blocked);

    void OnCreated() override;
    void OnDestroyed() override;
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    Ref<TutorialStepController> FindLatestTutorialStageCompleted(int stage) const;
    void Begin(const Ref<TutorialStepController>& original);
    void UndoSteps();
    void OnShowDialog(UIDialogName name);
    void OnCloseDialog(UIDialogName name);
    void OnResetGame(const ResetParam& battle);
    void LoadTutorialOfStage();
    void OnTriggerCompletedMainStep(const Ref<TutorialStepController>& tutorial);

    std::vector<Ref<TutorialStepController>> allMainTutorial_;  // sorted by stage
    std::vector<std::unique_ptr<Object>>
        copies_;  // of replaced tutorials, too, because the player may still complete them
    Ref<TutorialStepController> currentTutorial_;
    int stage_ = 101;
    bool isEscapeDisabled_ = false;
};

}  // namespace talvenor
