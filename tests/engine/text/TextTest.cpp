#include <gtest/gtest.h>

#include "engine/text/Parse.h"
#include "engine/text/Unicode.h"

namespace talvenor {

TEST(Parse, NumbersAreTheSameOnEveryDevice) {
    struct Case {
        const char* text;
        std::optional<float> number;
    };
    for (auto [text, number] :
         {Case{"1.5", 1.5f}, Case{" -2 ", -2.0f}, Case{"+1e2", 100.0f}, Case{"1,250.5", 1250.5f},
          Case{".5", 0.5f}, Case{"1e-60", 0.0f}, Case{"1e60", {}}, Case{"", {}}, Case{"-", {}},
          Case{"1.5x", {}}, Case{"nan", {}}, Case{"inf", {}}, Case{"--1", {}}})
        EXPECT_EQ(Parse<float>(text), number) << '"' << text << '"';
    EXPECT_EQ(Parse<int>(" +2147483647"), 2147483647);
    for (const char* text : {"2147483648", "1.0", "+-1", "", "1 2", "0x10"})
        EXPECT_EQ(Parse<int>(text), std::nullopt) << text;
    EXPECT_EQ(Parse<bool>(" TRUE"), true);
    EXPECT_EQ(Parse<bool>("1"), std::nullopt);
}

TEST(Unicode, CaseAndWhiteSpaceOfAnyScript) {
    EXPECT_EQ(ToUpper("straße éa ıi \xFF"), "STRAßE ÉA II \xFF");
    EXPECT_EQ(ToLower("ÀΣX"), "àσx");
    EXPECT_EQ(Trim("\t\u3000 a b \u00A0\n"), "a b");
    EXPECT_EQ(Trim(" \u2003 "), "");
    EXPECT_EQ(RemoveWhiteSpace(" a\u2003b\n"), "ab");
}

}  // namespace talvenor
