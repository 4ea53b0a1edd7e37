#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

class Image;
class Label;
struct ElderTreeInfo;
struct SkillTreeConfigInfo;

/// The panel below the elder tree. It shows what the whole tree gives, or what one of its skills does.
class PopupElderTreePanelInfo : public Component {
public:
    Ref<SceneObject> pnlOverall, pnlStats, pnlSkills;
    Ref<Label> txtHP, txtATK, txtDEF;
    Ref<SceneObject> pnlSkill;
    Ref<Image> imgSkill;
    Ref<Label> txtName, txtDesc, txtStat, txtRequired;

    void ShowPanelBonusOverall(const ElderTreeInfo& tree);
    void ShowPanelSkillDesc(const ElderTreeInfo& tree, const SkillTreeConfigInfo& skill);
};

}  // namespace talvenor
