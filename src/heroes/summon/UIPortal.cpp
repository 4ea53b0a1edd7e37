#include "heroes/summon/UIPortal.h"

#include "assets/SpriteResource.h"
#include "battle/GameManager.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Slider.h"
#include "foundation/QEVGameConst.h"
#include "foundation/UtcTime.h"
#include "heroes/HeroSignals.h"
#include "heroes/summon/PendingSummon.h"
#include "heroes/summon/PopupHeroChoice.h"
#include "heroes/summon/PopupSummonHero.h"
#include "heroes/summon/SummonButton.h"
#include "items/Claim.h"
#include "items/ItemDetail.h"
#include "items/ItemDetailsComp.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroWishlist.h"
#include "model/config/GameConfigManager.h"
#include "model/config/GameFeature.h"
#include "model/heroes/SummonRules.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/SummonMessages.h"
#include "model/rules/GameFormula.h"
#include "model/rules/GameUtils.h"
#include "model/shop/ShopSummon.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/CountTimerComp.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(UIPortal,
         MEMBERS(sldFillSummonToken, txtProgressSummonToken, txtSummonBonusQuantity, txtSummonBonusDesc,
                 txtSummon10Guaranteed, imgSummonBonus, txtCurrentRace, imgCurrentRace, listImageRaces,
                 txtPanelRaceActive, grandSummonGO, notiGrandSummon, txtFirstTimeSummonGS,
                 grandSummonEpicHeroComp, grandSummonLegendHeroComp, pnlHeroesOfTheDay, heroLegendaryHOTD,
                 heroEpic1HOTD, heroEpic2HOTD, heroEpic3HOTD, txtRefreshHOTD, pnlDesireSummon,
                 pnlDesireButtons, txtChanceGetDesireSummon, txtRefreshDesireSummon, desireHeroSelected,
                 desireHeroEpicSelected, listFxHeroUltimate),
         Operation<&Self::OnClickedShowPopupDesireSummon>(), Operation<&Self::OnClickedGrandSummon>(),
         Operation<&Self::OnClickedSwitchRace>(), Operation<&Self::OnClickedShowPopupWishlist>());

namespace {

void ShowHero(HeroTierComp& tile, const ConfigHeroRecord* hero) {
    if (hero) tile.LoadUI(*hero, 1, static_cast<int>(hero->GetHeroRarity()), 0);
    tile.SetEmpty(!hero);
}

}  // namespace

void UIPortal::OnCreated() {
    for (const Ref<HeroTierComp>& tile : {grandSummonEpicHeroComp, grandSummonLegendHeroComp})
        tile->OnClick = [this](HeroTierComp&) { OnClickedGrandSummon(); };
    for (const Ref<HeroTierComp>& tile : {desireHeroSelected, desireHeroEpicSelected})
        tile->OnClick = [this](HeroTierComp&) { OnClickedShowPopupDesireSummon(); };
    Messages::Listen<&UIPortal::OnBackAfterSummoned>(MessageType::OnBackAfterSummoned, this);
    Messages::Listen<&UIPortal::ShowRace>(MessageType::OnSwitchRaceSuccess, this);
    Messages::Listen<&UIPortal::OnChangedGrandHero>(MessageType::OnChangedGrandHero, this);
    Messages::Listen<&UIPortal::RefreshSoon>(MessageType::OnUseGrandSummon, this);
}

void UIPortal::OnEnabled() {
    SubscribeToPlayer();
    ActiveOnEnable();
}

void UIPortal::SubscribeToPlayer() {
    const auto follow = [this](const auto&... events) {
        (events.template AddWhileShown<&UIPortal::RefreshSoon>(this), ...);
    };
    const ClientDataPlayer& me = Me();
    follow(me.Inventory.OnChangedScrollAmount, me.Inventory.OnChangedSpecialScrollAmount,
           me.Inventory.OnChangedGrandScrollAmount, me.Inventory.OnRevokeItem,
           me.Currency.OnFriendPointChanged, me.Statistic.OnSummonTokenChanged,
           me.Statistic.OnSummon10Changed);
    RefreshSoon();
}

/// Updates the screen a frame later, because the player's events are raised before the new values are there.
void UIPortal::RefreshSoon() {
    AfterUnscaled(0, this, [this] {
        if (IsEnabledAndShown()) ActiveOnEnable();
    });
}

void UIPortal::ActiveOnEnable() {
    ShowRace(FeaturedRace(Me().Data.KeyShop.switchRace.get()));
    txtPanelRaceActive->Init(
        {}, UtcTime::Tomorrow(), [this] { RefreshSoon(); }, "UI_REFRESH_IN");
    for (const Ref<SummonButton>& button : Owner().GetAllInChildren<SummonButton>(true)) button->Refresh();
    ShowGauge(Me().Statistic.SummonToken);
    txtSummon10Guaranteed->Owner().SetActive(Me().Statistic.Summon10 == 0);
    ShowGrandSummon();
    ShowDesireSummon();
    ShowHeroesOfTheDay();
}

void UIPortal::ShowRace(ERace race) {
    txtCurrentRace->SetText(Translate("ChessName/UI_RACE_" + ToUpper(ToString(race))));
    imgCurrentRace->SetPicture(SpriteResource::GetSprite("img_banner_" + std::string(ToString(race))));
    Rows(listImageRaces, QEVGameConst::MAX_RACE_CAN_SWITCH, [&](int i, Image& icon) {
        const ERace one = GameFormula::GetRaceAvailableByIndex(i);
        icon.SetPicture(SpriteResource::GetRaceSprite(one));
        icon.SetMaterial(one == race ? nullptr : SpriteResource::UIGrayScale);
    });
}

void UIPortal::ShowGauge(int totalToken) {
    const SummonGauge gauge = SummonGauge::At(totalToken);
    sldFillSummonToken->SetLimits(0, static_cast<float>(gauge.needed));
    sldFillSummonToken->SetValue(static_cast<float>(gauge.reached));
    txtProgressSummonToken->SetText(Format("{0}/{1}", gauge.reached, gauge.needed));
    if (gauge.gifts.empty()) return;
    const SummonGauge::Gift& best = gauge.gifts.back();
    imgSummonBonus->SetPicture(SpriteResource::GetItemConsumable(best.item));
    txtSummonBonusDesc->SetText(GameUtils::GetTimeItemConsumableWithNoName(best.item));
    txtSummonBonusQuantity->SetText(best.quantity > 1 ? std::to_string(best.quantity) : "");
}

void UIPortal::ShowGrandSummon() {
    grandSummonGO->SetActive(Me().IsUnlocked(GameFeature::GrandSummon));
    notiGrandSummon->SetActive(Me().Inventory.NumGrandScroll() > 0);
    const auto& choice = Me().Data.KeyShop.grandSummon;
    const auto [epic, legendary] = FeaturedHeroes(choice.get());
    OnChangedGrandHero(epic, legendary);
    txtFirstTimeSummonGS->SetActive(!choice || choice->usedFirst10 < 1);
}

void UIPortal::ShowDesireSummon() {
    pnlDesireSummon->SetActive(Me().IsUnlocked(GameFeature::DesireSummon));
    const auto& wishes = Me().Data.KeyShop.shopDesireSummon;
    const WishesLeft left = CountWishes(wishes.get(), Me().Statistic.VipLevel);
    const auto count = [](const char* rarity, int many, int most) {
        return Translate("UI_WITH_NOTE", Translate(rarity), Format("{0}/{1}", many, most));
    };
    txtChanceGetDesireSummon->SetText(
        Translate("UI_NAMED", Translate("UI_MONTHLY_CHANCE"),
                  count("UI_EPIC", left.epic, left.mostEpic) + "  " +
                      count("UI_LEGENDARY", left.legendary, left.mostLegendary)));
    const auto find = [](const Text& id) {
        return GameConfigManager::configHero->GetConfigRecordByCatalogId(id);
    };
    ShowHero(*desireHeroSelected, wishes ? find(wishes->heroLegendarySelected) : nullptr);
    ShowHero(*desireHeroEpicSelected, wishes ? find(wishes->heroEpicSelected) : nullptr);
    desireHeroSelected->SetSelected(left.legendary < 1);
    desireHeroEpicSelected->SetSelected(left.epic < 1);
    const bool isLimited = left.AreAllGone();
    pnlDesireButtons->SetActive(!isLimited);
    for (const Ref<SceneObject>& glow : listFxHeroUltimate) glow->SetActive(!isLimited);
    txtRefreshDesireSummon->Owner().SetActive(isLimited);
    if (!isLimited) return;
    txtRefreshDesireSummon->Init(
        {}, wishes->expiredAt, [this] { RefreshSoon(); }, "UI_REFRESH_IN");
    if (const Ref<SceneObject> page = pnlDesireSummon->Parent())
        pnlDesireSummon->SetSiblingIndex(page->ChildCount() - 1);
}

void UIPortal::ShowHeroesOfTheDay() {
    const auto* today = GameConfigManager::ConfigHeroWishlist->GetConfigRecord();
    pnlHeroesOfTheDay->SetActive(today && Me().IsUnlocked(GameFeature::HeroesOfTheDay));
    if (!today) return;
    heroLegendaryHOTD->SetupItem(MakeItemDetail(today->heroLegendary, 1));
    heroEpic1HOTD->SetupItem(MakeItemDetail(today->heroEpic1, 1));
    heroEpic2HOTD->SetupItem(MakeItemDetail(today->heroEpic2, 1));
    heroEpic3HOTD->SetupItem(MakeItemDetail(today->heroEpic3, 1));
    txtRefreshHOTD->Init(
        {}, UtcTime::Tomorrow(), [this] { RefreshSoon(); }, "UI_REFRESH_IN");
}

void UIPortal::OnClickedSummon(SummonHeroType summonType) {
    if (!PlayerMe()) return UIManager::Instance().ShowDialog(UIDialogName::PopupSummonHero, {}, true);
    if (!GameUtils::IsValidResourceSummonHero(summonType, Me().Currency, Me().Inventory))
        return ShowFloatingText("UI_INSUFFICIENT_RESOURCE");
    if (summonType == SummonHeroType::SUMMON_DESIRE || summonType == SummonHeroType::SUMMON_DESIRE_PACK_10) {
        const auto& wishes = Me().Data.KeyShop.shopDesireSummon;
        if (!wishes || wishes->heroEpicSelected.empty() || wishes->heroLegendarySelected.empty())
            return ShowFloatingText("UI_DESIRE_HERO_EMPTY");
    }
    PendingSummon::Ask(summonType, [summonType](SummonHeroResponse& answer) {
        OpenDialog<PopupSummonHero>({answer.listHeroId, summonType, answer.giftPackBonus});
    });
}

void UIPortal::OnBackAfterSummoned(const SummonGains& gains) {
    RefreshSoon();
    PFDataManager::Instance().GetHeroesList();
    if (!gains.bonus && !gains.convertedCommons && !gains.convertedDuplicated) return;
    AfterUnscaled(0.1f, this, [gains] {
        Claim::ShowReward({.type = PopupReward::Type::Summon,
                           .rewards = gains.bonus,
                           .convertedCommons = gains.convertedCommons,
                           .convertedDuplicated = gains.convertedDuplicated});
    });
}

void UIPortal::OnChangedGrandHero(int epic, int legendary) {
    ShowHero(*grandSummonEpicHeroComp, GameConfigManager::configHero->GetConfigRecordById(epic));
    ShowHero(*grandSummonLegendHeroComp, GameConfigManager::configHero->GetConfigRecordById(legendary));
}

void UIPortal::OnClickedShowPopupDesireSummon() {
    const auto& wishes = Me().Data.KeyShop.shopDesireSummon;
    if (CountWishes(wishes.get(), Me().Statistic.VipLevel).AreAllGone())
        return ShowFloatingText("UI_ALREADY_COLLECTED");
    OpenDialog<PopupHeroChoice>({.lastHeroSelected = wishes ? wishes->heroLegendarySelected : Text(),
                                 .lastHeroEpicSelected = wishes ? wishes->heroEpicSelected : Text(),
                                 .OnHeroSelected =
                                     [self = Ref(this)](const List<Text>& ids, const auto& close) {
                                         if (self) self->ChooseDesireHeroes(ids, close);
                                     },
                                 .ignoreSpecialRace = true});
}

void UIPortal::ChooseDesireHeroes(const List<Text>& catalogIds, const std::function<void()>& close) {
    DesireSummonSelectHeroRequest chosen;
    Text legendary, epic;
    for (const Text& id : catalogIds) {
        const auto* hero = GameConfigManager::configHero->GetConfigRecordByCatalogId(id);
        if (!hero) continue;
        const bool isLegendary = hero->GetHeroRarity() == ItemRarity::Legendary;
        (isLegendary ? chosen.heroLegendaryId : chosen.heroEpicId) = hero->id;
        (isLegendary ? legendary : epic) = id;
    }
    if (chosen.heroLegendaryId == 0 && chosen.heroEpicId == 0) return;
    ask_.Send(chosen, [this, legendary, epic, close] {
        auto& wishes = PlayerMe()->Data.KeyShop.shopDesireSummon;
        if (!wishes) wishes = std::make_shared<ShopDesireSummon>();
        wishes->heroLegendarySelected = legendary;
        wishes->heroEpicSelected = epic;
        RefreshSoon();
        close();
    });
}

void UIPortal::OnClickedGrandSummon() { OpenDialog(UIDialogName::PopupGrandSummon); }
void UIPortal::OnClickedSwitchRace() { OpenDialog(UIDialogName::PopupSwitchRace); }
void UIPortal::OnClickedShowPopupWishlist() { OpenDialog(UIDialogName::PopupWishlistInfo); }

}  // namespace talvenor
