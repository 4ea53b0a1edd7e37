#include "OwnItemsTest.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/text/Strings.h"
#include "engine/ui/Image.h"
#include "engine/ui/Theme.h"
#include "items/ItemSignals.h"
#include "items/gear/GearComp.h"
#include "items/gear/PopupGearEnhance.h"
#include "items/gear/PopupGearEquip.h"
#include "items/gear/PopupGearInfo.h"
#include "items/gear/PopupGearResetRace.h"
#include "items/gear/PopupGearStrengthen.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/items/GearEnhancement.h"
#include "model/net/messages/GearMessages.h"
#include "ui/widgets/HeroStatRow.h"
#include "ui/widgets/HeroStatsUpComp.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor::backend {

/// A player who owns the hero Durin.
struct GearDialogsTest : OwnItemsTest {
    Object listener;

    ItemRef Durin() { return Item("hero_Durin"); }
    /// Gives Durin a new gear to wear, and returns it.
    ItemRef Wear(const char* unstackedId) {
        Change(
            [&](StoredPlayer& player) { PFGear::SetRaceBonus(player.AddItem(unstackedId), ERace::Human); });
        EXPECT_EQ(ErrorOf(HeroChangeGearRequest{.heroInstanceId = Durin()->ItemInstanceId,
                                                .gearInstanceId = Item(unstackedId)->ItemInstanceId}),
                  0);
        return Item(unstackedId);
    }
    /// Returns true if the first stat is shown with a higher value beside it.
    static bool Rises(const Ref<SceneObject>& stats) {
        const auto& row = *stats->GetInChildren<HeroStatsUpComp>();
        return std::stof(row.txt_stat->GetText()) > std::stof(row.txt_stat_old->GetText());
    }
    /// Opens the dialog in which Durin's gear rises. It offers all materials, or only this one.
    PopupGearEnhance& Enhance(const ItemRef& gear, const ItemRef& material = nullptr) {
        return Open<PopupGearEnhance>(
            UIDialogName::PopupGearEnhance,
            PopupGearEnhance::Param{gear, Durin(),
                                    material ? Items{material} : PopupGearEnhance::FindMaterials()});
    }
    bool IsWorn(const ItemRef& gear) { return Me().Data.KeyEquippedGear.IsEquipped(gear->ItemInstanceId); }
    static bool IsOpen(UIDialogName name) { return UIDialogManager::Instance().IsDialogActivating(name); }
};

TEST_F(GearDialogsTest, AGearIsPutOnAndTakenOff) {
    Change([](StoredPlayer& player) { player.AddItem("Gear_Rare_Weapon_K_W_Stack", 2); });
    auto& choice = Open<PopupGearEquip>(UIDialogName::PopupGearEquip, PopupGearEquipParam{.hero = Durin()});
    EXPECT_EQ(choice.allGearsView->GetInChildren<GearComp>()->txtQuantity->GetText(), "2");
    TapTwice(choice.allGearsView->Child(0)->GetInChildren<Button>());
    ASSERT_TRUE(HasClosed(choice));
    EXPECT_EQ(Me().Inventory.CountOf("Gear_Rare_Weapon_K_W_Stack"), 1);
    const ItemRef blade = Item("Gear_Rare_Weapon_K_W");
    ASSERT_TRUE(blade && IsWorn(blade));

    auto& info = Open<PopupGearInfo>(UIDialogName::PopupGearInfo,
                                     PopupGearInfoParam{.gear = blade, .heroOwner = Durin()});
    TapTwice(info.btn_remove);
    ASSERT_TRUE(HasClosed(info));
    EXPECT_FALSE(IsWorn(blade));
    EXPECT_EQ(Me().Inventory.CountOf("Gear_Rare_Weapon_K_W_Stack"), 2);
}

TEST_F(GearDialogsTest, ThePriceShownIsThePriceTaken) {
    const ItemRef gear = Wear("Gear_Rare_Weapon_K_W");
    Change([](StoredPlayer& player) {
        player.AddItem("EnhanceTokenCommon", 50);
        player.currencies["GO"] = 100'000;
    });
    auto& dialog = Enhance(gear);
    for (int star : {1, 2}) {
        dialog.OnAutoSelectClick();
        EXPECT_EQ(dialog.txtCurLevel->GetText(), Translate("UI_LEVEL_NUMBER", star));
        EXPECT_EQ(dialog.txtNextLevel->GetText(), Translate("UI_LEVEL_NUMBER", star + 1));
        EXPECT_TRUE(Rises(dialog.curGearStats));
    }
    TapTwice(dialog.btnEnhance);
    ASSERT_TRUE(Wait([&] { return PFGear::GetStar(*Item(gear->ItemId)) == 2; }));
    ExpectUpToDate(dialog);

    const Text hero = Durin()->ItemInstanceId, id = gear->ItemInstanceId,
               token = Item("EnhanceTokenCommon")->ItemInstanceId;
    const auto refuses = [&](List<Text> gears, List<int> gearCounts, List<Text> tokens,
                             List<int> tokenCounts) {
        return ErrorOf(HeroEnhanceGearRequest{.heroInstanceId = hero,
                                              .gearInstanceId = id,
                                              .gearMaterials = gears,
                                              .gearQuantities = gearCounts,
                                              .itemTokens = tokens,
                                              .itemQuantities = tokenCounts}) != 0;
    };
    EXPECT_TRUE(refuses({id}, {1}, kEmpty, kEmpty)) << "itself";
    EXPECT_TRUE(refuses(kEmpty, kEmpty, {token}, {21})) << "more than there are";
    EXPECT_TRUE(refuses(kEmpty, kEmpty, {token}, {-5}));
    EXPECT_TRUE(refuses(kEmpty, kEmpty, {token, token}, {20, 20}));
    EXPECT_TRUE(refuses({hero}, {1}, kEmpty, kEmpty)) << "no material";
    EXPECT_EQ(Me().Inventory.CountOf("EnhanceTokenCommon"), 20);
    EXPECT_EQ(Me().Currency.Gold, 100'000 - 300 * GearEnhancement::kGoldForPoint);
}

TEST_F(GearDialogsTest, TheListOffersWhatFitsTheHeroAndThePlace) {
    Change([](StoredPlayer& player) {
        for (const char* gear : {"Gear_Rare_Weapon_M_W_Stack", "Gear_Rare_Head_K_W_Stack",
                                 "Gear_Rare_Weapon_K_W", "Gear_Epic_Weapon_K_W_Stack"})
            player.AddItem(gear);
    });
    const ItemRef blade = Item("Gear_Rare_Weapon_K_W");
    const Text kha = Item("hero_Kha")->ItemInstanceId;
    ASSERT_EQ(ErrorOf(HeroChangeGearRequest{.heroInstanceId = kha, .gearInstanceId = blade->ItemInstanceId}),
              0);
    auto& list = Open<PopupGearEquip>(UIDialogName::PopupGearEquip,
                                      PopupGearEquipParam{.hero = Durin(), .gearType = GearType::Weapon});
    EXPECT_TRUE(list.labelNoWearingGear->IsActive());
    std::vector<std::string> names;
    for (const auto& row : list.allGearsView->GetAllInChildren<GearComp>())
        names.push_back(Plain(row->txtName));
    EXPECT_EQ(names, (std::vector<std::string>{"Fine Blade", "Sturdy Blade"}));
    const Ref<SceneObject> worn = list.allGearsView->Child(1);
    EXPECT_EQ(worn->GetInChildren<HeroTierComp>()->heroInstanceId(), kha);
    TapTwice(worn, "btnChange");
    ASSERT_TRUE(HasClosed(list));
    EXPECT_EQ(Me().Data.KeyEquippedGear.FindOwnerHero(blade->ItemInstanceId), Durin()->ItemInstanceId);
}

TEST_F(GearDialogsTest, AGearHelpsHeroesOfItsRaceMore) {
    const ItemRef blade = Wear("Gear_Rare_Weapon_K_W");
    for (const char* hero : {"hero_Durin", "hero_Kha"}) {
        SCOPED_TRACE(hero);
        const bool isHuman = Item(hero) == Durin();
        auto& info = Open<PopupGearInfo>(UIDialogName::PopupGearInfo,
                                         PopupGearInfoParam{.gear = blade, .heroOwner = Item(hero)});
        EXPECT_EQ(Plain(info.Attributes->GetInChildren<HeroStatRow>()->txt_stat), isHuman ? "14 + 4" : "14");
        EXPECT_EQ(info.img_bonus->Owner().IsActive(), isHuman);
        EXPECT_EQ(info.txt_bonus->GetColor(), Theme::ColorOf(isHuman ? "grown" : "faint"));
        EXPECT_TRUE(info.btn_enhance->IsEnabledAndShown());
        EXPECT_FALSE(info.btn_strengthen->IsEnabledAndShown()) << "only ultimate gear takes stones";
        info.CloseDialog();
        Loop::Run(0.3);
    }
}

TEST_F(GearDialogsTest, AGearOnSaleTellsWhomItWouldHelp) {
    Wear("Gear_Rare_Weapon_K_W");
    for (const bool isBetter : {false, true}) {
        StoreOffer offer;
        offer.itemId = isBetter ? "Gear_Epic_Weapon_K_W" : "Gear_Rare_Weapon_K_W";
        offer.currency = "GE", offer.price = 70;
        auto& info = Open<PopupGearInfo>(
            UIDialogName::PopupGearInfo,
            PopupGearInfoParam{.type = PopupGearInfoParam::Type::Purchase, .offer = offer});
        EXPECT_EQ(PriceOn(info.btn_purchase), 70);
        EXPECT_FALSE(info.btn_remove->Owner().IsShown()) << "nobody wears it";
        EXPECT_EQ(info.imgNotifySuggestionHeroes->IsShown(), isBetter);
        info.btn_i->Click();
        EXPECT_EQ(EmptyNoteOn(info).empty(), isBetter);
        const auto heroes = info.list_heroes->GetAllInChildren<HeroTierComp>();
        ASSERT_EQ(heroes.size(), isBetter ? 1u : 0u);
        if (isBetter) EXPECT_EQ(heroes[0]->heroInstanceId(), Durin()->ItemInstanceId);
        info.CloseDialog();
        Loop::Run(0.3);
    }
}

TEST_F(GearDialogsTest, ChosenMaterialIsCountedAndUsedUp) {
    const ItemRef gear = Wear("Gear_Rare_Weapon_K_W");
    Change([](StoredPlayer& player) {
        player.AddItem("EnhanceTokenCommon", 9);
        player.currencies["GO"] = 2'500;
    });
    auto& dialog = Enhance(gear);
    const Ref<SceneObject> tokens = dialog.materialContainer->Child(0);
    const auto count = [&] { return Plain(tokens->FindChild("txtQuantity")->Get<Label>()); };
    EXPECT_EQ(count(), "9");
    for (int i = 0; i < 3; ++i) tokens->Get<Button>()->Click();
    tokens->FindChild("btnRemove")->Get<Button>()->Click();
    EXPECT_EQ(count(), "2/9");
    EXPECT_EQ(Plain(dialog.txtRequireGold), "2500/2000");
    const std::string progress = Plain(dialog.sliderProcessText);
    EXPECT_TRUE(progress.starts_with("20 / ")) << progress;
    TapTwice(dialog.btnEnhance);
    ASSERT_TRUE(Wait([&] { return Me().Currency.Gold == 500; }));
    EXPECT_TRUE(Wait([&] { return count() == "7"; })) << count();
    EXPECT_EQ(Plain(dialog.sliderProcessText), progress) << "the points stay";
    EXPECT_EQ(Me().Inventory.CountOf("EnhanceTokenCommon"), 7);

    tokens->Get<Button>()->Click();
    dialog.btnEnhance->Click();
    EXPECT_TRUE(IsTold("UI_NOT_ENOUGH_GOLD"));
    EXPECT_EQ(count(), "1/7");
}

TEST_F(GearDialogsTest, AutoSelectLeavesRarerGear) {
    const ItemRef gear = Wear("Gear_Rare_Weapon_K_W");
    Change([](StoredPlayer& player) {
        player.AddItem("Gear_Epic_Head_K_W_Stack", 20);
        player.AddItem("Gear_Rare_Head_K_W").SetInt("star", 1);
    });
    const auto starsWith = [&](const char* material) {
        auto& dialog = Enhance(gear, Item(material));
        dialog.OnAutoSelectClick();
        const Text stars = dialog.txtCurLevel->GetText();
        dialog.CloseDialog();
        return stars;
    };
    EXPECT_EQ(starsWith("Gear_Epic_Head_K_W_Stack"), Translate("UI_LEVEL_NUMBER", 0));
    EXPECT_NE(starsWith("Gear_Rare_Head_K_W"), Translate("UI_LEVEL_NUMBER", 0)) << "though it has a star";
}

TEST_F(GearDialogsTest, UltimateGearIsUsedUpOnlyAfterAQuestion) {
    const ItemRef gear = Wear("Gear_Ulti_Head_K_W");
    Change([](StoredPlayer& player) {
        player.AddItem("Gear_Ulti_Weapon_K_W");
        player.currencies["GO"] = 100'000'000;
    });
    auto& dialog = Enhance(gear, Item("Gear_Ulti_Weapon_K_W"));
    dialog.materialContainer->Child(0)->Get<Button>()->Click();
    for (const bool agrees : {false, true}) {
        dialog.btnEnhance->Click();
        ASSERT_TRUE(Question().isShown());
        EXPECT_EQ(Question().contentMessage->GetText(), Translate("UI_ENHANCE_USING_ULTIMATE_CONFIRMATION"));
        EXPECT_TRUE(Item("Gear_Ulti_Weapon_K_W"));
        Question().OnBtnClick(agrees ? 0 : 1);
        Loop::Run(0.3);
    }
    EXPECT_TRUE(Wait([&] { return !Item("Gear_Ulti_Weapon_K_W"); }));
}

/// The server doesn't accept more than twenty materials at once.
TEST_F(GearDialogsTest, ManualAndAutomaticMaterialsShareTheLimitOfTwenty) {
    const Text id = Wear("Gear_Ulti_Weapon_K_W")->ItemInstanceId;
    Change([&](StoredPlayer& player) {
        player.items[id].SetInt("star", 18);
        player.currencies["GO"] = 100'000'000;
        for (const ConfigGearRecord* gear : GameConfigManager::configGear->Records())
            if (gear->rarity <= static_cast<int>(ItemRarity::Epic)) player.AddItem(gear->stackCatalogId);
    });
    auto& dialog = Enhance(Me().Inventory.FindFromInstanceId(id));
    ASSERT_GT(dialog.materialContainer->ChildCount(), GearEnhancement::kMaxMaterials);
    dialog.materialContainer->Child(GearEnhancement::kMaxMaterials)->Get<Button>()->Click();
    dialog.OnAutoSelectClick();
    TapTwice(dialog.btnEnhance);
    EXPECT_TRUE(
        Wait([&] { return PFGear::GetEnhancementPoint(*Me().Inventory.FindFromInstanceId(id)) > 0; }));
}

TEST_F(GearDialogsTest, AStoneRaisesUltimateGear) {
    const ItemRef gear = Wear("Gear_Ulti_Weapon_K_W");
    Change([](StoredPlayer& player) {
        player.AddItem("ENHANCE_STONE_T1_K_W", 2);
        player.AddItem("ENHANCE_STONE_T2_K_W");
    });
    auto& dialog =
        Open<PopupGearStrengthen>(UIDialogName::PopupGearStrengthen, PopupGearStrengthen::Param{gear});
    for (int tier : {1, 2}) {
        EXPECT_TRUE(Rises(dialog.tf_curGearStat));
        TapTwice(dialog.btn_strengthen);
        ASSERT_TRUE(Wait([&] { return IsOpen(UIDialogName::PopupGearStrengthenUp); }));
        EXPECT_EQ(PFGear::GetEnhanceStone(*Item(gear->ItemId)), tier);
        const auto& change = *ShownDialog<PopupGearStrengthenUp>();
        const auto stars = [](const Ref<GearComp>& view) {
            return static_cast<int>(view->groupStars->GetAllInChildren<Image>().size());
        };
        EXPECT_EQ(stars(change.oldGearView), tier - 1);
        EXPECT_EQ(stars(change.curGearView), tier);
        UIManager::Instance().HideDialog(UIDialogName::PopupGearStrengthenUp);
    }
    EXPECT_FALSE(dialog.btn_strengthen->IsEnabledAndShown()) << "there is no higher tier";
    EXPECT_TRUE(dialog.txt_max_tier->IsShown());
    EXPECT_EQ(ErrorOf(EnhanceGearStoneRequest{.gearInstanceId = gear->ItemInstanceId}), Error::GEAR_MAX_TIER);
    EXPECT_EQ(Me().Inventory.CountOf("ENHANCE_STONE_T1_K_W"), 1);
}

TEST_F(GearDialogsTest, ANewRaceIsKeptOrTakenBack) {
    const ItemRef gear = Wear("Gear_Rare_Weapon_K_W");
    Change([](StoredPlayer& player) { player.AddItem("RESET_SCROLL", 3); });
    static int told;
    told = 0;
    Messages::Of(MessageType::OnRaceGearChanged).Add(Ref(&listener), [] { ++told; });
    const auto race = [&] { return PFGear::GetRaceBonus(*Item(gear->ItemId)); };
    for (bool isKept : {false, true}) {
        auto& dialog =
            Open<PopupGearResetRace>(UIDialogName::PopupGearResetRace, PopupGearResetRace::Param{gear});
        TapTwice(dialog.btnChangeRace);
        ASSERT_TRUE(Wait([&] { return !dialog.btnChangeRace->IsEnabledAndShown(); }));
        dialog.CloseDialog();
        EXPECT_EQ(dialog.state, DialogState::Shown) << "not while the light runs";
        Loop::Run(5);
        TapTwice(isKept ? dialog.btnSave : dialog.btnAbandon);
        ASSERT_TRUE(HasClosed(dialog));
        EXPECT_EQ(race() != ERace::Human, isKept);
        EXPECT_EQ(told, isKept);
    }
    EXPECT_EQ(ErrorOf(RevertRaceGearRequest{}), 0);
    EXPECT_EQ(ErrorOf(RevertRaceGearRequest{}), Error::REVERT_RACE_GEAR_FAILED);
    EXPECT_EQ(Me().Inventory.CountOf("RESET_SCROLL"), 1);
}

TEST_F(GearDialogsTest, TheRaceOfAGearIsChangedFromItsPage) {
    const ItemRef gear = Wear("Gear_Rare_Weapon_K_W");
    Change([](StoredPlayer& player) {
        player.AddItem("RESET_SCROLL", 1);
        player.AddItem("hero_Lynn");  // a human, too, but no knight or warrior
        player.AddItem("Gear_Rare_Head_K_W");
    });
    auto& plain =
        Open<PopupGearInfo>(UIDialogName::PopupGearInfo,
                            PopupGearInfoParam{.gear = Item("Gear_Rare_Head_K_W"), .heroOwner = Durin()});
    EXPECT_FALSE(plain.btn_reset->Owner().IsShown()) << "it has no race";
    EXPECT_FALSE(plain.pnlRace->IsShown());
    plain.CloseDialog();
    Loop::Run(0.3);

    auto& info = Open<PopupGearInfo>(UIDialogName::PopupGearInfo,
                                     PopupGearInfoParam{.gear = gear, .heroOwner = Durin()});
    info.btn_reset->Click();
    Loop::Run(0.3);
    PopupGearResetRace& dialog = *Front<PopupGearResetRace>();
    const auto race = [&] { return PFGear::GetRaceBonus(*Item(gear->ItemId)); };
    const auto ring = [&] {
        std::string races;
        for (int i = 0; i < dialog.pnlRace->ChildCount(); ++i)
            if (const Ref<SceneObject> one = dialog.pnlRace->Child(i);
                one->FindChild("imgLight") && one->IsShown())
                races += one->name + " ";
        return races;
    };
    EXPECT_EQ(ring(), "beast undead goblin elf naga god demon ") << "not its own";
    const auto inNeed = dialog.pnlHeroes->GetAllInChildren<HeroTierComp>();
    ASSERT_EQ(inNeed.size(), 1u);
    EXPECT_EQ(inNeed[0]->heroInstanceId(), Durin()->ItemInstanceId);
    EXPECT_FALSE(dialog.btnSave->Owner().IsShown());
    TapTwice(dialog.btnChangeRace);
    ASSERT_TRUE(Wait([&] { return dialog.btnSave->Owner().IsShown(); }));
    EXPECT_NE(race(), ERace::Human);
    const Ref<SceneObject> result = dialog.pnlRace->FindChild(ToLower(ToString(race())));
    EXPECT_TRUE(result->FindChild("imgLight")->IsShown());
    for (const auto& hero : dialog.pnlHeroes->GetAllInChildren<HeroTierComp>())
        EXPECT_EQ(hero->config->Race_(), race());
    TapTwice(dialog.btnSave);
    ASSERT_TRUE(HasClosed(dialog));
    EXPECT_EQ(info.txt_bonus->GetText(),
              Translate("UI_GEAR_RACE_BONUS_DESC", Translate("UI_" + ToUpper(ToString(race())))));
    EXPECT_FALSE(info.img_bonus->Owner().IsShown()) << "Durin is human";

    info.btn_reset->Click();
    Loop::Run(0.3);
    dialog.btnChangeRace->Click();
    EXPECT_TRUE(IsTold("UI_NOT_ENOUGH_RESET_SCROLL"));
}

}  // namespace talvenor::backend
