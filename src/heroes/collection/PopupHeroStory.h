#pragma once

#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

class HeroTierComp;
class Image;
class Label;

struct PopupHeroStoryParam {
    Ref<HeroTierComp> comp;
};

/// The story of a hero. A player who has the hero can claim a reward here, but only once.
class PopupHeroStory : public DialogWith<PopupHeroStoryParam> {
public:
    Ref<Label> txt_name, txtSubtitle, txt_story, txtGems;
    Ref<Image> img_avatar;
    Ref<SceneObject> pnl_reward;

    void OnTapRewardClick();

    void Shown() override;

private:
    void Setup();

    Claim claim_{this};
};

}  // namespace talvenor
