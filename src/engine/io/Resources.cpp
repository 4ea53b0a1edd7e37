#include "engine/io/Resources.h"

#include <algorithm>
#include <filesystem>

#include "engine/core/Log.h"
#include "engine/io/Files.h"

namespace talvenor {

std::shared_ptr<const TextAsset> ResourceOf<TextAsset>::Load(std::string_view path) {
    if (!Files::StaysInside(path)) {
        LogWarning("the path \"{}\" leads out of the content", path);
        return nullptr;
    }
    // What was downloaded or put there by hand comes before what was shipped.
    for (const std::string& file : {Files::Data(path), Files::Content(path)})
        for (const char* ending : {"", ".tsv", ".txt", ".json", ".csv"})
            if (auto text = Files::ReadText(file + ending)) {
                std::string name(path.substr(path.rfind('/') + 1));
                return std::make_shared<TextAsset>(TextAsset{std::move(name), std::move(*text)});
            }
    return nullptr;
}

std::vector<std::string> Resources::PathsIn(std::string_view folder) {
    std::vector<std::string> paths;
    std::error_code missing;
    if (!Files::StaysInside(folder)) return paths;
    const std::filesystem::path content = Files::Content("");
    for (const auto& entry : std::filesystem::recursive_directory_iterator(Files::Content(folder), missing))
        if (entry.is_regular_file())
            paths.push_back(entry.path().lexically_relative(content).replace_extension().generic_string());
    std::ranges::sort(paths);
    paths.erase(std::unique(paths.begin(), paths.end()), paths.end());
    return paths;
}

}  // namespace talvenor
