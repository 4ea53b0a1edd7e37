#pragma once

#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

class CountTimerComp;
class Label;
class UIItemExchange;
struct ConfigExchangeItemRecord;

/// What clans' warriors get for their prestige. Each month all can be had anew.
class PopupClanWarExchangeItem : public UIDialog {
public:
    Ref<Label> txtItem;  // the prestige that the player has
    Ref<CountTimerComp> txtChallengeTime;
    Ref<SceneObject> content;
    Ref<UIItemExchange> uiItemExchange;

    void Shown() override;

private:
    void Setup();
    void Exchange(const ConfigExchangeItemRecord& offer, int amount);

    Claim claim_{this};
};

}  // namespace talvenor
