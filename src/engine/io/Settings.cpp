#include "engine/io/Settings.h"

#include <map>
#include <nlohmann/json.hpp>

#include "engine/core/Log.h"
#include "engine/io/Files.h"

namespace talvenor {
namespace {

using Texts = std::map<std::string, std::string, std::less<>>;

void Read(const std::string& file, Texts& values) {
    auto text = Files::Read(file);
    if (!text) return;
    auto json = nlohmann::json::parse(*text, nullptr, false, true);
    // Quotes nothing from the file, because it may hold secrets.
    if (!json.is_object()) return LogError("{} is ignored, because it is not valid JSON", file);
    for (const auto& [name, value] : json.items())
        values[name] = value.is_string() ? value.get<std::string>() : value.dump();
}

Texts& AllSettings() {
    static Texts values = [] {
        Texts read;
        Read(Files::Content("handmade/settings.json"), read);
        Read(Files::Data("settings.json"), read);
        return read;
    }();
    return values;
}

}  // namespace

std::string Settings::Get(std::string_view name, std::string_view missing) {
    const auto at = AllSettings().find(name);
    return std::string(at == AllSettings().end() || at->second.empty() ? missing : at->second);
}

void Settings::Set(std::string_view name, std::string_view value) {
    AllSettings().insert_or_assign(std::string(name), std::string(value));
}

}  // namespace talvenor
