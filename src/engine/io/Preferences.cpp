#include "engine/io/Preferences.h"

#include <map>
#include <nlohmann/json.hpp>
#include <optional>
#include <variant>

#include "engine/core/Log.h"
#include "engine/io/Files.h"
#include "engine/time/MainThread.h"

namespace talvenor {
namespace {

using Value = std::variant<int, float, std::string>;
using Values = std::map<std::string, Value, std::less<>>;

std::string FileName() { return Files::Data("preferences.json"); }

Values Read() {
    Values values;
    std::optional<std::string> text = Files::Read(FileName());
    if (!text) return values;
    auto json = nlohmann::json::parse(*text, nullptr, false);
    if (!json.is_object()) {
        LogError("{} is damaged and can't be used; a copy is kept beside it", FileName());
        Files::Write(FileName() + ".damaged", *text);
        return values;
    }
    for (const auto& [key, value] : json.items()) {
        if (value.is_number_integer()) values[key] = value.get<int>();
        if (value.is_number_float()) values[key] = value.get<float>();
        if (value.is_string()) values[key] = value.get<std::string>();
    }
    return values;
}

std::optional<Values> loaded;
bool isSaved = true;

Values& All() {
    if (!loaded) loaded = Read();
    return *loaded;
}

template <class T>
T Get(std::string_view key, T missing) {
    auto at = All().find(key);
    const T* value = at == All().end() ? nullptr : std::get_if<T>(&at->second);
    return value ? *value : missing;
}

/// Saves in the next frame, since the program may be killed at any time. All changes of a frame are written
/// together.
void SaveSoon() {
    isSaved = false;
    MainThread::Run(&Preferences::Save);
}

void Set(std::string_view key, Value value) {
    auto [at, isNew] = All().try_emplace(std::string(key), value);
    if (!isNew && at->second == value) return;
    at->second = std::move(value);
    SaveSoon();
}

}  // namespace

int Preferences::GetInt(std::string_view key, int missing) { return Get(key, missing); }
float Preferences::GetFloat(std::string_view key, float missing) { return Get(key, missing); }
std::string Preferences::GetText(std::string_view key, std::string_view missing) {
    return Get(key, std::string(missing));
}
bool Preferences::Has(std::string_view key) { return All().contains(key); }

void Preferences::SetInt(std::string_view key, int value) { Set(key, value); }
void Preferences::SetFloat(std::string_view key, float value) { Set(key, value); }
void Preferences::SetText(std::string_view key, std::string_view value) { Set(key, std::string(value)); }

void Preferences::Remove(std::string_view key) {
    auto at = All().find(key);
    if (at == All().end()) return;
    All().erase(at);
    SaveSoon();
}
void Preferences::RemoveAll() {
    if (!All().empty()) SaveSoon();
    All().clear();
}

void Preferences::Save() {
    if (isSaved) return;
    auto json = nlohmann::json::object();
    for (const auto& [key, value] : All()) std::visit([&](const auto& v) { json[key] = v; }, value);
    try {
        Files::Write(FileName(), json.dump(1, ' ', false, nlohmann::json::error_handler_t::replace));
        isSaved = true;
    } catch (const std::exception& error) {
        LogError("Preferences can't be saved: {}", error.what());
    }
}

void Preferences::Reload() {
    loaded.reset();
    isSaved = true;
}

}  // namespace talvenor
