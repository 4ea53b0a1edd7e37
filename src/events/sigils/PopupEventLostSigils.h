#pragma once

#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class Label;
class UISigilChallenger;
class UISigilExchange;
struct ConfigExchangeItemRecord;

/// The event of the lost sigils. The player wins sigils in a few battles a day, and trades them here.
class PopupEventLostSigils : public UIDialog {
public:
    Ref<SceneObject> pnlSigils;  // how many the player has, by race
    Ref<Label> txtEventTime, txtChallengeTime;
    Ref<Button> btnChallenge;
    Ref<SceneObject> imgNotice;  // the red dot on btnChallenge
    Ref<SceneObject> content;    // the rewards for sigils
    Ref<UISigilExchange> uiSigilExchange;

    void OnClickedChallenge();

    void Init() override;
    void Shown() override;

private:
    void Setup();
    void ShowOffers();
    void TimerCountDown();
    void Exchange(const ConfigExchangeItemRecord& offer, int amount);

    Ref<UISigilChallenger> uISigilChallenger_;
    Claim claim_{this};
};

}  // namespace talvenor
