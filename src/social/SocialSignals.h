#pragma once

#include <memory>

#include "engine/core/Messages.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

struct ChatMessage;
struct ClanApplication;
struct ClanCommonMessage;
struct ClanExpPointMessageServer;
struct ClanMember;
struct SharedClanInfo;
enum class ClanBossType : int;
enum class ClanRoleType : int;

/// Clans, friends, chat, mails and profiles.
namespace MessageType {

constexpr Signal<int> OnMainMenuChangeUserAvatar{"OnMainMenuChangeUserAvatar"};
constexpr Signal<int> OnMainMenuChangeUserFrame{"OnMainMenuChangeUserFrame"};
constexpr Signal<> OnReadMail{"OnReadMail"};
constexpr Signal<> OnDeleteMailSuccess{"OnDeleteMailSuccess"};

// Friends. The ids are those of other players.
constexpr Signal<Text> OnBlockFriendRequest{"OnBlockFriendRequest"};
constexpr Signal<Text> OnSendFriendRequest{"OnSendFriendRequest"};
constexpr Signal<Text> OnApproveFriendRequest{"OnApproveFriendRequest"};
constexpr Signal<Text> OnUnfriendRequest{"OnUnfriendRequest"};
constexpr Signal<> OnDownloadFriendCompleted{"OnDownloadFriendCompleted"};
constexpr Signal<> OnClaimReferralReward{"OnClaimReferralReward"};

constexpr Signal<std::shared_ptr<ChatMessage>> OnReceiveNewMessage{"OnReceiveNewMessage"};
constexpr Signal<> OnMoveToWhisper{"OnMoveToWhisper"};
constexpr Signal<> OnReceiverFlagGuestChangeInfo{"OnReceiverFlagGuestChangeInfo"};

// The player and his clan.
constexpr Signal<> OnClanPlayerCreated{"OnClanPlayerCreated"};
constexpr Signal<> OnClanPlayerMeJoinedClan{"OnClanPlayerMeJoinedClan"};
constexpr Signal<> OnClanPlayerMeLeft{"OnClanPlayerMeLeft"};
constexpr Signal<> OnClanPlayerMeBeKicked{"OnClanPlayerMeBeKicked"};
constexpr Signal<ClanRoleType> OnClanPlayerMeChangedRole{"OnClanPlayerMeChangedRole"};
constexpr Signal<> OnClanLeaveSuccess{"OnClanLeaveSuccess"};
constexpr Signal<> OnClanCheckedInSuccess{"OnClanCheckedInSuccess"};
constexpr Signal<> OnPlayerMeClaimedClanGift{"OnPlayerMeClaimedClanGift"};

// What happens in the clan.
constexpr Signal<List<std::shared_ptr<ClanCommonMessage>>> OnReceiveClanMessageFromServer{
    "OnReceiveClanMessageFromServer"};
constexpr Signal<std::shared_ptr<ClanMember>> OnClanNewPlayerJoined{"OnClanNewPlayerJoined"};
constexpr Signal<Text> OnClanPlayerLeft{"OnClanPlayerLeft"};          // his id
constexpr Signal<Text> OnClanPlayerBeKicked{"OnClanMemberBeKicked"};  // his id
constexpr Signal<> OnClanChangeMemberRole{"OnClanChangeMemberRole"};
constexpr Signal<std::shared_ptr<ClanApplication>> OnClanReceiveNewApplicant{"OnClanReceiveNewApplicant"};
constexpr Signal<> OnClanAcceptApplicant{"OnClanAcceptApplicant"};
constexpr Signal<> OnClanRemoveApplicant{"OnClanRemoveApplicant"};
constexpr Signal<int> OnClanReceiveCheckedInMessage{"OnClanReceiveCheckedInMessage"};  // how many today
constexpr Signal<ClanExpPointMessageServer> OnClanReceiveExpPointMessage{"OnClanReceiveExpPointMessage"};
constexpr Signal<> OnClanReceiveNewGift{"OnClanReceiveNewGift"};
constexpr Signal<> OnClanClaimedGift{"OnClanClaimedGift"};
constexpr Signal<ClanBossType> OnClanReceiveStartHuntingMessage{"OnClanReceiveStartHuntingMessage"};
constexpr Signal<> OnClanBossHuntingComplete{"OnClanBossHuntingComplete"};
constexpr Signal<bool> OnClanWarUpdate{"OnClanWarUpdate"};  // true if the server pushed it
constexpr Signal<List<std::shared_ptr<ClanCommonMessage>>> OnClanWarChatReceived{"OnClanWarChatReceived"};

// The clan's applicants and settings.
constexpr Signal<Text> OnAcceptMember{"OnAcceptMember"};  // the applicant's id
constexpr Signal<Text> OnIgnoreMember{"OnIgnoreMember"};
constexpr Signal<int> OnChangeBadge{"OnChangeBadge"};
constexpr Signal<Text> OnClanLanguageChanged{"OnClanLanguageChanged"};
constexpr Signal<Text> OnClanNameChanged{"OnClanNameChanged"};
constexpr Signal<std::shared_ptr<SharedClanInfo>> OnClanChangedSetting{"OnClanChangedSetting"};

}  // namespace MessageType

}  // namespace talvenor
