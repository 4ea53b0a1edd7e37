#pragma once

#include "battle/presentation/UISkillInfoComp.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Image;

/// What a hero's skill does, and at which levels the hero unlocks more of it.
class PopupSkillInfo : public DialogWith<UIDataSkill> {
public:
    Ref<Image> Sign;  // the skill's own
    Ref<Label> txt_AbilityName, txt_contentLv1;
    Ref<SceneObject> txt_SubLv;  // a row for each further level

    void Shown() override;
};

}  // namespace talvenor
