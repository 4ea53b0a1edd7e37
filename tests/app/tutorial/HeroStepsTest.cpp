#include "app/StageBattle.h"
#include "app/tutorial/PopupGuide.h"
#include "app/tutorial/TutorialHeroBehaviour.h"
#include "app/tutorial/TutorialManager.h"
#include "app/tutorial/TutorialPlaceHolder.h"
#include "app/tutorial/TutorialPlayerData.h"
#include "app/tutorial/TutorialStepController.h"
#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/units/BeUserControlled.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/Animator.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "modes/campaign/IdleBattleManager.h"
#include "support/Battle.h"
#include "support/EngineTest.h"
#include "ui/UIManager.h"

namespace talvenor {

/// The team of the first stage waits on the board.
struct HeroStepsTest : EngineTest {
    HeroStepsTest() {
        SetPlayerMe(nullptr);
        TutorialPlayerData::Clear();
        GameConfigManager::LoadAll();
        Scenes::Load("scene_battle");
        Loop::Run(0.1);
        StageBattle::PutOnBoard(101, StageBattle::FirstTeam());
        TutorialManager::Open();
        Loop::Run(0.1);
    }
    static Ref<BaseCharacter> At(int slot) {
        const auto unit =
            GameManager::instance->chessBoard->PieceAtGrid(ChessBoardHexagon::PLAYER_FORMATION[slot]);
        return unit ? unit->Get<BaseCharacter>() : nullptr;
    }
    static Vector2 OnScreen(Vector3 world) { return Vector2(Camera::Main()->WorldToScreen(world)); }
    static void Touch(Touch::Phase phase, Vector2 place) {
        Input::FeedTouch(0, phase, place);
        Loop::Frame(0.02);
    }
    /// Begins a tutorial that has only this step.
    static void Begin(const std::string& behaviour) {
        static int count = 0;
        const auto tutorial = Written<TutorialStepController>(
            R"({"$type": "TutorialStepController", "subTut": {"isSubTutorial": true, "rangeStageRequired": {"x": 101, "y": 101}},
                "listStep": [{"stepId": )" +
            std::to_string(5000 + ++count) + R"(, "behaviour": )" + behaviour + "}]}");
        ASSERT_TRUE(TutorialManager::Instance()->LoadSubTutorial(tutorial));
        Loop::Run(0.2);
    }
};

TEST_F(HeroStepsTest, ADraggedHeroChangesPlacesWithWhoStoodThere) {
    const Ref<BaseCharacter> hero = At(0), other = At(1);
    const std::string drag = R"({"$type": "TutorialDragDropHeroBehaviour", "nameTarget": ")" +
                             hero->Owner().name + R"(", "nameDesTransform": ")" + other->Owner().name +
                             R"(", "targetIdxFormation": 1})";
    Begin(drag);
    const Ref<SceneObject> hand = TutorialManager::Instance()->handDragGuide;
    EXPECT_TRUE(hand->IsShown());
    const Vector3 middle{0, 0.9f, 0};
    const Vector2 from = OnScreen(hero->GetTransform().Position() + middle), away = from + Vector2{30, 200};
    Touch(Touch::Phase::Began, from);
    Touch(Touch::Phase::Moved, away);
    Touch(Touch::Phase::Moved, away);
    EXPECT_FALSE(hand->IsShown());
    EXPECT_LT(glm::distance(OnScreen(hero->GetTransform().Position()), away), 3) << "it follows the finger";
    Touch(Touch::Phase::Ended, away);
    EXPECT_EQ(At(1), hero);
    EXPECT_EQ(At(0), other);
    EXPECT_FALSE(hand->IsShown());
    Begin(drag);
    EXPECT_FALSE(hand->IsShown()) << "he stands there already";
}

TEST_F(HeroStepsTest, AHeroWalksToItsPlaceWhateverItsHeight) {
    const Ref<BaseCharacter> hero = At(0);
    const Vector3 begin = hero->GetTransform().Position();
    Begin(R"({"$type": "TutorialMoveHeroToPositionBehaviour", "nameObject": ")" + hero->Owner().name +
          R"(", "endPosition": [3, 5, -4], "moveSpeed": 4})");
    EXPECT_TRUE(hero->IsMoving);
    EXPECT_NE(hero->GetTransform().Position(), begin);
    Loop::Run(5);
    EXPECT_FALSE(hero->IsMoving);
    EXPECT_EQ(hero->GetTransform().Position(), Vector3(3, begin.y, -4));
}

TEST_F(HeroStepsTest, StepsFindWhatLiesDeepBelowItsRoot) {
    const Ref<SceneObject> root = SceneObject::Create("root"), panel = SceneObject::Create("panel", root);
    const Ref<SceneObject> place = SceneObject::Create("place", panel),
                           gift = SceneObject::Create("gift", panel);
    place->transform.SetPosition({30, 40, 0});
    gift->SetActive(false);
    Begin(R"({"$type": "TutorialActiveComponentBehaviour",
              "components": [{"rootObject": "root", "nameObject": "gift"}]})");
    EXPECT_TRUE(gift->IsShown());
    Begin(R"({"$type": "TutorialCopyTransformBehaviour",
              "components": [{"nameSelf": "gift", "nameTargetRoot": "root", "nameTarget": "place"}]})");
    EXPECT_EQ(gift->transform.Position(), place->transform.Position());
}

TEST_F(HeroStepsTest, AnythingCanBeShownAndAskedFor) {
    const Ref<BaseCharacter> hero = At(0);
    Begin(
        R"({"$type": "TutorialModifyHeroAttributeBehaviour", "listModify": [{"manaInit": 60, "nameObject": ")" +
        hero->Owner().name + R"("}]})");
    EXPECT_EQ(hero->Fury(), 60);
    Begin(R"({"$type": "TutorialActionBehaviour", "disableDialogEscape": true})");
    EXPECT_TRUE(UIManager::Instance().IsDisableEscape);

    Begin(R"({"$type": "TutorialSpawnBehaviour", "spawnObject": "Characters/Kha/Kha", "nameObject": "guest",
              "spawnPos": [1, 0, 2]})");
    const Ref<SceneObject> guest = Scenes::Find("guest");
    ASSERT_TRUE(guest);
    EXPECT_EQ(guest->transform.Position(), Vector3(1, 0, 2));
    Begin(
        R"({"$type": "TutorialAnimatorBehaviour", "components": [{"nameObject": "guest", "clipName": "Victory"}]})");
    EXPECT_EQ(guest->Get<Animator>()->State(), AnimatorName("Victory"));

    const Ref<SceneObject> root = SceneObject::Create("screen");
    const auto addButton = [&] {
        const Ref<SceneObject> place = SceneObject::Create("button", root);
        place->Add<TutorialPlaceHolder>();
        return Ref(&place->Add<Button>());
    };
    const Ref<Button> first = addButton();
    Begin(R"({"$type": "TutorialHandGuideBehaviour", "listTutorialPlaceHolder": [
              {"rootNameObject": "screen", "name": "button", "completeOnClicked": true}]})");
    Loop::Run(0.2);
    const Ref<SceneObject> hand = TutorialManager::Instance()->popupGuide->handGuide;
    EXPECT_TRUE(hand->IsShown());
    DestroyNow(&first->Owner());
    Loop::Run(0.3);
    EXPECT_FALSE(hand->IsShown());
    const Ref<Button> second = addButton();  // as in a dialog that is opened again
    Loop::Run(0.6);
    EXPECT_TRUE(hand->IsShown());
    second->onClick();
    Loop::Run(0.3);
    EXPECT_FALSE(hand->IsShown());
}

TEST_F(HeroStepsTest, AFingerOnAUnitIsATapALongPressOrADrag) {
    struct {
        const char* tag;
        float seconds, way;
        std::string messages;
    } cases[] = {{"Player", 0.1f, 0, "TapDown TapUp "},
                 {"Player", 0.6f, 0, "TapDown Long TapUp "},
                 {"Player", 0.1f, 6, "TapDown Drag Drop "},
                 {"Enemy", 0.1f, 6, "TapDown TapUp "}};
    std::string heard;
    std::vector<std::pair<Signal<Ref<SceneObject>>, Subscription>> listening;
    for (const auto& [name, word] : {std::pair{MessageType::OnHeroTapDown, "TapDown "},
                                     {MessageType::OnHeroTapUp, "TapUp "},
                                     {MessageType::OnHeroDrag, "Drag "},
                                     {MessageType::OnHeroDrop, "Drop "},
                                     {MessageType::OnChessLongPress, "Long "}})
        listening.emplace_back(name,
                               Messages::Of(name).Add([&heard, word = word](const auto&) { heard += word; }));
    for (const auto& c : cases) {
        heard.clear();
        const Ref<SceneObject> unit = SceneObject::Create("unit");
        unit->tag = c.tag;
        auto& control = unit->Add<BeUserControlled>();
        control.OnTouchBegan({.position = {100, 100}});
        Loop::Run(c.seconds);
        for (int i = 0; i < 2; ++i) control.OnTouchMoved({.position = {100 + c.way, 100}});
        control.OnTouchEnded({.position = {100 + c.way, 100}});
        EXPECT_EQ(heard, c.messages);
    }
    for (const auto& [name, subscription] : listening) Messages::Of(name).Remove(subscription);
}

TEST_F(HeroStepsTest, AHeroOfTheTutorialStandsBehindTheMenuUntilABattleIsOver) {
    GameManager::instance->ResetGame();
    const auto me = std::make_shared<ClientDataPlayer>("me");
    SetPlayerMe(me);
    SceneObject::Create("IdleBattleManager")->Add<IdleBattleManager>();
    SceneObject::Create("Guide")->Add<TutorialHeroBehaviour>([](auto& place) { place.idxFormation = 2; });
    Loop::Run(0.1);
    const Ref<SceneObject> guide = Scenes::Find("Guide");
    const Ref<IdleHeroBehaviour> figure = guide->Get<IdleHeroBehaviour>();
    ASSERT_TRUE(figure);
    Begin(
        R"({"$type": "TutorialMoveHeroToPositionBehaviour", "nameObject": "Guide", "endPosition": [2, 0, 2]})");
    Loop::Run(2);
    EXPECT_EQ(guide->transform.Position(), figure->holdPosition) << "it goes back to its place";
    EXPECT_FALSE(figure->RunUpdate);
    const std::string& id = GameConfigManager::configHero->GetConfigRecordById(1)->catalogId;
    me->Inventory.Grant(std::make_shared<ItemInstance>(
        ItemInstance{.ItemInstanceId = "own", .ItemId = id, .ItemClass = "Hero"}));
    Loop::Run(0.6);
    EXPECT_EQ(figure->Character().InstanceId, "own");
    GameManager::instance->ResetGame();
    EXPECT_TRUE(figure->RunUpdate);
}

}  // namespace talvenor
