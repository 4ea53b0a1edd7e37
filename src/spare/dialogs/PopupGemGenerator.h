#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class Label;

/// A generator that fills with gems over six hours, and gives them for a video. There is no server for it, so
/// it only works with sample data.
class PopupGemGenerator : public UIDialog {
public:
    Ref<Label> txtTimeUntilFull, txtGem;
    int timeLenghtToFull = 21600, timeSinceLastClaim = 0;  // seconds
    float accumulatedGem = 0;

    void OnClickedWatchAd();
    void Shown() override;

private:
    void Setup();
    void UpdateTime();
    void Render();
};

}  // namespace talvenor
