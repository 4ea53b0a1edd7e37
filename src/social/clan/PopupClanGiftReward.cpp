#include "social/clan/PopupClanGiftReward.h"

#include <algorithm>
#include <tuple>

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Markup.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigClan.h"
#include "model/config/ConfigGemShop.h"
#include "model/config/GameConfigManager.h"
#include "model/net/messages/ClanMessages.h"
#include "model/rules/GameFormula.h"
#include "model/social/ClanActivity.h"
#include "model/social/ClanPlayer.h"
#include "model/social/MasterClan.h"
#include "platform/Products.h"
#include "social/SocialSignals.h"
#include "social/clan/ClientClanManager.h"
#include "ui/UIManager.h"
#include "ui/widgets/AvatarSlotComp.h"
#include "ui/widgets/ButtonExtension.h"
#include "ui/widgets/CountTimerComp.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

DESCRIBE(UIClanGiftComp,
         MEMBERS(Avatar, imgGift, txtGemReward, txtGiftRemain, txtPlayerPurchase, txtProductPurchase, imgTick,
                 pnlDue, btnReceive, txtExpired), Operation<&Self::OnClickedReceive>());
DESCRIBE(PopupClanGiftReward, Extends<UIDialog>(), Child<ToggleGroup>("Tabs"),
         Member<&Self::toggleOthers, &Self::OnChangeToggle>().In("Tabs").Caption("UI_GIFTS_OF_OTHERS"),
         Member<&Self::toggleMine, &Self::OnChangeToggle>().In("Tabs").Caption("UI_MY_GIFTS"),
         MEMBERS(txtGiftReceived), Member<&Self::pnlGifts>().Rows<UIClanGiftComp>());

// --- A gift

void UIClanGiftComp::LoadUI(std::shared_ptr<ClanGift> gift, bool isReceived, bool isMine) {
    gift_ = std::move(gift);
    const auto* worth = GameConfigManager::ConfigClanGift->GetConfigByPack(gift_->packId);
    const auto* pack = GameConfigManager::ConfigGemShop->GetConfigRecordById(gift_->packId);
    const PublicPlayer buyer = gift_->playerBought ? PublicPlayer::Of(*gift_->playerBought) : PublicPlayer{};
    Avatar->Render(buyer);
    txtPlayerPurchase->SetText(Translate("UI_PLAYER_SENT_CLAN_A_GIFT", EscapeMarkup(buyer.ShownName())));
    txtProductPurchase->SetText(pack ? Translate("UI_IAP_HAS_BEEN_PURCHASED", Translate(pack->displayName),
                                                 Products::PriceOf(pack->productId))
                                     : "");
    txtGemReward->SetText(std::to_string(worth ? worth->gemReward : 0));
    if (worth) imgGift->SetPicture(SpriteResource::GetSprite(worth->icon));
    txtExpired->Init(
        {}, gift_->timeExpired, [this] { Owner().SetActive(false); }, "UI_DISAPPEAR_AFTER");
    const auto& activity = Me().Data.KeyClan.activity;
    const bool canTake =
        !gift_->maxClaimed && (!activity || activity->numClaimedGift < GameFormula::MaxClanGiftReward);
    ButtonExtension::SetImageMaterial(*btnReceive, !gift_->maxClaimed);
    btnReceive->Owner().SetActive(!isMine && !isReceived);
    pnlDue->SetActive(!isMine && !isReceived && canTake);
    imgTick->SetActive(!isMine && isReceived);
    ShowGiftsLeft();
}
void UIClanGiftComp::ShowGiftsLeft() {
    const auto* worth = GameConfigManager::ConfigClanGift->GetConfigByPack(gift_->packId);
    txtGiftRemain->SetText(
        Translate("UI_GIFT_LEFT", std::max(0, (worth ? worth->candidate : 0) - gift_->numClaimed)));
}

void UIClanGiftComp::OnClickedReceive() {
    const auto& activity = Me().Data.KeyClan.activity;
    if (!gift_ || !activity) return;
    if (gift_->maxClaimed) return ShowFloatingText("UI_OUT_OF_STOCK");
    if (activity->numClaimedGift >= GameFormula::MaxClanGiftReward)
        return ShowFloatingText("UI_UNABLE_RECEIVE_MORE_GIFT");
    claim_.Send(ClaimClanGiftRequest{.giftId = gift_->id}, [gift = gift_](ClaimClanGiftResponse& answer) {
        gift->numClaimed = answer.numClaimed;
        gift->maxClaimed = answer.maxClaimed;
        // The server has sent the list of received gifts before this answer, but this gift may be missing
        // there.
        const auto& mine = Me().Data.KeyClan.activity;
        if (mine && !mine->giftReceived.Contains(gift->id)) mine->giftReceived.push_back(gift->id);
        Messages::Send(MessageType::OnPlayerMeClaimedClanGift);
    });
}

// --- All of them

void PopupClanGiftReward::Shown() {
    Messages::ListenWhileShown<&PopupClanGiftReward::Setup>(MessageType::OnPlayerMeClaimedClanGift,
                                                            MessageType::OnClanReceiveNewGift,
                                                            MessageType::OnClanClaimedGift, this);
    toggleOthers->ShowOn(true);
    Setup();
}
void PopupClanGiftReward::OnChangeToggle() {
    Setup();
    ScrollView::ShowTop(pnlGifts);
}
/// Lists the gifts: first those that the player can still get, then by how long they stay.
void PopupClanGiftReward::Setup() {
    using Gift = std::shared_ptr<ClanGift>;
    const auto& activity = Me().Data.KeyClan.activity;
    const auto& clan = ClientClanManager::myClan;
    txtGiftReceived->SetText(Translate("UI_TOTAL_GIFT_RECEIVED", activity ? activity->numClaimedGift : 0));
    List<Gift> gifts = clan ? clan->sharedInfo->giftCandidates : List<Gift>(kEmpty);
    if (useMockupData)
        for (int pack = 1; pack < 5; ++pack)
            gifts.push_back(
                std::make_shared<ClanGift>(ClanGift{.id = pack,
                                                    .packId = pack,
                                                    .timeExpired = UtcTime::Tomorrow(),
                                                    .playerBought = std::make_shared<ClanPlayer>()}));
    const auto isReceived = [&](const Gift& gift) {
        return activity && activity->giftReceived.Contains(gift->id);
    };
    const auto isMine = [&](const Gift& gift) {
        return gift->playerBought && gift->playerBought->playFabId == Me().PlayerId;
    };
    std::erase_if(gifts, [&](const Gift& gift) {
        return !gift || gift->timeExpired < UtcTime::Now() || isMine(gift) != toggleMine->IsOn();
    });
    std::ranges::stable_sort(gifts, [&](const Gift& a, const Gift& b) {
        const auto canBeHad = [&](const Gift& gift) { return !gift->maxClaimed && !isReceived(gift); };
        return std::tuple(canBeHad(a), a->timeExpired) > std::tuple(canBeHad(b), b->timeExpired);
    });
    Rows(pnlGifts, gifts.size(),
         [&](int i, UIClanGiftComp& row) { row.LoadUI(gifts[i], isReceived(gifts[i]), isMine(gifts[i])); });
}

}  // namespace talvenor
