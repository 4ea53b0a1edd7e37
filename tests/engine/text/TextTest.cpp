#include <gtest/gtest.h>
#include <unistd.h>

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <fstream>
#include <regex>
#include <string>
#include <vector>

#include "engine/io/Content.h"
#include "engine/io/Files.h"
#include "engine/io/Preferences.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"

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
    EXPECT_EQ(RemoveWhitespace(" a\u2003b\n"), "ab");
}

TEST(Format, FillsWhatTranslatorsWrite) {
    struct {
        std::string filled;
        const char* expected;
    } cases[] = {
        {Format("{0} of {1}, {0}", 7, "nine"), "7 of nine, 7"},
        {Format("{0:D2}:{1:D2}", 5, -7), "05:-07"},
        {Format("{0:000}|{0:00}|{0:0}", 12), "012|12|12"},
        {Format("{0:0.##}%", 12.345f), "12.35%"},  // 12.3449... in the float
        {Format("{0:0.##} {1:0.#} {2:0.0}", 0.999, 3.0f, 2), "1 3 2.0"},
        {Format("{0:0.#}", -0.04), "0"},
        {Format("<{0:##}>", 0), "<>"},
        {Format("{0}", 0.1f + 0.2f), "0.3"},
        {Format("{0}", 1234567890123), "1234567890123"},
        {Format("{0}", 2e10), "20000000000"},
        {Format("{0} {1} {x} { } {0", 1), "1 {1} {x} { } {0"},
        {Format("{{0}} }", 1), "{0} }"},
        {Format("{0:?} {0:}", 1.5), "1.5 1.5"},
        {Format("{99999999999999999999}{-1}{", 1), "{99999999999999999999}{-1}{"},
    };
    for (const auto& c : cases) EXPECT_EQ(c.filled, c.expected);
}

TEST(Translate, UnknownTermsAndLanguagesChangeNothing) {
    EXPECT_EQ(Translate("Rune/UI_GIANT_MARROW_DES", 5), "Health is 5% higher.");
    EXPECT_EQ(Translate("UI_NOBODY_KNOWS {0}", 5), "UI_NOBODY_KNOWS 5");
    EXPECT_FALSE(Language::Choose("../Texts/English"));
    EXPECT_EQ(Language::Current(), "English");
    EXPECT_EQ(Language::CurrentCode(), "en");
}

TEST(Translate, EveryLanguageHasAChannelInTheChat) {
    for (const std::string_view name : Language::All()) {
        std::string term = "UI_" + std::string(name) + "_CHANNEL";
        std::ranges::transform(term, term.begin(), [](unsigned char sign) { return std::toupper(sign); });
        if (!name.starts_with("Chinese")) EXPECT_NE(Translate(term), term);
    }
}

/// Returns what a translation must not lose: numbers and names in braces, colours, the ends of lines.
static std::vector<std::string> PlacesOf(const std::string& text) {
    static const std::regex place(R"(\{[^}]*\}|<[^>]*>|\\n)");
    std::vector<std::string> places;
    for (std::sregex_iterator at(text.begin(), text.end(), place), end; at != end; ++at)
        places.push_back(at->str());
    std::ranges::sort(places);
    return places;
}

TEST(Translate, EachLanguageFillsTheSameGapsAsItsEnglish) {
    for (const auto& file : std::filesystem::directory_iterator(Files::Content("handmade/Texts"))) {
        std::ifstream lines(file.path());
        for (std::string term, text, english; std::getline(lines, term, '\t') &&
                                              std::getline(lines, text, '\t') &&
                                              std::getline(lines, english);)
            EXPECT_EQ(PlacesOf(text), PlacesOf(english)) << file.path() << ": " << term;
    }
}

TEST(Translate, ATextEndsWithItsNumbersInEveryLanguage) {
    const std::string folder =
        std::filesystem::temp_directory_path() / ("talvenor-numbers-" + std::to_string(getpid()));
    Files::Write(folder + "/Texts/English.tsv",
                 "HIT\tHits harder.\t2 × {UI_PERCENT:160} {UI_ATTACK_DAMAGE}, 1.5\n");
    Files::Write(folder + "/Texts/Turkish.tsv", "HIT\tDaha sert.\tHits harder.\n");
    Files::Write(folder + "/Texts/Japanese.tsv", "HIT\t強くなる。\tHits harder.\n");
    Content::Add(folder + "/");
    EXPECT_EQ(Translate("HIT"), "Hits harder. (2 × 160% Attack, 1.5)");
    EXPECT_TRUE(Language::Choose("Turkish"));
    EXPECT_EQ(Translate("HIT"), "Daha sert. (2 × %160 Saldırı, 1,5)");
    EXPECT_TRUE(Language::Choose("Japanese"));
    EXPECT_EQ(Translate("HIT"), "強くなる。（2 × 160% 攻撃力、1.5）");
    Language::Choose("English");
    Content::Remove(folder + "/");
    std::filesystem::remove_all(folder);
}

TEST(Translate, ATranslationCountsAsLongAsItsEnglishIsTheSame) {
    const std::string folder =
        std::filesystem::temp_directory_path() / ("talvenor-texts-" + std::to_string(getpid()));
    Files::Write(folder + "/Texts/English.tsv", "NEW\tSame\nOLD\tChanged\nOTHER\tWhatever\n");
    Files::Write(folder + "/Texts/Turkish.tsv",
                 "NEW\tAyn\tSame\nOLD\tEski\tNot yet\nOTHER\tHer\n");  // the English text may be missing
    Content::Add(folder + "/");
    EXPECT_TRUE(Language::Choose("Turkish"));
    EXPECT_EQ(Translate("NEW") + Translate("OLD") + Translate("OTHER"), "AynChangedHer");
    EXPECT_EQ(Preferences::GetText("Language"), "Turkish") << "also for the next start";
    Language::Choose("English");
    Content::Remove(folder + "/");
    std::filesystem::remove_all(folder);
}

}  // namespace talvenor
