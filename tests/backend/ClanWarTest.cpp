#include "ClanWars.h"
#include "Clans.h"
#include "ComputerPlayers.h"
#include "PlayerStore.h"
#include "TestClient.h"
#include "engine/time/Clock.h"
#include "foundation/UtcTime.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/heroes/SavedTeams.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/AccountMessages.h"
#include "model/net/messages/ClanMessages.h"
#include "model/net/messages/ClanWarMessages.h"
#include "model/net/messages/FormationMessages.h"
#include "model/social/ClanChat.h"
#include "model/social/GiftMails.h"

namespace talvenor::backend {
namespace {

/// Ann is in a clan of computer players, on a Tuesday: the first day of a week of war.
struct ClanWarTest : BackendTest {
    const DateTime tuesday = DateTime::Of(2024, 4, 30, 12);
    std::unique_ptr<TestClient> ann;
    StoredClan* clan = nullptr;
    int updates = 0;

    ClanWarTest() {
        Clock::SetUtcNow(tuesday);
        ann = std::make_unique<TestClient>(*this, "ann");
        ann->router.Subscribe<ClanWarUpdateMessageServer>(
            [this](ClanWarUpdateMessageServer&, NetPlayer&) { ++updates; });
        EXPECT_EQ(ann->Connect(), 0);
        ann->Change([](StoredPlayer& player) { player.statistics["level"] = 50; });
        ComputerPlayers others(backend->Game());
        do others.Update();
        while (others.IsBusy());
        clan = backend->Game().AllClans().On(1).at(0);
        EXPECT_EQ(ann->ErrorOf(JoinClanRequest{.clanId = clan->Id()}), 0);
        LetPass(0);
    }

    /// Sets the clock to some days and hours after Tuesday noon, and updates the clans.
    void LetPass(int days, int hours = 0) {
        Clock::SetUtcNow(tuesday.AddDays(days).AddSeconds(hours * UtcTime::SECOND_IN_HOUR));
        backend->Game().AllClans().Update();
    }

    Text Id() const { return ann->id; }
    PlayerClanWar Own() { return backend->Game().Players().Find(Id())->Section<PlayerClanWar>(); }
    ClanWar& War() const { return *clan->clan.clanWar; }

    Map<int, Text> Team(const TestClient& client) {
        const Text id = client.id;
        return backend->Game().Players().Find(id)->Section<CampaignFormation>().l;
    }
    /// Returns a player's team with false values, as a cheating client would send it.
    List<std::shared_ptr<BattleHeroInfo>> Heroes(const TestClient& client) {
        List<std::shared_ptr<BattleHeroInfo>> heroes = kEmpty;
        for (const auto& [slot, id] : Team(client))
            heroes.push_back(std::make_shared<BattleHeroInfo>(
                BattleHeroInfo{.idx = slot, .instanceId = id, .level = 999}));
        return heroes;
    }
    /// Returns the first base that is held, or that is free, after `skip` others.
    static std::pair<int, int> Find(const ClanWar& war, bool isHeld, int skip = 0) {
        for (const auto& [tower, bases] : war.listTowerDefenseStatus)
            for (const auto& base : bases)
                if ((base->memberAssigned != nullptr) == isHeld && skip-- == 0) return {tower, base->id};
        return {0, 0};
    }
    int Assign(std::pair<int, int> place) {
        return ann->ErrorOf(ClanWarAssignDefenseBaseRequest{
            .tower = place.first, .defenseBase = place.second, .listHeroes = Heroes(*ann)});
    }
};

TEST_F(ClanWarTest, AFightFromTheTeamOnItsBaseToTheResult) {
    const auto data = ann->Ask(ClanWarGetDataRequest{});
    ASSERT_TRUE(data.playerData && data.opponentData);
    EXPECT_EQ(data.playerData->listTowerDefenseStatus.Count(), 6);
    EXPECT_EQ(data.playerData->CountMemberAssigned(), 14) << "computer players are there by noon";
    EXPECT_EQ(data.playerData->CountTowerBaseNotAssigned(), nullptr);

    // Teams move on Tuesday only.
    const auto free = Find(War(), false), other = Find(War(), false, 1), held = Find(War(), true);
    EXPECT_EQ(Assign(held), Error::CLAN_WAR_MEMBER_HAD_ASSIGNED);
    EXPECT_EQ(Assign(free), 0);
    EXPECT_GT(updates, 0);
    EXPECT_LT(War().GetOwnTowerDefenseBase(free.first, free.second)->listHeroes.at(0)->level, 999);
    EXPECT_EQ(Assign(free), 0) << "another team on the same base";
    EXPECT_EQ(ann->ErrorOf(ChangeNameRequest{.newNickName = "Anna"}), 0);
    EXPECT_EQ(ann->Ask(ClanWarGetDataRequest{})
                  .playerData->GetOwnTowerDefenseBaseByMemberId(Id())
                  ->memberAssigned->displayName,
              "Anna");
    EXPECT_EQ(Assign(other), Error::CLAN_WAR_MEMBER_HAD_ASSIGNED);
    const auto move = [&](std::pair<int, int> from, std::pair<int, int> to) {
        return ann->ErrorOf(ClanWarSwitchAssignBaseRequest{.tower = from.first,
                                                           .defenseBase = from.second,
                                                           .towerTarget = to.first,
                                                           .defenseBaseTarget = to.second});
    };
    EXPECT_EQ(move(free, held), Error::CLAN_MEMBER_PERMISSION_DENIED);
    EXPECT_EQ(move(free, other), 0);
    EXPECT_EQ(War().GetOwnTowerDefenseIdByMemberId(Id()), other);
    EXPECT_EQ(ann->ErrorOf(ClanWarBattleBeginRequest{.tower = held.first, .defenseBase = held.second}),
              Error::CLAN_WAR_PHASE_INVALID);

    EXPECT_EQ(ann->ErrorOf(ClanWarSendChatRequest{}), Error::WRONG_REQUEST);
    EXPECT_EQ(ann->ErrorOf(ClanWarSendChatRequest{.textMessage = "Attack!"}), 0);
    const auto lines = ann->Ask(ClanWarGetDataRequest{}).chatHistory->messageHistory;
    ASSERT_FALSE(lines.empty());
    EXPECT_EQ(lines[0]->chatMsg->textMessage, "Attack!");

    // Her heroes grow. Everybody sees it, but the enemy fights them as they were at midnight.
    TestClient mate(*this, "mate");
    ASSERT_EQ(mate.Connect(), 0);
    mate.Change([](StoredPlayer& player) { player.statistics["level"] = 50; });
    ASSERT_EQ(mate.ErrorOf(JoinClanRequest{.clanId = clan->Id()}), 0);
    const auto growTo = [&](int level) {
        ann->Change([&](StoredPlayer& player) {
            for (auto& [id, item] : player.items)
                if (item.ItemClass == "Hero") item.SetInt("lv", level);
        });
    };
    const auto levelOnBase = [&] {
        return mate.Ask(ClanWarGetDataRequest{})
            .playerData->GetOwnTowerDefenseBaseByMemberId(Id())
            ->listHeroes.at(0)
            ->level;
    };
    growTo(9);
    EXPECT_EQ(levelOnBase(), 9);
    growTo(10);
    LetPass(1);
    growTo(11);
    EXPECT_EQ(levelOnBase(), 10);
    EXPECT_EQ(Assign(other), Error::CLAN_WAR_PHASE_INVALID);
    StoredClan& enemy = *backend->Game().AllClans().Find(data.opponentData->id);
    const auto target = Find(*enemy.clan.clanWar, true);
    auto& base = *enemy.clan.clanWar->GetOwnTowerDefenseBase(target.first, target.second);
    base.conquestPoint = 150;
    base.status = ClanTowerStatus::ALIVE;
    const ClanWarBattleBeginRequest begin{.tower = target.first, .defenseBase = target.second};
    EXPECT_EQ(ann->ErrorOf(begin), Error::CLAN_WAR_FORMATION_EMPTY);
    EXPECT_EQ(ann->ErrorOf(SetupFormationRequest{.gameMode = GameMode::CLAN_WAR, .heroes = Team(*ann)}), 0);
    ann->AskInVain(begin, [&] { ann->connection.Stop(); });
    EXPECT_EQ(ann->Connect(), 0);
    EXPECT_EQ(ann->ErrorOf(begin), 0) << "the former one was never seen";
    const int points = War().conquestPoint;
    const ClanWarBattleCompletedRequest won{
        .tower = target.first, .defenseBase = target.second, .result = BattleResult::WIN};
    const auto answer = ann->Ask(won);
    EXPECT_EQ(answer.rewardConquestPoint, 100);
    EXPECT_EQ(answer.defBaseConquestPoint, 50);
    EXPECT_GT(answer.rewardPrestigePoint, 0);
    EXPECT_EQ(ann->Ask(won).rewardConquestPoint, 100) << "the same answer";
    EXPECT_EQ(War().conquestPoint, points + 100) << "it counts once";
    EXPECT_EQ(ann->ErrorOf(begin), Error::CLAN_WAR_DEFENSE_BASE_HAD_FIGHTED);
    EXPECT_EQ(Own().warTicker, ClanWars::kTickets - 1);

    // After a defeat all heroes who were sent are dead.
    const auto next = Find(*enemy.clan.clanWar, true, 1);
    enemy.clan.clanWar->GetOwnTowerDefenseBase(next.first, next.second)->status = ClanTowerStatus::ALIVE;
    EXPECT_EQ(ann->ErrorOf(ClanWarBattleBeginRequest{.tower = next.first, .defenseBase = next.second}), 0);
    EXPECT_EQ(ann->ErrorOf(ClanWarBattleCompletedRequest{
                  .tower = next.first, .defenseBase = next.second, .result = BattleResult::LOSE}),
              0);
    const auto beginAgainst = [&](int number) {
        const auto place = Find(*enemy.clan.clanWar, true, number);
        enemy.clan.clanWar->GetOwnTowerDefenseBase(place.first, place.second)->status =
            ClanTowerStatus::ALIVE;
        ann->ErrorOf(SetupFormationRequest{.gameMode = GameMode::CLAN_WAR, .heroes = Team(*ann)});
        return ann->ErrorOf(ClanWarBattleBeginRequest{.tower = place.first, .defenseBase = place.second});
    };
    EXPECT_EQ(beginAgainst(2), Error::CLAN_WAR_FORMATION_EMPTY);

    // So are those of an attack that never ended, because the player has closed the game.
    ann->Change(
        [](StoredPlayer& player) { player.Edit<PlayerClanWar>([](auto& war) { war.listHeroes = kEmpty; }); });
    EXPECT_EQ(beginAgainst(2), 0);
    EXPECT_EQ(beginAgainst(3), Error::CLAN_WAR_FORMATION_EMPTY);
    const auto attacks = ann->Ask(ClanWarGetLogMemberStatusRequest{}).data;
    const auto mine = std::ranges::find_if(
        attacks, [&](const auto& status) { return status->memberAssigned->playFabId == Id(); });
    ASSERT_NE(mine, attacks.end());
    EXPECT_EQ((*mine)->numWinAtk, 1);
    EXPECT_EQ((*mine)->numLoseAtk, 1);

    // The result comes on Thursday, and only once.
    LetPass(2);
    const auto result = War().warResult;
    ASSERT_TRUE(result);
    EXPECT_EQ(result->playerData->conquestPoint, War().lastConquestPointOnBattle);
    EXPECT_GE(War().lastConquestPointOnBattle, points + 100);
    EXPECT_EQ(ann->ErrorOf(ClanWarUpdateWarResultRequest{}), 0);
    EXPECT_GT(Own().warResult->dtUpdate, result->dtUpdate);
    EXPECT_EQ(Own().warTicker, ClanWars::kTickets);
    EXPECT_TRUE(std::ranges::all_of(Own().listHeroes,
                                    [](const auto& hero) { return hero->status == HeroStatus::ALIVE; }));
    EXPECT_NE(ann->Ask(ClanWarGetDataRequest{}).opponentData->id, data.opponentData->id);

    EXPECT_TRUE(War().IsMemberAssigned(Id()));
    EXPECT_EQ(ann->ErrorOf(LeaveClanRequest{}), 0);
    EXPECT_FALSE(War().IsMemberAssigned(Id())) << "he takes his team along";
    EXPECT_EQ(ann->ErrorOf(ClanWarGetDataRequest{}), Error::CLAN_NOT_JOINED);
}

TEST_F(ClanWarTest, AnAttackThatEndsAfterMidnightOnlyPaysThePlayer) {
    EXPECT_EQ(Assign(Find(War(), false)), 0);
    LetPass(1);
    const ClanWar& enemy = *ClanWars(backend->Game()).EnemyOf(*clan, UtcTime::Now())->clan.clanWar;
    const auto [tower, base] = Find(enemy, true);
    EXPECT_EQ(ann->ErrorOf(SetupFormationRequest{.gameMode = GameMode::CLAN_WAR, .heroes = Team(*ann)}), 0);
    ASSERT_EQ(ann->ErrorOf(ClanWarBattleBeginRequest{.tower = tower, .defenseBase = base}), 0);
    LetPass(1, 13);
    const int points = War().totalConquestPoint, prestige = Own().prestigePoint;
    const auto answer = ann->Ask(
        ClanWarBattleCompletedRequest{.tower = tower, .defenseBase = base, .result = BattleResult::WIN});
    EXPECT_GT(answer.rewardPrestigePoint, 0);
    EXPECT_EQ(Own().prestigePoint, prestige + answer.rewardPrestigePoint);
    EXPECT_EQ(answer.rewardConquestPoint, 0);
    EXPECT_EQ(War().totalConquestPoint, points);
}

TEST_F(ClanWarTest, AClockThatWasAheadKeepsNobodyFromFighting) {
    LetPass(35);
    EXPECT_EQ(ann->ErrorOf(HelloRequest{}), 0);
    ann->Change([](StoredPlayer& player) {
        player.Edit<PlayerClanWar>([](auto& war) {
            war.warTicker = 0;
            war.warResult->dtUpdate = UtcTime::Now();
        });
    });
    LetPass(0);
    EXPECT_EQ(ann->ErrorOf(HelloRequest{}), 0);
    EXPECT_EQ(Own().warTicker, ClanWars::kTickets);
    EXPECT_LE(Own().warResult->dtUpdate, tuesday) << "or he hears of no result until then";
}

TEST_F(ClanWarTest, GoesOnWhileNobodyPlays) {
    const int before = War().totalConquestPoint;
    LetPass(5, 11);  // Sunday evening
    EXPECT_EQ(clan->war.results.Count(), 2);
    EXPECT_GT(War().seasonPoint, 0);
    EXPECT_EQ(War().totalConquestPoint, before + War().seasonPoint);
    const auto log = ann->Ask(ClanWarGetWarLogRequest{}).data;
    ASSERT_GT(log.Count(), 10);
    EXPECT_EQ(log[0]->battleLog->playerStatistics.empty(), false);
    const auto ids = War().opponentClanIds;
    EXPECT_EQ(ids.Count(), 3);
    EXPECT_FALSE(ids.Contains("")) << "computer players alone sit out";

    // The season ends with its fourth week.
    const int season = ClanWars::SeasonAt(UtcTime::Now());
    LetPass(40);
    const auto fame = ann->Ask(ClanWarGetHallOfFameRequest{}).data;
    ASSERT_TRUE(fame.Contains(season));
    EXPECT_GT(fame.Get(season).at(0)->conquestPoint, 0);
    EXPECT_GE(fame.Get(season).at(0)->conquestPoint, fame.Get(season).at(1)->conquestPoint);
    EXPECT_EQ(ann->Ask(ClanWarGetLeaderboardRequest{}).data.Count(), 3);
}

TEST_F(ClanWarTest, AFullDiskLetsAFightEndLaterButOnce) {
    EXPECT_EQ(Assign(Find(War(), false)), 0);
    LetPass(1);
    const auto mails = [&] {
        return std::ranges::count(backend->Game().Players().Find(Id())->Section<UndefinedMails>().Mails,
                                  "UI_MAIL_CLAN_WAR", [](const auto& mail) { return mail->Name; });
    };
    const int points = War().totalConquestPoint;
    FillDisk();
    LetPass(2);
    EXPECT_EQ(War().totalConquestPoint, points);
    EXPECT_EQ(mails(), 0);
    EmptyDisk();
    LetPass(2, 1);
    const int earned = War().totalConquestPoint;
    EXPECT_GT(earned, points);
    LetPass(2, 2);
    EXPECT_EQ(War().totalConquestPoint, earned);
    EXPECT_EQ(mails(), 1);
}

TEST_F(ClanWarTest, TheClansChatSaysWhenAFightWas) {
    LetPass(1);
    ClanWars wars(backend->Game());
    ClanWar& enemy = *wars.EnemyOf(*clan, UtcTime::Now())->clan.clanWar;
    const auto [tower, base] = Find(enemy, true);
    const auto log = std::make_shared<PFBattleLogInfo>();
    log->time = UtcTime::CurrentSeconds() - UtcTime::SECOND_IN_HOUR;
    wars.Attack(*clan, *backend->Game().Players().Find(Id()), tower,
                *enemy.GetOwnTowerDefenseBase(tower, base), log);
    const auto& lines = clan->history.messageHistory;
    const auto kind = [](const auto& line) { return line->sysMsg; };
    const auto fight = std::ranges::find(lines, EClanSystemMessage::PLAYER_ATTACK_CLAN_WAR, kind);
    ASSERT_NE(fight, lines.end());
    EXPECT_EQ((*fight)->createAt, log->time);
    EXPECT_TRUE(std::ranges::is_sorted(lines, {}, [](const auto& line) { return line->createAt; }));
}

TEST_F(ClanWarTest, NoClanSitsOutTwiceInARow) {
    const StoredClan* before = nullptr;
    for (const int days : {0, 2, 4, 7, 9, 11, 14}) {
        LetPass(days);
        const StoredClan* idle = nullptr;
        for (const StoredClan* one : backend->Game().AllClans().On(1))
            if (!ClanWars(backend->Game()).EnemyOf(*one, UtcTime::Now())) idle = one;
        EXPECT_NE(idle, clan) << "Ann always has an enemy";
        EXPECT_NE(idle, before) << "on day " << days;
        before = idle;
    }
}

/// Of three clans the one without real players sits out.
TEST_F(ClanWarTest, PlayersMeetAndHearOfEachOthersAttacks) {
    TestClient bob(*this, "bob");
    List<EClanSystemMessage> news = kEmpty;
    bob.router.Subscribe<ClanCommonMessageServer>([&](ClanCommonMessageServer& message, NetPlayer&) {
        for (const auto& one : message.contents) news.push_back(one->sysMsg);
    });
    ASSERT_EQ(bob.Connect(), 0);
    Clans& clans = backend->Game().AllClans();
    StoredClan& other = *clans.On(1).at(2);
    clans.Accept(other, *backend->Game().Players().Find(bob.id));
    for (const int days : {2, 4, 7}) {
        LetPass(days);
        EXPECT_EQ(ClanWars(backend->Game()).EnemyOf(*clan, UtcTime::Now()), &other);
    }

    EXPECT_EQ(Assign(Find(War(), false)), 0);
    const auto place = Find(*other.clan.clanWar, false);
    EXPECT_EQ(bob.ErrorOf(ClanWarAssignDefenseBaseRequest{
                  .tower = place.first, .defenseBase = place.second, .listHeroes = Heroes(bob)}),
              0);
    LetPass(8);
    other.clan.clanWar->GetOwnTowerDefenseBase(place.first, place.second)->status = ClanTowerStatus::ALIVE;
    EXPECT_EQ(ann->ErrorOf(SetupFormationRequest{.gameMode = GameMode::CLAN_WAR, .heroes = Team(*ann)}), 0);
    EXPECT_EQ(ann->ErrorOf(ClanWarBattleBeginRequest{.tower = place.first, .defenseBase = place.second}), 0);
    news.clear();
    EXPECT_EQ(ann->ErrorOf(ClanWarBattleCompletedRequest{
                  .tower = place.first, .defenseBase = place.second, .result = BattleResult::LOSE}),
              0);
    EXPECT_TRUE(bob.Until([&] { return news.Contains(EClanSystemMessage::PLAYER_DEFEND_CLAN_WAR); }));
    const auto log = bob.Ask(ClanWarGetWarLogRequest{.towerId = place.first}).data;
    ASSERT_FALSE(log.empty());
    EXPECT_FALSE(log[0]->isPlayerAttack);
    EXPECT_EQ(log[0]->playerAtk->playFabId, Id());
}

}  // namespace
}  // namespace talvenor::backend
