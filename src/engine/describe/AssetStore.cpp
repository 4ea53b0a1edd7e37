// An asset's file holds its described members under their names, and with "$type" the name of its class:
//
//   { "$type": "Ability", "Delay": 0.2, "Races": "Human&Elf",
//     "Finder": { "$type": "NearestEnemy", "Range": 2 },     another asset, written in place
//     "Actions": [ { "$ref": "Skills/Shared/Stun" } ] }      another asset with a file of its own
//
// Members that are missing in the file keep their default values.

#include <algorithm>
#include <filesystem>
#include <memory>
#include <nlohmann/json.hpp>
#include <optional>

#include "engine/core/Log.h"
#include "engine/describe/Asset.h"
#include "engine/describe/Description.h"
#include "engine/describe/JsonReader.h"
#include "engine/io/Content.h"
#include "engine/io/Files.h"
#include "engine/io/Resources.h"
#include "engine/values/Map.h"

namespace talvenor {
namespace {

Map<std::string, Ref<Asset>> byPath{kEmpty};
std::vector<std::unique_ptr<Asset>> all;  // also those that are written inside others

/// Forgets the loaded assets if new content brings other versions of them. Code that holds old ones keeps
/// them.
void ForgetReplacedAssets(const std::string& folder) {
    const bool isOther = std::ranges::any_of(byPath, [&](const auto& asset) {
        std::error_code missing;
        return std::filesystem::exists(folder + asset.first + ".json", missing);
    });
    if (isOther) byPath.clear();
}
const bool isListening = (Content::OnChanged().Add<&ForgetReplacedAssets>(), true);

/// Returns nullopt if there is no such file, and an empty Ref if nothing in it can be used.
std::optional<Ref<Asset>> Open(std::string_view path);

class AssetReader : public JsonReader {
public:
    explicit AssetReader(std::string_view path) : path_(path) {}

    /// Creates an asset of the class that the JSON names, or else of the expected one. Its members are read
    /// later, when others can refer to it already.
    Asset* Create(const Json& json, const Description* expected) {
        const Description* type = expected;
        if (auto name = json.find("$type"); name != json.end()) {
            type = name->is_string() ? Description::Of(name->get_ref<const std::string&>()) : nullptr;
            if (!type || !type->IsAsset())
                return OnBadValue("there is no asset class " + name->dump()), nullptr;
        }
        if (!type || type->IsAbstract()) return OnBadValue("needs a \"$type\""), nullptr;
        auto* asset = static_cast<Asset*>(type->AsObject(type->Create()));
        all.emplace_back(asset);
        return asset;
    }
    void ReadAsset(const Json& json, Asset& asset) {
        ReadMembers(json, *Description::Of(typeid(asset)), dynamic_cast<void*>(&asset));
    }

protected:
    void OnBadValue(const std::string& reason) override {
        std::string place = Place();
        LogError("{}: {}{}{}", path_, place, place.empty() ? "" : ": ", reason);
    }
    void OnUnknownMember(std::string_view name) override {
        if (name != "$type") OnBadValue("there is no such member");
    }
    void ReadReference(const Json& json, const Type& type, void* reference) override {
        if (json.is_null()) return static_cast<void>(type.reference->set(reference, nullptr));
        if (!json.is_object()) return OnBadValue("needs an asset");
        if (auto path = json.find("$ref"); path != json.end()) {
            auto shared = path->is_string() ? Open(path->get_ref<const std::string&>()) : std::nullopt;
            if (!shared) return OnBadValue("there is no asset " + path->dump());
            if (*shared) SetAsset(type, reference, **shared);
        } else if (Asset* asset = Create(json, &type.description())) {
            if (SetAsset(type, reference, *asset)) ReadAsset(json, *asset);
        }
    }

private:
    bool SetAsset(const Type& type, void* reference, Asset& asset) {
        if (type.reference->set(reference, &asset)) return true;
        OnBadValue("needs a " + std::string(type.description().Name()) + " and not a " +
                   ReadableName(typeid(asset).name()));
        return false;
    }

    std::string_view path_;
};

std::optional<Ref<Asset>> Open(std::string_view path) {
    if (const Ref<Asset>* known = byPath.Find(path)) return *known;
    std::shared_ptr<const TextAsset> file =
        Files::StaysInside(path) ? Resources::Load<TextAsset>(path) : nullptr;
    if (!file) return std::nullopt;
    Ref<Asset>& known = byPath[std::string(path)];  // kept even if reading fails, to read a file only once
    try {
        JsonReader::Json json = JsonReader::Json::parse(file->text, nullptr, true, true);
        AssetReader reader(path);
        Asset* asset = reader.Create(json, nullptr);
        if (!asset) return nullptr;
        asset->path = path;
        known = asset;
        reader.ReadAsset(json, *asset);
        return asset;
    } catch (const JsonReader::Json::exception& error) {
        LogError("{}: {}", path, error.what());
        return nullptr;
    }
}

}  // namespace

std::string_view Asset::Name() const { return std::string_view(path).substr(path.rfind('/') + 1); }

Ref<Asset> Assets::Load(std::string_view path) {
    std::optional<Ref<Asset>> asset = Open(path);
    if (!asset) LogError("there is no asset {}", path);
    return asset.value_or(nullptr);
}

void Assets::ReportOtherClass(const Asset& asset, const std::type_info& wanted) {
    LogError("{}: needs a {} and not a {}", asset.path, ReadableName(wanted.name()),
             ReadableName(typeid(asset).name()));
}

std::vector<std::string> Assets::PathsBelow(std::string_view folder) { return Resources::PathsIn(folder); }

void Assets::UnloadAll() {
    byPath.clear();
    all.clear();
}

}  // namespace talvenor
