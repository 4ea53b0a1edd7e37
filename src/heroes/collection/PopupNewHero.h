#pragma once

#include <functional>

#include "engine/time/Tween.h"
#include "heroes/collection/PopupNewHeroParam.h"
#include "ui/UIDialog.h"

namespace talvenor {

class DialogLoadModelComponent;
class HeroTierInfoComp;
class Image;
class Label;
class SwipeHero;
class UIHeroSkillComp;

/// Presents heroes that the player has just got, one after the other: each walks in and shows what it can do.
class PopupNewHero : public DialogWith<PopupNewHeroParam> {
public:
    Ref<Label> txtGreeting, txt_name, txtTitle;
    Ref<HeroTierInfoComp> tierInfo;
    Ref<Image> imgBackGround, img_race, img_class;
    Ref<UIHeroSkillComp> skillUltimate, skill1;
    Ref<DialogLoadModelComponent> modelHolder;
    Ref<SwipeHero> swipeHero;

    /// While this is true, a summon that turns its cards automatically waits with the next card.
    static inline bool isShowingNewHero = false;
    /// Calls `goOn` when all heroes that have just joined are presented.
    static void RunAfterAllShown(std::function<void()> goOn);

    void OnExitClick();
    void OnRaceClicked();
    void OnClassClicked();
    void OnRateHeroClicked();
    void OnShareClicked();

    void Init() override;
    void Shown() override;
    void Hidden() override;
    void OnEscapePress() override;

private:
    void Setup();
    void WalkIn(const Ref<SceneObject>& model);

    Tween walk_;
    double timeSinceShowPopup_ = 0;
};

}  // namespace talvenor
