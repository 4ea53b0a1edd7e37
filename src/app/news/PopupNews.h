#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class Label;

/// News from the makers of the game, one piece after the other.
class PopupNews : public UIDialog {
public:
    Ref<Label> txtTitle, ContentTitleNews;
    Ref<Button> LeftArrow, RightArrow;
    Ref<SceneObject> Glow;

    void OnLeftArrow();
    void OnRightArrow();

    void Shown() override;

private:
    void ShowNews();

    int currentIndex_ = 0;
};

}  // namespace talvenor
