#include "OwnItemsTest.h"
#include "data/Me.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Canvas.h"
#include "heroes/collection/HeroesSubTab.h"
#include "heroes/collection/PopupHeroInfo.h"
#include "heroes/progression/LevelUpHeroComp.h"
#include "heroes/progression/PopupHeroStatsUp.h"
#include "heroes/progression/PopupResetLvlHero.h"
#include "heroes/progression/PopupSignatureEnhance.h"
#include "heroes/progression/PopupSignatureResult.h"
#include "items/ItemGrid.h"
#include "items/PopupReward.h"
#include "items/gear/HeroInfoGearComp.h"
#include "items/gear/PopupGearEquip.h"
#include "items/gear/PopupGearInfo.h"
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

TEST_F(HeroPageTest, ASignatureItemRisesTwiceInOneDialog) {
    Change([&](StoredPlayer& player) {
        ItemInstance& kha = player.items[Item("hero_Kha")->ItemInstanceId];
        kha.SetInt("t", 4);
        kha.SetInt("sig", 0);
        player.AddItem("EMBLEM_REGULAR", 500);
    });
    auto& dialog = Open<PopupSignatureEnhance>(UIDialogName::PopupSignatureEnhance,
                                               PopupSignatureEnhanceParam{Item("hero_Kha")});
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
    ExpectUpToDate(page);
    TapTwice(page.btnRemoveGears);
    ASSERT_TRUE(wears(0));
    EXPECT_NE(change().find(" -"), std::string::npos) << change();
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
    auto& dialog = Open<PopupResetLvlHero>(UIDialogName::PopupResetLvlHero);
    dialog.heroes->Child(0)->Get<HeroTierComp>()->OnClicked();
    const int gold = Me().Currency.Gold, price = PriceOn(dialog.btn_reset);
    const int promised = dialog.itemGrid->giftPack()->GetPrimitiveInt("GO");
    TapTwice(dialog.btn_reset);
    ASSERT_TRUE(Wait([&] { return Question().isShown(); }));
    Tap(Question().Btn01);
    ASSERT_TRUE(Wait([&] { return ShownDialog<PopupReward>(); }));
    EXPECT_EQ(PFHero::GetLevel(*Item("hero_Kha")), 1);
    EXPECT_EQ(Me().Currency.Gem, 1000 - price);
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

}  // namespace talvenor::backend
