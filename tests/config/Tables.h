#pragma once

#include <string>

#include "config/GameConfigManager.h"
#include "config/ZKConfigDataTable.h"
#include "engine/core/Log.h"
#include "engine/io/Resources.h"

namespace talvenor {

/// Reads the shipped tables, once. Answers what the log said about them.
inline const std::string& LoadShippedTables() {
    static const std::string complaints = [] {
        std::string lines;
        LogWatcher watcher([&](LogLevel, std::string_view line) { lines.append(line) += '\n'; });
        GameConfigManager::LoadAll();
        return lines;
    }();
    return complaints;
}

/// Puts rows of a test in place of a table, and the table back at the end:
///   Replaced resonate(GameConfigManager::configResonate, "ConfigResonate", "slot\trequireBlessing\n1\t10");
template <class Table>
class Replaced {
public:
    Replaced(Table*& holder, const std::string& name, const std::string& text)
        : holder_(holder), old_(holder) {
        GameConfigManager::LoadConfigByTextAssets(TextAsset{name, text});
    }
    ~Replaced() { holder_ = old_; }
    Replaced(const Replaced&) = delete;
    Replaced& operator=(const Replaced&) = delete;

private:
    Table*& holder_;
    Table* old_;
};

}  // namespace talvenor
