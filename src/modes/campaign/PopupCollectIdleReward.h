#pragma once

#include <cstdint>
#include <memory>

#include "engine/values/DateTime.h"
#include "foundation/PreventSendMultiRequests.h"
#include "ui/UIDialog.h"

namespace talvenor {

class CountTimerComp;
class ItemGrid;
class Label;
class UIIdleRewardAccountLevel;
class UIIdleRewardClearCampaign;
struct GiftPack;

struct PopupCollectIdleRewardParam {
    std::shared_ptr<GiftPack> rewards;
    DateTime lastCollectAt;
    int64_t elapseSecond = 0;    // the time that the rewards are for
    bool canAccumulate = false;  // false when the chest was full
};

/// Shows the idle rewards that the player has just collected, how fast they gather, and how to get more.
class PopupCollectIdleReward : public DialogWith<PopupCollectIdleRewardParam> {
public:
    Ref<Label> txtLimit, txtGold, txtHeroExp, txtAccountExp, lblEmptyGift;
    Ref<CountTimerComp> TimerComp;
    Ref<SceneObject> pnlEventX2, pnlTreasure;
    Ref<ItemGrid> itemGrid;
    Ref<UIIdleRewardAccountLevel> PanelAccountLevel;
    Ref<UIIdleRewardClearCampaign> PanelClearCampaign;

    /// Collects all rewards so far, and can show them. If the last time was only seconds ago, the dialog
    /// shows no reward.
    static void SendCollectRequest(bool isShowPopupIfSuccess = true);
    void OnClickCollect();

    void Shown() override;
    void OnEscapePress() override { OnClickCollect(); }

private:
    void ShowRates(int stage);
    void ShowTime(const Param& param);

    static constexpr int kTimeOut = 10;        // seconds
    static inline int64_t lastCollectAt_ = 0;  // Unix seconds
    static inline PreventSendMultiRequests lock_{kTimeOut + 1};
};

}  // namespace talvenor
