#pragma once

#include "social/bosses/BossPage.h"

namespace talvenor {

class EventBossLogs;
enum class GameMode : int;
struct EventBoss;

/// The boss of an event, who can be challenged a few times each day.
class EventBossPage : public BossPage {
public:
    Ref<EventBossLogs> pnlLog;

    void OnClickedChallengeBoss() override;
    void OnClickedLog();
    void OnClickedEvent();

    void Init() override;
    void Shown() override;
    void OnEscapePress() override;

protected:
    /// OnClickedEvent opens the dialog `event` with `parameter`.
    EventBossPage(GameMode mode, UIDialogName event, std::any parameter = {});

    struct Attempts {
        int left = 0, all = 0;
    };
    virtual Attempts AttemptsToday() const = 0;
    virtual void ShowAttempts();
    bool IsOver() const;  // nothing drops any more

    const EventBoss& boss_;

private:
    const UIDialogName event_;
    const std::any parameter_;
};

}  // namespace talvenor
