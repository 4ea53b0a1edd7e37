#include "app/PopupUserBanned.h"
#include "engine/time/Clock.h"
#include "support/EngineTest.h"
#include "ui/Dialogs.h"

namespace talvenor {

struct PopupUserBannedTest : EngineTest {
    PopupUserBannedTest() {
        Clock::SetUtcNow(DateTime::Of(2026, 1, 1));
        Dialogs::Open();
    }
    ~PopupUserBannedTest() override { Clock::SetUtcNow({}); }
};

TEST_F(PopupUserBannedTest, TellsHowLongHoweverTheServiceWritesTheDate) {
    UIDialogManager& dialogs = UIDialogManager::Instance();
    for (const auto& [until, left] : {std::pair("2026-01-03T01:00:00Z", "2d 1h"),
                                      {"2026-01-03T01:00:00", "2d 1h"},
                                      {"9999-12-31T23:59:59", "d "},
                                      {"Indefinite", "restart"}}) {
        dialogs.ShowDialog(UIDialogName::PopupUserBanned, PopupUserBannedParam{"Cheating", until});
        const Ref<UIDialog> dialog = dialogs.GetTopDialogShowing();
        ASSERT_TRUE(dialog);
        const Text told = dynamic_cast<PopupUserBanned&>(*dialog).txtTimeBannedUntil->GetText();
        EXPECT_NE(told.find(left), told.npos) << until << ": " << told;
        dialogs.DestroyDialog(UIDialogName::PopupUserBanned);
    }
}

}  // namespace talvenor
