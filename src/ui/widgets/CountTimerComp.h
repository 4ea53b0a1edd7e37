#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/describe/Enum.h"
#include "engine/scene/Component.h"
#include "engine/values/DateTime.h"
#include "engine/values/Text.h"

namespace talvenor {

class Label;

/// The base class of countdowns. They tick once a second, and go by the calendar, so that they are still
/// right after a page was hidden or a phone asleep. A countdown that ends while it is hidden calls back once
/// it is shown again.
class Countdown : public Component {
public:
    Ref<Label> txtTime;  // the one on or below its object, unless the designer names another

    bool IsRunning() const { return running_; }
    /// Stops, and shows a text in place of the time.
    void Say(const std::string& text);

    void OnFrame() override;

protected:
    void Start(int64_t seconds, std::function<void()> timeOut);
    void StopAt(int seconds);
    virtual void Render() = 0;
    void Show(const std::string& text);

    int timeLeft_ = 0;

private:
    std::function<void()> timeOutCallback_;
    DateTime end_;
    bool running_ = false;
};

ENUM(CountDirection, int, DOWN, UP)

/// A text that counts the seconds, down to a moment or up from one:
///
///     txtTime->Init({}, offer.Expiration, [this] { Refresh(); }, "UI_EXPIRE_IN");
///
/// A countdown ends a second late, so it shows one second more than are left.
class CountTimerComp : public Countdown {
public:
    using DIRECTION = CountDirection;
    DIRECTION Direction = DIRECTION::DOWN;
    std::function<std::string(int seconds)> FormatTimeFunc;  // in place of "3d 4h"

    /// Counts from now, or from `pInitTime`, and for ever if there is no target. Calls back once at the end,
    /// or at once if the target has passed. The time replaces "{0}" in the caption, or follows it.
    void Init(std::optional<DateTime> pInitTime, std::optional<DateTime> pTargetTime,
              std::function<void()> pTimeOutCallback = {}, std::string_view pLocalizeId = {});
    /// Counts down to the moment when the servers renew what a screen shows. A little later, when the new
    /// data should have come, it calls `setUp`, unless the screen is hidden by then.
    void InitRenewal(DateTime renewal, std::function<void()> setUp, std::string_view pLocalizeId = {});
    /// Stops, and shows that no time is left. If it counts up, shows the time since `pInitTime`.
    void Stop(std::optional<DateTime> pInitTime = {}, std::optional<DateTime> pTargetTime = {},
              std::string_view pLocalizeId = {});

private:
    void Render() override;

    DateTime initTime_;
    Text localizeId_;
};

/// A simpler countdown: a caption with the time behind it.
class CooldownComp : public Countdown {
public:
    void Init(DateTime cooldownTo, std::function<void()> timeOutCallback = {},
              std::string_view localizeId = {});

private:
    void Render() override;

    Text localizeId_;
};

}  // namespace talvenor
