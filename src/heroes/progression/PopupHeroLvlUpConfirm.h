#pragma once

#include "model/data/ItemInstance.h"
#include "ui/UIDialog.h"

namespace talvenor {

class HeroTierComp;
class Label;
class LevelUpHeroComp;
class UIHeroSkillComp;

struct PopupHeroLvlUpConfirmParam {
    enum class Type { Normal, Quick };

    Text heroInstanceId;
    Ref<LevelUpHeroComp> LvlUpComp;  // sends the request
    int levelRequest = 0;
    Type type{};
};

/// Asks before a hero's level that costs essence, and before a quick level-up.
class PopupHeroLvlUpConfirm : public DialogWith<PopupHeroLvlUpConfirmParam> {
public:
    using Type = PopupHeroLvlUpConfirmParam::Type;

    Ref<SceneObject> pnl_skill_change, pnl_quick;
    Ref<UIHeroSkillComp> img_skill1, img_skill2;
    Ref<SceneObject> arrow_skill;
    Ref<Label> txt_skill;
    Ref<Label> txt_current_pr, txt_new_pr;
    Ref<HeroTierComp> heroComp;
    Ref<Label> txt_current_lvl, txt_new_lvl;
    Ref<Label> txt_gold, txt_hero_exp, txt_hero_ess;

    void OnLevelUpClick();

    void Shown() override;

private:
    void ShowChange(const ItemInstance& hero, int level);

    ItemRef myHero_;
    int goldRequi_ = 0, expRequi_ = 0, essRequi_ = 0;
};

}  // namespace talvenor
