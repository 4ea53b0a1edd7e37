#include "AtTheScreen.h"
#include "answers/DungeonFloors.h"
#include "data/Me.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Slider.h"
#include "heroes/collection/PopupSelectHero.h"
#include "heroes/collection/UICommanderTab.h"
#include "heroes/progression/LevelUpHeroComp.h"
#include "heroes/progression/PopupResetLvlHero.h"
#include "heroes/progression/PopupResonate.h"
#include "heroes/progression/ResonateSlot.h"
#include "heroes/progression/UIConfirmLevelUpSB.h"
#include "heroes/team_setup/UISetupHero.h"
#include "items/ItemDetail.h"
#include "items/ItemGrid.h"
#include "items/PopupReward.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigLevelUpHeroRequire.h"
#include "model/config/ConfigQuest.h"
#include "model/config/ConfigResonate.h"
#include "model/data/SyncEntityName.h"
#include "model/heroes/ShopResonate.h"
#include "model/heroes/TrialHeroes.h"
#include "model/items/GiftPack.h"
#include "model/modes/DungeonMode.h"
#include "model/modes/Quest.h"
#include "model/modes/QuestActionID.h"
#include "model/modes/QuestLineModel.h"
#include "model/net/messages/GearMessages.h"
#include "model/net/messages/HeroMessages.h"
#include "ui/GameUtilsTexts.h"
#include "ui/menu/CurrencyController.h"
#include "ui/menu/MainTabsController.h"
#include "ui/reddot/UINotificationManager.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor::backend {

struct ResonanceTest : AtTheScreenTest {
    StoredPlayer& Kept() { return *backend->Game().Players().Find(Me().PlayerId); }
    /// Gives the player the heroes "hero0", "hero1" and so on with these levels, and no others.
    void Begin(std::initializer_list<int> levels, int gems, int essence = 0) {
        ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
        backend->Game().Change(Kept(), [&] {
            Kept().items = kEmpty;
            Kept().currencies = {
                {"GE", gems}, {"BE", essence}, {"GO", 10'000'000}, {"HX", 10'000'000}, {"HE", 1000}};
            const auto rows = GameConfigManager::configHero->Records();
            for (int level : levels) {
                const int place = static_cast<int>(Kept().items.size());
                ItemInstance hero{.ItemInstanceId = "hero" + std::to_string(place),
                                  .ItemId = rows[place]->catalogId,
                                  .ItemClass = "Hero"};
                hero.SetInt("lv", level);
                hero.SetInt("t", 5);
                Kept().items[hero.ItemInstanceId] = hero;
            }
        });
        ASSERT_TRUE(Wait([&] { return Me().Currency.Gem == gems; }));
    }
    PopupResonate& Dialog() { return Open<PopupResonate>(UIDialogName::PopupResonate); }
    ResonateSlot& Slot(PopupResonate& dialog, int slot) {
        return *dialog.slotContent->Child(slot)->Get<ResonateSlot>();
    }
    int LevelOf(const char* hero) { return Me().GetLevelHero(*Me().Inventory.FindFromInstanceId(hero)); }
    template <class Question>
    int ErrorOf(Question question) {
        int error = -1;
        ServerAPINetwork::Instance().SendRequest(
            question, {.finally = [&error](auto& answer, ClientDataPlayer&) { error = answer.Header.Error; },
                       .showError = false});
        EXPECT_TRUE(Wait([&] { return error >= 0; }));
        return error;
    }
};

TEST_F(ResonanceTest, AHeroInASlotRisesToTheSeventhBest) {
    Begin({90, 80, 70, 60, 50, 40, 30, 5, 4}, 2000);
    PopupResonate& dialog = Dialog();
    EXPECT_FALSE(Slot(dialog, 0).Hero());

    // The first slot can be bought although there is none yet, and two taps pay once.
    EXPECT_EQ(dialog.sevenHeroesContent->Child(6)->Get<HeroTierComp>()->heroInstanceId(), "hero6");
    Slot(dialog, 0).OnClicked();
    EXPECT_EQ(dialog.btnBuySlot->Owner().GetInChildren<Label>()->GetText(),
              std::to_string(ConfigResonate::GetCostByGem(0)));
    EXPECT_EQ(dialog.txtGemOwned->GetText(), "2000");
    EXPECT_EQ(dialog.txtBlessingOwned->GetText(), "0");
    dialog.OnClickedBuySlot();
    dialog.OnClickedBuySlot();
    ASSERT_TRUE(Wait([&] { return dialog.txtResonated->GetText().ends_with("/1"); }));
    EXPECT_EQ(Me().Currency.Gem, 2000 - ConfigResonate::GetCostByGem(0));
    EXPECT_EQ(ErrorOf(HeroResonateRequest{.heroInstanceId = "hero6", .slot = 0}),
              Error::HERO_RESONATE_DATA_INVALID)
        << "one of the best";
    EXPECT_EQ(ErrorOf(HeroResonateRequest{.heroInstanceId = "hero7", .slot = 1}),
              Error::SLOT_RESONATE_NOT_UNLOCKED);

    Slot(dialog, 0).OnClicked();
    Loop::Run(0.3);
    auto& choice = dynamic_cast<PopupSelectHero&>(*UIManager::Instance().GetTopDialogShowing());
    const auto offered = choice.heroContent->GetAllInChildren<HeroTierComp>();
    ASSERT_EQ(offered.size(), 2u) << "not the best ones";
    EXPECT_EQ(offered[0]->heroInstanceId(), "hero7");
    offered[1]->OnClicked();
    EXPECT_TRUE(offered[1]->Selected() && !offered[0]->Selected());
    choice.OnConfirmSelectHero();
    ASSERT_TRUE(Wait([&] { return LevelOf("hero8") == 30; }));
    ASSERT_TRUE(Wait([&] { return Slot(dialog, 0).Hero(); }));
    EXPECT_EQ(Slot(dialog, 0).Hero()->txtLevel->GetText(), "Lv.30");
    EXPECT_TRUE(dialog.pnlHeroResonated->IsActive());
    EXPECT_EQ(dialog.txtHeroLevelResonated->GetText(), "Lv.30");
    EXPECT_TRUE(dialog.txtResonated->GetText().ends_with(">1</color>/1")) << dialog.txtResonated->GetText();
    EXPECT_EQ(Me().GetBattleHeroInfo("hero8", GameMode::CAMPAIGN)->level, 30);
    EXPECT_EQ(ErrorOf(HeroResonateRequest{.heroInstanceId = "hero7", .slot = 0}),
              Error::SLOT_RESONATE_CONTAIN_HERO);

    // A hero who is taken out has his own level again. The slot rests for a day, or until the player pays
    // gems.
    dialog.HidePanels();
    Slot(dialog, 0).OnClicked();
    EXPECT_EQ(dialog.txtCurrentRemoveHeroLevel->GetText(), "Lv.30");
    EXPECT_EQ(dialog.currentRemoveHero->txtLevel->GetText(), "Lv.30");
    EXPECT_EQ(dialog.txtNextRemoveHeroLevel->GetText(), "Lv.4");
    EXPECT_EQ(dialog.afterRemoveHero->txtLevel->GetText(), "Lv.4");
    dialog.OnClickedRemoveHero();
    ASSERT_TRUE(Wait([&] { return LevelOf("hero8") == 4; }));
    EXPECT_TRUE(dialog.txtResonated->GetText().ends_with(">0</color>/1")) << dialog.txtResonated->GetText();
    EXPECT_EQ(ErrorOf(HeroResonateRequest{.heroInstanceId = "hero7", .slot = 0}),
              Error::SLOT_RESONATE_COOLDOWN);
    const int gems = Me().Currency.Gem;
    Slot(dialog, 0).OnClicked();
    Answer("UI_YES");
    ASSERT_TRUE(Wait([&] { return Me().Currency.Gem != gems; }));
    EXPECT_EQ(Me().Currency.Gem, gems - 100) << "24 hours that have begun, and 4 more gems";
    EXPECT_EQ(ErrorOf(HeroResonateRequest{.heroInstanceId = "hero7", .slot = 0}), 0);

    UIDialogManager::Instance().HideAllActiveDialogs();
    Loop::Run(0.3);
    PopupSetupTeam::Open({.gameMode = GameMode::TOWER});
    ASSERT_TRUE(Wait([&] { return TeamSetup() && TeamSetup()->state == DialogState::Shown; }));
    Loop::Run(0.3);
    const Color lent = GameUtils::GetItemColorByRarity(ItemRarity::Rare);
    for (const auto& tile : TeamSetup()->uISetupHero->heroContent->GetAllInChildren<HeroTierComp>())
        EXPECT_EQ(tile->txtLevel->GetColor() == lent, tile->heroInstanceId() == "hero7")
            << "the level that a slot lends has a colour of its own";
}

/// Also checks a player who has never had a slot, and so has no record of slots.
TEST_F(ResonanceTest, APlayersBestHeroWaitsForTheOthers) {
    Begin({80, 60, 60, 60, 60, 60, 59}, 0,
          GameConfigManager::configResonate->GetConfigBySlot(1)->requireBlessing);
    backend->Game().Change(Kept(), [&] { Kept().statistics["stage"] = 9999; });
    ASSERT_TRUE(Wait([&] { return Me().Statistic.Stage == 9999; }));
    EXPECT_TRUE(UINotificationManager::CheckOpenSlotBlessing()) << "the first slot can be opened";
    const Ref<SceneObject> screen = SceneObject::Create("screen");
    screen->Add<Canvas>();
    auto& panel = *SceneObject::Copy(Resources::Load<SceneObject>("Widgets/LevelUpHeroComp"), screen)
                       ->Get<LevelUpHeroComp>();
    panel.RenderViewLevelUpRequirements(Me().Inventory.FindFromInstanceId("hero0"));
    EXPECT_EQ(panel.txtLevelUpOtherRequire->GetText(), Translate("UI_HEPTAGON_LEVEL_REQUIRED", 60));
    EXPECT_FALSE(panel.btnLevelUp->IsInteractable());
    EXPECT_EQ(ErrorOf(HeroLevelUpRequest{.heroInstanceId = "hero1", .currentLevel = 60, .uptoLevel = 82}),
              Error::HERO_HEPTAGON_LEVEL)
        << "many levels at once pass no limit either";
    EXPECT_EQ(ErrorOf(HeroLevelUpRequest{.heroInstanceId = "hero6", .currentLevel = 59, .uptoLevel = 60}), 0);
    panel.RenderViewLevelUpRequirements(Me().Inventory.FindFromInstanceId("hero0"));
    EXPECT_TRUE(panel.btnLevelUp->IsInteractable());

    Loop::Run(1.5);  // the menu takes no taps in its first second
    MainTabsController::instance->OnChangeTabClick(MainTabsController::Tab::Heroes);
    Loop::Run(0.5);
    auto& buttons = *MainTabsController::instance->PageAt(MainTabsController::Tab::Heroes)
                         ->GetInChildren<UICommanderTab>();
    EXPECT_TRUE(buttons.listNoti.at(0)->IsShown());
    buttons.OnResonateClicked();
    Loop::Run(0.3);
    ASSERT_TRUE(Question().isShown()) << "there is just enough essence";
    Answer("UI_YES");
    EXPECT_TRUE(Wait([&] { return Me().Currency.BlessingEssence == 0; }));
    EXPECT_TRUE(Wait([&] { return !buttons.listNoti.at(0)->IsActive(); }));

    const struct {
        int tier, level;
        const char* reason;
    } limits[] = {{1, 60, "UI_MAX_ASCEND_REACHED"}, {5, 240, "UI_MAX_LEVEL"}};
    for (const auto& [tier, level, reason] : limits) {
        backend->Game().Change(Kept(), [&] {
            Kept().items["hero0"].SetInt("t", tier);
            Kept().items["hero0"].SetInt("lv", level);
        });
        ASSERT_TRUE(Wait([&] { return LevelOf("hero0") == level; }));
        panel.RenderViewLevelUpRequirements(Me().Inventory.FindFromInstanceId("hero0"));
        EXPECT_EQ(panel.txtLevelUpOtherRequire->GetText(), Translate(reason));
        EXPECT_FALSE(panel.requirements->IsShown());
    }
}

TEST_F(ResonanceTest, TheBlessingLiftsAllInSlots) {
    Begin({240, 240, 240, 240, 240, 240, 239, 100}, 0, 500);
    EXPECT_EQ(ErrorOf(OpenStrengthenBlessingRequest{}), Error::OPEN_STRENGTHEN_CONDITION_FAILED);
    EXPECT_EQ(ErrorOf(BuySlotResonateRequest{.buyType = ResonateBuyType::BLESSING_ESSENCE}), 0);
    EXPECT_EQ(Me().Currency.BlessingEssence, 350);
    EXPECT_EQ(ErrorOf(HeroResonateRequest{.heroInstanceId = "hero7", .slot = 0}), 0);
    backend->Game().Change(Kept(), [&] { Kept().items["hero6"].SetInt("lv", 240); });
    ASSERT_TRUE(Wait([&] { return LevelOf("hero7") == 240; }));

    PopupResonate& dialog = Dialog();
    if (Question().isShown()) Answer("UI_NO");  // it offers the next slot
    EXPECT_TRUE(dialog.btnBreakLevelLimit->Owner().IsActive());
    dialog.OnClickedBreakLimitLevel();
    ASSERT_TRUE(Wait([&] { return Slot(dialog, 7).Hero() && !dialog.imgBlockRaycast->IsActive(); }));
    EXPECT_EQ(Slot(dialog, 0).Hero()->heroInstanceId(), "hero0");
    EXPECT_EQ(Slot(dialog, 7).Hero()->heroInstanceId(), "hero7");

    const auto* price = GameConfigManager::ConfigStrengthenBlessing->GetRecordByIndex(240);
    const auto costs = [](const Ref<Label>& text, int amount) {
        return text->GetText().find("/<color=#fff2c5>" + GameUtils::MinimizeValue(amount)) !=
               std::string::npos;
    };
    for (int step = 1; step <= 10; ++step) {
        EXPECT_EQ(LevelOf("hero0"), 240);
        EXPECT_TRUE(costs(dialog.txtGoldRequire, price->Gold));
        EXPECT_TRUE(costs(dialog.txtHeroExpRequire, price->HeroExp));
        EXPECT_EQ(dialog.txtStrengthenLevel->GetText(), "240/280");
        EXPECT_EQ(dialog.txtHeroEssenceRequire->Owner().IsShown(), step == 10) << "only the level costs it";
        dialog.OnClickedStrengthenBlessing();
        if (step == 10) {
            EXPECT_TRUE(dialog.pnlConfirm->IsActive()) << "the one that brings a level asks first";
            const auto& question = *dialog.pnlConfirm->GetInChildren<UIConfirmLevelUpSB>();
            EXPECT_EQ(question.txtOldLevel->GetText(), "Lv.240");
            EXPECT_EQ(question.txtNewLevel->GetText(), "Lv.241");
            EXPECT_EQ(question.txtOldPR->GetText(), dialog.txtTotalPowerRating->GetText());
            EXPECT_GT(std::stoi(question.txtNewPR->GetText()), std::stoi(question.txtOldPR->GetText()));
            EXPECT_TRUE(costs(question.txtEssRe, price->HeroEssence));
            dialog.HandleOnClickedStrengthenBlessing();
        }
        ASSERT_TRUE(Wait([&] { return dialog.sb_progress->Value() == static_cast<float>(step % 10); }));
        EXPECT_EQ(Me().Currency.Gold, 10'000'000 - step * price->Gold);
        EXPECT_EQ(Me().Currency.HeroEssence, 1000 - (step == 10 ? price->HeroEssence : 0));
    }
    for (const char* hero : {"hero0", "hero6", "hero7"}) EXPECT_EQ(LevelOf(hero), 241) << hero;
    EXPECT_EQ(Caption(dialog.btnStrengthen), Translate("UI_STRENGTHEN"));
    backend->Game().Change(Kept(), [&] {
        Kept().Edit<ShopResonate>([](auto& resonance) {
            resonance.levelStrengthen = ShopResonate::StepsTo(ShopResonate::HighestBlessedLevel());
        });
    });
    ASSERT_TRUE(Wait([&] { return LevelOf("hero0") == 441; }));
    dialog.Shown();
    EXPECT_EQ(Caption(dialog.btnStrengthen), Translate("UI_MAX_LEVEL"));
    EXPECT_EQ(dialog.sb_progress->Value(), 10);

    const Ref<SceneObject> screen = SceneObject::Create("screen");
    screen->Add<Canvas>();
    const auto& panel = *SceneObject::Copy(Resources::Load<SceneObject>("Widgets/LevelUpHeroComp"), screen)
                             ->Get<LevelUpHeroComp>();
    EXPECT_FALSE(panel.btnLevelUp->Owner().IsShown());
    EXPECT_TRUE(panel.btnStrengthenBlessing->Owner().IsShown()) << "it raises all heroes at once";
    EXPECT_EQ(ErrorOf(StrengthenBlessingRequest{.currentLevel = 9, .uptoLevel = 10}), Error::WRONG_REQUEST)
        << "a step that has been taken";
}

/// With the blessing, the heroes' own levels may be 1.
TEST_F(ResonanceTest, WithTheBlessingItsLevelCountsAsTheBestHeros) {
    Begin({240, 240, 240, 240, 240, 240, 240}, 0);
    ASSERT_EQ(ErrorOf(OpenStrengthenBlessingRequest{}), 0);
    backend->Game().Change(Kept(), [&] {
        Kept().statistics["stage"] = 804;
        Kept().Edit<ShopResonate>([](auto& resonance) { resonance.levelStrengthen = 39; });
        for (auto& [id, hero] : Kept().items) hero.SetInt("lv", 1);
    });
    const auto levelUps = [&] {
        int done = 0;
        for (const auto& quest : Kept().Section<QuestLineModel>(SyncEntityName::DAILY_QUEST).quests)
            if (GameConfigManager::ConfigQuest->GetConfigById(quest->Id())->Action ==
                QuestActionID::LevelUpHero)
                done += quest->Done();
        return done;
    };
    EXPECT_EQ(levelUps(), 0);
    ASSERT_EQ(ErrorOf(StrengthenBlessingRequest{.currentLevel = 39, .uptoLevel = 40}), 0);
    EXPECT_EQ(levelUps(), 1);
    EXPECT_EQ(LevelOf("hero0"), 244);

    const Text lent = Kept().Section<EventTrialHero>().trialHeroes.at(0)->heroId;
    ASSERT_EQ(ErrorOf(GetTrialHeroRequest{.heroTrialId = lent, .highestPowerHeroId = "hero0"}), 0);
    const auto guest = Me().GetBattleHeroInfo(*Me().Inventory.FirstOfItemId(lent));
    EXPECT_EQ(guest.level, 244);
    EXPECT_EQ(guest.levelStrengthen, 40);

    auto run = Kept().Section<DungeonMode>();
    PFDungeonNode node{.node = 1};
    DungeonFloors(Kept(), run).FillNode(node, DungeonNodeType::RECRUIT);
    ASSERT_FALSE(node.listRecruits.empty());
    for (const auto& recruit : node.listRecruits) EXPECT_EQ(recruit->level, 244);
}

/// With the blessing the heroes' own levels no longer count, but a reset returns the price of these levels.
TEST_F(ResonanceTest, HeroesWhoAreResetPayForPartOfTheBlessing) {
    for (const char* currency : {"GO", "HX"}) {
        int64_t back = 0, blessing = 0;
        back = int64_t{ShopResonate::kBestHeroes} *
               GameConfigManager::ConfigLevelUpHeroRequire->GetResourceRequiredFromToLevel(currency, 1, 241);
        for (const auto* level : GameConfigManager::ConfigStrengthenBlessing->Records())
            blessing +=
                int64_t{ShopResonate::kStepsOfLevel} * (currency[0] == 'G' ? level->Gold : level->HeroExp);
        EXPECT_LT(back, blessing / 2) << currency;
    }
}

TEST_F(ResonanceTest, AResetOfOneOfTheBestLowersTheSlots) {
    Begin({90, 80, 70, 60, 50, 40, 30, 5, 4}, 2000);
    ASSERT_EQ(ErrorOf(BuySlotResonateRequest{.buyType = ResonateBuyType::GEM}), 0);
    ASSERT_EQ(ErrorOf(HeroResonateRequest{.heroInstanceId = "hero8", .slot = 0}), 0);
    ASSERT_EQ(LevelOf("hero8"), 30);
    auto& dialog = Open<PopupResetLvlHero>(UIDialogName::PopupResetLvlHero);
    const std::string warning = Translate("UI_RESET_HERO_LOWERS_SLOTS", 5);
    for (const auto& [place, isBest] : {std::pair(7, false), std::pair(0, true)}) {
        dialog.heroes->Child(place)->Get<HeroTierComp>()->OnClicked();
        dialog.OnResetClick();
        Loop::Run(0.5);
        EXPECT_EQ(Question().contentMessage->GetText().ends_with(warning), isBest)
            << Question().contentMessage->GetText();
        Answer(isBest ? "UI_YES" : "UI_NO");
        Loop::Run(0.5);
    }
    EXPECT_TRUE(Wait([&] { return LevelOf("hero8") == 5; }));
}

TEST_F(ResonanceTest, AResetHeroIsUpdatedOnTheMenu) {
    Begin({20, 9}, 100);
    auto& dialog = Open<PopupResetLvlHero>(UIDialogName::PopupResetLvlHero);
    dialog.heroes->Child(0)->Get<HeroTierComp>()->OnClicked();
    const int shownGold = dialog.itemGrid->giftPack()->GetPrimitiveInt("GO"), gold = Me().Currency.Gold;
    dialog.OnResetClick();
    Loop::Run(0.5);
    Answer("UI_YES");
    ASSERT_TRUE(Wait([&] { return Front<PopupReward>(); }));
    EXPECT_EQ(Me().Currency.Gold - gold, shownGold) << "the player gets what the dialog has shown";
    const Text shown = Scenes::Find<CurrencyController>()->txtPowerRating->GetText();
    EXPECT_EQ(shown, GameUtils::MinimizeValue(Me().Inventory.UpdateTotalPowerRating(Me()), false));
}

TEST_F(ResonanceTest, TheDialogOfAResetListsTheGearThatIsReturned) {
    Begin({20}, 100);
    backend->Game().Change(Kept(), [&] { Kept().AddItem("ZEUS_AEGIS"); });
    ASSERT_TRUE(Wait([&] { return Me().Inventory.FirstOfItemId("ZEUS_AEGIS") != nullptr; }));
    const Text aegis = Me().Inventory.FirstOfItemId("ZEUS_AEGIS")->ItemInstanceId;
    ASSERT_EQ(ErrorOf(HeroChangeArtifactRequest{.heroInstanceId = "hero0", .artifactInstanceId = aegis}), 0);
    auto& dialog = Open<PopupResetLvlHero>(UIDialogName::PopupResetLvlHero);
    dialog.heroes->Child(0)->Get<HeroTierComp>()->OnClicked();
    const auto& back = dialog.itemGrid->giftPack()->ItemInstances;
    ASSERT_EQ(back.Count(), 1);
    EXPECT_EQ(back[0]->ItemId, "ZEUS_AEGIS");
    EXPECT_EQ(dialog.itemGrid->itemDetails().back()->itemID, "ZEUS_AEGIS");
    ASSERT_EQ(ErrorOf(HeroResetRequest{.heroInstanceId = "hero0"}), 0);
    EXPECT_FALSE(Me().Data.KeyEquippedGear.GetEquippedGearsOfHero("hero0"));
}

}  // namespace talvenor::backend
