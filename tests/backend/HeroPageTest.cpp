#include "OwnItemsTest.h"
#include "data/Me.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Canvas.h"
#include "heroes/collection/PopupHeroInfo.h"
#include "heroes/progression/LevelUpHeroComp.h"
#include "heroes/progression/PopupSignatureEnhance.h"
#include "heroes/progression/PopupSignatureResult.h"
#include "items/gear/HeroInfoGearComp.h"
#include "items/gear/PopupGearInfo.h"
#include "model/config/ConfigLevelUpHeroRequire.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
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
    EXPECT_TRUE(Wait([&] { return page.txt_level->GetText() == "4"; })) << page.txt_level->GetText();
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

}  // namespace talvenor::backend
