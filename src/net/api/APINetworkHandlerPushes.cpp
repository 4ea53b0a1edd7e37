#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/net/messages/AccountMessages.h"
#include "model/net/messages/CastleLordMessages.h"
#include "model/net/messages/ChatMessages.h"
#include "model/net/messages/ClanMessages.h"
#include "model/net/messages/ClanWarMessages.h"
#include "model/net/messages/FriendMessages.h"
#include "model/net/messages/MailMessages.h"
#include "model/social/ChatMessage.h"
#include "net/NetSignals.h"
#include "net/api/APINetworkHandler.h"
#include "net/api/Pushes.h"

namespace talvenor {

namespace {

template <class... Pushed>
void PassOn(NetRouter<ClientDataPlayer>& router) {
    (router.Subscribe<Pushed>(
         [](Pushed& message, ClientDataPlayer& player) { OnPush<Pushed>()(message, player); }),
     ...);
}

void AskForNewMail(ClientDataPlayer& player) {
    PFDataManager::GetPlayerPublicData(player.PlayerId, {"Inbox"}, [](const Map<Text, Text>& data) {
        if (Text inbox = data.Get("Inbox"); !inbox.empty()) PFDataManager::Instance().ParseInbox(inbox);
    });
}

}  // namespace

Event<void(ClientDataPlayer&)>& APINetworkHandler::OnFirstConnected() {
    static auto& event = *new Event<void(ClientDataPlayer&)>;
    return event;
}

Event<void()>& APINetworkHandler::OnReconnect() {
    static auto& event = *new Event<void()>;
    return event;
}

void APINetworkHandler::SubscribePushes() {
    PassOn<FriendNotifyFromServerMessage, ClanCommonMessageServer, ClanStartHuntingBossMessageServer,
           ClanMemberCheckedInMessageServer, ClanExpPointMessageServer, ClanNewApplicantMessageServer,
           ClanNewGiftMessageServer, ClanClaimedGiftMessageServer, ClanWarUpdateMessageServer,
           ClanWarChatMessageServer, WhisperMessageFromServer, WhisperBlockMessageFromServer>(router_);

    router_.Subscribe<SyncDataMessage>(
        [this](SyncDataMessage& message, ClientDataPlayer& player) { OnSyncData(message, player); });
    router_.Subscribe<NewInboxNotiFromServerMessage>(
        [](NewInboxNotiFromServerMessage&, ClientDataPlayer& player) { AskForNewMail(player); });
    router_.Subscribe<FriendReferUpdateMessage>([](FriendReferUpdateMessage&, ClientDataPlayer&) {
        Messages::Send(MessageType::OnReceiveFFUpdateMessage);
    });
    router_.Subscribe<TestResponse>([](TestResponse&, ClientDataPlayer&) {});

    router_.Subscribe<CastleDataFromServer>([](CastleDataFromServer&, ClientDataPlayer&) {
        Messages::Send(MessageType::OnReceiveCastleDataFromServer);  // code that needs the data fetches it
    });
    router_.Subscribe<CastleLordOwnershipLostMessage>(
        [](CastleLordOwnershipLostMessage& message, ClientDataPlayer&) {
            Messages::Send(MessageType::OnReceiveLostOwnershipMessage, message.castleId);
        });
}

void APINetworkHandler::OnSyncData(SyncDataMessage& message, ClientDataPlayer& player) {
    if (!message.Receipt) return;
    player.Sync(*message.Receipt);
    flagSyncData_ = true;
    if (message.Receipt->JsonEntities.empty()) return;
    List<int> changed = kEmpty;
    for (const auto& [entity, json] : message.Receipt->JsonEntities) changed.push_back(entity);
    Messages::Send(MessageType::OnReceiveSyncDataMessage, changed);
}

}  // namespace talvenor
