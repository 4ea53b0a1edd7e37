#include "OwnItemsTest.h"
#include "pvp/PopupHallOfFame.h"

namespace talvenor::backend {

struct HallOfFameTest : OwnItemsTest {};

TEST_F(HallOfFameTest, ShowsWhoLeadsNow) {
    Change([](StoredPlayer& player) { player.statistics["stage"] = 3015; });
    const auto& dialog = Open<PopupHallOfFame>(UIDialogName::PopupHallOfFame);
    const auto& campaign = *dialog.content->Child(0)->Get<UIHallOfFameComp>();
    EXPECT_TRUE(Wait([&] { return campaign.txt_progress->GetText().ends_with("30-15"); }));
}

}  // namespace talvenor::backend
