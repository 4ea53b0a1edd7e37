#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class Image;
class TextInput;

/// Founds a clan.
class PopupClanCreate : public UIDialog {
public:
    Ref<Image> imgBadge;
    Ref<TextInput> inputName, inputNotice;
    Ref<Button> btnCreate;

    void Shown() override;
    void OnChangeBadgeClicked();
    void OnCreateClanClicked();

private:
    void OnChangeBadge(int badge);
    void ShowBadge();

    int currentBadgeId_ = 0;
};

}  // namespace talvenor
