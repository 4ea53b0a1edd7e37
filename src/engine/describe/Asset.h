#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Ref.h"

namespace talvenor {

/// Something that designers write as a file of the content: skills, target rules, tutorial steps. Its
/// described members are stored as JSON (engine/describe/AssetStore.cpp says how). A loaded asset is shared
/// and must not be changed; code that needs running state works on a Copy.
class Asset : public Object {
public:
    /// The path of the file in the content, without its ending ("Skills/TolanUltimate_Lv1"). Empty for an
    /// asset that is written inside another one.
    std::string path;

    /// Returns the last part of the path.
    std::string_view Name() const;
};

/// Loads assets at their first use, and keeps them. Wrong values in a file are logged with their place, and
/// the others are loaded.
namespace Assets {
/// Loads an asset. Returns an empty Ref if there is no such file, it can't be read, or it holds another
/// class. The log says why.
Ref<Asset> Load(std::string_view path);
template <class T>
Ref<T> Load(std::string_view path);
/// Returns the paths of all assets below a folder, sorted. Loads none of them.
std::vector<std::string> PathsBelow(std::string_view folder);
/// Destroys all loaded assets.
void UnloadAll();

void ReportOtherClass(const Asset& asset, const std::type_info& wanted);
}  // namespace Assets

template <class T>
Ref<T> Assets::Load(std::string_view path) {
    Ref<Asset> asset = Load(path);
    Ref<T> wanted = asset.As<T>();
    if (asset && !wanted) ReportOtherClass(*asset, typeid(T));
    return wanted;
}

}  // namespace talvenor
