#include "ui/widgets/RewardChest.h"

#include <string>

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/After.h"
#include "engine/time/Tween.h"
#include "engine/ui/Image.h"

namespace talvenor {

DESCRIBE(RewardChest, MEMBERS(ChestIcon, imgNotice));

void RewardChest::OnCreated() {
    constexpr float kAsksAgain = 4;  // seconds
    EveryUnscaled(kAsksAgain, this, [this] {
        if (CanOpen()) Tween::ShakeRotation(&ChestIcon->Owner(), 7, 0.6f).Unscaled();
    });
}

void RewardChest::ShowState(State state) {
    state_ = state;
    const std::string picture = worth_ >= 1     ? "chest_golden"
                                : worth_ > 0.5f ? "chest_silver"
                                                : "chest_wooden";
    ChestIcon->SetPicture(picture + (state == STATE_OPENED ? "_empty_1" : ""));
    imgNotice->SetActive(CanOpen());
}

void RewardChest::ShowPlace(int place, size_t count) {
    worth_ = static_cast<float>(place + 1) / static_cast<float>(count);
    ShowState(state_);
}

}  // namespace talvenor
