#include <algorithm>
#include <set>

#include "data/DataSignals.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "foundation/UtcTime.h"
#include "model/data/PFPlayerDataKey.h"
#include "model/data/PlayerNotice.h"
#include "model/data/ReadPublished.h"
#include "model/net/accounts/PlayFabJson.h"
#include "model/social/PrivateMail.h"
#include "net/accounts/PlayFabClient.h"

namespace talvenor {

namespace {

/// Reads a document of the player. If the player doesn't have it yet, reads `none` instead. Returns null if
/// the text can't be read.
template <class T>
T ReadDocument(const Map<Text, Text>& all, std::string_view key, const char* none) {
    T read;
    const Text json = all.Get(key);
    ReadPublished(json.empty() ? Text(none) : json, read);
    return read;
}

/// All mails and news that have been in the player's lists since the login, by key and id. An item of this
/// set that is missing in its list was deleted on this device. An item of a stored document that isn't in
/// this set is new.
using KnownItems = std::set<std::pair<std::string, std::string>>;
std::shared_ptr<KnownItems> knownItems = std::make_shared<KnownItems>();  // a new object for each login

template <class Letters>
void Take(std::string_view key, Letters& mine, const Letters& stored = kEmpty) {
    const auto isNew = [&](const auto& letter) {
        return letter && knownItems->emplace(key, letter->id).second;
    };
    for (const auto& letter : mine) isNew(letter);
    const int before = mine.Count();
    std::ranges::copy_if(stored, std::back_inserter(mine), isNew);
    if (mine.Count() > before) Messages::Send(MessageType::OnGetNewMail);
}

/// Saves a list of mails or news. The server adds items to the same document, so new items are first copied
/// into the list, or else they would be lost.
template <auto Letters>
void MergeAndSave(std::string_view key, const PFDataManager::SaveCallback& done) {
    const auto end = [done](bool isKept) {
        if (done) done(isKept);
    };
    if ((PFDataManager::Instance().*Letters).IsNull() || !PlayFabClient::IsLoggedIn()) return end(false);
    PlayFabClient::Ask("GetUserData", {{"Keys", List<Text>{key}}},
                       [=, login = knownItems](const playfab::Json& data, const PlayFabError& error) {
                           auto& mine = PFDataManager::Instance().*Letters;
                           if (error || login != knownItems || mine.IsNull()) return end(false);
                           std::remove_reference_t<decltype(mine)> stored = kEmpty;
                           const Text json = playfab::TextsOf(data, "Data").Get(key);
                           if (!json.empty() && !ReadPublished(json, stored)) return end(false);
                           Take(key, mine, stored);
                           PlayFabClient::UpdateUserData({{key, ToJson(mine)}}, end);
                       });
}

/// Corrects times that lie too far ahead because the device's clock was wrong when the player last looked.
/// Otherwise his daily red dots would not appear.
void CapFutureTimes(PlayerNotice& notices) {
    const DateTime tomorrow = UtcTime::Tomorrow(), dayAfter = tomorrow.AddDays(1);
    notices.tickBountyViewed = std::min(notices.tickBountyViewed, tomorrow.ticks);
    notices.dateTimeNewGift = std::min(notices.dateTimeNewGift, dayAfter);
    for (int64_t* seen : {&notices.tickClanBossKoL, &notices.tickClanWarPhaseChanged})
        *seen = std::min(*seen, UtcTime::ConvertToUnixTimestamp(dayAfter));
}

}  // namespace

void PFDataManager::ReadDocuments(const Texts& all) {
    if (all.IsNull()) return;
    knownItems = std::make_shared<KnownItems>();
    inboxes = ReadDocument<decltype(inboxes)>(all, PFPlayerDataKey::INBOX, "[]");
    newsRead = ReadDocument<decltype(newsRead)>(all, PFPlayerDataKey::NEWS, "[]");
    notices = ReadDocument<decltype(notices)>(all, PFPlayerDataKey::NOTICE, "{}");
    if (notices) CapFutureTimes(*notices);
    Take(PFPlayerDataKey::INBOX, inboxes);
    Take(PFPlayerDataKey::NEWS, newsRead);
}

bool PFDataManager::HasUnseenHeroCustom() const {
    return notices &&
           static_cast<float>(notices->tickHeroGrowthCustom) <= static_cast<float>(UtcTime::CurrentSeconds());
}

void PFDataManager::ParseInbox(const Text& json) {
    decltype(inboxes) stored;
    if (!ReadPublished(json, stored)) return;
    if (inboxes.IsNull()) inboxes = kEmpty;
    Take(PFPlayerDataKey::INBOX, inboxes, stored);
}

void PFDataManager::GetTitleNews() {
    if (!PlayFabClient::IsLoggedIn()) return;
    PlayFabClient::Ask("GetTitleNews", {}, [](const playfab::Json& data, const PlayFabError&) {
        const playfab::Json& offered = playfab::MemberOf(data, "News");
        if (offered.empty()) return;
        auto& known = Instance().newsRead;
        if (known.IsNull()) return;  // without the list, nobody knows which news the player has deleted
        List<std::shared_ptr<PlayerNews>> kept = kEmpty;
        for (const auto& json : offered) {
            PlayerNews item{.id = playfab::TextOf(json, "NewsId"),
                            .body = playfab::TextOf(json, "Body"),
                            .title = playfab::TextOf(json, "Title"),
                            .timeStamp = playfab::DateOf(json, "Timestamp")};
            if (IsExpired(item)) continue;
            for (const auto& old : known)
                if (old && old->id == item.id) item.status = old->status;
            kept.push_back(std::make_shared<PlayerNews>(std::move(item)));
        }
        known = std::move(kept);
        Messages::Send(MessageType::OnGetNewsTitle);
    });
}

void PFDataManager::UpdateNewsRead(const SaveCallback& done) const {
    MergeAndSave<&PFDataManager::newsRead>(PFPlayerDataKey::NEWS, done);
}
void PFDataManager::UpdateInbox(const SaveCallback& done) const {
    MergeAndSave<&PFDataManager::inboxes>(PFPlayerDataKey::INBOX, done);
}
void PFDataManager::UpdateNotices(const SaveCallback& done) const {
    if (notices && PlayFabClient::IsLoggedIn())
        return PlayFabClient::UpdateUserData({{PFPlayerDataKey::NOTICE, ToJson(*notices)}}, done, true);
    if (done) done(false);
}
void PFDataManager::EditNotices(const std::function<void(PlayerNotice&)>& change, Signal<> saved) const {
    if (!notices) return;
    change(*notices);
    UpdateNotices([saved](bool isKept) {
        if (isKept && !saved.name.empty()) Messages::Send(saved);
    });
}

}  // namespace talvenor
