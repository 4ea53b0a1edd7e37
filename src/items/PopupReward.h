#pragma once

#include <functional>
#include <memory>

#include "engine/values/List.h"
#include "model/items/ItemRarity.h"
#include "net/api/Asking.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ItemGrid;
class Label;
struct GiftPack;

struct PopupRewardParam {
    enum class Type { Normal, Summon, GrandSummon };

    Type type{};
    std::shared_ptr<GiftPack> rewards;
    // Of a summon: what common heroes and those that the player had were turned into.
    std::shared_ptr<GiftPack> convertedCommons, convertedDuplicated;
    bool customHeroRarity = false;  // heroes are of these tiers, and not of their own
    List<ItemRarity> customHeroTiers = kEmpty;
    std::function<void()> callbacks;  // once it has been closed
    bool playFxParticle = true;
};

/// What the player has just received. A tap takes it: everything flies to its place, and new heroes present
/// themselves.
class PopupReward : public DialogWith<PopupRewardParam> {
public:
    using Type = PopupRewardParam::Type;

    Ref<Label> title, txt_glorius_medal_remain;
    Ref<ItemGrid> itemGrid, convertedGrid, duplicateGrid;
    Ref<SceneObject> pnl_decor_shard, pnl_decor_duplicate;  // the last two with their headings

    Ref<SceneObject> pnlAds;  // a second gift for whoever watches a film; nobody is offered one now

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

    Asking ask_{this};
};

}  // namespace talvenor
