#include "data/Me.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "foundation/UtcTime.h"
#include "model/config/GameConfigManager.h"
#include "support/EngineTest.h"
#include "ui/widgets/PlayerRow.h"

namespace talvenor {

TEST_F(EngineTest, ARowTellsWhatIsKnownAboutAPlayer) {
    GameConfigManager::LoadAll();
    const Ref<SceneObject> screen = SceneObject::Create("screen");
    screen->Add<Canvas>();
    PlayerRow& row =
        *SceneObject::Copy(Resources::Load<SceneObject>("Widgets/UIFriendComp"), screen)->Get<PlayerRow>();
    const auto seen = [](const Ref<Label>& label) {
        return label->Owner().IsActive() ? std::string(label->GetText()) : "-";
    };
    const int now = static_cast<int>(UtcTime::CurrentShiftSeconds());
    const struct {
        PublicPlayer player;
        const char *name, *stage, *status;
    } cases[] = {{{.id = "a", .name = "Ann", .stage = 305, .status = 0}, "Ann", "3-5", "Online"},
                 {{.id = "b", .status = now - 2 * 3600}, "New Player", "-", "2h ago"},
                 {{.id = "bot", .name = "x"}, "Mystery Player", "-", "-"}};
    for (const auto& each : cases) {
        row.Show(each.player);
        EXPECT_EQ(seen(row.TextDisplayName), each.name);
        EXPECT_EQ(seen(row.TextCampaignChapter), each.stage) << each.name;
        EXPECT_EQ(seen(row.TextStatus), each.status) << each.name;
    }
}

}  // namespace talvenor
