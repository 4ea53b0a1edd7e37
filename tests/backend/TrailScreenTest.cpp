#include "OwnItemsTest.h"
#include "engine/ui/Toggle.h"
#include "items/ItemDetailsComp.h"
#include "model/modes/TrailAscensionInfo.h"
#include "modes/trail/PopupTrailAscension.h"
#include "modes/trail/UIPlayerHelpItemComp.h"
#include "modes/trail/UITrailAscensionBoard.h"
#include "modes/trail/UITrailAscensionFloorComp.h"
#include "modes/trail/UITrailAscensionHelpComp.h"
#include "modes/trail/UITrailAscensionRewardComp.h"
#include "social/UILeaderboardComp.h"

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

TEST_F(TrailScreenTest, AWithdrawnCallDisappearsFromTheOpenList) {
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

TEST_F(TrailScreenTest, RequestsAndHelpAreToldApart) {
    Change([](StoredPlayer& player) {
        player.Edit<TrailAscensionInfo>([](auto& info) {
            const auto by = [](const char* name) {
                return std::make_shared<TrailAscensionPlayerHelpInfo>(
                    TrailAscensionPlayerHelpInfo{.displayName = name, .floorToHelp = 4});
            };
            info.listHelpRequest = {by("Ann")};
            info.listHelpReceived = {by("Bob"), by("Cid")};
            info.listHelpGiven = {by("Dan")};
        });
    });
    auto& trail = Open<PopupTrailAscension>(UIDialogName::PopupTrailAscension);
    EXPECT_TRUE(trail.notiHelp->IsActive());
    trail.OnClickedShowHelpPopup();
    const UITrailAscensionHelpComp& help = *trail.uiHelp;
    const struct {
        Ref<Toggle> tab;
        const char *title, *names;
    } lists[] = {{help.toggleRequests, "UI_HELP_REQUEST", "Ann "},
                 {help.toggleReceived, "UI_HELP_RECEIVED", "Bob Cid "},
                 {help.toggleGiven, "UI_HELP_GIVEN", "Dan "}};
    for (const auto& list : lists) {
        list.tab->SetOn(true);
        Loop::Run(0.1);
        std::string names;
        for (const auto& row : help.helpContent->GetAllInChildren<UIPlayerHelpItemComp>()) {
            names += std::string(row->TextDisplayName->GetText()) + " ";
            EXPECT_EQ(row->btnHelp->Owner().IsActive(), list.tab == help.toggleRequests);
            EXPECT_EQ(row->txtFloorRequest->GetText(), "Floor 4");
        }
        EXPECT_EQ(names, list.names);
        EXPECT_EQ(help.txtTitle->GetText(), Translate(list.title));
    }
}

TEST_F(TrailScreenTest, TheListOfRewardsLeadsToTheirFloors) {
    Change([](StoredPlayer& player) {
        player.Edit<TrailAscensionInfo>([](auto& info) {
            info.currentFloorUnlocked = 3;
            info.listRewardsUnlocked = {{1, {0, 1}}, {2, {0}}};
            info.listRewardsClaimed = {{1, {0}}};
        });
    });
    auto& trail = Open<PopupTrailAscension>(UIDialogName::PopupTrailAscension);
    trail.OnClickReward();
    UITrailAscensionRewardComp& list = *trail.uiListReward;
    EXPECT_TRUE(list.pnlFloorReward->IsActive());
    const auto floors = list.floorRewardContent->GetAllInChildren<AscensionFloorRewardComp>();
    ASSERT_EQ(floors.size(), static_cast<size_t>(TrailAscensionInfo::kTop));
    for (size_t i = 0; i < 4; ++i) {
        EXPECT_EQ(floors[i]->txtFloor->GetText(), "Floor " + std::to_string(i + 1));
        const auto chests = floors[i]->rewardContent->GetAllInChildren<ItemDetailsComp>();
        for (size_t chest = 0; chest < chests.size(); ++chest)
            EXPECT_EQ(chests[chest]->isSelected(), i == 0 && chest == 0) << i << " " << chest;
    }
    floors[3]->btnProcess->Click();
    EXPECT_TRUE(list.Owner().IsActive()) << "that floor is too far away";
    floors[2]->btnProcess->Click();
    EXPECT_FALSE(list.Owner().IsActive());

    trail.OnClickedLeaderboard();
    ASSERT_TRUE(Wait([&] { return trail.pnlLeaderboard->Owner().IsActive(); }));
    EXPECT_EQ(trail.pnlLeaderboard->leaderboardMe->txt_progress->GetText(), "3") << "chests earned";
}

}  // namespace talvenor::backend
