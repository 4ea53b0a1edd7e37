#pragma once

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "StoredPlayer.h"

namespace talvenor::backend {

/// In the session of a player whose record has lost sections, until GameServer has renewed them.
inline constexpr const char* kHasLostSections = "has lost sections";

/// Thrown where a file of a player can't be read.
struct DamagedFile : std::runtime_error {
    std::string file;

    explicit DamagedFile(const std::string& file) : runtime_error(file + " can't be read"), file(file) {}
};

/// All players, in files below one folder. Players stay where they are in memory.
class PlayerStore {
public:
    explicit PlayerStore(std::string folder);

    /// Null when nobody has this id; others see somebody whose file is damaged as missing. When only a
    /// section can't be read, it is the section that is missing, and its text stays in the file for whoever
    /// can mend it.
    StoredPlayer* Find(std::string_view id);
    /// By a way to log in, such as ("device", its id); null when nobody has it. Throws when his file is
    /// damaged.
    StoredPlayer* FindByLogin(std::string_view kind, std::string_view secret);
    /// Whom a login has given this ticket; null when it was long ago.
    StoredPlayer* FindByTicket(std::string_view ticket);
    /// By the name that others see, in capitals or not; null when nobody has it.
    StoredPlayer* FindByName(std::string_view name);
    StoredPlayer& Create(std::string_view kind, std::string_view secret);
    void AddLogin(StoredPlayer& player, std::string_view kind, std::string_view secret);
    /// The same for the custom id with which a device comes back. A player has so many of them; one more
    /// takes the place of the device that was away for the longest. When the device comes from another
    /// account of the player's, it takes the place of the one that it came back with before.
    void AddDevice(StoredPlayer& player, std::string_view customId, const StoredPlayer* from = nullptr);
    /// Changes a player's data and keeps them; answers what they were, and tells it `afterwards`, which may
    /// change more. When any of it fails, nothing has happened.
    StoredPlayer Change(StoredPlayer& player, const std::function<void()>& change,
                        const std::function<void(const StoredPlayer& before)>& afterwards = {}) const;
    /// A player's accounts, one for each game server.
    std::vector<StoredPlayer*> AccountsOf(std::string_view masterId);
    /// Everybody who has a statistic, the highest value first: of one game server, each of which has ladders
    /// of its own, or of all (0).
    std::vector<StoredPlayer*> Ranking(std::string_view statistic, int server = 0);
    /// By something else that they have or had. Among equals the order is always the same.
    std::vector<StoredPlayer*> Ranking(const std::function<int(const StoredPlayer&)>& valueOf,
                                       int server = 0);
    std::vector<StoredPlayer*> Everybody();
    const std::string& Folder() const { return folder_; }
    std::string FolderOfMails() const { return folder_ + "/mails"; }
    std::string FolderOfClans() const { return folder_ + "/clans"; }
    int Count() const { return static_cast<int>(Ids().size()); }

private:
    std::set<std::string_view> Ids() const;
    std::string FileOf(std::string_view id) const;
    void KeepLogins(Map<Text, Text> logins);
    void Save(const StoredPlayer& player) const;

    std::string folder_;
    Map<Text, Text> logins_ = kEmpty;  // fingerprints of what opens an account, to the player's id
    std::map<std::string, std::unique_ptr<StoredPlayer>, std::less<>> players_;  // those asked for so far
    std::set<std::string, std::less<>> unreadable_;                              // whose files are damaged
};

}  // namespace talvenor::backend
