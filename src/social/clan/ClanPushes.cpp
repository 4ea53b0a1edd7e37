#include <exception>
#include <utility>

#include "data/PFDataManager.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Json.h"
#include "engine/values/FindBy.h"
#include "engine/values/Map.h"
#include "foundation/UtcTime.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/PlayerNotice.h"
#include "model/net/messages/ClanMessages.h"
#include "model/net/messages/ClanWarMessages.h"
#include "model/social/ClanActivity.h"
#include "model/social/ClanChat.h"
#include "model/social/ClanPlayer.h"
#include "model/social/MasterClan.h"
#include "net/api/Pushes.h"
#include "social/SocialSignals.h"
#include "social/clan/ClientClanManager.h"

namespace talvenor {
namespace {

using Manager = ClientClanManager;
using News = std::shared_ptr<ClanCommonMessage>;

template <class T>
T Read(const Text& json) {
    auto read = FromJson<T>(json);
    if (!read) throw std::runtime_error(read.Error());
    return std::move(*read);
}

// --- News, which the chat shows as well

void OnJoined(const News& news, const ClientDataPlayer& player) {
    const auto member = std::make_shared<ClanMember>(Read<ClanMember>(news->customData));
    Manager::AddMemberToMyClan(member);
    if (Manager::myClan) Manager::myClan->RemoveApplication(member->playFabId);
    Messages::Send(MessageType::OnClanNewPlayerJoined, member);
    if (member->playFabId == player.PlayerId) Messages::Send(MessageType::OnClanPlayerMeJoinedClan);
}

void OnKicked(const News& news, const ClientDataPlayer& player) {
    const auto kicked = Read<Map<Text, Text>>(news->customData);  // id and name
    if (kicked.empty()) return;
    const Text id = kicked.At(0).first;
    Manager::RemoveMember(id);
    if (id != player.PlayerId) return Messages::Send(MessageType::OnClanPlayerBeKicked, id);
    Manager::EndMembership(Manager::Reason::KICKED);
}

void OnChangedSetting(const News& news) {
    const auto info = std::make_shared<SharedClanInfo>(Read<SharedClanInfo>(news->customData));
    if (Manager::myClan) {
        info->CountMember = Manager::myClan->sharedInfo->CountMember;
        Manager::myClan->sharedInfo = info;
    }
    Messages::Send(MessageType::OnClanChangedSetting, info);
}

void OnChangedRole(const News& news) {
    ClanMember* member = Manager::myClan ? Manager::myClan->FindMemberById(news->senderId) : nullptr;
    if (member) member->role = news->ParseSysMessageToRole();
    Messages::Send(MessageType::OnClanChangeMemberRole);
}

void Apply(const News& news, const ClientDataPlayer& player) {
    using enum EClanSystemMessage;
    switch (news->sysMsg) {
        case PLAYER_JOIN_CLAN:
            return OnJoined(news, player);
        case PLAYER_LEFT_CLAN:
            Manager::RemoveMember(news->senderId);
            return Messages::Send(MessageType::OnClanPlayerLeft, news->senderId);
        case PLAYER_BE_KICKED:
            return OnKicked(news, player);
        case PLAYER_CHANGED_SETTING:
            return OnChangedSetting(news);
        case PLAYER_PROMOTED_TO_ELDER:
        case PLAYER_PROMOTED_TO_CLAN_DEPUTY:
        case PLAYER_PROMOTED_TO_CLAN_MASTER:
        case PLAYER_DEMOTED_TO_ELDER:
        case PLAYER_DEMOTED_TO_MEMBER:
            return OnChangedRole(news);
        default:
            return;
    }
}

void OnReceiveCommonMessage(ClanCommonMessageServer& message, ClientDataPlayer& player) {
    std::erase(message.contents, nullptr);
    if (message.contents.empty()) return;
    Manager::MessageHistory().AddMessages(message.contents);
    Messages::Send(MessageType::OnReceiveClanMessageFromServer, message.contents);
    for (const News& news : message.contents) {
        try {  // an error must not hide a kick that comes after it
            Apply(news, player);
        } catch (const std::exception& error) {
            LogError("News of the clan can't be read: {}", error.what());
        }
    }
}

// --- What happens to the clan

void OnReceiveStartHuntingMessage(ClanStartHuntingBossMessageServer& message, ClientDataPlayer& player) {
    if (!Manager::myClan) return;
    Manager::myClan->sharedInfo->pointHunting = message.newHuntingPoint;
    Manager::myClan->sharedInfo->timeSessionBossQoD = message.timeSession;
    if (player.Data.KeyClan.activity) player.Data.KeyClan.activity->dailyBossQOD = 0;
    Messages::Send(MessageType::OnClanReceiveStartHuntingMessage, message.bossType);
}

void OnReceiveMemberCheckedInMessage(ClanMemberCheckedInMessageServer& message, ClientDataPlayer&) {
    if (!Manager::myClan) return;
    Manager::myClan->sharedInfo->totalCheckedIn = message.totalCheckedIn;
    Messages::Send(MessageType::OnClanReceiveCheckedInMessage, message.totalCheckedIn);
}

void OnReceiveExpPointMessage(ClanExpPointMessageServer& message, ClientDataPlayer&) {
    if (!Manager::myClan) return;
    SharedClanInfo& clan = *Manager::myClan->sharedInfo;
    clan.expPoint = message.exp;
    clan.pointHunting = message.pointHunting;
    clan.level = message.level;
    Messages::Send(MessageType::OnClanReceiveExpPointMessage, message);
}

void OnReceiveNewApplicant(ClanNewApplicantMessageServer& message, ClientDataPlayer&) {
    const auto& applicant = message.applicant;
    if (!Manager::myClan || !applicant) return;
    if (FindBy(Manager::myClan->applications, &ClanApplication::playFabId, applicant->playFabId)) return;
    Manager::myClan->AddApplication(applicant);
    Messages::Send(MessageType::OnClanReceiveNewApplicant, applicant);
}

/// Returns the clan's gift with this id, or null for a new one.
ClanGift* FindGift(int id) {
    return FindBy(Manager::myClan->sharedInfo->giftCandidates, &ClanGift::id, id).get();
}

void OnReceiveNewGift(ClanNewGiftMessageServer& message, ClientDataPlayer&) {
    if (!Manager::myClan || !message.gift || FindGift(message.gift->id)) return;
    Manager::myClan->sharedInfo->giftCandidates.push_back(message.gift);
    PFDataManager::Instance().EditNotices(
        [](PlayerNotice& notices) { notices.dateTimeNewGift = UtcTime::ToDay(); });
    Messages::Send(MessageType::OnClanReceiveNewGift);
}

void OnReceiveClaimedGift(ClanClaimedGiftMessageServer& message, ClientDataPlayer&) {
    ClanGift* gift = Manager::myClan ? FindGift(message.id) : nullptr;
    if (!gift) return;
    gift->numClaimed = message.numClaimed;
    gift->maxClaimed = message.maxClaimed;
    Messages::Send(MessageType::OnClanClaimedGift);
}

// --- The war

void TakeOver(const ClanOpponentBattleData& seen, ClanWar& enemy) {
    enemy.conquestPoint = seen.conquestPoint;
    enemy.totalWarTicket = seen.totalWarTicket;
    enemy.ticketUsed = seen.ticketUsed;
    for (const auto& [tower, bases] : seen.listTowerDefenseStatus)
        for (const auto& now : bases) {
            const auto base = now ? enemy.GetOwnTowerDefenseBase(tower, now->id) : nullptr;
            if (!base) continue;
            base->conquestPoint = now->conquestPoint;
            base->numDefSuccess = now->numDefSuccess;
            base->numDefFailed = now->numDefFailed;
            base->status = now->status;
        }
}

void OnReceiveClanWarUpdate(ClanWarUpdateMessageServer& message, ClientDataPlayer&) {
    if (!Manager::myClan) return;
    Manager::myClan->clanWar = message.clanWar;
    // The clan may have joined the war since its data were loaded.
    if (message.clanWar && !message.clanWar->opponentClanIds.empty()) Manager::myClan->joinedClanWar = true;
    const auto& enemy = Manager::clanOpponentData;
    if (message.opponentBattleData && enemy && enemy->clanWar)
        TakeOver(*message.opponentBattleData, *enemy->clanWar);
    Messages::Send(MessageType::OnClanWarUpdate, true);
}

void OnReceiveWarChat(ClanWarChatMessageServer& message, ClientDataPlayer&) {
    if (!Manager::myClan) return;
    auto& lines = Manager::listWarChat;
    lines.insert(lines.end(), message.contents.begin(), message.contents.end());
    Messages::Send(MessageType::OnClanWarChatReceived, message.contents);
}

const bool receivesPushes = [] {
    OnPush<ClanCommonMessageServer>().Add<&OnReceiveCommonMessage>();
    OnPush<ClanStartHuntingBossMessageServer>().Add<&OnReceiveStartHuntingMessage>();
    OnPush<ClanMemberCheckedInMessageServer>().Add<&OnReceiveMemberCheckedInMessage>();
    OnPush<ClanExpPointMessageServer>().Add<&OnReceiveExpPointMessage>();
    OnPush<ClanNewApplicantMessageServer>().Add<&OnReceiveNewApplicant>();
    OnPush<ClanNewGiftMessageServer>().Add<&OnReceiveNewGift>();
    OnPush<ClanClaimedGiftMessageServer>().Add<&OnReceiveClaimedGift>();
    OnPush<ClanWarUpdateMessageServer>().Add<&OnReceiveClanWarUpdate>();
    OnPush<ClanWarChatMessageServer>().Add<&OnReceiveWarChat>();
    return true;
}();

}  // namespace
}  // namespace talvenor
