#include "events/comeback/UIEventComebackFriend.h"

#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "foundation/ExtensionMethods.h"
#include "foundation/UtcTime.h"
#include "model/events/LoginRewards.h"
#include "model/net/messages/FriendMessages.h"
#include "model/social/FriendRecords.h"
#include "net/api/RequestSender.h"
#include "net/api/ServerAPINetwork.h"
#include "social/SocialSignals.h"
#include "social/friends/PFFriendManager.h"
#include "social/profile/PopupProfile.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/AvatarSlotComp.h"
#include "ui/widgets/PlayerRow.h"

namespace talvenor {

/// A player to send a friend request to, or an inactive friend to remove.
class UIComebackFriendComp : public PlayerRow {
public:
    Ref<Label> txtAddFriend;  // on the button of suggested players

    void LoadData(const PublicPlayer& player) {
        Show(player);
        if (player.status.value_or(0) != 0)
            TextStatus->SetText(GameUtils::GetStringTimeByTotalSecondsForChat(UtcTime::CurrentShiftSeconds() -
                                                                              *player.status));
        Avatar->OnClick = [this] {
            PopupProfile::ShowOf(Shown(), Visit(),
                                 {PopupProfile::Tab::Info, PopupProfile::Tab::Formation_Arena});
        };
        ShowRequest();
    }
    void ShowRequest() {
        // Some players accept at once, so friends also count as requested.
        const Text& id = Shown().id;
        const bool isAsked = PFFriendManager::IsSentFriendRequest(id) || PFFriendManager::IsFriend(id);
        if (txtAddFriend) txtAddFriend->SetText(Translate(isAsked ? "UI_REQUEST_SENT" : "UI_ADD_FRIEND"));
    }
    void SendFriendRequest() {
        const Text id = Shown().id;
        if (PFFriendManager::IsSentFriendRequest(id) || PFFriendManager::IsFriend(id)) return;
        PFFriendManager::RequestAddFriend(ask_, id, [this, id] {
            if (Shown().id == id) txtAddFriend->SetText(Translate("UI_REQUEST_SENT"));
        });
    }
    void OnClickedRemoveFriend() {
        PFFriendManager::RequestDeleteFriend(ask_, Shown().id, [this, id = Shown().id] {
            if (Shown().id == id) Owner().SetActive(false);
        });
    }

private:
    RequestSender ask_{this};
};
/// The same row with another button.
struct UIInactiveFriendComp : UIComebackFriendComp {};
DESCRIBE(UIComebackFriendComp, Extends<PlayerRow>(), MEMBERS(txtAddFriend),
         Operation<&Self::SendFriendRequest>(), Operation<&Self::OnClickedRemoveFriend>());
DESCRIBE(UIInactiveFriendComp, Extends<UIComebackFriendComp>());
DESCRIBE(UIEventComebackFriend, MEMBERS(txtFriendNum),
         Member<&Self::pnlContent>().Rows<UIComebackFriendComp>(), MEMBERS(pnlInactive),
         Member<&Self::pnlInactiveContent>().Rows<UIInactiveFriendComp>(),
         Operation<&Self::OnClickedRefreshed>(), Operation<&Self::OnClickedAddAll>(),
         Operation<&Self::OnHidePanelInActiveFriends>());

using Friends = PFFriendManager;

static PublicPlayer ToPublic(const FriendSuggestData& data) {
    return {.id = data.playerId,
            .name = data.playerName,
            .server = data.server,
            .avatar = data.playerIconId,
            .frame = data.playerFrameId,
            .level = data.level,
            .power = data.campaignPower,
            .stage = data.stage,
            .status = static_cast<int>(data.lastOnline - UtcTime::SHIFT_TIME)};
}

template <class Do>
static void ForEachRow(const Ref<SceneObject>& list, const Do& act) {
    for (int i = 0; i < list->ChildCount(); ++i)
        if (const Ref<SceneObject> row = list->Child(i); row->IsActive())
            act(*row->Get<UIComebackFriendComp>());
}

void UIEventComebackFriend::OnEnabled() {
    Messages::ListenWhileShown<&UIEventComebackFriend::OnFriendsChanged>(
        MessageType::OnDownloadFriendCompleted, this);
    Messages::ListenWhileShown<&UIEventComebackFriend::OnUnfriended>(MessageType::OnUnfriendRequest, this);
    Messages::ListenWhileShown<&UIEventComebackFriend::OnBlocked>(MessageType::OnBlockFriendRequest, this);
}
void UIEventComebackFriend::OnFriendsChanged() {
    ShowCount();
    ForEachRow(pnlContent, [](UIComebackFriendComp& row) { row.ShowRequest(); });
}
static void HideRow(const Ref<SceneObject>& content, const Text& id) {
    ForEachRow(content, [&](UIComebackFriendComp& row) {
        if (row.Shown().id == id) row.Owner().SetActive(false);
    });
}
void UIEventComebackFriend::OnUnfriended(const Text& id) { HideRow(pnlInactiveContent, id); }
void UIEventComebackFriend::OnBlocked(const Text& id) {
    HideRow(pnlInactiveContent, id);
    HideRow(pnlContent, id);
}

void UIEventComebackFriend::ShowCount() {
    txtFriendNum->SetText(
        Translate("UI_NAMED", Translate("UI_FRIENDS"),
                  Format("{0}/{1}", Friends::GetFriendList().size(), Friends::kMaxFriends)));
}

// --- Suggested players

static List<std::shared_ptr<FriendSuggestData>> SamplePlayers() {
    List<std::shared_ptr<FriendSuggestData>> players = kEmpty;
    for (const char* name : {"Borin", "Cleo", "Dusk & Dawn", "Elisabeth the Patient"})
        players.push_back(std::make_shared<FriendSuggestData>(
            FriendSuggestData{.playerId = name,
                              .playerIconId = 1 + players.Count(),
                              .level = 20 + 9 * players.Count(),
                              .server = 1,
                              .campaignPower = 40000,
                              .stage = 412,
                              .lastOnline = UtcTime::CurrentSeconds() - 5000 * players.Count(),
                              .playerName = name}));
    return players;
}

void UIEventComebackFriend::ShowFriends(bool isPreview) {
    pnlInactive->SetActive(false);
    if (isPreview) {
        poolData_ = SamplePlayers();
        return RenderListFriendSuggest();
    }
    ShowCount();
    CheckInactiveFriends();
    if (Friends::GetFriendList().empty())
        Friends::PullFriendInfos(true, false, [self = Ref(this)] {
            if (self) self->CheckInactiveFriends();
        });

    RenderListFriendSuggest();
    if (!poolData_.empty()) return;
    AskOnce(this, GetListFriendSuggestRequest{}, [this](GetListFriendSuggestResponse& answer) {
        if (answer.datas.IsNull()) return;
        poolData_ = answer.datas;
        RenderListFriendSuggest();
    });
}

void UIEventComebackFriend::RenderListFriendSuggest() {
    constexpr int kMax = 10;
    std::vector<PublicPlayer> players;
    for (const auto& data : ExtensionMethods::GetRandomElements(poolData_, kMax)) {
        const Text& id = data->playerId;
        if (!Friends::IsFriend(id) && !Friends::IsBlocked(id) && !Friends::CanApproveFriendRequest(id))
            players.push_back(ToPublic(*data));
    }
    Rows(pnlContent, players.size(), [&](int i, UIComebackFriendComp& row) { row.LoadData(players[i]); });
}

void UIEventComebackFriend::OnClickedAddAll() {
    ForEachRow(pnlContent, [](UIComebackFriendComp& row) { row.SendFriendRequest(); });
    ShowFloatingText("UI_REQUEST_SENT", FloatingType::OK);
}

// --- Inactive friends

bool UIEventComebackFriend::IsInactive(const FriendInfo& info) {
    constexpr int64_t kAway = 3 * UtcTime::SECOND_IN_DAY;
    const int status = info.Statistics.Get("status");  // 0: online
    return status != 0 && UtcTime::CurrentSeconds() - (int64_t{status} + UtcTime::SHIFT_TIME) > kAway;
}

void UIEventComebackFriend::CheckInactiveFriends() {
    const auto login = Me().Data.KeyReward.ComebackLoginReward;
    if (!login || login->viewedListFriendInactive) return;
    Friends::List away = Friends::GetFriendList();
    std::erase_if(away, [](const FriendInfo& info) { return !IsInactive(info); });
    if (away.empty()) return;
    Rows(pnlInactiveContent, away.size(),
         [&](int i, UIInactiveFriendComp& row) { row.LoadData(PublicPlayer::Of(away[i])); });
    pnlInactive->SetActive(true);
}

void UIEventComebackFriend::OnHidePanelInActiveFriends() {
    pnlInactive->SetActive(false);
    ServerAPINetwork::Tell(MarkAsSeenListInactiveFriendRequest{});
}

}  // namespace talvenor
