#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

class Image;
class SkillController;
class Toggle;
class UIHeroSkillComp;
class UISkillInfoComp;

/// The screen over the battle in which the player tries a hero: a tap on its ultimate casts that, whatever
/// its fury; the other skill and the signature tell what they do.
class TestHeroHud : public Component {
public:
    Ref<SceneObject> content;             // all of it
    Ref<UIHeroSkillComp> skill1, skill2;  // the ultimate, and what it can besides
    Ref<Image> signatureIcon;
    Ref<Toggle> signatureToggle;
    Ref<SceneObject> skillInfoPanel;  // slides in from below
    Ref<UISkillInfoComp> skillInfoComp;
    Ref<Toggle> hideSkillInfo;  // leaves only the skill's name in sight
    Ref<SceneObject> btnX2_fx, pausePanel;

    void Show(int heroId);
    void Hide();

    void OnUltimateSkillClicked();
    void OnPassiveSkillClicked();
    void OnSignatureIconClicked();
    void OnSignatureToggleChanged();
    void OnClickedSpeedX2();
    void OnTestHeroPause();
    void OnTestHeroResume();
    void OnClickedExit();

    void OnCreated() override;
    void OnFrame() override;

private:
    static SkillController* Skills();
    static bool IsUsingSkill();
    bool IsLockingSkill() const;
    void ShowSkill(int index);
    void SlidePanel();
    void SetPaused(bool isPaused);
    void OnFocusChanged(bool hasFocus);

    int heroId_ = 0;
    double lockedUntil_ = 0;  // after a tap, so that two don't cast twice
    bool isGrey_ = false;
};

}  // namespace talvenor
