#include <gtest/gtest.h>

#include "model/config/ConfigClan.h"
#include "model/social/ClanTypes.h"
#include "social/clan/PopupClanSettings.h"
#include "social/clan/UIClanMainPage.h"

namespace talvenor {

TEST(ClanScreens, TheWarsCountdownKnowsTheWeek) {
    using enum ClanWarPhase;
    const auto at = [](int day, int hour = 12, int minute = 0) {
        return DateTime::Of(2024, 5, day, hour, minute);  // the 5th is a Sunday
    };
    struct {
        DateTime now;
        ClanWarPhase phase;
        bool hasJoined;
        const char* term;
        DateTime until;
    } cases[] = {
        {at(1), BATTLE, true, "UI_WAR_END_IN", at(2, 0)},
        {at(2), PREPARE, true, "UI_PREPARATION_END_IN", at(3, 0)},
        {at(6), WAITING_PERIOD, true, "UI_WAITING_FOR", at(7, 0)},
        {at(6), WAITING_PERIOD, false, "UI_WAITING_FOR", at(7, 0)},
        {at(1), BATTLE, false, "UI_WAITING_FOR", at(7, 0)},  // the next Tuesday
        {at(5), BATTLE, false, "UI_WAITING_FOR", at(7, 0)},
        {at(3, 0, 2), BATTLE, true, "UI_CLAN_WAR_WAITING_FOR_FIVE_MINUTES", at(3, 0, 6)},
        {at(3, 0, 5), BATTLE, true, "UI_WAR_END_IN", at(4, 0)},
    };
    for (const auto& c : cases) {
        const auto countdown = UIClanMainPage::CountdownAt(c.now, c.phase, c.hasJoined);
        EXPECT_EQ(countdown.term, c.term) << c.now.ToText();
        EXPECT_EQ(countdown.until, c.until) << c.now.ToText();
    }
}

TEST(ClanScreens, SettingsGoRound) {
    struct {
        int level, step, then;
    } levels[] = {{10, -1, 100}, {100, 1, 10}, {98, 5, 10}, {50, 9, 55}, {1, 5, 100}};
    for (const auto& c : levels) EXPECT_EQ(PopupClanSettings::StepLevel(c.level, c.step), c.then);
    using enum ClanVerificationType;
    EXPECT_EQ(PopupClanSettings::StepType(INVITE_ONLY, 1), OPEN);
    EXPECT_EQ(PopupClanSettings::StepType(OPEN, -1), INVITE_ONLY);
}

}  // namespace talvenor
