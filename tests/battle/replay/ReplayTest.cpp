// Whole battles, recorded and watched again.

#include <gtest/gtest.h>

#include <map>
#include <set>
#include <tuple>

#include "battle/board/ChessManager.h"
#include "battle/flow/UnitLoader.h"
#include "battle/presentation/CharacterAnimatorController.h"
#include "battle/presentation/EffectManager.h"
#include "battle/presentation/PlainEffect.h"
#include "battle/presentation/StateLooks.h"
#include "battle/replay/Recording.h"
#include "battle/replay/ReplayManager.h"
#include "battle/replay/ReplayPackets.h"
#include "battle/replay/ReplayTransformBehaviour.h"
#include "battle/synergies/RaceClassBuffGiver.h"
#include "battle/units/AIController.h"
#include "data/Me.h"
#include "engine/Loop.h"
#include "engine/math/Random.h"
#include "engine/scene/Animator.h"
#include "engine/scene/Pool.h"
#include "engine/scene/Scenes.h"
#include "foundation/POOL.h"
#include "foundation/Timer.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/social/ClanTypes.h"
#include "platform/PlatformUtils.h"
#include "support/Battle.h"
#include "support/ElderTrees.h"

namespace talvenor {
namespace {

/// What there is to see of a unit.
struct Look {
    Vector3 place{0};
    float hpShare = 0;
    int fury = 0;
    bool isDead = false, isShown = false;
    unsigned states = 0;

    bool IsLike(const Look& other) const {
        return Distance(place, other.place) < 0.01f && std::abs(hpShare - other.hpShare) < 0.002f &&
               fury == other.fury && isDead == other.isDead && states == other.states &&
               (isDead || isShown == other.isShown);
    }
    std::string Tell() const {
        return fmt::format("at {:.2f} {:.2f} {:.2f}, {:.3f} HP, {} fury, dead {}, shown {}, states {:x}",
                           place.x, place.y, place.z, hpShare, fury, isDead, isShown, states);
    }
};
using Moment = std::map<int, Look>;  // by id in the replay

Look LookOf(AIController& controller) {
    const BaseCharacter& unit = *controller.Character();
    Look look{.place = unit.Position(),
              .hpShare = unit.CurrentHp() / static_cast<float>(std::max(1, unit.MaxHP())),
              .fury = static_cast<int>(unit.Fury()),
              .isDead = unit.IsDied(),
              .isShown = controller.characterModel()->IsShown()};
    const bool isTold = controller.idxFormation >= 0 && unit.IsAlive();
    for (const CCValueType* state :
         {&unit.Silent, &unit.Mesmerize, &unit.Root, &unit.Stun, &unit.AirBone, &unit.Terrify})
        look.states = 2 * look.states + (isTold && StateLooks::Holds(*state));
    return look;
}

/// Notes all steps that are recorded or played.
std::vector<Moment>* notes = nullptr;
void Note(float) {
    const GameManager& battle = *GameManager::instance;
    if (!notes || !battle.IsBattlePhase()) return;
    if (!ReplayManager::IsRecording() && !ReplayManager::IsPlayBack()) return;
    Moment& moment = notes->emplace_back();
    for (const Ref<AIController>& unit : battle.heroesManager->listHeroOnBoard)
        if (unit) moment[unit->replay.GetReplayId()] = LookOf(*unit);
}

/// Lets time go by until the battle is over and its last poses are recorded.
std::vector<Moment> SeeTheEnd(const std::function<void()>& frame) {
    std::vector<Moment> moments;
    notes = &moments;
    while (!GameManager::instance->isEndGame) frame();
    notes = nullptr;
    for (int i = 0; i < 30; ++i) frame();
    return moments;
}

std::vector<Moment> Watch(const std::function<void()>& frame) {
    GameManager::instance->ReplayGame(GameManager::instance->setup, BattleResult::LOSE);
    return SeeTheEnd(frame);
}

void ExpectSame(const std::vector<Moment>& fight, const std::vector<Moment>& replay) {
    ASSERT_GE(replay.size() + 1, fight.size());
    for (size_t step = 0; step < std::min(fight.size(), replay.size()); ++step)
        for (const auto& [id, look] : fight[step]) {
            const auto seen = replay[step].find(id);
            if (!look.isShown && (seen == replay[step].end() || !seen->second.isShown)) continue;
            ASSERT_TRUE(seen != replay[step].end()) << "step " << step << ": nobody for " << id;
            ASSERT_TRUE(seen->second.IsLike(look)) << "step " << step << ", unit " << id << "\nfought  "
                                                   << look.Tell() << "\nwatched " << seen->second.Tell();
        }
}

void Frame() { Loop::Frame(1.0 / 60); }

/// Begins a battle between two random teams.
void BeginDrawn(uint64_t seed) {
    Random random(seed);
    Random::Battle().Seed(seed);
    const auto heroes = GameConfigManager::configHero->Records();
    for (const char* side : {"Player", "Enemy"})
        for (int slot = 0; slot < 7; ++slot)
            UnitLoader::Add(
                {.idx = slot, .id = heroes[random.Int(0, static_cast<int>(heroes.size()))]->id, .level = 130},
                side);
    GameManager::instance->BeginPreparation();
}

class Replays : public ::testing::Test {
protected:
    Replays() {
        battle.Game().heroesManager->ClearAll();
        battle.Run(0.1f);
        Timer::Instance()->LateUpdateAction.Add<&Note>();
    }
    Battle battle{{Dummy()}, {Dummy()}};
};

TEST_F(Replays, ShowTheSameFightToTheStep) {
    const auto me = std::make_shared<ClientDataPlayer>("me");
    me->Data.KeyElderTree.elderTreeInfo = TreeWith({"UI_HEALTH", "UI_THE_WILL_OF_THE_DEAD"});
    SetPlayerMe(me);
    const int battles = std::getenv("REPLAYS") ? std::atoi(std::getenv("REPLAYS")) : 2;
    for (int seed = 1; seed <= battles; ++seed) {
        SCOPED_TRACE(fmt::format("battle {}", seed));
        BeginDrawn(seed);
        const std::vector<Moment> fight = SeeTheEnd(Frame);
        EXPECT_GT(fight.size(), 60u);
        ExpectSame(fight, Watch(Frame));
        if (HasFatalFailure()) return;
        battle.Game().RetryGame();  // replays the fight again, here with longer frames
        ExpectSame(fight, SeeTheEnd([] { Loop::Frame(1.0 / 25); }));
        if (HasFatalFailure()) return;
        battle.Game().ResetGame();
        battle.Game().heroesManager->ClearAll();
        Frame();
    }
    EXPECT_EQ(battle.errors, "");
}

TEST_F(Replays, AReplayOfABossShowsTheRecordedResult) {
    battle.Game().setup.gameMode = GameMode::WORLD_BOSS;
    BeginDrawn(1);
    SeeTheEnd(Frame);
    EXPECT_EQ(battle.Game().battleResult, BattleResult::WIN);
    Watch(Frame);  // the replay belongs to a player who has hardly hurt it
    EXPECT_EQ(battle.Game().battleResult, BattleResult::LOSE);
}

/// Returns a replay as somebody might send it: packets of a real battle with other bytes here and there, for
/// other units, twice, or cut off.
Recording Damaged(const Recording& replay, uint64_t seed) {
    Random random(seed);
    Recording damaged;
    for (size_t i = 0; i < replay.Size(); ++i) {
        const Recording::Packet whole = replay[i];
        std::vector<uint8_t> packet(whole.begin(), whole.end());
        while (!packet.empty() && random.Float() < 0.02f) switch (random.Int(0, 4)) {
                case 0:
                    packet[random.Int(0, static_cast<int>(packet.size()))] =
                        static_cast<uint8_t>(random.Int(0, 256));
                    break;
                case 1:
                    packet.resize(random.Int(0, static_cast<int>(packet.size())));
                    break;
                case 2:
                    damaged.Add(packet);
                    break;
                default:
                    if (packet.size() > 2) packet[2] = static_cast<uint8_t>(random.Int(0, 26));  // the type
            }
        damaged.Add(packet);
    }
    return damaged;
}

/// The player who watches a battle may be the one who has lost it.
TEST_F(Replays, LetTheWinnersStand) {
    PlatformUtils::isHeadless = false;  // they have models
    constexpr int kBram = 20;
    UnitLoader::Add({.idx = 1, .id = kBram, .level = 130}, "Player");
    UnitLoader::Add({.idx = 1, .id = kBram, .level = 1}, "Enemy");
    battle.Game().BeginPreparation();
    SeeTheEnd(Frame);
    ASSERT_EQ(battle.Game().battleResult, BattleResult::WIN);
    Watch(Frame);
    for (const Ref<AIController>& unit : battle.Game().heroesManager->listHeroOnBoard)
        EXPECT_EQ(unit->CharAnimator()->targetAnimator->IsIn("Victory"), unit->IsPlayer());
}

/// Returns the two ends of all chains that are shown now.
std::vector<Vector3> ChainsSeen() {
    std::vector<Vector3> ends;
    for (const Drawable* drawable : Drawable::All())
        if (const auto* effect = dynamic_cast<const PlainEffect*>(drawable);
            effect && effect->IsEnabledAndShown() && effect->kind == PlainEffectKind::Chain)
            for (const Vector3 end : {kOrigin, kForward}) ends.push_back(effect->GetTransform().ToWorld(end));
    return ends;
}

/// Begins a battle in which heroes are shown, and use their ultimates at once.
void BeginFurious(std::initializer_list<const char*> heroes) {
    PlatformUtils::isHeadless = false;
    const auto add = [](const char* hero, int slot, const char* side) {
        const int id = GameConfigManager::configHero->GetConfigRecordByCatalogId(hero)->id;
        UnitLoader::Add({.idx = slot, .id = id, .level = 130}, side)->Character()->SetFury(100);
    };
    int mine = 0;
    for (const char* hero : heroes) add(hero, mine++, "Player");
    for (int slot = 0; slot < 3; ++slot) add("hero_Bram", slot, "Enemy");
    GameManager::instance->BeginPreparation();
}

TEST_F(Replays, ShowHowLongSkillsTake) {
    BeginFurious({"hero_Wukong"});  // he whirls as long as there is somebody new to strike
    int steps[2] = {};
    const auto count = [](int& performing) {
        return [&] {
            Frame();
            for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listHeroOnBoard)
                if (unit && unit->IsPlayer() && GameManager::instance->IsBattlePhase())
                    performing += unit->CharAnimator()->targetAnimator->GetBool("IsPerformingSkill");
        };
    };
    SeeTheEnd(count(steps[0]));
    Watch(count(steps[1]));
    EXPECT_GT(steps[0], 100);
    EXPECT_NEAR(steps[0], steps[1], 5);
}

TEST_F(Replays, ShowChainsWhereTheyWere) {
    BeginFurious({"hero_ClockCrank", "hero_Vy"});
    std::vector<std::vector<Vector3>> fight, replay;
    const auto see = [](std::vector<std::vector<Vector3>>& lines) {
        return [&] {
            Frame();
            if (GameManager::instance->IsBattlePhase()) lines.push_back(ChainsSeen());
        };
    };
    SeeTheEnd(see(fight));
    Watch(see(replay));
    int seen = 0;
    for (size_t step = 0; step < std::min(fight.size(), replay.size()); ++step) {
        ASSERT_EQ(fight[step].size(), replay[step].size()) << "step " << step;
        seen += !fight[step].empty();
        for (const Vector3 end : fight[step])
            ASSERT_TRUE(std::ranges::any_of(replay[step],
                                            [&](Vector3 shown) { return Distance(end, shown) < 0.01f; }))
                << "step " << step;
    }
    EXPECT_GT(seen, 30);
}

/// A hit often gets the same flash again that the hit before it has just returned.
TEST_F(Replays, LetAReusedEffectBeginAnew) {
    BeginFurious({"hero_Bram"});
    while (!battle.Game().IsBattlePhase()) Frame();
    const Ref<SceneObject> first = EffectManager::Show("FX_Hit", Vector3(0), 9);
    const SceneObject* object = first.Get();
    Frame();
    EffectManager::StopParticle(first);
    const Ref<SceneObject> flash = EffectManager::Show("FX_Hit", Vector3(0), 9);
    ASSERT_EQ(flash.Get(), object);
    Frame();
    const Recording& replay = *ReplayManager::Instance()->snapshots();
    int ends = 0;
    for (size_t i = 0; i < replay.Size(); ++i)
        if (!Recording::IsMark(replay[i]))
            if (auto packet = FromMessagePack<ReplayCommonPacket>(replay[i]))
                ends += packet->replayType == ReplayType::DESPAWN_OBJECT &&
                        packet->replayObjectId == flash->Get<ReplayTransformBehaviour>()->GetReplayId();
    EXPECT_EQ(ends, 1);
}

TEST_F(Replays, LeaveOutEffectsThatNobodySaw) {
    BeginFurious({"hero_Bram"});
    while (!battle.Game().IsBattlePhase()) Frame();
    const Vector3 aside{50, 0, 50};
    EffectManager::StopParticle(EffectManager::Show("FX_Hit", aside, 9));
    SeeTheEnd(Frame);
    Watch([&] {
        Frame();
        for (const Ref<SceneObject>& effect : Pool::Of(POOL::REPLAY).Spawned())
            ASSERT_FALSE(effect->IsShown() && Distance(effect->transform.Position(), aside) < 1);
    });
}

TEST_F(Replays, AReplayAfterARetryShowsTheRetry) {
    BeginDrawn(2);
    SeeTheEnd(Frame);
    battle.Game().RetryGame();
    battle.Game().BeginPreparation();
    const std::vector<Moment> fight = SeeTheEnd(Frame);
    ExpectSame(fight, Watch(Frame));
    const auto isDead = [](const auto& entry) { return entry.second.isDead; };
    EXPECT_TRUE(std::ranges::any_of(fight.back(), isDead));
    battle.Game().ResetGame();
    EXPECT_EQ(ReplayManager::Instance()->snapshots()->Size(), 0u);
}

/// Five machines fight as one, and on their own once the great machine has fallen.
TEST_F(Replays, TellOfAGreatMachineAndItsParts) {
    constexpr int kRivet = 28, kBram = 20, kGreatMachine = 65;
    for (int slot = 0; slot < 5; ++slot) UnitLoader::Add({.idx = slot, .id = kRivet, .level = 130}, "Player");
    for (int slot = 0; slot < 7; ++slot) UnitLoader::Add({.idx = slot, .id = kBram, .level = 130}, "Enemy");
    RaceClassBuffGiver::Instance().IsDisable = false;
    battle.Game().BeginPreparation();
    int most = 0;
    const auto count = [&] {
        int shown = 0;
        for (const Ref<AIController>& unit : battle.Game().heroesManager->listHeroOnBoard)
            shown += unit && unit->IsPlayer() && unit->Owner().IsShown() && unit->Character()->IsAlive();
        most = std::max(most, shown);
        return shown;
    };
    const std::vector<Moment> fight = SeeTheEnd([&] {
        Frame();
        if (battle.Game().Steps() == 120) {
            EXPECT_EQ(count(), 1);
            for (const Ref<AIController>& unit : battle.Game().heroesManager->listHeroOnBoard)
                if (unit->Id() == kGreatMachine) unit->Character()->SetCurrentHp(0);
        }
        if (battle.Game().Steps() > 120) count();
    });
    EXPECT_EQ(std::exchange(most, 0), 5);
    ExpectSame(fight, Watch([&] {
                   Frame();
                   count();
               }));
    EXPECT_EQ(most, 5);
}

/// A hero who was turned into a frog is hidden, and so is one who leaps into the sky.
TEST_F(Replays, HideWhoIsHidden) {
    const auto add = [](const char* hero, int slot, const char* side) {
        const int id = GameConfigManager::configHero->GetConfigRecordByCatalogId(hero)->id;
        UnitLoader::Add({.idx = slot, .id = id, .level = 130}, side)->Character()->SetFury(100);
    };
    add("hero_Jubaba", 0, "Player");
    add("hero_Ares", 1, "Player");
    for (int slot = 0; slot < 5; ++slot) add("hero_Bram", slot, "Enemy");
    battle.Game().BeginPreparation();
    const std::vector<Moment> fight = SeeTheEnd(Frame);
    std::set<int> hidden;
    for (const Moment& moment : fight)
        for (const auto& [id, look] : moment)
            if (!look.isDead && !look.isShown) hidden.insert(id);
    EXPECT_GT(hidden.size(), 1u);
    ExpectSame(fight, Watch(Frame));
}

TEST_F(Replays, AReplayOfABossShowsTheDamageDealt) {
    GameManager& game = battle.Game();
    game.setup.gameMode = GameMode::CLAN_BOSS_KOL;
    constexpr int kKha = 2;
    UnitLoader::Add({.idx = 1, .id = kKha, .level = 60}, "Player");
    UnitLoader::LoadClanBoss(ClanBossType::KING_OF_LIGHT);
    game.BeginPreparation();
    const std::vector<Moment> fight = SeeTheEnd(Frame);
    EXPECT_EQ(game.battleResult, BattleResult::WIN) << "however it went";
    const Recording& replay = *ReplayManager::Instance()->snapshots();
    int damage = 0;
    for (size_t i = 0; i < replay.Size(); ++i)
        if (!Recording::IsMark(replay[i]))
            if (auto packet = FromMessagePack<ReplayIntPacket>(replay[i]);
                packet && packet->replayType == ReplayType::CLAN_BOSS_DAMAGE)
                damage = packet->value;
    EXPECT_GT(damage, 0);
    ExpectSame(fight, Watch(Frame));
}

TEST_F(Replays, AreKeptInFiles) {
    ReplayManager& replays = *ReplayManager::Instance();
    replays.saveFileReplay = true;
    BeginDrawn(4);
    const std::vector<Moment> fight = SeeTheEnd(Frame);
    *replays.snapshots() = Recording();
    replays.LoadReplay();
    ExpectSame(fight, Watch(Frame));
    EXPECT_FALSE(Recording::Unpack("nonsense"));
    EXPECT_FALSE(Recording::Unpack(Recording().Pack(60))) << "nothing to be seen";
}

TEST_F(Replays, FromElsewhereDoNoHarm) {
    BeginDrawn(3);
    SeeTheEnd(Frame);
    const Recording replay = *ReplayManager::Instance()->snapshots();
    for (int seed = 0; seed < 6; ++seed) {
        *ReplayManager::Instance()->snapshots() = Damaged(replay, seed);
        Watch(Frame);
        EXPECT_EQ(battle.Game().battleResult, BattleResult::LOSE);
        EXPECT_LE(battle.Game().heroesManager->listHeroOnBoard.size(), 255u);
    }
    *ReplayManager::Instance()->snapshots() = Recording();
    EXPECT_TRUE(Watch(Frame).empty());
}

}  // namespace
}  // namespace talvenor
