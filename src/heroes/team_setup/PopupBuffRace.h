#pragma once

#include <string>

#include "ui/UIDialog.h"

namespace talvenor {

class Image;
class Label;
struct ConfigBuffRaceNewRecord;

struct PopupBuffRaceParam {
    const ConfigBuffRaceNewRecord* conf = nullptr;
    bool isClass = false;
    int activeIndex = -1;  // the step that gives the team a bonus
    std::string gameTag = "Player";

    bool IsComplete() const { return conf != nullptr; }
};

/// What heroes of one race, or of one class, gain together, and heroes that count. Closes as soon as another
/// dialog opens.
class PopupBuffRace : public DialogWith<PopupBuffRaceParam> {
public:
    Ref<Image> img_type;
    Ref<Label> txtTitle, txtCounters;
    Ref<SceneObject> pnlSteps, pnlHeroes;

    void Init() override;
    void Shown() override;

private:
    void OnShowDialog(UIDialogName name);
    void ShowHeroes(const Param& param) const;
};

}  // namespace talvenor
