#include "app/AppSignals.h"
#include "app/menu/MainMenuUI.h"
#include "app/tutorial/PopupGuide.h"
#include "app/tutorial/TutorialManager.h"
#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Label.h"
#include "engine/ui/Theme.h"
#include "foundation/UtcTime.h"
#include "heroes/HeroSignals.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/events/LoginRewards.h"
#include "model/items/GiftPack.h"
#include "model/modes/IdleTime.h"
#include "model/modes/Quest.h"
#include "model/modes/QuestLineModel.h"
#include "model/social/GiftMails.h"
#include "platform/AnalyticsServices.h"
#include "support/EngineTest.h"
#include "ui/Dialogs.h"
#include "ui/Overlays.h"
#include "ui/UIMessageBox.h"
#include "ui/menu/FeatureUnlockComponent.h"
#include "ui/menu/MainTabsController.h"
#include "ui/menu/MenuSlideButtonController.h"
#include "ui/menu/PopupFeatureLocked.h"
#include "ui/menu/UIRemote.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {
namespace {

using Tab = MainTabsController::Tab;

/// The menu of a player who has come as far as a stage.
struct MenuTest : EngineTest {
    std::shared_ptr<ClientDataPlayer> me = std::make_shared<ClientDataPlayer>("me");
    int sameTab = 0;
    Object listener;  // removes its handler at the end of the test

    explicit MenuTest(int stage = 305) {
        GameConfigManager::LoadAll();
        me->Statistic.Stage = stage;
        SetPlayerMe(me);
        Dialogs::Open();
        Overlays::Open();
        Scenes::Load("scene_menu");
        Loop::Run(0.1);
        Messages::Of(MessageType::OnSameTabClicked).Add(Ref(&listener), [this] { ++sameTab; });
    }
    ~MenuTest() override { SetPlayerMe(nullptr); }

    static MainTabsController& Tabs() { return *MainTabsController::instance; }
    static void Tap(int tab) { Tabs().slideButtonController->buttons[tab]->Owner().Get<Button>()->Click(); }
    /// Returns the pages whose buttons are marked.
    static std::string Marked() {
        std::string marked;
        for (int i = 0; i < 5; ++i) {
            const MenuTabButton& button = *Tabs().slideButtonController->buttons[i];
            EXPECT_EQ(button.tabName->GetColor() == Theme::ColorOf("text"), button.On->IsActive()) << i;
            if (button.On->IsActive()) marked += MainTabsController::kPages[i];
        }
        return marked;
    }
    static std::string Shown() {
        std::string shown;
        for (int i = 0; i < 5; ++i)
            if (Tabs().PageAt(i)->IsShown()) shown += MainTabsController::kPages[i];
        return shown;
    }
    static void Back() {
        for (bool down : {true, false}) {
            Input::FeedKey(Key::Escape, down);
            Loop::Run(0.05);
        }
    }
    static UIMessageBox& Question() { return *static_cast<Overlays&>(UIManager::Instance()).messageBox; }
};

TEST_F(MenuTest, OnePageAtATimeAndNoneInTheFirstSecond) {
    std::string opened;
    Object listener;
    AnalyticsServices::AppsFlyer.Add(Ref(&listener), [&](std::string_view event, const auto& details) {
        if (event == "open_shop") opened += details.Get("clicked_button");
    });
    Tap(Tab::Heroes);
    Loop::Run(0.5);
    EXPECT_EQ(Shown(), "BattleTab");
    EXPECT_EQ(Marked(), "BattleTab");
    EXPECT_EQ(opened, "");
    Loop::Run(0.6);

    Tap(Tab::Store);
    Tap(Tab::Social);  // too soon after the last tap
    Loop::Run(0.5);
    EXPECT_EQ(Shown(), "StoreTab");
    EXPECT_EQ(Marked(), "StoreTab");
    EXPECT_EQ(opened, "iconShop");
    EXPECT_EQ(Tabs().currentTabIndex, Tab::Store);
    EXPECT_FALSE(Tabs().top->Owner().IsActive());

    Tap(Tab::Heroes);
    Loop::Run(0.5);
    EXPECT_EQ(Shown(), "HeroesTab");
    EXPECT_TRUE(Tabs().top->Owner().IsActive());
    EXPECT_EQ(sameTab, 0);
    Tap(Tab::Heroes);
    EXPECT_EQ(sameTab, 1);

    // A dialog that closes brings back the tab below it, but the player has gone to another one since.
    Tabs().ActiveTab(Tab::Battle, true);
    EXPECT_EQ(Shown(), "HeroesTab");
}

TEST_F(MenuTest, TheDotsOfHeroesAreRightWhenTheirPageOpens) {
    const auto& rows = GameConfigManager::configHero->Records();
    const auto rare = std::ranges::find(rows, ItemRarity::Rare, &ConfigHeroRecord::GetHeroRarity);
    const auto hero = std::make_shared<ItemInstance>(
        ItemInstance{.ItemInstanceId = "hero", .ItemId = (*rare)->catalogId, .ItemClass = "Hero"});
    me->Inventory.Set(hero);
    Messages::Send(MessageType::OnReceivedHeroItem);
    Loop::Run(1);
    for (const bool isStoryTaken : {false, true}) {
        PFHero::SetGotStoryReward(*hero, isStoryTaken);
        Tap(Tab::Heroes);
        Loop::Run(0.5);
        const auto tiles = Tabs().PageAt(Tab::Heroes)->GetAllInChildren<HeroTierComp>();
        const auto tile = std::ranges::find(tiles, hero, [](const auto& one) { return one->Hero; });
        ASSERT_NE(tile, tiles.end());
        EXPECT_EQ((*tile)->ImageNoti->IsActive(), !isStoryTaken);
        Tap(Tab::Battle);
        Loop::Run(0.5);
    }
}

TEST_F(MenuTest, TheRemoteClosesDialogsAndGoesStepByStep) {
    Loop::Run(1);
    OpenDialog(UIDialogName::PopupProfile);
    UIRemote::Show({UIDirection::TAB_HEROES, UIDirection::POPUP_PROFILE});
    EXPECT_FALSE(UIManager::Instance().IsAnyDialogShown());
    Loop::Run(0.15);
    EXPECT_FALSE(UIManager::Instance().IsAnyDialogShown());
    Loop::Run(0.3);
    EXPECT_TRUE(UIDialogManager::Instance().IsDialogActivating(UIDialogName::PopupProfile));
    EXPECT_EQ(Shown(), "HeroesTab");

    UIRemote::SwitchTab({UIDirection::POPUP_COMMUNITY, UIDirection::TAB_CAMPAIGN});
    Loop::Run(0.5);
    EXPECT_EQ(Shown(), "BattleTab");

    UIRemote::Show({UIDirection::TAB_CAMPAIGN});
    Loop::Run(0.5);
    EXPECT_EQ(sameTab, 0) << "the player has not tapped its button";
}

TEST_F(MenuTest, ABattleTakesItsPlaceAndGivesItBack) {
    const Ref<SceneObject> content = MainMenuUI::Instance()->uiContent;
    Messages::Send(MessageType::OnPreparePhase);
    EXPECT_FALSE(content->IsShown());
    Messages::Send(MessageType::OnResetGame, ResetParam{GameMode::MATRIX});
    EXPECT_FALSE(content->IsShown());
    Messages::Send(MessageType::OnResetGame, ResetParam{});
    EXPECT_TRUE(content->IsShown());
}

TEST_F(MenuTest, ARecordingIsSeenFromAPageThatCoversTheBattlefield) {
    Loop::Run(1.1);
    Tap(Tab::Fortress);
    Loop::Run(0.5);
    const Ref<Camera> battlefield = Camera::Find("MainCamera");
    EXPECT_FALSE(battlefield->IsEnabled());
    Messages::Send(MessageType::OnStartReplay);
    EXPECT_TRUE(battlefield->IsEnabled());
    Messages::Send(MessageType::OnResetGame, ResetParam{});
    EXPECT_FALSE(battlefield->IsEnabled());
}

TEST_F(MenuTest, TheTutorialFindsWhatItsHintsPointAt) {
    constexpr int kFirstChapter = 111;  // the quest to win the first chapter
    auto& presents = me->Data.KeyReward.NewComerLoginReward = std::make_shared<NewComerLoginReward>();
    auto& quests = me->Data.KeyActivity.progress = std::make_shared<QuestLineModel>();
    quests->quests.push_back(std::make_shared<Quest>(Quest::Make(kFirstChapter)));
    quests->quests[0]->SetDone(1);
    me->Data.KeyActivity.bootcamp1 = quests;
    me->Data.KeyActivity.bootCampInfo =
        std::make_shared<BootCampInfo>(BootCampInfo{.expiredBootCampAt = UtcTime::Tomorrow()});
    const auto own = [&](const std::string& id, const char* itemClass) {
        me->Inventory.Set(std::make_shared<ItemInstance>(
            ItemInstance{.ItemInstanceId = id, .ItemId = id, .ItemClass = itemClass}));
    };
    own("hero_Kha", "Hero");
    for (int gear : GameConfigManager::configCampaignChapter->GetConfigById(102)->listGearReward)
        own(GameConfigManager::configGear->GetGearByID(gear)->unstackCatalogId, "Gear");
    const auto gift = std::make_shared<GiftPack>();
    gift->IncPrimitiveInt("HERO_SCROLL_COMMON", 1);
    me->Data.KeyUndefinedMailBox.UndefinedMails = std::make_shared<UndefinedMails>();
    me->Data.KeyUndefinedMailBox.UndefinedMails->Mails.push_back(gift);
    TutorialManager::Open();
    Loop::Run(0.1);
    const SceneObject& hand = *TutorialManager::Instance()->popupGuide->handGuide;
    for (int stage : {103, 104, 105, 106, 107, 108, 110, 201, 202, 203, 205, 209, 211, 301, 311}) {
        TutorialManager::Instance()->LoadTutorialByStage(stage);
        Loop::Run(1);
        EXPECT_TRUE(hand.IsShown()) << stage;
    }
    // The hint disappears while a dialog covers the menu.
    OpenDialog(UIDialogName::PopupProfile);
    Loop::Run(0.5);
    EXPECT_FALSE(hand.IsShown());
    UIManager::Instance().HideDialog(UIDialogName::PopupProfile);
    Loop::Run(0.5);
    EXPECT_TRUE(hand.IsShown());

    // Without gifts and quests to claim, there is nothing to point at.
    presents = nullptr;
    quests = nullptr;
    for (int stage : {110, 201}) {
        me->Statistic.Stage = stage;
        TutorialManager::Instance()->LoadTutorialByStage(stage);
        Loop::Run(1);
        EXPECT_FALSE(hand.IsShown()) << stage;
    }
}

TEST_F(MenuTest, TheBackKeyAsksBeforeItLeaves) {
    OpenDialog(UIDialogName::PopupProfile);
    Loop::Run(0.3);
    Back();
    EXPECT_FALSE(UIManager::Instance().IsAnyDialogShown());
    EXPECT_FALSE(Question().isShown());
    Back();
    EXPECT_TRUE(Question().isShown());
    Back();
    EXPECT_FALSE(Question().isShown());
    EXPECT_FALSE(Loop::IsQuitting());
}

struct FeatureTest : MenuTest {
    FeatureTest() : MenuTest(105) {}
};

TEST_F(FeatureTest, OpensBehindItsStageAboveItsVipLevelOrByTheServer) {
    auto isOpen = [&](GameFeature feature, int stage, int vip = 0, int byServer = 0) {
        me->Statistic.Stage = stage;
        me->Statistic.VipLevel = vip;
        const Ref<SceneObject> button = SceneObject::Create("btn");
        button->Add<Button>();
        auto& gate = button->Add<FeatureUnlockComponent>([&](auto& made) { made.featureType = feature; });
        gate.CheckFeatureStatus(byServer);
        EXPECT_EQ(gate.IsUnlocked(), button->Get<Button>()->IsInteractable());
        return gate.IsUnlocked();
    };
    EXPECT_FALSE(isOpen(GameFeature::Fortress, 105));
    EXPECT_TRUE(isOpen(GameFeature::Fortress, 106));
    EXPECT_FALSE(isOpen(GameFeature::X2Speed, 105, 1));
    EXPECT_TRUE(isOpen(GameFeature::X2Speed, 105, 2));
    SceneObject::Create("speed")
        ->Add<FeatureUnlockComponent>([](auto& made) { made.featureType = GameFeature::X2Speed; })
        .OnClickedFeaturedLocked();
    Loop::Run(0.2);
    const auto why = UIManager::Instance().GetTopDialogShowing();
    EXPECT_TRUE(dynamic_cast<PopupFeatureLocked&>(*why).txtContent->GetText().ends_with("Or reach VIP 2."));
    EXPECT_TRUE(isOpen(GameFeature::CastleLord, 105, 0, 1 << static_cast<int>(GameFeature::CastleLord)));
}

TEST_F(FeatureTest, ALockedPageExplainsItselfAndOpensWithTheNextVictory) {
    Loop::Run(1);
    const Ref<SceneObject> button = &Tabs().slideButtonController->buttons[Tab::Fortress]->Owner();
    const Ref<Button> lock = button->FindChild("FeatureLock")->Get<Button>();
    lock->Click();
    Loop::Run(0.2);
    auto* why = dynamic_cast<PopupFeatureLocked*>(UIManager::Instance().GetTopDialogShowing().Get());
    ASSERT_TRUE(why);
    EXPECT_EQ(why->txtContent->GetText(), "Reach stage 1-6 to open this.");
    OpenDialog(UIDialogName::PopupProfile);
    EXPECT_FALSE(UIDialogManager::Instance().IsDialogActivating(UIDialogName::PopupFeatureLocked));

    me->Statistic.Stage = 106;
    Messages::Send(MessageType::OnResetGame, ResetParam{});
    Loop::Run(0.1);
    EXPECT_FALSE(lock->Owner().IsActive());
    for (const Ref<Graphic>& graphic : button->GetAllInChildren<Graphic>(true))
        EXPECT_FALSE(graphic->GetMaterial()) << graphic->Owner().name << " is still grey";
    Tap(Tab::Fortress);
    Loop::Run(0.5);
    EXPECT_EQ(Shown(), "FortressTab");
}

}  // namespace
}  // namespace talvenor
