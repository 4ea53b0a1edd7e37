#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class ItemDetailsComp;

/// The heroes of the day, which have a summon of their own.
class PopupWishlistInfo : public UIDialog {
public:
    Ref<ItemDetailsComp> heroLegendary;
    Ref<ItemDetailsComp> heroEpic1, heroEpic2, heroEpic3;

    void Shown() override;
};

}  // namespace talvenor
