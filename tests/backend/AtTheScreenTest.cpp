#include "AtTheScreen.h"
#include "app/settings/PopupChangeName.h"
#include "app/settings/PopupClaimRedemptionCode.h"
#include "app/settings/UILanguageSetting.h"
#include "app/settings/UIMainMenuSettings.h"
#include "battle/board/ChessBoardHexagon.h"
#include "data/Me.h"
#include "engine/draw/Camera.h"
#include "engine/io/Settings.h"
#include "engine/time/Clock.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextInput.h"
#include "items/ItemGrid.h"
#include "items/PopupBag.h"
#include "items/PopupItemInfo.h"
#include "items/PopupLevelUp.h"
#include "model/config/ConfigTip.h"
#include "model/heroes/SavedTeams.h"
#include "model/items/GiftPack.h"
#include "ui/menu/CurrencyController.h"

namespace talvenor::backend {

TEST_F(AtTheScreenTest, ANewLevelBeginsWithAnEmptyBar) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    const Slider& bar = *Scenes::Find<CurrencyController>()->sldExp;
    Me().Statistic.Sync({{"exp", 59}});
    EXPECT_GT(bar.Value(), 0.9f);
    Me().Statistic.Sync({{"level", 2}, {"exp", 60}});
    EXPECT_EQ(bar.Value(), 0);
}

TEST_F(AtTheScreenTest, ThePublishersTablesComeBeforeTheShippedOnes) {
    const std::string bundles = Files::Data("backend/bundles");
    const ConfigTip* shipped = GameConfigManager::configTip;
    Files::Write(bundles + "/gameconfigs.bundle/ConfigTip.tsv", "id\ttip\n1\tRest.\n");
    Settings::Set("bundles.url", backend->Url() + "/bundles");
    ASSERT_TRUE(Wait([&] { return GameConfigManager::configTip != shipped; }));
    EXPECT_EQ(GameConfigManager::configTip->GetConfigById(1)->tip, "Rest.");
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    GameConfigManager::configTip = const_cast<ConfigTip*>(shipped);
    Settings::Set("bundles.url", "");
    std::filesystem::remove_all(bundles);
}

TEST_F(AtTheScreenTest, LogsInAndAsksAfterACut) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    EXPECT_GT(Me().TierAverage, 0) << "that of the first heroes";
    const Text id = Me().PlayerId;
    auto isBack = [&] { return Me().IsValidConnection(); };

    CutTheConnection();
    Answer("UI_RETRY");
    EXPECT_FALSE(Question().isShown());
    EXPECT_TRUE(Wait(isBack)) << "again";
    EXPECT_FALSE(UIManager::Instance().IsShowingLoading());

    const Ref<UIBattleTab> before = Menu();
    CutTheConnection();
    Answer("UI_RESTART");
    EXPECT_TRUE(Wait([&] { return !before && IsWelcome() && isBack(); })) << "from the beginning";
    EXPECT_EQ(Me().PlayerId, id);
}

TEST_F(AtTheScreenTest, AReturnForTheChatDoesNotLeaveTheGame) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    CutTheConnection();
    for (const bool isRepeated : {false, true, true}) {
        Input::FeedKey(Key::Return, true, isRepeated);
        Play(0.6);
    }
    EXPECT_TRUE(Question().isShown());
}

TEST_F(AtTheScreenTest, RestartFindsServersThatHaveMoved) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    const Text id = Me().PlayerId;
    const Ref<UIBattleTab> before = Menu();
    Restart();  // they get other ports
    accounts->MoveTo(backend->Url());
    Answer("UI_RESTART");
    EXPECT_TRUE(Wait([&] { return !before && IsWelcome() && Me().IsValidConnection(); }));
    EXPECT_EQ(Me().PlayerId, id);
}

TEST_F(AtTheScreenTest, WinsAStageAndGoesOnToTheNext) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    Fight();
    ASSERT_TRUE(Wait([&] { return Result(); }));
    EXPECT_EQ(Result()->txtResult->GetText(), Translate("UI_VICTORY"));
    CutTheConnection();
    Answer("UI_RETRY");
    ASSERT_TRUE(Wait([&] { return Me().IsValidConnection(); }));
    ASSERT_TRUE(Result()) << "what was won is still shown";
    Tap(&Result()->txtResult->Owner());
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    EXPECT_EQ(Menu()->txtStage->GetText(), "Stage 1-2");
    EXPECT_EQ(Me().Currency.Gold, 1200);
    EXPECT_EQ(Me().Inventory.FindFromItemClass("Hero").size(), 3u) << "a hero has joined";
}

TEST_F(AtTheScreenTest, AVictoryCountsOnceWhateverTheConnectionDoes) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    const StoredPlayer& kept = *backend->Game().Players().Find(Me().PlayerId);
    auto expectNext = [&](const char* stage, int gold) {
        ASSERT_TRUE(Wait([&] { return Result(); }));
        EXPECT_EQ(Result()->shown().currentStage, Me().Statistic.Stage) << "it leads on";
        Tap(&Result()->txtResult->Owner());
        ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
        EXPECT_EQ(Menu()->txtStage->GetText(), stage);
        EXPECT_EQ(Me().Currency.Gold, gold);
    };
    Fight();
    CutTheConnection();
    ASSERT_TRUE(Wait([&] { return GameManager::instance->isEndGame; }));
    Answer("UI_RETRY");
    expectNext("Stage 1-2", 1200);

    Fight();
    while (kept.Statistic("stage") == 102) {
        Loop::Frame(0.02);
        backend->Update(std::chrono::milliseconds(1));
    }
    // The answer doesn't arrive, because the player has left the game for a moment.
    APINetworkHandler& connection = *ServerAPINetwork::Instance().Handler();
    connection.Stop();
    for (bool hasFocus : {false, true}) connection.OnApplicationFocusOrUnPause(hasFocus);
    ASSERT_TRUE(Wait([&] { return Result(); }));
    EXPECT_FALSE(Result()->shown().giftPack->IsEmpty()) << "the lost answer came again";
    expectNext("Stage 1-3", 1460);
}

TEST_F(AtTheScreenTest, ATeamIsTheSameAfterANewLogin) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    const auto team = [&] {
        std::string ids;
        for (const auto& [slot, id] : Me().Data.KeyFormation.camp->l)
            ids += std::to_string(slot) + Me().Inventory.FindFromInstanceId(id)->ItemId + " ";
        return ids;
    };
    Tap(&Menu()->btnStartBattle->Owner());
    Loop::Run(0.3);
    ASSERT_TRUE(Wait([] { return !UIManager::Instance().IsShowingLoading(); }));
    const auto place = [](int slot, float height) {
        const Vector3 cell = BoardGeometryHexagon::KPointFromGrid(ChessBoardHexagon::PLAYER_FORMATION[slot]);
        return Vector2(Camera::Main()->WorldToScreen(cell + Vector3{0, height, 0}));
    };
    const auto drag = [](Vector2 from, Vector2 over, Vector2 to) {
        for (const auto& [phase, at] : {std::pair{Touch::Phase::Began, from},
                                        {Touch::Phase::Moved, over},
                                        {Touch::Phase::Moved, to},
                                        {Touch::Phase::Ended, to}}) {
            Input::FeedTouch(0, phase, at);
            Loop::Frame(0.02);
        }
    };
    const std::string before = team();
    drag(place(0, 0.1f), place(3, 0.1f), place(5, 0.1f));  // the first hero, to the back row
    const Vector2 head = place(5, 3);
    drag(head, head + Vector2(20, 0), head);  // he keeps his distance to the finger, and stays there
    Tap(&TeamSetup()->btnFight->Owner());
    ASSERT_TRUE(Wait([&] { return GameManager::instance->IsBattlePhase(); }));
    const std::string fought = team();
    EXPECT_NE(fought, before);
    EXPECT_NE(fought.find("5hero_"), fought.npos) << fought;
    Start();
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    EXPECT_EQ(team(), fought);
}

TEST_F(AtTheScreenTest, TheMenuWorksAfterACutWhileATeamIsSetUp) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    for (bool isSaving : {false, true}) {
        Tap(&Menu()->btnStartBattle->Owner());
        Loop::Run(0.3);
        if (isSaving) TeamSetup()->OnClickedBattle();
        CutTheConnection();
        Answer("UI_RETRY");
        ASSERT_TRUE(Wait([&] { return Me().IsValidConnection() && IsWelcome() && !TeamSetup(); }))
            << isSaving;
        Loop::Run(0.5);
        EXPECT_TRUE(Menu()->Owner().IsShown()) << isSaving;
    }
    PopupSetupTeam::Open({.gameMode = GameMode::ARENA});
    Loop::Run(0.3);
    CutTheConnection();
    Answer("UI_RETRY");
    ASSERT_TRUE(Wait([&] { return Me().IsValidConnection() && IsWelcome(); }));
    EXPECT_FALSE(UIDialogManager::Instance().isAnyDialogShown()) << "not the arena over another menu";
    Fight();
}

TEST_F(AtTheScreenTest, ANewNameIsFreeOnceAndACodeWorksOnce) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    for (const char* name : {"Freya", "Sigrun"}) {
        auto& dialog = Open<PopupChangeName>(UIDialogName::PopupChangeName);
        const bool isFirst = name == std::string("Freya");
        EXPECT_EQ(dialog.btnChangeFree->Owner().IsActive(), isFirst);
        EXPECT_NE(dialog.btnChangeByGemPrice->Owner().IsActive(), isFirst);
        EXPECT_EQ(dialog.TextGem->GetText(),
                  Translate(isFirst ? "UI_FIRST_NAME_IS_FREE" : "UI_NEW_NAME_HAS_PRICE"));
        dialog.InputField->SetText(name);
        dialog.OnClickedOK();
        ASSERT_TRUE(Wait([&] { return Me().Profile.DisplayName() == name && Question().isShown(); }));
        UIManager::Instance().HideAllActiveMessageBox();
    }
    EXPECT_EQ(Me().Currency.Gem, 0);
    EXPECT_EQ(Scenes::Find<CurrencyController>()->txtUserName->GetText(), "Sigrun");

    for (bool isFirst : {true, false}) {
        auto& dialog = Open<PopupClaimRedemptionCode>(UIDialogName::PopupClaimRedemptionCode);
        dialog.InputField->SetText(" welcome ");
        dialog.OnConfirmClick();
        dialog.OnConfirmClick();
        ASSERT_TRUE(Wait([&] { return dialog.state == DialogState::Hidden; }));
        EXPECT_EQ(UIDialogManager::Instance().IsDialogActivating(UIDialogName::PopupReward), isFirst);
        EXPECT_EQ(Question().isShown(), !isFirst) << "two taps are one claim";
        UIManager::Instance().HideDialog(UIDialogName::PopupReward);
    }
    EXPECT_EQ(Me().Currency.Gem, 100);
}

TEST_F(AtTheScreenTest, AClaimThatACutHasSwallowedCanBeTriedAgain) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    auto& dialog = Open<PopupClaimRedemptionCode>(UIDialogName::PopupClaimRedemptionCode);
    dialog.InputField->SetText("welcome");
    const int gems = Me().Currency.Gem;
    CutTheConnection();
    dialog.OnConfirmClick();
    Answer("UI_RETRY");
    ASSERT_TRUE(Wait([&] { return Me().IsValidConnection() && !Question().isShown(); }));
    const double answerIsLost = Clock::Time() + 12.5f;
    ASSERT_TRUE(Wait([&] { return Clock::Time() > answerIsLost; }));
    EXPECT_EQ(Me().Currency.Gem, gems);
    dialog.OnConfirmClick();
    ASSERT_TRUE(Wait([&] { return Me().Currency.Gem == gems + 100; }));
}

TEST_F(AtTheScreenTest, AnItemThatIsUsedUpIsGoneAfterANewLogin) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    StoredPlayer& kept = *backend->Game().Players().Find(Me().PlayerId);
    backend->Game().Change(kept, [&] { kept.AddItem("GOLD_2_HOURS", 1); });
    ASSERT_TRUE(Wait([&] { return Me().Inventory.CountOf("GOLD_2_HOURS") == 1; }));
    const int gold = Me().Currency.Gold;
    Tap(Open<PopupBag>(UIDialogName::PopupBag).content->Child(0));
    ASSERT_TRUE(Wait([&] { return Front<PopupItemInfo>(); }));
    Tap(&Front<PopupItemInfo>()->mainBtn->Owner());
    ASSERT_TRUE(Wait([&] { return Me().Currency.Gold > gold; }));

    LogInAgain();
    EXPECT_EQ(EmptyNoteOn(Open<PopupBag>(UIDialogName::PopupBag)), Translate("UI_BAG_EMPTY"));
}

TEST_F(AtTheScreenTest, AChosenLanguageIsOnTheScreenAndStays) {
    struct EnglishAgain {
        ~EnglishAgain() { Language::Choose("English"); }
    } later;
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    const auto nameOfMail = [] {
        return Scenes::Find("btnMail")->FindChild("Name")->Get<Label>()->GetText();
    };
    EXPECT_EQ(nameOfMail(), "Mail");
    const Ref<UIBattleTab> before = Menu();
    Tap(Scenes::Find("btnSettings"));
    ASSERT_TRUE(Wait([&] { return Front<UIMainMenuSettings>(); }));
    Tap(&Front<UIMainMenuSettings>()->btnLanguage->Owner());
    ASSERT_TRUE(Wait([&] { return Front<UILanguageSetting>(); }));
    for (const auto& mark : Front<UILanguageSetting>()->Grid->GetAllInChildren<Image>())
        if (mark->Owner().name == "imgCurrent")
            EXPECT_NE(Seen(*mark->Owner().Parent()).find("English"), std::string::npos) << "it is in use";
    for (const Ref<Label>& language : Front<UILanguageSetting>()->Owner().GetAllInChildren<Label>(false))
        if (language->GetText() == "Deutsch") {
            Tap(&language->Owner());
            break;
        }
    ASSERT_TRUE(Wait([&] { return !before && IsWelcome(); }));
    EXPECT_EQ(nameOfMail(), "Post");
    Preferences::Reload();  // as after a restart
    EXPECT_EQ(Preferences::GetText("Language"), "German");
}

/// This happens when somebody has removed the back end's folder.
TEST_F(AtTheScreenTest, AnAccountThatIsGoneBeginsAnew) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    const Text id = Me().PlayerId;
    std::filesystem::remove_all(folder);
    Restart();
    Start();
    EXPECT_TRUE(Wait([&] { return IsWelcome(); }));
    EXPECT_NE(Me().PlayerId, id);
}

TEST_F(AtTheScreenTest, TheWholeGameSpeaksTheChosenLanguage) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    const std::string english(Menu()->txtBattle->GetText());
    const auto& dialog = Open<UILanguageSetting>(UIDialogName::PopupLanguageSetting);
    for (const Ref<Label>& name : dialog.Grid->GetAllInChildren<Label>())
        if (name->GetText() == "Deutsch") name->Owner().GetInParents<Button>()->Click();
    const Ref<UIBattleTab> before = Menu();
    EXPECT_TRUE(Wait([&] { return !before && IsWelcome(); }));
    EXPECT_NE(Menu()->txtBattle->GetText(), english);
    EXPECT_EQ(Menu()->txtBattle->GetText(), Translate("UI_BATTLE"));
    Language::Choose("English");
}

TEST_F(AtTheScreenTest, SeveralNewLevelsAreCelebratedAtOnce) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    StoredPlayer& kept = *backend->Game().Players().Find(Me().PlayerId);
    const int gems = Me().Currency.Gem, level = Me().Statistic.Level;
    for (const int points : {200, 600}) {
        GiftPack experience;
        experience.IncAccountExp(points);
        backend->Game().Change(kept, [&] { kept.Grant(experience); });
    }
    ASSERT_TRUE(Wait([&] { return Me().Data.ServerRewards.Count() == 2; }));
    Open<PopupClaimRedemptionCode>(UIDialogName::PopupClaimRedemptionCode).CloseDialog();
    ASSERT_TRUE(Wait([&] { return Front<PopupLevelUp>(); }));
    const auto& celebration = *Front<PopupLevelUp>();
    EXPECT_EQ(celebration.txt_lvl_old->GetText(), std::to_string(level));
    EXPECT_EQ(celebration.txt_lvl_new->GetText(), std::to_string(Me().Statistic.Level));
    EXPECT_EQ(celebration.itemGrid->giftPack()->GetPrimitiveInt("GE"), Me().Currency.Gem - gems);
}

}  // namespace talvenor::backend
