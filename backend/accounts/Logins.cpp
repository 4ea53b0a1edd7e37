#include <algorithm>
#include <map>
#include <utility>

#include "AccountOperations.h"
#include "PeriodicUpdate.h"
#include "PlayerStore.h"
#include "Secrets.h"
#include "foundation/UtcTime.h"

namespace talvenor::backend {
namespace {

/// Returns the answer to a login, with the custom id for the client's next login. If the client has logged in
/// another way, this id is new, because the server only stores fingerprints of ids.
Json LoginAnswer(AccountRequest& request, bool isNew, std::string customId = "") {
    constexpr size_t kTickets = 8;  // one for each device, and some that are no longer used
    StoredPlayer& player = *request.player;
    const std::string ticket = player.id + "-" + RandomHex(24);
    request.players.Change(player, [&] {
        player.tickets.push_back(Fingerprint(ticket));
        if (player.tickets.size() > kTickets) player.tickets.RemoveAt(0);
    });
    if (customId.empty()) customId = RandomHex(16);
    request.players.AddDevice(player, customId);
    Json information = InformationOf(request, player);
    information["AccountInfo"]["CustomIdInfo"] = {{"CustomId", customId}};
    return {
        {"PlayFabId", player.id},
        {"SessionTicket", ticket},
        {"NewlyCreated", isNew},
        {"EntityToken",
         {{"EntityToken", ticket}, {"Entity", {{"Id", player.entityId}, {"Type", "title_player_account"}}}}},
        {"InfoResultPayload", information}};
}

/// Limits new accounts, because each takes up disk space for ever. Clients on this machine are exempt: their
/// user can fill the disk anyway.
void CountNewAccount(const std::string& address) {
    constexpr int kMaxADay = 100;
    static std::map<std::string, int> made;
    static int day = 0;
    if (address == "127.0.0.1") return;
    const int today = DayOf(UtcTime::Now());
    if (std::exchange(day, today) != today) made.clear();
    if (made[address]++ >= kMaxADay) throw kTooManyTries;
}

/// Finds the account that a secret opens. If there is none and the client wants one, creates it.
bool FindOrCreate(AccountRequest& request, const char* kind, const std::string& secret) {
    request.player = request.players.FindByLogin(kind, secret);
    if (request.player) return false;
    if (request.Member("CreateAccount") != true) throw kAccountNotFound;
    CountNewAccount(request.address);
    request.player = &request.players.Create(kind, secret);
    // The client reads these documents before it connects to the game server.
    request.player->documents = NewPlayer().documents;
    return true;
}

Json LoginWithCustomID(AccountRequest& request) {
    const std::string id = request.Required("CustomId");
    const bool isNew = FindOrCreate(request, "custom", id);
    return LoginAnswer(request, isNew, id);
}
Json LoginWithAndroidDeviceID(AccountRequest& request) {
    return LoginAnswer(request, FindOrCreate(request, "android", request.Required("AndroidDeviceId")));
}
Json LoginWithIOSDeviceID(AccountRequest& request) {
    return LoginAnswer(request, FindOrCreate(request, "ios", request.Required("DeviceId")));
}

/// Computes the slow hash of a password; see SlowWork. After a few wrong tries, the player has to wait before
/// the next one, and each further wrong try doubles this time.
std::string HashOf(const AccountRequest& request, StoredPlayer& player, const std::string& password,
                   const std::string& setting = "") {
    if (request.resultOfWork) return *request.resultOfWork;
    constexpr int kFreeTries = 5, kMaxDoublings = 8;  // at most 2^8 seconds
    const int64_t now = UtcTime::CurrentSeconds();
    if (now < player.passwordBlockedUntil) throw kTooManyTries;
    const int doublings = player.passwordTries++ - kFreeTries;
    player.passwordBlockedUntil = doublings < 0 ? now : now + (1 << std::min(doublings, kMaxDoublings));
    throw SlowWork{[=] { return HashPassword(password, setting); }};
}

Json LoginWithEmailAddress(AccountRequest& request) {
    const std::string email = request.Required("Email"), password = request.Required("Password");
    StoredPlayer* player = request.player = request.players.FindByLogin("email", email);
    if (!player) throw kAccountNotFound;
    const bool isMailed = player->mailedPassword == Fingerprint(password);
    // A mailed password can't be guessed, so its owner needn't wait because of others' wrong tries.
    if (isMailed) player->passwordBlockedUntil = 0;
    const std::string hash = HashOf(request, *player, password, isMailed ? "" : player->password);
    if (isMailed)
        request.players.Change(*player, [&] {
            player->password = hash;
            player->mailedPassword = nullptr;
        });
    else if (player->password != hash)
        throw kInvalidEmailOrPassword;
    player->passwordBlockedUntil = player->passwordTries = 0;
    return LoginAnswer(request, false);
}

/// Refuses a login that belongs to another player.
void CheckIsFree(const AccountRequest& request, const char* kind, const std::string& secret,
                 const AccountError& taken) {
    const StoredPlayer* owner = request.players.FindByLogin(kind, secret);
    if (owner && owner != request.player) throw taken;
}

Json AddUsernamePassword(AccountRequest& request) {
    const std::string email = request.Required("Email"), password = request.Required("Password");
    CheckIsFree(request, "email", email, kEmailNotAvailable);
    if (!request.player->password.empty()) throw kAccountAlreadyLinked;
    const std::string hash = HashOf(request, *request.player, password);
    request.players.AddLogin(*request.player, "email", email);
    request.players.Change(*request.player, [&] {
        request.player->password = hash;
        request.player->passwordBlockedUntil = request.player->passwordTries = 0;
    });
    return {{"Username", request.Text("Username")}};
}
Json LinkCustomID(AccountRequest& request) {
    const std::string id = request.Required("CustomId");
    CheckIsFree(request, "custom", id, kLinkedAccountAlreadyClaimed);
    request.players.AddDevice(*request.player, id);
    return Json::object();
}

/// Logs in with an account of another company. The company isn't asked: the same credential always means the
/// same player.
template <const char* company, const char* member>
Json LoginAt(AccountRequest& request) {
    const bool isNew = FindOrCreate(request, company, request.Required(member));
    if (isNew) request.players.Change(*request.player, [&] { request.player->linked.push_back(company); });
    return LoginAnswer(request, isNew);
}
template <const char* company, const char* member>
Json LinkTo(AccountRequest& request) {
    const std::string credential = request.Required(member);
    StoredPlayer& player = *request.player;
    const bool isLinked = player.linked.Contains(company);
    if (isLinked && request.Member("ForceLink") != true) throw kAccountAlreadyLinked;
    CheckIsFree(request, company, credential, kLinkedAccountAlreadyClaimed);
    request.players.AddLogin(player, company, credential);
    if (!isLinked) request.players.Change(player, [&] { player.linked.push_back(company); });
    return Json::object();
}

constexpr char kGoogle[] = "GooglePlay", kCode[] = "ServerAuthCode", kFacebook[] = "Facebook",
               kAccess[] = "AccessToken", kOpenId[] = "OpenIdConnect", kIdToken[] = "IdToken",
               kGameCenter[] = "GameCenter", kPlayerId[] = "PlayerId", kGameCenterId[] = "GameCenterId";

constexpr auto kEverybody = AccountOperations::FOR_EVERYBODY;
const AccountOperations operations{{"LoginWithCustomID", LoginWithCustomID, kEverybody},
                                   {"LoginWithAndroidDeviceID", LoginWithAndroidDeviceID, kEverybody},
                                   {"LoginWithIOSDeviceID", LoginWithIOSDeviceID, kEverybody},
                                   {"LoginWithEmailAddress", LoginWithEmailAddress, kEverybody},
                                   {"LoginWithGoogleAccount", LoginAt<kGoogle, kCode>, kEverybody},
                                   {"LoginWithFacebook", LoginAt<kFacebook, kAccess>, kEverybody},
                                   {"LoginWithOpenIdConnect", LoginAt<kOpenId, kIdToken>, kEverybody},
                                   {"LoginWithGameCenter", LoginAt<kGameCenter, kPlayerId>, kEverybody},
                                   {"LinkGoogleAccount", LinkTo<kGoogle, kCode>},
                                   {"LinkFacebookAccount", LinkTo<kFacebook, kAccess>},
                                   {"LinkOpenIdConnect", LinkTo<kOpenId, kIdToken>},
                                   {"LinkGameCenterAccount", LinkTo<kGameCenter, kGameCenterId>},
                                   {"LinkCustomID", LinkCustomID},
                                   {"AddUsernamePassword", AddUsernamePassword}};

}  // namespace
}  // namespace talvenor::backend
