#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

enum class BattleResult : int;
enum class GameMode : int;
class TextInput;

/// Asks players who are doing well whether they like the game. If not, they can write what is wrong with it.
class PopupRateGame : public UIDialog {
public:
    bool enableRateGame = true;
    Ref<SceneObject> askPopup, ratePopup, feedbackPopup;
    Ref<TextInput> feedbackIpt;

    /// Opens the dialog after some victories.
    static void AskAfterBattle(GameMode mode, BattleResult result);
    /// Returns whether the player may be asked now.
    static bool CanOpenPopupRate();
    static void ResetPlayerprefs();
    /// Returns the days since a moment, which is given as days since the year 1.
    static float DaysFromLastTimeShown(float days);

    void OnOpenRatePopup();
    void OnOpenReportPopup();
    void OnUserRate();
    void OnUserRemind();
    void OnUserDecline();
    void OnSubmitFeedback();
    void OnCancelFeedback() { CloseDialog(); }

    void OnCreated() override;
    void Shown() override;

private:
    static inline bool isEnabled_ = true;
};

}  // namespace talvenor
