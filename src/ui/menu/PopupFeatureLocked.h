#pragma once

#include <string>

#include "engine/math/Vector.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Box;
class Label;

struct PopupFeatureLockedParam {
    std::string text;
    Vector2 anchorPosition{0};
};

/// Tells why something can't be used yet. It closes when another dialog opens.
class PopupFeatureLocked : public DialogWith<PopupFeatureLockedParam> {
public:
    Ref<Box> content;
    Ref<Label> txtContent;

    void OnCreated() override;
    void Shown() override;

private:
    void OnShowDialog(UIDialogName name);
};

}  // namespace talvenor
