#include <gtest/gtest.h>

#include "social/chat/ChatUtils.h"

namespace talvenor {

TEST(ChatUtils, HidesBadWords) {
    struct {
        List<Text> words;
        const char *text, *shown;
    } cases[] = {
        {{"bad"}, "This is BAD", "this is ***"},
        {{"bad"}, "Good", "Good"},
        {{"Bad"}, "This is bad", "This is bad"},
        {{"", nullptr, "übel", "bad"}, "Übel, bad", "****, ***"},
        {nullptr, "Bad", "Bad"},
    };
    for (const auto& c : cases) EXPECT_EQ(ChatUtils::FilterWord(c.words, c.text, "*"), c.shown) << c.text;
}

}  // namespace talvenor
