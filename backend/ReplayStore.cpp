#include "ReplayStore.h"

#include <algorithm>
#include <filesystem>
#include <vector>

#include "StoredPlayer.h"
#include "engine/io/Files.h"

namespace talvenor::backend {

namespace fs = std::filesystem;

/// Finds a replay in any player's folder; empty if nobody has stored it.
static fs::path Find(const fs::path& folder, std::string_view name) {
    std::error_code none;
    for (const auto& entry : fs::recursive_directory_iterator(folder, none))
        if (entry.path().filename() == name && entry.is_regular_file()) return entry.path();
    return {};
}

static void ForgetOldest(const fs::path& folder) {
    constexpr size_t kMax = 200;
    constexpr uintmax_t kRoom = 32 << 20;
    std::vector<fs::directory_entry> replays(fs::directory_iterator(folder), {});
    std::ranges::sort(replays, std::greater(), [](const auto& file) { return file.last_write_time(); });
    uintmax_t size = 0;
    for (size_t i = 0; i < replays.size(); ++i)
        if ((size += replays[i].file_size()) > kRoom || i >= kMax) fs::remove(replays[i]);
}

HttpServer::Answer ReplayStore::Answer(const HttpServer::Request& request, const StoredPlayer* player) {
    const std::string name = request.path.substr(request.path.rfind('/') + 1);
    constexpr size_t kLongest = 20;  // digits
    const std::string_view digits = std::string_view(name).substr(name.starts_with('-'));
    const bool isId = !digits.empty() && digits.size() <= kLongest &&
                      std::ranges::all_of(digits, [](char c) { return c >= '0' && c <= '9'; });
    if (!isId) return {400, ""};
    const fs::path folder = Files::Data("backend/replays"), stored = Find(folder, name);
    if (request.body.empty()) {
        const auto replay = stored.empty() ? std::nullopt : Files::Read(stored.string());
        return replay ? HttpServer::Answer{200, *replay} : HttpServer::Answer{404, ""};
    }
    if (!player) return {401, ""};
    if (!stored.empty()) return {409, ""};
    const fs::path own = folder / std::string(player->id);
    Files::Write((own / name).string(), request.body);
    ForgetOldest(own);
    return {200, ""};
}

}  // namespace talvenor::backend
