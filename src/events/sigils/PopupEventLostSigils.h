#pragma once

#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class Label;
class UISigilChallenger;
class UISigilExchange;
struct ConfigExchangeItemRecord;

/// The event of the lost sigils: a few battles a day bring some home, and here they are traded in.
class PopupEventLostSigils : public UIDialog {
public:
    Ref<SceneObject> pnlSigils;  // how many the player has, by race
    Ref<Label> txtEventTime, txtChallengeTime;
    Ref<Button> btnChallenge;
    Ref<SceneObject> imgNotice;  // nobody was fought today
    Ref<SceneObject> content;    // what sigils are traded for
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
