#pragma once

#include <deque>
#include <string>
#include <string_view>

#include "engine/time/Routine.h"
#include "engine/ui/Label.h"

namespace talvenor {

class Box;
class GroupAlpha;

/// The strip through which the texts of push messages run while the game is open, each of them three times.
class IngameNotiManager : public Component {
public:
    // A text runs from the right one until it has passed the left one.
    Ref<Box> leftPositionRect, rightPositionRect;
    Ref<Label> notiText;
    Ref<GroupAlpha> notiCanvasGroup;
    int replayCount = 3;
    float oldNotiDelayTimeInSecond = 2;  // before a text is repeated
    float newNotiDelayTimeInSecond = 0;  // before a new text
    float speedInUnit = 100;             // units a second

    void addNoti(std::string_view notificationStr);

    void OnCreated() override;

private:
    void OnMessageReceived(std::string_view body);
    Routine ShowAll();
    Routine showNoti(std::string text);

    std::deque<std::string> notificationQueue_;
    bool isShowing_ = false;
};

}  // namespace talvenor
