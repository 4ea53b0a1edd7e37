#pragma once

#include "engine/ui/Label.h"
#include "ui/UIDialog.h"

namespace talvenor {

/// This version of the game is too old for the servers.
class PopupForceUpdate : public UIDialog {
public:
    Ref<Label> txtTitle, txtDes;

    void OnEscapePress() override {}  // nothing is behind it
    void OnButtonVisitStoreClick();
};

}  // namespace talvenor
