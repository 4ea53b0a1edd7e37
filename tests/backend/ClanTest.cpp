#include <sys/resource.h>

#include "Clans.h"
#include "ComputerPlayers.h"
#include "Receipts.h"
#include "Schedule.h"
#include "TestClient.h"
#include "engine/time/Clock.h"
#include "foundation/UtcTime.h"
#include "model/battle/BattleStatisticsHeroData.h"
#include "model/battle/BossBattleLog.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigGemShop.h"
#include "model/data/SyncEntityName.h"
#include "model/events/GameEventType.h"
#include "model/events/LoginRewards.h"
#include "model/net/messages/AccountMessages.h"
#include "model/net/messages/ClanMessages.h"
#include "model/net/messages/FriendMessages.h"
#include "model/net/messages/OfferMessages.h"
#include "model/social/ClanActivity.h"

namespace talvenor::backend {
namespace {

using enum EClanSystemMessage;

struct ClanTest : BackendTest {
    struct Person : TestClient {
        std::vector<EClanSystemMessage> news;

        Person(ClanTest& test, const std::string& device) : TestClient(test, device) {
            router.Subscribe<ClanCommonMessageServer>([this](ClanCommonMessageServer& message, NetPlayer&) {
                for (const auto& one : message.contents) news.push_back(one->sysMsg);
            });
            EXPECT_EQ(Connect(), 0);
            Change([](StoredPlayer& player) {
                player.statistics["level"] = 50;
                player.currencies["GE"] = 5000;
            });
        }
        Text ClanId() {
            const StoredPlayer& kept = *test.backend->Game().Players().Find(id);
            return kept.Section<ClanPersistenceInfo>().id;
        }
        int Members() { return Ask(ClanGetMembersRequest{.clanId = ClanId()}).members.Count(); }
        bool Hears(EClanSystemMessage kind) {
            return Until([&] { return std::ranges::count(news, kind) > 0; });
        }
    };
    Person ann{*this, "ann"}, bob{*this, "bob"};

    Text FoundClan(ClanVerificationType type) {
        return ann
            .Ask(ClanCreateRequest{.clanName = "The Owls",
                                   .clanNotice = "Hello",
                                   .levelRequired = 10,
                                   .clanVerification = type,
                                   .lang = "en"})
            .clanId;
    }
};

TEST_F(ClanTest, BothSidesSeeTheSameFromTheApplicationToTheKick) {
    const Text clan = FoundClan(ClanVerificationType::INVITE_ONLY);
    ASSERT_FALSE(clan.empty());
    EXPECT_EQ(ann.known.Currency.Get("GE"), 5000 - 800);
    EXPECT_TRUE(bob.Ask(JoinClanRequest{.clanId = clan}).sentApplication);
    EXPECT_EQ(bob.ErrorOf(JoinClanRequest{.clanId = clan}), Error::CLAN_SENT_APPLICANT);
    EXPECT_EQ(bob.ErrorOf(ChangeNameRequest{.newNickName = "Bobby"}), 0);
    const auto applications = ann.Ask(ClanGetInfoRequest{.clanId = clan}).applications;
    ASSERT_EQ(applications.Count(), 1);
    EXPECT_EQ(applications[0]->displayName, "Bobby");

    EXPECT_EQ(ann.ErrorOf(ClanApplicationRequest{.playFabId = bob.id, .action = ClanApplicationAct::ACCEPT}),
              0);
    EXPECT_EQ(bob.ClanId(), clan);
    EXPECT_TRUE(bob.Hears(PLAYER_JOIN_CLAN));
    EXPECT_EQ(ann.Members(), 2);
    EXPECT_EQ(bob.Members(), 2);
    EXPECT_EQ(ann.ErrorOf(ClanChangeSettingRequest{.clanName = "Ravens"}), 0);
    EXPECT_EQ(ann.Ask(FriendGetPlayerRequest{.playerId = bob.id, .server = 1}).Receipt->customData, "Ravens");
    EXPECT_EQ(ann.ErrorOf(ChangeNameRequest{.newNickName = "Anna"}), 0);
    EXPECT_EQ(bob.Ask(ClanGetMembersRequest{.clanId = clan}).members[0]->displayName, "Anna");

    EXPECT_EQ(bob.ErrorOf(ClanChatRequest{.textMessage = "Hi!"}), 0);
    EXPECT_TRUE(ann.Hears(PLAYER_CHAT));
    EXPECT_EQ(bob.ErrorOf(ClanKickMemberRequest{.playerId = ann.id}), Error::CLAN_MEMBER_PERMISSION_DENIED);
    EXPECT_EQ(ann.ErrorOf(LeaveClanRequest{}), Error::CLAN_MASTER_LEAVE_INVALID);
    EXPECT_EQ(ann.ErrorOf(ClanChangeRoleRequest{.playFabId = bob.id, .newRole = ClanRoleType::ELDER}), 0);
    EXPECT_TRUE(bob.Hears(PLAYER_PROMOTED_TO_ELDER));

    EXPECT_EQ(ann.ErrorOf(ClanKickMemberRequest{.playerId = bob.id}), 0);
    EXPECT_TRUE(bob.Hears(PLAYER_BE_KICKED));
    EXPECT_TRUE(bob.ClanId().empty());
    EXPECT_EQ(ann.Members(), 1);
    EXPECT_EQ(bob.ErrorOf(JoinClanRequest{.clanId = clan}), Error::CLAN_JOIN_TIME_PENALTY);
    EXPECT_EQ(ann.ErrorOf(LeaveClanRequest{}), 0);
    EXPECT_EQ(bob.ErrorOf(ClanGetInfoRequest{.clanId = clan}), Error::CLAN_NOT_EXISTED);
}

TEST_F(ClanTest, AHandedOverClanHasOneMasterAlsoAfterARestart) {
    const Text clan = FoundClan(ClanVerificationType::OPEN);
    EXPECT_FALSE(bob.Ask(JoinClanRequest{.clanId = clan}).sentApplication);
    EXPECT_EQ(ann.ErrorOf(ClanChangeRoleRequest{.playFabId = bob.id, .newRole = ClanRoleType::MASTER}), 0);
    Clans kept(backend->Game());
    ASSERT_TRUE(kept.Find(clan));
    EXPECT_EQ(kept.Find(clan)->clan.FindMemberById(bob.id)->role, ClanRoleType::MASTER);
    EXPECT_EQ(kept.Find(clan)->clan.FindMemberById(ann.id)->role, ClanRoleType::MEMBER);
}

TEST_F(ClanTest, OnlyWhoIsBackAfterALongAbsenceChangesClansAtOnce) {
    const Text clan = FoundClan(ClanVerificationType::OPEN);
    bob.Ask(JoinClanRequest{.clanId = clan});
    EXPECT_EQ(bob.ErrorOf(LeaveClanRequest{}), 0);
    const JoinClanRequest atOnce{.clanId = clan, .ignorePenalty = true};
    EXPECT_EQ(bob.ErrorOf(atOnce), Error::CLAN_JOIN_TIME_PENALTY);
    bob.Change([](StoredPlayer& player) {
        player.SetSection(ComebackLoginReward{.EventConcludeAt = UtcTime::Now().AddDays(1)});
    });
    EXPECT_EQ(bob.ErrorOf(atOnce), 0);
}

TEST_F(ClanTest, ACheckInIsPaidByTheClanInWhichItWas) {
    MakeComputerPlayers();
    const Text larger = backend->Game().AllClans().On(1).at(0)->Id();
    bob.Ask(JoinClanRequest{.clanId = FoundClan(ClanVerificationType::OPEN)});
    for (Person* person : {&ann, &bob}) EXPECT_EQ(person->ErrorOf(ClanCheckInRequest{}), 0);
    EXPECT_EQ(bob.ErrorOf(LeaveClanRequest{}), 0);
    Clock::SetUtcNow(UtcTime::Now().AddSeconds(ClanActivity::kRest));
    bob.Ask(JoinClanRequest{.clanId = larger});
    EXPECT_EQ(bob.ClanId(), larger);
    Clock::SetUtcNow(UtcTime::Tomorrow());
    const auto goldOf = [](Person& person) {
        EXPECT_EQ(person.ErrorOf(HelloRequest{}), 0);
        const auto& rewards = person.known.ServerRewards;
        return rewards.empty() ? 0 : rewards.back()->GetPrimitiveInt("GO");
    };
    EXPECT_GT(goldOf(ann), 0);
    EXPECT_EQ(goldOf(bob), goldOf(ann));
}

TEST_F(ClanTest, AMembersDamagedRecordHarmsNobodyElse) {
    const Text clan = FoundClan(ClanVerificationType::OPEN);
    ann.Change([](StoredPlayer& player) { player.sections[SyncEntityName::CLAN_INFO] = "{damaged"; });
    Restart();
    backend->Update();
    EXPECT_TRUE(backend->Game().AllClans().Find(clan));
    EXPECT_EQ(backend->Game().AllClans().On(1).size(), 1u);
    const Person again(*this, "ann");
    backend->Game().AllClans().Update();
    EXPECT_EQ(ann.ClanId(), clan) << "her clan still knows her";
    EXPECT_TRUE(backend->Game().AllClans().Find(clan));
}

TEST_F(ClanTest, AClanOrNameThatTheDiskDoesNotTakeIsNowhere) {
    FillDisk();
    EXPECT_TRUE(FoundClan(ClanVerificationType::OPEN).empty());
    EXPECT_TRUE(ann.Ask(ClanSearchRequest{.lang = "en"}).clans.empty());
    EmptyDisk();
    const Text clan = FoundClan(ClanVerificationType::OPEN);
    EXPECT_EQ(bob.ErrorOf(JoinClanRequest{.clanId = clan}), 0);
    FillDisk();
    EXPECT_NE(ann.ErrorOf(ClanChangeSettingRequest{.clanName = "Ravens"}), 0);
    EmptyDisk();
    EXPECT_EQ(ann.Ask(ClanGetInfoRequest{.clanId = clan}).sharedInfo->name, "TheOwls");
}

TEST_F(ClanTest, AMissingClanIsRemovedFromItsMember) {
    bob.Change([](StoredPlayer& player) { player.SetSection(ClanPersistenceInfo{.id = "gone"}); });
    EXPECT_EQ(bob.ErrorOf(ClanGetInfoRequest{.clanId = "gone"}), Error::CLAN_PLAYER_REQUEST_HAD_LEFT);
    EXPECT_EQ(bob.ClanId(), "") << "so that the next login asks for no clan";
}

TEST_F(ClanTest, AKickLeavesTheClanOfAPlayerFromABackupAlone) {
    EXPECT_EQ(bob.ErrorOf(JoinClanRequest{.clanId = FoundClan(ClanVerificationType::OPEN)}), 0);
    bob.Change([](StoredPlayer& player) { player.SetSection(ClanPersistenceInfo{.id = "another"}); });
    EXPECT_EQ(ann.ErrorOf(ClanKickMemberRequest{.playerId = bob.id}), 0);
    EXPECT_EQ(ann.Members(), 1);
    EXPECT_EQ(bob.ClanId(), "another");
}

TEST_F(ClanTest, APlayerOrClanFromABackupPutsNobodyIntoTwoClans) {
    const Text owls = FoundClan(ClanVerificationType::OPEN);
    EXPECT_EQ(bob.ErrorOf(JoinClanRequest{.clanId = owls}), 0);
    const std::string formerBob = Data().Read("players", bob.id).value(),
                      formerOwls = Data().Read("clans", owls).value();
    EXPECT_EQ(bob.ErrorOf(LeaveClanRequest{}), 0);
    const Text ravens = bob.Ask(ClanCreateRequest{.clanName = "Ravens", .lang = "en"}).clanId;
    for (const auto& [table, id, record] :
         {std::tuple{"players", bob.id, formerBob}, {"clans", std::string(owls), formerOwls}}) {
        backend.reset();
        Database(folder + "/records.db").Write(table, id, record);
        Restart();
        Clans& clans = backend->Game().AllClans();
        EXPECT_EQ(bob.ClanId(), ravens) << table;
        EXPECT_EQ(clans.Find(ravens)->clan.members.Count(), 1);
        EXPECT_EQ(clans.Find(owls)->clan.members.Count(), 1) << "only ann";
    }
}

TEST_F(ClanTest, AClanThatCanNotBeFoundedIsNowhereEvenIfNoFileCanBeOpened) {
    Clans& clans = backend->Game().AllClans();
    rlimit files;
    getrlimit(RLIMIT_NOFILE, &files);
    const rlimit none{0, files.rlim_max};
    EXPECT_ANY_THROW(Data().Transact([&] {
        clans.Found({.name = "Owls"}, 1);
        setrlimit(RLIMIT_NOFILE, &none);
        throw std::runtime_error("");
    }));
    setrlimit(RLIMIT_NOFILE, &files);
    EXPECT_TRUE(clans.On(1).empty());
}

TEST_F(ClanTest, AnInvalidClanNameIsRefusedForFree) {
    const auto errorOf = [&](const char* name, const char* notice = "") {
        return ann.ErrorOf(ClanCreateRequest{.clanName = name, .clanNotice = notice, .lang = "en"});
    };
    EXPECT_EQ(errorOf("a b"), Error::CLAN_NAME_INVALID);
    EXPECT_EQ(errorOf("Thirteen signs"), Error::CLAN_NAME_INVALID);
    EXPECT_EQ(errorOf("Owls", std::string(101, 'x').c_str()), Error::CLAN_NOTICE_EXCEED_MAX_LENGTH);
    EXPECT_EQ(ann.known.Currency.Get("GE"), 5000);
    EXPECT_EQ(errorOf("Owls"), 0);
    EXPECT_EQ(bob.ErrorOf(ClanCreateRequest{.clanName = "o w l S", .lang = "en"}), Error::CLAN_NAME_EXISTED);
    EXPECT_EQ(bob.known.Currency.Get("GE"), 5000);
}

TEST_F(ClanTest, ABossIsFoughtSoOftenADayAndTheQueenOnlyWhenCalled) {
    using enum ClanBossType;
    const Text id = FoundClan(ClanVerificationType::OPEN);
    const auto begin = [&](ClanBossType boss) {
        return ann.ErrorOf(ClanBossFightBeginRequest{.bossType = boss});
    };
    const auto fight = [&](ClanBossType boss) {
        EXPECT_EQ(begin(boss), 0);
        const auto told = std::make_shared<ClanBattleLog>();
        told->displayName = "Somebody else";
        told->totalDealDamage = 9'000'000;
        EXPECT_EQ(ann.ErrorOf(ClanBossFightCompletedRequest{.damage = 5000, .log = told}), 0);
        const auto kept = ann.Ask(ClanGetBattleLogRequest{}).battleLogs;
        EXPECT_EQ(kept.at(0)->playfabId, ann.id);
        EXPECT_EQ(kept.at(0)->displayName, "");
        EXPECT_EQ(kept.at(0)->totalDealDamage, 5000);
        EXPECT_NE(ann.ErrorOf(ClanBossFightCompletedRequest{.damage = 6000}), 0) << "it counts once";
    };
    fight(KING_OF_LIGHT);
    fight(KING_OF_LIGHT);
    EXPECT_EQ(begin(KING_OF_LIGHT), Error::CLAN_BOSS_DAILY_LIMITED);
    EXPECT_EQ(begin(QUEEN_OF_DARKNESS), Error::CLAN_BOSS_END_QOD_SESSION);

    const ClanStartHuntingRequest call{.bossType = QUEEN_OF_DARKNESS};
    EXPECT_EQ(ann.ErrorOf(call), Error::CLAN_POINT_HUNTING_NOT_ENOUGH);
    SharedClanInfo& clan = backend->Game().AllClans().Find(id)->Info();
    clan.pointHunting = 9500;
    EXPECT_EQ(ann.ErrorOf(call), 0);
    EXPECT_EQ(clan.pointHunting, 500);
    EXPECT_EQ(ann.ErrorOf(call), Error::CLAN_START_HUNTING_TIME_INVALID);
    fight(QUEEN_OF_DARKNESS);
    ann.Change([](StoredPlayer& player) { player.displayName = "Ann"; });
    EXPECT_EQ(ann.Ask(ClanGetBattleLogRequest{}).battleLogs.at(0)->displayName, "Ann") << "her new name";
}

TEST_F(ClanTest, AQuickFightCountsLikeTheBestOne) {
    using enum ClanBossType;
    const Text id = FoundClan(ClanVerificationType::OPEN);
    ann.Change([](StoredPlayer& player) {
        player.statistics["vipLevel"] = ClanActivity::kVipForQuickBattle;
        player.statistics["Clan_HighestDamageKOL"] = 7000;
    });
    const int gems = ann.known.Currency.Get("GE");
    EXPECT_EQ(ann.ErrorOf(ClanBossFightBeginRequest{.bossType = KING_OF_LIGHT, .useQuickBattle = true}), 0);
    EXPECT_GT(ann.known.Currency.Get("GE"), gems) << "its page shows them";
    const StoredClan& clan = *backend->Game().AllClans().Find(id);
    EXPECT_EQ(clan.clan.FindMemberById(ann.id)->highestDamageKoL, 7000);
    EXPECT_EQ(backend->Game().Players().Find(ann.id)->Section<ClanActivity>().highestDamageKOL, 7000);
}

TEST_F(ClanTest, TheBestOfADayIsRewardedOnceAlsoAfterARestart) {
    Clock::SetUtcNow(DateTime::Of(2030, 5, 9, 12));  // a Thursday: no war begins
    const Text id = FoundClan(ClanVerificationType::CLOSED);
    Clans& clans = backend->Game().AllClans();
    StoredClan& clan = *clans.Find(id);
    clans.Change(clan, [&] { clan.clan.FindMemberById(ann.id)->highestDamageKoL = 1'000'000; });
    const auto gold = [&] {
        backend->Update();
        return backend->Game().Players().Find(ann.id)->currencies.Get("GO");
    };
    const int before = gold();
    Clock::SetUtcNow(UtcTime::Tomorrow());
    const int after = gold();
    EXPECT_GT(after, before);
    Restart();
    EXPECT_EQ(gold(), after);
}

TEST_F(ClanTest, AGiftIsForOthersAndOnlyOnceForEach) {
    const Text id = FoundClan(ClanVerificationType::OPEN);
    bob.Ask(JoinClanRequest{.clanId = id});
    StoredClan& clan = *backend->Game().AllClans().Find(id);
    const auto buyer = std::make_shared<ClanPlayer>(*clan.clan.FindMemberById(ann.id));
    clan.Info().giftCandidates = {std::make_shared<ClanGift>(
        ClanGift{.id = 5, .packId = 1, .timeExpired = UtcTime::Tomorrow(), .playerBought = buyer})};
    const int gems = bob.known.Currency.Get("GE");
    const auto answer = bob.Ask(ClaimClanGiftRequest{.giftId = 5});
    EXPECT_EQ(answer.numClaimed, 1);
    EXPECT_GT(bob.known.Currency.Get("GE"), gems);
    EXPECT_EQ(bob.ErrorOf(ClaimClanGiftRequest{.giftId = 5}), Error::CLAN_GIFT_MAX_CLAIMED);
    EXPECT_EQ(ann.ErrorOf(ClaimClanGiftRequest{.giftId = 5}), Error::CLAN_GIFT_NOT_EXIST);
}

/// Plays on a day when the event for gifts runs.
TEST_F(ClanTest, APurchaseGivesTheOtherMembersAGift) {
    const auto isOn = [] {
        Schedule::Keep();
        return ConfigEvent::IsEventActive(GameEventType::Clan_Gift);
    };
    for (int i = 0; i < 30 && !isOn(); ++i) Clock::SetUtcNow(UtcTime::Now().AddDays(1));
    ASSERT_TRUE(isOn());
    const Text id = FoundClan(ClanVerificationType::OPEN);
    bob.Ask(JoinClanRequest{.clanId = id});
    const Text pack = GameConfigManager::ConfigGemShop->Records()[0]->productId;
    for (int i = 0; i < 2; ++i) {
        ann.Change([&](StoredPlayer& player) { AddReceipt(player, pack); });
        EXPECT_EQ(ann.ErrorOf(ClaimGemShopRequest{.productId = pack}), 0);
    }
    const auto& gifts = backend->Game().AllClans().Find(id)->Info().giftCandidates;
    ASSERT_EQ(gifts.Count(), 2);
    for (const auto& gift : List(gifts)) {
        EXPECT_EQ(ann.ErrorOf(ClaimClanGiftRequest{.giftId = gift->id}), Error::CLAN_GIFT_NOT_EXIST);
        EXPECT_EQ(bob.ErrorOf(ClaimClanGiftRequest{.giftId = gift->id}), 0);
    }
}

TEST_F(ClanTest, ApplicationsEndWhenTheApplicantFoundsAClan) {
    const Text clan = FoundClan(ClanVerificationType::INVITE_ONLY);
    EXPECT_TRUE(bob.Ask(JoinClanRequest{.clanId = clan}).sentApplication);
    EXPECT_EQ(bob.ErrorOf(ClanCreateRequest{.clanName = "Ravens", .levelRequired = 10, .lang = "en"}), 0);
    Clans kept(backend->Game());
    ASSERT_TRUE(kept.Find(clan));
    EXPECT_TRUE(kept.Find(clan)->clan.applications.empty());
}

TEST_F(ClanTest, ComputerPlayersTakeIn) {
    ComputerPlayers others(backend->Game());
    do others.Update();
    while (others.IsBusy());
    const auto found = ann.Ask(ClanSearchRequest{.keySearch = "", .lang = "de"});
    EXPECT_EQ(found.clanCountMembers, (List<int>{14, 12})) << "the third is closed";
    EXPECT_EQ(ann.Ask(ClanSearchRequest{.keySearch = "Red Foxes"}).clans.Count(), 1) << "but has a name";
    ASSERT_EQ(found.clans.Count(), 2);
    ann.Ask(JoinClanRequest{.clanId = found.clans[0]->id});
    EXPECT_EQ(ann.Members(), 15);
    const int coins = ann.known.Currency.Get("GP");
    EXPECT_EQ(ann.ErrorOf(ClanCheckInRequest{}), 0);
    EXPECT_GT(ann.known.Currency.Get("GP"), coins);
    EXPECT_EQ(ann.ErrorOf(ClanCheckInRequest{}), Error::CLAN_CHECKED_IN_ALREADY);

    EXPECT_TRUE(bob.Ask(JoinClanRequest{.clanId = found.clans[1]->id}).sentApplication);
    Clock::SetUtcNow(UtcTime::Now().AddSeconds(90));
    EXPECT_TRUE(bob.Until([&] { return bob.ClanId() == found.clans[1]->id; })) << "they think for a minute";
}

TEST_F(ClanTest, ComputerPlayersKeepToAClansRequiredLevel) {
    ComputerPlayers others(backend->Game());
    do others.Update();
    while (others.IsBusy());
    const Text id =
        ann.Ask(ClanCreateRequest{.clanName = "The Owls", .levelRequired = 11, .lang = "en"}).clanId;
    const auto countAfterMinutes = [&] {
        for (int minute = 0; minute < 3; ++minute) {
            Clock::SetUtcNow(Clock::UtcNow().AddSeconds(61));
            backend->Update();
        }
        return backend->Game().AllClans().Find(id)->clan.members.Count();
    };
    EXPECT_EQ(countAfterMinutes(), 1) << "they are all too weak";
    EXPECT_EQ(backend->Game().AllClans().On(1)[0]->Id(), id) << "where it stands after each start";
    backend->Game().AllClans().Find(id)->Info().levelRequired = SharedClanInfo::kLowestRequirement;
    EXPECT_GT(countAfterMinutes(), 1) << "a leader can't ask for less";
    EXPECT_TRUE(backend->Game().AllClans().Find(id)->clan.applications.empty()) << "it is open to all";
}

TEST_F(ClanTest, ComputerPlayersFightBothBosses) {
    MakeComputerPlayers();
    const auto clan = ann.Ask(ClanSearchRequest{.keySearch = "", .lang = "en"}).clans[0];
    ann.Ask(JoinClanRequest{.clanId = clan->id});
    Clock::SetUtcNow(UtcTime::Tomorrow().AddSeconds(-600));
    backend->Update();
    backend->Game().AllClans().Find(clan->id)->Info().timeSessionBossQoD = UtcTime::Now().AddDays(1);
    Clock::SetUtcNow(UtcTime::Now().AddSeconds(61));
    backend->Update();
    for (const int boss : {0, 1}) {
        const auto logs = ann.Ask(ClanGetBattleLogRequest{.logType = boss}).battleLogs;
        ASSERT_FALSE(logs.empty()) << boss;
        int64_t sum = 0;
        for (const auto& hero : logs[0]->playerStatistics) sum += hero->dealDamage;
        EXPECT_NEAR(sum, logs[0]->totalDealDamage, 10) << "players can compare these numbers";
    }
}

/// This happened when a full disk kept the founder from joining: the back end then crashed at each start.
TEST_F(ClanTest, AComputerClanWithoutALeaderGetsHimBack) {
    ComputerPlayers others(backend->Game());
    const auto letThemCome = [&] {
        Clock::SetUtcNow(Clock::UtcNow().AddSeconds(60));
        backend->Update();
        do others.Update();
        while (others.IsBusy());
    };
    letThemCome();
    Clans& clans = backend->Game().AllClans();
    StoredClan& clan = *clans.On(1)[0];
    const auto leaders = clan.clan.FindMembersWithHighRole();
    ASSERT_FALSE(leaders.empty());
    for (const auto& leader : leaders) clans.Remove(clan, leader->playFabId);
    clan.Info().pointHunting = 1'000'000;
    clan.Info().timeSessionBossQoD = {};
    letThemCome();
    EXPECT_EQ(clan.clan.FindMembersWithHighRole().Count(), leaders.Count());
}

}  // namespace
}  // namespace talvenor::backend
