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

TEST(HUDText, LivesAsLongInTheBattleHoweverFastThatIsWatched) {
    Battle battle({Dummy()}, {Dummy()});
    const Ref<SceneObject> camera = SceneObject::Create("Camera");
    camera->Add<Camera>();
    camera->transform.SetPosition({0, 3, -9});
    HUDTextManager& texts = SceneObject::Create("Texts")->Add<HUDTextManager>();
    const auto isSeen = [&] {
        const PictureRef picture = DrawPicture(
            270, 480, [&](Painter& painter) { texts.Draw(painter, nullptr); }, 0.25f);
        return std::ranges::any_of(picture->Pixels(),
                                   [](Picture::Pixel pixel) { return (pixel & 0xffffff) != 0; });
    };
    EXPECT_FALSE(isSeen());
    for (const bool isFast : {false, true}) {
        Timer::SetTimeUpdate(isFast ? 120 : 60);
        texts.SpawnHUDText(HUDTextType::NORMAL_DAMAGE, "123", Vector3(0));
        EXPECT_TRUE(isSeen());
        battle.Run(0.6f);
        EXPECT_EQ(isSeen(), !isFast);
        battle.Run(0.4f);
        EXPECT_FALSE(isSeen());
    }
    Timer::SetTimeUpdate(60);
}

}  // namespace talvenor
