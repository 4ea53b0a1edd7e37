#include "Clans.h"

#include <algorithm>

#include "ClanWars.h"
#include "ComputerPlayers.h"
#include "GameServer.h"
#include "OwnServers.h"
#include "PlayerStore.h"
#include "Secrets.h"
#include "SendMail.h"
#include "WaitLimit.h"
#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/math/Numbers.h"
#include "foundation/QEVGameConst.h"
#include "model/battle/BossBattleLog.h"
#include "model/config/ConfigClan.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigSingleValue.h"
#include "model/config/GameConfigManager.h"
#include "model/events/GameEventType.h"
#include "model/net/messages/ClanMessages.h"
#include "model/rules/GameFormula.h"
#include "model/social/ClanActivity.h"
#include "model/social/ClanPlayer.h"

namespace talvenor {

DESCRIBE(backend::StoredWar, Member<&Self::upTo>(), Member<&Self::isOn>(), Member<&Self::season>(),
         Member<&Self::satOut>(), Member<&Self::logs>(), Member<&Self::results>(), Member<&Self::seasons>(),
         Member<&Self::chat>());
DESCRIBE(backend::StoredClan, Member<&Self::clan>(), Member<&Self::history>(), Member<&Self::house>(),
         Member<&Self::day>(), Member<&Self::checkedInOn>(), Member<&Self::fights>(), Member<&Self::war>());

namespace backend {

namespace {

struct ComputerClanPlan {
    const char *name, *notice;
    int badge, level, members;
    ClanVerificationType type;
    int points;
} constexpr kComputerClans[] = {
    {"Night Owls", "Everybody is welcome. Check in every day, and help with the bosses!", 11, 5, 14,
     ClanVerificationType::OPEN, 9000},
    {"Iron Pact", "We look at every request. Be patient for a minute.", 5, 3, 12,
     ClanVerificationType::INVITE_ONLY, 4000},
    {"Red Foxes", "We are enough for now. See you in the war!", 16, 4, 12, ClanVerificationType::CLOSED,
     3000},
};
constexpr int kComputerClanCount = std::size(kComputerClans);

int MinutesSinceEpoch() { return static_cast<int>(UtcTime::CurrentSeconds() / UtcTime::SECOND_IN_MINUTE); }

}  // namespace

bool StoredClan::IsFull() const { return Info().IsFull(clan.members.Count()); }

Result<StoredClan> StoredClan::Read(std::string_view id, std::string_view record) {
    auto clan = FromJson<StoredClan>(record);
    if (!clan) return clan;
    const bool isWhole = clan->clan.sharedInfo && clan->clan.clanWar && !clan->clan.members.empty();
    if (!isWhole || clan->Id() != id)
        return Result<StoredClan>::Failure("it lacks a part, or has another id");
    return clan;
}

Clans::Clans(GameServer& game)
    : game_(game), database_(game.Players().Data()), startMinute_(MinutesSinceEpoch()) {
    for (const std::string& id : database_.Ids("clans"))
        Guarded("loading a clan", [&] { Load(id, database_.Read("clans", id)); });
    for (const OwnGameServer& server : kGameServers)
        for (StoredClan* clan : On(server.id))
            Guarded("checking the members of a clan", [&] { CheckMembers(*clan); });
}

void Clans::Load(const Text& id, const std::optional<std::string>& json) {
    StoredClan* clan = Find(id);
    if (clan) clan->isChanging = false;
    if (!json) {
        std::erase_if(clans_, [&](const auto& one) { return one.get() == clan; });
        return;
    }
    auto saved = StoredClan::Read(id, *json);
    if (!saved) return LogError("The clan {} can't be read: {}", id, saved.Error());
    for (const auto& member : saved->clan.members)  // older versions stored invalid ranks
        if (ToString(member->role).empty()) member->role = ClanRoleType::MEMBER;
    if (!clan) clan = clans_.emplace_back(std::make_unique<StoredClan>()).get();
    *clan = std::move(*saved);
}
void Clans::ReloadOnUndo(const Text& id) {
    // Reads the record now, because that may fail for the same reason as the transaction.
    database_.OnUndo([this, id, json = database_.Read("clans", id)] { Load(id, json); });
}

/// If a player's record comes from a backup, it may name a clan that he has left since. Then he stays in the
/// clan that lists him.
void Clans::CheckMembers(StoredClan& clan) {
    const auto isElsewhere = [&](const auto& member) {
        StoredPlayer* player = PlayerOf(*member);
        if (player && !Of(*player)) game_.Players().Change(*player, [&] { Enter(*player, clan); });
        return player && Of(*player) != &clan;
    };
    if (std::ranges::any_of(clan.clan.members, isElsewhere))
        Change(clan, [&] { std::erase_if(clan.clan.members, isElsewhere); });
}

StoredClan* Clans::Find(std::string_view id) {
    for (const auto& clan : clans_)
        if (std::string_view(clan->Id()) == id) return clan.get();
    return nullptr;
}
StoredClan* Clans::Of(const StoredPlayer& player) {
    StoredClan* clan = Find(player.Section<ClanPersistenceInfo>().id);
    return clan && clan->clan.FindMemberById(player.id) ? clan : nullptr;
}

std::vector<StoredClan*> Clans::On(int server) {
    std::vector<StoredClan*> found;
    for (const auto& clan : clans_)
        if (clan->clan.serverId == server) found.push_back(clan.get());
    // Sorted, because players would see if the order was another one after a restart.
    std::ranges::sort(found, {}, [](const StoredClan* clan) { return std::pair(clan->house, clan->Id()); });
    return found;
}

StoredClan& Clans::Found(const SharedClanInfo& info, int server) {
    auto clan = std::make_unique<StoredClan>();
    clan->clan.serverId = server;
    clan->Info() = info;
    clan->Info().id = RandomHex(8);
    clan->day = DayOf(UtcTime::Now());
    clan->war.upTo = UtcTime::Now();
    ReloadOnUndo(clan->Id());
    return *clans_.emplace_back(std::move(clan));
}

void Clans::Change(StoredClan& clan, const std::function<void()>& change) {
    if (clan.isChanging) return change();  // the change around this one saves both
    database_.Transact([&] {
        ReloadOnUndo(clan.Id());
        clan.isChanging = true;
        change();
        clan.isChanging = false;
        Save(clan);
    });
}

void Clans::Save(const StoredClan& clan) {
    if (!clan.clan.members.empty()) return database_.Write("clans", clan.Id(), ToJson(clan));
    database_.Delete("clans", clan.Id());
    std::erase_if(clans_, [&](const auto& one) { return one.get() == &clan; });
}

// --- Members

StoredPlayer* Clans::PlayerOf(const ClanPlayer& member) const {
    return game_.Players().Find(member.playFabId);
}

void Clans::CopyPlayerData(const StoredPlayer& player, ClanPlayer& seen) {
    seen.playFabId = player.id;
    seen.entityId = player.entityId;
    seen.displayName =
        player.displayName.empty() ? Text(QEVGameConst::PREFIX_DEFAULT_NICK_NAME) : player.displayName;
    seen.level = player.Statistic("level");
    seen.server = player.Statistic("server");
    seen.avatar = player.Statistic("avatar");
    seen.frame = player.Statistic("frame");
}
void Clans::RefreshPlayerData(const StoredClan& clan) const {
    const auto describe = [this](const auto& seen) {
        if (const StoredPlayer* player = seen ? PlayerOf(*seen) : nullptr) CopyPlayerData(*player, *seen);
    };
    std::ranges::for_each(clan.clan.members, describe);
    std::ranges::for_each(clan.clan.applications, describe);
    for (const auto& [tower, bases] : clan.clan.clanWar->listTowerDefenseStatus)
        for (const auto& base : bases) describe(base->memberAssigned);
}

void Clans::Enter(StoredPlayer& player, const StoredClan& clan) {
    player.SetSection(ClanPersistenceInfo{clan.Id(), clan.clan.serverId});
    player.SetSection(ClanApply());
    player.notes[kNameNote] = clan.Info().name;
    player.Edit<PlayerClanWar>([](auto& war) { war.warResult = nullptr; });  // it was another clan's
    ClanWars::ResetForNextFight(player);
}
void Clans::RestoreMembership(StoredPlayer& player) const {
    for (const auto& clan : clans_)
        if (clan->clan.FindMemberById(player.id))
            return player.SetSection(ClanPersistenceInfo{clan->Id(), clan->clan.serverId});
}
void Clans::Leave(StoredPlayer& player) {
    if (player.isOnline) player.SetSection(ClanPersistenceInfo{.id = ""});
    player.notes.Remove(kNameNote);
    player.Edit<ClanActivity>(
        [&](auto& activity) { activity.nextCanJoinClan = UtcTime::Now().AddSeconds(ClanActivity::kRest); });
}
static const WaitLimit<ClanActivity> nextClan("next clan", [](auto& activity, auto cut) {
    cut(activity.nextCanJoinClan, UtcTime::Now().AddSeconds(ClanActivity::kRest));
});

ClanMember& Clans::Add(StoredClan& clan, const StoredPlayer& player, ClanRoleType role) {
    auto member = std::make_shared<ClanMember>();
    CopyPlayerData(player, *member);
    member->role = role;
    member->loginAt = UtcTime::CurrentSeconds();
    const auto isHis = [&](const auto& one) { return one && one->playFabId == player.id; };
    Change(clan, [&] {
        for (const auto& other : clans_)  // a member no longer applies to any clan
            if (std::ranges::any_of(other->clan.applications, isHis))
                Change(*other, [&] { other->clan.RemoveApplication(player.id); });
        std::erase_if(clan.clan.members, isHis);
        clan.clan.members.push_back(member);
        Broadcast(clan,
                  {.senderId = player.id,
                   .sysMsg = EClanSystemMessage::PLAYER_JOIN_CLAN,
                   .customData = ToJson(*member)},
                  player.isOnline ? "" : player.id);
    });
    return *member;
}

void Clans::Accept(StoredClan& clan, StoredPlayer& applicant) {
    if (Of(applicant))  // he has joined another clan
        return Change(clan, [&] { clan.clan.RemoveApplication(applicant.id); });
    game_.Change(applicant, [&] { Enter(applicant, clan); });
    Add(clan, applicant);
}

void Clans::Apply(StoredClan& clan, const StoredPlayer& player) {
    auto application = std::make_shared<ClanApplication>();
    CopyPlayerData(player, *application);
    application->timeSent = UtcTime::CurrentSeconds();
    Change(clan, [&] { clan.clan.AddApplication(application); });
    Push(clan, ClanNewApplicantMessageServer{.applicant = application});
}

void Clans::Remove(StoredClan& clan, const Text& playerId) {
    Change(clan, [&] {
        std::erase_if(clan.clan.members, [&](const auto& one) { return one->playFabId == playerId; });
        ClanWars(game_).Leave(clan, playerId);
    });
}

// --- Messages to members

void Clans::Broadcast(StoredClan& clan, ClanCommonMessage news, std::string_view except) {
    Change(clan, [&] { Push(clan, AddToHistory(clan, std::move(news)), except); });
}
ClanCommonMessageServer Clans::AddToHistory(StoredClan& clan, ClanCommonMessage news) {
    const int64_t now = UtcTime::CurrentSeconds();
    const bool isLate = news.createAt > 0 && news.createAt < now;
    if (!isLate) news.createAt = now;
    ClanCommonMessageServer message;
    message.contents = {std::make_shared<ClanCommonMessage>(std::move(news))};
    clan.history.AddMessages(message.contents);
    if (isLate)
        std::ranges::stable_sort(clan.history.messageHistory, {},
                                 [](const auto& line) { return line ? line->createAt : 0; });
    return message;
}

void Clans::AddExpAndPoints(StoredClan& clan, int exp, int points) {
    const auto add = [&] {
        SharedClanInfo& info = clan.Info();
        const int most = GameConfigManager::configClan->GetConfigByLevel(info.level)->maxActivityPoint;
        points = std::clamp(most - info.dailyPointEarned, 0, points);
        info.dailyPointEarned += points;
        info.pointHunting += points;
        info.expPoint = SaturatedSum(info.expPoint, exp);
        const int risen = ConfigClan::LevelChangeOnUpdateExp(info.level, info.expPoint);
        info.level += risen;
        Push(clan, ClanExpPointMessageServer{.exp = info.expPoint,
                                             .pointHunting = info.pointHunting,
                                             .level = info.level,
                                             .levelUp = risen > 0});
    };
    Change(clan, add);
}

void Clans::CheckIn(StoredClan& clan, ClanMember& member) {
    using namespace ConfigSingleValueName;
    const int exp = ConfigSingleValue::GetIntValue(CLAN_EXP_OF_CHECK_IN);
    const int points = ConfigSingleValue::GetIntValue(HUNTING_POINTS_OF_CHECK_IN);
    Change(clan, [&] {
        member.checkedIn = 1;
        member.activityPoint += points;
        clan.checkedInOn[clan.day] = ++clan.Info().totalCheckedIn;
        AddExpAndPoints(clan, exp, points);
        Push(clan, ClanMemberCheckedInMessageServer{.totalCheckedIn = clan.Info().totalCheckedIn});
    });
}

void Clans::AddClanGift(StoredClan& clan, const StoredPlayer& buyer, int packId) {
    if (!ConfigEvent::IsEventActive(GameEventType::Clan_Gift) ||
        !GameConfigManager::ConfigClanGift->GetConfigByPack(packId))
        return;
    // The id has to be unique: players remember forever which gifts they have had, also in other clans.
    int id = UtcTime::CurrentShiftSeconds();
    const auto isTaken = [&](const auto& other) {
        return std::ranges::any_of(other->Info().giftCandidates,
                                   [&](const auto& gift) { return gift && gift->id == id; });
    };
    while (std::ranges::any_of(clans_, isTaken)) ++id;
    const auto gift = std::make_shared<ClanGift>(ClanGift{.id = id,
                                                          .packId = packId,
                                                          .timeExpired = UtcTime::Tomorrow(),
                                                          .playerBought = std::make_shared<ClanPlayer>()});
    CopyPlayerData(buyer, *gift->playerBought);
    Change(clan, [&] { clan.Info().giftCandidates.push_back(gift); });
    Push(clan, ClanNewGiftMessageServer{.gift = gift});
}

void Clans::StartHunting(StoredClan& clan, const Text& leaderId) {
    for (const auto& member : clan.clan.members) {
        StoredPlayer* player = PlayerOf(*member);
        if (!player || ComputerPlayers::Is(player)) continue;
        game_.Change(*player,
                     [&] { player->Edit<ClanActivity>([&](auto& activity) { activity.dailyBossQOD = 0; }); });
    }
    Change(clan, [&] {
        SharedClanInfo& info = clan.Info();
        info.pointHunting -= GameFormula::PointClanHuntingRequired;
        info.timeSessionBossQoD = UtcTime::Now().AddDays(1);
        Push(clan, ClanStartHuntingBossMessageServer{.bossType = ClanBossType::QUEEN_OF_DARKNESS,
                                                     .timeSession = info.timeSessionBossQoD,
                                                     .newHuntingPoint = info.pointHunting});
        Broadcast(clan, {.senderId = leaderId, .sysMsg = EClanSystemMessage::BOSS_HUNT});
    });
}

void Clans::PayOnce(const Text& playerId, const SavedKey& what, int number, const GiftPack& reward) {
    StoredPlayer* player = game_.Players().Find(playerId);
    if (!player || ComputerPlayers::Is(player)) return;
    const auto pay = [&] {
        if (!TryBeginPeriod(number, player->session[what])) return;
        if (!reward.Name.empty()) return SendMail(*player, reward);
        player->Grant(reward);
        player->serverRewards.push_back(std::make_shared<GiftPack>(reward));
    };
    Guarded(what.text, [&] { game_.Change(*player, pay); });
}

static const SavedKey kBestAgainstBoss("best against clan boss ");

/// Rewards the member who has done the most damage to a boss that day. The reward is half of what this damage
/// earns in a day.
void Clans::RewardTheBest(StoredClan& clan, int day) {
    for (const ClanBossType boss : {ClanBossType::KING_OF_LIGHT, ClanBossType::QUEEN_OF_DARKNESS}) {
        const auto best = clan.clan.GetMemberWithHighestDamage(boss);
        const int64_t damage = best ? best->GetHighestDamageByBossType(boss) : 0;
        const auto* tier =
            damage > 0 ? GameConfigManager::configClanBossReward->GetConfigByDamage(damage) : nullptr;
        if (!tier) continue;
        GiftPack reward;
        reward.IncGold(tier->goldMileStone / 2);
        reward.IncClanCoin(tier->clanCoinPerDay / 2);
        PayOnce(best->playFabId, kBestAgainstBoss + static_cast<int>(boss), day, reward);
    }
    for (const auto& member : clan.clan.members) member->highestDamageKoL = member->highestDamageQoD = 0;
}

// --- Computer players

std::vector<std::function<void()>> Clans::StepsToFillComputerClans(int server) {
    std::vector<std::function<void()>> steps;
    for (int house = 1; house <= kComputerClanCount; ++house)
        for (int place = 0; place < kComputerClans[house - 1].members; ++place) {
            const StoredPlayer* player = FindComputerMember(server, house, place);
            if (!player || !Of(*player))
                steps.push_back([=, this] { AddComputerMember(server, house, place); });
        }
    return steps;
}

/// Returns the computer player for a place in a house clan. Each clan gets every fourth computer player, so
/// that all clans have strong and weak members.
StoredPlayer* Clans::FindComputerMember(int server, int house, int place) const {
    return ComputerPlayers::Find(game_.Players(), server, ComputerPlayers::kCount + 1 - house - 4 * place);
}

StoredClan* Clans::FindComputerClan(int server, int house) {
    for (const auto& clan : clans_)
        if (clan->clan.serverId == server && clan->house == house) return clan.get();
    return nullptr;
}

/// Makes a computer player a member of his clan. The first member founds it.
void Clans::AddComputerMember(int server, int house, int place) {
    StoredPlayer* player = FindComputerMember(server, house, place);
    if (!player) return;
    const ComputerClanPlan& plan = kComputerClans[house - 1];
    StoredClan* clan = FindComputerClan(server, house);
    if (!clan) {
        const auto* before = GameConfigManager::configClan->GetConfigByLevel(plan.level - 1);
        clan = &Found({.name = plan.name,
                       .notice = plan.notice,
                       .badge = plan.badge,
                       .expPoint = before->cumXP,
                       .level = plan.level,
                       .levelRequired = 1,
                       .lang = "en",
                       .verificationType = plan.type,
                       .pointHunting = plan.points},
                      server);
        clan->house = house;
        clan->war.upTo = {};
    }
    game_.Change(*player, [&] { Enter(*player, *clan); });
    auto member = std::make_shared<ClanMember>();
    CopyPlayerData(*player, *member);
    member->role = place == 0   ? ClanRoleType::MASTER
                   : place == 1 ? ClanRoleType::DEPUTY
                   : place < 4  ? ClanRoleType::ELDER
                                : ClanRoleType::MEMBER;
    Change(*clan, [&] { clan->clan.members.push_back(member); });
}

/// Checks in the computer players who are due by this hour. Some of them are late, some don't check in at
/// all.
void Clans::CheckInComputerMembers(StoredClan& clan, int hour) {
    for (const auto& member : List(clan.clan.members)) {
        const StoredPlayer* player = PlayerOf(*member);
        if (ComputerPlayers::Is(player) && !member->checkedIn &&
            ComputerPlayers::Choose(*player, "check in", clan.day, 30) <= hour)
            CheckIn(clan, *member);
    }
}

void Clans::PlayForComputerMembers(StoredClan& clan) {
    CheckInComputerMembers(clan, UtcTime::Now().Hour());
    RefreshPlayerData(clan);
    for (const auto& member : List(clan.clan.members)) {
        const StoredPlayer* player = PlayerOf(*member);
        if (!player) continue;
        const int status = player->isOnline ? 0 : ComputerPlayers::StatusOf(*player);
        member->loginAt = status ? status + int64_t{UtcTime::SHIFT_TIME} : UtcTime::CurrentSeconds();
        if (!ComputerPlayers::Is(player) || !member->checkedIn) continue;
        const auto fight = [&](ClanBossType boss, const char* what) {
            member->UpdateHighestDamage(boss, int64_t{player->Statistic("powerCampaign")} *
                                                  ComputerPlayers::Choose(*player, what, clan.day, 5));
        };
        fight(ClanBossType::KING_OF_LIGHT, "king");
        if (clan.Info().timeSessionBossQoD > UtcTime::Now()) fight(ClanBossType::QUEEN_OF_DARKNESS, "queen");
    }
    const auto leaders = clan.clan.FindMembersWithHighRole();
    if (clan.house && !leaders.empty() && clan.Info().pointHunting >= GameFormula::PointClanHuntingRequired &&
        clan.Info().timeSessionBossQoD <= UtcTime::Now())
        StartHunting(clan, leaders[0]->playFabId);
    const auto waiting = clan.clan.applications;
    for (const auto& application : waiting) {
        if (!clan.house || clan.IsFull()) break;
        StoredPlayer* player = PlayerOf(*application);
        if (player && UtcTime::CurrentSeconds() - application->timeSent >= UtcTime::SECOND_IN_MINUTE)
            Accept(clan, *player);
    }
}

/// Sends a new clan one computer player a minute while somebody plays, until it has as many members as a war
/// needs. No computer player is too weak for the lowest level that a clan can ask for, or else new clans
/// would stay empty for days.
void Clans::SendApplicant(StoredClan& clan) {
    const int minute = MinutesSinceEpoch();
    if (minute == startMinute_ || clan.house ||
        clan.Info().verificationType == ClanVerificationType::CLOSED ||
        clan.clan.members.Count() + clan.clan.applications.Count() >= ConfigClanWar::ClanMemberRequired())
        return;
    for (int i = 0; i < ComputerPlayers::kCount; ++i) {
        const int number = 1 + (minute + i) % ComputerPlayers::kCount;
        StoredPlayer* player = ComputerPlayers::Find(game_.Players(), clan.clan.serverId, number);
        if (!player) return;
        const auto isHis = [&](const auto& other) { return other && other->playFabId == player->id; };
        if (Of(*player) || UtcTime::Now() < player->Section<ClanActivity>().nextCanJoinClan ||
            clan.Info().FindJoinError(
                std::max(player->Statistic("level"), SharedClanInfo::kLowestRequirement),
                clan.clan.members.Count()) ||
            std::ranges::any_of(clans_, [&](const auto& other) {
                return std::ranges::any_of(other->clan.applications, isHis);
            }))
            continue;
        return clan.Info().verificationType == ClanVerificationType::OPEN ? Accept(clan, *player)
                                                                          : Apply(clan, *player);
    }
}

/// Lets one computer player a day buy a pack that brings the other members a gift.
void Clans::BuyForComputerMember(StoredClan& clan) {
    auto& gifts = clan.Info().giftCandidates;
    std::erase_if(gifts, [](const auto& gift) { return !gift || gift->timeExpired < UtcTime::Now(); });
    const auto isFromComputerPlayer = [&](const auto& gift) {
        return gift->playerBought && ComputerPlayers::Is(PlayerOf(*gift->playerBought));
    };
    if (std::ranges::any_of(gifts, isFromComputerPlayer)) return;
    for (const auto& member : clan.clan.members) {
        const StoredPlayer* player = PlayerOf(*member);
        if (!ComputerPlayers::Is(player)) continue;
        const int packs = static_cast<int>(GameConfigManager::ConfigClanGift->Records().size());
        return AddClanGift(clan, *player, 1 << ComputerPlayers::Choose(*player, "gift", clan.day, packs));
    }
}

/// Corrects dates that were set while the clock was ahead. Otherwise old gifts and applications would stay
/// until these dates, and keep new ones out.
static void CapFutureTimes(StoredClan& clan) {
    for (const auto& gift : clan.Info().giftCandidates)
        if (gift) gift->timeExpired = std::min(gift->timeExpired, UtcTime::Tomorrow());
    for (const auto& application : clan.clan.applications)
        application->timeSent = std::min(application->timeSent, UtcTime::CurrentSeconds());
}

void Clans::BringUpToDate(StoredClan& clan) {
    const int today = DayOf(UtcTime::Now());
    // Makes up for check-ins that were due after the back end had stopped.
    if (clan.day != today) CheckInComputerMembers(clan, 23);
    if (const int before = std::exchange(clan.day, today); before != today) {
        SharedClanInfo& info = clan.Info();
        info.totalCheckedIn = info.dailyPointEarned = 0;
        info.timeRefreshEarnPoint = UtcTime::Tomorrow();
        CapFutureTimes(clan);
        for (const auto& member : clan.clan.members) member->checkedIn = 0;
        Push(clan, ClanMemberCheckedInMessageServer{});
        RewardTheBest(clan, before);
        // The reward for a check-in comes with the next login, and depends on how many members had checked in
        // that day.
        constexpr int kDaysKept = 100;
        while (clan.checkedInOn.Count() > kDaysKept) clan.checkedInOn.Remove(clan.checkedInOn.At(0).first);
        Save(clan);
    }
    PlayForComputerMembers(clan);
    SendApplicant(clan);
    BuyForComputerMember(clan);
}

void Clans::UpdateGuarded(std::string_view what, const std::vector<StoredClan*>& clans,
                          const std::function<void()>& step) {
    const auto update = [&] {
        for (const StoredClan* clan : clans) ReloadOnUndo(clan->Id());
        step();
    };
    Guarded(what, [&] { database_.Transact(update); });
}

void Clans::Update() {
    for (const OwnGameServer& server : kGameServers) {
        const auto clans = On(server.id);
        for (StoredClan* clan : clans)
            UpdateGuarded("the update of the clan " + clan->Info().name, {clan},
                          [&] { BringUpToDate(*clan); });
        UpdateGuarded("the update of the clan war", clans, [&] {
            for (const StoredClan* clan : ClanWars(game_).Update(clans)) Save(*clan);
        });
    }
}

}  // namespace backend
}  // namespace talvenor
