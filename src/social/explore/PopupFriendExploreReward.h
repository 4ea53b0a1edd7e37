#pragma once

#include <string>

#include "ui/UIDialog.h"

namespace talvenor {

class ItemGrid;
class Label;

/// The items that a chest from friends may contain; it contains one of them. Opened with the chest's id.
class PopupFriendExploreReward : public DialogWith<std::string> {
public:
    Ref<Label> txtTitle;
    Ref<ItemGrid> itemGrid;

    void Shown() override;
};

}  // namespace talvenor
