/*
 * Declares the messages for claiming, deleting and reading mails, for redemption codes and for a
 * mail sent on request. Most are pairs in which request and response name each other as template
 * arguments; NewInboxNotiFromServerMessage is one-way and names no response. The requests that act
 * on mails or codes have an IsValid over their ids or code.
 */
#pragma once

#include <memory>
#include <string_view>

#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

struct GiftPack;

// The count runs from 700 to 704 for NEW_MAILBOX_NOTI_MESSAGE, then jumps to 3000. New names
// belong after the last one of their run, or existing codes move.
COMMANDS(Mail, MAILBOX_CLAIM = 700, MAILBOX_DELETE, CLAIM_REDEMPTION_CODE, MAILBOX_READ_MESSAGE,
         NEW_MAILBOX_NOTI_MESSAGE, SEND_CUSTOM_MAIL = 3000)

/// Claims one mail or several.
struct MailBoxClaimRequest : Request<NetAPICommand::MAILBOX_CLAIM, struct MailBoxClaimResponse> {
    Text idOfMail;
    List<Text> idOfMails;

    // Either idOfMail or idOfMails can name the mails; one filled idOfMail is enough.
    bool IsValid() const;
};
struct MailBoxClaimResponse : Response<MailBoxClaimRequest> {
    std::shared_ptr<GiftPack> reward;
};

/// Deletes one mail or several. Unread mails and unclaimed gifts can't be deleted.
struct MailBoxDeleteRequest : Request<NetAPICommand::MAILBOX_DELETE, struct MailBoxDeleteResponse> {
    Text idOfMail;
    List<Text> idOfMails;

    bool IsValid() const;
};
struct MailBoxDeleteResponse : Response<MailBoxDeleteRequest> {};

struct ClaimRedemptionCodeRequest
    : Request<NetAPICommand::CLAIM_REDEMPTION_CODE, struct ClaimRedemptionCodeResponse> {
    // Declaring the other constructor removes the implicit default one, so it is asked for here.
    // It leaves code empty, and IsValid then fails.
    ClaimRedemptionCodeRequest() = default;
    explicit ClaimRedemptionCodeRequest(std::string_view typed);  // codes are sent in capitals

    // Only the constructor turns text into capitals; a value assigned straight to this field keeps
    // its case.
    Text code;

    bool IsValid() const { return !code.empty(); }
};
struct ClaimRedemptionCodeResponse : Response<ClaimRedemptionCodeRequest> {
    std::shared_ptr<GiftPack> reward;
};

struct MailBoxReadMessageRequest
    : Request<NetAPICommand::MAILBOX_READ_MESSAGE, struct MailBoxReadMessageResponse> {
    Text idOfMail;

    bool IsValid() const { return !idOfMail.empty(); }
};
struct MailBoxReadMessageResponse : Response<MailBoxReadMessageRequest> {
    std::shared_ptr<GiftPack> reward;
};

struct NewInboxNotiFromServerMessage : OneWay<NetAPICommand::NEW_MAILBOX_NOTI_MESSAGE> {};

/// Asks for a mail because the player has forgotten the password.
struct SendCustomMailRequest : Request<NetAPICommand::SEND_CUSTOM_MAIL, struct SendCustomMailResponse> {
    Text email;
};
struct SendCustomMailResponse : Response<SendCustomMailRequest> {};

}  // namespace talvenor
