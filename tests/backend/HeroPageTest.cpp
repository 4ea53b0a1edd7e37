#include "OwnItemsTest.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/scene/Templates.h"
#include "engine/text/Format.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Theme.h"
#include "heroes/HeroSignals.h"
#include "heroes/collection/HeroesSubTab.h"
#include "heroes/collection/PopupHeroInfo.h"
#include "heroes/progression/HeroInfoSignatureComp.h"
#include "heroes/progression/LevelUpHeroComp.h"
#include "heroes/progression/PopupHeroStatsUp.h"
#include "heroes/progression/PopupResetLvlHero.h"
#include "heroes/progression/PopupSignatureEnhance.h"
#include "heroes/progression/PopupSignatureInfo.h"
#include "heroes/progression/PopupSignatureResult.h"
#include "items/ItemGrid.h"
#include "items/PopupReward.h"
#include "items/gear/GearComp.h"
#include "items/gear/HeroInfoGearComp.h"
#include "items/gear/PopupGearEquip.h"
#include "items/gear/PopupGearInfo.h"
#include "items/gear/PopupGearStrengthen.h"
#include "model/config/ConfigLevelUpHeroRequire.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/items/GiftPack.h"
#include "ui/menu/MainTabsController.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor::backend {

/// A player who makes heroes stronger.
struct HeroPageTest : OwnItemsTest {
    /// Opens the page of a hero as the list of heroes does.
    PopupHeroInfo& Page(const char* hero) {
        const Ref<SceneObject> screen = SceneObject::Create("screen");
        screen->Add<Canvas>();
        auto& tile = *SceneObject::Copy(Resources::Load<SceneObject>("Widgets/HeroTierComp"), screen)
                          ->Get<HeroTierComp>();
        tile.LoadUI(Item(hero));
        tile.OnClicked();
        Loop::Run(0.3);
        return *Front<PopupHeroInfo>();
    }
    /// Opens the dialog in which Kha's signature item rises from this level.
    PopupSignatureEnhance& EnhanceSignature(int level) {
        Change([&](StoredPlayer& player) {
            ItemInstance& kha = player.items[Item("hero_Kha")->ItemInstanceId];
            kha.SetInt("t", 4);
            kha.SetInt("sig", level);
        });
        return Open<PopupSignatureEnhance>(UIDialogName::PopupSignatureEnhance,
                                           PopupSignatureEnhanceParam{Item("hero_Kha")});
    }
    static void Hold(const Ref<Button>& button, double seconds) {
        const auto corners = button->Owner().Get<Box>()->WorldCorners();
        const Vector2 place((corners[0] + corners[2]) * 0.5f);
        Input::FeedTouch(0, Touch::Phase::Began, place);
        Loop::Run(seconds);
        Input::FeedTouch(0, Touch::Phase::Ended, place);
        Loop::Frame(0.02);
    }
};

TEST_F(HeroPageTest, AHeldButtonTakesAllLevelsThatThePlayerCanPay) {
    Change([](StoredPlayer& player) {
        const auto& prices = *GameConfigManager::ConfigLevelUpHeroRequire;
        player.currencies["GO"] = prices.GetResourceRequiredFromToLevel("GO", 2, 5);
        player.currencies["HX"] = 10'000;
    });
    PopupHeroInfo& page = Page("hero_Kha");
    Hold(page.levelUpHeroComp->btnLevelUp, 2);
    ASSERT_TRUE(Wait([&] { return Me().Currency.Gold == 0; }));
    EXPECT_EQ(PFHero::GetLevel(*Item("hero_Kha")), 4);
    EXPECT_TRUE(Wait([&] { return !page.levelUpHeroComp->ask.IsAwaited(); }));
    EXPECT_EQ(page.txt_level->GetText(), "4");
    ExpectUpToDate(page);

    Change([](StoredPlayer& player) { player.currencies["GO"] = 1'000'000; });
    Hold(page.levelUpHeroComp->btnLevelUp, 0.5);
    EXPECT_TRUE(Wait([&] { return PFHero::GetLevel(*Item("hero_Kha")) == 6; })) << "five levels a second";
}

TEST_F(HeroPageTest, EachQuickTapIsALevel) {
    Change([](StoredPlayer& player) { player.currencies["GO"] = player.currencies["HX"] = 1'000'000; });
    const Vector2 place = MiddleOf(&Page("hero_Kha").levelUpHeroComp->btnLevelUp->Owner());
    const int before = PFHero::GetLevel(*Item("hero_Kha"));
    for (int taps = 1; taps <= 10; ++taps) {
        Tap(place);
        Play(0.08);  // a busy machine may need longer to answer
        ASSERT_TRUE(Wait([&] { return PFHero::GetLevel(*Item("hero_Kha")) == before + taps; })) << taps;
    }
}

TEST_F(HeroPageTest, ASignatureItemRisesTwiceInOneDialog) {
    Change([](StoredPlayer& player) { player.AddItem("EMBLEM_REGULAR", 500); });
    auto& dialog = EnhanceSignature(0);
    for (const int level : {1, 2}) {
        const std::string price(dialog.txtPrice->GetText());
        const int owned = std::stoi(price), taken = std::stoi(price.substr(price.find('/') + 1));
        TapTwice(dialog.btnEnhance);
        ASSERT_TRUE(Wait([&] { return Front<PopupSignatureResult>(); })) << level;
        EXPECT_EQ(PFHero::GetSignatureLevel(*Item("hero_Kha")), level);
        EXPECT_EQ(Me().Inventory.CountOf("EMBLEM_REGULAR"), owned - taken);
        UIManager::Instance().HideDialog(UIDialogName::PopupSignatureResult);
        Loop::Run(0.3);
        EXPECT_NE(dialog.txtName->GetText().find("+" + std::to_string(level)), std::string::npos)
            << dialog.txtName->GetText();
    }
}

TEST_F(HeroPageTest, ChestsReplaceEmblemsThatAreMissing) {
    Change([](StoredPlayer& player) {
        player.AddItem("EMBLEM_BEAST", 7);
        player.AddItem("ITEM_EMBLEM", 5);
    });
    const auto& dialog = EnhanceSignature(19);
    EXPECT_EQ(Plain(dialog.txtPrice), "7/10");
    for (const bool agrees : {false, true}) {
        EXPECT_EQ(PFHero::GetSignatureLevel(*Item("hero_Kha")), 19);
        dialog.btnEnhance->Click();
        ASSERT_TRUE(Question().isShown());
        EXPECT_EQ(Question().contentMessage->GetText(), Translate("UI_SIG_USE_CHESTS", 3, 5));
        Question().OnBtnClick(agrees ? 0 : 1);
        Loop::Run(0.3);
    }
    ASSERT_TRUE(Wait([&] { return PFHero::GetSignatureLevel(*Item("hero_Kha")) == 20; }));
    EXPECT_EQ(Me().Inventory.CountOf("EMBLEM_BEAST"), 0);
    EXPECT_EQ(Me().Inventory.CountOf("ITEM_EMBLEM"), 2);
}

TEST_F(HeroPageTest, AGearThatIsTakenOffLeavesThePageBehind) {
    Change([](StoredPlayer& player) { player.AddItem("Gear_Rare_Weapon_K_W"); });
    const Text blade = Item("Gear_Rare_Weapon_K_W")->ItemInstanceId;
    ASSERT_EQ(ErrorOf(HeroChangeGearRequest{.heroInstanceId = Item("hero_Durin")->ItemInstanceId,
                                            .gearInstanceId = blade}),
              0);
    PopupHeroInfo& page = Page("hero_Durin");
    EXPECT_FALSE(page.gearWeapon->imgAdd->IsActive());
    Tap(&page.gearWeapon->Owner());
    ASSERT_TRUE(Wait([&] { return Front<PopupGearInfo>(); }));
    TapTwice(Front<PopupGearInfo>()->btn_remove);
    EXPECT_TRUE(Wait([&] { return page.gearWeapon->imgAdd->IsActive(); })) << "the place is free";
    EXPECT_FALSE(Me().Data.KeyEquippedGear.IsEquipped(blade));
}

TEST_F(HeroPageTest, GearGoesOnAndOffByTheButtonsOfThePage) {
    Change([](StoredPlayer& player) {
        for (const char* gear : {"Gear_Rare_Weapon_K_W_Stack", "Gear_Rare_Head_K_W_Stack"})
            player.AddItem(gear);
    });
    PopupHeroInfo& page = Page("hero_Durin");
    const auto change = [&] {
        const auto* text = page.pnlStatsChange->GetInChildren<Label>();
        return std::string(text ? text->GetText() : "");
    };
    const auto wears = [&](int count) {
        return Wait([&] {
            return !page.gearWeapon->imgAdd->IsActive() + !page.gearHead->imgAdd->IsActive() == count;
        });
    };
    const int power = std::stoi(std::string(page.txtPower->GetText()));
    Tap(&page.gearWeapon->Owner());
    ASSERT_TRUE(Wait([&] { return Front<PopupGearEquip>(); }));
    TapTwice(Front<PopupGearEquip>()->allGearsView->Child(0)->GetInChildren<Button>());
    ASSERT_TRUE(wears(1));
    EXPECT_NE(change().find(" +"), std::string::npos) << change();
    EXPECT_GT(std::stoi(std::string(page.txtPower->GetText())), power);

    TapTwice(page.btnEquipGears);
    ASSERT_TRUE(wears(2));
    EXPECT_NE(change().find(" +"), std::string::npos) << change();
    EXPECT_TRUE(change().starts_with("<color=#ffe970>")) << "golden";
    ExpectUpToDate(page);
    page.btnEquipGears->Click();
    EXPECT_TRUE(IsTold("UI_ALREADY_BEST_GEAR"));
    TapTwice(page.btnRemoveGears);
    ASSERT_TRUE(wears(0));
    EXPECT_NE(change().find(" -"), std::string::npos) << change();
    EXPECT_TRUE(change().starts_with("<color=#fe5a5a>")) << "red";
    EXPECT_EQ(std::stoi(std::string(page.txtPower->GetText())), power);
    ExpectUpToDate(page);
}

TEST_F(HeroPageTest, AnAscendedHeroIsShownAsItIsNow) {
    Change([](StoredPlayer& player) { player.AddShards("shard_Kha", 100); });
    PopupHeroInfo& page = Page("hero_Kha");
    const std::string before = Seen(*page.pnlAscend);
    const int shards = Me().Inventory.CountOf("shard_Kha");
    TapTwice(page.btnRequestAscend);
    ASSERT_TRUE(Wait([&] { return Front<PopupHeroStatsUp>(); }));
    UIManager::Instance().HideDialog(UIDialogName::PopupHeroStatsUp);
    EXPECT_LT(Me().Inventory.CountOf("shard_Kha"), shards);
    EXPECT_NE(Seen(*page.pnlAscend), before);
    ExpectUpToDate(page);
}

TEST_F(HeroPageTest, AResetGivesBackWhatItPromises) {
    Change([&](StoredPlayer& player) {
        player.items[Item("hero_Kha")->ItemInstanceId].SetInt("lv", 12);
        player.currencies["GE"] = 1000;
    });
    static int told;
    told = 0;
    const Ref<SceneObject> list = SceneObject::Create("list");
    Messages::Of(MessageType::OnReceivedHeroItem).Add(list, [] { ++told; });
    auto& dialog = Open<PopupResetLvlHero>(UIDialogName::PopupResetLvlHero);
    const auto isGrey = [&] { return dialog.btn_reset->Owner().Get<Image>()->GetMaterial() != nullptr; };
    EXPECT_TRUE(isGrey()) << "nobody is chosen";
    dialog.heroes->Child(0)->Get<HeroTierComp>()->OnClicked();
    EXPECT_FALSE(isGrey());
    const int gold = Me().Currency.Gold, price = PriceOn(dialog.btn_reset);
    const int promised = dialog.itemGrid->giftPack()->GetPrimitiveInt("GO");
    TapTwice(dialog.btn_reset);
    Answer("UI_YES");
    ASSERT_TRUE(Wait([&] { return ShownDialog<PopupReward>(); }));
    EXPECT_EQ(PFHero::GetLevel(*Item("hero_Kha")), 1);
    EXPECT_EQ(Me().Currency.Gem, 1000 - price);
    EXPECT_GT(told, 0) << "lists of heroes have another order now";
    EXPECT_EQ(Me().Currency.Gold, gold + promised);
    ExpectUpToDate(dialog);
}

TEST_F(HeroPageTest, TheListIsSortedByTierOrByLevel) {
    Change([&](StoredPlayer& player) {
        player.items[Item("hero_Kha")->ItemInstanceId].SetInt("t", 3);
        player.items[Item("hero_Durin")->ItemInstanceId].SetInt("lv", 30);
    });
    const Ref<SceneObject> tab = MainTabsController::instance->PageAt(MainTabsController::Tab::Heroes);
    tab->SetActive(true);
    Loop::Run(0.1);
    auto& list = *tab->GetInChildren<HeroesSubTab>(true);
    const auto first = [&] { return list.ascension_content->Child(0)->Get<HeroTierComp>()->Hero->ItemId; };
    for (int taps = 0; taps < 2; ++taps) {
        EXPECT_EQ(first(), list.sortByTier ? "hero_Kha" : "hero_Durin");
        list.OnClickSortByTierLevel();
    }
}

/// Walks from the ascension that unlocks a hero's signature item to its second level.
TEST_F(HeroPageTest, AnImmortalHeroWakesHisSignatureItem) {
    Change([&](StoredPlayer& player) {
        ItemInstance& kha = player.items[Item("hero_Kha")->ItemInstanceId];
        kha.SetInt("t", 3);
        kha.SetInt("d", 2);
        player.AddShards("shard_Kha", 150);
    });
    PopupHeroInfo& page = Page("hero_Kha");
    const HeroInfoSignatureComp& place = *page.signatureView;
    EXPECT_TRUE(place.imgLock->IsShown());
    place.Owner().Get<Button>()->Click();
    EXPECT_TRUE(IsTold("UI_SIG_ASCEND_TO_IMMORTAL_TO_UNLOCK"));
    TapTwice(page.btnRequestAscend);
    ASSERT_TRUE(Wait([&] { return Front<PopupHeroStatsUp>(); }));
    PopupHeroStatsUp& celebration = *Front<PopupHeroStatsUp>();
    EXPECT_EQ(celebration.txtElderTreeExp->GetText(), "150");
    EXPECT_TRUE(celebration.txtElderTreeExp->Owner().IsShown());
    Loop::Run(1.2);
    celebration.OnBackgroundClick();
    EXPECT_TRUE(celebration.pnlUnlockSignature->IsShown());
    celebration.OnBackgroundClick();
    Loop::Run(0.3);
    ASSERT_EQ(Front<PopupHeroInfo>(), &page);
    EXPECT_FALSE(place.imgLock->IsShown());
    EXPECT_FALSE(place.imgPlus->IsShown()) << "there are no emblems";
    EXPECT_FALSE(place.imgNoti->IsShown());

    const auto open = [&](int emblems) -> PopupSignatureEnhance& {
        Change([&](StoredPlayer& player) { player.AddItem("EMBLEM_REGULAR", emblems); });
        place.Owner().Get<Button>()->Click();
        Loop::Run(0.3);
        return *Front<PopupSignatureEnhance>();
    };
    PopupSignatureEnhance& poor = open(1);
    const std::string price(poor.txtPrice->GetText());
    const int required = std::stoi(price.substr(price.find('/') + 1));
    EXPECT_GT(poor.txtPrice->GetColor().r, poor.txtPrice->GetColor().g) << "red";
    EXPECT_FALSE(poor.notiEnhance->IsShown());
    poor.btnEnhance->Click();
    EXPECT_TRUE(IsTold("UI_SUFFICIENT_RESOURCE"));
    poor.CloseDialog();
    Loop::Run(0.3);

    PopupSignatureEnhance& rich = open(required - 1);
    EXPECT_EQ(rich.txtPrice->GetText(), Format("{0}/{0}", required));
    EXPECT_LT(rich.txtPrice->GetColor().r, rich.txtPrice->GetColor().g) << "green";
    EXPECT_TRUE(rich.notiEnhance->IsShown());
    EXPECT_EQ(rich.txtButton->GetText(), Translate("UI_SIG_ACTIVATE"));
    TapTwice(rich.btnEnhance);
    ASSERT_TRUE(Wait([&] { return Front<PopupSignatureResult>(); }));
    EXPECT_EQ(PFHero::GetSignatureLevel(*Item("hero_Kha")), 0);
    UIManager::Instance().HideDialog(UIDialogName::PopupSignatureResult);
    Loop::Run(0.3);
    ASSERT_EQ(Front<PopupHeroInfo>(), &page);
    EXPECT_TRUE(place.imgSigRarity->Owner().IsShown()) << "it is awake";

    for (const auto& [level, milestones] : {std::pair{10, "+--"}, {30, "+++"}}) {
        UIDialogManager::Instance().HideAllActiveDialogs();
        Loop::Run(0.3);
        Change([&](StoredPlayer& player) {
            player.items[Item("hero_Kha")->ItemInstanceId].SetInt("sig", level);
        });
        Page("hero_Kha");
        EXPECT_EQ(place.txtLevel->GetText(), "+" + std::to_string(level));
        place.Owner().Get<Button>()->Click();
        Loop::Run(0.3);
        const PopupSignatureInfo& info = *Front<PopupSignatureInfo>();
        std::string reached;
        for (const auto& line : info.pnlMilestones->GetAllInChildren<Label>())
            reached += line->GetColor().r == Theme::ColorOf("grown").r ? "+" : "-";
        EXPECT_EQ(reached, milestones);
        EXPECT_EQ(info.btnEnhance->Owner().IsShown(), level < 30) << "30 is the highest level";
    }
}

TEST_F(HeroPageTest, MarksTellWhichGearCanBecomeBetter) {
    Change([](StoredPlayer& player) {
        PFGear::SetRaceBonus(player.AddItem("Gear_Ulti_Weapon_K_W"), ERace::Human);
    });
    const Text durin = Item("hero_Durin")->ItemInstanceId;
    ASSERT_EQ(ErrorOf(HeroChangeGearRequest{.heroInstanceId = durin,
                                            .gearInstanceId = Item("Gear_Ulti_Weapon_K_W")->ItemInstanceId}),
              0);
    PopupHeroInfo& page = Page("hero_Durin");
    const HeroInfoGearComp &weapon = *page.gearWeapon, &head = *page.gearHead;
    EXPECT_FALSE(weapon.imgNotify->IsShown());
    EXPECT_TRUE(weapon.gearComp->fxRaceBonus->IsShown()) << "a human wears it";
    EXPECT_FALSE(page.notiEquipGear->IsShown());
    Change([](StoredPlayer& player) {
        player.AddItem("ENHANCE_STONE_T1_K_W");
        player.AddItem("Gear_Rare_Head_K_W_Stack");
    });
    page.CloseDialog();
    Loop::Run(0.3);
    Page("hero_Durin");
    EXPECT_TRUE(weapon.imgNotify->IsShown()) << "there is a stone for it";
    EXPECT_TRUE(head.imgBetter->IsShown());
    EXPECT_FALSE(weapon.imgBetter->IsShown());
    EXPECT_TRUE(page.notiEquipGear->IsShown());

    Tap(&weapon.Owner());
    Loop::Run(0.3);
    const PopupGearInfo& info = *Front<PopupGearInfo>();
    EXPECT_TRUE(info.notiStrengthen->IsShown());
    info.btn_strengthen->Click();
    Loop::Run(0.3);
    TapTwice(Front<PopupGearStrengthen>()->btn_strengthen);
    ASSERT_TRUE(Wait([&] { return Front<PopupGearStrengthenUp>(); }));
    EXPECT_FALSE(info.notiStrengthen->IsShown());
    EXPECT_FALSE(weapon.imgNotify->IsShown()) << "there is no second stone";
    EXPECT_EQ(weapon.gearComp->groupStars->GetAllInChildren<Image>().size(), 1u);
    UIManager::Instance().HideDialog(UIDialogName::PopupGearStrengthenUp);
    Loop::Run(0.3);
    EXPECT_FALSE(Front<PopupGearStrengthen>()->btn_strengthen->IsInteractable());
    EXPECT_EQ(Plain(Front<PopupGearStrengthen>()->txt_stone_remaining), "0/1");
}

}  // namespace talvenor::backend
