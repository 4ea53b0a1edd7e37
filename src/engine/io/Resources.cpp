#include "engine/io/Resources.h"

#include <algorithm>
#include <filesystem>

#include "engine/core/Log.h"
#include "engine/io/Content.h"
#include "engine/io/Files.h"

namespace talvenor {

std::shared_ptr<const TextAsset> ResourceOf<TextAsset>::Load(std::string_view path) {
    if (!Files::StaysInside(path)) LogWarning("the path \"{}\" leads out of the content", path);
    const std::string file = Content::FileOf(path, {"", ".tsv", ".txt", ".json", ".csv"});
    auto text = file.empty() ? std::nullopt : Files::ReadText(file);
    if (!text) return nullptr;
    return std::make_shared<TextAsset>(
        TextAsset{std::string(path.substr(path.rfind('/') + 1)), std::move(*text)});
}

std::vector<std::string> Resources::PathsIn(std::string_view folder) {
    std::vector<std::string> paths;
    if (!Files::StaysInside(folder)) return paths;
    for (const std::filesystem::path content : Content::Folders()) {
        std::error_code missing;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(content / folder, missing))
            if (entry.is_regular_file())
                paths.push_back(
                    entry.path().lexically_relative(content).replace_extension().generic_string());
    }
    std::ranges::sort(paths);
    paths.erase(std::unique(paths.begin(), paths.end()), paths.end());
    return paths;
}

}  // namespace talvenor
