#pragma once

#include "items/Claim.h"
#include "model/shop/PassKind.h"
#include "ui/widgets/OverPanel.h"

namespace talvenor {

class Button;
class Image;
class Label;

/// A panel over a dialog, which sells levels of a pass for gems.
class UIBuyBattlePassLevel : public OverPanel {
public:
    Ref<Label> txtQuantityToBuy, txt_current_max_level;
    Ref<Image> icon;
    Ref<Button> btnPurchase;

    void Show(const PassKind& kind, const BattlePass& model);
    void OnClickedChangedBuyAmount(int step);
    void OnPurchasePassLevelClicked();
    void OnCloseClicked() { Hide(); }

private:
    void OfferGems();
    int Price() const { return countLevelToBuy_ * kind_->Product().GemPerLevel; }

    const PassKind* kind_ = &PassKind::Of(BattlePassType::HEROIC);
    int level_ = 0, countLevelToBuy_ = 1;
    Claim claim_{this};
};

}  // namespace talvenor
