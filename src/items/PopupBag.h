#pragma once

#include <vector>

#include "items/ItemConsumableComp.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Toggle;

/// The player's bag. Gear that a hero wears isn't in it.
class PopupBag : public UIDialog {
public:
    Ref<SceneObject> content, notiSoulStone;
    Ref<Toggle> toggleAll, toggleGears, toggleSoulStone, toggleMisc;

    void OnChangedTab();

    void Shown() override;

private:
    void OnUsed();
    void Reload();
    void LoadInventory();
    void Show();

    std::vector<BagItem> items_;
};

}  // namespace talvenor
