#pragma once

#include "model/events/GameEventType.h"
#include "ui/UIDialog.h"

namespace talvenor {

class CountTimerComp;
class Label;

struct PopupEventAdvanceParam {
    GameEventType eventType{};
};

/// Explains an event that has no screen of its own, with the time left and a button to make use of the event.
/// Each of these events has a design under the name of its dialog.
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
