#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class CountTimerComp;
class Image;
class ItemGrid;
class Label;
struct GiftPack;

/// What members get for their check-in when this many of them have checked in.
class UIClanCheckInComp : public Component {
public:
    Ref<Image> imgBackground;
    Ref<Label> txtCheckIn;
    Ref<ItemGrid> itemGrid;

    void LoadData(int checkedIn, const GiftPack& reward, bool isReached);
};

/// The steps of the day's reward; the highest that was reached is paid out after midnight.
class PopupClanCheckIn : public UIDialog {
public:
    Ref<Label> txtNum;
    Ref<SceneObject> pnlCheckIns, pnlNoReward, pnlReward;
    Ref<ItemGrid> itemGrid;
    Ref<CountTimerComp> receiveInTimer;

    void Shown() override;

private:
    void Setup();
};

}  // namespace talvenor
