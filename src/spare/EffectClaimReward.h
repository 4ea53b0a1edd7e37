#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/math/Curve.h"
#include "engine/scene/SceneObject.h"
#include "engine/values/Text.h"

namespace talvenor {

class Picture;

/// Coins that scatter from a place of a screen and fly to one of its widgets. The effect comes from the pool,
/// and goes back there with the last coin.
class EffectClaimReward : public Component {
public:
    float ExplodeRadius = 200;
    // Over a coin's flight, from 0 to 1: how far it has come, and how far it is off the straight way.
    Curve MovingCurve{{0, 0}, {1, 1}}, ExplodeCurve{{0, 0}, {1, 1}};
    Ref<SceneObject> CoinTemplate;     // its first child is the picture
    Text EffectAppear, EffectWhenHit;  // templates of what is seen at both ends; there may be none

    /// `flyDuration` is the longest time that a coin flies, in seconds. Both actions run once for each coin.
    static void PlayEffect(const Ref<SceneObject>& canvasParent, int numberOfCoin, float flyDuration,
                           std::shared_ptr<const Picture> spr_coin, const Ref<SceneObject>& end,
                           Vector3 start, std::function<void()> actionStart = {},
                           std::function<void()> actionEnd = {});

    void OnFrame() override;

private:
    struct Coin {
        Ref<SceneObject> object;
        Vector3 scatter{0};
        float duration = 0;
    };
    void Launch(const std::shared_ptr<const Picture>& picture, int count, float flyDuration);
    void ShowEffect(const Text& effect, Vector3 place) const;

    std::vector<Coin> coins_;
    Ref<SceneObject> endPoint_;
    Vector3 startPoint_{0}, target_{0};  // the target stays where its widget was last
    std::function<void()> onStart_, onEnd_;
    float time_ = 0;
};

}  // namespace talvenor
