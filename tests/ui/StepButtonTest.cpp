#include "engine/scene/SceneObject.h"
#include "support/EngineTest.h"
#include "ui/widgets/StepButton.h"

namespace talvenor {

TEST_F(EngineTest, AStepButtonGoesOnWhileItIsHeldAndItsReleaseIsNoTap) {
    StepButton& button = SceneObject::Create("more")->Add<StepButton>();
    int amount = 0;
    button.onStep.Add([&] { ++amount; });
    button.OnPointerDown({});
    button.OnPointerUp({});
    button.OnPointerClick({});
    EXPECT_EQ(amount, 1);
    button.OnPointerDown({});
    Loop::Run(0.9);
    EXPECT_EQ(amount, 1) << "not yet";
    Loop::Run(0.6);
    EXPECT_NEAR(amount, 11, 2);
    const int reached = amount;
    button.OnPointerUp({});
    button.OnPointerClick({});
    Loop::Run(1);
    EXPECT_EQ(amount, reached);
}

}  // namespace talvenor
