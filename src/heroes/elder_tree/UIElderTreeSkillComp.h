#pragma once

#include <functional>
#include <string_view>

#include "engine/scene/SceneObject.h"
#include "engine/values/List.h"

namespace talvenor {

class Image;
class Label;
struct ElderTreeInfo;
struct SkillTreeConfigInfo;

/// The icon of a skill on the elder tree. A tap shows what it does.
class UIElderTreeSkillChooseComp : public Component {
public:
    Ref<Image> imgSkill, imgLock;
    Ref<SceneObject> fxChosen, fxUltimate;
    Ref<SceneObject> imgChoose;  // marks the one that was learnt of several

    std::function<void(const SkillTreeConfigInfo&)> onChosen;

    void Setup(const SkillTreeConfigInfo& skill);
    /// Shows that the player can't learn the skill, because its rank is too high or another skill of that
    /// rank was learnt.
    void SetStateUnavailable();
    /// Shows that the skill's rank is reached, but the skill isn't learnt yet.
    void SetStateLocked();
    void SetStateUnlocked();
    void SetChosen(const SkillTreeConfigInfo* skill);
    bool Is(std::string_view skillId) const;
    void OnClicked();

private:
    const SkillTreeConfigInfo* configInfo_ = nullptr;
};

/// A rank of the elder tree: a piece of the trunk with the skills that it opens.
class UIElderTreeSkillComp : public Component {
public:
    Ref<Label> txtRank, txtStatus;
    Ref<SceneObject> pnlSkills;
    Ref<Image> imgTrunk, imgBranch;

    std::function<void(const SkillTreeConfigInfo&)> onChosen;

    void Setup(const ElderTreeInfo& tree, std::string_view strRank);
    void SetChosen(const SkillTreeConfigInfo* skill);

private:
    void RenderStatus(const ElderTreeInfo& tree, std::string_view strRank,
                      const List<SkillTreeConfigInfo>& skills);
    void RenderSkills(const ElderTreeInfo& tree, std::string_view strRank,
                      const List<SkillTreeConfigInfo>& skills);
};

}  // namespace talvenor
