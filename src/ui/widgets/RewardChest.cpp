#include "ui/widgets/RewardChest.h"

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
    ChestIcon->SetPicture(state == STATE_OPENED ? "chest_wooden_empty_1" : "chest_wooden");
    imgNotice->SetActive(CanOpen());
}

}  // namespace talvenor
