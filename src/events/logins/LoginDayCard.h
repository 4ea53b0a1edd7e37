#pragma once

#include <functional>

#include "engine/scene/Component.h"
#include "engine/values/DateTime.h"
#include "model/items/GiftPack.h"

namespace talvenor {

class Button;
class CountTimerComp;
class ItemGrid;
class Label;

/// A day of a login calendar.
struct LoginDay {
    enum class State { Waiting, Due, Taken } state{};
    std::string title;
    GiftPack reward;
    bool isGreat = false;  // stands out among the other gifts
    DateTime opensAt{};    // end of the countdown, if it is known
};

/// Shows a day of a login calendar, as a tile in a grid or as a row with its own button.
class LoginDayCard : public Component {
public:
    Ref<Label> txtTitle;
    Ref<ItemGrid> itemGrid;
    Ref<SceneObject> pnlTick, fxReward, pnlGreat;  // mark a day that was claimed, is due, or has a great gift
    // Only used in rows.
    Ref<Button> btnClaim;
    Ref<CountTimerComp> timeCounter;

    void Show(const LoginDay& day, std::function<void()> claim = {}, std::function<void()> opens = {});
};

/// The same card in the shape of a row.
struct LoginDayRow : LoginDayCard {};

}  // namespace talvenor
