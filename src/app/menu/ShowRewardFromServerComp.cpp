#include "app/menu/ShowRewardFromServerComp.h"

#include <algorithm>
#include <array>

#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/time/After.h"
#include "foundation/GiftSource.h"
#include "foundation/SceneName.h"
#include "foundation/ZKSceneManager.h"
#include "items/Claim.h"
#include "items/PendingReward.h"
#include "items/PopupLevelUp.h"
#include "model/items/GiftPack.h"
#include "model/net/Debugger.h"
#include "model/shop/ShopOffers.h"
#include "shop/OfferDialog.h"
#include "shop/PopupVipLevelUp.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"
#include "ui/widgets/CollectParticleController.h"

namespace talvenor {

DESCRIBE(ShowRewardFromServerComp);

void ShowRewardFromServerComp::OnCreated() {
    Messages::Listen<&ShowRewardFromServerComp::UpdatePopupQueue>(MessageType::OnResetGame,
                                                                  MessageType::OnSceneLoaded, this);
    UIDialogManager::Instance().OnCloseDialog.Add(Ref(this), [this](UIDialogName) { UpdatePopupQueue(); });
}

void ShowRewardFromServerComp::UpdatePopupQueue() {
    if (!SceneName::IsMenuScene()) return;
    AfterUnscaled(0.5f, this, [this] {
        // A question would cover the reward, and so would a page that opens with an answer.
        const UIManager& ui = UIManager::Instance();
        if (ui.IsShowingLoading() || ui.IsShowingTopUI() || CollectParticleController::IsFlying())
            return UpdatePopupQueue();
        if (IsFree()) ShowNext();
    });
}

bool ShowRewardFromServerComp::IsFree() const {
    // Players may stay in these dialogs for long, so rewards may open over them.
    static constexpr std::array kMayStay{UIDialogName::PopupQuest, UIDialogName::PopupProfile,
                                         UIDialogName::PopupMerchant, UIDialogName::PopupMerchantNew};
    const bool isMenuShown =
        static_cast<bool>(Scenes::Find("uiContent"));  // hidden on the way to a new chapter
    return SceneName::IsMenuScene() && isMenuShown &&
           !UIDialogManager::Instance().HasActiveDialog(kMayStay) && !GameManager::IsInBattle();
}

/// Returns false if the player has bought the offer on the offers page, or if it is gone.
static bool IsForSale(const ShopPersonalOffer& offer, const ClientDataPlayer& me) {
    const auto& now = me.Data.KeyShop.personalOffers;
    return now && std::ranges::any_of(now->offers, [&](const auto& one) {
               return one && one->shopId == offer.shopId && !one->bought;
           });
}

void ShowRewardFromServerComp::ShowNext() const {
    ClientDataPlayer* me = PlayerMe();
    if (!me || PendingReward::Settle()) return;
    auto& rewards = me->Data.ServerRewards;
    while (!rewards.empty()) {
        const auto reward = rewards.front();
        rewards.RemoveAt(0);
        if (!reward) continue;
        // Shows all rewards of one kind together, such as those of several new levels.
        std::erase_if(rewards, [&](const auto& next) {
            if (!next || next->source != reward->source) return false;
            reward->AddGiftPack(*next);
            return true;
        });
        switch (reward->source) {
            case GiftSource::ACCOUNT_LEVEL_UP:
                return OpenDialog<PopupLevelUp>({.giftPack = *reward});
            case GiftSource::VIP_LEVEL_UP:
                return OpenDialog<PopupVipLevelUp>(reward);
            case 0:  // what a clan has earned: the reward alone, without a celebration
                return Claim::ShowReward({.rewards = reward});
            default:
                Debugger::WriteError("NOT IMPLEMENT SERVER REWARD {0}", reward->source);
        }
    }
    auto& offers = me->Data.NewPersonalOffer;
    while (!offers.empty()) {
        const auto offer = offers.front();
        offers.RemoveAt(0);
        if (IsForSale(*offer, *me)) return OpenDialog<PopupPersonalOffer>(offer);
    }
}

}  // namespace talvenor
