#include <gtest/gtest.h>

#include <algorithm>

#include "battle/hud/HUDTextManager.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Picture.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Timer.h"
#include "support/Battle.h"

namespace talvenor {

using enum HUDTextType;

class HUDText : public testing::Test {
protected:
    HUDText() {
        camera_->Add<Camera>();
        camera_->transform.SetPosition({0, 3, -9});
    }
    std::vector<Picture::Pixel> Seen() {
        const PictureRef picture = DrawPicture(
            270, 480, [&](Painter& painter) { texts.Draw(painter, nullptr); }, 0.25f);
        return {picture->Pixels().begin(), picture->Pixels().end()};
    }
    bool IsSeen() {
        return std::ranges::any_of(Seen(), [](Picture::Pixel pixel) { return (pixel & 0xffffff) != 0; });
    }

    Battle battle{{Dummy()}, {Dummy()}};
    const Ref<SceneObject> camera_ = SceneObject::Create("Camera");
    HUDTextManager& texts = SceneObject::Create("Texts")->Add<HUDTextManager>();
};

TEST_F(HUDText, LivesAsLongInTheBattleHoweverFastThatIsWatched) {
    EXPECT_FALSE(IsSeen());
    for (const bool isFast : {false, true}) {
        Timer::SetTimeUpdate(isFast ? 120 : 60);
        texts.SpawnHUDText(NORMAL_DAMAGE, "123", Vector3(0));
        EXPECT_TRUE(IsSeen());
        battle.Run(0.6f);
        EXPECT_EQ(IsSeen(), !isFast);
        battle.Run(0.4f);
        EXPECT_FALSE(IsSeen());
    }
    Timer::SetTimeUpdate(60);
}

TEST_F(HUDText, HasAColourForEachKindOfDamage) {
    const auto count = [&](DamageType type, auto isColour, bool isCritical = false) {
        texts.DespawnAll();
        texts.SpawnDamaged(type, "888", Vector3(0), isCritical);
        return std::ranges::count_if(Seen(), [&](Picture::Pixel pixel) {
            return isColour(static_cast<int>(pixel >> 16 & 255), static_cast<int>(pixel & 255));
        });
    };
    const auto isWarm = [](int red, int blue) { return red > 200 && red - blue > 25; };
    const auto isViolet = [](int red, int blue) { return blue > 200 && blue - red > 25; };
    EXPECT_GT(count(DamageType::Physical, isWarm), 0);
    EXPECT_EQ(count(DamageType::Physical, isViolet), 0);
    EXPECT_GT(count(DamageType::Magical, isViolet), 0);
    EXPECT_EQ(count(DamageType::Magical, isWarm), 0);
    const auto isGolden = [](int red, int blue) { return red > 200 && red - blue > 150; };
    EXPECT_GT(count(DamageType::Physical, isGolden, true), 0);
    EXPECT_EQ(count(DamageType::Physical, isGolden), 0);
}

TEST_F(HUDText, AddsUpWhatAUnitLosesAndWhatItGetsBack) {
    struct Text {
        HUDTextType type;
        const char* text;
        float x = 0;
    };
    const auto see = [&](std::initializer_list<Text> all) {
        texts.DespawnAll();
        for (const Text& one : all) texts.SpawnHUDText(one.type, one.text, {one.x, 0, 0});
        return Seen();
    };
    EXPECT_EQ(see({{NORMAL_DAMAGE, "100"}, {HEAL, "5"}, {NORMAL_DAMAGE, "23"}, {HEAL, "7"}}),
              see({{NORMAL_DAMAGE, "123"}, {HEAL, "12"}}));
    // A sum looks like its most striking part.
    EXPECT_EQ(see({{CRITICAL_DAMAGE, "9000"}, {NORMAL_DAMAGE, "3000"}}), see({{CRITICAL_DAMAGE, "12000"}}));
    EXPECT_EQ(see({{NORMAL_DAMAGE, "12345"}}), see({{NORMAL_DAMAGE, "12999"}})) << "12K";
    // Damage to different units isn't added up, and neither are words.
    EXPECT_EQ(see({{NORMAL_DAMAGE, "1"}, {NORMAL_DAMAGE, "2", 2}}),
              see({{NORMAL_DAMAGE, "2", 2}, {NORMAL_DAMAGE, "1"}}));
    EXPECT_EQ(see({{STATUS, "1"}, {STATUS, "2"}}), see({{STATUS, "2"}}));
    EXPECT_NE(see({{STATUS, "2"}, {HEAL, "1"}}), see({{HEAL, "1"}})) << "a heal doesn't hide a word";
    const auto size = [&](HUDTextType type) {
        return std::ranges::count_if(see({{type, "5"}}), [](auto pixel) { return (pixel & 0xffffff) != 0; });
    };
    EXPECT_GT(size(HEAL), size(NORMAL_DAMAGE)) << "it has a plus sign";

    // A unit that is hit all the time still gets a new number now and then.
    texts.DespawnAll();
    for (int i = 0; i < 5; ++i) {
        texts.SpawnHUDText(NORMAL_DAMAGE, "1", Vector3(0));
        battle.Run(0.5f);
    }
    texts.SpawnHUDText(NORMAL_DAMAGE, "1", Vector3(0));
    EXPECT_EQ(Seen(), see({{NORMAL_DAMAGE, "2"}}));
}

}  // namespace talvenor
