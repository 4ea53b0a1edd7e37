#pragma once

#include <cstdint>
#include <memory>

#include "engine/values/DateTime.h"
#include "ui/UIDialog.h"

namespace talvenor {

class CountTimerComp;
class ItemGrid;
class Label;
struct GiftPack;

/// What the heroes have earned while the player was away. It belongs to the player already when the dialog
/// opens.
class PopupCollectIdleReward : public UIDialog {
public:
    struct Param {
        std::shared_ptr<GiftPack> rewards;
        DateTime lastCollectAt;
        int64_t elapseSecond = 0;  // that the server has paid
        bool canAccumulate = true;
    };

    Ref<Label> lblEmptyGift, txtGold, txtHeroExp, txtAccountExp, txtNextReward;
    Ref<CountTimerComp> TimerComp;
    Ref<ItemGrid> itemGrid;

    /// Asks the server, and shows what came. A tap before the answer changes nothing.
    static void SendCollectRequest();
    void OnClickCollect();

    void Shown() override;
    void OnEscapePress() override { OnClickCollect(); }

private:
    void ShowRates() const;
    void ShowNextMilestone(int stage) const;
};

}  // namespace talvenor
