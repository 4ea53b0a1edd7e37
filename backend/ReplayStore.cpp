#include "ReplayStore.h"

#include <algorithm>
#include <filesystem>
#include <vector>

#include "engine/io/Files.h"

namespace talvenor::backend {

namespace fs = std::filesystem;

static void ForgetOldest(const fs::path& folder) {
    constexpr size_t kMost = 200;
    std::vector<fs::directory_entry> replays(fs::directory_iterator(folder), {});
    if (replays.size() <= kMost) return;
    std::ranges::sort(replays, {}, [](const auto& file) { return file.last_write_time(); });
    for (size_t i = 0; i + kMost < replays.size(); ++i) fs::remove(replays[i]);
}

HttpServer::Answer ReplayStore::Answer(const HttpServer::Request& request) {
    const std::string name = request.path.substr(request.path.rfind('/') + 1);
    constexpr size_t kLongest = 20;  // digits
    const std::string_view digits = std::string_view(name).substr(name.starts_with('-'));
    const bool isId = !digits.empty() && digits.size() <= kLongest &&
                      std::ranges::all_of(digits, [](char c) { return c >= '0' && c <= '9'; });
    if (!isId) return {400, ""};
    const std::string file = Files::Data("backend/replays/" + name);
    if (!request.body.empty()) {
        Files::Write(file, request.body);
        ForgetOldest(fs::path(file).parent_path());
        return {200, ""};
    }
    const auto replay = Files::Read(file);
    return replay ? HttpServer::Answer{200, *replay} : HttpServer::Answer{404, ""};
}

}  // namespace talvenor::backend
