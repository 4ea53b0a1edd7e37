#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class Image;
class Label;

/// What happens in a chapter, and whether the player has been there. The parameter is its number.
class PopupChapterInfo : public DialogWith<int> {
public:
    enum class ActionState { LOCKED, ADVANCE, FINISHED };

    Ref<Label> txtTitle, txtContent, txtAction;
    Ref<Image> imgBanner;
    Ref<SceneObject> btnAdvance;

    /// Closes the map, too, because the chapter is played from the menu behind it.
    void OnClickedAction();

    void Shown() override;

private:
    ActionState actionState_{};
};

}  // namespace talvenor
