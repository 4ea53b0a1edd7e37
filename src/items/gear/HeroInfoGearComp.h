#pragma once

#include "engine/scene/SceneObject.h"
#include "model/data/ItemInstance.h"
#include "model/items/GearType.h"

namespace talvenor {

class GearComp;
struct ConfigGearRecord;
struct PopupHeroInfoParam;

/// One of the places on a hero's page where a gear can be put. The way into all screens about gear.
class HeroInfoGearComp : public Component {
public:
    Ref<GearComp> gearComp;
    Ref<SceneObject> imgAdd;       // an empty place of a hero that the player may dress
    Ref<SceneObject> imgNotify;    // the player has the stone for its next tier
    Ref<SceneObject> fxRaceBonus;  // the gear suits the hero's race
    Ref<SceneObject> imgBetter;    // there is a better one that nobody wears
    GearType gearType{};

    /// Null for an empty place.
    void Show(const ItemRef& gear, const ItemRef& hero, const PopupHeroInfoParam& param, bool isMine);
    /// Shows the gear of a lent hero, or as it was in a battle.
    void Show(const PopupHeroInfoParam& param, const ConfigGearRecord& gear, int tier, int star);
    void ShowNotify(bool hasBetter);
    void PlayEquipped();

    void OpenPopupGearEquip();

private:
    void Keep(const PopupHeroInfoParam& param);

    ItemRef gear_, heroOwner_;
    const ConfigGearRecord* configGear_ = nullptr;
    bool isOfOwnLists_ = false, isTrial_ = false;
};

}  // namespace talvenor
