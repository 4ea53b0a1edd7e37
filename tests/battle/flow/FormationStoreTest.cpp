#include <gtest/gtest.h>

#include "battle/flow/FormationStore.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "heroes/collection/TrialHeroes.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/SavedTeams.h"

namespace talvenor {

/// Which team a mode edits, whether heroes are put there one by one, and which one fights.
TEST(FormationStore, KnowsTheTeamOfEachMode) {
    if (!GameConfigManager::IsAllLoaded()) GameConfigManager::LoadAll();
    using Store = FormationStore;
    using Param = PopupSetupTeamParam;
    struct Case {
        Param param;
        FormationRef Store::*edited;
        bool takesHeroes;
        FormationRef Store::*fights;  // null: the one on the board
    };
    const Case cases[] = {
        {{.gameMode = GameMode::CAMPAIGN},
         &Store::listPlayerCampaignMode,
         true,
         &Store::listPlayerCampaignMode},
        {{.gameMode = GameMode::TOWER, .towerRace = TowerRace::Elf},
         &Store::listPlayerTowerElf,
         true,
         &Store::listPlayerTowerElf},
        {{.gameMode = GameMode::ARENA, .isDefTeam = true},
         &Store::listPlayerArenaDef,
         true,
         &Store::listPlayerArenaDef},
        {{.gameMode = GameMode::FRIENDLY_BATTLE},
         &Store::listPlayerFriendAttack,
         true,
         &Store::listPlayerArenaDef},
        {{.gameMode = GameMode::TRAIL_ASCENSION},
         &Store::listPlayerEvtLostSigil,
         true,
         &Store::listPlayerEvtLostSigil},
        {{.gameMode = GameMode::LUNAR_BOSS}, &Store::listPlayerEvtLostSigil, false, nullptr},
        {{.gameMode = GameMode::CLAN_WAR, .isDeployTeam = true},
         &Store::listPlayerClanWarDeploy,
         true,
         &Store::listPlayerClanWarBattle},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(static_cast<int>(c.param.gameMode));
        FormationStore store;
        EXPECT_EQ(store.GetListFormationByGameMode(c.param), store.*c.edited);
        store.SaveHeroSetupForGameMode(c.param, 2, {.id = 7});
        EXPECT_EQ((store.*c.edited)->size(), c.takesHeroes);

        if (c.fights) (*(store.*c.fights))[5] = {.id = 9};
        (*store.listPlayerBattle)[0] = {.id = 1};
        store.SaveListPlayerBattleByGameMode(c.param);
        EXPECT_EQ(store.listPlayerBattle->Contains(5), c.fights != nullptr);
        EXPECT_NE(store.listPlayerBattle, store.*c.edited) << "a copy fights";
    }
}

TEST(FormationStore, KeepsCastleTeamsOnlyOnceTheyHaveAHero) {
    FormationStore store;
    const PopupSetupTeamParam castle{
        .gameMode = GameMode::CASTLE_LORD, .isDefTeam = true, .castleId = 12, .idxCastleFormation = 1};
    (*store.GetListFormationByGameMode(castle))[0] = {.id = 7};
    EXPECT_TRUE(store.GetListFormationByGameMode(castle)->empty());
    store.SaveHeroSetupForGameMode(castle, 0, {.id = 7});
    EXPECT_EQ(store.GetListFormationByGameMode(castle)->size(), 1u);
    EXPECT_TRUE(store.castleLordSubDef.empty());
}

// Nobody fights twice, whatever the server keeps, and who is gone leaves a gap.
TEST(FormationStore, TakesEachSavedHeroOnce) {
    if (!GameConfigManager::IsAllLoaded()) GameConfigManager::LoadAll();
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
