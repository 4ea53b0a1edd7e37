#pragma once

#include <span>
#include <string_view>

#include "foundation/ManualSingletonMono.h"
#include "model/config/TableList.h"

namespace talvenor {

class IZKConfigDataTable;
struct TextAsset;
#define TALVENOR_CLASS(Class, ...) class Class;
TALVENOR_TABLES(TALVENOR_CLASS)
#undef TALVENOR_CLASS

/// Holds the game's tables for the life of the process:
/// GameConfigManager::configHero->GetConfigRecordById(1). A table is always there, and empty until its text
/// has been read. Ask for it anew each time: the configuration bundle may put another one in its place.
class GameConfigManager : public ManualSingletonMono<GameConfigManager> {
public:
#define TALVENOR_HOLDER(Class, holder, ...) static inline ::talvenor::Class* holder = nullptr;
    TALVENOR_TABLES(TALVENOR_HOLDER)
#undef TALVENOR_HOLDER

    bool loadConfigImmediately = false;  // reads all tables at once

    /// Reads at once all shipped tables that haven't been read yet.
    static void LoadAll();
    static bool IsAllLoaded();
    /// Returns the table whose shipped text is Configs/<path>.tsv, or null.
    static IZKConfigDataTable* TableOf(std::string_view path);

    /// Replaces tables by those of the configuration bundle: the events and the campaign at once, the others
    /// later. Ignores a table that is empty or contradicts itself.
    static void LoadConfigByTextAssets(std::span<const TextAsset> assets);
    /// Replaces one table at once.
    static void LoadConfigByTextAssets(const TextAsset& asset);

    /// Replaces the events and the login calendars by those for this version of the game in the title data
    /// "CONFIG". These also override later bundles.
    static void LoadConfigsFromJson(std::string_view json);

    void OnCreated() override;
    void OnFrame() override;
};

}  // namespace talvenor
