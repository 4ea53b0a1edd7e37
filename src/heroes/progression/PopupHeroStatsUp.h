#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class HeroStatsUpComp;
class HeroTierComp;
class Image;
class Label;
class UIHeroSkillComp;
struct BaseAttribute;

struct PopupHeroStatsUpParam {
    enum class Type { LevelUp, Ascend };

    Ref<HeroTierComp> comp;  // shows the hero as it is now
    Type type{};
};

/// Celebrates a hero that has grown: by a level that cost essence, or by an ascension. After the ascension
/// that unlocks the signature item it goes on to that item.
class PopupHeroStatsUp : public DialogWith<PopupHeroStatsUpParam> {
public:
    using Type = PopupHeroStatsUpParam::Type;

    Ref<Label> txtTitle;
    Ref<SceneObject> pnlAvatars, pnlStats, pnlSkill, pnlUnlockSignature;
    Ref<HeroTierComp> old_avatar, avatar;
    Ref<HeroStatsUpComp> power, max_lvl, health, attack, defense;
    Ref<Label> txt_ability, txtElderTreeExp;
    Ref<UIHeroSkillComp> img_skill_old, img_skill_new;
    Ref<SceneObject> img_arrow;  // between the two skills
    Ref<Image> imgSigRarity;

    void OnBackgroundClick();

    void Shown() override;
    void OnEscapePress() override { OnBackgroundClick(); }

private:
    void ShowLevelUp();
    void ShowAscension();
    void ShowSignature();
    void ShowStats(const BaseAttribute& now, const BaseAttribute& before, int cap, int capBefore);
    void ShowSkill(int level);
    bool HasNewSignature() const;

    double shownAt_ = 0;
};

}  // namespace talvenor
