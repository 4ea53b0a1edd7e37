#pragma once

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "Database.h"
#include "StoredPlayer.h"

namespace talvenor::backend {

/// The mark in a player's session that his record has lost sections, until GameServer has renewed them.
inline const SavedKey kHasLostSections("has lost sections");

/// Thrown if a player's record can't be read.
struct DamagedRecord : std::runtime_error {
    std::string record;  // where it is

    explicit DamagedRecord(const std::string& record)
        : runtime_error(record + " can't be read"), record(record) {}
};

/// All players, in the database of one folder. Pointers to players stay valid.
class PlayerStore {
public:
    explicit PlayerStore(const std::string& folder);

    /// Returns null if nobody has this id, or if the player's record is damaged. If only a section can't be
    /// read, only that is missing; its text stays in the notes, so that somebody can mend it.
    StoredPlayer* Find(std::string_view id);
    /// Finds a player by a way to log in, such as ("email", his address); null if nobody has it. Throws if
    /// his record is damaged.
    StoredPlayer* FindByLogin(std::string_view kind, std::string_view secret);
    /// Finds the player who got this ticket at a login; null if it isn't valid any more.
    StoredPlayer* FindByTicket(std::string_view ticket);
    /// Finds a player by the name that others see, in upper or lower case; null if nobody has it. If
    /// several accounts share the name, the one on `server` comes first.
    StoredPlayer* FindByName(std::string_view name, int server = 0);
    StoredPlayer& Create(std::string_view kind, std::string_view secret);
    void AddLogin(StoredPlayer& player, std::string_view kind, std::string_view secret);
    /// Adds the custom id with which a device will log in again. If a player has too many of these ids, the
    /// one that wasn't used for longest is forgotten. If the device comes from another account of the same
    /// player, `from`, the new id replaces the one that it had here before.
    void AddDevice(StoredPlayer& player, std::string_view customId, const StoredPlayer* from = nullptr);
    /// Changes a player's data and saves them; returns what they were before. `afterwards` gets that, too,
    /// and may change more. If any of it throws, nothing has changed: see Database::Transact.
    std::shared_ptr<const StoredPlayer> Change(
        StoredPlayer& player, const std::function<void()>& change,
        const std::function<void(const StoredPlayer& before)>& afterwards = {});
    /// Returns all accounts of a player.
    std::vector<StoredPlayer*> AccountsOf(std::string_view masterId);
    /// Returns the players of one game server, or of all if `server` is 0.
    std::vector<StoredPlayer*> Everybody(int server = 0);

    using ValueOf = std::function<int(const StoredPlayer&)>;
    /// Returns the players who have more than 0 in this statistic, the highest first.
    std::vector<StoredPlayer*> Ranking(StatisticName statistic, int server = 0);
    /// Ranks players by any other value above 0. Those with equal values always keep the same order.
    std::vector<StoredPlayer*> Ranking(const ValueOf& valueOf, int server = 0);
    /// Returns a player's place in the ranking of his game server, from 1 on, without sorting all others.
    int PlaceOf(const StoredPlayer& player, const ValueOf& valueOf);
    Database& Data() { return database_; }
    std::string FolderOfMails() const { return folder_ + "/mails"; }

private:
    std::string RecordOf(std::string_view id) const;

    std::string folder_;
    Database database_;
    std::map<std::string, std::unique_ptr<StoredPlayer>, std::less<>> players_;  // loaded so far
    bool hasLoadedAll_ = false;
    int saves_ = 0;                                  // number of times that any player was saved
    std::set<std::string, std::less<>> unreadable_;  // ids of damaged records
};

}  // namespace talvenor::backend
