#include "OwnItemsTest.h"
#include "model/modes/TrailAscensionInfo.h"
#include "modes/trail/PopupTrailAscension.h"
#include "modes/trail/UIPlayerHelpItemComp.h"
#include "modes/trail/UITrailAscensionFloorComp.h"
#include "modes/trail/UITrailAscensionHelpComp.h"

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

TEST_F(TrailScreenTest, WhoeverCallsNoLongerLeavesTheOpenList) {
    const auto call = [&](bool isCalling) {
        Change([&](StoredPlayer& player) {
            player.Edit<TrailAscensionInfo>([&](auto& info) {
                info.listHelpRequest.clear();
                if (isCalling)
                    info.listHelpRequest.push_back(std::make_shared<TrailAscensionPlayerHelpInfo>());
            });
        });
    };
    call(true);
    auto& trail = Open<PopupTrailAscension>(UIDialogName::PopupTrailAscension);
    trail.OnClickedShowHelpPopup();
    const auto callers = [&] {
        return std::ranges::count_if(trail.uiHelp->helpContent->GetAllInChildren<UIPlayerHelpItemComp>(),
                                     [](const auto& row) { return row->Owner().IsActive(); });
    };
    EXPECT_EQ(callers(), 1);
    call(false);
    EXPECT_EQ(callers(), 0);
}

}  // namespace talvenor::backend
