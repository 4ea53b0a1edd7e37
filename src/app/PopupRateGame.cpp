#include "app/PopupRateGame.h"

#include <algorithm>
#include <array>
#include <string>

#include "data/Me.h"
#include "engine/Window.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/io/Preferences.h"
#include "engine/io/Settings.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/TextInput.h"
#include "foundation/PlayerPrefKeys.h"
#include "foundation/Version.h"
#include "model/battle/BattleResult.h"
#include "model/battle/GameMode.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigQuest.h"
#include "model/config/GameConfigManager.h"
#include "model/modes/Quest.h"
#include "model/modes/QuestActionID.h"
#include "model/modes/QuestLineModel.h"
#include "platform/GameAnalytic.h"
#include "platform/UserReporting.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupRateGame, Extends<UIDialog>(), MEMBERS(enableRateGame, askPopup),
         Operation<&Self::OnOpenRatePopup>().Button().In("askPopup").Caption("UI_I_LIKE_IT"),
         Operation<&Self::OnOpenReportPopup>().Button().In("askPopup").Caption("UI_COULD_BE_BETTER"),
         MEMBERS(ratePopup), Operation<&Self::OnUserRate>().Button().In("ratePopup").Caption("UI_RATE_NOW"),
         Operation<&Self::OnUserRemind>().Button().In("ratePopup").Caption("UI_RATE_LATER"),
         Operation<&Self::OnUserDecline>().Button().In("ratePopup").Caption("UI_RATE_NO"),
         MEMBERS(feedbackPopup), Member<&Self::feedbackIpt>().In("feedbackPopup").Caption("UI_YOUR_WORDS"),
         Operation<&Self::OnSubmitFeedback>().Button().In("feedbackPopup").Caption("UI_SEND"),
         Operation<&Self::OnCancelFeedback>().Button().In("feedbackPopup").Caption("UI_CANCEL"));

namespace {

using Keys = PlayerPrefKeys;

constexpr std::array kStagesToCheck{501, 901, 1301, 1701};  // the first stages of some chapters
constexpr std::array kArenaWins{15, 30, 45, 60};
constexpr int kMaxRemindings = 3;
constexpr float kWaitingDays = 3;

int ArenaWins() {
    const auto& line = Me().Data.KeyActivity.progress;
    if (!line) return 0;
    for (const auto& quest : line->quests) {
        const ConfigQuestRecord* record = GameConfigManager::ConfigQuest->GetConfigById(quest->Id());
        if (record && record->AchievementID == AchievementID::WinArena) return quest->Done();
    }
    return 0;
}

bool IsMilestone(GameMode mode) {
    const int next = GameConfigManager::configCampaignChapter->GetStageToFight(Me().Statistic.Stage);
    if (mode == GameMode::CAMPAIGN) return std::ranges::count(kStagesToCheck, next);
    return mode == GameMode::ARENA && std::ranges::count(kArenaWins, ArenaWins());
}

}  // namespace

void PopupRateGame::AskAfterBattle(GameMode mode, BattleResult result) {
    constexpr int kSecondStage = 102;  // a new player on this device
    if (Me().Statistic.Stage == kSecondStage) ResetPlayerprefs();
    if (result == BattleResult::WIN && CanOpenPopupRate() && IsMilestone(mode))
        OpenDialog(UIDialogName::PopupRateGame);
}

bool PopupRateGame::CanOpenPopupRate() {
    if (Preferences::GetText(Keys::RateGame_Version) != kVersion) {
        Preferences::SetText(Keys::RateGame_Version, kVersion);
        Preferences::SetInt(Keys::RateGame_CancelTime, 0);
        Preferences::SetFloat(Keys::RateGame_NotRateDays, 0);
    }
    const float days = DaysFromLastTimeShown(Preferences::GetFloat(Keys::RateGame_NotRateDays));
    const bool isTooSoon = Preferences::GetInt(Keys::RateGame_Shown) == 1 && days < kWaitingDays;
    return isEnabled_ && !isTooSoon && Preferences::GetInt(Keys::RateGame_CancelTime) <= kMaxRemindings &&
           Preferences::GetInt(Keys::RateGame_Rated) == 0 &&
           Preferences::GetInt(Keys::RateGame_Declined) == 0;
}

void PopupRateGame::ResetPlayerprefs() {
    for (std::string_view key :
         {Keys::RateGame_Shown, Keys::RateGame_Rated, Keys::RateGame_CancelTime, Keys::RateGame_Declined})
        Preferences::SetInt(key, 0);
}

static float DaysNow() {
    constexpr double kSecondsADay = 86400;
    return static_cast<float>((Clock::UtcNow() - DateTime()).TotalSeconds() / kSecondsADay);
}

float PopupRateGame::DaysFromLastTimeShown(float days) { return DaysNow() - days; }

void PopupRateGame::OnCreated() {
    UIDialog::OnCreated();
    isEnabled_ = enableRateGame;
}

void PopupRateGame::Shown() {
    askPopup->SetActive(true);
    ratePopup->SetActive(false);
    feedbackPopup->SetActive(false);
    feedbackIpt->SetText("");
    if (!useMockupData) Preferences::SetInt(Keys::RateGame_Shown, 1);
}

static void AskAgainLater() {
    GameAnalytic::RateGameInteraction("Remind");
    Preferences::SetInt(Keys::RateGame_CancelTime, Preferences::GetInt(Keys::RateGame_CancelTime) + 1);
    Preferences::SetFloat(Keys::RateGame_NotRateDays, DaysNow());
}

/// Asks for a rating in the store.
void PopupRateGame::OnOpenRatePopup() {
    if (!useMockupData && Settings::Get("linkStore").empty()) {  // there is no page to rate it on
        ShowFloatingText("UI_THANKS", FloatingType::OK);
        return OnUserRate();
    }
    askPopup->SetActive(false);
    ratePopup->SetActive(true);
}

void PopupRateGame::OnOpenReportPopup() {
    askPopup->SetActive(false);
    feedbackPopup->SetActive(true);
    AskAgainLater();
    LogInfo("Open Report Popup");
}

void PopupRateGame::OnUserRate() {
    GameAnalytic::RateGameInteraction("Rate");
    Preferences::SetInt(Keys::RateGame_Rated, 1);
    if (const std::string page = Settings::Get("linkStore"); !page.empty()) Window::OpenWebPage(page);
    CloseDialog();
}

void PopupRateGame::OnUserRemind() {
    AskAgainLater();
    CloseDialog();
}

void PopupRateGame::OnUserDecline() {
    GameAnalytic::RateGameInteraction("Decline");
    Preferences::SetInt(Keys::RateGame_Declined, 1);
    CloseDialog();
}

void PopupRateGame::OnSubmitFeedback() {
    if (feedbackIpt->GetText().empty()) return ShowFloatingText("UI_PLEASE_INPUT_SUMMARY");
    UserReporting::Report(feedbackIpt->GetText(), "Unknown." + std::string(kVersion));
    ShowFloatingText("UI_THANKS", FloatingType::OK);
    CloseDialog();
}

}  // namespace talvenor
