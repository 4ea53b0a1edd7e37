#include "engine/scene/Templates.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "model/config/GameConfigManager.h"
#include "support/EngineTest.h"
#include "ui/widgets/AvatarSlotComp.h"

namespace talvenor {

TEST(AvatarSlotComp, ShowsWhoItIsAndATapLeadsToTheProfileWhereThatIsWanted) {
    Loop::Reset();
    GameConfigManager::LoadAll();
    const Ref<SceneObject> screen = SceneObject::Create("screen");
    screen->Add<Canvas>();
    AvatarSlotComp& slot = *SceneObject::Copy(Resources::Load<SceneObject>("Widgets/AvatarSlotComp"), screen)
                                ->Get<AvatarSlotComp>();
    slot.Render("somebody", 2, 0, 0, 64, "");
    EXPECT_EQ(slot.TextLevel->GetText(), "64");
    EXPECT_EQ(slot.TextDisplayName->GetText(), "New Player");
    const PictureRef first = slot.ImageAvatar->GetPicture();
    ASSERT_TRUE(first);
    slot.RenderUserAvatar(1);
    EXPECT_EQ(slot.ImageAvatar->GetPicture(), first) << "who never chose one has the first hero's";
    slot.RenderUserAvatar(2);
    EXPECT_NE(slot.ImageAvatar->GetPicture(), first);
    EXPECT_TRUE(slot.ImageFrame->GetPicture()) << "a plain one";

    std::string asked;
    const Subscription profiles =
        AvatarSlotComp::OnShowFriendProfile().Add([&](const Text& player, int server, const Ref<Object>&) {
            asked += player + std::to_string(server);
        });
    slot.OnClicked();
    EXPECT_EQ(asked, "");
    slot.clickToShowProfile = true;
    slot.OnClicked();
    EXPECT_EQ(asked, "somebody2");
    AvatarSlotComp::OnShowFriendProfile().Remove(profiles);
    Loop::Reset();
}

}  // namespace talvenor
