#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class ItemDetailsComp;

/// The heroes that the wish summon offers today.
class PopupWishlistInfo : public UIDialog {
public:
    Ref<ItemDetailsComp> heroLegendary;
    Ref<ItemDetailsComp> heroEpic1, heroEpic2, heroEpic3;

    void Shown() override;
};

}  // namespace talvenor
