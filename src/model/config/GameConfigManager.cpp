#include "model/config/GameConfigManager.h"

#include <algorithm>
#include <deque>
#include <memory>
#include <vector>

#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/describe/Json.h"
#include "engine/io/Resources.h"
#include "engine/values/FindBy.h"
#include "foundation/Version.h"
#include "model/config/Columns.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigEventLogin.h"
#include "model/config/TitleConfig.h"

namespace talvenor {

DESCRIBE(GameConfigManager, MEMBERS(loadConfigImmediately));

namespace {

enum class When : uint8_t { Now, Later, Never };

struct Table {
    std::string_view type;
    void* holder;
    std::string_view path;  // below Configs/
    When when;

    std::string_view Name() const { return path.substr(path.find('/') + 1); }
};
constexpr Table kTables[] = {
#define TALVENOR_TABLE(Class, holder, path, when) {#Class, &GameConfigManager::holder, path, When::when},
    TALVENOR_TABLES(TALVENOR_TABLE)
#undef TALVENOR_TABLE
};
constexpr size_t kCount = std::size(kTables);

IZKConfigDataTable* tables[kCount];
bool read[kCount];  // from its shipped text or a replacement
size_t nextToRead = 0;
std::deque<TextAsset> bundle;  // tables that wait to be loaded

/// Rows from the title data, as JSON, for each table. They also override tables that are loaded later.
std::string ownRows[kCount];

std::vector<const TableClass*>& Classes() {
    static std::vector<const TableClass*> classes;
    return classes;
}
const TableClass* ClassOf(std::string_view name) { return FindBy(Classes(), &TableClass::name, name); }

void LoadShippedTable(size_t i) {
    if (read[i] || !tables[i] || kTables[i].when == When::Never) return;
    read[i] = true;
    std::string path = "Configs/" + std::string(kTables[i].path);
    Guarded(path, [&] { tables[i]->LoadFromAssetPath(path); });
}

size_t PlaceOf(const IZKConfigDataTable* table) { return std::ranges::find(tables, table) - tables; }

void OverrideRows(size_t i, const Text& rows) {
    if (!rows.empty()) {
        if (!tables[i]->LoadFromJson(rows)) return;
        read[i] = true;  // at the first login this comes before the shipped text
    }
    ownRows[i] = rows;
}

/// Loads an asset into a new table, which then replaces the old one.
void TakeOver(const TextAsset& asset) {
    const TableClass* type = ClassOf(asset.name);
    size_t i = 0;
    if (type) {
        i = std::ranges::find(kTables, asset.name, &Table::type) - kTables;
    } else {
        LogWarning("Cannot Get Config typeName = {}", asset.name);
        i = std::ranges::find(kTables, asset.name, &Table::Name) - kTables;
        if (i == kCount || !(type = ClassOf(kTables[i].type))) return;
    }
    std::unique_ptr<IZKConfigDataTable> table(type->create());
    table->LoadFromTextAsset(asset);
    if (i == kCount) return LogWarning("Cannot Reflection SetValue config {}", asset.name);
    if (table->IsEmpty()) return LogError("Load textasset {} has no rows", asset.name);

    static auto& replaced = *new std::vector<IZKConfigDataTable*>;  // other code may still hold their rows
    replaced.push_back(tables[i]);
    tables[i] = table.release();
    read[i] = true;
    type->put(kTables[i].holder, tables[i]);
    if (!ownRows[i].empty()) tables[i]->LoadFromJson(ownRows[i]);
}

}  // namespace

TableClass::TableClass(std::string_view name, IZKConfigDataTable* (*create)(),
                       void (*put)(void* holder, IZKConfigDataTable* table))
    : name(name), create(create), put(put) {
    Classes().push_back(this);
    for (size_t i = 0; i < kCount; ++i)
        if (kTables[i].type == name) put(kTables[i].holder, tables[i] = create());
}

void GameConfigManager::LoadAll() {
    for (size_t i = 0; i < kCount; ++i) LoadShippedTable(i);
    nextToRead = kCount;
}
bool GameConfigManager::IsAllLoaded() { return nextToRead == kCount; }

IZKConfigDataTable* GameConfigManager::TableOf(std::string_view path) {
    const Table* found = std::ranges::find(kTables, path, &Table::path);
    return found == std::end(kTables) ? nullptr : tables[found - kTables];
}

void GameConfigManager::OnCreated() {
    ManualSingletonMono::OnCreated();
    if (loadConfigImmediately) return LoadAll();
    for (size_t i = 0; i < kCount; ++i)
        if (kTables[i].when == When::Now) LoadShippedTable(i);
}

void GameConfigManager::OnFrame() {
    while (nextToRead < kCount && read[nextToRead]) ++nextToRead;
    if (nextToRead < kCount) LoadShippedTable(nextToRead++);

    size_t count = loadConfigImmediately ? bundle.size() : 1;
    for (; count > 0 && !bundle.empty(); --count) {
        TextAsset asset = std::move(bundle.front());
        bundle.pop_front();
        LoadConfigByTextAssets(asset);
    }
}

void GameConfigManager::LoadConfigByTextAssets(std::span<const TextAsset> assets) {
    for (const TextAsset& asset : assets) {
        bool isUrgent = asset.name.find("ConfigEvent") != asset.name.npos ||
                        asset.name.find("ConfigCampaign") != asset.name.npos;
        if (isUrgent)
            LoadConfigByTextAssets(asset);
        else
            bundle.push_back(asset);
    }
}

void GameConfigManager::LoadConfigByTextAssets(const TextAsset& asset) {
    Guarded(asset.name, [&] { TakeOver(asset); });
}

void GameConfigManager::LoadConfigsFromJson(std::string_view json) {
    if (json.empty()) return;
    auto entries = FromJson<List<TitleConfig>>(json);
    if (!entries) return LogError("title data CONFIG: {}", entries.Error());
    for (const TitleConfig& entry : *entries) {
        if (entry.version != kVersion || !entry.active) continue;
        OverrideRows(PlaceOf(configEvent), entry.configEvent);
        OverrideRows(PlaceOf(ConfigEventLogin), entry.configEventLogin);
        return;
    }
}

}  // namespace talvenor
