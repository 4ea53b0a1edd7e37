#pragma once

#include <memory>

#include "battle/BattleResult.h"
#include "engine/ui/Label.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ItemGrid;
struct GiftPack;

/// How a battle of the campaign has ended, and what it has brought. Behind it is the menu.
class PopupResult : public UIDialog {
public:
    struct Param {
        BattleResult result{};
        std::shared_ptr<GiftPack> giftPack;  // null: nothing
        int oldStage = 0;
    };

    Ref<Label> txtResult, txtStage, txt_tap_continue;
    Ref<ItemGrid> itemGrid;

    void Shown() override;
    void Hidden() override;
};

}  // namespace talvenor
