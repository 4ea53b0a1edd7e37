#include <ranges>

#include "OwnItemsTest.h"
#include "data/ClientCastleLordManager.h"
#include "heroes/team_setup/UISetupHero.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/modes/Castle.h"
#include "model/modes/CastleLordInfo.h"
#include "modes/castle_lord/PopupCastleInfo.h"

namespace talvenor::backend {

/// There are no real seasons yet, so the game makes one up.
struct CastleSiegeTest : OwnItemsTest {
    ~CastleSiegeTest() override { Castles().castleSeasonData = nullptr; }

    void Begin() {
        Change([](StoredPlayer& player) {
            player.statistics["stage"] = 2208;
            player.AddItem("CASTLE_TICKET", 2);
            for (const ConfigHeroRecord* hero :
                 GameConfigManager::configHero->Records() | std::views::take(4))
                if (!player.FindItem(hero->catalogId)) player.AddItem(hero->catalogId);
            player.SetSection(CastleLordInfo());
        });
        Castles().CreateMockupSeason();
        // One guard for each team, so that nobody has to wait for long.
        auto& guards = Castles().GetCastleData(2)->defenseTeam;
        for (int team = 0; team < 3; ++team)
            guards[team][1] = std::make_shared<BattleHeroInfo>(BattleHeroInfo{.idx = 1, .id = 1, .level = 1});
    }
    static const Formation& Attack(int team) { return GameManager::instance->setup.teams[team]; }
};

TEST_F(CastleSiegeTest, ThreeTeamsMeetTheThreeOfACastle) {
    Begin();
    auto& castle = Open<PopupCastleInfo>(UIDialogName::PopupCastleInfo, 2);
    TapTwice(castle.btnAction);
    ASSERT_TRUE(Wait([&] { return TeamSetup(); }));
    Loop::Run(0.3);

    // Each team needs a hero. The button to fight only comes with the last team.
    for (int team = 0; team < 3; ++team) {
        TeamSetup()->OnClickedChooseTeam(team);
        EXPECT_EQ(TeamSetup()->btnFight->Owner().IsActive(), team == 2);
        const Ref<SceneObject> bench = TeamSetup()->uISetupHero->heroContent;
        for (int i = 0; Attack(team).empty() && i < bench->ChildCount(); ++i) {
            Tap(bench->Child(i));
            Loop::Run(0.1);
        }
        EXPECT_EQ(Attack(team).Count(), 1);
    }
    EXPECT_NE(Attack(0).begin()->second.id, Attack(1).begin()->second.id);
    Tap(&TeamSetup()->btnFight->Owner());
    ASSERT_TRUE(Until([&] { return Result(); }, [] { Loop::Frame(0.25); }));
    EXPECT_EQ(Result()->pnlRecords->ChildCount(), 3) << "a round for each team";
}

}  // namespace talvenor::backend
