#include <map>
#include <set>

#include "AtTheScreen.h"
#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "engine/text/Strings.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "heroes/HeroSignals.h"
#include "heroes/collection/DialogLoadModelComponent.h"
#include "heroes/collection/PopupNewHero.h"
#include "heroes/summon/PopupGrandSummon.h"
#include "heroes/summon/PopupHeroChoice.h"
#include "heroes/summon/PopupSummonHero.h"
#include "heroes/summon/PopupSwitchRace.h"
#include "heroes/summon/SummonButton.h"
#include "heroes/summon/UICardSummonComponent.h"
#include "heroes/summon/UIGSDropRate.h"
#include "heroes/summon/UIPortal.h"
#include "items/ItemDetailsComp.h"
#include "items/PopupReward.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroWishlist.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/SummonRules.h"
#include "model/items/GiftPack.h"
#include "model/rules/GameFormula.h"
#include "model/shop/ShopSummon.h"
#include "ui/ActionBackUI.h"
#include "ui/AddPanel.h"
#include "ui/GameUtilsTexts.h"
#include "ui/menu/MainTabsController.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor::backend {

/// What the dialog was opened with.
struct Told : PopupReward {
    static const Param& By(const PopupReward& dialog) { return dialog.*&Told::param_; }
};

struct SummonTest : AtTheScreenTest {
    using Owned = std::map<std::string, int>;
    static inline SummonGains gains;

    StoredPlayer& Kept() { return *backend->Game().Players().Find(Me().PlayerId); }
    void Begin(const std::function<void(StoredPlayer&)>& gift) {
        ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
        backend->Game().Change(Kept(), [&] {
            Kept().currencies["GE"] = 20'000;
            gift(Kept());
        });
        ASSERT_TRUE(Wait([&] { return Me().Currency.Gem == 20'000; }));
        gains = {};
        Messages::Of(MessageType::OnBackAfterSummoned).Add([](const SummonGains& told) { gains = told; });
    }
    UIPortal& Portal() {
        const auto page = MainTabsController::instance->PageAt(MainTabsController::Tab::Store);
        return *page->GetInChildren<UIPortal>(true);
    }
    /// Returns all balances except gems, and the heroes whom the player has.
    Owned Balances() {
        Owned owned{{"HC", Me().Currency.HeroCoin}, {"HE", Me().Currency.HeroEssence}};
        for (const auto& [id, item] : Me().Inventory.All())
            if (item->ItemClass != "Hero") owned[std::string(item->ItemId)] += item->FindRemainQuantity();
        return owned;
    }
    std::multiset<std::string> Heroes() {
        std::multiset<std::string> heroes;
        for (const ItemRef& hero : Me().Inventory.FindFromItemClass("Hero")) heroes.emplace(hero->ItemId);
        return heroes;
    }
    static void Add(Owned& owned, const std::shared_ptr<GiftPack>& pack) {
        if (!pack) return;
        for (const auto& [code, amount] : pack->PrimitiveInts) owned[std::string(code)] += amount;
        for (int i = 0; i < pack->Items.Count(); ++i)
            owned[std::string(pack->Items[i])] += pack->ItemQuantities[i];
    }
    /// Turns all cards, closes the dialogs that introduce heroes, and returns who came.
    std::set<std::string> TurnAll(PopupSummonHero& dialog) {
        EXPECT_TRUE(Wait([&] { return dialog.btnOpenAll->Owner().IsActive(); }));
        dialog.OnClickOpenAll();
        dialog.OnEscapePress();   // the back key has to wait
        dialog.OnClickOpenAll();  // turns the rest
        EXPECT_TRUE(Wait([&] {
            UIManager::Instance().HideDialog(UIDialogName::PopupNewHero);
            return dialog.pnlSummoned->IsActive();
        }));
        std::set<std::string> heroes;
        for (int i = 0; i < dialog.pnlCards->ChildCount(); ++i)
            heroes.insert(dialog.pnlCards->Child(i)->Get<UICardSummonComponent>()->Hero()->catalogId);
        return heroes;
    }
};

TEST_F(SummonTest, ShownHeroesAreAddedToTheCollection) {
    Begin([](StoredPlayer& player) {
        for (const auto* hero : GameConfigManager::configHero->GetListRecordsByRarity(ItemRarity::Rare, true))
            player.AddItem(hero->catalogId);
    });
    Owned expected = Balances();
    std::multiset<std::string> heroes = Heroes();
    for (int tap = 0; tap < 2; ++tap) Portal().OnClickedSummon(SummonHeroType::GEM_PACK10);
    ASSERT_TRUE(Wait([&] { return ShownDialog<PopupSummonHero>(); }));
    PopupSummonHero& dialog = *ShownDialog<PopupSummonHero>();
    std::set<std::string> summoned = TurnAll(dialog);
    EXPECT_TRUE(std::ranges::any_of(summoned, [](const std::string& id) {
        return GameConfigManager::configHero->GetHeroRarityByCatalogId(id) >= ItemRarity::Epic;
    })) << "the first ten never disappoint";

    for (int tap = 0; tap < 2; ++tap) dialog.OnClickedSummon();
    ASSERT_TRUE(Wait([&] { return !dialog.pnlSummoned->IsActive(); })) << "the next ones are dealt";
    summoned.merge(TurnAll(dialog));
    EXPECT_EQ(Me().Currency.Gem, 20'000 - 2 * 2'700) << "a double tap pays once";
    dialog.OnEscapePress();

    for (const auto& pack : {gains.bonus, gains.convertedCommons, gains.convertedDuplicated})
        Add(expected, pack);
    EXPECT_EQ(Balances(), expected);
    for (const std::string& id : summoned)
        if (!heroes.contains(id)) heroes.insert(id);
    EXPECT_EQ(Heroes(), heroes) << "each of them once";
    EXPECT_TRUE(Wait([&] { return ShownDialog<PopupReward>(); }));
}

TEST_F(SummonTest, ADuplicateIsMarkedAsNewOnce) {
    Begin([](StoredPlayer&) {});
    PFDataManager::Instance().GetHeroesList();
    const int hero =
        GameConfigManager::configHero->GetListRecordsByRarity(ItemRarity::Legendary, true)[0]->id;
    OpenDialog<PopupSummonHero>({.listSummon = {hero, hero}});
    for (const bool isNews : {true, false}) {
        const auto card =
            ShownDialog<PopupSummonHero>()->pnlCards->Child(isNews)->Get<UICardSummonComponent>();
        card->OnClickedCard();
        ASSERT_TRUE(Wait([&] { return card->Flipped; }));
        EXPECT_EQ(PopupNewHero::isShowingNewHero, isNews);
        if (!isNews) continue;
        EXPECT_TRUE(Wait([] {
            if (const auto greeting = ShownDialog<PopupNewHero>()) greeting->OnExitClick();
            return !PopupNewHero::isShowingNewHero;
        }));
    }
}

TEST_F(SummonTest, AHeroFromShardsIsMarkedAsNewOnce) {
    const int all = GameFormula::GetConvertShardByItemRarity(ItemRarity::Rare);
    Begin([all](StoredPlayer& player) { player.AddShards("shard_Haze", all - 2); });
    const auto gift = std::make_shared<GiftPack>();
    gift->AddItem("shard_Haze", 2);
    for (const bool isNews : {true, false}) {
        backend->Game().Change(Kept(), [&] { Kept().Grant(*gift); });
        ASSERT_TRUE(Wait([&] { return Heroes().contains("hero_Haze"); }));
        Open<PopupReward>(UIDialogName::PopupReward, PopupReward::Param{.rewards = gift}).OnClick();
        EXPECT_EQ(PopupNewHero::isShowingNewHero, isNews);
        MeetNewHeroes();
        Loop::Run(0.3);
    }
}

TEST_F(SummonTest, ANewHeroWalksInAlsoWhileTheDialogIsStillLaidOut) {
    Begin([](StoredPlayer&) {});
    const auto& dialog =
        Open<PopupNewHero>(UIDialogName::PopupNewHero,
                           PopupNewHeroParam{{GameConfigManager::configHero->GetConfigRecordById(1)}});
    Loop::Run(0.2);
    const Box& stage = *dialog.modelHolder->modelHolder;
    EXPECT_LT(stage.Owner().Child(0)->transform.LocalPosition().x, stage.Area().x)
        << "he stands there already";
    MeetNewHeroes();
}

TEST_F(SummonTest, AGrandSummonBringsWhatItShows) {
    Begin([](StoredPlayer& player) {
        player.AddItem("GRAND_SCROLL", 10);
        player.AddItem("shard_Swift", 7);
    });
    auto& dialog = Open<PopupGrandSummon>(UIDialogName::PopupGrandSummon);
    EXPECT_TRUE(dialog.pnlFirstTimeSummon->IsShown());
    Owned expected = Balances();
    std::multiset<std::string> heroes = Heroes();
    expected.erase("GRAND_SCROLL");
    const int gems = Me().Currency.Gem;
    dialog.OnClickedSummon10();
    dialog.OnClickedSummon10();
    ASSERT_TRUE(Wait([&] { return ShownDialog<PopupReward>(); }));
    EXPECT_EQ(Kept().Section<ShopGrandSummon>().usedFirst10, 1);
    EXPECT_FALSE(dialog.pnlFirstTimeSummon->IsShown());
    const auto& shown = Told::By(*ShownDialog<PopupReward>());
    Add(expected, shown.rewards);
    Add(expected, shown.convertedDuplicated);
    Owned now = Balances();
    EXPECT_EQ(Me().Currency.Gem, gems + expected["GE"]);
    expected.erase("GE");
    for (auto it = expected.begin(); it != expected.end();) {
        std::string id = it->first;
        if (id.ends_with("_FRAGMENT")) now[id] = std::exchange(now[id.substr(0, id.size() - 9)], 0);
        if (id.starts_with("hero_")) {
            heroes.insert(id);
            it = expected.erase(it);
        } else {
            ++it;
        }
    }
    EXPECT_EQ(Heroes(), heroes) << "the first copy of each; the others come as shards";
    std::erase_if(now, [](const auto& entry) { return entry.second == 0; });
    std::erase_if(expected, [](const auto& entry) { return entry.second == 0; });
    EXPECT_EQ(now, expected);
    EXPECT_GE(Heroes().count("hero_Dinger") + Heroes().count("hero_Swift"), 1u)
        << "one of the chosen, the first time";
}

TEST_F(SummonTest, HeroesAreShownEvenIfTheDialogWasClosed) {
    Begin([](StoredPlayer& player) { player.AddItem("GRAND_SCROLL", 10); });
    auto& dialog = Open<PopupGrandSummon>(UIDialogName::PopupGrandSummon);
    dialog.OnClickedSummon10();
    dialog.OnEscapePress();
    ASSERT_EQ(dialog.state, DialogState::Hidden);
    EXPECT_TRUE(Wait([&] { return ShownDialog<PopupReward>(); }));
}

/// While the portal still turns, the server has already granted the heroes.
TEST_F(SummonTest, SummonedHeroesAreShownAfterAReconnect) {
    Begin([](StoredPlayer& player) { player.AddItem("GRAND_SCROLL", 20); });
    const auto summonAndLeave = [&](int scrollsLeft, const std::function<void()>& leave) {
        Owned expected = Balances();
        const std::multiset<std::string> heroes = Heroes();
        const int gems = Me().Currency.Gem;
        Open<PopupGrandSummon>(UIDialogName::PopupGrandSummon).OnClickedSummon10();
        ASSERT_TRUE(Wait([&] { return Me().Inventory.NumGrandScroll() == scrollsLeft; }));
        leave();
        ASSERT_TRUE(Wait([&] { return ShownDialog<PopupReward>(); }));
        PopupReward& reward = *ShownDialog<PopupReward>();
        const auto& shown = *Told::By(reward).rewards;
        Owned came;
        for (int i = 0; i < shown.Items.Count(); ++i)
            came[std::string(shown.Items[i])] = shown.ItemQuantities[i];
        expected["GRAND_SCROLL"] -= 10;
        EXPECT_EQ(came["GE"], Me().Currency.Gem - gems);
        for (const auto& [id, count] : Balances())
            EXPECT_EQ(count - expected[id], came[id] + came[id + "_FRAGMENT"]) << id;
        for (const std::string& id : Heroes()) EXPECT_EQ(heroes.contains(id) ? 0 : 1, came[id]) << id;
        Loop::Run(0.5);
        reward.OnClick();
        Loop::Run(0.5);
        UIDialogManager::Instance().HideAllActiveDialogs();
    };
    summonAndLeave(10, [&] {
        CutTheConnection();
        Answer("UI_RETRY");
    });
    summonAndLeave(0, [&] { Start(); });
}

/// A player who has everything that the portal asks for.
struct PortalTest : SummonTest {
    Ref<SceneObject> screen;
    UIPortal& Shown() {
        Begin([](StoredPlayer& player) {
            player.statistics["stage"] = 1501;
            player.currencies["FP"] = 500;
            player.AddItem("HERO_SCROLL_SPECIAL", 30);
        });
        screen = SceneObject::Create("screen");
        screen->Add<Canvas>();
        AddPanel(screen, "UIPortal");
        Loop::Run(0.1);
        return *screen->GetInChildren<UIPortal>();
    }
    static int PriceOn(const Ref<Button>& button) {
        const std::string price(button->Owner().GetInChildren<Label>()->GetText());
        return std::stoi(price) * (price.ends_with("K") ? 1000 : 1);
    }
    /// Chooses a hero of both rarities, in the order in which the dialog asks for them.
    std::vector<std::string> ChooseTwo(int place) {
        std::vector<std::string> chosen;
        Loop::Run(0.3);
        PopupHeroChoice& choice = *Front<PopupHeroChoice>();
        for (int i = 0; i < 2; ++i) {
            auto& tile = *choice.pnl_heroes_list->Child(place)->Get<HeroTierComp>();
            chosen.push_back(tile.config->catalogId);
            tile.OnClicked();
            EXPECT_EQ(choice.txtButtonSave->GetText(), Translate(i == 0 ? "UI_NEXT" : "UI_SAVE"));
            choice.btnSave->Click();
        }
        EXPECT_TRUE(Wait([&] { return choice.state == DialogState::Hidden; }));
        Loop::Run(0.1);
        return chosen;
    }
};

TEST_F(PortalTest, EachButtonTakesThePriceThatItShows) {
    UIPortal& portal = Shown();
    portal.OnClickedShowPopupDesireSummon();
    const auto wished = ChooseTwo(1);
    EXPECT_EQ(portal.desireHeroEpicSelected->config->catalogId, wished[0]);
    EXPECT_EQ(portal.desireHeroSelected->config->catalogId, wished[1]);
    EXPECT_EQ(Kept().Section<ShopDesireSummon>().heroEpicSelected, wished[0]);
    EXPECT_EQ(Kept().Section<ShopDesireSummon>().heroLegendarySelected, wished[1]);

    const auto balances = [&] {
        return std::array{Me().Currency.Gem, Me().Currency.FriendPoint,
                          Me().Inventory.CountOf("HERO_SCROLL_SPECIAL")};
    };
    using Type = SummonHeroType;
    const std::map<Type, std::pair<size_t, int>> expected{{Type::GEM, {0, 1}},
                                                          {Type::GEM_PACK10, {0, 10}},
                                                          {Type::FRIEND_POINT, {1, 1}},
                                                          {Type::FRIEND_POINT_PACK10, {1, 10}},
                                                          {Type::SUMMON_DESIRE, {0, 1}},
                                                          {Type::SUMMON_DESIRE_PACK_10, {0, 10}},
                                                          {Type::HERO_SPECIAL_SCROLL, {2, 1}},
                                                          {Type::HERO_SPECIAL_SCROLL_PACK10, {2, 10}},
                                                          {Type::GEM_HEROES_OF_THE_DAY, {0, 1}},
                                                          {Type::GEM_HEROES_OF_THE_DAY_10, {0, 10}}};
    EXPECT_TRUE(portal.txtSummon10Guaranteed->Owner().IsActive());
    size_t tried = 0;
    for (const Ref<SummonButton>& button : portal.Owner().GetAllInChildren<SummonButton>()) {
        SCOPED_TRACE(ToString(button->summonType));
        const auto [paid, heroes] = expected.at(button->summonType);
        EXPECT_EQ(button->txtSummon->GetText(), Translate(heroes == 10 ? "UI_SUMMON_10" : "UI_SUMMON_"));
        auto left = balances();
        left[paid] -= PriceOn(button->Owner().Get<Button>());
        for (int tap = 0; tap < 2; ++tap) button->Owner().Get<Button>()->Click();
        ASSERT_TRUE(Wait([&] { return ShownDialog<PopupSummonHero>(); }));
        EXPECT_EQ(balances(), left);
        EXPECT_EQ(ShownDialog<PopupSummonHero>()->txtSummon->GetText(), button->txtSummon->GetText());
        int cards = 0;
        for (const auto& card :
             ShownDialog<PopupSummonHero>()->pnlCards->GetAllInChildren<UICardSummonComponent>())
            cards += card->Owner().IsShown();
        EXPECT_EQ(cards, heroes);
        UIDialogManager::Instance().HideAllActiveDialogs();
        Loop::Run(0.2);
        UIDialogManager::Instance().HideAllActiveDialogs();
        ++tried;
    }
    EXPECT_EQ(tried, expected.size());
    EXPECT_FALSE(portal.txtSummon10Guaranteed->Owner().IsActive()) << "only for the first ten";
    EXPECT_EQ(std::stoi(std::string(portal.txtProgressSummonToken->GetText())),
              portal.sldFillSummonToken->Value());
}

TEST_F(PortalTest, TheGrandSummonFeaturesTheChosenHeroes) {
    UIPortal& portal = Shown();
    backend->Game().Change(Kept(), [&] { Kept().AddItem("GRAND_SCROLL", 3); });
    ASSERT_TRUE(Wait([&] { return Me().Inventory.NumGrandScroll() == 3; }));
    portal.OnClickedGrandSummon();
    Loop::Run(0.3);
    PopupGrandSummon& dialog = *Front<PopupGrandSummon>();
    EXPECT_EQ(dialog.heroEpic->heroId, kGrandEpicHero);
    dialog.OnClickedChooseHeroes();
    Loop::Run(0.3);
    PopupHeroChoice& choice = *Front<PopupHeroChoice>();
    EXPECT_EQ(choice.pnl_heroes_list->Child(0)->Get<HeroTierComp>()->heroId, kGrandLegendaryHero)
        << "the one that was chosen comes first";
    const auto choose = [&] {
        auto& tile = *choice.pnl_heroes_list->Child(3)->Get<HeroTierComp>();
        tile.OnClicked();
        Loop::Run(0.3);
        return tile.heroId;
    };
    const int legendary = choose();
    choice.heroEpicSelectComp->OnClicked();
    const int epic = choose();
    choice.btnSave->Click();
    ASSERT_TRUE(Wait([&] { return choice.state == DialogState::Hidden; }));
    EXPECT_EQ(dialog.heroEpic->heroId, epic);
    EXPECT_EQ(dialog.heroLegendary->heroId, legendary);
    EXPECT_EQ(portal.grandSummonEpicHeroComp->heroId, epic);
    dialog.OnClickedDropRate();
    const auto chances = dialog.pnlDropRate->GetInChildren<UIGSDropRate>()->pnlItems;
    for (const auto& [row, hero] : {std::pair{0, legendary}, {1, epic}}) {
        const auto& name = *chances->Child(row)->FindChild("txtNameQuantity")->Get<Label>();
        const auto* record = GameConfigManager::configHero->GetConfigRecordById(hero);
        EXPECT_TRUE(name.GetText().starts_with(GameUtils::GetNameHero(*record))) << name.GetText();
    }
    ActionBackUI::EventBack();
    EXPECT_FALSE(dialog.pnlDropRate->IsShown());
    EXPECT_EQ(FeaturedHeroes(Me().Data.KeyShop.grandSummon.get()), std::pair(epic, legendary));

    EXPECT_EQ(PriceOn(dialog.btnSummon), 1) << "a scroll";
    EXPECT_GT(PriceOn(dialog.btnSummon10), 1000) << "gems, because there are too few scrolls";
    for (int tap = 0; tap < 2; ++tap) dialog.btnSummon->Click();
    ASSERT_TRUE(Wait([&] { return ShownDialog<PopupReward>(); }));
    EXPECT_EQ(Me().Inventory.NumGrandScroll(), 2);
}

TEST_F(SummonTest, OnlyARaceThatIsBoughtCostsGems) {
    Clock::SetUtcNow(DateTime::Of(2030, 5, 5, 12));
    Begin([](StoredPlayer&) {});
    const auto gems = [&] {
        Wait([] { return true; });  // until the server has answered
        return Me().Currency.Gem;
    };
    const auto featured = [&] { return FeaturedRace(Me().Data.KeyShop.switchRace.get()); };
    const auto tap = [&](PopupSwitchRace& dialog, ERace race) {
        dialog.raceContent->Child(GameFormula::GetIndexRace(race))->Get<Button>()->Click();
    };
    const ERace today = RaceOfTheDay();
    const ERace other = today == ERace::Elf ? ERace::Human : ERace::Elf;

    Open<PopupSwitchRace>(UIDialogName::PopupSwitchRace).CloseDialog();
    EXPECT_EQ(gems(), 20'000) << "looking is free";

    auto& dialog = Open<PopupSwitchRace>(UIDialogName::PopupSwitchRace);
    const auto priced = [&] {  // the races that aren't unlocked
        std::set<ERace> races;
        for (int i = 0; i < dialog.raceContent->ChildCount(); ++i) {
            const Ref<SceneObject> tile = dialog.raceContent->Child(i);
            const bool isPriced = tile->FindChild("btnPrice")->IsShown();
            EXPECT_NE(tile->FindChild("pnlBought")->IsShown(), isPriced);
            EXPECT_EQ(tile->FindChild("imgRace")->Get<Image>()->GetMaterial() != nullptr, isPriced);
            if (isPriced) races.insert(GameFormula::GetRaceAvailableByIndex(i));
        }
        return races;
    };
    EXPECT_EQ(priced().size(), 4u);
    EXPECT_FALSE(priced().contains(today));
    tap(dialog, other);
    Answer("UI_YES");
    ASSERT_TRUE(Wait([&] { return featured() == other; }));
    EXPECT_EQ(priced().size(), 3u);
    EXPECT_FALSE(priced().contains(other));
    EXPECT_EQ(gems(), 19'700);
    tap(dialog, today);
    dialog.CloseDialog();
    ASSERT_TRUE(Wait([&] { return featured() == today; }));
    EXPECT_EQ(gems(), 19'700) << "what is unlocked can be changed freely";

    tap(Open<PopupSwitchRace>(UIDialogName::PopupSwitchRace), other);
    Clock::SetUtcNow(DateTime::Of(2030, 5, 6, 0, 0, 1));
    dialog.CloseDialog();
    EXPECT_EQ(gems(), 19'700) << "it was unlocked only until midnight";
    EXPECT_EQ(featured(), RaceOfTheDay());
}

TEST_F(SummonTest, ScrollsAreUsedBeforeGems) {
    Begin([](StoredPlayer& player) {
        player.AddItem("HERO_SCROLL_COMMON");
        player.FindItem("HERO_SCROLL_COMMON")->RemainingUses = 11;
        player.AddItem("GRAND_SCROLL");
    });
    ASSERT_EQ(Me().Inventory.CountOf("HERO_SCROLL_COMMON"), 11);
    for (const SummonHeroType type : {SummonHeroType::GEM_PACK10, SummonHeroType::GEM}) {
        const int left = type == SummonHeroType::GEM ? 0 : 1;
        for (const Ref<SummonButton>& button : Portal().Owner().GetAllInChildren<SummonButton>(true))
            if (button->summonType == type) button->OnClicked();
        ASSERT_TRUE(Wait([&] { return Me().Inventory.CountOf("HERO_SCROLL_COMMON") == left; }));
        EXPECT_EQ(Me().Currency.Gem, 20'000);
        ASSERT_TRUE(Wait([&] { return ShownDialog<PopupSummonHero>(); }));
        UIDialogManager::Instance().HideAllActiveDialogs();
        Loop::Run(0.5);
    }
    // A grand summon may bring scrolls, so this only looks at the prices.
    for (const int scrolls : {1, 10}) {
        backend->Game().Change(Kept(), [&] { Kept().FindItem("GRAND_SCROLL")->RemainingUses = scrolls; });
        ASSERT_TRUE(Wait([&] { return Me().Inventory.NumGrandScroll() == scrolls; }));
        auto& dialog = Open<PopupGrandSummon>(UIDialogName::PopupGrandSummon);
        EXPECT_EQ(PriceOn(dialog.btnSummon), 1);
        EXPECT_EQ(PriceOn(dialog.btnSummon10) == 10, scrolls == 10);
        dialog.CloseDialog();
        Loop::Run(0.5);
    }
}

TEST_F(PortalTest, DotsAndMarksTellWhatIsReady) {
    UIPortal& portal = Shown();
    const auto dots = [&] {
        std::set<std::string> types;
        for (const Ref<SummonButton>& button : portal.Owner().GetAllInChildren<SummonButton>())
            if (button->noti->IsShown()) types.emplace(ToString(button->summonType));
        return types;
    };
    EXPECT_EQ(dots(), (std::set<std::string>{"FRIEND_POINT", "FRIEND_POINT_PACK10", "HERO_SPECIAL_SCROLL",
                                             "HERO_SPECIAL_SCROLL_PACK10"}))
        << "gems are no reason to come here";
    EXPECT_FALSE(portal.notiGrandSummon->IsShown());
    EXPECT_TRUE(portal.txtFirstTimeSummonGS->IsShown());
    const ERace race = FeaturedRace(nullptr);
    EXPECT_EQ(portal.txtCurrentRace->GetText(), Translate("ChessName/UI_RACE_" + ToUpper(ToString(race))));
    for (int i = 0; i < portal.listImageRaces->ChildCount(); ++i)
        EXPECT_EQ(portal.listImageRaces->Child(i)->Get<Image>()->GetMaterial() == nullptr,
                  GameFormula::GetRaceAvailableByIndex(i) == race);

    const auto* today = GameConfigManager::ConfigHeroWishlist->GetConfigRecord();
    const std::pair<Ref<ItemDetailsComp>, std::string> heroesOfTheDay[] = {
        {portal.heroLegendaryHOTD, today->heroLegendary},
        {portal.heroEpic1HOTD, today->heroEpic1},
        {portal.heroEpic2HOTD, today->heroEpic2},
        {portal.heroEpic3HOTD, today->heroEpic3}};
    for (const auto& [cell, id] : heroesOfTheDay)
        EXPECT_EQ(
            cell->imgHeroAvatar->GetPicture(),
            SpriteResource::GetSprite(GameConfigManager::configHero->GetConfigRecordByCatalogId(id)->name));

    const auto use = [&](int legendary, int epic) {
        backend->Game().Change(Kept(), [&] {
            Kept().AddItem("GRAND_SCROLL");
            Kept().AddItem("HERO_SCROLL_COMMON");
            Kept().Edit<ShopGrandSummon>([](auto& choice) { choice.usedFirst10 = 1; });
            Kept().Edit<ShopDesireSummon>([&](auto& wishes) {
                wishes.countSummonLegendary = legendary, wishes.countSummonEpic = epic;
                wishes.expiredAt = Clock::UtcNow().AddDays(9);
            });
        });
        EXPECT_TRUE(Wait([&] {
            const auto& wishes = Me().Data.KeyShop.shopDesireSummon;
            return wishes && wishes->countSummonLegendary == legendary && wishes->countSummonEpic == epic;
        }));
        portal.ActiveOnEnable();
    };
    use(999, 0);
    EXPECT_TRUE(portal.notiGrandSummon->IsShown());
    EXPECT_FALSE(portal.txtFirstTimeSummonGS->IsShown());
    EXPECT_TRUE(dots().contains("GEM")) << "a scroll pays for it";
    EXPECT_TRUE(portal.desireHeroSelected->Selected()) << "no legendary hero comes any more";
    EXPECT_FALSE(portal.desireHeroEpicSelected->Selected());
    const std::string chances(portal.txtChanceGetDesireSummon->GetText());
    EXPECT_NE(chances.find(Translate("UI_LEGENDARY") + " (0/"), std::string::npos) << chances;
    EXPECT_EQ(chances.find(Translate("UI_EPIC") + " (0/"), std::string::npos) << chances;
    EXPECT_TRUE(portal.pnlDesireButtons->IsShown());
    use(999, 999);
    EXPECT_TRUE(portal.desireHeroEpicSelected->Selected());
    EXPECT_FALSE(portal.pnlDesireButtons->IsShown());
    EXPECT_TRUE(portal.txtRefreshDesireSummon->Owner().IsShown());
}

TEST_F(SummonTest, TurnedCardsShowTheirHeroesAndWhatCanBeDoneNext) {
    Begin([](StoredPlayer&) {});
    const auto hero = [](ItemRarity rarity, size_t place) {
        return GameConfigManager::configHero->GetListRecordsByRarity(rarity, true)[place];
    };
    const auto *rare = hero(ItemRarity::Rare, 2), *other = hero(ItemRarity::Rare, 3),
               *epic = hero(ItemRarity::Epic, 0);
    backend->Game().Change(Kept(), [&] { Kept().AddItem(epic->catalogId); });
    ASSERT_TRUE(Wait([&] { return Heroes().contains(std::string(epic->catalogId)); }));
    PFDataManager::Instance().GetHeroesList();
    const struct {
        std::vector<const ConfigHeroRecord*> heroes;
        SummonHeroType type;
        int price;  // 0: this can't be repeated
        bool isWorthSharing;
    } cases[] = {{{rare}, SummonHeroType::GEM, 300, true},
                 {{rare, other}, SummonHeroType::GEM_PACK10, 2700, false},
                 {{rare, epic}, SummonHeroType::HERO_CHOICE_CARD, 0, true}};
    for (const auto& [heroes, type, price, isWorthSharing] : cases) {
        SCOPED_TRACE(ToString(type));
        List<int> ids = kEmpty;
        for (const auto* one : heroes) ids.push_back(one->id);
        OpenDialog<PopupSummonHero>({.listSummon = ids, .summonType = type});
        PopupSummonHero& dialog = *ShownDialog<PopupSummonHero>();
        const auto cards = dialog.pnlCards->GetAllInChildren<UICardSummonComponent>();
        EXPECT_FALSE(cards[0]->pnlFace->IsShown());
        for (const auto& card : cards) card->Reveal();
        ASSERT_TRUE(Wait([&] {
            MeetNewHeroes();
            return dialog.pnlSummoned->IsActive();
        }));
        for (size_t i = 0; i < heroes.size(); ++i) {
            EXPECT_EQ(cards[i]->txt_name->GetText(), GameUtils::GetNameHero(*heroes[i]));
            EXPECT_EQ(cards[i]->txtRarity->GetText(),
                      GameUtils::GetItemRarityText(heroes[i]->GetHeroRarity()));
        }
        EXPECT_EQ(dialog.btnSummon->Owner().IsShown(), price > 0);
        if (price > 0) EXPECT_EQ(PriceOn(dialog.btnSummon), price);
        EXPECT_EQ(dialog.btnShare->Owner().IsShown(), isWorthSharing);
        if (price == 0)
            for (const bool isNew : {true, false}) {
                cards[!isNew]->OnClickedCard();
                Loop::Run(0.3);
                EXPECT_EQ(ShownDialog<PopupNewHero>()->txtGreeting->Owner().IsShown(), isNew);
                MeetNewHeroes();
                Loop::Run(0.3);
            }
        UIDialogManager::Instance().HideAllActiveDialogs();
        Loop::Run(0.3);
    }
}

}  // namespace talvenor::backend
