#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class UIHeroSkillComp;
class UISkillInfoComp;
struct ConfigHeroRecord;

struct PopupTestHeroParam {
    const ConfigHeroRecord* configHero = nullptr;
};

/// Shows two skills of a hero, and explains each at a tap.
class PopupTestHero : public DialogWith<PopupTestHeroParam> {
public:
    Ref<UIHeroSkillComp> skill1, skill2;  // the ultimate, and the first other skill
    Ref<UISkillInfoComp> skillInfoPanel;

    void OnSkillClick(int skillIndex);

    void Shown() override;
};

}  // namespace talvenor
