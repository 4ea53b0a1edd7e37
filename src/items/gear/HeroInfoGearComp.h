#pragma once

#include "engine/scene/SceneObject.h"
#include "model/data/ItemInstance.h"
#include "model/items/GearType.h"

namespace talvenor {

class GearComp;
struct ConfigGearRecord;
struct PopupHeroInfoParam;

/// A place for a gear on a hero's page.
class HeroInfoGearComp : public Component {
public:
    Ref<GearComp> gearComp;
    Ref<SceneObject> imgAdd;     // shown on an empty place that the player can fill
    Ref<SceneObject> imgNotify;  // the player has the stone for its next tier
    Ref<SceneObject> imgBetter;  // there is a better gear that no hero wears
    GearType gearType{};

    /// Shows a gear, or an empty place if it is null.
    void Show(const ItemRef& gear, const ItemRef& hero, const PopupHeroInfoParam& param, bool isMine);
    /// Shows a gear of a lent hero, or one that a hero wears in a battle.
    void Show(const PopupHeroInfoParam& param, const ConfigGearRecord& gear, int tier, int star);
    void ShowNotify(bool hasBetter);
    void PlayEquipped();

    void OpenPopupGearEquip();

private:
    void Keep(const PopupHeroInfoParam& param);

    ItemRef gear_, heroOwner_;
    const ConfigGearRecord* configGear_ = nullptr;
    bool isEditable_ = false, isTrial_ = false;
};

}  // namespace talvenor
