#pragma once

#include "model/events/GameEventType.h"
#include "ui/UIDialog.h"

namespace talvenor {

class CountTimerComp;
class Label;

struct PopupEventAdvanceParam {
    GameEventType eventType{};
};

/// An event that has no screen of its own: what it is, how long it lasts, and a button to where the player
/// profits from it. Each has a design of its own, under the name of its dialog.
class PopupEventAdvance : public DialogWith<PopupEventAdvanceParam> {
public:
    Ref<CountTimerComp> ExpiredTime;
    Ref<Label> txtTitleButton;

    void OnClickedAdvance();

    void Shown() override;

private:
    void MarkAsSeen() const;
};

}  // namespace talvenor
