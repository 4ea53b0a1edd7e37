#include "TakeOverFiles.h"

#include <filesystem>
#include <stdexcept>
#include <utility>
#include <vector>

#include "Clans.h"
#include "PeriodicUpdate.h"
#include "PlayerStore.h"
#include "SendMail.h"
#include "engine/describe/Describe.h"
#include "engine/io/Files.h"
#include "model/social/ClanActivity.h"

namespace talvenor {
namespace backend {

/// Rewards that a clan couldn't pay because the disk was full.
struct OldClanPay {
    Text playerId, what;
    int number = 0;
    GiftPack reward;
};
struct OldClanDebts {
    List<OldClanPay> owed = kEmpty;
};

}  // namespace backend

DESCRIBE(backend::OldClanPay, MEMBERS(playerId, what, number, reward));
DESCRIBE(backend::OldClanDebts, MEMBERS(owed));

namespace backend {

namespace fs = std::filesystem;

constexpr const char* kLogins = "logins.json";

/// Completes what earlier versions had only saved in part when they were killed or the disk was full: removes
/// members who are no longer in the clan, and pays what it owes.
static void CompleteOldClan(PlayerStore& players, const std::string& id) {
    const std::string json = players.Data().Read("clans", id).value();
    auto clan = FromJson<StoredClan>(json);
    auto debts = FromJson<OldClanDebts>(json);
    if (!clan || !debts) return;
    const auto hasLeft = [&](const auto& member) {
        const StoredPlayer* player = players.Find(member->playFabId);
        return player && !player->session.Contains(kHasLostSections) &&
               player->Section<ClanPersistenceInfo>().id != id;
    };
    if (std::erase_if(clan->clan.members, hasLeft) > 0) players.Data().Write("clans", id, ToJson(*clan));
    if (clan->clan.members.empty()) players.Data().Delete("clans", id);
    for (const OldClanPay& pay : debts->owed)
        if (StoredPlayer* player = players.Find(pay.playerId))
            players.Change(*player, [&] {
                constexpr int kAnyLater = 1'000'000;
                if (!TryBeginPeriod(pay.number, player->session.Map::operator[](pay.what), kAnyLater)) return;
                pay.reward.Name.empty() ? player->Grant(pay.reward) : SendMail(*player, pay.reward);
            });
}

/// Copies all files of earlier versions into the database.
static void CopyFiles(PlayerStore& players, const std::string& folder, const Map<Text, Text>& logins) {
    Database& database = players.Data();
    const auto copy = [&](const char* table, const std::string& from) {
        if (!fs::exists(from)) return;
        for (const auto& file : fs::directory_iterator(from))
            if (file.path().extension() == ".json" && file.path().filename() != kLogins)
                database.Write(table, file.path().stem().string(),
                               Files::Read(file.path().string()).value_or("unreadable"));
    };
    for (const auto& [login, player] : logins) database.Write("logins", login, player);
    copy("players", folder + "/players");
    copy("clans", folder + "/clans");
    copy("boards", folder);
    for (const std::string& id : database.Ids("clans")) CompleteOldClan(players, id);
}

/// Moves the files of earlier versions into a folder beside them.
static void MoveFiles(const std::string& folder, const std::string& to) {
    fs::create_directory(folder + "/" + to);
    for (const fs::path& file : std::vector<fs::path>(fs::directory_iterator(folder), {}))
        if (file.extension() == ".json" || file.filename() == "players" || file.filename() == "clans")
            fs::rename(file, folder + "/" + to + "/" + file.filename().string());
}

void TakeOverFiles(PlayerStore& players, const std::string& folder) {
    // An earlier version stops when it finds this text in place of its logins, and says that it can't read
    // the file. Otherwise it would start with new accounts.
    constexpr const char* kNote =
        "A newer version of Talvenor keeps the players in records.db. This version can't read them.\n"
        "Please install the newer version again. To begin anew with this one, delete this file.\n";
    // The name of the folder into which the files have to be moved. The servers may be killed before that.
    constexpr const char* kUnfinished = "files of earlier versions";
    Database& database = players.Data();
    const std::string oldLogins = folder + "/" + kLogins;
    auto target = database.Read("boards", kUnfinished);
    if (!target && fs::exists(oldLogins)) {
        const std::string json = Files::Read(oldLogins).value_or("");
        if (json == kNote) return;
        if (!database.Ids("players").empty())
            throw std::runtime_error(
                folder +
                " has players of an earlier version, in logins.json, and of this one, in records.db. "
                "To play with those of this version, move logins.json to another folder. "
                "To play with the others, move all files there whose names begin with records.");
        auto logins = FromJson<Map<Text, Text>>(json);
        if (!logins || logins->IsNull()) throw std::runtime_error(oldLogins + " can't be read");
        target = "old-files";
        for (int number = 2; fs::exists(folder + "/" + *target); ++number)
            target = "old-files-" + std::to_string(number);
        database.Transact([&] {
            CopyFiles(players, folder, *logins);
            database.Write("boards", kUnfinished, *target);
        });
    }
    if (target) {
        MoveFiles(folder, *target);
        database.Delete("boards", kUnfinished);
    }
    Files::Write(oldLogins, kNote);
}

}  // namespace backend
}  // namespace talvenor
