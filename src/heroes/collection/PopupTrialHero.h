#pragma once

#include <functional>
#include <memory>

#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class CountTimerComp;
class Image;
class Label;
class UIHeroSkillComp;
struct ConfigHeroRecord;
struct TrialHeroInfo;

struct PopupTrialHeroParam {
    std::shared_ptr<TrialHeroInfo> trialHero;
    std::function<void()> callbacks;  // called after the hero was claimed

    bool IsComplete() const { return trialHero != nullptr; }
};

/// Offers to lend the player a hero for some days.
class PopupTrialHero : public DialogWith<PopupTrialHeroParam> {
public:
    Ref<Label> Txt_Title_Hero, Txt_Hero_Name, Txt_Btn_Claim;
    Ref<CountTimerComp> Txt_Expire_Time;
    Ref<Button> Btn_Claim;
    Ref<Image> img_hero, img_class, img_race;
    Ref<UIHeroSkillComp> skillUltimate, skill1;

    void OnClickedClaimHero();
    void OnRaceClicked();
    void OnClassClicked();
    void Shown() override;

private:
    void SetUpDataTrialHero(const ConfigHeroRecord& hero);
    const ConfigHeroRecord* Hero() const;
    bool IsClaimed() const;

    Claim claim_{this};
};

}  // namespace talvenor
