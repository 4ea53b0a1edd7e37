#include <gtest/gtest.h>

#include <string>

#include "engine/Loop.h"
#include "engine/input/Input.h"

namespace talvenor {
namespace {

class InputTest : public testing::Test {
protected:
    InputTest() {
        Loop::Reset();
        Input::Reset();
    }
};

TEST_F(InputTest, ATapWithinOneFrameBeginsInOneAndEndsInTheNext) {
    std::string seen;
    auto subscription = Input::OnTouch().Add([&](const Touch& touch) {
        seen += touch.phase == Touch::Phase::Began   ? "down "
                : touch.phase == Touch::Phase::Ended ? "up "
                                                     : "? ";
    });
    Input::FeedTouch(0, Touch::Phase::Began, {10, 20});
    Input::FeedTouch(0, Touch::Phase::Ended, {12, 20});
    Input::FeedTouch(0, Touch::Phase::Began, {50, 50});
    EXPECT_TRUE(Input::Touches().empty());
    Loop::Frame(0.01);
    EXPECT_EQ(seen, "down ");
    EXPECT_EQ(Input::Pointer(), Vector2(10, 20));
    Loop::Frame(0.01);
    EXPECT_EQ(seen, "down up ");
    ASSERT_EQ(Input::Touches().size(), 1u);
    EXPECT_EQ(Input::Touches()[0].moved, Vector2(2, 0));
    Loop::Frame(0.01);
    EXPECT_EQ(seen, "down up down ");
    Input::ReleaseAll();
    Loop::Frame(0.01);
    Loop::Frame(0.01);
    EXPECT_TRUE(Input::Touches().empty());
    Input::OnTouch().Remove(subscription);
}

TEST_F(InputTest, AMouseThatMovesTakesNothingFromAFinger) {
    Input::FeedTouch(1, Touch::Phase::Began, {10, 20});
    Input::FeedPointer({300, 400});
    Loop::Frame(0.01);
    EXPECT_EQ(Input::Pointer(), Vector2(10, 20));
}

TEST_F(InputTest, KeysArePressedAndReleasedInOneFrameEach) {
    Input::FeedKey(Key::Escape, true);
    Loop::Frame(0.01);
    EXPECT_TRUE(Input::IsPressed(Key::Escape) && Input::IsHeld(Key::Escape) &&
                !Input::IsReleased(Key::Escape));
    Input::FeedKey(Key::Escape, true, true);  // held down, the keyboard repeats it
    Loop::Frame(0.01);
    EXPECT_TRUE(!Input::IsPressed(Key::Escape) && Input::IsHeld(Key::Escape));
    Input::FeedKey(Key::Escape, false);
    Loop::Frame(0.01);
    EXPECT_TRUE(Input::IsReleased(Key::Escape) && !Input::IsHeld(Key::Escape));
    Loop::Frame(0.01);
    EXPECT_FALSE(Input::IsReleased(Key::Escape));
}

TEST_F(InputTest, WithoutMultiTouchOnlyTheFirstFingerCounts) {
    Input::SetMultiTouch(false);
    Input::FeedTouch(0, Touch::Phase::Began, {10, 20});
    Input::FeedTouch(1, Touch::Phase::Began, {30, 40});
    Loop::Frame(0.01);
    EXPECT_EQ(Input::Touches().size(), 1u);
    Input::FeedTouch(0, Touch::Phase::Ended, {10, 20});
    Input::FeedTouch(2, Touch::Phase::Began, {50, 60});  // the other thumb, in the very same frame
    for (int frame = 0; frame < 2; ++frame) Loop::Frame(0.01);
    ASSERT_EQ(Input::Touches().size(), 1u);
    EXPECT_EQ(Input::Touches()[0].position, Vector2(50, 60));
}

}  // namespace
}  // namespace talvenor
