#pragma once

#include "app/AskToLeave.h"
#include "engine/ui/Label.h"
#include "ui/UIDialog.h"

namespace talvenor {

/// The servers are closed for a while: tells how long, and looks again when that is over or the player asks.
class PopupMaintenance : public UIDialog {
public:
    Ref<Label> TextRemainTime;

    void OnButtonVisitPageClick();
    void OnButtonRefreshClick();

    void Shown() override { isCounting_ = false; }
    void OnEscapePress() override { AskToLeave(); }
    void OnFrame() override;

private:
    bool isCounting_ = false;
};

}  // namespace talvenor
