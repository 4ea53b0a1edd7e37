#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Button;
class Label;
class Message;

/// What the player sees and does around a battle: the time that is left, double speed, and a pause with the
/// way out.
class BattleScreen : public Component {
public:
    Ref<Label> txtCountdown;
    Ref<Button> btnPause, btnX2;
    Ref<SceneObject> btnX2_fx;  // shows while double speed is on
    Ref<SceneObject> pnlPaused;

    void OnClickedPause();
    void OnClickedContinue();
    void OnClickedSpeedX2();
    void OnClickedExit();

    void OnCreated() override;
    void OnEnabled() override { OnPreparePhase(); }
    void OnDestroyed() override;

private:
    void OnPreparePhase();
    void OnBattlePhase();
    void OnEndBattle();
    void OnFocusChanged(bool hasFocus);
    void OnCooldown(const Message& message);
    void SetTimeCooldown(int seconds);
    void SetPaused(bool isPaused);
    void SetSpeed(bool x2);
};

}  // namespace talvenor
