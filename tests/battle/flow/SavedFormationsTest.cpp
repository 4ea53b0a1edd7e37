#include <gtest/gtest.h>

#include "battle/BattleSetup.h"
#include "battle/flow/SavedFormations.h"
#include "data/ClientCastleLordManager.h"
#include "data/Me.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/SavedTeams.h"
#include "model/heroes/TrialHeroes.h"
#include "model/modes/Castle.h"

namespace talvenor {

/// Checks each mode with the record in which the server saves its team.
TEST(SavedFormations, CopiesTheSavedTeamOfEachMode) {
    GameConfigManager::LoadAll();
    const auto me = std::make_shared<ClientDataPlayer>("me");
    const auto kha = std::make_shared<ItemInstance>();
    kha->ItemId = "hero_Kha";
    kha->ItemInstanceId = "1";
    me->Inventory.Set(kha);
    KeyFormation& saved = me->Data.KeyFormation;
    const auto at = [](int slot) { return Map<int, Text>{{slot, "1"}}; };
    saved.camp = std::make_shared<CampaignFormation>(CampaignFormation{at(0)});
    saved.camp->lt[1] = std::make_shared<ListTeamCampaign>(ListTeamCampaign{at(1)});
    saved.towerElf = std::make_shared<TowerFormation>(TowerFormation{at(2)});
    saved.arena = std::make_shared<ArenaFormation>(ArenaFormation{at(3), at(4)});
    saved.evtLostSigilFormation = std::make_shared<EventFormation>(EventFormation{at(5)});
    SetPlayerMe(me);
    const std::pair<BattleSetup, int> cases[] = {
        {{.gameMode = GameMode::CAMPAIGN}, 0},
        {{.gameMode = GameMode::TOWER, .towerRace = TowerRace::Elf}, 2},
        {{.gameMode = GameMode::ARENA}, 3},
        {{.gameMode = GameMode::FRIENDLY_BATTLE}, 3},
        {{.gameMode = GameMode::ARENA, .isDefTeam = true}, 4},
        {{.gameMode = GameMode::TRAIL_ASCENSION}, 5},
        {{.gameMode = GameMode::LUNAR_BOSS}, 5},
    };
    for (const auto& [setup, slot] : cases) {
        SCOPED_TRACE(ToString(setup.gameMode));
        EXPECT_TRUE(SavedFormations::Of(setup).Get(0).Contains(slot));
    }
    me->Statistic.Stage = 3104;
    const Formations teams = SavedFormations::Of(BattleSetup{});
    EXPECT_EQ(teams.size(), 3u);
    EXPECT_TRUE(teams.Get(0).empty());
    EXPECT_TRUE(teams.Get(1).Contains(1));
    SetPlayerMe(nullptr);
}

/// The reserve of a castle follows after the three teams that defend it.
TEST(SavedFormations, ACastleHasThreeTeamsAndThreeReserves) {
    GameConfigManager::LoadAll();
    const auto me = std::make_shared<ClientDataPlayer>("me");
    me->Inventory.Set(std::make_shared<ItemInstance>(ItemInstance{"kha", "hero_Kha", "Hero"}));
    SetPlayerMe(me);
    const auto castle = std::make_shared<Castle>();
    const auto kha = std::make_shared<BattleHeroInfo>(BattleHeroInfo{.instanceId = "kha"});
    castle->defenseTeam[1][0] = castle->subDefTeam[2][3] = kha;
    auto& season = Castles().castleSeasonData;
    season = std::make_shared<CastleSeasonData>();
    season->dictCastle[4] = castle;
    const BattleSetup setup{.gameMode = GameMode::CASTLE_LORD, .isDefTeam = true, .castleId = 4};
    const auto countOf = [&](int team) { return SavedFormations::Of(setup).Get(team).size(); };
    EXPECT_EQ(countOf(1), 0u) << "somebody else's";
    castle->ownerId = "me";
    EXPECT_EQ(SavedFormations::Of(setup).size(), 6u);
    EXPECT_EQ(countOf(1), 1u);
    EXPECT_EQ(countOf(2), 0u);
    EXPECT_EQ(countOf(5), 1u);
    season = nullptr;
    SetPlayerMe(nullptr);
}

// A hero fights only once, even if the server has saved him twice. Heroes that are gone leave a gap.
TEST(SavedFormations, TakesEachSavedHeroOnce) {
    GameConfigManager::LoadAll();
    const auto me = std::make_shared<ClientDataPlayer>("me");
    const auto kha = std::make_shared<ItemInstance>();
    kha->ItemId = "hero_Kha";
    kha->ItemInstanceId = "1";
    me->Inventory.Set(kha);
    const auto trial = std::make_shared<ItemInstance>();
    trial->ItemId = "hero_Durin_Trial";
    trial->ItemInstanceId = "over";
    trial->ItemClass = "HeroTrial";
    me->Inventory.Set(trial);
    me->Data.KeyActivity.trialHeroesOwned = std::make_shared<TrialHeroOwned>();
    me->Data.KeyFormation.camp = std::make_shared<CampaignFormation>();
    me->Data.KeyFormation.camp->l = {{-1, "1"}, {1, "1"}, {3, "1"}, {4, "sold"}, {5, "over"}, {9, "1"}};
    SetPlayerMe(me);
    const Formation team = SavedFormations::Of(BattleSetup{}).Get(0);
    EXPECT_EQ(team.size(), 1u);
    EXPECT_TRUE(team.Contains(1));
    SetPlayerMe(nullptr);
}

}  // namespace talvenor
