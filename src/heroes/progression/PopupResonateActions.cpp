#include <algorithm>

#include "app/PopupLevelUp.h"
#include "assets/audio/SfxManager.h"
#include "config/ConfigLevelUpHeroRequire.h"
#include "config/ConfigResonate.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "data/PFHero.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "foundation/MessageType.h"
#include "foundation/UtcTime.h"
#include "heroes/collection/HeroTierComp.h"
#include "heroes/collection/PopupSelectHero.h"
#include "heroes/progression/PopupResonate.h"
#include "heroes/progression/ResonateSlot.h"
#include "heroes/progression/ShopResonate.h"
#include "items/GameShareUtils.h"
#include "net/api/ServerAPINetwork.h"
#include "net/codes/NetAPIErrorCode.h"
#include "net/messages/HeroMessages.h"
#include "rules/GameFormula.h"
#include "rules/GameUtils.h"
#include "shop/CurrencyType.h"
#include "ui/UIManager.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {
namespace {

using Answer = MessageBox::DialogResult;

void Confirm(std::string_view term) { Tell(term, FloatingType::GREEN); }
std::string LevelText(int level) { return Translate("UI_LEVEL_COMPACT") + std::to_string(level); }

/// Who sits in a slot; null when nobody does.
ItemRef HeroIn(const ClientDataPlayer& me, int slot) {
    const auto& resonance = me.Data.KeyShop.shopResonate;
    return resonance && slot >= 0 && slot < resonance->slotData.Count()
               ? me.Inventory.FindFromInstanceId(resonance->slotData[slot]->heroInstanceId)
               : nullptr;
}
int PriceInGems(const ClientDataPlayer& me) {
    const auto& resonance = me.Data.KeyShop.shopResonate;
    return ConfigResonate::GetCostByGem(resonance ? resonance->countBoughtByGem : 0);
}

}  // namespace

template <class Question, class Done>
void PopupResonate::Send(Question question, Done done) {
    if (lockSendReq_.IsLocked()) return;
    lockSendReq_.Lock();
    using Response = typename Question::Answer;
    ServerAPINetwork::Instance().SendRequest(std::move(question),
                                             {.success =
                                                  [self = Ref(this), done](Response&, ClientDataPlayer& me) {
                                                      if (!self) return;
                                                      self->lockSendReq_.Unlock();
                                                      done(me);
                                                  },
                                              .error =
                                                  [self = Ref(this)](Response&, int code) {
                                                      if (self) self->lockSendReq_.Unlock();
                                                      if (code == NetAPIErrorCode::STRENGTHEN_LEVEL_LIMITED)
                                                          return Tell("UI_STRENGTHEN_LIMIT_REACHED");
                                                  }});
}

// The slots.

void PopupResonate::OnShowBuySlot() {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (!me) return;
    const auto& resonance = me->Data.KeyShop.shopResonate;
    const auto* next =
        GameConfigManager::configResonate->GetConfigBySlot(resonance ? resonance->slotData.Count() + 1 : 1);
    if (!next) return;
    const int essence = me->Currency.BlessingEssence;
    if (essence >= next->requireBlessing)
        return UIManager::Instance().ShowNoticeCurrency(
            Translate("UI_BUY_SLOT_BY_BLESSING_ESSENCE"), CurrencyType::BLESSING_ESSENCE,
            next->requireBlessing, essence, [self = Ref(this)](Answer answer) {
                if (self && answer == Answer::Yes) self->BuySlot(ResonateBuyType::BLESSING_ESSENCE);
            });
    txtTitleBuyByGem->SetText(Translate("UI_NOTICE"));
    txtGemOwned->SetText(GameUtils::MinimizeValue(me->Currency.Gem));
    txtBlessingOwned->SetText(GameUtils::MinimizeValue(essence));
    txtMessage2Currencies->SetText(Translate("UI_BUY_SLOT_BY_GEM_UPDATED", next->requireBlessing,
                                             PriceInGems(*me), GameUtils::GetCurrencyIndexInText("BE"),
                                             GameUtils::GetCurrencyIndexInText("GE")));
    PriceTag::Show(*btnBuySlot, "GE", PriceInGems(*me));
    pnlPopupBuySlotConfirm->SetActive(true);
}

void PopupResonate::OnClickedBuySlot() {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (!me) return;
    if (!me->Currency.RequireGem(PriceInGems(*me))) return Tell("UI_INSUFFICIENT_RESOURCE");
    BuySlot(ResonateBuyType::GEM);
}

void PopupResonate::BuySlot(ResonateBuyType buyType) {
    Send(BuySlotResonateRequest{.buyType = buyType}, [this, buyType](ClientDataPlayer&) {
        const bool isByBlessing = buyType == ResonateBuyType::BLESSING_ESSENCE;
        Confirm(isByBlessing ? "UI_SUCCESS" : "UI_SUCCESSFULLY");
        HidePanels();
        Load();
        if (isByBlessing) Messages::Send(MessageType::BuySlotByBlessingSuccess);
    });
}

void PopupResonate::OnShowPutHero(int slot) {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (!me) return;
    Items candidates = me->Inventory.FindFromItemClass("Hero"), best;
    if (!me->IsOpenedStrengthenBlessing())
        best = GameShareUtils::GetHeroesHighestLevel(me->Inventory, kBestHeroes,
                                                     me->Data.KeyShop.shopResonate.get())
                   .heroes;
    std::erase_if(candidates, [&](const ItemRef& hero) {
        return me->IsHeroResonated(*hero) || std::ranges::count(best, hero);
    });
    if (candidates.empty()) return Tell("UI_NO_HERO_TO_RESONATE");
    OpenDialog<PopupSelectHero>({.actionOnSelected =
                                     [self = Ref(this), slot](const Text& hero) {
                                         if (self) self->PutHero(hero, slot);
                                     },
                                 .listHeroes = candidates});
}

void PopupResonate::PutHero(const Text& heroInstanceId, int slot) {
    Send(HeroResonateRequest{.heroInstanceId = heroInstanceId, .slot = slot},
         [this, heroInstanceId](ClientDataPlayer& me) {
             UIManager::Instance().HideDialog(UIDialogName::PopupSelectHero);
             const ItemRef hero = me.Inventory.FindFromInstanceId(heroInstanceId);
             if (!hero) return;
             Load();
             heroResonated->source = HeroTierComp::Source::Others;
             heroResonated->LoadUI(hero);
             txtHeroLevelResonated->SetText(LevelText(me.GetLevelHero(*hero)));
             pnlHeroResonated->SetActive(true);
             Messages::Send(MessageType::UpdateHeroListMessage, hero);
         });
}

void PopupResonate::OnShowRemoveHeroSlot(int slot) {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    const ItemRef hero = me ? HeroIn(*me, slot) : nullptr;
    if (!hero) return;
    slotRemoving_ = slot;
    for (const Ref<HeroTierComp>& tile : {currentRemoveHero, afterRemoveHero}) {
        tile->source = HeroTierComp::Source::Others;
        tile->LoadUI(hero, tile == afterRemoveHero);
    }
    txtCurrentRemoveHeroLevel->SetText(LevelText(me->GetLevelHero(*hero)));
    txtNextRemoveHeroLevel->SetText(LevelText(PFHero::GetLevel(*hero)));
    pnlRemoveHero->SetActive(true);
}

void PopupResonate::OnClickedRemoveHero() {
    if (slotRemoving_ == -1) return LogError("Not selected hero");
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    const ItemRef hero = me ? HeroIn(*me, slotRemoving_) : nullptr;
    Send(HeroRemoveResonatedRequest{.slot = slotRemoving_}, [this, hero](ClientDataPlayer&) {
        Confirm("UI_SUCCESSFULLY");
        OnHidePopupRemoveHero();
        Load();
        if (hero) Messages::Send(MessageType::UpdateHeroListMessage, hero);
    });
}

void PopupResonate::OnHidePopupRemoveHero() {
    pnlRemoveHero->SetActive(false);
    slotRemoving_ = -1;
}

void PopupResonate::OnShowRefreshSlot(int slot) {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (!me) return;
    const int seconds = me->Data.KeyShop.shopResonate->slotData[slot]->SecondsToRest(UtcTime::Now());
    const int price =
        GameFormula::GetGemCostRefreshSlotResonate(seconds < 1 ? 0 : seconds / UtcTime::SECOND_IN_HOUR + 1);
    UIManager::Instance().ShowNoticeCurrency(
        Translate("UI_SPEND_GEMS_REFRESH"), CurrencyType::GEM, price, me->Currency.Gem,
        [self = Ref(this), slot, price](Answer answer) {
            const ClientDataPlayer* payer = ClientDataPlayer::PlayerMe();
            if (!self || !payer || answer != Answer::Yes) return;
            if (!payer->Currency.RequireGem(price)) return Tell("UI_INSUFFICIENT_RESOURCE");
            self->Send(RefreshSlotResonateRequest{.idx = slot}, [self](ClientDataPlayer&) {
                Confirm("UI_SUCCESSFULLY");
                self->Load();
            });
        });
}

// The blessing.

void PopupResonate::OnClickedBreakLimitLevel() {
    Send(OpenStrengthenBlessingRequest{}, [this](ClientDataPlayer&) {
        Confirm("UI_SUCCESSFULLY");
        Messages::Send(MessageType::OnReceivedHeroItem);  // lists of heroes show other levels now
        if (state == DialogState::Shown) opening_ = Run(ToStrengthen());
    });
}

/// The best heroes take their places in the slots, one after the other.
Routine PopupResonate::ToStrengthen() {
    constexpr float kBetween = 0.12f;  // seconds
    imgBlockRaycast->SetActive(true);
    concealed_ = 0;
    Load();
    SfxManager::Play2D("SFX_PlayerLevelUp");
    while (concealed_ < kBestHeroes) {
        co_await Seconds(kBetween);
        const int shown = concealed_++;
        LoadSlot(shown, *slotContent->Child(shown)->Get<ResonateSlot>());
    }
    imgBlockRaycast->SetActive(false);
}

void PopupResonate::OnClickedStrengthenBlessing() {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (!me || !me->IsOpenedStrengthenBlessing()) return Tell("UI_NOT_BREAK_LEVEL_LIMIT");
    if (ShopResonate::CompletesLevel(me->Data.KeyShop.shopResonate->levelStrengthen + 1))
        return pnlConfirm->SetActive(true);
    HandleOnClickedStrengthenBlessing();
}

void PopupResonate::HandleOnClickedStrengthenBlessing() {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (!me || !me->IsOpenedStrengthenBlessing()) return Tell("UI_NOT_BREAK_LEVEL_LIMIT");
    const ShopResonate& resonance = *me->Data.KeyShop.shopResonate;
    const auto* price =
        GameConfigManager::ConfigStrengthenBlessing->GetConfigByLevel(resonance.BlessedLevel());
    if (!price) return;
    const int step = resonance.levelStrengthen, next = step + 1;
    const bool isLevel = ShopResonate::CompletesLevel(next);
    if (!me->Currency.RequireGold(price->Gold)) return Tell("UI_NOT_ENOUGH_GOLD");
    if (!me->Currency.RequireHeroExp(price->HeroExp)) return Tell("UI_NOT_ENOUGH_HERO_EXP");
    if (isLevel && !me->Currency.RequireHeroEssence(price->HeroEssence))
        return Tell("UI_NOT_ENOUGH_HERO_ESSENCE");
    Send(StrengthenBlessingRequest{.currentLevel = step, .uptoLevel = next},
         [this, next, isLevel](ClientDataPlayer&) {
             Confirm("UI_SUCCESS");
             pnlConfirm->SetActive(false);
             Load();
             if (isLevel) {
                 OpenDialog<PopupLevelUp>(
                     {.type = PopupLevelUp::LevelUpType::StrengthendBlessing, .newLevelStrengthen = next});
                 Messages::Send(MessageType::OnReceivedHeroItem);
             }
             Messages::Send(MessageType::OnLevelStrengthenSuccess, next);
         });
}

}  // namespace talvenor
