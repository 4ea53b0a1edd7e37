#include "AccountOperations.h"
#include "Answers.h"
#include "ComputerPlayers.h"
#include "PeriodicUpdate.h"
#include "PlayerStore.h"
#include "Referral.h"
#include "Relations.h"
#include "engine/core/Guard.h"
#include "engine/math/Numbers.h"
#include "foundation/QEVGameConst.h"
#include "foundation/UtcTime.h"
#include "model/data/PFPlayerDataKey.h"
#include "model/net/messages/ChatMessages.h"
#include "model/net/messages/FriendMessages.h"
#include "model/social/FriendRecords.h"
#include "model/social/WhisperData.h"

namespace talvenor::backend {
namespace {

using News = FriendNotifyFromServerMessage;
using Status = FriendStatus;

StoredPlayer& OtherOf(const StoredPlayer& player, const Text& id, GameServer& server) {
    StoredPlayer* other = server.Players().Find(id);
    if (!other || other == &player) throw Refusal{Error::PLAYER_NOT_EXIST};
    return *other;
}

/// Removes the other side of a relation that the player has ended.
void Forget(const StoredPlayer& player, StoredPlayer& other, GameServer& server) {
    const Status status = Relations::Of(other, player.id);
    if (status == Status::NOT_EXIST || status == Status::BLOCKED) return;
    server.Change(other, [&] { other.friends.Remove(player.id); });
    server.Push(other, News{.notifyId = News::HAVE_BEEN_REMOVE});
}

void AddGift(StoredPlayer& player, const Text& from) {
    auto gifts = player.Section<FriendReward>();
    if (gifts.todayGiftsFromFriends.Contains(from)) return;
    gifts.todayGiftsFromFriends.push_back(from);
    player.SetSection(gifts);
}

/// Makes friends of the player and another one who has asked for it, or of the player and a computer player.
void MakeFriends(StoredPlayer& player, StoredPlayer& other, GameServer& server) {
    const bool isComputerPlayer = ComputerPlayers::Is(other);  // whose friend list is never full
    if (Relations::Count(player, Status::FRIEND) >= QEVGameConst::MAX_FRIEND)
        throw Refusal{Error::YOUR_FRIEND_LIST_FULL};
    if (!isComputerPlayer && Relations::Count(other, Status::FRIEND) >= QEVGameConst::MAX_FRIEND)
        throw Refusal{Error::OTHER_FRIEND_LIST_FULL};
    player.friends[other.id] = Status::FRIEND;
    if (isComputerPlayer) AddGift(player, other.id);
    server.Change(other, [&] {
        other.friends[player.id] = Status::FRIEND;
        if (!isComputerPlayer) CountInvited(other, player);
    });
    server.Push(other, News{.notifyId = News::NEW_FRIEND_APPROVE});
}

/// Sends a friend request. If the other player has already sent one, the two become friends at once.
/// Computer players always accept.
FriendAddResponse Ask(StoredPlayer& player, const FriendAddRequest& request, GameServer& server) {
    StoredPlayer& other = OtherOf(player, request.friendId, server);
    if (Relations::Of(other, player.id) == Status::BLOCKED) throw Refusal{Error::BLOCKED_BY_PLAYER};
    switch (Relations::Of(player, other.id)) {
        case Status::FRIEND:
            throw Refusal{Error::ALREADY_FRIEND};
        case Status::BLOCKED:
            throw Refusal{Error::PLAYER_HAS_BEEN_BLOCK};
        case Status::REQUESTED:
            return {};
        case Status::RESPONSE:
            return MakeFriends(player, other, server), FriendAddResponse();
        default:
            break;
    }
    if (ComputerPlayers::Is(other)) {
        MakeFriends(player, other, server);
        CountInvited(player, other);
        return {};
    }
    if (Relations::Count(player, Status::REQUESTED) >= QEVGameConst::MAX_SEND_FRIEND_REQUEST)
        throw Refusal{Error::SEND_MANY_FRIEND_REQUEST};
    if (Relations::Count(other, Status::RESPONSE) >= QEVGameConst::MAX_RECEIVE_FRIEND_REQUEST)
        throw Refusal{Error::OTHER_FRIEND_LIST_FULL};
    player.friends[other.id] = Status::REQUESTED;
    server.Change(other, [&] { other.friends[player.id] = Status::RESPONSE; });
    server.Push(other, News{.notifyId = News::NEW_FRIEND_REQUEST});
    return {};
}

/// Answers several requests at once. Those that can't be accepted now stay open; there is only an error if
/// none could be answered.
FriendApproveResponse Answer(StoredPlayer& player, const FriendApproveRequest& request, GameServer& server) {
    int done = 0, error = Error::PLAYER_NOT_EXIST;
    for (size_t i = 0; i < request.friendIds.size(); ++i) {
        StoredPlayer* other = server.Players().Find(request.friendIds[i]);
        if (!other) continue;
        const Status status = Relations::Of(player, other->id);
        // "Accept all" may come right after one request was accepted by itself.
        if (status == (request.isApprove[i] ? Status::FRIEND : Status::NOT_EXIST)) ++done;
        if (status != Status::RESPONSE) continue;
        try {
            if (request.isApprove[i]) {
                MakeFriends(player, *other, server);
            } else {
                player.friends.Remove(other->id);
                Forget(player, *other, server);
            }
            ++done;
        } catch (const Refusal& refusal) {
            error = refusal.error;
        }
    }
    if (done == 0) throw Refusal{error};
    return {};
}

FriendRemoveResponse Remove(StoredPlayer& player, const FriendRemoveRequest& request, GameServer& server) {
    StoredPlayer& other = OtherOf(player, request.friendId, server);
    const Status status = Relations::Of(player, other.id);
    if (status != Status::FRIEND && status != Status::REQUESTED) throw Refusal{Error::NOT_A_FRIEND};
    player.friends.Remove(other.id);
    Forget(player, other, server);
    return {};
}

/// Tells another player that he can no longer whisper to this one, or can again. His client only keeps this
/// with the conversation and never asks for it, so it is also written there in case he is offline.
void SetWhisperLock(const StoredPlayer& player, StoredPlayer& other, bool isLocked, GameServer& server) {
    server.Change(other, [&] {
        // Damaged conversations must not keep anybody from blocking this player.
        Guarded("the lock of a conversation", [&] {
            other.EditDocument<Whispers>(PFPlayerDataKey::WHISPER, [&](auto& whispers) {
                if (const auto talk = whispers.Get(player.id)) talk->isBlockedByReceiver = isLocked;
            });
        });
    });
    server.Push(other, WhisperBlockMessageFromServer{.blockerId = player.id,
                                                     .blockerServer = player.Statistic("server"),
                                                     .blockerName = player.displayName,
                                                     .blockerAvatar = player.Statistic("avatar"),
                                                     .blockerFrame = player.Statistic("frame"),
                                                     .doLock = isLocked});
}

FriendBlockResponse Block(StoredPlayer& player, const FriendBlockRequest& request, GameServer& server) {
    StoredPlayer& other = OtherOf(player, request.friendId, server);
    if (Relations::Of(player, other.id) == Status::BLOCKED) throw Refusal{Error::PLAYER_HAS_BEEN_BLOCK};
    if (Relations::Count(player, Status::BLOCKED) >= QEVGameConst::MAX_BLOCK_PLAYER_COUNT)
        throw Refusal{Error::BLOCKED_LIST_FULL};
    player.friends[other.id] = Status::BLOCKED;
    Forget(player, other, server);
    SetWhisperLock(player, other, true, server);
    return {};
}

FriendUnBlockResponse Unblock(StoredPlayer& player, const FriendUnBlockRequest& request, GameServer& server) {
    StoredPlayer& other = OtherOf(player, request.friendId, server);
    if (Relations::Of(player, other.id) != Status::BLOCKED) return {};
    player.friends.Remove(other.id);
    SetWhisperLock(player, other, false, server);
    return {};
}

// --- Gifts: one to each friend a day, of a friend point each

void Send(const StoredPlayer& player, StoredPlayer& other, GameServer& server) {
    server.Change(other, [&] { AddGift(other, player.id); });
    server.Push(other, News{.notifyId = News::NEW_FRIEND_SEND_REWARD});
}

FriendSendAndReceiveGiftResponse Exchange(StoredPlayer& player,
                                          const FriendSendAndReceiveGiftRequest& request,
                                          GameServer& server) {
    auto gifts = player.Section<FriendReward>();
    std::vector<StoredPlayer*> receivers;
    for (const Text& id : request.sendList) {
        if (Relations::Of(player, id) != Status::FRIEND) throw Refusal{Error::NOT_A_FRIEND};
        StoredPlayer* other = server.Players().Find(id);
        if (!other || gifts.todaySent.Contains(id) ||
            gifts.todaySent.Count() >= QEVGameConst::MAX_DAILY_SEND_FRIEND_GIFT)
            continue;
        gifts.todaySent.push_back(id);
        receivers.push_back(other);
    }
    int& points = player.currencies["FP"];
    for (const Text& id : request.receiveList) {
        if (!gifts.todayGiftsFromFriends.Contains(id) || gifts.todayReceived.Contains(id) ||
            gifts.todayReceived.Count() >= QEVGameConst::MAX_DAILY_RECEIVE_FRIEND_GIFT)
            continue;
        gifts.todayReceived.push_back(id);
        points = SaturatedSum(points, QEVGameConst::FRIEND_POINTS_OF_GIFT);
    }
    player.SetSection(gifts);
    if (!receivers.empty()) player.CountAction("SEND_FRIEND_POINT", static_cast<int>(receivers.size()));
    for (StoredPlayer* other : receivers) Send(player, *other, server);
    return {};
}

// --- Requests about friends

FriendUpdateFriendNumResponse CountFriends(StoredPlayer& player,
                                           const FriendUpdateFriendNumRequest& request) {
    player.statistics["NumFriend"] = request.friendNum;
    return {};
}

GetPlayerListFriendResponse GetFriendList(StoredPlayer& player, const GetPlayerListFriendRequest& request,
                                          GameServer& server) {
    const StoredPlayer& other = OtherOf(player, request.pfId, server);
    return {.SerializedfriendInfos = FriendListOf(other, server.Players()).dump()};
}

const Answers answers(Ask, Answer, Remove, Block, Unblock, Exchange, CountFriends, GetFriendList);

// --- Daily changes

const PeriodicUpdate newGifts("gifts among friends", DayOf, [](StoredPlayer& player, GameServer& server) {
    FriendReward gifts{.lastUpdate = UtcTime::Now()};
    for (const StoredPlayer* other : Relations::FriendsOf(player, server.Players()))
        if (ComputerPlayers::Is(*other)) gifts.todayGiftsFromFriends.push_back(other->id);
    player.SetSection(gifts);
});

const SavedKey kHasAsked("house asked");

/// Some computer players ask a new player to be friends, so that he has company.
const PeriodicUpdate firstFriends("the house asks for friendship", [](StoredPlayer& player,
                                                                      GameServer& server) {
    constexpr int kWhoAsk = 5;
    const int home = player.Statistic("server");
    if (player.session.Get(kHasAsked) || ComputerPlayers::Is(player) ||
        !ComputerPlayers::Find(server.Players(), home, ComputerPlayers::kCount))
        return;  // tries again later, when computer players have been created
    player.session[kHasAsked] = 1;
    for (int i = 0; i < kWhoAsk; ++i) {
        const int number =
            1 + ComputerPlayers::kCount / kWhoAsk * i + ComputerPlayers::Choose(player, "friend", i, 12);
        const StoredPlayer* other = ComputerPlayers::Find(server.Players(), home, number);
        if (other && Relations::Of(player, other->id) == Status::NOT_EXIST)
            player.friends[other->id] = Status::RESPONSE;
    }
    server.Push(player, News{.notifyId = News::NEW_FRIEND_REQUEST});
});

}  // namespace
}  // namespace talvenor::backend
