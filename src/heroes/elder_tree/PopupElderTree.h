#pragma once

#include "engine/describe/Enum.h"
#include "engine/time/After.h"
#include "net/api/RequestSender.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class Image;
class Label;
class PopupElderTreePanelInfo;
class ScrollView;
class Slider;
class UIElderTreeExpReceived;
struct ElderTreeInfo;
struct SkillTreeConfigInfo;

/// What the player can do with the skill that he looks at, or why he can't learn it. RANK_UP means that he
/// looks at the whole tree.
ENUM(ButtonLearnSkillState, int, RANK_UP, UNLOCK_AT_RANK, UNAVAILABLE, INSUFFICIENT_RESOURCE, LEARN_SKILL,
     MAX_SKILL)

/// The elder tree, which makes all heroes stronger. Heroes bring it experience, each of its levels gives a
/// skill point, and the points buy ranks and the skills that they open.
class PopupElderTree : public UIDialog {
public:
    Ref<Label> txtCurrentRank, txtLevel, txtExp, txtSP;
    Ref<Slider> barExp;
    Ref<ScrollView> scroll;
    Ref<SceneObject> pnlRanks;
    Ref<PopupElderTreePanelInfo> pnlInfo;
    Ref<Button> btnReset, btnLearn;
    Ref<Label> txtLearn, txtPrice, txtLearnInfo;  // txtLearnInfo takes the place of the button
    Ref<SceneObject> fxRankUp, fxLevelUp, pnlStatsChange;

    // Panels over the tree.

    Ref<SceneObject> pnlConfirmLearn, txtOnlyOne;
    Ref<Image> imgConfirm;
    Ref<Label> txtConfirmName, txtConfirmPrice;
    Ref<SceneObject> pnlReset;
    Ref<Label> txtReturned;
    Ref<Button> btnConfirmReset;
    Ref<UIElderTreeExpReceived> pnlExpReceived;

    void OnClickedAction();
    void RequestConfirmLearnSkill();
    void OnClickedOpenPanelReset();
    void RequestResetSkillTree();
    /// Shows the whole tree again, instead of one skill.
    void OnIconRankClicked();
    void HidePanels();

    void Init() override;
    void Shown() override;

private:
    /// Fills the dialog from the player's data.
    void Setup(bool isAtRoots);
    void ShowExp(int level);
    void View(const SkillTreeConfigInfo* skill);
    void HandleButtonLearn();
    ButtonLearnSkillState LearnStateOf(const SkillTreeConfigInfo& skill, int rank) const;
    void RequestRankUp();
    void ShowRankUp();

    const SkillTreeConfigInfo* viewingSkill_ = nullptr;  // null: the whole tree
    ButtonLearnSkillState learnState_{};
    Delay endOfShine_;  // when the lights of a new rank go out
    RequestSender ask_{this};
};

}  // namespace talvenor
