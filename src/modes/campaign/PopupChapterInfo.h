#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class Image;
class Label;

/// Tells the story of a chapter, and whether the player has reached it. The parameter is the chapter's
/// number.
class PopupChapterInfo : public DialogWith<int> {
public:
    enum class ActionState { LOCKED, ADVANCE, FINISHED };

    Ref<Label> txtTitle, txtContent, txtAction;
    Ref<Image> imgBanner;
    Ref<SceneObject> btnAdvance;

    /// Closes this dialog and the map, because the chapter is played from the menu behind them.
    void OnClickedAction();

    void Shown() override;

private:
    ActionState actionState_{};
};

}  // namespace talvenor
