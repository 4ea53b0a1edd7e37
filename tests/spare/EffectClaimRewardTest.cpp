#include "engine/ui/Canvas.h"
#include "spare/EffectClaimReward.h"
#include "support/EngineTest.h"

namespace talvenor {

TEST_F(EngineTest, EachCoinArrivesOnceAndTheFlightIsUsedAgain) {
    const Ref<SceneObject> screen = SceneObject::Create("screen"), bar = SceneObject::Create("bar", screen);
    screen->Add<Canvas>();
    bar->transform.SetPosition({300, 800, 0});
    int begun = 0, arrived = 0;
    const auto play = [&] {
        EffectClaimReward::PlayEffect(
            screen, 10, 1, nullptr, bar, {0, 0, 0}, [&] { ++begun; }, [&] { ++arrived; });
    };
    play();
    Loop::Run(0.45);
    EXPECT_EQ(begun, 10);
    EXPECT_EQ(arrived, 0) << "none is faster than half of the time";
    Loop::Run(0.65);
    EXPECT_EQ(arrived, 10);
    EXPECT_EQ(screen->ChildCount(), 1) << "all of it is back in the pool";
    play();
    bar->SetActive(false);
    Destroy(bar);  // the screen may close meanwhile
    Loop::Run(1.2);
    EXPECT_EQ(arrived, 20);
}

}  // namespace talvenor
