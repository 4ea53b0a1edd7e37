#include "BundleStore.h"

#include <filesystem>
#include <map>
#include <nlohmann/json.hpp>

#include "Secrets.h"
#include "engine/io/AssetBundle.h"
#include "engine/io/Files.h"

namespace talvenor::backend {

static std::map<std::string, std::string> PackedBundles() {
    constexpr std::string_view kEnding = ".bundle";
    const std::filesystem::path folder = Files::Data("backend/bundles");
    std::map<std::string, std::string> bundles;
    std::error_code missing;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, missing)) {
        if (!entry.is_directory() || entry.path().extension() != kEnding) continue;
        std::string name = entry.path().lexically_relative(folder).generic_string();
        name.resize(name.size() - kEnding.size());
        bundles[name] = AssetBundle::Pack(entry.path().string());
    }
    return bundles;
}

HttpServer::Answer BundleStore::Answer(std::string_view path) {
    path.remove_prefix(kPath.size());
    path.remove_prefix(std::min(path.size(), path.find('/') + 1));  // skips the client's version
    const std::map<std::string, std::string> bundles = PackedBundles();
    if (path == "bundles.json") {
        auto versions = nlohmann::ordered_json::object();
        for (const auto& [name, packed] : bundles) versions[name] = Fingerprint(packed).substr(0, 32);
        return {200, versions.dump()};
    }
    if (path == "Android/bundleManifest.json") {
        auto manifest = nlohmann::ordered_json::array();
        for (const auto& [name, packed] : bundles)
            manifest.push_back({{"name", name}, {"size", packed.size()}});
        return {200, manifest.dump()};
    }
    const auto bundle = bundles.find(std::string(path));
    return bundle == bundles.end() ? HttpServer::Answer{404, ""} : HttpServer::Answer{200, bundle->second};
}

}  // namespace talvenor::backend
