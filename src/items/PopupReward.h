#pragma once

#include <functional>
#include <memory>

#include "engine/values/List.h"
#include "items/ItemRarity.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ItemGrid;
class Label;
struct GiftPack;

/// What the player has just received.
class PopupReward : public UIDialog {
public:
    struct Param {
        std::shared_ptr<GiftPack> rewards;
        bool customHeroRarity = false;  // heroes are of these tiers, and not of their own
        List<ItemRarity> customHeroTiers = kEmpty;
        std::function<void()> callbacks;  // once it has been closed
    };

    Ref<Label> title;
    Ref<ItemGrid> itemGrid;

    void OnClick();

    void Shown() override;
    void CloseDialog() override;
    void OnEscapePress() override { OnClick(); }

private:
    Param param_;
};

}  // namespace talvenor
