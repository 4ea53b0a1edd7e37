#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class UIHeroSkillComp;
class UISkillInfoComp;
struct ConfigHeroRecord;

/// What a hero can do, each skill at a tap.
class PopupTestHero : public UIDialog {
public:
    struct Param {
        const ConfigHeroRecord* configHero = nullptr;
    };

    Ref<UIHeroSkillComp> skill1, skill2;  // the ultimate, and what it can besides
    Ref<UISkillInfoComp> skillInfoPanel;

    void OnSkillClick(int skillIndex);

    void Shown() override;
};

}  // namespace talvenor
