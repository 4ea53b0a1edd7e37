#include "ui/widgets/CountTimerComp.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Label.h"
#include "foundation/UtcTime.h"
#include "ui/GameUtilsTexts.h"

namespace talvenor {

DESCRIBE(Countdown, MEMBERS(txtTime));
DESCRIBE(CountTimerComp, Extends<Countdown>(), MEMBERS(Direction));
DESCRIBE(CooldownComp, Extends<Countdown>());

static constexpr int kForEver = std::numeric_limits<int>::max();
static constexpr double kFrameTolerance = 0.001;  // frames rarely add up to whole seconds

void Countdown::Start(int64_t seconds, std::function<void()> timeOut) {
    timeLeft_ = static_cast<int>(std::clamp<int64_t>(seconds, -kForEver, kForEver));
    timeOutCallback_ = std::move(timeOut);
    end_ = UtcTime::Now().AddSeconds(timeLeft_);
    running_ = true;
    Render();
}

void Countdown::Show(const std::string& text) {
    if (!txtTime) txtTime = Owner().GetInChildren<Label>(true);
    if (txtTime) txtTime->SetText(text);
}

void Countdown::Say(const std::string& text) {
    running_ = false;
    Show(text);
}

void Countdown::StopAt(int seconds) {
    timeLeft_ = seconds;
    running_ = false;
    Render();
}

void Countdown::OnFrame() {
    if (!running_) return;
    const DateTime now = UtcTime::Now();
    end_ = std::min(end_, now.AddSeconds(kForEver));  // the clock may have been set back
    const double left = (end_ - now).TotalSeconds();
    const int seconds = static_cast<int>(std::ceil(left - kFrameTolerance));
    if (seconds == timeLeft_) return;
    timeLeft_ = seconds;
    if (timeLeft_ > 0) return Render();
    running_ = false;  // first, since the callback may start it again
    if (const auto timeOut = timeOutCallback_) timeOut();
}

static std::string WithCaption(std::string_view term, const std::string& time) {
    if (term.empty()) return time;
    const std::string caption = Translate(term);
    return caption.find("{0}") == caption.npos ? caption + ' ' + time : Format(caption, time);
}

void CountTimerComp::Init(std::optional<DateTime> pInitTime, std::optional<DateTime> pTargetTime,
                          std::function<void()> pTimeOutCallback, std::string_view pLocalizeId) {
    localizeId_ = pLocalizeId;
    initTime_ = pInitTime.value_or(UtcTime::Now());
    if (!pTargetTime) return Start(kForEver, std::move(pTimeOutCallback));
    const double seconds = static_cast<double>(pTargetTime->ticks - initTime_.ticks) / TimeSpan::kPerSecond;
    const int64_t timeLeft = std::llrint(seconds) + 1;
    if (timeLeft > 0) return Start(timeLeft, std::move(pTimeOutCallback));
    Stop(pInitTime, pTargetTime, pLocalizeId);  // first, since the callback may start it again
    if (pTimeOutCallback) pTimeOutCallback();
}

void CountTimerComp::InitRenewal(DateTime renewal, std::function<void()> setUp,
                                 std::string_view pLocalizeId) {
    constexpr float kNewsTake = 2;
    const auto isOver = [this, setUp = std::move(setUp)] {
        AfterUnscaled(kNewsTake, this, [this, setUp] {
            if (IsEnabledAndShown()) setUp();
        });
    };
    Init({}, renewal, isOver, pLocalizeId);
}

void CountTimerComp::Stop(std::optional<DateTime> pInitTime, std::optional<DateTime> /*pTargetTime*/,
                          std::string_view pLocalizeId) {
    localizeId_ = pLocalizeId;
    initTime_ = pInitTime.value_or(UtcTime::Now());
    StopAt(0);
}

void CountTimerComp::Render() {
    const double since = TimeSpan{UtcTime::Now().ticks - initTime_.ticks}.TotalSeconds() + kFrameTolerance;
    const int seconds = Direction == DIRECTION::UP ? std::max(0, static_cast<int>(since)) : timeLeft_;
    Show(WithCaption(localizeId_, FormatTimeFunc ? FormatTimeFunc(seconds)
                                                 : GameUtils::GetStringTimeByTotalSeconds(seconds)));
}

void CooldownComp::Init(DateTime cooldownTo, std::function<void()> timeOutCallback,
                        std::string_view localizeId) {
    localizeId_ = localizeId;
    Start((cooldownTo.ticks - UtcTime::Now().ticks) / TimeSpan::kPerSecond, std::move(timeOutCallback));
}

void CooldownComp::Render() {
    const std::string time = GameUtils::GetStringTimeByTotalSeconds(timeLeft_);
    Show(localizeId_.empty() ? time : Translate(localizeId_) + ' ' + time);
}

}  // namespace talvenor
