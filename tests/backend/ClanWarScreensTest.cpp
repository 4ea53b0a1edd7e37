#include "AtTheScreen.h"
#include "Clans.h"
#include "ComputerPlayers.h"
#include "answers/BegunBattle.h"
#include "battle/GameManager.h"
#include "data/Me.h"
#include "engine/time/Clock.h"
#include "engine/values/DateTime.h"
#include "heroes/team_setup/UISetupHero.h"
#include "model/config/ConfigClan.h"
#include "model/net/messages/ClanMessages.h"
#include "model/net/messages/ClanWarMessages.h"
#include "model/social/MasterClan.h"
#include "social/clan/ClientClanManager.h"
#include "social/clanwar/PopupClanWar.h"
#include "social/clanwar/UIClanTowerBaseComp.h"
#include "social/clanwar/UIClanTowerBaseSetupTeamComp.h"
#include "social/clanwar/UIClanTowerInfoComp.h"
#include "social/clanwar/UIClanWarInfoComp.h"

namespace talvenor::backend {
namespace {

using Manager = ClientClanManager;

/// The player is in a clan of computer players, on the first day of a week of war.
struct ClanWarScreensTest : AtTheScreenTest {
    const DateTime tuesday = DateTime::Of(2024, 4, 30, 12);

    void SetUp() override {
        Clock::SetUtcNow(tuesday);
        ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
        StoredPlayer& me = *backend->Game().Players().Find(Me().PlayerId);
        backend->Game().Change(me, [&] { me.statistics["level"] = 50; });
        ComputerPlayers others(backend->Game());
        do others.Update();
        while (others.IsBusy());
        Manager::RequestJoinClan(backend->Game().AllClans().On(1).at(0)->Id(), {});
        ASSERT_TRUE(Wait([] { return Manager::myClan != nullptr; }));
        backend->Game().AllClans().Update();
    }

    PopupClanWar* War() {
        return dynamic_cast<PopupClanWar*>(UIDialogManager::Instance().GetTopDialogShowing().Get());
    }
    void OpenWar() {
        static bool isKnown;
        isKnown = false;
        Manager::RequestGetClanWarData([](ClanWarGetDataResponse* answer) { isKnown = answer; });
        ASSERT_TRUE(Wait([] { return isKnown; }));
        Open<PopupClanWar>(UIDialogName::PopupClanWar);
    }
    /// Places the campaign's team on the first free base.
    void PlaceTeam() {
        OpenWar();
        Tap(Find(false, &UIClanTowerBaseSetupTeamComp::btnDeploy));
        ASSERT_TRUE(TeamSetup());
        Loop::Run(0.3);
        Tap(&TeamSetup()->btnClanDeploy->Owner());
        ASSERT_TRUE(Wait([&] { return War() != nullptr; }));
    }
    /// Returns the button of the first base that offers it, in any tower.
    Ref<SceneObject> Find(bool isOpponent, const Ref<Button> UIClanTowerBaseSetupTeamComp::*button) {
        for (int tower = 1; tower <= 6; ++tower) {
            War()->uiTowerInfo->OpenTower(tower, isOpponent);
            Loop::Run(0.1);
            for (const auto& card :
                 War()->uiTowerInfo->Owner().GetAllInChildren<UIClanTowerBaseSetupTeamComp>())
                if (((*card).*button)->Owner().IsShown()) return &((*card).*button)->Owner();
        }
        return nullptr;
    }
};

TEST_F(ClanWarScreensTest, ATeamIsPlacedAndTheNextDayAnotherOneAttacks) {
    using Card = UIClanTowerBaseSetupTeamComp;
    PlaceTeam();
    EXPECT_TRUE(Manager::IsPlayerJoinedClanWar());
    EXPECT_FALSE(Find(false, &Card::btnDeploy));
    EXPECT_TRUE(Find(false, &Card::btnMove));
    UIManager::Instance().HideDialog(UIDialogName::PopupClanWar);

    Clock::SetUtcNow(tuesday.AddDays(1));
    backend->Game().AllClans().Update();
    OpenWar();
    Tap(Find(true, &Card::btnAttack));
    ASSERT_TRUE(TeamSetup());
    Loop::Run(0.3);
    Tap(&TeamSetup()->btnFight->Owner());
    ASSERT_TRUE(Wait([&] { return GameManager::instance->IsBattlePhase(); }));
    EXPECT_NE(GameManager::instance->setup.opponentName, "");
    EXPECT_GT(GameManager::instance->clanWarBattleId, 0);
    EXPECT_FALSE(War());

    // The fight counts, but its answer is lost. Behind the result, the war is shown in its current state.
    const int tower = GameManager::instance->setup.clanTower, base = GameManager::instance->setup.clanDefBase;
    const StoredClan& enemy = *backend->Game().AllClans().Find(Manager::clanOpponentData->id);
    const StoredPlayer& kept = *backend->Game().Players().Find(Me().PlayerId);
    const auto hasCounted = [&] { return !kept.session.Contains(BegunBattle::kMode); };
    ASSERT_TRUE(Until(hasCounted, [&] { hasCounted() ? Me().Disconnect() : Loop::Frame(0.02); }));
    enemy.clan.clanWar->GetOwnTowerDefenseBase(tower, base)->numDefFailed = 77;
    Answer("UI_RETRY");
    ASSERT_TRUE(Wait([&] { return Result(); }));
    Tap(&Result()->txtResult->Owner());
    ASSERT_TRUE(Wait([&] { return War() && Manager::clanOpponentData; }));
    EXPECT_EQ(Manager::clanOpponentData->clanWar->GetOwnTowerDefenseBase(tower, base)->numDefFailed, 77);
}

TEST_F(ClanWarScreensTest, ATeamMovesToAnotherTowerAndComesHome) {
    using Card = UIClanTowerBaseSetupTeamComp;
    PlaceTeam();
    const ClanWar& war = *backend->Game().AllClans().Find(Manager::myClan->sharedInfo->id)->clan.clanWar;
    const auto place = [&] { return war.GetOwnTowerDefenseIdByMemberId(Me().PlayerId); };
    const auto before = place();
    ASSERT_GT(before.first, 0);
    Tap(Find(false, &Card::btnMove));
    ASSERT_TRUE(Wait([&] { return place() != before; }));
    const auto [tower, base] = place();
    ASSERT_GT(tower, 0);
    EXPECT_FALSE(war.GetOwnTowerDefenseBase(before.first, before.second)->memberAssigned);
    EXPECT_FALSE(war.GetOwnTowerDefenseBase(tower, base)->listHeroes.empty()) << "with its heroes";

    // Until the answer to the move has arrived, the client asks for nothing else.
    ASSERT_TRUE(Wait(
        [&] { return Manager::myClan->clanWar->GetOwnTowerDefenseIdByMemberId(Me().PlayerId) == place(); }));
    const Ref<SceneObject> edit = Find(false, &Card::btnSetting);
    ASSERT_TRUE(edit);
    Card& card = *edit->GetInParents<Card>();
    card.OnClickedSetting();
    EXPECT_TRUE(card.pnlSetting->IsActive());
    card.OnClickedWithdraw();
    ASSERT_TRUE(Wait([&] { return place().first < 0; }));
    EXPECT_TRUE(Wait([&] { return card.txtFreePlace->IsActive() && card.btnDeploy->Owner().IsActive(); }));
    EXPECT_FALSE(card.pnlSetting->IsActive());
    EXPECT_FALSE(Manager::IsPlayerJoinedClanWar());
}

/// The enemy has left a tower undefended, and his other teams consist of a single weak hero.
TEST_F(ClanWarScreensTest, ABattleBeginsWithUndefendedTowersAndAVictoryDestroysABase) {
    PlaceTeam();
    UIManager::Instance().HideDialog(UIDialogName::PopupClanWar);
    constexpr int kUndefended = 6;
    const ClanWar& enemy = *backend->Game().AllClans().Find(Manager::clanOpponentData->id)->clan.clanWar;
    for (const auto& base : enemy.listTowerDefenseStatus.Get(kUndefended)) {
        base->memberAssigned = nullptr;
        base->listHeroes = kEmpty;
    }
    Clock::SetUtcNow(tuesday.Date().AddDays(1));
    backend->Game().AllClans().Update();
    for (const auto& [tower, bases] : enemy.listTowerDefenseStatus)
        for (const auto& base : bases) {
            base->conquestPoint = 100;
            if (base->listHeroes.empty()) continue;
            base->listHeroes.resize(1);
            base->listHeroes[0]->level = 1;
        }
    OpenWar();
    EXPECT_EQ(War()->clanPlayer->txtConquestPoint->GetText(),
              std::to_string(ConfigClanWar::GetTowerBase(kUndefended)->conquestPoint));
    EXPECT_EQ(War()->clanOpponent->txtConquestPoint->GetText(), "0");

    Tap(Find(true, &UIClanTowerBaseSetupTeamComp::btnAttack));
    ASSERT_TRUE(TeamSetup());
    Loop::Run(0.3);
    Tap(&TeamSetup()->btnFight->Owner());
    ASSERT_TRUE(Wait([&] { return Result(); }));
    ASSERT_TRUE(Result()->IsWon());
    const int tower = GameManager::instance->setup.clanTower, base = GameManager::instance->setup.clanDefBase;
    EXPECT_EQ(enemy.GetOwnTowerDefenseBase(tower, base)->status, ClanTowerStatus::DESTROYED);
    Tap(&Result()->txtResult->Owner());
    ASSERT_TRUE(Wait([&] { return War() != nullptr; }));
    const int all = enemy.CountMemberAssignedInTower(tower);
    const auto row = War()->pnlOpponentTowers->Child(tower - 1)->Get<UIClanTowerBaseComp>();
    EXPECT_EQ(row->txtMemberAssigned->GetText(), Format("<color=#ffffff>{0}</color>/{1}", all - 1, all));
}

}  // namespace
}  // namespace talvenor::backend
