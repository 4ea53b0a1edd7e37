#include "engine/io/AssetBundle.h"

#include <algorithm>
#include <filesystem>

#include "engine/describe/Describe.h"
#include "engine/describe/MessagePack.h"
#include "engine/io/Content.h"
#include "engine/io/Files.h"
#include "engine/io/Gzip.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"

namespace talvenor {
namespace fs = std::filesystem;

/// The content of the packed file.
struct PackedBundle {
    Map<Text, List<uint8_t>> files = kEmpty;  // by their paths
};
DESCRIBE(PackedBundle, Member<&Self::files>(0));

std::shared_ptr<AssetBundle> AssetBundle::Open(std::string_view name, const std::string& folder) {
    std::error_code missing;
    if (!fs::is_directory(folder, missing)) return nullptr;
    return std::shared_ptr<AssetBundle>(new AssetBundle(name, folder + "/"));
}

AssetBundle::AssetBundle(std::string_view name, std::string folder)
    : name_(name), folder_(std::move(folder)) {
    Content::Add(folder_);
}
AssetBundle::~AssetBundle() { Content::Remove(folder_); }

static std::vector<std::string> FilesBelow(const std::string& folder) {
    std::vector<std::string> names;
    std::error_code missing;
    for (const auto& entry : fs::recursive_directory_iterator(folder, missing))
        if (entry.is_regular_file())
            names.push_back(entry.path().lexically_relative(folder).generic_string());
    std::ranges::sort(names);
    return names;
}

std::vector<std::string> AssetBundle::GetAllAssetNames() const { return FilesBelow(folder_); }

std::string AssetBundle::PathOf(std::string_view asset) const {
    for (const std::string& name : GetAllAssetNames())
        if (const fs::path file(name); file.stem() == asset)
            return (file.parent_path() / file.stem()).string();
    return {};
}

std::vector<TextAsset> AssetBundle::LoadAllTexts() const {
    std::vector<TextAsset> texts;
    for (const std::string& name : GetAllAssetNames())
        if (auto text = Files::ReadText(folder_ + name))
            texts.push_back({fs::path(name).stem().string(), std::move(*text)});
    return texts;
}

std::string AssetBundle::Pack(const std::string& folder) {
    PackedBundle bundle;
    for (const std::string& name : FilesBelow(folder))
        if (auto bytes = Files::Read(folder + "/" + name))
            bundle.files[name] = List<uint8_t>(bytes->begin(), bytes->end());
    const std::vector<uint8_t> packed = ToMessagePack(bundle);
    return Gzip({reinterpret_cast<const char*>(packed.data()), packed.size()});
}

bool AssetBundle::Unpack(std::string_view packed, const std::string& folder) {
    const auto bytes = Gunzip(packed, kMaxSize);
    if (!bytes) return false;
    auto bundle =
        FromMessagePack<PackedBundle>({reinterpret_cast<const uint8_t*>(bytes->data()), bytes->size()});
    if (!bundle) return false;
    for (const auto& [name, file] : bundle->files)
        if (name.empty() || !Files::StaysInside(name)) return false;

    // Written under another name first, so that an interruption leaves no incomplete bundle.
    const std::string fresh = folder + ".new";
    fs::remove_all(fresh);
    fs::create_directories(fresh);
    for (const auto& [name, file] : bundle->files)
        Files::Write(fresh + "/" + name, {reinterpret_cast<const char*>(file.data()), file.size()});
    fs::remove_all(folder);
    fs::rename(fresh, folder);
    return true;
}

}  // namespace talvenor
