#include <SDL2/SDL_hints.h>
#include <SDL2/SDL_video.h>
#include <fmt/core.h>
#include <gtest/gtest.h>

#include "battle/BattleSignals.h"
#include "battle/flow/TeamBattles.h"
#include "battle/hud/MainGameUI.h"
#include "battle/units/BossCharacter.h"
#include "data/Me.h"
#include "engine/Loop.h"
#include "engine/Window.h"
#include "engine/core/Messages.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/io/Preferences.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "foundation/ExtensionMethods.h"
#include "foundation/GameSpeed.h"
#include "heroes/team_setup/RaceActiveComp.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigClan.h"
#include "model/config/ConfigWorldBossReward.h"
#include "model/config/GameConfigManager.h"
#include "model/items/ItemRewardType.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

/// A battle that is shown from its preparation on.
struct SeenBattle {
    SeenBattle(std::initializer_list<Hero> enemies, GameMode mode, int stage = 0)
        : battle({Dummy()}, enemies) {
        Screen::SetWatched(true);
        SceneObject::Create("Camera")->Add<Camera>();
        SceneObject::Copy(Resources::Load<SceneObject>("Dialogs/MainGameUI"));
        battle.Game().setup.gameMode = mode;
        battle.Game().confCampaign = GameConfigManager::configCampaignChapter->GetConfigById(stage);
        battle.Game().BeginPreparation();
    }
    ~SeenBattle() { Screen::SetWatched(false); }

    static std::string Shown(const Ref<Label>& label) {
        return std::string(std::string_view(label->GetText()));
    }

    Battle battle;
    MainGameUI& Hud() const { return *MainGameUI::instance; }
};

TEST(MainGameUI, APauseHoldsTheBattleWhateverThePlayerTaps) {
    SeenBattle seen({Dummy()}, GameMode::CAMPAIGN, 305);
    MainGameUI& hud = seen.Hud();
    const GameManager& battle = seen.battle.Game();
    EXPECT_EQ(SeenBattle::Shown(hud.txtCountdown), "1 : 30");
    seen.battle.Run(2);
    hud.OnClickedPause();
    seen.battle.Run(5);
    EXPECT_TRUE(battle.IsPreparePhase());
    hud.OnClickedContinue();
    seen.battle.Run(2.1f + 31);
    EXPECT_EQ(SeenBattle::Shown(hud.txtCountdown), "0 : 59");

    hud.OnClickedPause();
    const int steps = battle.Steps();
    hud.OnClickedSpeedX2();
    seen.battle.Run(1);
    EXPECT_EQ(battle.Steps(), steps);
    hud.OnClickedContinue();
    seen.battle.Run(1);
    EXPECT_NEAR(battle.Steps() - steps, 120, 2);
    EXPECT_TRUE(hud.btnX2_fx->IsActive());
    hud.OnClickedSpeedX2();
    EXPECT_FALSE(hud.btnX2_fx->IsActive());

    const int before = battle.Steps();
    GameSpeed::Instance().FreezeFor(0.1f);
    seen.battle.Run(1);
    EXPECT_NEAR(battle.Steps() - before, 54, 2);
    GameSpeed::Instance().FreezeFor(0.1f);
    hud.OnClickedPause();
    const int halted = battle.Steps();
    seen.battle.Run(1);
    EXPECT_EQ(battle.Steps(), halted);
    hud.OnClickedContinue();

    GameSpeed::Instance().SetForTutorial(0);  // the tutorial explains something
    const int heard = battle.Steps();
    hud.OnClickedPause();
    hud.OnClickedContinue();
    seen.battle.Run(1);
    EXPECT_EQ(battle.Steps(), heard);
    hud.OnClickedPause();
    GameSpeed::Instance().SetForTutorial(1);
    seen.battle.Run(1);
    EXPECT_EQ(battle.Steps(), heard);
    hud.OnClickedContinue();

    seen.battle.Game().ChangeGamePhase(GamePhase::END, BattleResult::WIN);
    hud.OnClickedPause();
    EXPECT_FALSE(hud.pnlPaused->IsShown());
    EXPECT_EQ(seen.battle.errors, "");
}

TEST(MainGameUI, KeepsDoubleSpeedFromTheStageThatUnlocksIt) {
    for (const int stage : {110, 111}) {
        const auto me = std::make_shared<ClientDataPlayer>("me");
        me->Statistic.Stage = stage;
        SetPlayerMe(me);
        Preferences::SetInt("X2Speed", 1);
        SeenBattle seen({Dummy()}, GameMode::CAMPAIGN, stage);
        EXPECT_EQ(seen.battle.Game().usingSpeedX2, stage == 111);
    }
    Preferences::SetInt("X2Speed", 0);
    SetPlayerMe(nullptr);
}

TEST(MainGameUI, KeepsTheScreenOnWhileThereIsSomethingToWatch) {
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "dummy");
    ASSERT_EQ(SDL_VideoInit(nullptr), 0);
    for (const bool isToTheEnd : {true, false}) {
        SeenBattle seen({Dummy()}, GameMode::CAMPAIGN, 305);
        const auto isKeptOn = [&] {
            seen.battle.Run(0.1f);
            return !SDL_IsScreenSaverEnabled();
        };
        EXPECT_TRUE(isKeptOn());
        seen.Hud().OnClickedPause();
        EXPECT_FALSE(isKeptOn());
        seen.Hud().OnClickedContinue();
        EXPECT_TRUE(isKeptOn());
        if (!isToTheEnd) continue;  // a fight also ends with its scene, when the game returns to the login
        seen.battle.Game().ChangeGamePhase(GamePhase::END, BattleResult::WIN);
        EXPECT_FALSE(isKeptOn());
    }
    EXPECT_TRUE(SDL_IsScreenSaverEnabled());
    SDL_VideoQuit();
}

TEST(MainGameUI, EachModeHasItsButtonsAndCounters) {
    using enum GameMode;
    const struct {
        GameMode mode;
        const char *fight, *replay;
    } cases[] = {
        {CAMPAIGN, "pause fast retry leave gold chest ", "pause retry leave "},
        {TOWER, "pause fast retry leave ", "pause retry leave "},
        {ARENA, "pause fast ", "pause retry leave "},
        {TOURNAMENT, "pause fast round ", "pause retry leave round "},
        {CLAN_BOSS_KOL, "pause fast leave gold chest boss anger ",
         "pause retry leave gold chest boss anger "},
        {WORLD_BOSS, "fast gold chest boss ", "pause retry leave gold chest boss "},
    };
    for (const auto& [mode, fight, replay] : cases) {
        SeenBattle seen({Dummy()}, mode, 305);
        const MainGameUI& hud = seen.Hud();
        const auto shown = [&] {
            const std::pair<const char*, SceneObject*> parts[] = {
                {"pause", &hud.btnPause->Owner()},         {"fast", &hud.btnX2->Owner()},
                {"retry", &hud.btnRetry->Owner()},         {"leave", &hud.btnExit->Owner()},
                {"round", &hud.txtRound->Owner()},         {"gold", &hud.txtGoldReward->Owner()},
                {"chest", &hud.txtChestReward->Owner()},   {"boss", &*hud.pnlClanBoss},
                {"anger", &hud.imgClanBossEnrage->Owner()}};
            std::string names;
            for (const auto& [name, part] : parts)
                if (part->IsActive()) names += std::string(name) + " ";
            return names;
        };
        EXPECT_EQ(shown(), fight) << ToString(mode);
        EXPECT_FALSE(hud.btnX2_fx->IsActive());
        EXPECT_TRUE(hud.txtCountdown->Owner().Parent()->IsActive());
        EXPECT_EQ(SeenBattle::Shown(hud.txtRound), "Round 1");
        seen.battle.Game().isReplay = true;
        seen.battle.Game().teamBattles->battleTeam = 2;
        Messages::Send(MessageType::OnReplayGame, mode);
        EXPECT_EQ(shown(), replay) << ToString(mode);
        EXPECT_EQ(SeenBattle::Shown(hud.txtRound), "Round 3");
    }
}

TEST(MainGameUI, ListsTheSynergiesOfEachSide) {
    SeenBattle seen({Dummy(), Dummy()}, GameMode::CAMPAIGN, 305);
    seen.battle.Run(0.1f);
    const auto count = [](const Ref<SceneObject>& side) {
        return side->GetAllInChildren<RaceActiveComp>().size();
    };
    EXPECT_EQ(count(seen.Hud().enemyRaceActiveContent), 2u) << "two humans who are knights";
    EXPECT_EQ(count(seen.Hud().playerRaceActiveContent), 0u) << "only one";
}

TEST(MainGameUI, PausesAFightWhenAnotherWindowComesToTheFront) {
    const auto me = std::make_shared<ClientDataPlayer>("me");
    for (const int stage : {104, 305}) {
        SeenBattle seen({Dummy()}, GameMode::CAMPAIGN, stage);
        SetPlayerMe(me);
        me->Statistic.Stage = stage;
        const auto isPausedAfter = [&](bool hasFocus) {
            Window::OnFocusChanged()(hasFocus);
            return seen.Hud().pnlPaused->IsActive();
        };
        EXPECT_FALSE(isPausedAfter(true));
        EXPECT_EQ(isPausedAfter(false), stage == 305) << "the first fights are short";
        EXPECT_EQ(isPausedAfter(true), stage == 305) << "until the player goes on";
        seen.Hud().OnClickedContinue();
        seen.battle.Game().ChangeGamePhase(GamePhase::END, BattleResult::WIN);
        EXPECT_FALSE(isPausedAfter(false));
        EXPECT_FALSE(seen.Hud().btnPause->IsInteractable() || seen.Hud().btnX2->IsInteractable());
    }
    SetPlayerMe(nullptr);
}

TEST(MainGameUI, LeavesAtOnceWhereThatCostsNothing) {
    for (const GameMode mode : {GameMode::CAMPAIGN, GameMode::CLAN_BOSS_KOL}) {
        SeenBattle seen({Dummy()}, mode, 305);
        seen.Hud().OnClickedExit();
        EXPECT_EQ(seen.battle.Game().IsPreparePhase(), mode == GameMode::CLAN_BOSS_KOL);
    }
}

struct TapsOnSpace : Object {
    int count = 0;
    TapsOnSpace() { Messages::Listen<&TapsOnSpace::Tapped>(MessageType::OnUserClickOnSpace, this); }
    void Tapped() { ++count; }
};

TEST(MainGameUI, HearsTapsOnTheEmptyFieldWhileTheyFight) {
    SeenBattle seen({Dummy()}, GameMode::CAMPAIGN, 305);
    const TapsOnSpace taps;
    const auto tap = [&](Vector2 place) {
        for (const auto phase : {Touch::Phase::Began, Touch::Phase::Ended}) {
            Input::FeedTouch(0, phase, place);
            seen.battle.Run(0.05f);
        }
        return taps.count;
    };
    const Vector2 field{900, 400};
    EXPECT_EQ(tap(field), 0);
    seen.battle.Run(4.1f);
    EXPECT_EQ(tap(field), 1);
    EXPECT_EQ(tap(Vector2(seen.Hud().btnPause->GetTransform().Position()) + Vector2{40, -40}), 1);
}

TEST(MainGameUI, AllGoldHasArrivedWhenTheLastEnemyIsDead) {
    SeenBattle seen({Dummy(), Dummy(), Dummy()}, GameMode::CAMPAIGN, 305);
    MainGameUI& hud = seen.Hud();
    ASSERT_GT(hud.goldReward, 0);
    seen.battle.Run(4.1f);
    int before = 0;
    for (int i = 0; i < 3; ++i) {
        seen.battle.Enemy(i)->ImDead();
        seen.battle.Run(2.5f);
        const int gold = std::stoi(SeenBattle::Shown(hud.txtGoldReward));
        EXPECT_GT(gold, before);
        before = gold;
        if (i > 0) continue;
        Messages::Send(MessageType::OnHeroDied, &seen.battle.Enemy(i)->Owner());  // called back, dies again
        seen.battle.Run(2.5f);
        EXPECT_EQ(std::stoi(SeenBattle::Shown(hud.txtGoldReward)), before);
    }
    EXPECT_EQ(before, hud.goldReward);
    EXPECT_GT(hud.countItemRewarded, 0);

    seen.battle.Game().isReplay = true;  // which pays nothing
    Messages::Send(MessageType::OnReplayGame, GameMode::CAMPAIGN);
    EXPECT_FALSE(hud.txtGoldReward->Owner().IsShown());
    EXPECT_EQ(seen.battle.errors, "");
}

TEST(MainGameUI, EnemiesThatComeBackDropWhatIsLeftInTheChest) {
    SeenBattle seen({Dummy()}, GameMode::CAMPAIGN, 305);
    MainGameUI& hud = seen.Hud();
    hud.chestReward.assign(3, {ItemRewardType::GEAR, 10001});
    seen.battle.Run(4.1f);
    seen.battle.Enemy(0)->ImDead();
    for (const int dropped : {1, 2, 3, 3}) {
        EXPECT_EQ(hud.countItemRewarded, dropped);
        Messages::Send(MessageType::OnHeroDied, &seen.battle.Enemy(0)->Owner());
    }
    EXPECT_EQ(seen.battle.errors, "");
}

TEST(MainGameUI, OtherEnemiesDropItemsAfterEachStartOfTheGame) {
    for (uint64_t start = 0; start < 8; ++start) {
        SeenBattle seen({Dummy(), Dummy()}, GameMode::CAMPAIGN, 305);
        seen.battle.Run(4.1f);
        GenericExtension::rng().Seed(start);  // in the game, the clock does it
        seen.battle.Enemy(0)->ImDead();
        EXPECT_EQ(seen.Hud().countItemRewarded, Random(start).Coin());
    }
}

TEST(MainGameUI, ShowsHowFarTheNextRewardOfABossIs) {
    SeenBattle seen({Boss(35)}, GameMode::WORLD_BOSS);
    MainGameUI& hud = seen.Hud();
    ASSERT_TRUE(hud.bossChar);
    EXPECT_FALSE(hud.btnPause->Owner().IsShown());
    seen.battle.Run(4.1f);
    const auto tiers = GameConfigManager::ConfigWorldBossReward->Records();
    const float first = tiers[1]->requiredPercent, second = tiers[2]->requiredPercent;
    hud.UpdateUIBossDealtShare(first / 200);
    EXPECT_FLOAT_EQ(hud.sliderDealDamage->Value(), 0.5f);
    hud.UpdateUIBossDealtShare(first / 100);  // a tier that is just reached counts as passed
    EXPECT_NEAR(hud.sliderDealDamage->Value(), 0, 1e-4f);
    EXPECT_EQ(SeenBattle::Shown(hud.txtClanBossTotalDamage), fmt::format("{:g}/{:g}%", first, second));
    EXPECT_EQ(SeenBattle::Shown(hud.txtChestReward), std::to_string(tiers[2]->amount - tiers[1]->amount));
    hud.bossChar->ImDead();
    EXPECT_EQ(SeenBattle::Shown(hud.txtClanBossTotalDamage),
              fmt::format("{0:g}/{0:g}%", tiers.back()->requiredPercent));
    EXPECT_EQ(SeenBattle::Shown(hud.txtChestReward), std::to_string(tiers.back()->amount));
    EXPECT_EQ(seen.battle.errors, "");
}

TEST(MainGameUI, ShowsWhatTheDamageToAClansBossHasBrought) {
    SeenBattle seen({Boss(35)}, GameMode::CLAN_BOSS_KOL);
    MainGameUI& hud = seen.Hud();
    const auto tiers = GameConfigManager::configClanBossReward->Records();
    const int first = tiers[0]->requiredDamage, second = tiers[1]->requiredDamage,
              last = tiers.back()->requiredDamage;
    int gold = -1;
    const struct {
        int damage, chests;
        std::string text;
        float share;
    } cases[] = {{first / 2, 0, fmt::format("{}/{}", first / 2, first), 0.5f},
                 {first, 1, fmt::format("{}/{}", first, second), 0},
                 {(first + second) / 2, 1, fmt::format("{}/{}", (first + second) / 2, second), 0.5f},
                 {last + 1, tiers.back()->itemChest, fmt::format("{0}/{0}", last), 1}};
    for (const auto& [damage, chests, text, share] : cases) {
        hud.UpdateUIClanBossDealDamage(damage);
        EXPECT_EQ(SeenBattle::Shown(hud.txtChestReward), std::to_string(chests)) << damage;
        EXPECT_EQ(SeenBattle::Shown(hud.txtClanBossTotalDamage), text);
        EXPECT_NEAR(hud.sliderDealDamage->Value(), share, 1e-3f);
        EXPECT_GT(std::stoi(SeenBattle::Shown(hud.txtGoldReward)), gold);
        gold = std::stoi(SeenBattle::Shown(hud.txtGoldReward));
    }
    hud.UpdateUIClanBossEnrage(3);
    EXPECT_EQ(SeenBattle::Shown(hud.txtNumBossPowerRate), "3");
}

}  // namespace
}  // namespace talvenor
