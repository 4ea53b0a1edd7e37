#include "heroes/summon/PopupGrandSummon.h"

#include <algorithm>
#include <utility>

#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/After.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rows.h"
#include "heroes/HeroSignals.h"
#include "heroes/collection/DialogLoadModelComponent.h"
#include "heroes/summon/PendingSummon.h"
#include "heroes/summon/PopupHeroChoice.h"
#include "items/Claim.h"
#include "items/ItemDetail.h"
#include "items/ItemDetailsComp.h"
#include "items/artifacts/ArtifactFragment.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigSummonHero.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/SummonRules.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/SummonMessages.h"
#include "model/rules/GameFormula.h"
#include "model/rules/GameUtils.h"
#include "model/shop/ShopSummon.h"
#include "ui/UIManager.h"
#include "ui/widgets/HeroTierComp.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {

DESCRIBE(PopupGrandSummon, Extends<UIDialog>(), MEMBERS(heroEpic, heroLegendary),
         Member<&Self::detailComp>().Rows<ItemDetailsComp>(),
         MEMBERS(pnlFirstTimeSummon, pnlDropRate, pnlBlockRayCast, imgPortal, modelHolder),
         Member<&Self::btnSummon, &Self::OnClickedSummon>(),
         Member<&Self::btnSummon10, &Self::OnClickedSummon10>(),
         Operation<&Self::OnClickedChooseHeroes>().Button(), Operation<&Self::OnClickedDropRate>().Button());

namespace {

const ConfigHeroRecord* HeroOf(int id) { return GameConfigManager::configHero->GetConfigRecordById(id); }
const ConfigHeroRecord* HeroOf(const Text& catalogId) {
    return GameConfigManager::configHero->GetConfigRecordByCatalogId(catalogId);
}

/// What a summon has brought, as the player sees it. Heroes that the player already had are converted to
/// shards, artifacts to fragments.
struct Winnings {
    std::shared_ptr<GiftPack> rewards = std::make_shared<GiftPack>(),
                              converted = std::make_shared<GiftPack>();

    explicit Winnings(const GiftPack& pack) {
        rewards->PrimitiveInts = pack.PrimitiveInts;
        rewards->ItemInstances = pack.ItemInstances;
        const auto& before = PFDataManager::Instance().playerHeroes;
        for (int i = 0; i < pack.Items.Count(); ++i) {
            const Text& id = pack.Items[i];
            const auto* hero = id.starts_with("hero_") ? HeroOf(id) : nullptr;
            if (!hero) {
                rewards->AddItem(ToFragmentId(id), pack.ItemQuantities[i]);
                continue;
            }
            const bool isNew =
                std::ranges::none_of(before, [&](const ItemRef& owned) { return owned->ItemId == id; });
            if (isNew) rewards->AddItem(id, 1);
            if (const int others = pack.ItemQuantities[i] - (isNew ? 1 : 0); others > 0)
                converted->AddItem(hero->GetHeroShardId(),
                                   others * GameFormula::GetConvertShardByItemRarity(hero->GetHeroRarity()));
        }
    }
    bool IsEmpty() const {
        return rewards->Items.empty() && rewards->PrimitiveInts.empty() && rewards->ItemInstances.empty() &&
               converted->Items.empty();
    }
};

}  // namespace

void PopupGrandSummon::Init() {
    for (const Ref<HeroTierComp>& tile : {heroEpic, heroLegendary})
        tile->OnClick = [this](HeroTierComp&) { OnClickedChooseHeroes(); };
    modelHolder->speaks = false;
}

void PopupGrandSummon::Shown() {
    Messages::ListenWhileShown<&PopupGrandSummon::ShowHeroes>(MessageType::OnChangedGrandHero, this);
    Messages::ListenWhileShown<&PopupGrandSummon::RefreshSoon>(MessageType::OnUseGrandSummon, this);
    pnlBlockRayCast->SetActive(false);
    pnlDropRate->SetActive(false);
    Setup();
}

void PopupGrandSummon::Hidden() { Tween::StopAll(Ref(&imgPortal->Owner())); }

void PopupGrandSummon::OnEscapePress() {
    if (!pnlBlockRayCast->IsActive()) CloseDialog();
}

void PopupGrandSummon::RefreshSoon() {
    AfterUnscaled(0, Visit(), [this] { Setup(); });
}

void PopupGrandSummon::Setup() {
    const auto& choice = Me().Data.KeyShop.grandSummon;
    const auto [epic, legendary] = FeaturedHeroes(choice.get());
    ShowHeroes(epic, legendary);
    constexpr int kFirst = 2, kShown = 4;  // behind the rows of the two heroes
    Rows(detailComp, kShown, [](int i, ItemDetailsComp& cell) {
        if (const auto* row = GameConfigManager::configGrandSummon->GetConfigById(kFirst + i))
            cell.SetupItem(
                MakeItemDetail(row->itemId == "Gem" ? "GE" : ToFragmentId(row->itemId), row->quantity));
    });
    pnlFirstTimeSummon->SetActive(!choice || choice->usedFirst10 < 1);
    const auto showPrice = [](Button& button, int count) {
        const SummonOffer offer = OfferOf(KindOf(count));
        PriceTag::Show(button, offer.code, offer.price);
    };
    showPrice(*btnSummon, 1);
    showPrice(*btnSummon10, 10);
}

void PopupGrandSummon::ShowHeroes(int epic, int legendary) {
    const auto show = [](HeroTierComp& tile, const ConfigHeroRecord* hero) {
        if (hero) tile.LoadUI(*hero, 1, static_cast<int>(hero->GetHeroRarity()), 0);
    };
    show(*heroEpic, HeroOf(epic));
    show(*heroLegendary, HeroOf(legendary));
    modelHolder->LoadModel(legendary);
}

/// Returns how a summon is paid: with scrolls if there are enough, else with gems.
GrandSummonType PopupGrandSummon::KindOf(int count) {
    const bool hasScrolls = Me().Inventory.NumGrandScroll() >= count;
    using Type = GrandSummonType;
    return count == 1 ? (hasScrolls ? Type::GRAND_SCROLL : Type::GEM)
                      : (hasScrolls ? Type::GRAND_SCROLL_PACK10 : Type::GEM_PACK10);
}

void PopupGrandSummon::Summon(int count) {
    if (pnlBlockRayCast->IsActive()) return;
    const GrandSummonType kind = KindOf(count);
    if (!GameUtils::IsValidResourceSummonHero(kind, Me().Currency, Me().Inventory))
        return ShowFloatingText("UI_INSUFFICIENT_RESOURCE");
    PendingSummon::Ask(kind, [self = Ref(this), visit = Visit()](GrandSummonResponse& answer, auto& end) {
        Messages::Send(MessageType::OnUseGrandSummon);
        if (!self || !answer.giftPack) return;
        if (!visit) OpenDialog(UIDialogName::PopupGrandSummon);  // the player has left meanwhile
        self->Run(self->HandleResponseGiftPack(answer.giftPack, end));
    });
}

Routine PopupGrandSummon::HandleResponseGiftPack(std::shared_ptr<GiftPack> giftPack,
                                                 std::function<void()> end) {
    constexpr float kTurnSeconds = 1.2f;
    pnlBlockRayCast->SetActive(true);
    SfxManager::Play2D("SFX_Menu_Card_Reveal");
    const Ref<SceneObject> portal = &imgPortal->Owner();
    Tween::TurnLocallyBy(portal, {0, 0, -720}, kTurnSeconds).Eased(Ease::InOutQuad).Unscaled();
    Tween::PunchScale(portal, Vector3(0.35f), kTurnSeconds, 2).Unscaled();
    co_await UnscaledSeconds(kTurnSeconds);
    pnlBlockRayCast->SetActive(false);
    const Winnings won(*giftPack);
    end();
    if (won.IsEmpty()) co_return;
    Claim::ShowReward({.type = PopupReward::Type::GrandSummon,
                       .rewards = won.rewards,
                       .convertedDuplicated = won.converted});
}

void PopupGrandSummon::OnClickedDropRate() { pnlDropRate->SetActive(true); }

void PopupGrandSummon::OnClickedChooseHeroes() {
    const auto [epic, legendary] = FeaturedHeroes(Me().Data.KeyShop.grandSummon.get());
    const auto idOf = [](int id) { return HeroOf(id) ? Text(HeroOf(id)->catalogId) : Text(); };
    OpenDialog<PopupHeroChoice>({.lastHeroSelected = idOf(legendary),
                                 .lastHeroEpicSelected = idOf(epic),
                                 .OnHeroSelected =
                                     [self = Ref(this)](const List<Text>& ids, const auto& close) {
                                         if (self) self->ChangeHeroes(ids, close);
                                     },
                                 .isGrandSummon = true});
}

void PopupGrandSummon::ChangeHeroes(const List<Text>& catalogIds, const std::function<void()>& close) {
    const std::pair before = FeaturedHeroes(Me().Data.KeyShop.grandSummon.get());
    auto [epic, legendary] = before;
    for (const Text& id : catalogIds)
        if (const auto* hero = HeroOf(id))
            (hero->GetHeroRarity() == ItemRarity::Legendary ? legendary : epic) = hero->id;
    const std::pair chosen(epic, legendary);
    if (chosen == before) return ShowFloatingText("UI_NO_CHANGES_MADE"), close();
    ask_.Send(GrandSummonChangeHeroRequest{.heroEpicId = epic, .heroLegendId = legendary}, [chosen, close] {
        Messages::Send(MessageType::OnChangedGrandHero, chosen.first, chosen.second);
        close();
    });
}

}  // namespace talvenor
