#pragma once

#include <functional>
#include <memory>

#include "engine/values/List.h"
#include "model/items/ItemRarity.h"
#include "net/api/RequestSender.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ItemGrid;
class Label;
struct GiftPack;

struct PopupRewardParam {
    enum class Type { Normal, Summon, GrandSummon };

    Type type{};
    std::shared_ptr<GiftPack> rewards;
    // What the player gets instead of heroes that the player already has: common ones, and all others.
    std::shared_ptr<GiftPack> convertedCommons, convertedDuplicated;
    bool customHeroRarity = false;  // heroes get the first of these tiers instead of their own
    List<ItemRarity> customHeroTiers = kEmpty;
    std::function<void()> callbacks;  // called after the dialog has closed
    bool playFxParticle = true;
};

/// Shows what the player has just received.
class PopupReward : public DialogWith<PopupRewardParam> {
public:
    using Type = PopupRewardParam::Type;

    Ref<Label> title, txt_glorius_medal_remain;
    Ref<ItemGrid> itemGrid, convertedGrid, duplicateGrid;
    Ref<SceneObject> pnl_decor_shard, pnl_decor_duplicate;  // panels of the last two grids

    Ref<SceneObject> pnlAds;  // a second gift for watching a video; never offered now

    void OnClick();
    void OnClickedAdsBonusDailyLogin();

    void Shown() override;
    void CloseDialog() override;
    void OnEscapePress() override { OnClick(); }

private:
    void LoadUI();
    void ShowMedals();
    void CheckSendPFLogRewards() const;
    void CheckForNoti() const;

    RequestSender ask_{this};
};

}  // namespace talvenor
