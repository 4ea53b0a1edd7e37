#pragma once

#include "events/wheel/WheelDialog.h"

namespace talvenor {

class Button;
enum class GameMode : int;
struct MatrixClaimedReward;

struct PopupLuckyWheelAdsParam {
    GameMode gameMode{};
    std::shared_ptr<MatrixClaimedReward> adsIndexInteract;  // the tile on the matrix board
};

/// A wheel that the player can spin once for watching a video. It is offered after some battles, and on tiles
/// of the matrix board. Each mode has its own prizes.
class PopupLuckyWheelAds : public DialogWith<PopupLuckyWheelAdsParam, WheelDialog> {
public:
    Ref<Label> txtChance;
    Ref<Button> btnSpin;

    /// How many times the player may spin after battles of a mode.
    struct Attempts {
        int left = 0, most = 0;
    };
    static Attempts AttemptsToday(GameMode mode);

    void OnClickedSpin();
    void Shown() override;

private:
    void MoveToState(State state) override;
    void OnAllShown() override;
    bool ClosesPrizes() const override { return false; }
    static void ClaimRewardSpin(const Ref<PopupLuckyWheelAds>& screen, const Param& param);

    static inline RequestSender ask_;  // static, because the answer may come after the dialog was destroyed
};

}  // namespace talvenor
