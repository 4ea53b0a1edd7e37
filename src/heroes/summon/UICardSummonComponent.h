#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Image;
class Label;
enum class SummonHeroType : int;
struct ConfigHeroRecord;

/// A card of a summon. It lies face down at first. Epic and legendary heroes take longer to turn, and a
/// legendary one does so in the middle of the dark screen.
class UICardSummonComponent : public Component {
public:
    Ref<Image> imgCard, imgSign;  // the back, and what is on it
    Ref<SceneObject> pnlFace;
    Ref<Image> img_frame, img_avatar, icon_race, imgRays;
    Ref<Image> imgDark;  // over all other cards
    Ref<Label> txt_name, txtRarity;

    bool Clicked = false;      // the card was told to turn
    bool Flipped = false;      // the card has turned
    bool CanShowHero = false;  // another tap presents the hero

    const ConfigHeroRecord* Hero() const { return hero_; }
    void SetupCard(const ConfigHeroRecord* hero, int summonCount, SummonHeroType summonType);
    void OnClickedCard();
    /// Turns the card without a sound, because cards that turn together share one.
    void Reveal();
    /// Puts the card face down, and ends its animations.
    void Reset();

private:
    void ShowBack(SummonHeroType type);
    void SendRaysBehind();
    void TakeStage(float trembles);
    void Turn(float delay);
    void ShowFace();
    void OnCardFlipped();

    const ConfigHeroRecord* hero_ = nullptr;
    int summonCount_ = 1;
};

}  // namespace talvenor
