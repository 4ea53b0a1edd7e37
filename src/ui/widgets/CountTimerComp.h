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

/// What countdowns have in common: they tick once a second, and go by the calendar, so that neither a hidden
/// page nor a sleeping phone makes them late.
class Countdown : public Component {
public:
    Ref<Label> txtTime;  // the one on or below its object, unless the designer names another

    bool IsRunning() const { return running_; }
    /// Shows a text in place of the time, and counts no more.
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
/// It shows one second more than are left.
class CountTimerComp : public Countdown {
public:
    using DIRECTION = CountDirection;
    DIRECTION Direction = DIRECTION::DOWN;
    std::function<std::string(int seconds)> FormatTimeFunc;  // in place of "3d 4h"

    /// Counts from now, unless another start is given; for ever without a target. The callback runs once, at
    /// the end, or at once when the target has passed. The time goes where the caption has its "{0}", or
    /// behind it.
    void Init(std::optional<DateTime> pInitTime, std::optional<DateTime> pTargetTime,
              std::function<void()> pTimeOutCallback = {}, std::string_view pLocalizeId = {});
    /// Counts down to when the servers renew what a screen shows. That is set up anew a moment later, when
    /// their news have come, unless nobody looks at it.
    void InitRenewal(DateTime renewal, std::function<void()> setUp, std::string_view pLocalizeId = {});
    /// Shows that no time is left, or how long it has counted up.
    void Stop(std::optional<DateTime> pInitTime = {}, std::optional<DateTime> pTargetTime = {},
              std::string_view pLocalizeId = {});

private:
    void Render() override;

    DateTime initTime_;
    Text localizeId_;
};

/// A smaller one: the time behind a caption.
class CooldownComp : public Countdown {
public:
    void Init(DateTime cooldownTo, std::function<void()> timeOutCallback = {},
              std::string_view localizeId = {});

private:
    void Render() override;

    Text localizeId_;
};

}  // namespace talvenor
