#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace talvenor {

class Button;
class ItemGrid;
class Label;
class QuestTabComp;
class Slider;
struct ConfigQuestRecord;
struct Quest;

/// A quest in a list: what it asks for, how far it is, and the way there or to the reward.
class QuestComp : public Component {
public:
    Ref<Label> txtDescription, sliderProcessText, txtUnlockRequirement;
    Ref<ItemGrid> reward;
    Ref<Slider> sliderProcess;
    Ref<Button> btnClaim, btnGo;
    Ref<SceneObject> imgOverlay, imgCheckMark;

    const ConfigQuestRecord* Config() const { return config_; }
    void Render(const Quest& quest, const ConfigQuestRecord& record, int stage, QuestTabComp* parent);
    void OnBtnClaimOrGoClick();

private:
    const ConfigQuestRecord* config_ = nullptr;
    bool isFinished_ = false;
    Ref<QuestTabComp> parent_;
};

/// What a quest asks for, in words.
std::string DescriptionOf(const ConfigQuestRecord& quest);
/// Returns the number from which its progress counts. A stage's number begins with its chapter, and only the
/// stages of the chapter that is asked for count.
int FirstStepOf(const ConfigQuestRecord& quest);

}  // namespace talvenor
