#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace talvenor {

class Button;
class Image;
class ItemGrid;
class Label;
class QuestTabComp;
class Slider;
struct ConfigQuestRecord;
struct Quest;

/// A quest in a list, with its goal and its progress. Its button leads to the goal, or claims the reward.
class QuestComp : public Component {
public:
    Ref<Label> txtDescription, sliderProcessText, txtUnlockRequirement;
    Ref<ItemGrid> reward;
    Ref<Slider> sliderProcess;
    Ref<Button> btnClaim, btnGo;
    Ref<Image> imgSign;
    Ref<SceneObject> fxReward, imgOverlay, imgCheckMark;

    const ConfigQuestRecord* Config() const { return config_; }
    void Render(const Quest& quest, const ConfigQuestRecord& record, int stage, QuestTabComp* parent);
    void OnBtnClaimOrGoClick();

private:
    const ConfigQuestRecord* config_ = nullptr;
    bool isFinished_ = false;
    Ref<QuestTabComp> parent_;
};

/// Returns the text that explains what a quest asks for.
std::string DescriptionOf(const ConfigQuestRecord& quest);
/// Returns the number at which the progress of a quest begins. For a stage, this is where its chapter begins:
/// 200 for stage 215.
int ProgressStart(const ConfigQuestRecord& quest);

}  // namespace talvenor
