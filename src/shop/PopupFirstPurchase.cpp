#include "shop/PopupFirstPurchase.h"

#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "items/ItemGrid.h"
#include "model/config/UIDirection.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/ShopOffers.h"
#include "platform/Products.h"
#include "platform/UICachedDataManager.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupFirstPurchase, Extends<UIDialog>(), MEMBERS(RewardView),
         Member<&Self::btnCollect, &Self::OnButtonCollect>().Caption("UI_COLLECT"),
         Member<&Self::btnVisitStore, &Self::OnButtonVisitStore>().Caption("UI_MERCHANT"));

void PopupFirstPurchase::Shown() {
    auto gift = Products::ContentsOf("FIRST_PURCHASE");
    if (useMockupData) {
        *gift = {};
        gift->AddItem("shard_Tranqui", 60);
        for (const char* gear : {"Weapon", "Armor", "Head", "Leg"})
            gift->AddItem("Gear_Rare_" + std::string(gear) + "_M_W_Stack", 1);
    }
    RewardView->SetGiftPack(gift);
    const auto offer = Me().Data.KeyBigOffer.firstPurchase;
    const bool isEarned = offer && offer->IsActive();
    btnCollect->Owner().SetActive(isEarned);
    btnVisitStore->Owner().SetActive(!isEarned);
}

void PopupFirstPurchase::OnButtonCollect() {
    claim_.Send(ClaimBigOfferRequest{.type = ClaimBigOfferRequest::TYPE_FIRST_PURCHASE},
                [this] { CloseDialog(); });
}
void PopupFirstPurchase::OnButtonVisitStore() {
    SfxManager::Play2D("SFX_Menu_Btn_Tap");
    CloseDialog();
    OpenDialog(UICachedDataManager::MerchantUsing(), UIDirection::MERCHANT_GEM_DEAL);
}

}  // namespace talvenor
