#include <gtest/gtest.h>

#include "battle/targeting/Comparers.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/targeting/TargetRules.h"
#include "battle/units/AIController.h"
#include "engine/core/Pooled.h"
#include "engine/scene/SceneObject.h"
#include "spare/skills/Comparers.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

/// A is the caster, B and C its team, the others its enemies. G can't be targeted, H is ignored, I is in
/// stasis, and J stands far away.
struct TargetsTest : testing::Test {
    Battle battle{{Dummy().At(2, 3), Dummy().At(3, 3), Dummy().At(0, 3)},
                  {Dummy().At(2, 4), Dummy().At(3, 4), Dummy().At(2, 5), Dummy().At(3, 5), Dummy().At(1, 4),
                   Dummy().At(4, 6)}};
    static constexpr std::string_view kNames = "ABCDEGHIJ";

    TargetsTest() {
        const auto forever = [] { return MakePooled<CCValueTimer>(9999.0f); };
        Unit('G').DoCantBeChosen(forever(), nullptr);
        Unit('H').DoIgnored(forever(), nullptr);
        Unit('I').DoStasis(forever(), nullptr);
    }
    BaseCharacter& Unit(char name) {
        const size_t i = kNames.find(name);
        return i < 3 ? *battle.Mine(i) : *battle.Enemy(i - 3);
    }
    std::string Names(const Characters& units) {
        std::string names;
        for (const Ref<ICharacter>& unit : units)
            for (char name : kNames)
                if (&Unit(name) == unit.Get()) names += name;
        return names;
    }
    void Mesmerize() { Unit('A').DoMesmerize(MakePooled<CCValueTimer>(9999.0f), nullptr); }
    void SetHp(std::initializer_list<std::pair<char, float>> values) {
        for (const auto& [name, hp] : values) Unit(name).SetCurrentHp(hp);
    }

    /// Returns the units that a rule picks. `rule` is JSON, as designers write it.
    std::string Pick(const std::string& rule) {
        Characters found;
        if (const auto asset = Written<TargetBehaviour>(rule))
            asset->Func(battle.Mine(), battle.Mine()->Position(), found);
        return Names(found);
    }
};

TEST_F(TargetsTest, AreFoundByTheirRelationAndState) {
    using enum RelationShip;
    using F = FinderCharacter;
    constexpr RelationShip relations[] = {Owner, Teamate, MyForce, Enemies, IgnoreCaster, All};
    const auto plain = [](F::Caster caster, Vector3 position, float range, RelationShip relation,
                          Characters& found) {
        F::FindDontcareTargetable(caster->IdTeam(), position, range, relation, found);
    };
    const struct {
        const char* name;
        void (*find)(F::Caster, Vector3, float, RelationShip, Characters&);
        std::array<std::string, 6> found;
    } searches[] = {
        {"targetable", F::FindAOECharacter, {"ABC", "BC", "ABC", "DE", "BCDE", "ABCDE"}},
        {"all but the caster", F::FindDontIgnoreUnTargetable, {"ABC", "BC", "ABC", "DEG", "BCDEG", "ABCDEG"}},
        {"all that are there",
         F::FindAOECharacterDontIgnoreUntargetable,
         {"ABC", "ABC", "ABC", "DEG", "ABCDEG", "ABCDEG"}},
        {"the ignored, too",
         F::FindAllCharacsterDontCareIgnore,
         {"ABC", "ABC", "ABC", "DEGH", "ABCDEGH", "ABCDEGH"}},
        {"for a team", plain, {"ABC", "ABC", "ABC", "DEG", "DEG", "ABCDEG"}},
        {"in stasis, too", F::Ragnuk, {"ABC", "ABC", "ABC", "DEI", "ABCDEI", "ABCDEI"}}};
    Characters found;
    for (const auto& search : searches)
        for (size_t i = 0; i < std::size(relations); ++i) {
            search.find(battle.Mine(), battle.Mine()->Position(), 2.9f, relations[i], found);
            EXPECT_EQ(Names(found), search.found[i]) << search.name << ", " << ToString(relations[i]);
        }

    F::FindAOECharacter(battle.Mine(), battle.Mine()->Position(), 0, All, found);
    EXPECT_EQ(Names(found), "A");
    Mesmerize();
    F::FindAOECharacter(battle.Mine(), battle.Mine()->Position(), 2, Enemies, found);
    EXPECT_EQ(Names(found), "BC");
}

TEST_F(TargetsTest, TheChoiceBetweenEqualTargetsIsFixed) {
    using F = FinderCharacter;
    SetHp({{'D', 50}, {'E', 50}, {'J', 90}});
    F::Caster caster = battle.Mine();
    const Vector3 place = caster->Position();
    constexpr auto enemies = RelationShip::Enemies;
    Characters found;
    EXPECT_EQ(Names({F::FindCharacterLowestHP(caster, place, 9, enemies)}), "D");
    EXPECT_EQ(Names({F::FindCharacterLowestHPPercent(caster, place, 9, enemies)}), "E");
    EXPECT_EQ(Names({F::FindEnemiesLowsetHP(caster)}), "D");
    F::FindLowestHP(caster, place, 9, enemies, 2, found);
    EXPECT_EQ(Names(found), "ED");
    F::FindLowestHP(caster, place, 9, enemies, 5, found);
    EXPECT_EQ(Names(found), "EDJ");
    EXPECT_EQ(Names({F::FindNearestCharacter(place, found)}), "D");
    EXPECT_EQ(Names({F::FindFarthestCharacter(place, found)}), "J");
    EXPECT_TRUE(std::isinf(F::FindPointCenter({}).x));
}

TEST_F(TargetsTest, EveryRulePicksItsOwn) {
    SetHp({{'B', 40}, {'D', 50}, {'E', 50}, {'J', 90}});
    Unit('E').OriginDefense += 50;
    Unit('J').OriginAttackDamge += 50;
    Unit('C').GetTransform().SetRotation(FromEuler({0, 90, 0}));  // towards the caster
    battle.Mine()->Controller().SetTarget(battle.Enemy(5));       // J, out of its reach
    const auto unit = [](std::string rest) {
        return R"({"$type": "UnitTerm", "relationShip": )" + rest + "}";
    };
    const auto enemy = [&](std::string kind, int amount = 1) {
        return unit(R"("Enemies", "typeFinder": ")" + kind + R"(", "Amount": )" + std::to_string(amount));
    };
    const std::pair<std::string, const char*> cases[] = {
        {enemy("LowestHP", 2), "ED"},
        {enemy("LowestHPPercent", 3), "EDJ"},
        {enemy("HighestHp", 2), "JD"},
        {enemy("HighestAttackDamage"), "J"},
        {enemy("HighestDefense"), "E"},
        {enemy("LowestDefense", 2), "DJ"},
        {enemy("FarthestEnemies", 9), "JED"},
        {enemy("Nearest", 9), "DEJ"},
        {enemy("RandomHero", 0), ""},
        {enemy("CenterEnemies"), ""},
        {enemy("Caster"), ""},
        {enemy("AttackTarget"), "J"},
        {enemy("AttackTargetInAttackRange"), ""},
        {unit(R"("Owner", "typeFinder": "RandomHero")"), "A"},
        {unit(R"("MyForce", "typeFinder": "Nearby", "Amount": 9)"), "BC"},
        {unit(R"("MyForce", "typeFinder": "HighestHp", "Amount": 9, "Range": 1)"), "AB"},
        {unit(R"("Enemies", "typeFinder": "Nearest", "Amount": 9, "DontIgnoreUntargetable": true)"), "DEGJ"},
        {unit(R"("Enemies", "typeFinder": "Nearest", "Amount": 9, "FindDontCareAnythingElse": true)"),
         "DEGHJ"},

        {R"({"$type": "AOETerm", "Range": 2, "relationShip": "Enemies"})", "DEG"},
        {R"({"$type": "AOETerm", "Range": 9, "relationShip": "Enemies", "DontIgnoreUntargetable": false})",
         "DEJ"},
        {R"({"$type": "AOETerm", "Range": 1, "relationShip": "MyForce"})", "AB"},
        {R"({"$type": "AOETerm", "Range": 1})", ""},
        {R"({"$type": "RagnukTerm", "Range": 2, "relationShip": "Enemies"})", "DEI"},
        {R"({"$type": "IgnoreTargetableTerm", "Range": 2, "relationShip": "Teamate"})", "BC"},
        {R"({"$type": "IgnoreTargetableTerm", "Range": 2, "relationShip": "Enemies"})", "DEG"},
        {R"({"$type": "ItSelfTerm"})", "A"},
        {R"({"$type": "FarthestTerm"})", ""},

        {R"({"$type": "ConeTerm", "Range": 2, "relationShip": "Enemies", "Angle": 130})", "DEG"},
        {R"({"$type": "ConeTerm", "Range": 2, "relationShip": "Enemies", "Angle": 90})", "DG"},
        {R"({"$type": "ConeTerm", "Range": 2, "relationShip": "Teamate", "Angle": 360})", "BC"},
        {R"({"$type": "ConeTerm", "Range": 2, "relationShip": "Teamate", "Angle": 360, "IsFacing": true})",
         "C"},
        {R"({"$type": "SideTerm", "Axis": "Z"})", "ABC"},
        {R"({"$type": "SideTerm", "Axis": "X", "Range": 1})", ""},

        // In the order in which they act.
        {R"({"$type": "GenusTerm", "relationShip": "Enemies"})", "DEHGIJ"},
        {R"({"$type": "GenusTerm", "relationShip": "MyForce", "DontCareCaster": true, "IdTeam": 1})",
         "DEHGIJ"},
        {R"({"$type": "GenusTerm", "relationShip": "All", "raceFilter": "Undead"})", ""},
        {R"({"$type": "GenusTerm", "relationShip": "Teamate"})", ""},
        {R"({"$type": "JustAliveTerm"})", "BC"},
        {R"({"$type": "SyllabearLink", "Range": 1})", "B"},
        {R"({"$type": "FriendIgnoreMesmerized", "Range": 1.9})", "B"},
        {R"({"$type": "DorividaUltimateTerm"})", "D"},
        {R"({"$type": "Undead5TermIgnoreBoss", "Range": 2, "relationShip": "Enemies", "Amount": 9})", "D"}};
    Unit('C').Type_ = CharacterType::Illusions;
    Unit('E').IsMysteryBoss = true;
    Unit('G').OriginDefense -= 5;  // the lowest value, but this one can't be targeted
    for (const auto& [rule, picked] : cases) EXPECT_EQ(Pick(rule), picked) << rule;
    Mesmerize();
    EXPECT_EQ(Pick(R"({"$type": "FriendIgnoreMesmerized", "Range": 2})"), "BC") << "still its own side";
    EXPECT_EQ(battle.errors, "");
}

TEST(Cones, HoldTheNeighboursOnTheirEdges) {
    Battle battle({Dummy().At(2, 3)}, {Dummy().At(1, 2), Dummy().At(2, 2), Dummy().At(3, 3), Dummy().At(2, 4),
                                       Dummy().At(1, 4), Dummy().At(1, 3)});
    for (const char* rule :
         {R"({"$type": "ConeTerm", "Range": 1, "relationShip": "Enemies", "Angle": 120})",
          R"({"$type": "TuskSignatureUltTerm", "relationShip": "Enemies", "SightAngle": 120, "Amount": 6})"})
        for (size_t ahead = 0; ahead < 6; ++ahead) {
            const Vector3 feet = battle.Enemy(ahead)->Position() * Vector3{1, 0, 1};  // where blows look
            battle.Mine()->GetTransform().LookAt(feet);
            Characters found;
            Written<TargetBehaviour>(rule)->Func(battle.Mine(), battle.Mine()->Position(), found);
            EXPECT_EQ(found.size(), 3u) << rule << ahead;
        }
}

TEST_F(TargetsTest, AnAreaGrowsWhileItsActionRepeats) {
    struct EverySecond : IRepeat {
        float GetInterval() const override { return 1; }
    } repeat;
    KSkill::AOERangeRecale area;
    area.relationShip = RelationShip::Enemies;
    area.MinRange = 1;
    area.Range = 5;
    for (const auto& [findsOnce, expected] : {std::pair(false, "D D DE DE DEJ DEJ "), {true, "D  E  J  "}}) {
        area.ExcludeCharacterFinded = findsOnce;
        area.Init(repeat);
        Characters found;
        std::string names;
        for (int second = 0; second < 6; ++second) {
            area.Func(battle.Mine(), battle.Mine()->Position(), found);
            names += Names(found) + " ";
        }
        EXPECT_EQ(names, expected);
    }
}

TEST_F(TargetsTest, AreSortedAsSkillsAsk) {
    SetHp({{'B', 40}, {'D', 50}, {'E', 50}});
    Unit('D').OriginAttackDamge += 50;
    const Vector2Int corner{0, 0};
    const std::pair<std::function<bool(const Ref<ICharacter>&, const Ref<ICharacter>&)>, const char*>
        orders[] = {{ICompareHPSmaller, "BDEAC"},      {ICompareHPLarger, "ACDEB"},
                    {ICompareATKLarger, "ABCED"},      {ICompareATKSmaller, "DABCE"},
                    {ICompareEnemies, "ABCDE"},        {IComparePlayer, "DEABC"},
                    {ICompareFather{corner}, "ACBDE"}, {ICompareNearer{corner}, "EBDAC"}};
    for (const auto& [order, expected] : orders) {
        Characters units{&Unit('A'), &Unit('B'), &Unit('C'), &Unit('D'), &Unit('E')};
        std::ranges::stable_sort(units, order);
        EXPECT_EQ(Names(units), expected);
    }
}

TEST_F(TargetsTest, AssassinsStartAtTheEdge) {
    const auto order = [&](int slot) {
        std::vector<Ref<AIController>> units;
        for (int i = 0; i < 3; ++i) {
            units.emplace_back(battle.Mine(i)->Owner().Get<AIController>());
            units.back()->idxFormation = i;
        }
        std::ranges::sort(units, ICharacter_AssasinSort(slot));
        Characters characters;
        for (const auto& unit : units) characters.push_back(unit->Character());
        return Names(characters);
    };
    EXPECT_EQ(order(0), "CBA");  // by their slots: 2, 1, 0
    EXPECT_EQ(order(1), "ACB");
    Unit('B').SetGridPoint({3, 0});
    EXPECT_EQ(order(0), "BCA");
}

}  // namespace
}  // namespace talvenor
