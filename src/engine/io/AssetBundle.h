#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/io/Resources.h"

namespace talvenor {

/// Content that is added while the game runs: a folder that is laid out like content/handmade. As long as any
/// code holds the bundle, its files are found like those of the game itself:
/// Resources::Load<Picture>("Pictures/...").
class AssetBundle {
public:
    /// Opens a folder as a bundle. Returns null if there is no such folder.
    static std::shared_ptr<AssetBundle> Open(std::string_view name, const std::string& folder);
    ~AssetBundle();
    AssetBundle(const AssetBundle&) = delete;

    const std::string& Name() const { return name_; }
    const std::string& Folder() const { return folder_; }
    /// Returns the paths of its files below the folder, such as "Pictures/Heroes/Vega.png".
    std::vector<std::string> GetAllAssetNames() const;
    /// Finds the path of a file by its name alone: "Maps/Harbour" for "Harbour". Returns an empty text if the
    /// bundle doesn't have it.
    std::string PathOf(std::string_view asset) const;
    std::vector<TextAsset> LoadAllTexts() const;

    static constexpr size_t kMaxSize = size_t{4} << 30;  // of a packed bundle, and of its content

    /// Returns a folder packed into one file, as bundles are downloaded.
    static std::string Pack(const std::string& folder);
    /// Replaces a folder by the packed files. Returns false, and changes nothing, if they are damaged, or if
    /// one of them would lie outside the folder. Throws if writing fails.
    static bool Unpack(std::string_view packed, const std::string& folder);

private:
    AssetBundle(std::string_view name, std::string folder);

    std::string name_, folder_;
};

}  // namespace talvenor
