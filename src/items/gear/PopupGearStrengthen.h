#pragma once

#include "model/data/ItemInstance.h"
#include "model/rules/BaseAttribute.h"
#include "net/api/RequestSender.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class GearComp;
class Image;
class Label;

struct PopupGearStrengthenParam {
    ItemRef curGear, heroOwner;

    bool IsComplete() const { return curGear != nullptr; }
};

/// Raises an ultimate gear to its next tier, for a stone.
class PopupGearStrengthen : public DialogWith<PopupGearStrengthenParam> {
public:
    Ref<GearComp> curGearView;
    Ref<SceneObject> tf_curGearStat, txt_max_tier, go_material_slot;
    Ref<Image> img_stone;
    Ref<Label> txt_stone_remaining;
    Ref<Button> btn_strengthen;

    void OnButtonStrengthenClicked();

    void Shown() override;

private:
    void Setup();
    void OnStrengthened(const ItemRef& gear);

    BaseAttribute curStat_, nextStat_;
    RequestSender ask_{this};
};

struct PopupGearStrengthenUpParam {
    ItemRef oldGear, curGear, heroOwner;
    BaseAttribute oldStats, newStats;
};

/// Shows a gear before and after it was strengthened.
class PopupGearStrengthenUp : public DialogWith<PopupGearStrengthenUpParam> {
public:
    Ref<GearComp> oldGearView, curGearView;
    Ref<SceneObject> tf_curGearStat;

    void Shown() override;
};

}  // namespace talvenor
