#include "heroes/summon/PopupSummonHero.h"

#include <algorithm>
#include <array>
#include <set>
#include <utility>

#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/time/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "foundation/UtcTime.h"
#include "heroes/HeroSignals.h"
#include "heroes/collection/PopupNewHero.h"
#include "heroes/share/PopupShareFB.h"
#include "heroes/summon/PendingSummon.h"
#include "heroes/summon/UICardSummonComponent.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/SummonRules.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/SummonMessages.h"
#include "model/rules/GameFormula.h"
#include "model/rules/GameUtils.h"
#include "platform/GameAnalytic.h"
#include "ui/UIManager.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {

DESCRIBE(PopupSummonHero, Extends<UIDialog>(), Member<&Self::pnlCards>().Rows<UICardSummonComponent>(),
         Member<&Self::btnOpenAll, &Self::OnClickOpenAll>(), Member<&Self::txt_flip_card>().In("btnOpenAll"),
         MEMBERS(txtTapCards, pnlSummoned),
         Member<&Self::btnSummon, &Self::OnClickedSummon>().In("pnlSummoned"),
         Member<&Self::txtSummon>().In("btnSummon"),
         Member<&Self::btnBack, &Self::OnEscapePress>().In("pnlSummoned"),
         Member<&Self::btnShare, &Self::OnShareClicked>().In("pnlSummoned"));

namespace {

constexpr float kDealInterval = 0.07f,
                kFlightTime = 0.35f;  // seconds between two cards, and for each card's flight

SummonHeroParam Mockup() {
    static Random chance;  // separate from the battle's random numbers
    SummonHeroParam param{.summonType = SummonHeroType::GEM_PACK10};
    for (int i = 0; i < 10; ++i) param.listSummon.push_back(chance.Int(1, 20));
    return param;
}

/// Reports the summoned heroes and the spent gems to analytics. Repeated summons aren't reported.
void Report(const SummonHeroParam& param) {
    const std::string kind = ToLower(ToString(param.summonType));
    GameAnalytic::SummonComplete(kind, param.listSummon);
    const SummonOffer offer = OfferOf(param.summonType);
    if (offer.code == "GE") GameAnalytic::SpendVirtualCurrency(kind, offer.price, "summon_hero");
}

/// Returns true if this kind of summon brings other heroes each day.
bool ChangesDaily(SummonHeroType type) {
    return type >= SummonHeroType::GEM_HEROES_OF_THE_DAY || OfferOf(type).code == "HERO_SCROLL_SPECIAL";
}

/// Returns the place and the scale of a card: in three rows, or in the middle if it is the only one.
std::pair<Vector2, float> PlaceOf(int card, int count) {
    if (count == 1) return {{0, 121}, 1};
    constexpr float kAcross = 264, kUp = 380, kSize = 0.63f;
    constexpr std::array kRows{3, 4, 3};
    int row = 0;
    while (row < 2 && card >= kRows[row]) card -= kRows[row++];
    return {{(card - (kRows[row] - 1) * 0.5f) * kAcross, 121 + (1 - row) * kUp}, kSize};
}

}  // namespace

void PopupSummonHero::Init() {
    Messages::Listen<&PopupSummonHero::OnCardFlipped>(MessageType::OnCardFlipped, this);
    Messages::Listen<&PopupSummonHero::OnReceiveHero>(MessageType::OnReceiveHero, this);
}

void PopupSummonHero::Shown() {
    SfxManager::Play2D("SFX_Menu_1Card_Fly");
    if (useMockupData) param_ = Mockup();
    gains_ = {};
    isOpen_ = true;
    day_ = UtcTime::ToDay();
    const int count = param_.listSummon.Count();
    txtSummon->SetText(Translate(count == 10 ? "UI_SUMMON_10" : "UI_SUMMON_"));
    AddUpGains();
    SetupCard();
    Report(param_);
}

void PopupSummonHero::Hidden() {
    if (!std::exchange(isOpen_, false)) return;
    for (const Ref<UICardSummonComponent>& card : CardsInUse()) card->Reset();
    Messages::Send(MessageType::OnBackAfterSummoned, std::exchange(gains_, {}));
    Messages::Send(MessageType::OnReceivedHeroItem);
}

PopupSummonHero::Cards PopupSummonHero::CardsInUse() const {
    Cards cards;
    for (int i = 0; pnlCards && i < pnlCards->ChildCount(); ++i)
        if (pnlCards->Child(i)->IsActive()) cards.push_back(pnlCards->Child(i)->Get<UICardSummonComponent>());
    return cards;
}

bool PopupSummonHero::IsEachTurned() const {
    return std::ranges::all_of(CardsInUse(), [](const auto& card) { return card->Flipped; });
}

/// Adds up what a batch has brought as soon as it is there, so that nothing is lost if the dialog closes. A
/// hero is a duplicate if it was in the list fetched before the request.
void PopupSummonHero::AddUpGains() {
    const auto add = [](std::shared_ptr<GiftPack>& pack) -> GiftPack& {
        if (!pack) pack = std::make_shared<GiftPack>();
        return *pack;
    };
    if (const auto& bonus = param_.giftPackBonus) {
        if (const int coins = bonus->PrimitiveInts.Get("HC"); coins > 0)
            add(gains_.convertedCommons).IncHeroCoin(coins);
        if (const int essence = bonus->PrimitiveInts.Get("HE"); essence > 0)
            add(gains_.convertedCommons).IncHeroEssence(essence);
        for (int i = 0; i < bonus->Items.Count(); ++i)
            add(gains_.bonus).AddItem(bonus->Items[i], bonus->ItemQuantities[i]);
    }
    std::set<std::string_view> owned;
    const auto& before = PFDataManager::Instance().playerHeroes;
    for (const ItemRef& hero : before) owned.insert(hero->ItemId);
    for (const int id : param_.listSummon) {
        const auto* hero = GameConfigManager::configHero->GetConfigRecordById(id);
        if (!hero || hero->GetHeroRarity() == ItemRarity::Common || owned.insert(hero->catalogId).second)
            continue;
        add(gains_.convertedDuplicated)
            .AddItem(hero->GetHeroShardId(), GameFormula::GetConvertShardByItemRarity(hero->GetHeroRarity()));
    }
}

void PopupSummonHero::SetupCard() {
    const int count = param_.listSummon.Count();
    isRapidTurning_ = false;
    Rows(pnlCards, count, [&](int i, UICardSummonComponent& card) {
        card.SetupCard(GameConfigManager::configHero->GetConfigRecordById(param_.listSummon[i]), count,
                       param_.summonType);
    });
    txt_flip_card->SetText(Translate("UI_RAPID_TURN"));
    txtTapCards->SetActive(false);  // until the cards have flown past it
    pnlSummoned->SetActive(false);
    btnOpenAll->Owner().SetActive(false);
    Run(PlayGiveCardAnim());
}

/// Lets the cards fly to their places one after another.
Routine PopupSummonHero::PlayGiveCardAnim() {
    const Cards cards = CardsInUse();
    const int count = static_cast<int>(cards.size());
    for (int i = 0; i < count; ++i) {
        const auto [place, size] = PlaceOf(i, count);
        const Ref<SceneObject> card = &cards[i]->Owner();
        card->Get<Box>()->SetAnchoredPosition({0, -1300});
        card->transform.SetLocalScale(Vector3(size * 0.5f));
        const Vector3 from = card->transform.LocalPosition();
        Tween::MoveLocallyTo(card, from + Vector3(place.x, place.y + 1300, 0), kFlightTime)
            .Delayed(i * kDealInterval)
            .Unscaled();
        Tween::ScaleTo(card, size, kFlightTime).Delayed(i * kDealInterval).Unscaled();
    }
    co_await UnscaledSeconds(kFlightTime + static_cast<float>(count) * kDealInterval);
    const bool isEachTurned = IsEachTurned();
    txtTapCards->SetActive(!isEachTurned);
    btnOpenAll->Owner().SetActive(count > 1 && !isEachTurned);
}

void PopupSummonHero::OnEscapePress() {
    if (pnlSummoned->IsActive()) CloseDialog();
}

void PopupSummonHero::OnClickOpenAll() {
    if (isRapidTurning_) return OnClickedOpenAllCard();
    txt_flip_card->SetText(Translate("UI_OPEN_ALL"));
    isRapidTurning_ = true;
    Run(RapidTurn());
}

Routine PopupSummonHero::RapidTurn() {
    const Cards cards = CardsInUse();
    for (const Ref<UICardSummonComponent>& card : cards) {
        if (!card || card->Flipped) continue;
        openNextCard_ = false;
        card->OnClickedCard();
        const auto isSeen = [this, card] {
            const bool isDark = card->imgDark->Owner().IsActive();  // nobody would see the next card turn
            return openNextCard_ && !PopupNewHero::isShowingNewHero && !isDark;
        };
        co_await Until(isSeen);
    }
}

void PopupSummonHero::OnClickedOpenAllCard() {
    isRapidTurning_ = false;
    StopRoutines();
    btnOpenAll->Owner().SetActive(false);
    SfxManager::Play2D("SFX_Menu_Card_Reveal");
    for (const Ref<UICardSummonComponent>& card : CardsInUse())
        if (!card->Clicked) card->Reveal();
}

/// Presents a new hero: alone while cards turn automatically, else with all that are waiting, once the card
/// in the middle has been seen.
void PopupSummonHero::OnReceiveHero(const ConfigHeroRecord* hero) {
    auto& waiting = PFDataManager::Instance().cachedGiftHeroes;
    if (!isOpen_ || PopupNewHero::isShowingNewHero || !waiting.Contains(hero)) return;
    const auto isOnStage = [](const auto& card) { return card->imgDark->Owner().IsActive(); };
    if (!isRapidTurning_ && std::ranges::any_of(CardsInUse(), isOnStage)) {
        constexpr float kLooksAgain = 0.1f;  // seconds
        return void(AfterUnscaled(kLooksAgain, this, [this, hero] { OnReceiveHero(hero); }));
    }
    PopupNewHeroParam shown{.configs = waiting};
    if (isRapidTurning_) {
        shown.configs = {hero};
        waiting.RemoveAt(waiting.IndexOf(hero));
    }
    OpenDialog<PopupNewHero>(shown);
}

void PopupSummonHero::OnCardFlipped() {
    openNextCard_ = true;
    if (!isOpen_ || !IsEachTurned()) return;
    txtTapCards->SetActive(false);
    btnOpenAll->Owner().SetActive(false);
    constexpr float kSettles = 1;
    AfterUnscaled(kSettles, this, [this] {
        if (!isOpen_ || !IsEachTurned()) return;
        pnlSummoned->SetActive(true);
        const bool canRepeat = param_.summonType != SummonHeroType::HERO_CHOICE_CARD;
        btnSummon->Owner().SetActive(canRepeat);
        const SummonOffer offer = OfferOf(param_.summonType);
        if (canRepeat) PriceTag::Show(*btnSummon, offer.code, offer.price);
        const ItemRarity worthSharing = param_.listSummon.Count() > 1 ? ItemRarity::Epic : ItemRarity::Rare;
        btnShare->Owner().SetActive(std::ranges::any_of(param_.listSummon, [=](int id) {
            const auto* hero = GameConfigManager::configHero->GetConfigRecordById(id);
            return hero && hero->GetHeroRarity() >= worthSharing;
        }));
        for (const Ref<UICardSummonComponent>& card : CardsInUse()) card->CanShowHero = true;
    });
}

void PopupSummonHero::OnClickedSummon() {
    if (useMockupData || !PlayerMe()) {
        param_ = Mockup();
        return SetupCard();
    }
    if (ChangesDaily(param_.summonType) && UtcTime::ToDay() != day_) {
        ShowFloatingText("UI_REQUEST_OUTDATED");
        return CloseDialog();  // the portal shows the new heroes
    }
    if (!GameUtils::IsValidResourceSummonHero(param_.summonType, Me().Currency, Me().Inventory))
        return ShowFloatingText("UI_INSUFFICIENT_RESOURCE");
    PendingSummon::Ask(param_.summonType,
                       [this, visit = Visit(), type = param_.summonType](SummonHeroResponse& answer) {
                           const Param came{answer.listHeroId, type, answer.giftPackBonus};
                           if (!visit)
                               return OpenDialog<PopupSummonHero>(came);  // the player has left meanwhile
                           param_ = came;
                           AddUpGains();
                           SetupCard();
                       });
}

void PopupSummonHero::OnShareClicked() {
    PopupShareFB::Param shown;
    if (param_.listSummon.Count() > 1) shown.type = PopupShareFB::Type::Share10;
    for (int id : param_.listSummon)
        if (const auto* hero = GameConfigManager::configHero->GetConfigRecordById(id))
            shown.configs.push_back(hero);
    OpenDialog<PopupShareFB>(shown);
}

}  // namespace talvenor
