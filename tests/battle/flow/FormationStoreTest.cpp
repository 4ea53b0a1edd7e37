#include <gtest/gtest.h>

#include "battle/BattleSetup.h"
#include "battle/flow/FormationStore.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "heroes/collection/TrialHeroes.h"
#include "heroes/team_setup/SavedTeams.h"

namespace talvenor {

/// Which team a mode edits: a copy of it fights.
TEST(FormationStore, KnowsTheTeamOfEachMode) {
    GameConfigManager::LoadAll();
    using Store = FormationStore;
    using Param = BattleSetup;
    const std::pair<Param, FormationRef Store::*> cases[] = {
        {{.gameMode = GameMode::CAMPAIGN}, &Store::listPlayerCampaignMode},
        {{.gameMode = GameMode::TOWER, .towerRace = TowerRace::Elf}, &Store::listPlayerTowerElf},
        {{.gameMode = GameMode::ARENA, .isDefTeam = true}, &Store::listPlayerArenaDef},
        {{.gameMode = GameMode::FRIENDLY_BATTLE}, &Store::listPlayerFriendAttack},
        {{.gameMode = GameMode::TRAIL_ASCENSION}, &Store::listPlayerEvtLostSigil},
        {{.gameMode = GameMode::LUNAR_BOSS}, &Store::listPlayerEvtLostSigil},
        {{.gameMode = GameMode::CLAN_WAR, .isDeployTeam = true}, &Store::listPlayerClanWarDeploy},
    };
    for (const auto& [param, edited] : cases) {
        SCOPED_TRACE(static_cast<int>(param.gameMode));
        FormationStore store;
        EXPECT_EQ(store.GetListFormationByGameMode(param), store.*edited);
        store.SaveHeroSetupForGameMode(param, 2, {.id = 7});
        EXPECT_EQ((store.*edited)->size(), 1u);
        store.SaveListPlayerBattleByGameMode(param);
        EXPECT_TRUE(store.listPlayerBattle->Contains(2));
        EXPECT_NE(store.listPlayerBattle, store.*edited);
    }
}

TEST(FormationStore, LeavesTheCampaignsTeamAloneWhereSeveralFight) {
    GameConfigManager::LoadAll();
    const auto me = std::make_shared<ClientDataPlayer>("me");
    me->Statistic.Stage = 3104;
    ClientDataPlayer::SetPlayerMe(me);
    FormationStore store;
    const FormationRef usual = store.listPlayerCampaignMode, second = std::make_shared<Formation>();
    const BattleSetup param{.gameMode = GameMode::CAMPAIGN, .team = 1};
    store.SaveHeroSetupForGameMode(param, second);
    EXPECT_EQ(store.listPlayerCampaignMode, usual);
    EXPECT_EQ(store.GetListFormationByGameMode(param), second);
    ClientDataPlayer::SetPlayerMe(nullptr);
}

TEST(FormationStore, KeepsCastleTeamsOnlyOnceTheyHaveAHero) {
    FormationStore store;
    const BattleSetup castle{
        .gameMode = GameMode::CASTLE_LORD, .isDefTeam = true, .castleId = 12, .idxCastleFormation = 1};
    (*store.GetListFormationByGameMode(castle))[0] = {.id = 7};
    EXPECT_TRUE(store.GetListFormationByGameMode(castle)->empty());
    store.SaveHeroSetupForGameMode(castle, 0, {.id = 7});
    EXPECT_EQ(store.GetListFormationByGameMode(castle)->size(), 1u);
    EXPECT_TRUE(store.castleLordSubDef.empty());
}

// Nobody fights twice, whatever the server keeps, and who is gone leaves a gap.
TEST(FormationStore, TakesEachSavedHeroOnce) {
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
    ClientDataPlayer::SetPlayerMe(me);
    FormationStore store;
    store.InitPlayerFormation();
    EXPECT_EQ(store.listPlayerCampaignMode->size(), 1u);
    EXPECT_TRUE(store.listPlayerCampaignMode->Contains(1));
    ClientDataPlayer::SetPlayerMe(nullptr);
}

}  // namespace talvenor
