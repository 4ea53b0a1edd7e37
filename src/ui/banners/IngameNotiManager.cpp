#include "ui/banners/IngameNotiManager.h"

#include <cmath>

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Strings.h"
#include "engine/time/Tween.h"
#include "engine/ui/Box.h"
#include "platform/PushMessages.h"

namespace talvenor {

DESCRIBE(IngameNotiManager,
         MEMBERS(leftPositionRect, rightPositionRect, notiText, notiCanvasGroup, replayCount,
                 oldNotiDelayTimeInSecond, newNotiDelayTimeInSecond, speedInUnit));

void IngameNotiManager::OnCreated() {
    notiCanvasGroup->alpha = 0;
    notiText->Owner().SetActive(false);
    PushMessages::OnReceived().Add<&IngameNotiManager::OnMessageReceived>(this);
}

void IngameNotiManager::OnMessageReceived(std::string_view body) {
    addNoti(ReplaceAll(ReplaceAll(ReplaceAll(body, "\r\n", " "), "\r", " "), "\n", " "));
}

void IngameNotiManager::addNoti(std::string_view notificationStr) {
    for (int i = 0; i < replayCount; ++i) notificationQueue_.emplace_back(notificationStr);
    if (!isShowing_) Run(ShowAll());
}

Routine IngameNotiManager::ShowAll() {
    isShowing_ = true;
    for (int run = 0; !notificationQueue_.empty(); ++run) {
        const bool isNew = run % std::max(replayCount, 1) == 0;
        const std::string text = notificationQueue_.front();
        notificationQueue_.pop_front();
        co_await UnscaledSeconds(isNew ? newNotiDelayTimeInSecond : oldNotiDelayTimeInSecond);
        notiCanvasGroup->alpha = 1;
        co_await showNoti(text);
    }
    notiCanvasGroup->alpha = 0;
    isShowing_ = false;
}

Routine IngameNotiManager::showNoti(std::string text) {
    const Ref<SceneObject> strip = &notiText->Owner();
    notiText->SetText(text);
    const float start = rightPositionRect->WorldCorners()[0].x;
    // For languages that are written from right to left, the markers are mirrored.
    const float across = leftPositionRect->WorldCorners()[0].x - start;
    const float way = std::abs(across) + notiText->PreferredSize().x;
    strip->transform.SetPosition({start, strip->transform.Position().y, 0});
    strip->SetActive(true);
    const float seconds = way / speedInUnit;
    Tween::MoveTo(strip, Axis::X, start + std::copysign(way, across), seconds).Eased(Ease::Linear).Unscaled();
    co_await UnscaledSeconds(seconds);
    strip->SetActive(false);
}

}  // namespace talvenor
