/*
 * Fills two skill widgets from a hero's config and opens an info panel for the one that is tapped.
 * The panel takes its data from the widget, so Shown has to load the widgets before OnSkillClick
 * can explain anything.
 */
#include "spare/dialogs/PopupTestHero.h"

#include "battle/presentation/UISkillInfoComp.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Picture.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "heroes/collection/UIHeroSkillComp.h"
#include "model/battle/SpecialUnits.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

DESCRIBE(PopupTestHero, Extends<UIDialog>(), MEMBERS(skill1, skill2, skillInfoPanel),
         Operation<&Self::OnSkillClick>());

void PopupTestHero::Shown() {
    // Without a hero in the parameter, the one with the id kFirstHero stands in.
    const ConfigHeroRecord& hero = param_.configHero
                                       ? *param_.configHero
                                       : *GameConfigManager::configHero->GetConfigRecordById(kFirstHero);
    skill1->LoadUI(hero, 0);
    skill2->LoadUI(hero, 1);
    skillInfoPanel->Owner().SetActive(false);
}

void PopupTestHero::OnSkillClick(int skillIndex) {
    const UIHeroSkillComp& skill = skillIndex == 0 ? *skill1 : *skill2;
    // The picture's name is passed to the panel, so a skill without a picture opens nothing.
    if (!skill.img_skill->GetPicture()) return;
    skillInfoPanel->LoadSkillData(skill.img_skill->GetPicture()->Name(), skillIndex, skill.rarity,
                                  skill.CurrentLevel);
    skillInfoPanel->Owner().SetActive(true);
}

}  // namespace talvenor
