#include "social/friends/PFFriendManager.h"

#include <algorithm>

#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "foundation/SessionReset.h"
#include "foundation/UtcTime.h"
#include "model/data/PlayerSignals.h"
#include "model/net/Debugger.h"
#include "model/net/accounts/PlayFabJson.h"
#include "model/net/messages/FriendMessages.h"
#include "net/NetSignals.h"
#include "net/accounts/PlayFabClient.h"
#include "net/api/APINetworkHandler.h"
#include "net/api/Pushes.h"
#include "net/api/RequestSender.h"
#include "net/api/ServerAPINetwork.h"
#include "social/SocialSignals.h"
#include "social/friends/FriendGifts.h"
#include "social/mercenaries/MercenaryManager.h"
#include "ui/UIManager.h"

namespace talvenor {
namespace {

using Json = PlayFabClient::Json;
using Texts = List<Text>;

/// Returns which parts of a profile the friends' screens need.
Json Shown() { return {{"ShowDisplayName", true}, {"ShowStatistics", true}, {"ShowTags", false}}; }

PFFriend::List ReadList(const Json& entries) {
    PFFriend::List infos;
    for (const Json& entry : entries) infos.push_back(FriendInfo::Read(entry));
    return infos;
}

/// Sends a request to the game server. `change` runs after a success, even if the screen has gone.
template <class Question, class Change>
void AskServer(RequestSender& ask, Question question, Change change, PFFriendManager::Done done = {}) {
    ask.Ask(
        std::move(question), [change = std::move(change)](auto&) { change(); },
        [done = std::move(done)] {
            if (done) done();
        });
}

/// Tells the chat that the player has blocked somebody, or unblocked him.
void NotifyChat(const Text& id, bool isBlocked) {
    Messages::Send(MessageType::UpdateChannelChatMessage, id, isBlocked);
}

/// Fetches the friend list again, but only after the battle if there is one.
void PullNewList() {
    if (GameManager::IsInBattle())
        PFFriendManager::NeedPullFriendList = true;
    else
        PFFriendManager::PullFriendInfos(true);
}

void OnFriendNotifyFromServer(FriendNotifyFromServerMessage& message, ClientDataPlayer&) {
    using News = FriendNotifyFromServerMessage;
    Debugger::Write("Receive friend notify {0}", message.notifyId);
    switch (message.notifyId) {
        case News::NEW_FRIEND_APPROVE:
            MercenaryManager::ForceDownloadInNextFetch();
            [[fallthrough]];
        case News::NEW_FRIEND_REQUEST:
        case News::HAVE_BEEN_REMOVE:
            PullNewList();
            break;
        case News::NEW_FRIEND_SEND_REWARD:
        case News::APPROVE_REJECT_MERCENARY:
        case News::RECEIVE_MERCENARY_REQUEST:
        case News::REVOKE_MERCENARY_REQUEST:
            if (GameManager::IsInBattle())
                PFFriendManager::NeedPullKeyFriend = true;
            else
                PFFriendManager::PullKeyFriend();
            break;
        default:
            return;
    }
    if (message.notifyId != News::APPROVE_REJECT_MERCENARY) return;
    MercenaryManager::ForceDownloadInNextFetch();
    Messages::Send(MessageType::OnMercenaryChanged);
    UIManager::Instance().HideDialog(UIDialogName::PopupMercenaryApplicant);
}

const bool followsFriends = [] {
    OnPush<FriendNotifyFromServerMessage>().Add<&OnFriendNotifyFromServer>();
    OnSessionReset().Add<&PFFriendManager::ClearAll>();
    Messages::Of(MessageType::OnReLoginSuccessful).Add([] {
        MercenaryManager::ForceDownloadInNextFetch();
        PullNewList();
    });
    Messages::Of(MessageType::OnResetGame).Add([](const auto&) {  // fetches what a battle has delayed
        if (PFFriendManager::NeedPullFriendList) PFFriendManager::PullFriendInfos(true);
        if (PFFriendManager::NeedPullKeyFriend) PFFriendManager::PullKeyFriend();
    });
    APINetworkHandler::OnFirstConnected().Add([](ClientDataPlayer&) {
        PFFriendManager::ClearAll();
        PFFriendManager::PullFriendInfos(false, false, [] {  // so that their heroes are there when asked for
            if (!PFFriendManager::GetFriendList().empty()) MercenaryManager::FetchShareHeroes();
        });
    });
    return true;
}();

}  // namespace

Text PFFriendManager::GetDisplayName(std::string_view id) {
    const FriendInfo* info = GetFriendInfo(id);
    return info ? info->TitleDisplayName : Text();
}

PFFriendManager::List PFFriendManager::FindByStatistic(std::string_view statistic, int value) {
    List friends = GetFriendList();
    std::erase_if(friends,
                  [&](const FriendInfo& info) { return info.GetStatisticOfServer(statistic) != value; });
    return friends;
}

bool PFFriendManager::PullFriendInfos(bool force, bool showLoading, std::function<void()> done) {
    if (!force && (FriendInfos.IsLoad || isDownloading_)) return FriendInfos.IsLoad;
    if (showLoading) UIManager::Instance().ShowLoading();
    NeedPullFriendList = false;
    isDownloading_ = true;
    lastPullFriendList_ = UtcTime::CurrentSeconds();
    PlayFabClient::Ask(
        "GetFriendsList",
        {{"IncludeFacebookFriends", false}, {"IncludeSteamFriends", false}, {"ProfileConstraints", Shown()}},
        [=, sent = ++downloads_](const Json& data, const PlayFabError& error) {
            if (showLoading) UIManager::Instance().HideLoading();
            if (sent != downloads_) return;  // a newer request is under way
            isDownloading_ = false;
            if (error) return LogError("Can not load friend infos");
            FriendInfos.ImportFromPlayFab(ReadList(playfab::MemberOf(data, "Friends")));
            Messages::Send(MessageType::OnDownloadFriendCompleted);
            if (done) done();
        });
    return false;
}

void PFFriendManager::CheckIntervalPullFriendList() {
    constexpr int kInterval = 60;
    if (UtcTime::CurrentSeconds() < lastPullFriendList_ + kInterval) return;
    LogInfo("IntervalPullFriendList");
    PullFriendInfos(true);
}

void PFFriendManager::PullKeyFriend(std::function<void(bool)> done) {
    NeedPullKeyFriend = false;
    if (!PlayerMe()) return;
    PlayFabClient::Ask(
        "GetUserReadOnlyData", {{"PlayFabId", Me().PlayerId}, {"Keys", Texts{"Friend"}}},
        [done = std::move(done), id = Me().PlayerId](const Json& data, const PlayFabError& error) {
            ClientDataPlayer* me = PlayerMe();
            const bool isDone = !error && me && me->PlayerId == id;
            if (isDone) me->UpdateDataFromPayload(playfab::TextsOf(data, "Data"));
            if (done) done(isDone);
            if (!isDone) return;
            Messages::Send(MessageType::OnKeyFriendChanged);
            Messages::Send(MessageType::OnMercenaryChanged);
        });
}

void PFFriendManager::SearchFriend(const Text& input, const Found& done) {
    const auto byName = [=] {
        FindPlayFabIdFromDisplayName(input, true, [=](const Text& marked, const PlayFabError&) {
            if (!marked.empty()) return GetProfile(marked, done);
            FindPlayFabIdFromDisplayName(input, false, [=](const Text& plain, const PlayFabError& error) {
                if (plain.empty()) return done(nullptr, error);
                GetProfile(plain, done);
            });
        });
    };
    const bool mayBeId =
        input.size() >= 14 && input.size() <= 18 &&
        std::ranges::all_of(input, [](unsigned char sign) { return sign < 128 && std::isalnum(sign); });
    if (!mayBeId) return byName();
    GetProfile(input, [=](const FriendInfo* found, const PlayFabError& error) {
        found ? done(found, error) : byName();
    });
}

void PFFriendManager::FindPlayFabIdFromDisplayName(
    const Text& name, bool addEmptySpace, std::function<void(const Text&, const PlayFabError&)> done) {
    LogInfo("GetAccountInfo: {}", name);
    PlayFabClient::Ask("GetAccountInfo", {{"TitleDisplayName", name + (addEmptySpace ? "\u200B" : "")}},
                       [done = std::move(done)](const Json& data, const PlayFabError& error) {
                           if (error) LogInfo("{}", error.GenerateErrorReport());
                           const Text id =
                               playfab::TextOf(playfab::MemberOf(data, "AccountInfo"), "PlayFabId");
                           if (!error) LogInfo("Search result: playfabId from display name = {}", id);
                           done(error ? Text() : id, error);
                       });
}

void PFFriendManager::GetProfile(const Text& id, const Found& done) {
    PlayFabClient::Ask("GetPlayerProfile", {{"PlayFabId", id}, {"ProfileConstraints", Shown()}},
                       [done](const Json& data, const PlayFabError& error) {
                           if (error) return LogInfo("{}", error.GenerateErrorReport()), done(nullptr, error);
                           const FriendInfo found =
                               FriendInfo::ReadProfile(playfab::MemberOf(data, "PlayerProfile"));
                           done(&found, error);
                       });
}

void PFFriendManager::GetPlayerFriendList(const Text& id, std::function<void(const List&)> done) {
    if (const PFFriend* known = playerFriends_.Find(id)) {
        if (done) done(known->All());
        return;
    }
    AskOnce(
        kForever, GetPlayerListFriendRequest{.pfId = id},
        [=](GetPlayerListFriendResponse& answer) {
            const Json list = Json::parse(std::string_view(answer.SerializedfriendInfos), nullptr, false);
            playerFriends_[id].ImportFromPlayFab(list.is_array() ? ReadList(list) : List());
            if (done) done(playerFriends_[id].All());
        },
        [=] {
            if (done) done({});
        });
}

bool PFFriendManager::IsBlockedByPlayer(const Text& id) {
    const PFFriend* known = playerFriends_.Find(id);
    return known && known->IsBlock(Me().PlayerId);
}

/// Adds a friend at once if the other player has asked first, or if he is a computer player.
void PFFriendManager::RequestAddFriend(RequestSender& ask, const Text& id, Done done) {
    const auto change = [] {
        MercenaryManager::ForceDownloadInNextFetch();
        PullFriendInfos(true);
    };
    AskServer(ask, FriendAddRequest{.friendId = id}, change, std::move(done));
}

/// Fetches the list again, because only that tells whether a player was accepted: his own list may be full.
void PFFriendManager::RequestApproveFriends(RequestSender& ask, const Texts& ids, bool isApprove, Done done) {
    talvenor::List<bool> answers = kEmpty;
    answers.assign(ids.size(), isApprove);
    const auto change = [ids, isApprove] {
        for (const Text& id : ids) isApprove ? FriendInfos.Accept(id) : FriendInfos.Remove(id);
        Messages::Send(MessageType::OnDownloadFriendCompleted);
        if (!isApprove) return;
        MercenaryManager::ForceDownloadInNextFetch();
        PullFriendInfos(true);
    };
    AskServer(ask, FriendApproveRequest{.friendIds = ids, .isApprove = answers}, change, std::move(done));
}

void PFFriendManager::RequestDeleteFriend(RequestSender& ask, const Text& id, Done done) {
    const auto change = [id] {
        FriendInfos.Remove(id);
        Messages::Send(MessageType::OnDownloadFriendCompleted);
        PullFriendInfos(true);
    };
    AskServer(ask, FriendRemoveRequest{.friendId = id}, change, std::move(done));
}

void PFFriendManager::RequestSendAndReceiveGift(RequestSender& ask, const Texts& sendList,
                                                const Texts& receiveList) {
    const char* success = receiveList.empty() ? "UI_GIFT_SUCCESSFULLY_SENT"
                          : sendList.empty()  ? "UI_GIFT_COLLECTED"
                                              : "UI_GIFT_SUCCESSFULLY_EXCHANGED";
    const auto change = [=] {  // the server ignores gifts beyond the day's limit
        const FriendGifts now = FriendGifts::Now();
        const bool isDone =
            std::ranges::any_of(sendList, [&](const Text& id) { return now.IsSent(id); }) ||
            std::ranges::any_of(receiveList, [&](const Text& id) { return now.IsCollected(id); });
        isDone ? ShowFloatingText(success, FloatingType::OK) : ShowFloatingText("UI_NOTHING_COLLECT_OR_SEND");
        Messages::Send(MessageType::OnDownloadFriendCompleted);
    };
    AskServer(ask, FriendSendAndReceiveGiftRequest{.sendList = sendList, .receiveList = receiveList}, change);
}

void PFFriendManager::RequestBlockFriend(RequestSender& ask, const Text& id, int server, Done done) {
    const auto change = [id] { PullFriendInfos(true, false, [id] { NotifyChat(id, true); }); };
    AskServer(ask, FriendBlockRequest{.friendId = id, .friendServer = server}, change, std::move(done));
}

void PFFriendManager::RequestUnBlockFriend(RequestSender& ask, const Text& id, int server, Done done) {
    const auto change = [id] {
        FriendInfos.Remove(id);
        NotifyChat(id, false);
        Messages::Send(MessageType::OnDownloadFriendCompleted);
        PullFriendInfos(true);
    };
    AskServer(ask, FriendUnBlockRequest{.friendId = id, .friendServer = server}, change, std::move(done));
}

void PFFriendManager::UpdateFriendNumToServer() {
    const int count = static_cast<int>(FriendInfos.All().size());
    ServerAPINetwork::Tell(FriendUpdateFriendNumRequest{.friendNum = count});
}

void PFFriendManager::ClearAll() {
    ++downloads_;  // what is under way belongs to the old session
    isDownloading_ = false;
    FriendInfos = PFFriend();
    playerFriends_ = kEmpty;
}

}  // namespace talvenor
