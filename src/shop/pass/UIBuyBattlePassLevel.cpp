#include "shop/pass/UIBuyBattlePassLevel.h"

#include <algorithm>

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "model/config/UIDirection.h"
#include "model/net/messages/OfferMessages.h"
#include "platform/UICachedDataManager.h"
#include "ui/Confirm.h"
#include "ui/UIDialog.h"
#include "ui/UIManager.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {

DESCRIBE(UIBuyBattlePassLevel, Extends<OverPanel>(), MEMBERS(txtQuantityToBuy, txt_current_max_level, icon),
         Member<&Self::btnPurchase, &Self::OnPurchasePassLevelClicked>(),
         Operation<&Self::OnClickedChangedBuyAmount>());

void UIBuyBattlePassLevel::Show(const PassKind& kind, const BattlePass& model) {
    kind_ = &kind;
    level_ = model.TotalLevel();
    countLevelToBuy_ = 0;
    icon->SetPicture(kind.Product().icon);
    Owner().SetActive(true);
    OnClickedChangedBuyAmount(1);
}

void UIBuyBattlePassLevel::OnClickedChangedBuyAmount(int step) {
    const int most = std::max(kind_->maxLevel() - level_, 0);
    countLevelToBuy_ = std::clamp(countLevelToBuy_ + step, std::min(1, most), most);
    txtQuantityToBuy->SetText(std::to_string(countLevelToBuy_));
    txt_current_max_level->SetText(std::to_string(level_) + " → " +
                                   std::to_string(level_ + countLevelToBuy_) + " / " +
                                   std::to_string(kind_->maxLevel()));
    PriceTag::Show(*btnPurchase, "GE", Price());
}

/// Tells the player that he needs more gems, and offers to lead him to where they are sold. If he declines,
/// the panel still has the levels that he has chosen.
void UIBuyBattlePassLevel::OfferGems() {
    Confirm(
        "UI_NOT_ENOUGH_GEM", this,
        [this] {
            OnCloseClicked();
            if (auto* dialog = Owner().GetInParents<UIDialog>()) dialog->CloseDialog();
            OpenDialog(UICachedDataManager::MerchantUsing(), UIDirection::MERCHANT_GEM_DEAL);
        },
        "", MessageBox::BuyMoreGem);
}

void UIBuyBattlePassLevel::OnPurchasePassLevelClicked() {
    if (countLevelToBuy_ < 1) return;
    if (Me().Currency.Gem < Price()) return OfferGems();
    claim_.Send(
        BuyBattlePassLevelRequest{
            .alias = kind_->Alias(), .uptoLevel = level_ + countLevelToBuy_, .spendGem = Price()},
        [this] { OnCloseClicked(); });
}

}  // namespace talvenor
