/*
 * Flies coins from a point to a widget, with one pooled object in charge of each flight.
 * PlayEffect takes that object from the pool, fills in its ends and actions and calls Launch,
 * which sets up the coins. OnFrame then moves them by one shared clock, time_, and returns each to
 * the pool as it arrives. The ends and actions have to be set before Launch, because it reads
 * startPoint_ and calls onStart_.
 */
#include "spare/EffectClaimReward.h"

#include <algorithm>
#include <utility>

#include "engine/describe/Describe.h"
#include "engine/math/Random.h"
#include "engine/scene/Templates.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "foundation/ACPoolManager.h"

namespace talvenor {

DESCRIBE(EffectClaimReward,
         MEMBERS(ExplodeRadius, MovingCurve, ExplodeCurve, CoinTemplate, EffectAppear, EffectWhenHit));

void EffectClaimReward::PlayEffect(const Ref<SceneObject>& canvasParent, int numberOfCoin, float flyDuration,
                                   std::shared_ptr<const Picture> spr_coin, const Ref<SceneObject>& end,
                                   Vector3 start, std::function<void()> actionStart,
                                   std::function<void()> actionEnd) {
    const Ref<SceneObject> original = Resources::Load<SceneObject>("Effects/EffectClaim");
    // Without a template, a target or at least one coin, nothing is shown and neither action is
    // called.
    if (!original || !end || numberOfCoin < 1) return;
    const Ref<SceneObject> object = ACPoolManager::instance().PopFromPool(original, canvasParent);
    object->transform.SetPosition(start);
    object->transform.SetLocalScale(Vector3(1));
    auto& effect = *object->Get<EffectClaimReward>();
    effect.endPoint_ = end;
    effect.startPoint_ = start;
    effect.onStart_ = std::move(actionStart);
    effect.onEnd_ = std::move(actionEnd);
    effect.Launch(spr_coin, numberOfCoin, flyDuration);
}

void EffectClaimReward::Launch(const std::shared_ptr<const Picture>& picture, int count, float flyDuration) {
    static Random chance;
    time_ = 0;
    for (int i = 0; i < count; ++i) {
        const Ref<SceneObject> coin = ACPoolManager::instance().PopFromPool(CoinTemplate, &Owner());
        coin->SetActive(true);
        coin->transform.SetPosition(startPoint_);
        coin->transform.SetLocalScale(Vector3(1));
        coin->Child(0)->transform.SetLocalPosition(kOrigin);
        if (auto* image = coin->Child(0)->Get<Image>()) image->SetPicture(picture);
        // Each coin gets its own sideways offset and between half and all of flyDuration: with 2
        // seconds, the coins land 1 to 2 seconds after the start.
        coins_.push_back(
            {coin,
             {chance.Float(-ExplodeRadius, ExplodeRadius), chance.Float(-ExplodeRadius, ExplodeRadius), 0},
             chance.Float(0.5f, 1) * flyDuration});
        ShowEffect(EffectAppear, startPoint_);
        if (onStart_) onStart_();
    }
}

void EffectClaimReward::ShowEffect(const Text& effect, Vector3 place) const {
    constexpr float kSeconds = 5;
    const Ref<SceneObject> original = effect.empty() ? nullptr : Resources::Load<SceneObject>(effect);
    if (!original) return;
    ACPoolManager& pool = ACPoolManager::instance();
    const Ref<SceneObject> shown = pool.PopFromPool(original, Owner().Parent());
    shown->transform.SetPosition(place);
    pool.InactiveAfterFunc(shown, kSeconds);
}

void EffectClaimReward::OnFrame() {
    if (coins_.empty()) return;
    time_ += Clock::UnscaledFrameTime();
    if (endPoint_) target_ = endPoint_->transform.Position();
    int arrived = 0;
    std::erase_if(coins_, [&](const Coin& coin) {
        // For a coin that flies 2 seconds, the share is 0.25 after half a second. From 1 on, the
        // coin has arrived.
        const float share = time_ / coin.duration;
        if (share < 1) {
            const float come = std::clamp(MovingCurve.At(share), 0.0f, 1.0f);
            const float aside = std::clamp(ExplodeCurve.At(share), 0.0f, 1.0f);
            // The coin itself keeps to the straight line and only its first child is moved aside,
            // so the two curves work independently.
            coin.object->transform.SetPosition(startPoint_ + (target_ - startPoint_) * come);
            coin.object->Child(0)->transform.SetLocalPosition(coin.scatter * aside);
            return false;
        }
        ACPoolManager::instance().PushToPool(coin.object);
        ++arrived;
        return true;
    });
    const bool isOver = coins_.empty();
    const auto onEnd = onEnd_;  // a copy, because it may begin the next flight
    // The actions run only after erase_if has finished, so one that adds coins can't disturb the
    // walk through the list.
    for (int i = 0; i < arrived; ++i) {
        ShowEffect(EffectWhenHit, target_);
        if (onEnd) onEnd();
    }
    // The list is checked again because an action may have filled it; the object must then stay
    // out of the pool to move the new coins.
    if (isOver && coins_.empty()) ACPoolManager::instance().PushToPool(&Owner());
}

}  // namespace talvenor
