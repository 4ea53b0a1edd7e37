#include <ranges>

#include "OwnItemsTest.h"
#include "data/ClientCastleLordManager.h"
#include "data/PFDataManager.h"
#include "engine/draw/Picture.h"
#include "engine/ui/Image.h"
#include "foundation/UtcTime.h"
#include "heroes/team_setup/UISetupHero.h"
#include "model/battle/BattleLogs.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/ConfigCastleLord.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigSingleValue.h"
#include "model/config/GameConfigManager.h"
#include "model/modes/Castle.h"
#include "model/modes/CastleLordInfo.h"
#include "modes/campaign/PopupWorldMap.h"
#include "modes/castle_lord/PopupCastleInfo.h"
#include "modes/castle_lord/PopupCastleLordInfo.h"
#include "modes/castle_lord/UICastleBuyTicket.h"
#include "modes/castle_lord/UICastleLordBattleLog.h"
#include "modes/castle_lord/UICastleLordPerkComp.h"
#include "modes/castle_lord/UICastleLordReward.h"
#include "modes/castle_lord/UICastleSeason.h"
#include "modes/castle_lord/UIPanelPerkManage.h"
#include "ui/GameUtilsTexts.h"
#include "ui/widgets/PlayerRow.h"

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

TEST_F(CastleSiegeTest, ACastleTellsWhetherItCanBeAttacked) {
    Begin();
    const DateTime later = UtcTime::Now().AddDays(1);
    Castles().GetCastleData(3)->isBusy = true;
    Castles().GetCastleData(4)->protectionExpiringTime = later;
    Castles().GetCastleData(5)->protectedFromPlayer[Me().PlayerId] = later;
    const struct {
        int castle;
        const char *status, *cooldown;
    } cases[] = {{2, "", ""},
                 {3, "UI_CURRENTLY_UNDER_ATTACK", ""},
                 {4, "", "UI_PROTECTED_FOR"},
                 {5, "", "UI_ATTACK_AGAIN"},
                 {22, "UI_LOCK", ""}};  // the player hasn't won its chapter
    for (const auto& each : cases) {
        UICastleSeason::OpenCastle(each.castle);
        Loop::Run(0.3);
        ASSERT_TRUE(Front<PopupCastleInfo>()) << each.castle;
        const PopupCastleInfo& castle = *Front<PopupCastleInfo>();
        const auto text = [](const Label& label) {
            return label.Owner().IsActive() ? std::string(label.GetText()) : "";
        };
        const std::string status = *each.status ? Translate(each.status) : "";
        EXPECT_EQ(text(*castle.txtStatus), status) << each.castle;
        EXPECT_EQ(castle.txtCooldown->Owner().IsActive(), *each.cooldown != 0) << each.castle;
        const std::string caption = Translate(each.cooldown);
        if (*each.cooldown)
            EXPECT_TRUE(
                castle.txtCooldown->txtTime->GetText().starts_with(caption.substr(0, caption.find('{'))));
        EXPECT_EQ(castle.btnAction->Owner().IsActive(), !*each.status && !*each.cooldown) << each.castle;
        Front<PopupCastleInfo>()->CloseDialog();
        Loop::Run(0.3);
    }
}

TEST_F(CastleSiegeTest, ALordManagesHisCastle) {
    Begin();
    Change([](StoredPlayer& player) {
        CastleLordLog log;
        for (const int won : {2, 1}) {  // rounds of each siege
            MatchLog siege;
            for (int round = 0; round < 3; ++round)
                siege[round] = std::make_shared<PFBattleLogInfo>(
                    PFBattleLogInfo{.opponentName = won == 2 ? "Ann" : "Bob", .isPlayerWin = round < won});
            log.teamBattleLog[1].push_back(siege);
        }
        player.SetSection(log);
        player.currencies["GE"] = 0;
        player.Edit<CastleLordInfo>([](auto& info) {
            info.freeTicket = 1;
            info.timeBuyTicket = 3;
            for (const int castle : {0, 1})
                info.timedPerks.push_back(std::make_shared<CastleLordPerk>(
                    CastleLordPerk{.perkId = 1 + castle, .battlesLeft = 5, .castleId = castle}));
        });
    });
    auto& map = Open<PopupWorldMap>(UIDialogName::PopupWorldMap);
    UICastleSeason& season = *map.pnlCastleInfo;
    ASSERT_TRUE(season.Owner().IsActive());
    EXPECT_EQ(Caption(season.btnTicket), "3") << "a free one, and two that were bought";
    const auto picture = [&](int castle) {
        const Ref<SceneObject> object = Scenes::Find("castle_" + std::to_string(castle));
        for (const auto& image : object->GetAllInChildren<Image>())
            if (image->Owner().name == "imgCastle") return image->GetPicture()->Name();
        return std::string();
    };
    EXPECT_EQ(picture(1), "castle_player");
    EXPECT_EQ(picture(2), "castle_enemy");

    season.OnClickedBuyTicket();
    auto& shop = *map.Owner().GetInChildren<UICastleBuyTicket>();
    EXPECT_EQ(shop.txtQuantityToBuy->GetText(), "1");
    const int one = PriceOn(shop.btnPurchase);
    EXPECT_GT(one, ConfigSingleValue::GetIntValue(ConfigSingleValueName::CASTLE_LORD_TICKET_BUNDLE, 0));
    for (int taps = 0; taps < 3; ++taps) shop.OnClickedMore();
    EXPECT_EQ(shop.txtQuantityToBuy->GetText(), "2") << "five a day";
    EXPECT_GT(PriceOn(shop.btnPurchase), 2 * one) << "each costs more than the one before";
    shop.btnPurchase->Click();
    EXPECT_TRUE(IsTold("UI_INSUFFICIENT_RESOURCE"));
    shop.Close();

    for (const int rank : {1, 0}) {
        PFDataManager::Instance().CastleLordRank = rank;
        season.OnClickedReward();
        Loop::Run(0.1);
        auto& rewards = *map.Owner().GetInChildren<UICastleLordReward>();
        EXPECT_EQ(rewards.pnlNotInLeaderboard->IsActive(), rank == 0);
        EXPECT_EQ(rewards.pnlMyRankReward->imgRank->Owner().IsActive(), rank == 1) << "a medal";
        rewards.Close();
        Loop::Run(0.1);
    }

    UICastleSeason::OpenCastle(1);
    Loop::Run(0.5);
    ASSERT_TRUE(Front<PopupCastleLordInfo>());
    auto& castle = *Front<PopupCastleLordInfo>();
    EXPECT_TRUE(castle.txtStatus->Owner().IsActive()) << "nobody can attack it yet";
    castle.OnClickedBattleLog();
    auto& log = *castle.Owner().GetInChildren<UICastleLordBattleLog>();
    ASSERT_EQ(log.pnlContent->ChildCount(), 2);
    for (const bool isWon : {true, false}) {
        const Ref<SceneObject> siege = log.pnlContent->Child(isWon ? 0 : 1);
        EXPECT_EQ(siege->GetInChildren<PlayerRow>()->TextDisplayName->GetText(), isWon ? "Ann" : "Bob");
        for (const auto& label : siege->GetAllInChildren<Label>()) {
            if (label->Owner().name != "txtResult") continue;
            EXPECT_EQ(label->GetText(), Translate(isWon ? "UI_VICTORY" : "UI_DEFEAT"));
            EXPECT_EQ(label->GetColor(), GameUtils::GetTextColorByPosibility(isWon));
        }
    }
    log.pnlContent->Child(1)->GetAllInChildren<Button>().back()->Click();
    EXPECT_EQ(log.pnlRecords->ChildCount(), 3) << "the rounds of the siege";
    log.Close();
    castle.OnClickedManagePerks();
    const auto& perks = *castle.Owner().GetInChildren<UIPanelPerkManage>();
    const auto only = [](const Ref<SceneObject>& list) {
        const auto rows = list->GetAllInChildren<UICastleLordPerkComp>();
        EXPECT_EQ(rows.size(), 1u);
        return Caption(rows.at(0)->btnAction);
    };
    EXPECT_EQ(only(perks.pnlInstalledPerks), Translate("UI_TAKE_BACK"));
    EXPECT_EQ(only(perks.pnlAvailablePerks), Translate("UI_USE"));
}

}  // namespace talvenor::backend
