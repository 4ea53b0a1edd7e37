#include "battle/BattleSetup.h"
#include "data/ClientCastleLordManager.h"
#include "data/Me.h"
#include "heroes/team_setup/Bench.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/Mercenaries.h"
#include "model/modes/Castle.h"
#include "model/modes/CastleLordInfo.h"
#include "model/modes/DungeonMode.h"
#include "support/EngineTest.h"

namespace talvenor {
namespace {

struct BenchTest : EngineTest {
    BenchTest() {
        GameConfigManager::LoadAll();
        SetPlayerMe(me);
    }
    ~BenchTest() override { SetPlayerMe(nullptr); }

    static const ConfigHeroRecord& First(ERace race, int skipped = 0) {
        for (const ConfigHeroRecord* hero : GameConfigManager::configHero->Records())
            if (hero->Race_() == race && skipped-- == 0) return *hero;
        throw std::runtime_error("no such hero");
    }
    void Give(const char* id, const ConfigHeroRecord& hero) {
        auto item = std::make_shared<ItemInstance>();
        item->ItemInstanceId = id, item->ItemId = hero.catalogId, item->ItemClass = "Hero";
        me->Inventory.Set(item);
    }
    void Rent(const ConfigHeroRecord& hero, int used) {
        auto& rented = me->Data.KeyFriend.rentMercenaries;
        if (!rented) rented = std::make_shared<RentMercenaries>();
        rented->useCount[RentMercenaries::CAMPAIGN] = used;
        rented->Slots.push_back(std::make_shared<RentMercenarySlot>(
            RentMercenarySlot{.heroItemId = Text(hero.catalogId), .ownerId = "friend"}));
    }
    /// Returns the heroes on the bench, with "+" if selected, and "-" if they can't join.
    std::string Marks(const Formation& team, const BattleSetup& param = {}) const {
        auto heroes = Bench::Heroes(*me, param);
        Bench::Mark(heroes, team, param);
        std::string marks;
        for (const BenchHero& hero : heroes)
            marks += std::string(hero.isMercenary ? "M" : hero.instanceId) +
                     (hero.isSelected ? "+"
                      : hero.refusal  ? "-"
                                      : "") +
                     " ";
        return marks;
    }
    static HeroBoardInfo At(const char* id, const ConfigHeroRecord& hero) { return {hero.id, id, {}}; }

    std::shared_ptr<ClientDataPlayer> me = std::make_shared<ClientDataPlayer>("me");
};

TEST_F(BenchTest, AHeroFightsOnceAndATeamHasOneMercenary) {
    const auto &beast = First(ERace::Beast), &elf = First(ERace::Elf), &human = First(ERace::Human);
    Give("a", beast);
    Give("twin", beast);
    Give("b", elf);
    EXPECT_EQ(Marks(kEmpty), "a twin b ");
    EXPECT_EQ(Marks({{0, At("a", beast)}}), "a+ twin- b ");

    Rent(human, 0);
    Rent(First(ERace::Goblin), 0);
    EXPECT_EQ(Marks(kEmpty), "M M a twin b ");
    const Text id = "Mercenary-friend-" + human.catalogId;
    EXPECT_EQ(Marks({{0, At(id.c_str(), human)}}), "M+ M- a twin b ");
    me->Data.KeyFriend.rentMercenaries->useCount[RentMercenaries::CAMPAIGN] = 1;
    EXPECT_EQ(Marks(kEmpty), "M- M- a twin b ");
    EXPECT_EQ(Marks(kEmpty, {.gameMode = GameMode::ARENA}), "a twin b ");
}

TEST_F(BenchTest, TheTeamsOfAStageShareOneMercenary) {
    me->Statistic.Stage = 3104;
    const auto& human = First(ERace::Human);
    Rent(human, 0);
    Rent(First(ERace::Goblin), 0);
    const Text id = "Mercenary-friend-" + human.catalogId;
    BattleSetup second{.teams = {{0, {{0, At(id.c_str(), human)}}}}, .team = 1};
    EXPECT_EQ(Marks(second.teams[0]), "M+ M- ");
    EXPECT_EQ(Marks(kEmpty, second), "M- M- ");
    second.teams[0].clear();
    EXPECT_EQ(Marks(kEmpty, second), "M M ") << "whoever is taken off can come back";
}

TEST_F(BenchTest, ARacesTowerHasRoomForTwoGuests) {
    const auto &beast = First(ERace::Beast), &god = First(ERace::God), &naga = First(ERace::Naga),
               &demon = First(ERace::Demon);
    Give("beast", beast);
    Give("elf", First(ERace::Elf));
    Give("god", god);
    Give("naga", naga);
    Give("demon", demon);
    const BattleSetup tower{.gameMode = GameMode::TOWER, .towerRace = TowerRace::Beast};
    EXPECT_EQ(Marks({{0, At("god", god)}}, tower), "beast god+ naga demon ");
    EXPECT_EQ(Marks({{0, At("god", god)}, {1, At("naga", naga)}}, tower), "beast god+ naga+ demon- ");

    Formation saved{{0, At("god", god)},
                    {1, At("elf", First(ERace::Elf))},
                    {2, At("naga", naga)},
                    {3, At("demon", demon)},
                    {4, At("beast", beast)}};
    Bench::LeaveTower(saved, tower);
    EXPECT_EQ(Marks(saved, tower), "beast+ god+ naga+ demon- ") << "as the saved team enters";
}

TEST_F(BenchTest, ASavedTeamCannotGoWhereOneOfItsHeroesCannot) {
    const auto &beast = First(ERace::Beast), &god = First(ERace::God);
    const auto refusalOf = [&](const std::vector<BattleHeroInfo>& team, const BattleSetup& param) {
        const char* why = Bench::RefusalOfTeam(*me, team, param);
        return std::string(why ? why : "");
    };
    const auto refusal = [&](const ConfigHeroRecord& hero, const BattleSetup& param) {
        return refusalOf({{.id = hero.id}}, param);
    };
    const BattleSetup tower{.gameMode = GameMode::TOWER, .towerRace = TowerRace::Beast};
    EXPECT_EQ(refusal(beast, tower), "");
    const std::string strangers = "UI_FORMATION_CONTAIN_HERO(ES)_FROM_OTHER_RACES";
    EXPECT_EQ(refusal(First(ERace::Elf), tower), strangers);
    const BattleHeroInfo guest{.id = god.id};
    EXPECT_EQ(refusalOf({guest, guest}, tower), "");
    EXPECT_EQ(refusalOf({guest, guest, guest}, tower), strangers);
    EXPECT_EQ(refusal(god, {.gameMode = GameMode::TOWER}), "");

    BattleSetup castle{.gameMode = GameMode::CASTLE_LORD,
                       .isDefTeam = true,
                       .teams = {{0, {{0, At("god", god)}}}},
                       .castleId = 4};
    EXPECT_EQ(refusal(god, castle), "") << "the very team that is edited";
    castle.team = 1;
    EXPECT_EQ(refusal(god, castle), "UI_DUPLICATE_HERO_IN_FORMATION");
    auto& season = Castles().castleSeasonData;
    season = std::make_shared<CastleSeasonData>();
    season->dictCastle[4] = std::make_shared<Castle>(Castle{.castleId = 4, .ownerId = "me"});
    season->dictCastle[4]->subDefTeam[0][0] = std::make_shared<BattleHeroInfo>(BattleHeroInfo{.id = god.id});
    castle.castleId = 5;
    EXPECT_EQ(refusal(god, castle), "UI_FORMATION_CONTAINS_HERO(ES)_IN_OTHER_CASTLE(S)");
    season = nullptr;
    me->Data.KeyCastleLord.castleLordInfo->dictInjuredHeroes[beast.id] = 0;
    EXPECT_EQ(refusal(beast, castle), "UI_FORMATION_CONTAINS_FALLEN_HERO(ES)");
}

TEST_F(BenchTest, HeroesFallenInTheDungeonCannotBeChosen) {
    Give("dead", First(ERace::Beast));
    Give("new", First(ERace::Elf));
    auto run = std::make_shared<DungeonMode>();
    run->listHeroes = {
        std::make_shared<BattleHeroInfo>(BattleHeroInfo{.instanceId = "dead", .status = HeroStatus::DIED}),
        std::make_shared<BattleHeroInfo>(BattleHeroInfo{.id = First(ERace::God).id, .instanceId = "sp_1"})};
    me->Data.KeyGameMode.DungeonMode = run;
    EXPECT_EQ(Marks(kEmpty, {.gameMode = GameMode::DUNGEON}), "new sp_1 ");
}

}  // namespace
}  // namespace talvenor
