#pragma once

#include <vector>

#include "items/ItemConsumableComp.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Toggle;

/// Shows the player's items, with hero essence and the gear that no hero wears.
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
