#include "app/PopupRateGame.h"
#include "data/Me.h"
#include "engine/io/Preferences.h"
#include "engine/time/Clock.h"
#include "model/battle/BattleResult.h"
#include "model/battle/GameMode.h"
#include "model/config/GameConfigManager.h"
#include "support/EngineTest.h"
#include "ui/Dialogs.h"
#include "ui/Overlays.h"
#include "ui/UIManager.h"

namespace talvenor {

struct PopupRateGameTest : EngineTest {
    std::shared_ptr<ClientDataPlayer> me = std::make_shared<ClientDataPlayer>("me");

    PopupRateGameTest() {
        Preferences::RemoveAll();
        Clock::SetUtcNow(DateTime::Of(2026, 1, 1));
        SetPlayerMe(me);
        GameConfigManager::LoadAll();
        Dialogs::Open();
        Overlays::Open();
    }
    ~PopupRateGameTest() override {
        SetPlayerMe(nullptr);
        Clock::SetUtcNow({});
        Preferences::RemoveAll();
    }
    /// Ends a battle at `stage`, and returns the dialog if that has opened it.
    PopupRateGame* Asked(int stage, BattleResult result = BattleResult::WIN) {
        me->Statistic.Stage = stage;
        PopupRateGame::AskAfterBattle(GameMode::CAMPAIGN, result);
        Loop::Run(0.3);
        return dynamic_cast<PopupRateGame*>(UIManager::Instance().GetTopDialogShowing().Get());
    }
    static void Wait(int days) { Clock::SetUtcNow(Clock::UtcNow().AddDays(days)); }
};

TEST_F(PopupRateGameTest, AsksAtMilestonesUntilItHasAnAnswer) {
    EXPECT_FALSE(Asked(420)) << "one more to the end of the chapter";
    EXPECT_FALSE(Asked(421, BattleResult::LOSE));
    for (int times = 0; times < 4; ++times) {
        PopupRateGame* dialog = Asked(421);
        ASSERT_TRUE(dialog) << times;
        dialog->OnUserRemind();
        Loop::Run(0.3);
        Wait(2);
        EXPECT_FALSE(Asked(821)) << "too soon";
        Wait(2);
    }
    EXPECT_FALSE(Asked(821)) << "it has been put off too often";

    EXPECT_FALSE(Asked(102)) << "somebody new";
    PopupRateGame* dialog = Asked(821);
    ASSERT_TRUE(dialog);
    dialog->OnUserRate();
    Loop::Run(0.3);
    Wait(100);
    EXPECT_FALSE(Asked(1221));
}

}  // namespace talvenor
