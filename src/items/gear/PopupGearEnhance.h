#pragma once

#include <vector>

#include "model/data/ItemInstance.h"
#include "net/api/RequestSender.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class GearComp;
class Label;
class ParticleBurst;
class Slider;
struct EnhanceMaterialComp;

struct PopupGearEnhanceParam {
    ItemRef gear, heroOwner;
    Items listMaterial;
};

/// Raises the star of a gear that a hero wears. It shows the effect of the chosen material before any of it
/// is used up.
class PopupGearEnhance : public DialogWith<PopupGearEnhanceParam> {
public:
    /// Returns the player's materials: whetstones first, then gear that no hero wears, the worst first.
    static Items FindMaterials();

    Ref<GearComp> curGear;
    Ref<ParticleBurst> fxEnhanced;
    Ref<Label> txtCurLevel, txtNextLevel, sliderProcessText, txtRequireGold;
    Ref<SceneObject> imgDecorNextStar, curGearStats, goldRequirement, materialContainer;
    Ref<Slider> sliderProcess;
    Ref<Button> btnAutoSelect, btnEnhance;

    void OnAutoSelectClick();
    void OnEnhanceClick();

    /// Called when a material is tapped, or one piece of it is taken back.
    void OnIncrease(EnhanceMaterialComp& material);
    void OnDecrease(EnhanceMaterialComp& material);

    void Shown() override;

private:
    void Setup();
    void Render();
    bool IsAtHighestStar(int star) const;
    int CountChosen() const;
    int GainedPoints() const;
    void RequestEnhanceGear();
    void OnEnhanceCompleted();

    std::vector<Ref<EnhanceMaterialComp>> materials_;
    RequestSender ask_{this};
};

}  // namespace talvenor
