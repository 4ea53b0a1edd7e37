#include "modes/campaign/IdleChest.h"

#include <algorithm>

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/draw/ParticleBurst.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/After.h"
#include "engine/time/Tween.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigIdleReward.h"
#include "model/config/GameConfigManager.h"
#include "model/modes/IdleTime.h"
#include "modes/ModeSignals.h"
#include "modes/campaign/PopupCollectIdleReward.h"

namespace talvenor {

DESCRIBE(IdleChest, MEMBERS(coin_stage, fxParticle), Operation<&Self::OnClick>());

void IdleChest::OnCreated() {
    constexpr float kLooksAgain = 60, kAsksAgain = 4;  // seconds
    EveryUnscaled(kLooksAgain, this, [this] { GetTimeIdleChest(); });
    EveryUnscaled(kAsksAgain, this, [this] {
        const int full = coin_stage->ChildCount() - 1;
        if (full >= 0 && coin_stage->Child(full)->IsShown())
            Tween::ShakeRotation(coin_stage, 7, 0.6f).Unscaled();
    });
    Messages::Listen<&IdleChest::OnCollected>(MessageType::OnClosePopupCollectIdle, this);
}

/// Shows the empty chest at once, though the server's answer with the new time is still on its way.
void IdleChest::OnCollected() {
    collectedAt_ = UtcTime::CurrentSeconds();
    fxParticle->Play();
    Tween::PunchScale(&Owner(), Vector3(0.15f), 0.5f, 5);
    GetTimeIdleChest();
}

void IdleChest::OnClick() { PopupCollectIdleReward::SendCollectRequest(); }

void IdleChest::GetTimeIdleChest() {
    const auto idle = Me().Data.KeyReward.IdleTime;
    if (!idle) return;
    const int64_t last = std::max(idle->lastCollect, collectedAt_);
    const int64_t elapsedSeconds = std::max<int64_t>(UtcTime::CurrentSeconds() - last, 0);
    const auto* stage = GameConfigManager::configIdleChestStage->GetConfigByTimeElapsed(elapsedSeconds);
    if (!stage) return;
    for (int look = 0; look < coin_stage->ChildCount(); ++look)
        coin_stage->Child(look)->SetActive(look == stage->id);
}

}  // namespace talvenor
