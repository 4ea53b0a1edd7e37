#include "battle/BattleSignals.h"
#include "battle/units/AIController.h"
#include "data/Me.h"
#include "items/runes/PlayerRuneManager.h"
#include "items/runes/RuneBehaviour.h"
#include "model/config/ConfigRune.h"
#include "model/config/GameConfigManager.h"
#include "model/items/PFItemRune.h"
#include "model/modes/DungeonMode.h"
#include "support/Blows.h"

// What the runes of a run do in its battles.

namespace talvenor {
namespace {

using Key = Rune::RuneAttributeKey;
using Unit = Battle::Unit;

int IdOf(const char* rune) {
    const auto* row = GameConfigManager::configRune->Find(&ConfigRuneRecord::itemName, rune);
    return row ? row->id : 0;
}

/// A fight in the dungeon. `front` stands in the front line, and `back` behind it.
struct RunesTest : ::testing::Test {
    Battle battle{{Dummy().Level(100), Dummy().Level(100), Dummy().Level(100), Dummy().Level(100)}, {Rock()}};
    std::shared_ptr<ClientDataPlayer> me = std::make_shared<ClientDataPlayer>("me");
    std::shared_ptr<DungeonMode> run = std::make_shared<DungeonMode>();
    const Unit &front = battle.Mine(0), &back = battle.Mine(3);

    RunesTest() {
        SetPlayerMe(me);
        me->Data.KeyGameMode.DungeonMode = run;
        battle.Game().setup.gameMode = GameMode::DUNGEON;
    }
    ~RunesTest() override { SetPlayerMe(nullptr); }

    void Hold(const char* rune, int stack = 1) {
        run->listRunes.push_back(std::make_shared<PFItemRune>(PFItemRune{IdOf(rune), stack}));
    }
    void Prepare() { battle.Game().BeginPreparation(); }
    void Fight() {
        Prepare();
        battle.Run(4.1f);
        ASSERT_TRUE(battle.Game().IsBattlePhase());
    }
    /// Gives a hero an effect for himself alone, as if a rune had brought it.
    std::shared_ptr<RuneBehaviour> Give(const Unit& hero, Key key, float value, float duration = 0) {
        const auto effect = RuneBehaviour::Create(key);
        effect->Target = hero;
        effect->value = value;
        effect->duration = duration;
        effect->OnInit();
        return effect;
    }
    static int Hp(const Unit& unit) { return static_cast<int>(unit->CurrentHp()); }
};

TEST_F(RunesTest, EachRuneThatCanBeOfferedHasAnEffectAndATextOfItsOwn) {
    for (const ConfigRuneRecord* row : GameConfigManager::configRune->Records()) {
        const Ref<ItemRuneData> rune = RuneDatabase::GetRuneById(row->id);
        ASSERT_TRUE(rune) << row->itemName;
        EXPECT_EQ(rune->attributes.empty(), row->notUsed == 1) << row->itemName;
        EXPECT_EQ(static_cast<bool>(rune.As<ItemRuneStackableData>()), row->isStackable > 0) << row->itemName;
    }
    EXPECT_EQ(battle.errors, "");
}

TEST_F(RunesTest, RaiseTheStatsOfTheirHero) {
    const BaseAttribute own = front->charAttr->baseAttr;
    struct {
        Key key;
        float value;
        float (*stat)(const BaseCharacter&);
        float gain;
    } const cases[] = {
        {Key::Crit_Rate_Percent, 8, [](const BaseCharacter& u) { return u.CriticalRate(); }, 8},
        {Key::Crit_Damage_Percent, 25, [](const BaseCharacter& u) { return u.PercentExtraCriticalDamage(); },
         25},
        {Key::Deal_Damage_Percent, 10, [](const BaseCharacter& u) { return u.AttackDamage(); },
         0.1f * static_cast<float>(own.atkDamage)},
        {Key::Defense_Percent, 50, [](const BaseCharacter& u) { return u.Defense(); },
         0.5f * static_cast<float>(own.defense)},
        {Key::Evasion_Percent, 6, [](const BaseCharacter& u) { return u.Evasion(); }, 6},
        {Key::Life_Leech_Percent, 12, [](const BaseCharacter& u) { return u.LifeLeech(); }, 12},
        {Key::Decrease_Damage_Received, 15, [](const BaseCharacter& u) { return u.PercentDecreaseDamge(); },
         15},
        {Key::Attack_Speed_Percent, 20, [](const BaseCharacter& u) { return u.AttackSpeed(); },
         0.2f * own.atkSpeed},
        {Key::Mana_Recovery_Injured, 15, [](const BaseCharacter& u) { return u.PercentManaRecover(); }, 15},
        {Key::Race_Damage_Advantage_Percent, 12.6f,
         [](const BaseCharacter& u) { return u.RaceCounterFactor; }, 0.13f},
        {Key::Mana_Recovery_At_Start_Battle, 60, [](const BaseCharacter& u) { return u.Fury(); }, 60},
        {Key::Mana_Recovery_At_Start_Battle, 60, [](const BaseCharacter& u) { return u.Fury(); }, 40},
        {Key::Raise_Max_HP, 10, [](const BaseCharacter& u) { return u.CurrentHp(); },
         static_cast<float>(own.maxHP / 10)},
    };
    front->SetFury(0);
    for (const auto& [key, value, stat, gain] : cases) {
        const float before = stat(*front);
        Give(front, key, value);
        EXPECT_NEAR(stat(*front) - before, gain, 0.02f) << ToString(key);
    }
    EXPECT_EQ(front->MaxHP(), Hp(front));
}

TEST_F(RunesTest, WorkThroughTheBattleAndLeaveWithIt) {
    const float own = front->AttackDamage();
    Hold("Steady_Hand");
    Hold("Storm_Crown");
    Fight();
    EXPECT_NEAR(front->AttackDamage() / own, 1.33f, 0.01f) << "both add up";
    Fight();  // the next fight adds nothing
    EXPECT_NEAR(front->AttackDamage() / own, 1.33f, 0.01f);
    battle.Game().setup.gameMode = GameMode::CAMPAIGN;
    Fight();
    EXPECT_NEAR(front->AttackDamage() / own, 1, 0.01f);
    EXPECT_EQ(battle.errors, "");
}

TEST_F(RunesTest, HelpOnlyThoseWhomTheyAreFor) {
    Prepare();
    const float own = front->Defense();
    const int health = front->MaxHP();
    Hold("Hard_Shell");  // for the front line
    Hold("Last_Stand");  // for hard fights
    Hold("Light_Step");  // for assassins and rangers
    Prepare();
    EXPECT_NEAR(front->MaxHP(), health * 1.12f, 1);
    EXPECT_EQ(back->MaxHP(), health);
    EXPECT_NEAR(front->Defense(), own, 0.01f);
    EXPECT_EQ(front->listRunesActive.size(), 1);
    run->hardMode = true;
    Prepare();
    EXPECT_NEAR(front->Defense() / own, 1.4f, 0.01f);
}

TEST_F(RunesTest, StackByWhatTheyCount) {
    const auto more = [this](auto stat, std::initializer_list<std::pair<const char*, int>> runes) {
        run->listRunes.clear();
        Prepare();
        const float before = stat();
        for (const auto& [rune, stack] : runes) Hold(rune, stack);
        Prepare();
        return stat() - before;
    };
    const auto reduction = [this] { return front->PercentDecreaseDamge(); };
    EXPECT_NEAR(more(reduction, {{"Brave_Heart", 0}}), 3, 0.01f);
    EXPECT_NEAR(more(reduction, {{"Brave_Heart", 2}}), 6, 0.01f);
    EXPECT_NEAR(more(reduction, {{"Brave_Heart", 9}}), 9, 0.01f) << "three times at most";
    EXPECT_NEAR(more(reduction, {{"Brave_Heart", 1}, {"Brave_Heart", 1}}), 6, 0.01f) << "chosen twice";
    EXPECT_NEAR(more(reduction, {{"Brave_Heart", 2}, {"Brave_Heart", 2}}), 9, 0.01f);
    const auto critical = [this] { return front->CriticalRate(); };
    EXPECT_NEAR(more(critical, {{"Collector", 1}, {"Iron_Vow", 1}, {"Warm_Blood", 1}}), 8, 0.01f);
    const auto attack = [this] { return front->AttackDamage(); };
    const float own = front->AttackDamage();
    EXPECT_NEAR(more(attack, {{"Legion", 1}}) / own, 0.08f * 4, 0.01f) << "four humans";
}

TEST_F(RunesTest, HealWhenTheirMomentComes) {
    Fight();
    const int health = front->MaxHP(), tenth = (health + 5) / 10;
    const auto wound = [&](const Unit& unit) { unit->charAttr->SetHP(health / 2); };
    const auto gained = [&](const Unit& unit) { return Hp(unit) - health / 2; };
    for (Key key : {Key::Recovery_Percent_HP_At_Start_Battle, Key::Recovery_Percent_HP_End_Battle}) {
        wound(front);
        const auto effect = Give(front, key, 10);
        EXPECT_EQ(gained(front), 0);
        key == Key::Recovery_Percent_HP_End_Battle ? effect->OnEndBattle() : effect->OnBattlePhase();
        EXPECT_NEAR(gained(front), tenth, 1);
    }
    wound(front);
    const auto steady = Give(front, Key::Recovery_Percent_HP_Per_Second, 10);
    for (int step = 0; step < 150; ++step) steady->OnUpdate(1 / 60.0f, 60);
    EXPECT_NEAR(gained(front), 2 * tenth, 2);

    wound(front);
    const auto late = Give(front, Key::Recovery_Percent_HP_Weakest_Target, 10, 20);
    for (int left : {90, 71}) late->OnUpdateWeaknessHPTarget(1, left);
    EXPECT_EQ(gained(front), 0);
    for (int left : {70, 69}) late->OnUpdateWeaknessHPTarget(1, left);
    EXPECT_NEAR(gained(front), tenth, 1) << "once";

    const float speed = front->AttackSpeed();
    const auto rush = Give(front, Key::Time_Buff_Attack_Speed, 40, 15);
    rush->OnBattlePhase();
    EXPECT_NEAR(front->AttackSpeed() / speed, 1.4f, 0.01f);
    for (int left : {76, 75, 74}) rush->OnUpdate(1, left);
    EXPECT_NEAR(front->AttackSpeed() / speed, 1, 0.01f);

    wound(front);
    const auto killer = Give(front, Key::Recovery_Percent_HP_On_Slain_Enemy, 10);
    front->OnKill(front, back);
    EXPECT_EQ(gained(front), 0) << "the victim lives";
    back->SetIsDied(true);
    front->OnKill(front, back);
    EXPECT_GE(gained(front), tenth - 1);
}

/// The report to the server has the heroes' health after this heal.
TEST_F(RunesTest, HealAfterTheLastBlowBeforeTheBattleIsReported) {
    Hold("Second_Wind", 3);
    Fight();
    const int health = front->MaxHP();
    front->charAttr->SetHP(health / 2);
    static int reported;
    reported = 0;
    Messages::Of(MessageType::OnEndBattle).Add([](BattleResult) {
        reported = static_cast<int>(
            GameManager::instance->heroesManager->listHeroOnBoard[0]->Character()->CurrentHp());
    });
    battle.Game().ChangeGamePhase(GamePhase::END, BattleResult::WIN);
    EXPECT_NEAR(reported, health / 2 + health * 0.12f, 2);
}

TEST_F(RunesTest, AddToThePowerThatATeamShows) {
    EXPECT_EQ(PlayerRuneManager::GetTotalRunePower(GameMode::DUNGEON), 0);
    Hold("Steady_Hand");
    Hold("Steady_Hand");
    Hold("Legion", 5);
    EXPECT_NEAR(PlayerRuneManager::GetTotalRunePower(GameMode::DUNGEON), 0.12f, 1e-5);
    EXPECT_EQ(PlayerRuneManager::GetTotalRunePower(GameMode::MATRIX), 0);
}

}  // namespace
}  // namespace talvenor
