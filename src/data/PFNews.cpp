#include "app/PlayFabClient.h"
#include "app/PlayFabJson.h"
#include "data/PFDataManager.h"
#include "data/PFPlayerDataKey.h"
#include "data/PlayerNotice.h"
#include "data/ReadPublished.h"
#include "engine/core/Messages.h"
#include "foundation/MessageType.h"
#include "foundation/UtcTime.h"
#include "social/mail/PrivateMail.h"

namespace talvenor {

namespace {

/// Who has no such document yet begins with an empty one; null when it can't be read.
template <class T>
T ReadDocument(const Map<Text, Text>& all, std::string_view key, const char* none) {
    T read;
    const Text json = all.Get(key);
    ReadPublished(json.empty() ? Text(none) : json, read);
    return read;
}

void Save(std::string_view key, bool isThere, const std::function<std::string()>& json,
          const PFDataManager::Kept& done) {
    if (isThere && PlayFabClient::IsLoggedIn()) return PlayFabClient::UpdateUserData({{key, json()}}, done);
    if (done) done(false);
}

}  // namespace

void PFDataManager::ReadDocuments(const Texts& all) {
    if (all.IsNull()) return;
    inboxes = ReadDocument<decltype(inboxes)>(all, PFPlayerDataKey::INBOX, "[]");
    newsRead = ReadDocument<decltype(newsRead)>(all, PFPlayerDataKey::NEWS, "[]");
    notices = ReadDocument<decltype(notices)>(all, PFPlayerDataKey::NOTICE, "{}");
}

void PFDataManager::ParseInbox(const Text& json) { ReadPublished(json, inboxes); }

void PFDataManager::GetTitleNews() {
    if (!PlayFabClient::IsLoggedIn()) return;
    PlayFabClient::Ask("GetTitleNews", {}, [](const playfab::Json& data, const PlayFabError&) {
        const playfab::Json& offered = playfab::MemberOf(data, "News");
        if (offered.empty()) return;
        auto& known = Instance().newsRead;
        if (known.IsNull()) return;  // nobody knows which ones the player has deleted
        const DateTime oldest = UtcTime::Now().AddDays(-7);
        List<std::shared_ptr<PlayerNews>> kept = kEmpty;
        for (const auto& json : offered) {
            PlayerNews item{.id = playfab::TextOf(json, "NewsId"),
                            .body = playfab::TextOf(json, "Body"),
                            .title = playfab::TextOf(json, "Title"),
                            .timeStamp = playfab::DateOf(json, "Timestamp")};
            if (item.timeStamp <= oldest) continue;
            for (const auto& old : known)
                if (old && old->id == item.id) item.status = old->status;
            kept.push_back(std::make_shared<PlayerNews>(std::move(item)));
        }
        known = std::move(kept);
        Messages::Send(MessageType::OnGetNewsTitle);
    });
}

void PFDataManager::UpdateNewsRead(const Kept& done) const {
    Save(
        PFPlayerDataKey::NEWS, !newsRead.IsNull(), [this] { return ToJson(newsRead); }, done);
}
void PFDataManager::UpdateInbox(const Kept& done) const {
    Save(
        PFPlayerDataKey::INBOX, !inboxes.IsNull(), [this] { return ToJson(inboxes); }, done);
}
void PFDataManager::UpdateNotices(const Kept& done) const {
    Save(
        PFPlayerDataKey::NOTICE, notices != nullptr, [this] { return ToJson(*notices); }, done);
}

}  // namespace talvenor
