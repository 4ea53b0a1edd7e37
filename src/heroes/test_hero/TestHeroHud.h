#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

class BaseCharacter;
class Image;
class SkillController;
class Toggle;
class UIHeroSkillComp;
class UISkillInfoComp;

/// The screen over the battle in which the player tries a hero. The ultimate can be cast without fury.
class TestHeroHud : public Component {
public:
    Ref<SceneObject> content;             // everything that this component shows
    Ref<UIHeroSkillComp> skill1, skill2;  // the ultimate and the other skill
    Ref<Image> signatureIcon;
    Ref<Toggle> signatureToggle;
    Ref<SceneObject> skillInfoPanel;  // slides in from below
    Ref<UISkillInfoComp> skillInfoComp;
    Ref<Toggle> hideSkillInfo;  // hides the skill's description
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
    void OnRespawn(Ref<BaseCharacter> unit);
    void SetPaused(bool isPaused);
    void OnFocusChanged(bool hasFocus);

    int heroId_ = 0;
    double lockedUntil_ = 0;  // after a tap, so that a double tap casts only once
    bool isGrey_ = false;
};

}  // namespace talvenor
