#pragma once

#include <vector>

#include "items/Claim.h"
#include "model/shop/PassKind.h"

namespace talvenor {

class BattlePassComp;
class Button;
class CountTimerComp;
class Image;
class Label;
class RecyclingList;
class Slider;
class UIBuyBattlePassLevel;
struct ClaimBattlePassRewardRequest;

/// Shows the player's progress in a pass, and the rewards of each level.
class BattlePassView : public Component {
public:
    Ref<RecyclingList> Heroic_Content;
    Ref<Image> ImageBattlePassTypeIcon, ImageBattlePassTypeIconInScroll, ImageDecor;
    Ref<CountTimerComp> TimeCooldown;
    Ref<Slider> ProcessBar;
    Ref<Label> TextProcessBar, TextBattlePassName, TextBattlePassNameInScroll, TxtLevel, txtTooltip;
    Ref<Button> btnUnlockPass, btnCollectAll;
    Ref<BattlePassComp> LastLevel;

    bool isPreview = false;  // shows made-up passes

    void Show(BattlePassType type);
    void Refresh();
    BattlePass GetModel() const;
    /// Scrolls to the first level with something to claim, or else to where the player has got.
    void MoveToClaimableItem();

    void OnInfoClicked();
    /// Offers the pass, or more levels if the player already has the pass.
    void OnUnlockPassClicked();
    void OnCollectAllClicked();

    void OnCreated() override;

private:
    const PassKind& Kind() const { return PassKind::Of(type_); }
    std::string Term(std::string_view before, std::string_view after) const;
    ClaimBattlePassRewardRequest MakeClaimAllRequest() const;
    void ShowProgress(const BattlePass& pass);
    void ShowPurchase(const BattlePass& pass) const;

    BattlePassType type_{};
    std::vector<const ConfigBattlePassRecord*> listData_;
    Ref<UIBuyBattlePassLevel> pnl_buy_pass_level_;
    Claim claim_{this};
};

}  // namespace talvenor
