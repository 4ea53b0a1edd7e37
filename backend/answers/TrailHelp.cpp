#include "TrailHelp.h"

#include <algorithm>
#include <vector>

#include "ChangeHandler.h"
#include "ComputerPlayers.h"
#include "PeriodicUpdate.h"
#include "PlayerStore.h"
#include "Relations.h"
#include "Schedule.h"
#include "TrailAscension.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigFeatureUnlock.h"
#include "model/config/ConfigSingleValue.h"
#include "model/config/GameFeature.h"
#include "model/events/GameEventType.h"
#include "model/net/messages/TrailAscensionMessages.h"
#include "model/pvp/Leaderboards.h"
#include "model/rules/GameFormula.h"

namespace talvenor::backend {
namespace {

using Log = TrailLogs::Log;
using Entry = TrailAscensionPlayerHelpInfo;
using Entries = List<std::shared_ptr<Entry>>;

const SavedKey kDue("trail help due"),  // seconds since 2020
    kDueFloor("trail help floor"), kComputerPlayerCalled("trail house called"),
    kPaidIn("trail help paid in event");

/// Returns the window of the event that counts spent gems; 0 if it isn't running.
int SpendingEvent() { return Schedule::WindowOf<GameEventType::The_Lost_Treasure>(UtcTime::Now()); }

std::shared_ptr<Entry> EntryOf(const StoredPlayer& player, int floor, const Log& log = nullptr) {
    return std::make_shared<Entry>(Entry{.playFabId = player.id,
                                         .displayName = player.displayName,
                                         .level = player.Statistic("level"),
                                         .avatar = player.Statistic("avatar"),
                                         .frame = player.Statistic("frame"),
                                         .server = player.Statistic("server"),
                                         .floorToHelp = floor,
                                         .logInfo = log});
}

/// Adds an entry at the front, and removes the oldest ones if there are too many.
void Note(Entries& entries, std::shared_ptr<Entry> entry) {
    constexpr size_t kMax = 20;
    entries.insert(entries.begin(), std::move(entry));
    entries.resize(std::min(entries.size(), kMax));
}

/// Removes a call for help; returns true if it was there.
bool Forget(StoredPlayer& player, const Text& caller, int floor) {
    TrailAscensionInfo trail = TrailOf(player);
    const auto isMeant = [&](const auto& call) {
        return !call || (call->playFabId == caller && call->floorToHelp == floor);
    };
    if (std::erase_if(trail.listHelpRequest, isMeant) == 0) return false;
    Keep(player, trail);
    return true;
}

void RecordReceivedHelp(StoredPlayer& player, const StoredPlayer& helper, int floor, const Log& log) {
    TrailAscensionInfo trail = TrailOf(player);
    Clear(trail, floor, {0});
    Note(trail.listHelpReceived, EntryOf(helper, floor, log));
    Keep(player, trail);
    player.session.Remove(kDue);
}

/// Removes calls of players who were blocked or are no longer friends, because they can't withdraw them.
const ChangeHandler friendLost([](const StoredPlayer& before, StoredPlayer& player) {
    if (player.friends == before.friends) return;
    TrailAscensionInfo trail = TrailOf(player);
    const auto isGone = [&](const auto& call) {
        if (!call) return true;
        const FriendStatus was = Relations::Of(before, call->playFabId),
                           now = Relations::Of(player, call->playFabId);
        return now == FriendStatus::BLOCKED || (was == FriendStatus::FRIEND && now != was);
    };
    if (std::erase_if(trail.listHelpRequest, isGone) > 0) Keep(player, trail);
});

// --- Computer players

bool IsOnTrail(const StoredPlayer& player) {
    return ConfigFeatureUnlock::IsUnlocked(GameFeature::TrailAscension, player.Statistic("stage"));
}

/// Returns how many floors a computer player has won: some reach the top, some hardly get anywhere, and
/// nobody gets above the tenth floor before the upper ones open.
int FloorsWonBy(const StoredPlayer& player) {
    constexpr int kDaysToTheTop = 24, kWeek = 7, kPaces = 4;
    const int number = ComputerPlayers::NumberOf(player);
    const int day = UtcTime::Now().AddDays(1 - TrailAscensionInfo::kFirstDay).Day();
    const int open = day <= kWeek ? TrailAscensionInfo::kLastLowerFloor : TrailAscensionInfo::kTop;
    return std::min(open, (day * TrailAscensionInfo::kTop + number) / kDaysToTheTop) *
           (number % (kPaces + 1)) / kPaces;
}

/// Returns the computer players who have unlocked the trail, except those whom the player has blocked.
std::vector<StoredPlayer*> ComputerPlayersOnTrail(const StoredPlayer& player, PlayerStore& players) {
    std::vector<StoredPlayer*> found;
    for (int number = 1; number <= ComputerPlayers::kCount; ++number) {
        StoredPlayer* one = ComputerPlayers::Find(players, player.Statistic("server"), number);
        if (one && IsOnTrail(*one) && Relations::Of(player, one->id) != FriendStatus::BLOCKED)
            found.push_back(one);
    }
    return found;
}

/// Returns a computer player who is stronger than the player, if possible a friend. If nobody is stronger,
/// returns the strongest one.
StoredPlayer* FindComputerHelper(const StoredPlayer& player, PlayerStore& players) {
    const auto powerOf = [](const StoredPlayer* one) { return one->Statistic("powerCampaign"); };
    std::vector<StoredPlayer*> able = ComputerPlayersOnTrail(player, players);
    if (able.empty()) return nullptr;
    StoredPlayer* strongest = *std::ranges::max_element(able, {}, powerOf);
    if (powerOf(strongest) <= powerOf(&player)) return strongest;
    std::erase_if(able, [&](const auto* one) { return powerOf(one) <= powerOf(&player); });
    const auto others = std::ranges::stable_partition(
        able, [&](const auto* one) { return Relations::Of(player, one->id) == FriendStatus::FRIEND; });
    if (others.begin() != able.begin()) able.erase(others.begin(), others.end());
    const int count = static_cast<int>(able.size());
    return able[ComputerPlayers::Choose(player, "helper", DayOf(UtcTime::Now()), count)];
}

/// Gives back the price of a call if no computer player can help, so that the player can call again. If he
/// has real friends, he has to wait for them.
void RefundCall(StoredPlayer& player, int floor, GameServer& server) {
    for (const StoredPlayer* friendly : Relations::FriendsOf(player, server.Players()))
        if (!ComputerPlayers::Is(*friendly)) return;
    TrailAscensionInfo trail = TrailOf(player);
    if (std::erase(trail.listSentHelp, floor) == 0) return;
    Keep(player, trail);
    TrailHelp::Refund(player);
}

/// Lets a computer player help, if one was called and nobody else has come yet.
void LetComputerPlayerHelp(StoredPlayer& player, GameServer& server) {
    const int due = player.session.Get(kDue);
    if (due == 0) return;
    player.session.Remove(kDue);
    const int floor = player.session.Get(kDueFloor);
    if (TrailOf(player).currentFloorUnlocked != floor) return;
    // Computer players always win. So on the last floor, the ultimate rewards would need no fight at all.
    const StoredPlayer* helper =
        floor == TrailAscensionInfo::kTop ? nullptr : FindComputerHelper(player, server.Players());
    if (!helper) return RefundCall(player, floor, server);
    const Log log = TrailLogs::GenerateLog(*helper, floor);
    log->time = due + UtcTime::SHIFT_TIME;
    RecordReceivedHelp(player, *helper, floor, log);
    TrailHelp::WithdrawCall(player, floor, server);
}

/// Makes two computer players a day ask for help with floors that the player has reached himself.
void AddCallFromComputerPlayer(StoredPlayer& player, GameServer& server) {
    constexpr int kCalls = 2;
    const int today = DayOf(UtcTime::Now());
    if (player.session.Get(kComputerPlayerCalled) == today || !IsOnTrail(player)) return;
    TrailAscensionInfo trail = TrailOf(player);
    if (trail.currentFloorUnlocked < 1) return;  // the trail's month hasn't begun yet
    auto callers = ComputerPlayersOnTrail(player, server.Players());
    std::erase_if(callers, [&](const auto* one) {
        const int floor = FloorsWonBy(*one) + 1;
        return floor > TrailAscensionInfo::kTop || !trail.IsOpen(floor);
    });
    const int share = static_cast<int>(callers.size()) / kCalls;
    if (share < 1) return;  // computer players haven't been created yet
    std::erase_if(trail.listHelpRequest, [&](const auto& call) {
        const StoredPlayer* caller = call ? server.Players().Find(call->playFabId) : nullptr;
        return !caller || ComputerPlayers::Is(*caller);
    });
    for (int i = 0; i < kCalls; ++i) {
        const int chosen = ComputerPlayers::Choose(player, "caller", today * kCalls + i, share);
        const StoredPlayer& caller = *callers[i * share + chosen];
        trail.listHelpRequest.push_back(EntryOf(caller, FloorsWonBy(caller) + 1));
    }
    trail.friendPointEarned = 0;
    Keep(player, trail);
    player.session[kComputerPlayerCalled] = today;
}

const PeriodicUpdate company("company on the trail", [](StoredPlayer& player, GameServer& server) {
    if (ComputerPlayers::Is(player)) return;
    if (player.session.Get(kDue) <= UtcTime::CurrentShiftSeconds()) LetComputerPlayerHelp(player, server);
    AddCallFromComputerPlayer(player, server);
});

const ChangeHandler climbing([](const StoredPlayer&, StoredPlayer& player) {
    const int number = ComputerPlayers::NumberOf(player);
    if (number == 0) return;
    const int floors = FloorsWonBy(player);
    // Stronger computer players get more of the chests.
    player.statistics["TrailAscension_Leaderboard"] =
        IsOnTrail(player) ? floors + floors * 2 * number / (ComputerPlayers::kCount + 8) : 0;
});

}  // namespace

void TrailHelp::EndCalls(StoredPlayer& player, GameServer& server) {
    LetComputerPlayerHelp(player, server);
    player.session.Remove(kComputerPlayerCalled);
}

void TrailHelp::CallFriends(StoredPlayer& player, int floor, GameServer& server) {
    constexpr int kSoonest = 3, kRange = 6;  // minutes
    const int minutes = kSoonest + ComputerPlayers::Choose(player, "help", floor, kRange);
    player.session[kDue] = UtcTime::CurrentShiftSeconds() + minutes * UtcTime::SECOND_IN_MINUTE;
    player.session[kDueFloor] = floor;
    player.session[kPaidIn] = SpendingEvent();
    for (StoredPlayer* other : Relations::FriendsOf(player, server.Players())) {
        if (ComputerPlayers::Is(*other)) continue;
        server.Change(*other, [&] {
            TrailAscensionInfo trail = TrailOf(*other);
            Note(trail.listHelpRequest, EntryOf(player, floor));
            Keep(*other, trail);
        });
    }
}

void TrailHelp::WithdrawCall(const StoredPlayer& player, int floor, GameServer& server) {
    for (StoredPlayer* other : Relations::FriendsOf(player, server.Players())) {
        const auto calls = TrailOf(*other).listHelpRequest;
        const auto isMeant = [&](const auto& call) {
            return call && call->playFabId == player.id && call->floorToHelp == floor;
        };
        if (std::ranges::any_of(calls, isMeant))
            server.Change(*other, [&] { Forget(*other, player.id, floor); });
    }
}

void TrailHelp::Refund(StoredPlayer& player) {
    player.AddCurrency("GE", GameFormula::GemCostHelpTrailAscension);
    if (player.session.Get(kPaidIn) == SpendingEvent())
        player.CountAction("SPEND_GEM", -GameFormula::GemCostHelpTrailAscension);
}

void TrailHelp::Give(StoredPlayer& player, const Text& caller, int floor, const Log& log,
                     GameServer& server) {
    const int most = ConfigSingleValue::GetIntValue(ConfigSingleValueName::FRIEND_POINTS_OF_TRAIL_HELP);
    StoredPlayer* other = server.Players().Find(caller);
    // Computer players replace their calls each day, maybe while the player is helping one of them, so theirs
    // needn't exist any more.
    if (!other || (!Forget(player, caller, floor) && !ComputerPlayers::Is(*other)))
        throw Refusal{Error::TRAIL_ASCENSION_FINISHED_FLOOR_ALREADY};
    TrailAscensionInfo trail = TrailOf(player);
    Note(trail.listHelpGiven, EntryOf(*other, floor, log));
    const int points =
        std::clamp(GameFormula::MaxFriendPointTrialAscension - trail.friendPointEarned, 0, most);
    trail.friendPointEarned += points;
    player.AddCurrency("FP", points);
    Keep(player, trail);
    if (ComputerPlayers::Is(*other)) return;
    server.Change(*other, [&] { RecordReceivedHelp(*other, player, floor, log); });
    WithdrawCall(*other, floor, server);
}

}  // namespace talvenor::backend
