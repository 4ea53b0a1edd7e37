#include "shop/pass/PopupPurchaseHeroicPass.h"

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/values/OrEmpty.h"
#include "items/ItemGrid.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/PassKind.h"
#include "platform/Products.h"
#include "shop/Purchase.h"
#include "ui/UIManager.h"
#include "ui/widgets/ButtonExtension.h"

namespace talvenor {

DESCRIBE(PopupPurchaseHeroicPass, Extends<UIDialog>(),
         MEMBERS(txtName, icon, gridUnlock, txt_desc_1, gridReceive),
         Member<&Self::btnPurchase, &Self::OnPurchaseClicked>());

static PopupPurchaseHeroicPass::Param Sample() {
    const PassKind& kind = PassKind::Of(BattlePassType::HEROIC);
    const auto all = std::make_shared<GiftPack>(), now = std::make_shared<GiftPack>();
    for (const auto& [level, record] : kind.levels()) {
        all->AddGiftPack(record->GetPaidGiftPack());
        if (level <= 7) now->AddGiftPack(record->GetPaidGiftPack());
    }
    now->IncVipExp(100);
    return {all, now, kind.Product().product, kind.type};
}

void PopupPurchaseHeroicPass::Shown() {
    if (useMockupData) param_ = Sample();
    season_ = Season();
    const PassKind& kind = PassKind::Of(param_.BPType);
    txtName->SetText(Translate("UI_" + kind.Alias() + "_PASS"));
    icon->SetPicture(kind.Product().icon);
    gridUnlock->SetGiftPack(param_.giftUnlock);
    const bool hasMore = param_.giftReceive && !param_.giftReceive->IsEmpty();
    txt_desc_1->Owner().SetActive(hasMore);
    gridReceive->Owner().SetActive(hasMore);
    if (hasMore) gridReceive->SetGiftPack(param_.giftReceive);
    ButtonExtension::SetText(*btnPurchase, Products::PriceOf(param_.productId));
}

int PopupPurchaseHeroicPass::Season() const {
    return OrEmpty(Me().Data.KeyBattlePass.*PassKind::Of(param_.BPType).record).version;
}

void PopupPurchaseHeroicPass::OnPurchaseClicked() {
    if (Season() != season_) {  // a new season begins without the rewards that are shown
        ShowFloatingText("UI_REQUEST_OUTDATED");
        return CloseDialog();
    }
    Purchase::Buy(param_.productId, Purchase::With(ActiveBattlePassRequest{.productId = param_.productId}),
                  [this, visit = Visit()] {
                      if (visit) CloseDialog();
                  });
}

}  // namespace talvenor
