#include "social/friends/PFFriendManager.h"

#include <algorithm>

#include "battle/GameManager.h"
#include "data/ClientDataPlayer.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "foundation/MessageType.h"
#include "foundation/SessionReset.h"
#include "foundation/UtcTime.h"
#include "heroes/mercenaries/MercenaryManager.h"
#include "net/Debugger.h"
#include "net/accounts/PlayFabClient.h"
#include "net/accounts/PlayFabJson.h"
#include "net/api/APINetworkHandler.h"
#include "net/api/Pushes.h"
#include "net/api/ServerAPINetwork.h"
#include "net/codes/NetAPIErrorCode.h"
#include "net/messages/FriendMessages.h"
#include "ui/UIManager.h"

namespace talvenor {
namespace {

using Json = PlayFabClient::Json;
using Texts = List<Text>;

/// Of a profile, what friends' screens show.
Json Shown() { return {{"ShowDisplayName", true}, {"ShowStatistics", true}, {"ShowTags", false}}; }

PFFriend::List ReadList(const Json& entries) {
    PFFriend::List infos;
    for (const Json& entry : entries) infos.push_back(FriendInfo::Read(entry));
    return infos;
}

/// Sends a request and logs how it went; `done` gets the error, 0 for none.
template <class Question>
void AskServer(const char* name, Question question, float showLoadingAfter,
               std::function<void(int error, ClientDataPlayer* player)> done,
               const std::string& details = "") {
    using Answer = typename Question::Answer;
    Debugger::Write("NET: {0}...{1}", name, details);
    ServerAPINetwork::Instance().SendRequest(
        std::move(question), {.success =
                                  [name, done](Answer&, ClientDataPlayer& player) {
                                      Debugger::Write("NET: {0} SUCCESS", name);
                                      if (done) done(0, &player);
                                  },
                              .error =
                                  [name, done](Answer&, int error) {
                                      Debugger::Write("Receive error {0}, error={1}", name,
                                                      Debugger::FindConstName<NetAPIErrorCode>(error));
                                      if (done) done(error, nullptr);
                                  },
                              .showLoadingAfter = showLoadingAfter});
}
/// For those who only want to know whether it worked.
PFFriendManager::Result Whether(PFFriendManager::Success done) {
    return [done = std::move(done)](int error, ClientDataPlayer* player) {
        if (done) done(error == 0, player);
    };
}

constexpr float kSoon = 0, kSomewhatLater = 0.5f;

void OnFriendNotifyFromServer(FriendNotifyFromServerMessage& message, ClientDataPlayer&) {
    using News = FriendNotifyFromServerMessage;
    Debugger::Write("Receive friend notify {0}", message.notifyId);
    const bool isFighting = GameManager::instance && GameManager::instance->gamePhase() != GamePhase::NONE;
    switch (message.notifyId) {
        case News::NEW_FRIEND_APPROVE:
            MercenaryManager::ForceDownloadInNextFetch();
            [[fallthrough]];
        case News::NEW_FRIEND_REQUEST:
        case News::HAVE_BEEN_REMOVE:
            if (isFighting)
                PFFriendManager::NeedPullFriendList = true;
            else
                PFFriendManager::PullFriendInfos(true);
            break;
        case News::NEW_FRIEND_SEND_REWARD:
        case News::APPROVE_REJECT_MERCENARY:
        case News::RECEIVE_MERCENARY_REQUEST:
        case News::REVOKE_MERCENARY_REQUEST:
            if (isFighting)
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

const bool follows = [] {
    OnPush<FriendNotifyFromServerMessage>().Add<&OnFriendNotifyFromServer>();
    OnSessionReset().Add<&PFFriendManager::ClearAll>();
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

PFFriendManager::List PFFriendManager::FindAt(std::string_view statistic, int value) {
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
            if (sent != downloads_) return;  // a newer one knows better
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
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (!me) return;
    PlayFabClient::Ask(
        "GetUserReadOnlyData", {{"PlayFabId", me->PlayerId}, {"Keys", Texts{"Friend"}}},
        [done = std::move(done), id = me->PlayerId](const Json& data, const PlayFabError& error) {
            ClientDataPlayer* now = ClientDataPlayer::PlayerMe();
            const bool isDone = !error && now && now->PlayerId == id;
            if (isDone) now->UpdateDataFromPayload(playfab::TextsOf(data, "Data"));
            if (done) done(isDone);
            if (!isDone) return;
            Messages::Send(MessageType::OnKeyFriendChanged);
            Messages::Send(MessageType::OnMercenaryChanged);
        });
}

void PFFriendManager::SearchFriend(const Text& input, const Found& done) {
    const auto byName = [=] {
        FindPlayFabIdFromDisplayName(input, true, [=](const Text& marked) {
            if (!marked.empty()) return GetProfile(marked, done);
            FindPlayFabIdFromDisplayName(input, false, [=](const Text& plain) {
                if (plain.empty()) return done(nullptr);
                GetProfile(plain, done);
            });
        });
    };
    const bool mayBeId =
        input.size() >= 14 && input.size() <= 18 &&
        std::ranges::all_of(input, [](unsigned char sign) { return sign < 128 && std::isalnum(sign); });
    if (!mayBeId) return byName();
    GetProfile(input, [=](const FriendInfo* found) { found ? done(found) : byName(); });
}

void PFFriendManager::FindPlayFabIdFromDisplayName(const Text& name, bool addEmptySpace,
                                                   std::function<void(const Text&)> done) {
    LogInfo("GetAccountInfo: {}", name);
    PlayFabClient::Ask("GetAccountInfo", {{"TitleDisplayName", name + (addEmptySpace ? "\u200B" : "")}},
                       [done = std::move(done)](const Json& data, const PlayFabError& error) {
                           if (error) LogInfo("{}", error.GenerateErrorReport());
                           const Text id =
                               playfab::TextOf(playfab::MemberOf(data, "AccountInfo"), "PlayFabId");
                           if (!error) LogInfo("Search result: playfabId from display name = {}", id);
                           done(error ? Text() : id);
                       });
}

void PFFriendManager::GetProfile(const Text& id, const Found& done) {
    PlayFabClient::Ask("GetPlayerProfile", {{"PlayFabId", id}, {"ProfileConstraints", Shown()}},
                       [done](const Json& data, const PlayFabError& error) {
                           if (error) return LogInfo("{}", error.GenerateErrorReport()), done(nullptr);
                           const FriendInfo found =
                               FriendInfo::ReadProfile(playfab::MemberOf(data, "PlayerProfile"));
                           done(&found);
                       });
}

void PFFriendManager::GetPlayerFriendList(const Text& id, std::function<void(const List&)> done) {
    if (const PFFriend* known = playerFriends_.Find(id)) {
        if (done) done(known->All());
        return;
    }
    ServerAPINetwork::Instance().SendRequest(
        GetPlayerListFriendRequest{.pfId = id},
        {.success =
             [=](GetPlayerListFriendResponse& answer, ClientDataPlayer&) {
                 const Json list =
                     Json::parse(std::string_view(answer.SerializedfriendInfos), nullptr, false);
                 playerFriends_[id].ImportFromPlayFab(list.is_array() ? ReadList(list) : List());
                 if (done) done(playerFriends_[id].All());
             },
         .error =
             [=](GetPlayerListFriendResponse&, int error) {
                 if (done) done({});
             }});
}

bool PFFriendManager::IsBlockedByPlayer(const Text& id) {
    const PFFriend* known = playerFriends_.Find(id);
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    return known && me && known->IsBlock(me->PlayerId);
}

void PFFriendManager::RequestAddFriend(const Text& id, Result done) {
    AskServer("RequestAddFriend", FriendAddRequest{.friendId = id}, kSoon, std::move(done));
}
void PFFriendManager::RequestApproveFriends(const Texts& ids, const talvenor::List<bool>& isApprove,
                                            Success done) {
    AskServer("RequestApproveFriends", FriendApproveRequest{.friendIds = ids, .isApprove = isApprove},
              kSomewhatLater, Whether(std::move(done)));
}
void PFFriendManager::RequestDeleteFriend(const Text& id, Success done) {
    AskServer("RequestDeleteFriend", FriendRemoveRequest{.friendId = id}, kSomewhatLater,
              [=](int error, ClientDataPlayer* player) {
                  if (!error) FriendInfos.Remove(id);
                  if (done) done(error == 0, player);
                  Messages::Send(MessageType::OnDownloadFriendCompleted);
              });
}
void PFFriendManager::RequestSendAndReceiveGift(const Texts& sendList, const Texts& receiveList,
                                                Success done) {
    AskServer(
        "RequestSendAndReceiveGift",
        FriendSendAndReceiveGiftRequest{.sendList = sendList, .receiveList = receiveList}, kSomewhatLater,
        [=](int error, ClientDataPlayer* player) {
            if (done) done(error == 0, player);
            Messages::Send(MessageType::OnDownloadFriendCompleted);
        },
        " " + std::to_string(sendList.Count()) + ", " + std::to_string(receiveList.Count()));
}
void PFFriendManager::RequestBlockFriend(const Text& id, int server, Result done) {
    AskServer("RequestBlockFriend", FriendBlockRequest{.friendId = id, .friendServer = server},
              kSomewhatLater, std::move(done));
}
void PFFriendManager::RequestUnBlockFriend(const Text& id, int server, Result done) {
    AskServer("RequestUnBlockFriend", FriendUnBlockRequest{.friendId = id, .friendServer = server},
              kSomewhatLater, std::move(done));
}
void PFFriendManager::UpdateFriendNumToServer(std::function<void()> done) {
    const int count = static_cast<int>(FriendInfos.All().size());
    ServerAPINetwork::Instance().SendRequest(
        FriendUpdateFriendNumRequest{.friendNum = count},
        {.success = [done = std::move(done)](FriendUpdateFriendNumResponse&, ClientDataPlayer&) {
            if (done) done();
        }});
}

void PFFriendManager::ClearAll() {
    ++downloads_;  // what is under way belongs to the old session
    isDownloading_ = false;
    FriendInfos = PFFriend();
    playerFriends_ = kEmpty;
}

}  // namespace talvenor
