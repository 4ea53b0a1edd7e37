#include "data/Me.h"
#include "engine/ui/Box.h"
#include "engine/ui/ScrollView.h"
#include "items/PopupReward.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "support/EngineTest.h"
#include "ui/Dialogs.h"

namespace talvenor {

struct PopupRewardTest : EngineTest {};

TEST_F(PopupRewardTest, AHundredHeroesLeaveRoomForTheHint) {
    GameConfigManager::LoadAll();
    Dialogs::Open();
    const auto player = std::make_shared<ClientDataPlayer>("me");
    SetPlayerMe(player);
    const auto summoned = std::make_shared<GiftPack>();
    for (const ConfigHeroRecord* hero : GameConfigManager::configHero->Records())
        summoned->AddItem(hero->GetHeroShardId(), 10);
    UIDialogManager::Instance().ShowDialog(
        UIDialogName::PopupReward, PopupReward::Param{.rewards = summoned, .convertedDuplicated = summoned});
    Loop::Run(1);
    const UIDialog& dialog = *UIDialogManager::Instance().GetTopDialogShowing();
    const auto edges = [&](std::string_view name) {
        return dialog.Owner().FindChild("Card/" + std::string(name))->Get<Box>()->WorldCorners();
    };
    EXPECT_GT(edges("Foot/Hint")[0].y, 0);
    EXPECT_LT(edges("Header/title")[1].y, 1920);
    ScrollView& list = *dialog.Owner().GetInChildren<ScrollView>();
    EXPECT_EQ(list.VerticalPosition(), 1) << "from its top";
    list.SetVerticalPosition(0);
    Loop::Run(0.1);
    EXPECT_GT(edges("Body/Content/pnl_decor_duplicate")[0].y, edges("Foot/Hint")[1].y) << "down to its end";
    SetPlayerMe(nullptr);
}

}  // namespace talvenor
