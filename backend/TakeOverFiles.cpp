#include "TakeOverFiles.h"

#include <filesystem>
#include <stdexcept>

#include "PlayerStore.h"
#include "engine/io/Files.h"

namespace talvenor::backend {

namespace fs = std::filesystem;

void TakeOverFiles(PlayerStore& players, const std::string& folder) {
    Database& database = players.Data();
    const std::string known = folder + "/logins.json";
    // Versions that had a database have moved the players, and left a note in place of the logins.
    const bool hasPlayers = fs::exists(known) && fs::exists(folder + "/players");
    if (!hasPlayers || !database.Ids("players").empty()) return;
    auto logins = FromJson<Map<Text, Text>>(Files::Read(known).value_or(""));
    if (!logins) throw std::runtime_error(known + ": " + logins.Error());
    if (logins->IsNull()) return;
    const auto copy = [&](const char* table, const std::string& from) {
        if (!fs::exists(from)) return;
        for (const auto& file : fs::directory_iterator(from))
            if (file.path().extension() == ".json" && file.path() != known)
                database.Write(table, file.path().stem().string(),
                               Files::Read(file.path().string()).value_or("unreadable"));
    };
    database.Transact([&] {
        for (const auto& [login, player] : *logins) database.Write("logins", login, player);
        copy("players", folder + "/players");
        copy("clans", folder + "/clans");
        copy("boards", folder);
    });
}

}  // namespace talvenor::backend
