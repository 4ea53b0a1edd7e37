#include "OwnItemsTest.h"
#include "battle/presentation/UISkillInfoComp.h"
#include "engine/core/Messages.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"
#include "foundation/UtcTime.h"
#include "heroes/HeroSignals.h"
#include "heroes/collection/ClientRateHeroManager.h"
#include "heroes/collection/HeroTierInfoComp.h"
#include "heroes/collection/HeroesSubTab.h"
#include "heroes/collection/PopupHeroInfo.h"
#include "heroes/collection/PopupHeroSkin.h"
#include "heroes/collection/PopupHeroStats.h"
#include "heroes/collection/PopupHeroStory.h"
#include "heroes/collection/PopupNewHero.h"
#include "heroes/collection/PopupRateHero.h"
#include "heroes/collection/PopupSynergyInfo.h"
#include "heroes/collection/PopupTrialHero.h"
#include "heroes/collection/SynergyTab.h"
#include "heroes/collection/UIAscendInfo.h"
#include "heroes/collection/UIHeroSkillComp.h"
#include "heroes/collection/UIHeroesTab.h"
#include "heroes/collection/UIReviewComp.h"
#include "heroes/collection/UISkillTab.h"
#include "heroes/progression/LevelUpHeroComp.h"
#include "heroes/progression/PopupHeroLvlUpConfirm.h"
#include "heroes/progression/PopupHeroStatsUp.h"
#include "heroes/progression/PopupResetLvlHero.h"
#include "heroes/team_setup/Bench.h"
#include "items/ItemGrid.h"
#include "items/PopupReward.h"
#include "items/artifacts/HeroInfoArtifactComp.h"
#include "items/artifacts/PopupArtifactEquip.h"
#include "items/artifacts/PopupArtifactInfo.h"
#include "items/gear/GearComp.h"
#include "items/gear/HeroInfoGearComp.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroLevelCap.h"
#include "model/config/ConfigHeroSkinShop.h"
#include "model/config/ConfigLevelUpHeroRequire.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/TrialHeroes.h"
#include "model/items/GiftPack.h"
#include "model/rules/GameFormula.h"
#include "model/shop/OfferEvents.h"
#include "ui/menu/MainTabsController.h"
#include "ui/widgets/CountTimerComp.h"
#include "ui/widgets/HeroStatRow.h"
#include "ui/widgets/HeroStatsUpComp.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor::backend {

/// A player with a few heroes, who looks through the list of all heroes.
struct HeroListTest : OwnItemsTest {
    void SetUp() override {
        OwnItemsTest::SetUp();
        Have([](StoredPlayer& player) {
            player.items = kEmpty;
            const auto add = [&](const char* id, const char* level, const char* tier, const char* division) {
                player.AddItem(id).CustomData = {{"lv", level}, {"t", tier}, {"d", division}};
            };
            add("hero_Durin", "12", "3", "0");
            add("hero_Bram", "9", "0", "0");
            add("hero_Kha", "30", "2", "1");
            add("hero_Ares", "12", "3", "1");
            player.AddItem("shard_Kha", 500);
        });
        Loop::Run(1.5);  // the menu takes no taps in its first second
        MainTabsController::instance->OnChangeTabClick(MainTabsController::Tab::Heroes);
        Loop::Run(0.5);
    }
    /// Changes the player's record, and tells the lists of heroes.
    void Have(const std::function<void(StoredPlayer&)>& change) {
        Change(change);
        Messages::Send(MessageType::OnReceivedHeroItem);
    }
    HeroesSubTab& List() {
        return *MainTabsController::instance->PageAt(MainTabsController::Tab::Heroes)
                    ->GetInChildren<HeroesSubTab>();
    }
    static std::vector<Ref<HeroTierComp>> Tiles(const Ref<SceneObject>& part) {
        auto tiles = part->GetAllInChildren<HeroTierComp>();
        std::erase_if(tiles, [](const auto& tile) { return !tile->Owner().IsShown(); });
        return tiles;
    }
    /// Returns the names, levels and stars on the tiles. A hero whom the player lacks has neither.
    static std::string Shown(const Ref<SceneObject>& part) {
        std::string shown;
        for (const auto& tile : Tiles(part)) {
            shown += tile->config->name;
            if (tile->txtLevel->Owner().IsActive()) shown += Plain(tile->txtLevel);
            for (int i = 0; i < tile->contentTierStar->ChildCount(); ++i)
                if (tile->contentTierStar->Child(i)->IsShown()) shown += "*";
            shown += " ";
        }
        return shown;
    }
    static void Filter(const Ref<SceneObject>& filters, int place) {
        filters->Child(place)->GetInChildren<Button>()->Click();
    }
    PopupHeroInfo& Page(int place) {
        Tiles(List().ascension_content)[place]->OnClicked();
        Loop::Run(0.5);
        return *Front<PopupHeroInfo>();
    }
    /// Returns which buttons the page of a hero has.
    static std::string ButtonsOf(const PopupHeroInfo& page) {
        std::string shown;
        for (const auto& [name, button] : {std::pair{"ascend ", &page.btnRequestAscend->Owner()},
                                           {"level ", &page.levelUpHeroComp->btnLevelUp->Owner()},
                                           {"equip ", &page.btnEquipGears->Owner()},
                                           {"strip ", &page.btnRemoveGears->Owner()},
                                           {"share ", &page.btn_share_fb->Owner()},
                                           {"story ", &page.btn_story->Owner()},
                                           {"skins ", &*page.btn_skin_system},
                                           {"rate ", &*page.btn_rate}})
            if (button->IsShown()) shown += name;
        return shown;
    }
};

TEST_F(HeroListTest, TheBestComeFirstAndFiltersHideTheOthers) {
    constexpr int kHuman = 3, kGod = 6, kWarrior = 6;
    HeroesSubTab& list = List();
    EXPECT_EQ(Shown(list.ascension_content), "KhaLv.30** AresLv.12** DurinLv.12* ");
    EXPECT_TRUE(Shown(list.common_content).starts_with("BramLv.9* Corin ")) << Shown(list.common_content);
    for (const auto& tile : Tiles(list.collect_content)) EXPECT_FALSE(Item(tile->config->catalogId));
    EXPECT_EQ(list.txt_sort->GetText(), Translate("UI_SORTED_BY_LEVEL"));
    list.OnClickSortByTierLevel();
    EXPECT_EQ(Shown(list.ascension_content), "AresLv.12** DurinLv.12* KhaLv.30** ");
    EXPECT_EQ(list.txt_sort->GetText(), Translate("UI_SORTED_BY_TIER"));

    const auto marked = [&] {
        std::string races;
        for (int i = 0; i < list.pnlRaces->ChildCount(); ++i)
            if (list.pnlRaces->Child(i)->FindChild("Mark")->IsActive()) races += std::to_string(i);
        return races;
    };
    EXPECT_EQ(marked(), "");
    Filter(list.pnlRaces, kHuman);
    EXPECT_EQ(marked(), "3");
    EXPECT_EQ(Shown(list.ascension_content), "DurinLv.12* ");
    EXPECT_EQ(Shown(list.common_content), "BramLv.9* Corin ");
    Filter(list.pnlRaces, kGod);
    EXPECT_EQ(Shown(list.ascension_content), "AresLv.12** ");
    EXPECT_EQ(Shown(list.collect_content), "Lorki Hades Odin ");
    EXPECT_FALSE(list.common->IsActive()) << "no god is common";
    Filter(list.pnlClasses, kWarrior);
    EXPECT_EQ(Shown(list.collect_content), "Odin ") << "both filters count";
    Filter(list.pnlRaces, kGod);
    EXPECT_EQ(Shown(list.ascension_content), "AresLv.12** KhaLv.30** ")
        << "a second tap takes the filter off";
}

TEST_F(HeroListTest, ShardsFromADuplicateCountAtOnce) {
    Change([](StoredPlayer& player) { player.AddItem("shard_Ares", 60); });
    const auto shards = std::make_shared<GiftPack>();
    shards->AddItem("shard_Ares", 60);
    auto& reward =
        Open<PopupReward>(UIDialogName::PopupReward, PopupReward::Param{.convertedDuplicated = shards});
    Loop::Run(1);
    reward.OnClick();
    EXPECT_EQ(Tiles(List().ascension_content)[1]->shardOwned, 60);
}

TEST_F(HeroListTest, ATapTakesOneLevelForThePriceShown) {
    const auto& prices = *GameConfigManager::ConfigLevelUpHeroRequire;
    Change([&](StoredPlayer& player) {
        player.currencies["GO"] = prices.GetRecordByIndex(13)->Gold + 7;
        player.currencies["HX"] = prices.GetRecordByIndex(13)->HeroExp + 900;
    });
    PopupHeroInfo& page = Page(1);
    const LevelUpHeroComp& panel = *page.levelUpHeroComp;
    EXPECT_EQ(page.txt_name->GetText(), "Ares");
    EXPECT_EQ(page.txt_level->GetText(), "12");
    EXPECT_EQ(Plain(panel.txtRequireGold), "2116/2109");
    EXPECT_EQ(Plain(panel.txtRequireHeroExp), "1879/979");
    EXPECT_FALSE(panel.txtRequireHeroEssence->Owner().IsActive()) << "this level needs none";

    const int health = std::stoi(page.txt_health->GetText()), power = std::stoi(page.txtPower->GetText());
    Tap(&panel.btnLevelUp->Owner());
    ASSERT_TRUE(Wait([&] { return page.txt_level->GetText() == "13"; }));
    EXPECT_EQ(PFHero::GetLevel(*Item("hero_Ares")), 13);
    EXPECT_EQ(Me().Currency.Gold, 7);
    EXPECT_EQ(Plain(panel.txtRequireGold), "7/" + std::to_string(prices.GetRecordByIndex(14)->Gold));
    EXPECT_GT(std::stoi(page.txtPower->GetText()), power);
    const int gained = std::stoi(page.txt_health->GetText()) - health;
    EXPECT_NE(Plain(page.pnlStatsChange->GetInChildren<Label>())
                  .find(std::string(Translate("UI_HEALTH")) + " +" + std::to_string(gained) + "\n"),
              std::string::npos);
    Tap(&panel.btnLevelUp->Owner());
    EXPECT_TRUE(IsTold("UI_NOT_ENOUGH_GOLD"));

    page.LoadNext();
    EXPECT_EQ(page.txt_name->GetText(), "Durin") << "in the order of the list";
    page.LoadNext();
    EXPECT_EQ(page.txt_name->GetText(), "Kha");
    page.CloseDialog();
    Loop::Run(0.5);
    EXPECT_EQ(Shown(List().ascension_content), "KhaLv.30** AresLv.13** DurinLv.12* ");
}

TEST_F(HeroListTest, ALevelThatCostsEssenceIsConfirmedFirst) {
    const auto& price = *GameConfigManager::ConfigLevelUpHeroRequire->GetRecordByIndex(41);
    Have([&](StoredPlayer& player) {
        player.items[Item("hero_Kha")->ItemInstanceId].SetInt("lv", 40);
        player.currencies["GO"] = price.Gold + 7;
        player.currencies["HX"] = price.HeroExp + 900;
        player.currencies["HE"] = price.HeroEssence + 1;
    });
    PopupHeroInfo& page = Page(0);
    const int power = std::stoi(page.txtPower->GetText());
    for (const bool agrees : {false, true}) {
        Tap(&page.levelUpHeroComp->btnLevelUp->Owner());
        ASSERT_TRUE(Wait([&] { return Front<PopupHeroLvlUpConfirm>(); }));
        EXPECT_EQ(PFHero::GetLevel(*Item("hero_Kha")), 40);
        if (!agrees) Front<PopupHeroLvlUpConfirm>()->CloseDialog();
        Loop::Run(0.3);
    }
    PopupHeroLvlUpConfirm& question = *Front<PopupHeroLvlUpConfirm>();
    const auto expected = [](int owned, int cost) {
        return std::to_string(owned) + "/" + std::to_string(cost);
    };
    EXPECT_EQ(Plain(question.txt_gold), expected(Me().Currency.Gold, price.Gold));
    EXPECT_EQ(Plain(question.txt_hero_exp), expected(Me().Currency.HeroExp, price.HeroExp));
    EXPECT_EQ(Plain(question.txt_hero_ess), expected(Me().Currency.HeroEssence, price.HeroEssence));
    const std::string gain(question.txt_new_pr->GetText());
    EXPECT_EQ(question.txt_skill->GetText(), UISkillInfoComp::NameOf("KhaUltimate"));
    EXPECT_EQ(question.img_skill1->CurrentLevel, 1);
    EXPECT_EQ(question.img_skill2->CurrentLevel, 2);
    TapTwice(&question.Owner(), "OnLevelUpClick");
    ASSERT_TRUE(Wait([&] { return Front<PopupHeroStatsUp>(); }));
    EXPECT_EQ(PFHero::GetLevel(*Item("hero_Kha")), 41);
    EXPECT_EQ(Me().Currency.Gold, 7);
    EXPECT_EQ(Me().Currency.HeroExp, 900);
    EXPECT_EQ(Me().Currency.HeroEssence, 1);
    EXPECT_EQ(Front<PopupHeroStatsUp>()->img_skill_new->CurrentLevel, 2);
    EXPECT_EQ(page.skillTab->skillUltimate->CurrentLevel, 2);
    const HeroStatsUpComp& shown = *Front<PopupHeroStatsUp>()->power;
    EXPECT_EQ(shown.txt_stat_old->GetText(), std::to_string(power));
    EXPECT_EQ(shown.txt_stat->GetText(), page.txtPower->GetText());
    EXPECT_EQ("+" + std::to_string(std::stoi(page.txtPower->GetText()) - power), gain);

    Loop::Run(1.2);
    Front<PopupHeroStatsUp>()->OnBackgroundClick();
    Loop::Run(0.3);
    EXPECT_TRUE(page.skillTab->skillUltimate->fxUnlockSkill->IsShown()) << "where the player can see it";
}

TEST_F(HeroListTest, AnAscensionTakesTheShardsShownAndLiftsTheLimit) {
    const Text onTile = Tiles(List().ascension_content)[0]->txt_shard->GetText();
    PopupHeroInfo& page = Page(0);
    const auto numbers = [&] {  // the shards that the player has, and those that the ascension takes
        const std::string text(page.txt_shard->GetText());
        return std::pair(std::stoi(text), std::stoi(text.substr(text.find('/') + 1)));
    };
    const auto [owned, taken] = numbers();
    EXPECT_EQ(owned, 500);
    EXPECT_EQ(page.txt_shard->GetText(), onTile);
    EXPECT_TRUE(page.notiAscend->IsActive());
    const auto isGrey = [&] { return page.btnRequestAscend->Owner().Get<Image>()->GetMaterial() != nullptr; };
    EXPECT_FALSE(isGrey());
    EXPECT_EQ(page.txt_tier->GetText(), Translate("UI_BASE_RARITY", Translate("UI_RARE")));
    EXPECT_TRUE(page.txt_tier->Owner().IsShown()) << "he has risen since";
    const auto stars = [](const HeroTierInfoComp& tier) {
        int shown = 0;
        for (int i = 0; i < tier.stars->ChildCount(); ++i) shown += tier.stars->Child(i)->IsActive();
        return shown;
    };
    EXPECT_EQ(stars(*page.tierInfo), 2);
    EXPECT_EQ(stars(*page.nextTierInfo), 3);
    EXPECT_TRUE(page.nextTierInfo->Owner().IsShown());
    const auto limit = [](int division) {
        return Text(std::to_string(GameConfigManager::ConfigHeroLevelCap->LevelCap(2, division)));
    };
    page.OnAscendInfoClick();
    const std::string promised(page.pnl_ascendInfo->power->txt_stat->GetText());
    EXPECT_EQ(page.pnl_ascendInfo->power->txt_stat_old->GetText(), page.txtPower->GetText());
    EXPECT_EQ(page.pnl_ascendInfo->max_level->txt_stat_old->GetText(), limit(1));
    EXPECT_EQ(page.pnl_ascendInfo->max_level->txt_stat->GetText(), limit(2));
    page.CloseDialog();
    EXPECT_EQ(page.state, DialogState::Shown) << "closes only the preview";
    TapTwice(page.btnRequestAscend);
    ASSERT_TRUE(Wait([&] { return Front<PopupHeroStatsUp>(); }));
    const PopupHeroStatsUp& celebration = *Front<PopupHeroStatsUp>();
    EXPECT_EQ(celebration.old_avatar->division, 1);
    EXPECT_EQ(celebration.avatar->division, 2);
    EXPECT_FALSE(celebration.txtElderTreeExp->Owner().IsActive()) << "only from Immortal on";
    EXPECT_EQ(celebration.max_lvl->txt_stat_old->GetText(), limit(1));
    EXPECT_EQ(celebration.max_lvl->txt_stat->GetText(), limit(2));
    EXPECT_LT(std::stoi(celebration.health->txt_stat_old->GetText()),
              std::stoi(celebration.health->txt_stat->GetText()));
    EXPECT_EQ(celebration.health->txt_stat->GetText(), page.txt_health->GetText());
    EXPECT_EQ(page.txtPower->GetText(), promised);
    EXPECT_EQ(PFHero::GetDivision(*Item("hero_Kha")), 2);
    EXPECT_EQ(Me().Inventory.CountOf("shard_Kha"), 500 - taken);
    EXPECT_EQ(numbers().first, 500 - taken);

    Loop::Run(1.2);
    Tap({540, 100});
    Loop::Run(0.5);
    ASSERT_EQ(Front<PopupHeroInfo>(), &page);
    Change([](StoredPlayer& player) { player.FindItem("shard_Kha")->RemainingUses = 1; });
    page.CloseDialog();
    Loop::Run(0.5);
    Page(0);
    EXPECT_FALSE(page.notiAscend->IsActive());
    EXPECT_TRUE(isGrey());
    TapTwice(page.btnRequestAscend);
    EXPECT_TRUE(IsTold("UI_SUFFICIENT_RESOURCE"));
    page.CloseDialog();
    Loop::Run(0.5);

    Have([](StoredPlayer& player) {
        player.FindItem("hero_Kha")->CustomData = {{"lv", "30"}, {"t", "5"}, {"d", "4"}};
    });
    Page(0);
    EXPECT_EQ(page.txtAscend->GetText(), Translate("UI_MAX_ASCEND"));
    EXPECT_FALSE(page.btnRequestAscend->IsInteractable());
    EXPECT_FALSE(page.nextTierInfo->Owner().IsShown());
}

TEST_F(HeroListTest, AnAscensionIsSeenAlthoughItsAnswerComesAfterThePageWasClosed) {
    const auto stars = [&] { return Tiles(List().ascension_content)[0]->division; };
    ASSERT_EQ(stars(), 1);
    PopupHeroInfo& page = Page(0);
    TapTwice(page.btnRequestAscend);
    Loop::Run(10.5);  // without an answer
    UIManager::Instance().HideAllActiveMessageBox();
    page.CloseDialog();
    Loop::Run(0.5);
    ASSERT_EQ(stars(), 1);
    EXPECT_TRUE(Wait([&] { return stars() == 2; }));
}

TEST_F(HeroListTest, ASkinIsWornAndTakenOff) {
    Have(
        [](StoredPlayer& player) { player.SetSection(EventSkinOffer()); });  // or it may be on sale by chance
    PopupHeroInfo& page = Page(1);
    const PopupHeroSkin& skins = *page.pnl_skin;
    const int damage = std::stoi(page.txt_damage->GetText());
    const auto choose = [&](int place) { skins.skinAvatarContainer->Child(place)->Get<Button>()->Click(); };
    const auto says = [&](std::string_view key) {
        return skins.txt_equip_or_acquire->GetText() == Translate(key);
    };
    const auto worn = [&] {
        return Me().Data.KeyEquippedGear.GetSkinEquippedByHero(Item("hero_Ares")->ItemInstanceId);
    };
    page.OnSkinSystemClicked();
    EXPECT_TRUE(says("UI_EQUIPED")) << "his own looks";
    EXPECT_FALSE(page.bottom->IsShown());
    EXPECT_FALSE(page.arrows->IsShown());
    choose(1);
    EXPECT_TRUE(says("UI_ACQUIRE"));
    skins.btn_equip_or_acquire->Click();
    EXPECT_TRUE(skins.pnl_acquire_skin->IsShown()) << "tells where to get it";
    EXPECT_EQ(skins.pnlAcquireContent->GetInChildren<Label>()->GetText(), Translate("UI_MERCHANT"));
    page.CloseDialog();
    EXPECT_FALSE(skins.pnl_acquire_skin->IsShown());
    EXPECT_TRUE(skins.Owner().IsShown());
    page.CloseDialog();
    EXPECT_FALSE(skins.Owner().IsShown());
    EXPECT_TRUE(page.bottom->IsShown());
    EXPECT_TRUE(page.arrows->IsShown());

    Change([](StoredPlayer& player) { player.AddItem("heroSkin_1"); });
    page.OnSkinSystemClicked();
    choose(1);
    EXPECT_TRUE(says("UI_EQUIP"));
    EXPECT_NE(Plain(skins.txt_skin_bonus).find(std::string(Translate("UI_ATTACK_DAMAGE")) + ": +5%"),
              std::string::npos);
    TapTwice(skins.btn_equip_or_acquire);
    ASSERT_TRUE(Wait([&] { return says("UI_EQUIPED"); }));
    EXPECT_EQ(worn(), 1);
    EXPECT_FALSE(skins.btn_equip_or_acquire->IsInteractable());
    page.OnExitSkinSystemClicked();
    EXPECT_GT(std::stoi(page.txt_damage->GetText()), damage);

    page.OnSkinSystemClicked();
    EXPECT_TRUE(says("UI_EQUIPED")) << "the one that he wears is chosen";
    choose(0);
    TapTwice(skins.btn_equip_or_acquire);
    ASSERT_TRUE(Wait([&] { return says("UI_EQUIPED"); }));
    EXPECT_EQ(worn(), 0);
    page.OnExitSkinSystemClicked();
    EXPECT_EQ(std::stoi(page.txt_damage->GetText()), damage);
}

TEST_F(HeroListTest, ASkinThatIsNotOnSaleCannotBeAcquired) {
    Have([](StoredPlayer& player) {
        player.items = kEmpty;
        player.AddItem("hero_Vy").SetInt("t", 3);
    });
    constexpr int kFestival = 6;
    bool& isOnSale = const_cast<ConfigHeroSkinShopRecord*>(
                         GameConfigManager::ConfigHeroSkinShop->GetConfigByHeroSkin(kFestival))
                         ->available;
    isOnSale = false;
    PopupHeroInfo& page = Page(0);
    page.OnSkinSystemClicked();
    page.pnl_skin->skinAvatarContainer->Child(1)->Get<Button>()->Click();
    page.pnl_skin->btn_equip_or_acquire->Click();
    EXPECT_EQ(EmptyNoteOn(*page.pnl_skin), Translate("UI_SKIN_CANNOT_ACQUIRE"));
    EXPECT_EQ(page.pnl_skin->pnlAcquireContent->GetInChildren<Label>(), nullptr);
    isOnSale = true;
}

TEST_F(HeroListTest, AQuickLevelUpTakesAllLevelsThatArePaid) {
    const auto& prices = *GameConfigManager::ConfigLevelUpHeroRequire;
    Have([&](StoredPlayer& player) {
        player.statistics["stage"] = 1501;
        for (const char* hero :
             {"hero_Odin", "hero_Lynn", "hero_Turk", "hero_Midu", "hero_Talon", "hero_Keepy"})
            player.AddItem(hero).CustomData = {{"lv", "100"}, {"t", "4"}, {"d", "0"}};
        player.items[Item("hero_Kha")->ItemInstanceId].CustomData = {{"lv", "5"}, {"t", "3"}, {"d", "0"}};
        for (const char* code : {"GO", "HX", "HE"})
            player.currencies[code] = prices.GetResourceRequiredFromToLevel(code, 6, 61);
    });
    PopupHeroInfo& page = Page(8);
    ASSERT_EQ(page.txt_name->GetText(), "Kha");
    const LevelUpHeroComp& panel = *page.levelUpHeroComp;
    EXPECT_FALSE(panel.btnQuickLevelUp->IsEnabledAndShown()) << "not before the player has taken a level";
    const Vector2 place = MiddleOf(&panel.btnLevelUp->Owner());
    Tap(&panel.btnLevelUp->Owner());
    ASSERT_TRUE(
        Wait([&] { return page.txt_level->GetText() == "6" && panel.btnQuickLevelUp->IsEnabledAndShown(); }));
    EXPECT_EQ(MiddleOf(&panel.btnLevelUp->Owner()), place) << "the player may be tapping there";
    EXPECT_EQ(panel.txt_max_quick_level_up->GetText(), "Lv.60") << "there is no money for 80";
    panel.btnQuickLevelUp->Click();
    Loop::Run(0.3);
    PopupHeroLvlUpConfirm& question = *Front<PopupHeroLvlUpConfirm>();
    EXPECT_EQ(question.txt_current_lvl->GetText(), "Lv.6");
    EXPECT_EQ(question.txt_new_lvl->GetText(), "Lv.60");
    TapTwice(&question.Owner(), "OnLevelUpClick");
    ASSERT_TRUE(Wait([&] { return page.txt_level->GetText() == "60"; }));
    EXPECT_EQ(PFHero::GetLevel(*Item("hero_Kha")), 60);
    for (const char* code : {"GO", "HX", "HE"}) EXPECT_EQ(Me().Currency.Of(code), 0) << code;
}

TEST_F(HeroListTest, OnlyHeroesWithLevelsCanBeReset) {
    Have([](StoredPlayer& player) {
        player.AddItem("hero_Odin");
        player.currencies["GE"] = GameFormula::GemCostResetHero - 1;
    });
    auto& dialog = Open<PopupResetLvlHero>(UIDialogName::PopupResetLvlHero);
    EXPECT_EQ(Shown(dialog.heroes), "AresLv.12** DurinLv.12* KhaLv.30** BramLv.9* ");
    dialog.btn_reset->Click();
    EXPECT_TRUE(IsTold("UI_SELECT_HERO_TO_RESET"));
    dialog.OnClickSortByTierLevel();
    EXPECT_EQ(Shown(dialog.heroes), "KhaLv.30** AresLv.12** DurinLv.12* BramLv.9* ");
    constexpr int kHuman = 3;
    Filter(dialog.pnlRaces, kHuman);
    EXPECT_EQ(Shown(dialog.heroes), "DurinLv.12* BramLv.9* ");
    Filter(dialog.pnlRaces, kHuman);
    Tiles(dialog.heroes)[0]->OnClicked();
    EXPECT_EQ(dialog.target_hero->config->name, "Kha");
    EXPECT_TRUE(Tiles(dialog.heroes)[0]->Selected());
    dialog.btn_reset->Click();
    EXPECT_TRUE(IsTold("UI_NOT_ENOUGH_GEM"));
    Tiles(dialog.heroes)[0]->OnClicked();
    EXPECT_TRUE(dialog.tutorial->IsActive()) << "a second tap takes the choice back";
}

TEST_F(HeroListTest, AStoryPaysOnce) {
    PopupHeroInfo& page = Page(1);
    EXPECT_TRUE(page.notiStory->IsActive());
    for (const bool isFirst : {true, false}) {
        page.OnBioClick();
        Loop::Run(0.3);
        PopupHeroStory& story = *Front<PopupHeroStory>();
        EXPECT_EQ(story.txt_name->GetText(), "Ares");
        EXPECT_EQ(story.pnl_reward->IsActive(), isFirst);
        if (isFirst) {
            const int gems = Me().Currency.Gem;
            TapTwice(story.pnl_reward, "OnTapRewardClick");
            ASSERT_TRUE(Wait([&] { return ShownDialog<PopupReward>(); }));
            EXPECT_EQ(Me().Currency.Gem,
                      gems + ShownDialog<PopupReward>()->itemGrid->giftPack()->GetPrimitiveInt("GE"));
            EXPECT_GT(Me().Currency.Gem, gems);
            EXPECT_FALSE(story.pnl_reward->IsActive());
            EXPECT_FALSE(page.notiStory->IsActive());
            UIManager::Instance().HideDialog(UIDialogName::PopupReward);
        }
        UIManager::Instance().HideDialog(UIDialogName::PopupHeroStory);
        Loop::Run(0.3);
    }
}

TEST_F(HeroListTest, AHeroIsRatedAndReviewed) {
    ClientRateHeroManager::ForgetAll();
    Have([&](StoredPlayer& player) { player.items[Item("hero_Kha")->ItemInstanceId].SetInt("lv", 60); });
    const auto open = [&](int place) -> PopupRateHero& {
        UIDialogManager::Instance().HideAllActiveDialogs();
        Loop::Run(0.5);
        Page(place).OnRateHeroClicked();
        Loop::Run(0.3);
        PopupRateHero& dialog = *Front<PopupRateHero>();
        EXPECT_TRUE(Wait([&] { return dialog.btnScore->IsInteractable(); }));
        return dialog;
    };
    open(1).btnScore->Click();
    EXPECT_TRUE(IsTold("UI_CANT_RATE_UNTIL_LEVEL_60"));

    PopupRateHero& dialog = open(0);
    EXPECT_EQ(dialog.txtNumScore->GetText(), "0");
    dialog.btnScore->Click();
    dialog.pnlScoreButtons->Child(3)->Get<Button>()->Click();
    dialog.OnClickedScore();
    ASSERT_TRUE(Wait([&] { return dialog.txtNumScore->GetText() == "1"; }));
    EXPECT_EQ(dialog.txtAveScore->GetText(), "4");
    dialog.btnReview->Click();
    dialog.inputField->SetText(" Strong against mages ");
    dialog.OnConfirmClicked();
    ASSERT_TRUE(Wait([&] { return !dialog.pnlReviewHero->IsActive(); }));
    EXPECT_EQ(EmptyNoteOn(dialog), "");
    const UIReviewComp& review = *dialog.pnlContentReviews->Child(0)->Get<UIReviewComp>();
    EXPECT_TRUE(review.txtReview->GetText().ends_with(" Strong against mages"))
        << review.txtReview->GetText();
    review.btnLike->Click();
    EXPECT_TRUE(Wait([&] { return review.txtNumLike->GetText() == "1"; }));
    dialog.btnReview->Click();
    EXPECT_TRUE(IsTold("UI_RH_HERO_REVIEW_LOCK"));
}

TEST_F(HeroListTest, AnArtifactIsPutOnAndTakenOffOnThePage) {
    Have([](StoredPlayer& player) {
        player.statistics["stage"] = 605;
        player.AddItem("ZEUS_AEGIS");
    });
    PopupHeroInfo& page = Page(1);
    const auto health = [&] { return std::stoi(std::string(page.txt_health->GetText())); };
    const int before = health();
    EXPECT_TRUE(page.artifact->imgAdd->IsActive());
    EXPECT_FALSE(page.artifact->imgLock->IsShown());
    page.artifact->OnShowPopupArtifactEquip();
    Loop::Run(0.3);
    TapTwice(Front<PopupArtifactEquip>()->availableArtifactContent->Child(0), "BtnEquip");
    ASSERT_TRUE(Wait([&] { return page.artifact->imgArtifact->Owner().IsActive(); }));
    EXPECT_FALSE(page.artifact->imgAdd->IsActive());
    EXPECT_GT(health(), before);
    EXPECT_FALSE(page.artifact->imgNotify->IsShown());
    Change([](StoredPlayer& player) {
        player.AddItem("ZEUS_AEGIS_FRAGMENT", 25);
        player.currencies["GO"] = 150'000;
    });
    page.CloseDialog();
    Loop::Run(0.5);
    Page(1);
    EXPECT_TRUE(page.artifact->imgNotify->IsShown()) << "another star can be paid";
    page.artifact->OnShowPopupArtifactEquip();
    Loop::Run(0.3);
    EXPECT_TRUE(Front<PopupArtifactInfo>()->IconNoti->IsShown());
    TapTwice(Front<PopupArtifactInfo>()->FooterTs, "OnRemoveArtifact");
    ASSERT_TRUE(Wait([&] { return page.artifact->imgAdd->IsActive(); }));
    EXPECT_EQ(health(), before);
}

TEST_F(HeroListTest, ADotMarksAHeroWhoCanAscend) {
    const auto shown = [&] {  // "!" for a dot, and the shards if the tile has them
        std::string all;
        for (const Ref<SceneObject>& part : {List().ascension_content, List().common_content})
            for (const auto& tile : Tiles(part))
                if (tile->Hero && tile->isOwned)
                    all += tile->config->name + (tile->ImageNoti && tile->ImageNoti->IsShown() ? "!" : "") +
                           (tile->txt_shard->Owner().IsShown() ? Plain(tile->txt_shard) : "") + " ";
        return all;
    };
    Have([](StoredPlayer& player) {
        for (const char* hero : {"hero_Kha", "hero_Durin", "hero_Bram"})
            PFHero::SetGotStoryReward(*player.FindItem(hero), true);
        player.FindItem("hero_Durin")->SetInt("t", 1);
    });
    EXPECT_EQ(shown(), "Kha!500/60 Ares!0/150 Durin0/30 Bram ") << "Ares has a story to tell";
    Have([](StoredPlayer& player) { player.FindItem("shard_Kha")->RemainingUses = 59; });
    EXPECT_EQ(shown(), "Kha59/60 Ares!0/150 Durin0/30 Bram ");
}

TEST_F(HeroListTest, ThePageOfAMissingHeroOnlyInforms) {
    Have([](StoredPlayer& player) { player.statistics["stage"] = 605; });
    const auto missing = Tiles(List().collect_content);
    for (const auto& tile : missing) EXPECT_FALSE(tile->config->unableSummon) << tile->config->name;
    missing[1]->OnClicked();
    Loop::Run(0.5);
    PopupHeroInfo& page = *Front<PopupHeroInfo>();
    EXPECT_EQ(ButtonsOf(page), "skins rate ");
    const auto isGrey = [](const Ref<UIHeroSkillComp>& skill) {
        return skill->img_skill->GetMaterial() != nullptr;
    };
    EXPECT_FALSE(isGrey(page.skillTab->skillUltimate));
    EXPECT_TRUE(isGrey(page.skillTab->skill1)) << "it comes with level 11";
    EXPECT_FALSE(page.gearWeapon->imgAdd->IsShown());
    EXPECT_FALSE(page.artifact->imgAdd->IsShown());
    EXPECT_EQ(page.txt_level->GetText(), "1");
    EXPECT_EQ(page.txt_shard->GetText(), missing[1]->txt_shard->GetText());
    page.LoadPrev();
    EXPECT_EQ(page.txt_name->GetText(), missing[0]->txt_name->GetText());
    page.CloseDialog();
    Loop::Run(0.5);

    Page(0);
    EXPECT_EQ(ButtonsOf(page), "ascend level equip strip share story skins rate ");
    EXPECT_FALSE(isGrey(page.skillTab->skill1));
    page.OpenHeroStats();
    Loop::Run(0.3);
    const auto stats = Front<PopupHeroStats>()->content->GetAllInChildren<HeroStatRow>();
    EXPECT_EQ(stats[0]->txt_name->GetText(), Translate("UI_MAX_HP"));
    EXPECT_EQ(stats[0]->txt_stat->GetText(), page.txt_health->GetText());
    EXPECT_EQ(stats[1]->txt_stat->GetText(), page.txt_damage->GetText());
    EXPECT_EQ(stats[5]->txt_stat->GetText(), page.txt_defense->GetText());
    const BaseAttribute kha = HeroHelper::FindHeroStats(Me(), *Item("hero_Kha"));
    ASSERT_NE(kha.criticalRate, kha.evasion);
    EXPECT_EQ(stats[6]->txt_stat->GetText(), Format("{0:0.##}%", kha.evasion));
    EXPECT_EQ(stats[7]->txt_stat->GetText(), Format("{0:0.##}%", kha.criticalRate));
}

TEST_F(HeroListTest, AHeroOnTrialIsAsStrongAsTheBestOneUntilTheTrialEnds) {
    const auto offer = std::make_shared<TrialHeroInfo>(TrialHeroInfo{.heroId = "hero_Odin_Trial",
                                                                     .startAt = UtcTime::Now().AddDays(-1),
                                                                     .endAt = UtcTime::Now().AddDays(2),
                                                                     .daysTrial = 3});
    Change([&](StoredPlayer& player) { player.SetSection(EventTrialHero{.trialHeroes = {offer}}); });
    const auto open = [&]() -> PopupTrialHero& {
        OpenDialog<PopupTrialHero>({.trialHero = offer});
        Loop::Run(0.3);
        return *Front<PopupTrialHero>();
    };
    const std::string others = Shown(List().ascension_content);
    PopupTrialHero& dialog = open();
    EXPECT_EQ(dialog.Txt_Hero_Name->GetText(), "Odin");
    EXPECT_EQ(dialog.Txt_Btn_Claim->GetText(), Translate("UI_TRIAL_HERO_THREE_DAYS"));
    EXPECT_FALSE(dialog.Btn_Claim->Owner().Get<Image>()->GetMaterial());
    TapTwice(dialog.Btn_Claim);
    TakeReward();
    ASSERT_TRUE(Front<PopupNewHero>());
    EXPECT_EQ(Front<PopupNewHero>()->txt_name->GetText(), "Odin");
    MeetNewHeroes();
    Loop::Run(0.5);
    EXPECT_EQ(dialog.state, DialogState::Hidden);
    EXPECT_EQ(Shown(List().ascension_content), "KhaLv.30** AresLv.12** OdinLv.12** DurinLv.12* ")
        << "as Ares, who is the strongest";
    constexpr int kOdin = 2;
    const auto& tile = *Tiles(List().ascension_content)[kOdin];
    EXPECT_TRUE(tile.imgTrialHero->Owner().IsShown());
    EXPECT_FALSE(tile.txt_shard->Owner().IsShown());

    for (const GameMode mode : {GameMode::TOWER, GameMode::ARENA})
        EXPECT_EQ(std::ranges::any_of(Bench::Heroes(Me(), {.gameMode = mode}), &BenchHero::isTrial),
                  mode == GameMode::TOWER)
            << "guests don't fight against players";

    PopupHeroInfo& page = Page(kOdin);
    EXPECT_EQ(page.txt_level->GetText(), "12");
    EXPECT_TRUE(page.txtExpired->Owner().IsShown()) << "tells how long he stays";
    EXPECT_EQ(ButtonsOf(page), "story ") << "a guest can't be made stronger";
    EXPECT_TRUE(page.gearWeapon->gearComp->Owner().IsShown()) << "he brings his own gear";
    EXPECT_FALSE(page.gearWeapon->imgAdd->IsShown());
    EXPECT_FALSE(page.artifact->Owner().IsShown());
    page.LoadNext();
    EXPECT_FALSE(page.txtExpired->Owner().IsShown());
    EXPECT_TRUE(page.artifact->Owner().IsShown());
    page.CloseDialog();
    Loop::Run(0.5);

    open();
    EXPECT_EQ(dialog.Txt_Btn_Claim->GetText(), Translate("UI_CLAIMED"));
    EXPECT_TRUE(dialog.Btn_Claim->Owner().Get<Image>()->GetMaterial()) << "grey";
    dialog.Btn_Claim->Click();
    EXPECT_TRUE(IsTold("UI_HERO_HAS_CLAIMED"));
    dialog.CloseDialog();
    Change([](StoredPlayer& player) {
        player.Edit<TrialHeroOwned>(
            [](auto& lent) { lent.listOwnedTrialHeroes.at(0)->endAt = UtcTime::Now().AddSeconds(-1); });
    });
    for (const int tab : {MainTabsController::Tab::Battle, MainTabsController::Tab::Heroes}) {
        MainTabsController::instance->OnChangeTabClick(tab);
        Loop::Run(0.5);
    }
    EXPECT_EQ(Shown(List().ascension_content), others) << "he has gone home";
}

TEST_F(HeroListTest, ASynergyListsThePlayersOwnHeroesFirst) {
    constexpr int kHuman = 4;
    const auto& tabs =
        *MainTabsController::instance->PageAt(MainTabsController::Tab::Heroes)->GetInChildren<UIHeroesTab>();
    Tap(&tabs.toggleSynergies->Owner());
    Loop::Run(0.3);
    EXPECT_FALSE(tabs.heroes->IsShown());
    Tap(tabs.synergies->GetInChildren<SynergyTab>()->race_content->Child(kHuman));
    Loop::Run(0.3);
    const PopupSynergyInfo& dialog = *Front<PopupSynergyInfo>();
    EXPECT_EQ(dialog.txt_synergy_name->GetText(), Translate("BuffDescription/TITLE_BUFF_RACE_HUMAN"));
    EXPECT_TRUE(Shown(dialog.heroes_content).starts_with("BramLv.9* DurinLv.12* Lynn "))
        << Shown(dialog.heroes_content);
    std::string reached;
    for (const char* heroes : {"2", "4", "6"}) {
        const Ref<SceneObject> step = dialog.bonus_content->Child(std::stoi(heroes) / 2 - 1);
        const auto& count = *step->FindChild("txtCount")->Get<Label>();
        EXPECT_EQ(count.GetText(), heroes);
        if (count.Alpha() == 1) reached += heroes;
    }
    EXPECT_EQ(reached, "2") << "the player has two humans";
    Tiles(dialog.heroes_content)[1]->OnClicked();
    Loop::Run(0.5);
    const PopupHeroInfo& page = *Front<PopupHeroInfo>();
    EXPECT_EQ(page.txt_name->GetText(), "Durin");
    for (const SceneObject* part : {&*page.btn_skin_system, &*page.arrows, &*page.pnlAscend,
                                    &page.levelUpHeroComp->btnLevelUp->Owner(), &page.btnEquipGears->Owner()})
        EXPECT_TRUE(part->IsShown()) << part->name;
}

TEST_F(HeroListTest, ReviewsAreSortedAndComeTenAtATime) {
    ClientRateHeroManager::ForgetAll();
    MakeComputerPlayers();
    const int ares = GameConfigManager::configHero->GetConfigRecordByCatalogId("hero_Ares")->id;
    int count = 0;  // "1" is the oldest review, and the fifth is liked
    for (StoredPlayer* player : backend->Game().Players().Ranking("level")) {
        if (++count > 12) break;
        HeroReview& review = player->reviews[ares];
        review.text = std::to_string(count);
        review.written = Clock::UtcNow().AddDays(count - 20);
        if (count == 5) review.reactions["somebody"] = static_cast<int>(ReviewReactState::LIKE);
    }
    backend->Game().Players().Find(Me().PlayerId)->reviews[ares] = {.text = "mine",
                                                                    .written = Clock::UtcNow().AddDays(-30)};
    Page(1).OnRateHeroClicked();
    Loop::Run(0.3);
    PopupRateHero& dialog = *Front<PopupRateHero>();
    const auto reviews = [&] {
        std::string all;
        for (const auto& row : dialog.pnlContentReviews->GetAllInChildren<UIReviewComp>()) {
            const std::string text = Plain(row->txtReview);
            all += text.substr(text.find(' '));
        }
        return all;
    };
    ASSERT_TRUE(Wait([&] { return !reviews().empty(); }));
    EXPECT_EQ(reviews(), " 12 11 10 9 8 7 6 5 4 3");
    dialog.btnMore->Click();
    EXPECT_EQ(reviews(), " 12 11 10 9 8 7 6 5 4 3 2 1 mine");
    EXPECT_FALSE(dialog.btnMore->Owner().IsShown());
    dialog.tabPopular->SetOn(true);
    EXPECT_TRUE(reviews().starts_with(" 5 ")) << reviews();
    dialog.tabMine->SetOn(true);
    EXPECT_EQ(reviews(), " mine");
}

}  // namespace talvenor::backend
