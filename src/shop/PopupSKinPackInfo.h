#pragma once

#include <functional>

#include "engine/values/Text.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class Image;
class ItemGrid;

struct PopupSKinPackInfoParam {
    Text skinCatalogId;
    std::function<void()> action;
};

/// Shows what comes with a hero's skin before the player pays.
class PopupSKinPackInfo : public DialogWith<PopupSKinPackInfoParam> {
public:
    Ref<Image> imgBanner, imgSkin;  // the whole figure, and its portrait
    Ref<ItemGrid> itemGrid;
    Ref<Button> btnConfirm;

    void OnClickedPurchase();
    void Shown() override;

private:
    void Setup();
};

}  // namespace talvenor
