#include "OwnItemsTest.h"
#include "model/modes/TrailAscensionInfo.h"
#include "modes/trail/PopupTrailAscension.h"
#include "modes/trail/UITrailAscensionFloorComp.h"

namespace talvenor::backend {

struct TrailScreenTest : OwnItemsTest {};

TEST_F(TrailScreenTest, TheNextFloorOpensAsSoonAsAFriendHasWon) {
    const auto& trail = Open<PopupTrailAscension>(UIDialogName::PopupTrailAscension);
    Change([](StoredPlayer& player) {
        player.Edit<TrailAscensionInfo>([](auto& info) { info.currentFloorUnlocked = 2; });
    });
    const auto floors = trail.floorContent->GetAllInChildren<UITrailAscensionFloorComp>();
    EXPECT_TRUE(std::ranges::any_of(floors, [](const auto& floor) {
        return floor->Floor() == 2 && floor->btnChallenge->Owner().IsActive();
    }));
}

}  // namespace talvenor::backend
