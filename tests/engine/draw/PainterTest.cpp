#include <gtest/gtest.h>

#include <array>
#include <set>
#include <vector>

#include "engine/Loop.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Rasterizer.h"
#include "engine/draw/TextLayout.h"
#include "engine/text/Translate.h"

namespace talvenor {
namespace {

constexpr Color kRed{1, 0, 0}, kGreen{0, 1, 0}, kBlue{0, 0, 1};

// Returns the colour at a place of a drawn picture, y up, as 0xRRGGBB.
uint32_t At(const PictureRef& picture, int x, int y) {
    return picture->Pixels()[(picture->Height() - 1 - y) * picture->Width() + x] & 0xFFFFFF;
}

int CountOf(const PictureRef& picture, uint32_t color) {
    int count = 0;
    for (uint32_t pixel : picture->Pixels()) count += (pixel & 0xFFFFFF) == color;
    return count;
}

TEST(Painter, DrawsEachShapeWhereItBelongs) {
    PictureRef drawn = DrawPicture(200, 100, [](Painter& painter) {
        painter.Rectangle({0, 0, 200, 100}, kBlue);
        painter.Rectangle({10, 20, 30, 40}, kRed);
        painter.Circle({100, 50}, 20, kGreen);
        painter.Polygon(std::array{Vector2{150, 10}, Vector2{190, 10}, Vector2{150, 90}}, kRed);
        painter.Rectangle({0, 90, 200, 10}, {1, 1, 1, 0.5f});
    });
    EXPECT_EQ(At(drawn, 9, 20), 0x0000FFu);
    EXPECT_EQ(At(drawn, 10, 20), 0xFF0000u);
    EXPECT_EQ(At(drawn, 39, 59), 0xFF0000u);
    EXPECT_EQ(At(drawn, 40, 59), 0x0000FFu);
    EXPECT_EQ(At(drawn, 100, 50), 0x00FF00u);
    EXPECT_EQ(At(drawn, 82, 33), 0x0000FFu);
    EXPECT_EQ(At(drawn, 155, 20), 0xFF0000u);
    EXPECT_EQ(At(drawn, 185, 80), 0x0000FFu);
    EXPECT_NEAR(At(drawn, 5, 95) >> 16, 128, 2);
    EXPECT_EQ(At(drawn, 5, 95) & 255, 255u);
}

TEST(Painter, SeveralThreadsDrawTheSameAsOneThatDrawsPartByPart) {
    constexpr int kWidth = 60, kHeight = 1024, kPart = 100;  // too low for several threads
    DrawList list(kWidth, kHeight, 1);
    Painter painter(list);
    for (int i = 0; i < 100; ++i) painter.Circle({30, static_cast<float>(10 * i)}, 25, i % 2 ? kRed : kBlue);
    std::vector<Picture::Pixel> parts(kWidth * kHeight);
    for (int top = 0; top < kHeight; top += kPart) {
        const PixelBox part{0, top, kWidth, top + kPart};
        Rasterize(list, parts.data(), kWidth, {&part, 1});
    }
    for (int time = 0; time < 200; ++time) {
        std::vector<Picture::Pixel> whole(parts.size());
        Rasterize(list, whole.data(), kWidth);
        ASSERT_EQ(whole, parts);
    }
}

TEST(Painter, PlacementClippingAndAlphaHoldUntilRestored) {
    PictureRef drawn = DrawPicture(100, 100, [](Painter& painter) {
        painter.Save();
        painter.Place(Matrix::Of({50, 50}, 90, {2, 1}));  // x goes up, twice as far; y goes to the left
        painter.Rectangle({0, 0, 20, 10}, kRed);
        painter.Save();
        painter.Clip({-10, -10, 5, 10});
        EXPECT_FALSE(painter.IsVisible({0, 0, 20, 10}));
        painter.Fade(0.5f);
        painter.Rectangle({-100, -100, 200, 200}, kGreen);
        painter.Restore();
        painter.Restore();
        painter.Rectangle({0, 0, 5, 5}, kBlue);
    });
    EXPECT_EQ(At(drawn, 45, 85), 0xFF0000u);
    EXPECT_EQ(At(drawn, 55, 55), 0u);
    EXPECT_EQ(At(drawn, 45, 95), 0u);
    EXPECT_NEAR(At(drawn, 55, 35) >> 8, 128, 2);
    EXPECT_EQ(At(drawn, 55, 45), 0u);
    EXPECT_EQ(At(drawn, 2, 2), 0x0000FFu);
}

TEST(Painter, ADrawListCanBeRedrawnSmaller) {
    DrawList earlier(200, 200, 1);
    Painter before(earlier);
    before.Rectangle({0, 0, 200, 200}, kBlue);
    before.Rectangle({50, 90, 100, 20}, kRed);
    PictureRef drawn = DrawPicture(100, 100, [&](Painter& painter) { painter.Redraw(earlier, 0.5f); });
    EXPECT_EQ(At(drawn, 0, 0), 0x0000FFu);
    EXPECT_EQ(At(drawn, 50, 58), 0x0000FFu);
    EXPECT_EQ(At(drawn, 50, 50), 0xFF0000u);
    EXPECT_EQ(At(drawn, 20, 50), 0x0000FFu);
}

TEST(Painter, StretchesAPictureButNotItsBorder) {
    // Red corners, the rest green.
    std::vector<Picture::Pixel> pixels(30 * 30, 0xFF00FF00);
    for (int y = 0; y < 30; ++y)
        for (int x = 0; x < 30; ++x)
            if ((x < 10 || x >= 20) && (y < 10 || y >= 20)) pixels[y * 30 + x] = 0xFFFF0000;
    auto panel = std::make_shared<Picture>("panel", 30, 30, pixels, PictureBorder{10, 10, 10, 10});
    PictureRef drawn = DrawPicture(200, 100, [&](Painter& painter) {
        painter.Image(panel, {0, 0, 100, 100});
        painter.FilledImage(panel, {100, 0, 100, 100}, 0.25f, Painter::FillFrom::Bottom);
    });
    EXPECT_EQ(At(drawn, 8, 8), 0xFF0000u);
    EXPECT_EQ(At(drawn, 30, 30), 0x00FF00u);
    EXPECT_EQ(At(drawn, 50, 2), 0x00FF00u);
    EXPECT_EQ(At(drawn, 97, 97), 0xFF0000u);
    EXPECT_EQ(At(drawn, 105, 5), 0xFF0000u);
    EXPECT_EQ(At(drawn, 150, 24), 0x00FF00u);
    EXPECT_EQ(At(drawn, 150, 25), 0u);
}

// Transparent sides of a picture aren't painted, and this must not show wherever it lies.
TEST(Painter, TransparentEdgesAreSkippedInvisibly) {
    constexpr int kSide = 41;
    std::vector<Picture::Pixel> pixels(kSide * kSide);
    for (int y = 9; y < 17; ++y)
        for (int x = 5; x < 30; ++x) pixels[y * kSide + x] = 0xFF00FF00;
    auto cut = std::make_shared<Picture>("cut", kSide, kSide, pixels);
    pixels.front() = pixels.back() = 0x01000000;  // nearly invisible, but now no side can be left out
    auto whole = std::make_shared<Picture>("whole", kSide, kSide, pixels);
    for (const Matrix& place :
         {Matrix::Of({10, 20}), Matrix::Of({90, 20}, 0, {-1.3f, 2.1f}), Matrix::Of({10, 10}, 0, {0.4f, 0.2f}),
          Matrix::Of({40, 30}, 33), Matrix::Of({50, 50}, 180, {0.3f, 0.3f}),
          Matrix::Of({50, 9}, 70, {1.7f, 0.8f})}) {
        const auto draw = [&](const PictureRef& picture) {
            return DrawPicture(100, 100, [&](Painter& painter) {
                painter.Rectangle({0, 0, 100, 100}, kBlue);
                painter.Place(place);
                painter.Image(picture, {0, 0, kSide, kSide});
            });
        };
        const PictureRef expected = draw(whole), drawn = draw(cut);
        EXPECT_GT(CountOf(drawn, 0x00FF00), 0);
        int most = 0;
        for (size_t i = 0; i < drawn->Pixels().size(); ++i)
            for (int shift = 0; shift < 24; shift += 8)
                most = std::max(most, std::abs(static_cast<int>(drawn->Pixels()[i] >> shift & 255) -
                                               static_cast<int>(expected->Pixels()[i] >> shift & 255)));
        EXPECT_LE(most, 3);
    }
}

TEST(Painter, GreyTakesColoursOutOfShapesAndPictures) {
    auto red = std::make_shared<Picture>("red", 1, 1, std::vector<Picture::Pixel>{0xFFFF0000});
    PictureRef drawn = DrawPicture(20, 10, [&](Painter& painter) {
        painter.Grey(1);
        painter.Rectangle({0, 0, 10, 10}, kRed);
        painter.Image(red, {10, 0, 10, 10});
    });
    for (int x : {5, 15}) {
        uint32_t color = At(drawn, x, 5);
        EXPECT_GT(color & 255, 0u);
        EXPECT_NEAR(color >> 16, color & 255, 1);
    }
}

TEST(Text, IsMeasuredAsItIsDrawn) {
    TextStyle style{.size = 40, .color = kRed, .horizontalAlign = TextStyle::HorizontalAlign::Left};
    float word = MeasureText("Heroes", style).x;
    EXPECT_GT(word, 100);
    EXPECT_NEAR(MeasureText("Heroes", {.size = 20}).x, word / 2, 0.5f);
    EXPECT_EQ(MeasureText("Heroes\nHeroes", style), Vector2(word, 2 * MeasureText("Heroes", style).y));
    EXPECT_EQ(MeasureText("Heroes Heroes", style, word), MeasureText("Heroes\nHeroes", style));
    EXPECT_EQ(MeasureText("", style), Vector2(0, 0));

    auto drawn = DrawPicture(300, 60, [&](Painter& painter) {
        painter.Text("Heroes", {0, 0, 300, 60}, style);
    });
    int right = 0;
    for (int x = 0; x < 300; ++x)
        for (int y = 0; y < 60; ++y)
            if (At(drawn, x, y)) right = x;
    EXPECT_NEAR(right, word, 4);
}

TEST(Text, ShrinksRatherThanCutAWord) {
    auto rows = [](float smallest) {  // how many rows of pixels have letters
        PictureRef drawn = DrawPicture(100, 100, [&](Painter& painter) {
            painter.Text("Challenger", {0, 0, 100, 100}, {.size = 40, .smallest = smallest});
        });
        int count = 0;
        for (int y = 0; y < 100; ++y)
            for (int x = 0; x < 100; ++x)
                if (At(drawn, x, y)) {
                    ++count;
                    break;
                }
        return count;
    };
    EXPECT_GT(rows(0), 45);
    EXPECT_LT(rows(10), 25);
}

TEST(Text, StandsOnItsLineWhateverItsAccents) {
    const auto lowest = [](std::string_view text, float size) {
        const PictureRef drawn = DrawPicture(200, 100, [&](Painter& painter) {
            painter.Text(text, {0, 0, 200, 100}, {.size = size, .bold = true});
        });
        for (int y = 0;; ++y)
            for (int x = 0; x < 200; ++x)
                if (At(drawn, x, y) > 0x808080) return y;
    };
    for (const float size : {36.f, 60.f})
        for (const char* text : {"Ä", "Ế", "Ẩ"}) EXPECT_EQ(lowest(text, size), lowest("E", size)) << text;
}

TEST(Text, ANameWithoutBlanksKeepsToOneLine) {
    const auto rows = [](std::string_view text, float height) {  // how many rows of pixels the text spans
        const PictureRef drawn = DrawPicture(200, 100, [&](Painter& painter) {
            painter.Text(text, {0, 0, 200, height}, {.size = 40, .smallest = 20});
        });
        int low = 100, high = 0;
        for (int y = 0; y < 100; ++y)
            for (int x = 0; x < 200; ++x)
                if (At(drawn, x, y)) low = std::min(low, y), high = y;
        return high - low;
    };
    EXPECT_LT(rows("ゴブリンの王", 100), 40) << "one letter would stand alone";
    EXPECT_LT(rows("ゴブリンの王さま", 60), 30) << "both lines would be small";
    EXPECT_GT(rows("ゴブリンの王はとても強い", 100), 60) << "a sentence has lines";
}

TEST(Text, MarkupIsUnderstoodOrLeftAsItStands) {
    auto width = [](std::string_view text) { return MeasureText(text, {}).x; };
    EXPECT_EQ(width("<color=#ff0000>Ares</color>"), width("Ares"));
    EXPECT_GT(width("<b>Ares</b>"), width("Ares"));
    EXPECT_EQ(width("</color></b>Ares<color=red><b>"), width("Ares"));
    for (const char* odd : {"<", ">", "<color=", "<color=#12>", "<color=#zzzzzz>", "a < b > c", "<b", "<<b>>",
                            "\xff\xfe<\xc3", "\xF0\x9F\x98\x80 \xF4\x8F\xBF\xBF", "{0}</"})
        EXPECT_GT(width(odd), 0) << odd;

    auto drawn = DrawPicture(200, 50, [&](Painter& painter) {
        painter.Text("<color=#ff0000>II</color>II", {0, 0, 200, 50}, {.size = 40, .color = kGreen});
    });
    EXPECT_GT(CountOf(drawn, 0xFF0000), 50);
    EXPECT_NEAR(CountOf(drawn, 0x00FF00), CountOf(drawn, 0xFF0000), 30);
}

TEST(Text, EveryLanguageOfTheGameHasItsLetters) {
    const char* const texts[] = {"Chào mừng", "Добро", "Ελληνικά", "ığüşöç",   "مرحبا",
                                 "ยินดี",       "欢迎",  "歡迎",     "ようこそ", "환영"};
    // All characters that no font has are drawn as the same box.
    auto draw = [](std::string_view text) {
        return DrawPicture(300, 60,
                           [&](Painter& painter) {
                               painter.Text(text, {0, 0, 300, 60}, {.size = 40});
                           })
            ->Pixels();
    };
    auto box = draw("\U00050000");
    for (const char* text : texts) {
        EXPECT_NE(draw(text), box) << text;
        EXPECT_GT(MeasureText(text, {}).x, 40) << text;
    }
    EXPECT_NE(draw("🙏"), box);
    EXPECT_EQ(draw("🙏🏿1️⃣"), draw("🙏1"));
    // Thai letters carry several marks, but piles of marks end before they reach the next line.
    EXPECT_NE(draw("ที่"), draw("ที"));
    const std::string accents = "\u0301\u0301\u0301\u0301";
    EXPECT_EQ(draw("a" + accents + accents + "b"), draw("a" + accents + "b"));
    // Chinese lines break between any two characters, and Arabic letters join.
    EXPECT_GT(MeasureText("欢迎来到游戏", {}, 110).y, MeasureText("欢", {}).y);
    EXPECT_LT(MeasureText("ببب", {}).x, 3 * MeasureText("ب", {}).x);
    // Numbers read the same after Arabic text.
    for (const std::string number : {"22-8", "+3%"})
        EXPECT_EQ(TextLayout::Of("ب " + number, false, 0).pieces.front().run.text, number);
}

TEST(Text, LinesEndWhereReadersPause) {
    const struct {
        const char *language, *text, *lines;
        float width;
    } cases[] = {
        {"English", "Raise heroes to the next level ×3", "Raise heroes to the|next level ×3", 15},
        {"Thai", "ของขวัญกิลด์", "ของขวัญ|กิลด์", 5},
        {"Japanese", "英雄を召喚するために必要です", "英雄を召喚する|ために必要です", 8},
        {"Korean", "영웅 소환에서 에픽 영웅 확정", "영웅 소환에서 에픽|영웅 확정", 9.2f},
    };
    for (const auto& one : cases) {
        Language::Choose(one.language);
        std::string lines;
        int line = 0;
        for (const auto& piece : TextLayout::Of(one.text, false, one.width).pieces) {
            if (piece.line != line) lines += '|';
            line = piece.line;
            lines += piece.run.text;
        }
        EXPECT_EQ(lines, one.lines);
    }
    Language::Choose("English");
}

TEST(Text, TitlesHaveLettersOfTheirOwnOrNone) {
    const auto fonts = [](std::string_view text, bool isTitle) {
        std::set<int> all;
        for (const auto& piece : TextLayout::Of(text, true, 0, isTitle).pieces) all.insert(piece.run.font);
        return all;
    };
    EXPECT_NE(fonts("Stage 3-12", true), fonts("Stage 3-12", false));
    EXPECT_EQ(fonts("Этап 3-12", true), fonts("Этап 3-12", false)) << "not two fonts side by side";
    Language::Choose("Korean");
    EXPECT_NE(fonts("스테이지 3-12", true), fonts("스테이지 3-12", false));
    Language::Choose("English");
}

TEST(Pictures, GoThroughPngAndBack) {
    std::vector<Picture::Pixel> pixels{0xFF102030, 0x80400010, 0, 0xFFFFFFFF};
    Picture picture("small", 2, 2, pixels);
    std::vector<std::byte> file = Pictures::ToPng(picture);
    PictureRef read = Pictures::Decode("small", file);
    ASSERT_TRUE(read);
    EXPECT_EQ(read->Pixels(), pixels);

    for (size_t length : {0, 7, 20, 40})
        EXPECT_FALSE(Pictures::Decode("cut", std::span(file).first(length))) << length;
    file[16] = std::byte{0x7F};  // claims to be 2^31 pixels wide
    EXPECT_FALSE(Pictures::Decode("huge", file));
}

TEST(Pictures, UnusedPicturesAreUnloaded) {
    Loop::Reset();
    const PictureRef shown = Pictures::Find("Icons/back");
    const std::weak_ptr unseen = Pictures::Find("Icons/next");
    const auto pass = [](int seconds) {
        Loop::Frame(seconds);
        Pictures::Find("Icons/close");
    };
    pass(200);
    EXPECT_FALSE(unseen.expired());
    pass(200);
    EXPECT_TRUE(unseen.expired());
    EXPECT_EQ(Pictures::Find("Icons/back"), shown);
    Loop::Reset();
}

TEST(Pictures, HullsLeaveHollowsOpen) {
    // Two horns on a bar.
    constexpr int kSide = 100;
    const auto isHorned = [](int x, int y) {
        return x >= 10 && x < 90 && y >= 10 && y < 90 && (y >= 70 || x < 20 || x >= 80);
    };
    std::vector<Picture::Pixel> pixels(kSide * kSide);
    for (int y = 0; y < kSide; ++y)
        for (int x = 0; x < kSide; ++x) pixels[y * kSide + x] = isHorned(x, y) ? 0xFFFFFFFF : 0;
    const Picture horns("horns", kSide, kSide, pixels);
    const PictureRef drawn = DrawPicture(kSide, kSide, [&](Painter& painter) {
        painter.Place(Matrix::Of({0, kSide}, 0, {1, -1}));
        for (const Hull& hull : horns.Hulls()) painter.Polygon(hull, {});
    });
    int missing = 0, tooMuch = 0;
    for (size_t i = 0; i < pixels.size(); ++i) {
        const bool is = (drawn->Pixels()[i] & 255) > 127;
        missing += pixels[i] && !is, tooMuch += is && !pixels[i];
    }
    EXPECT_LT(missing, 20);
    EXPECT_LT(tooMuch, 400) << "of the 3,600 between them";
}

TEST(Pictures, AMissingOneIsDrawnAsATileWithItsName) {
    PictureRef missing = Pictures::Find("no/such picture");
    EXPECT_TRUE(missing->IsMissing());
    EXPECT_TRUE(Pictures::Find("../../README")->IsMissing());
    auto drawn = DrawPicture(200, 200, [&](Painter& painter) { painter.Image(missing, {0, 0, 200, 200}); });
    EXPECT_GT(CountOf(drawn, 0xFFFFFF), 100);  // letters
    EXPECT_EQ(CountOf(drawn, At(drawn, 100, 20)) > 20000, true);
}

}  // namespace
}  // namespace talvenor
