#include "engine/io/Content.h"

#include <algorithm>
#include <filesystem>
#include <mutex>

#include "engine/io/Files.h"

namespace talvenor {

// Returns the lock for the list of folders. It is needed because another thread reads pictures.
static std::mutex& Lock() {
    static auto& mutex = *new std::mutex;
    return mutex;
}
static std::vector<std::string>& Added() {
    static auto& folders = *new std::vector<std::string>;
    return folders;
}

std::vector<std::string> Content::Folders() {
    std::vector<std::string> all{Files::Data("")};
    std::lock_guard lock(Lock());
    all.insert(all.end(), Added().rbegin(), Added().rend());
    all.push_back(Files::Content("handmade/"));
    all.push_back(Files::Content("generated/"));
    return all;
}

std::string Content::FileOf(std::string_view path, std::initializer_list<const char*> endings) {
    if (!Files::StaysInside(path)) return {};
    for (const std::string& folder : Folders())
        for (const char* ending : endings) {
            std::string file = folder + std::string(path) + ending;
            std::error_code missing;
            if (std::filesystem::is_regular_file(file, missing)) return file;
        }
    return {};
}

void Content::Add(const std::string& folder) {
    {
        std::lock_guard lock(Lock());
        Added().push_back(folder);
    }
    OnChanged()(folder);
}

void Content::Remove(const std::string& folder) {
    {
        std::lock_guard lock(Lock());
        const auto last = std::ranges::find(Added().rbegin(), Added().rend(), folder);
        if (last == Added().rend()) return;
        Added().erase(std::next(last).base());
    }
    OnChanged()(folder);
}

Event<void(const std::string&)>& Content::OnChanged() {
    static auto& event = *new Event<void(const std::string&)>;
    return event;
}

}  // namespace talvenor
