#pragma once

#include "model/data/ItemInstance.h"
#include "model/items/GearType.h"
#include "net/api/Asking.h"
#include "ui/UIDialog.h"

namespace talvenor {

class GearComp;

struct PopupGearEquipParam {
    ItemRef currentGear;  // null for an empty place
    ItemRef hero;
    GearType gearType{};
};

/// To choose what a hero wears in one place: all that fits, the best first, also what others wear.
class PopupGearEquip : public DialogWith<PopupGearEquipParam> {
public:
    Ref<GearComp> curGearView;
    Ref<SceneObject> labelNoWearingGear, labelNoGear, allGearsView;

    const ItemRef& CurHero() const { return param_.hero; }
    /// Takes it off whoever wears it.
    void RequestChangeEquipGear(const ItemRef& hero, const ItemRef& gear);

    void Shown() override;

private:
    Items FindGears() const;

    Asking ask_{this};
};

}  // namespace talvenor
