#pragma once

#include "model/data/ItemInstance.h"
#include "model/items/GearType.h"
#include "net/api/RequestSender.h"
#include "ui/UIDialog.h"

namespace talvenor {

class GearComp;

struct PopupGearEquipParam {
    ItemRef currentGear;  // null for an empty place
    ItemRef hero;
    GearType gearType{};
};

/// Lets the player choose a gear for one place of a hero. It lists the gears that fit, the best first, even
/// if other heroes wear them.
class PopupGearEquip : public DialogWith<PopupGearEquipParam> {
public:
    Ref<GearComp> curGearView;
    Ref<SceneObject> labelNoWearingGear, allGearsView;

    const ItemRef& CurHero() const { return param_.hero; }
    /// Gives the gear to the hero, and takes it off the hero who wears it.
    void RequestChangeEquipGear(const ItemRef& hero, const ItemRef& gear);

    void Shown() override;

private:
    Items FindGears() const;

    RequestSender ask_{this};
};

}  // namespace talvenor
