#pragma once

#include <functional>
#include <string>

#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "model/items/CustomItemReward.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class Label;

struct PopupSelectItemParam {
    using Slots = List<CustomItemReward>;

    std::string title;                  // a text key
    int firstIndex = 0;                 // the number of the first slot
    std::shared_ptr<Slots> listSlot;    // filled with what the player chooses
    Map<int, Slots> listItem = kEmpty;  // the candidates, by number of the slot
    /// Called with the player's choice. It has to call `close` to close the dialog.
    std::function<void(const Slots& chosen, const std::function<void()>& close)> OnSelectCompleted;

    bool IsComplete() const { return listSlot != nullptr; }
};

/// Lets the player fill a row of slots. Each slot has its own candidates.
class PopupSelectItem : public DialogWith<PopupSelectItemParam> {
public:
    using Slots = PopupSelectItemParam::Slots;

    Ref<Label> txtTitle, txtButtonSelect;
    Ref<SceneObject> slotContent, itemContent;
    Ref<Button> btnSelect;

    void OnClickedSelect();
    void Shown() override;

private:
    bool IsAllSlotSelected() const;
    CustomItemReward& Current() { return (*param_.listSlot)[slotSelected_ - param_.firstIndex]; }
    void Setup();
    void LoadListSlot();
    void LoadListItem();

    int slotSelected_ = 0;
};

}  // namespace talvenor
