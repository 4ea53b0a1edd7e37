#pragma once

#include <string>

#include "ui/UIDialog.h"

namespace talvenor {

class ItemGrid;
class Label;

/// What may be in a chest that friends bring; one of these is. Opened with the chest's id.
class PopupFriendExploreReward : public DialogWith<std::string> {
public:
    Ref<Label> txtTitle;
    Ref<ItemGrid> itemGrid;

    void Shown() override;
};

}  // namespace talvenor
