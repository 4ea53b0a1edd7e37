#include "PlayerStore.h"

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <optional>

#include "ComputerPlayers.h"
#include "Secrets.h"
#include "engine/core/Log.h"
#include "engine/describe/Equal.h"
#include "engine/io/Files.h"
#include "engine/text/Strings.h"
#include "engine/time/Clock.h"
#include "model/data/PFData.h"
#include "model/data/SyncEntityName.h"
#include "model/data/SyncPlayerDataReceipt.h"

namespace talvenor::backend {

constexpr int kIdBytes = 8;

/// Checks an id before it becomes part of a file name, because it may come from any client.
static bool IsId(std::string_view id) {
    return id.size() == 2 * kIdBytes &&
           std::ranges::all_of(id, [](unsigned char digit) { return std::isxdigit(digit); });
}

static std::string ExactLoginKey(std::string_view kind, std::string_view secret) {
    return Fingerprint(std::string(kind) + ":" + std::string(secret));
}
/// Returns the key under which a login is stored. Capitals in an e-mail address don't count.
static std::string LoginKey(std::string_view kind, std::string_view secret) {
    return kind == "email" ? ExactLoginKey(kind, ToLower(secret)) : ExactLoginKey(kind, secret);
}

/// Loads a file, or returns nothing if it doesn't exist. Throws if the file can't be read or isn't complete,
/// because a file that seems to be missing would be overwritten.
template <class T>
static std::optional<T> Load(const std::string& file, const auto& isWhole) {
    if (auto json = Files::Read(file)) {
        if (auto value = FromJson<T>(*json); value && isWhole(*value)) return std::move(*value);
    } else if (!std::filesystem::exists(file)) {
        return std::nullopt;
    }
    throw DamagedFile(file);
}

/// Moves sections that can't be read into the notes. Otherwise every command that reads them would fail, even
/// a friend's.
static void MoveDamagedSectionsToNotes(StoredPlayer& player) {
    const Map<int, Text> all = player.sections;
    const std::vector<int> whole = PFData().Sync({.JsonEntities = all});  // logs the damaged sections
    for (const auto& [section, json] : all) {
        if (section == SyncEntityName::PROFILE || std::ranges::count(whole, section)) continue;
        player.notes["damaged section " + std::to_string(section)] = json;
        player.sections.Remove(section);
        player.session[kHasLostSections] = 1;
    }
}

PlayerStore::PlayerStore(std::string folder) : folder_(std::move(folder)) {
    const auto isWhole = [](const auto& logins) { return !logins.IsNull(); };
    if (auto logins = Load<Map<Text, Text>>(folder_ + "/logins.json", isWhole)) logins_ = std::move(*logins);
}

StoredPlayer* PlayerStore::Find(std::string_view id) {
    if (auto known = players_.find(id); known != players_.end()) return known->second.get();
    if (!IsId(id) || unreadable_.contains(id)) return nullptr;
    try {
        auto stored =
            Load<StoredPlayer>(FileOf(id), [&](const StoredPlayer& player) { return player.id == id; });
        if (!stored) return nullptr;
        MoveDamagedSectionsToNotes(*stored);
        return (players_[std::string(id)] = std::make_unique<StoredPlayer>(std::move(*stored))).get();
    } catch (const std::exception& error) {
        LogError("A player is left out of all lists: {}", error.what());
        unreadable_.emplace(id);
        return nullptr;
    }
}

StoredPlayer* PlayerStore::FindByLogin(std::string_view kind, std::string_view secret) {
    const Text* id = logins_.Find(ExactLoginKey(kind, secret));  // earlier versions kept the capitals
    if (!id) id = logins_.Find(LoginKey(kind, secret));
    StoredPlayer* player = id ? Find(*id) : nullptr;
    // If he got a new account, he would lose access to what is left of this one.
    if (id && !player && unreadable_.contains(*id)) throw DamagedFile(FileOf(*id));
    return player;
}

StoredPlayer* PlayerStore::FindByTicket(std::string_view ticket) {
    StoredPlayer* player = Find(ticket.substr(0, ticket.find('-')));
    return player && player->tickets.Contains(Fingerprint(ticket)) ? player : nullptr;
}

StoredPlayer* PlayerStore::FindByName(std::string_view name, int server) {
    // Clients put an invisible mark at the end of some names.
    const auto plain = [](std::string_view text) {
        constexpr std::string_view kMark = "\u200B";
        if (text.ends_with(kMark)) text.remove_suffix(kMark.size());
        return ToUpper(text);
    };
    const std::string wanted = plain(name);
    if (wanted.empty()) return nullptr;
    StoredPlayer* found = nullptr;
    for (StoredPlayer* player : Everybody())
        if (plain(player->displayName) == wanted && (!found || player->Statistic("server") == server))
            found = player;
    return found;
}

StoredPlayer& PlayerStore::Create(std::string_view kind, std::string_view secret) {
    auto player = std::make_unique<StoredPlayer>();
    player->id = RandomHex(kIdBytes);
    player->entityId = RandomHex(kIdBytes);
    player->created = Clock::UtcNow();
    StoredPlayer& created = *player;
    players_[created.id] = std::move(player);
    Save(created);
    AddLogin(created, kind, secret);
    return created;
}

void PlayerStore::AddLogin(StoredPlayer& player, std::string_view kind, std::string_view secret) {
    const std::string key = LoginKey(kind, secret);
    if (logins_.Get(key) == player.id) return;
    auto all = logins_;
    all[key] = player.id;
    SaveLogins(std::move(all));
}

template <class T>
static T ReadNote(const StoredPlayer& player, const char* name) {
    const Text* json = player.notes.Find(name);
    auto note = FromJson<T>(json ? *json : "null");
    return note && !note->IsNull() ? std::move(*note) : T(kEmpty);
}

void PlayerStore::AddDevice(StoredPlayer& player, std::string_view customId, const StoredPlayer* from) {
    constexpr int kMax = 32;
    constexpr const char* kDevices = "devices";  // the last one to log in comes last
    constexpr const char* kBefore = "devices in another account";
    using Pairs = Map<Text, Text>;
    AddLogin(player, "custom", customId);
    const Text key = LoginKey("custom", customId);
    auto devices = ReadNote<List<Text>>(player, kDevices);
    auto before = ReadNote<Pairs>(player, kBefore);
    std::erase(devices, key);
    devices.push_back(key);
    Text gone = devices.Count() > kMax ? devices[0] : Text();
    if (!from) {
        player.device = key;
    } else if (!from->device.empty()) {
        before[key] = from->device;
        const Text former = ReadNote<Pairs>(*from, kBefore).Get(from->device);
        if (devices.Contains(former)) gone = former;
    }
    if (!gone.empty()) {
        std::erase(devices, gone);
        before.Remove(gone);
        auto all = logins_;
        all.Remove(gone);
        SaveLogins(std::move(all));
    }
    Change(player, [&] {
        player.notes[kDevices] = ToJson(devices);
        if (!before.empty()) player.notes[kBefore] = ToJson(before);
    });
}

void PlayerStore::SaveLogins(Map<Text, Text> logins) {
    Files::Write(folder_ + "/logins.json", ToJson(logins));
    logins_ = std::move(logins);  // after writing, so that memory never knows more than the disk
}

StoredPlayer PlayerStore::Change(StoredPlayer& player, const std::function<void()>& change,
                                 const std::function<void(const StoredPlayer&)>& afterwards) const {
    StoredPlayer before = player;
    try {
        change();
        if (afterwards) afterwards(before);
        if (!IsEqual(before, player)) Save(player);
    } catch (...) {
        player = std::move(before);
        throw;
    }
    return before;
}

void PlayerStore::Save(const StoredPlayer& player) const { Files::Write(FileOf(player.id), ToJson(player)); }

std::vector<StoredPlayer*> PlayerStore::Everybody() {
    std::vector<StoredPlayer*> players;
    for (std::string_view id : Ids())
        if (StoredPlayer* player = Find(id)) players.push_back(player);
    return players;
}

std::vector<StoredPlayer*> PlayerStore::AccountsOf(std::string_view masterId) {
    std::vector<StoredPlayer*> accounts = Everybody();
    std::erase_if(accounts, [&](const StoredPlayer* player) {
        return masterId.empty() || player->masterId != masterId;
    });
    return accounts;
}

std::vector<StoredPlayer*> PlayerStore::Ranking(std::string_view statistic, int server) {
    return Ranking([&](const StoredPlayer& player) { return player.Statistic(statistic); }, server);
}

std::vector<StoredPlayer*> PlayerStore::Ranking(const std::function<int(const StoredPlayer&)>& valueOf,
                                                int server) {
    // If values are equal, real players come before computer players, because the better place has a better
    // reward.
    using SortKey = std::pair<int, bool>;
    std::vector<std::pair<SortKey, StoredPlayer*>> places;
    for (StoredPlayer* player : Everybody()) {
        if (server && player->Statistic("server") != server) continue;
        if (const int value = valueOf(*player); value > 0)
            places.push_back({{value, !ComputerPlayers::Is(*player)}, player});
    }
    std::ranges::stable_sort(places, std::greater(), &std::pair<SortKey, StoredPlayer*>::first);
    std::vector<StoredPlayer*> ranking;
    for (const auto& [merits, player] : places) ranking.push_back(player);
    return ranking;
}

std::set<std::string_view> PlayerStore::Ids() const {
    std::set<std::string_view> ids;
    for (const auto& [login, id] : logins_) ids.insert(id);
    return ids;
}

std::string PlayerStore::FileOf(std::string_view id) const {
    return folder_ + "/players/" + std::string(id) + ".json";
}

}  // namespace talvenor::backend
