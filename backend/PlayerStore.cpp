#include "PlayerStore.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <optional>
#include <tuple>

#include "Clans.h"
#include "ComputerPlayers.h"
#include "Secrets.h"
#include "TakeOverFiles.h"
#include "engine/core/Log.h"
#include "engine/describe/Equal.h"
#include "engine/text/Strings.h"
#include "engine/time/Clock.h"
#include "model/data/PFData.h"
#include "model/data/SyncEntityName.h"
#include "model/data/SyncPlayerDataReceipt.h"

namespace talvenor::backend {

static const SavedKey kDamagedSection("damaged section "), kBefore("devices in another account"),
    kDevices("devices");  // the last one to log in comes last

static std::string ExactLoginKey(std::string_view kind, std::string_view secret) {
    return Fingerprint(std::string(kind) + ":" + std::string(secret));
}
/// Returns the key under which a login is stored. Capitals in an e-mail address don't count.
static std::string LoginKey(std::string_view kind, std::string_view secret) {
    return kind == "email" ? ExactLoginKey(kind, ToLower(secret)) : ExactLoginKey(kind, secret);
}

/// Moves sections that can't be read into the notes. Otherwise every command that reads them would fail, even
/// a friend's. Returns whether there are any.
static bool MoveDamagedSectionsToNotes(StoredPlayer& player) {
    const Map<int, Text> all = player.sections;
    const std::vector<int> whole = PFData().Sync({.JsonEntities = all});  // logs the damaged sections
    for (const auto& [section, json] : all) {
        if (SyncEntityName::Names().NameOf(section).empty()) continue;  // a newer version has saved it
        if (section == SyncEntityName::PROFILE || std::ranges::count(whole, section)) continue;
        player.notes[kDamagedSection + section] = json;
        player.sections.Remove(section);
        player.session[kHasLostSections] = 1;
    }
    return player.sections.Count() < all.Count();
}

/// Reads the record of the player with this id; null if that fails, or if it lacks a part.
static std::unique_ptr<StoredPlayer> ReadPlayer(std::string_view id, std::string_view record) {
    auto player = FromJson<StoredPlayer>(record);
    const bool isWhole = player && player->id == id && !player->currencies.IsNull() &&
                         !player->statistics.IsNull() && !player->items.IsNull() &&
                         !player->documents.IsNull() && !player->sections.IsNull();
    return isWhole ? std::make_unique<StoredPlayer>(std::move(*player)) : nullptr;
}

PlayerStore::PlayerStore(const std::string& folder) : folder_(folder), database_(folder + "/records.db") {
    TakeOverFiles(*this, folder);
    database_.BackUp([this](const std::string& table, const std::string& id, const std::string& record) {
        if (table == "logins") return !database_.Run("SELECT id FROM players WHERE id = ?", {record}).empty();
        if (table == "clans") return static_cast<bool>(StoredClan::Read(id, record));
        if (table == "boards") return record.starts_with('{') && nlohmann::json::accept(record);
        auto player = ReadPlayer(id, record);
        if (!player || MoveDamagedSectionsToNotes(*player)) return false;
        players_[id] = std::move(player);  // so that it is read only once
        return true;
    });
}

StoredPlayer* PlayerStore::Find(std::string_view id) {
    if (auto known = players_.find(id); known != players_.end()) return known->second.get();
    if (unreadable_.contains(id)) return nullptr;
    try {
        const auto json = database_.Read("players", id);
        if (!json) return nullptr;
        auto stored = ReadPlayer(id, *json);
        if (!stored) throw DamagedRecord(RecordOf(id));
        MoveDamagedSectionsToNotes(*stored);
        return (players_[std::string(id)] = std::move(stored)).get();
    } catch (const std::exception& error) {
        LogError("A player is left out of all lists: {}", error.what());
        unreadable_.emplace(id);
        return nullptr;
    }
}

StoredPlayer* PlayerStore::FindByLogin(std::string_view kind, std::string_view secret) {
    auto id = database_.Read("logins", ExactLoginKey(kind, secret));  // earlier versions kept the capitals
    if (!id) id = database_.Read("logins", LoginKey(kind, secret));
    StoredPlayer* player = id ? Find(*id) : nullptr;
    // If he got a new account, he would lose access to what is left of this one.
    if (id && !player && unreadable_.contains(*id)) throw DamagedRecord(RecordOf(*id));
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
    constexpr int kIdBytes = 8;
    auto player = std::make_unique<StoredPlayer>();
    player->id = RandomHex(kIdBytes);
    player->entityId = RandomHex(kIdBytes);
    player->created = Clock::UtcNow();
    StoredPlayer& created = *player;
    database_.Transact([&] {
        database_.OnUndo([this, id = created.id] { players_.erase(id); });
        players_[created.id] = std::move(player);
        database_.Write("players", created.id, ToJson(created));
        AddLogin(created, kind, secret);
    });
    return created;
}

void PlayerStore::AddLogin(StoredPlayer& player, std::string_view kind, std::string_view secret) {
    database_.Write("logins", LoginKey(kind, secret), player.id);
}

template <class T>
static T ReadNote(const StoredPlayer& player, const SavedKey& name) {
    const Text* json = player.notes.Find(name);
    auto note = FromJson<T>(json ? *json : "null");
    return note && !note->IsNull() ? std::move(*note) : T(kEmpty);
}

void PlayerStore::AddDevice(StoredPlayer& player, std::string_view customId, const StoredPlayer* from) {
    constexpr int kMax = 32;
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
        database_.Delete("logins", gone);
    }
    Change(player, [&] {
        player.notes[kDevices] = ToJson(devices);
        if (!before.empty()) player.notes[kBefore] = ToJson(before);
    });
}

std::shared_ptr<const StoredPlayer> PlayerStore::Change(
    StoredPlayer& player, const std::function<void()>& change,
    const std::function<void(const StoredPlayer&)>& afterwards) {
    const auto before = std::make_shared<const StoredPlayer>(player);
    const int saves = saves_;
    database_.Transact([&] {
        database_.OnUndo([&player, before] { player = *before; });
        change();
        if (afterwards) afterwards(*before);
        // A change inside of this one may have saved what was taken back since.
        if (saves == saves_ && IsEqual(*before, player)) return;
        database_.Write("players", player.id, ToJson(player));
        ++saves_;
    });
    return before;
}

std::vector<StoredPlayer*> PlayerStore::Everybody(int server) {
    if (!std::exchange(hasLoadedAll_, true))
        for (const std::string& id : database_.Ids("players")) Find(id);
    std::vector<StoredPlayer*> players;
    for (const auto& [id, player] : players_)
        if (!server || player->Statistic("server") == server) players.push_back(player.get());
    return players;
}

std::vector<StoredPlayer*> PlayerStore::AccountsOf(std::string_view masterId) {
    std::vector<StoredPlayer*> accounts = Everybody();
    std::erase_if(accounts, [&](const StoredPlayer* player) {
        return masterId.empty() || player->masterId != masterId;
    });
    return accounts;
}

std::vector<StoredPlayer*> PlayerStore::Ranking(StatisticName statistic, int server) {
    return Ranking([&](const StoredPlayer& player) { return player.Statistic(statistic); }, server);
}

/// What a ranking is sorted by, the smallest first. If values are equal, real players come before computer
/// players, because the better place has a better reward.
using SortKey = std::tuple<int, bool, std::string_view>;
static SortKey SortKeyOf(const StoredPlayer& player, int value) {
    return {-value, ComputerPlayers::Is(player), player.id};
}

std::vector<StoredPlayer*> PlayerStore::Ranking(const ValueOf& valueOf, int server) {
    std::map<SortKey, StoredPlayer*> places;
    for (StoredPlayer* player : Everybody(server))
        if (const int value = valueOf(*player); value > 0) places[SortKeyOf(*player, value)] = player;
    std::vector<StoredPlayer*> ranking;
    for (const auto& [key, player] : places) ranking.push_back(player);
    return ranking;
}

int PlayerStore::PlaceOf(const StoredPlayer& player, const ValueOf& valueOf) {
    const auto own = SortKeyOf(player, valueOf(player));
    const auto isAhead = [&](const StoredPlayer* other) {
        const int value = valueOf(*other);
        return value > 0 && SortKeyOf(*other, value) < own;
    };
    return 1 + static_cast<int>(std::ranges::count_if(Everybody(player.Statistic("server")), isAhead));
}

std::string PlayerStore::RecordOf(std::string_view id) const {
    return database_.File() + ", player " + std::string(id);
}

}  // namespace talvenor::backend
