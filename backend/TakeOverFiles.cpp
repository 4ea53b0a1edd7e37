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
    if (clan->clan.members.empty()) players.Data().Run("DELETE FROM clans WHERE id = ?", {id});
    for (const OldClanPay& pay : debts->owed)
        if (StoredPlayer* player = players.Find(pay.playerId))
            players.Change(*player, [&] {
                constexpr int kAnyLater = 1'000'000;
                if (!TryBeginPeriod(pay.number, player->session[pay.what], kAnyLater)) return;
                pay.reward.Name.empty() ? player->Grant(pay.reward) : SendMail(*player, pay.reward);
            });
}

void TakeOverFiles(PlayerStore& players, const std::string& folder) {
    Database& database = players.Data();
    const std::string oldLogins = folder + "/logins.json";
    if (!fs::exists(oldLogins) || !database.Run("SELECT id FROM players LIMIT 1").empty()) return;
    auto logins = FromJson<Map<Text, Text>>(Files::Read(oldLogins).value_or(""));
    if (!logins || logins->IsNull()) throw std::runtime_error(oldLogins + " can't be read");
    const auto copy = [&](const char* table, const std::string& from) {
        if (!fs::exists(from)) return;
        for (const auto& file : fs::directory_iterator(from))
            if (file.path().extension() == ".json" && file.path() != oldLogins)
                database.Write(table, file.path().stem().string(),
                               Files::Read(file.path().string()).value_or("unreadable"));
    };
    database.Transact([&] {
        for (const auto& [login, player] : *logins) database.Write("logins", login, player);
        copy("players", folder + "/players");
        copy("clans", folder + "/clans");
        copy("boards", folder);
        for (const std::string& id : database.Run("SELECT id FROM clans")) CompleteOldClan(players, id);
    });
    std::error_code ignored;  // the files can also stay where they are
    fs::create_directory(folder + "/old-files", ignored);
    for (const fs::path& file : std::vector<fs::path>(fs::directory_iterator(folder), {}))
        if (file.extension() == ".json" || file.filename() == "players" || file.filename() == "clans")
            fs::rename(file, folder + "/old-files/" + file.filename().string(), ignored);
}

}  // namespace backend
}  // namespace talvenor
