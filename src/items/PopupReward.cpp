#include "items/PopupReward.h"

#include <algorithm>
#include <array>
#include <utility>

#include "assets/audio/SfxManager.h"
#include "battle/GameManager.h"
#include "data/Me.h"
#include "data/PFLogEvent.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Label.h"
#include "heroes/HeroSignals.h"
#include "items/Claim.h"
#include "items/ItemGrid.h"
#include "items/ItemSignals.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/AdsMessages.h"
#include "model/shop/BattlePass.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupReward, Extends<UIDialog>(),
         MEMBERS(title, txt_glorius_medal_remain, itemGrid, pnl_decor_shard),
         Member<&Self::convertedGrid>().In("pnl_decor_shard"), MEMBERS(pnl_decor_duplicate),
         Member<&Self::duplicateGrid>().In("pnl_decor_duplicate"), MEMBERS(pnlAds),
         Operation<&Self::OnClickedAdsBonusDailyLogin>().In("pnlAds"), Operation<&Self::OnClick>());

static PopupReward::Param SampleRewards() {
    auto rewards = std::make_shared<GiftPack>();
    rewards->IncGem(100);
    rewards->IncGold(100);
    for (const auto& [item, count] : {std::pair{"GOLD_24_HOURS", 1},
                                      {"HERO_CHOICE_EPIC_CARD", 1},
                                      {"shard_Fellow", 10},
                                      {"hero_Fellow", 1}})
        rewards->AddItem(item, count);
    return {.rewards = rewards};
}

void PopupReward::Shown() {
    SfxManager::Play2D("SFX_Menu_Reward_Collected");
    if (useMockupData) param_ = SampleRewards();
    LoadUI();
    pnlAds->SetActive(false);
    After(1, this, [] { Messages::Send(MessageType::OnClaimedGiftPack); });
    CheckSendPFLogRewards();
}

void PopupReward::LoadUI() {
    title->SetText(Translate("UI_REWARD"));
    itemGrid->customHeroRarity = param_.customHeroRarity;
    itemGrid->tierList.assign(param_.customHeroTiers.begin(), param_.customHeroTiers.end());
    const auto fill = [](ItemGrid& grid, const std::shared_ptr<GiftPack>& pack) {
        grid.SetGiftPack(pack ? pack : std::make_shared<GiftPack>());
        return grid.Available();
    };
    itemGrid->Owner().SetActive(fill(*itemGrid, param_.rewards));
    pnl_decor_shard->SetActive(fill(*convertedGrid, param_.convertedCommons));
    pnl_decor_duplicate->SetActive(fill(*duplicateGrid, param_.convertedDuplicated));
    for (const Ref<ItemGrid>& grid : {itemGrid, convertedGrid, duplicateGrid})
        if (grid->Owner().IsShown()) grid->PlayEffectItemsAppear();
    ShowMedals();
}

/// After a match in the arena, shows how many more matches bring medals today.
void PopupReward::ShowMedals() {
    const auto& battle = GameManager::instance;
    const bool shows = param_.type != Type::Summon && param_.type != Type::GrandSummon &&
                       Me().Data.HasGloriusPass() && battle && battle->setup.gameMode == GameMode::ARENA;
    txt_glorius_medal_remain->Owner().SetActive(shows);
    if (!shows) return;
    const auto& today = Me().Data.KeyBattlePass.gloriusDailyLimit;
    txt_glorius_medal_remain->SetText(
        Translate("UI_GLORIUS_MEDAL_REMAIN", today ? today->Left() : GloriusPassLimit::kMatchesADay));
}

void PopupReward::CheckSendPFLogRewards() const {
    const int place = param_.rewards ? param_.rewards->Items.IndexOf("PRESTIGE") : -1;
    if (place < 0) return;
    const int count = param_.rewards->ItemQuantities[place];
    if (count > 0)
        PFLogEvent::Write("PRESTIGE",
                          {{"balanceChanged", count}, {"newCurrency", Me().Inventory.CountOf("PRESTIGE")}});
}

void PopupReward::OnClick() {
    const bool isFadingIn =
        canvasGroup && canvasGroup->alpha < 1;  // the tap was meant for what was here before
    if (state != DialogState::Shown || isFadingIn) return;
    if (param_.playFxParticle)
        for (const Ref<ItemGrid>& grid : {itemGrid, convertedGrid, duplicateGrid})
            if (grid->Owner().IsShown()) grid->PlayGetItemsEffect();
    CheckForNoti();
    CloseDialog();
}

void PopupReward::OnClickedAdsBonusDailyLogin() {
    ask_.Send(AdsDailyLoginRequest{}, [this, visit = Visit()](AdsDailyLoginResponse& answer) {
        if (visit) CloseDialog();
        Claim::ShowReward({.rewards = answer.giftPack});
    });
}

void PopupReward::CheckForNoti() const {
    const auto holds = [](const std::shared_ptr<GiftPack>& pack, std::string_view kind) {
        return pack && std::ranges::any_of(pack->Items, [&](const Text& id) { return id.starts_with(kind); });
    };
    if (std::ranges::any_of(std::array{param_.rewards, param_.convertedDuplicated}, [&](const auto& pack) {
            return holds(pack, "shard_") || holds(pack, "hero_");
        })) {
        Messages::Send(MessageType::OnChangedAccumulatedExp);
        Messages::Send(MessageType::OnReceivedHeroItem);  // the list of heroes shows their shards
    }
    if (holds(param_.rewards, "heroSkin_")) Messages::Send(MessageType::OnAcquireSkin);
}

/// Closes the dialog before it calls the callback, because the callback may open the next reward.
void PopupReward::CloseDialog() {
    const Param closed = std::exchange(param_, {});
    UIDialog::CloseDialog();
    Messages::Send(MessageType::OnClosePopupReward);
    if (closed.callbacks) closed.callbacks();
    // After a normal summon, the heroes have already been presented.
    if (closed.type == Type::GrandSummon)
        for (const Ref<ItemGrid>& grid : {itemGrid, duplicateGrid}) grid->CheckRewardItemHeroes();
    else if (closed.type != Type::Summon)
        itemGrid->CheckRewardHeroes();
}

}  // namespace talvenor
