#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/Log.h"
#include "engine/describe/Description.h"
#include "engine/io/Resources.h"
#include "model/config/GameConfigManager.h"
#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// Reads the shipped tables, once. Returns what the log said about them.
inline const std::string& LoadShippedTables() {
    static const std::string complaints = [] {
        std::string lines;
        LogWatcher watcher([&](LogLevel, std::string_view line) { lines.append(line) += '\n'; });
        GameConfigManager::LoadAll();
        return lines;
    }();
    return complaints;
}

/// The cells of a row that a test is about: {{"id", "7"}, {"stage", "105"}}. The others say 0 or nothing.
using Row = std::map<std::string_view, std::string>;
using Rows = std::vector<Row>;

inline TextAsset TextOf(const std::string& name, const Description& record, const std::vector<Row>& rows) {
    TextAsset asset{name, "the header is skipped\n"};
    for (const Row& row : rows) {
        for (const Field& column : record.Fields()) {
            auto cell = row.find(column.name);
            bool isText = column.type->kind == Kind::String;
            asset.text += cell != row.end() ? cell->second : isText ? "" : "0";
            asset.text += '\t';
        }
        asset.text += '\n';
    }
    return asset;
}

/// A table with only these rows.
template <class Table>
struct With : Table {
    explicit With(const std::vector<Row>& rows) {
        this->LoadFromTextAsset(TextOf("test", this->Columns(), rows));
    }
};

/// Replaces a shipped table by some rows, as the configuration bundle would, and restores it at the end:
///   Replaced resonate(GameConfigManager::configResonate, "ConfigResonate", {{{"slot", "1"}}});
template <class Table>
class Replaced {
public:
    Replaced(Table*& holder, const std::string& name, const std::vector<Row>& rows) : Replaced(holder) {
        GameConfigManager::LoadConfigByTextAssets(
            TextOf(name, static_cast<IZKConfigDataTable*>(holder)->Columns(), rows));
    }
    /// Only restores the table at the end; the test replaces it itself.
    explicit Replaced(Table*& holder) : holder_(holder), old_(holder) {}
    ~Replaced() { holder_ = old_; }
    Replaced(const Replaced&) = delete;
    Replaced& operator=(const Replaced&) = delete;

private:
    Table*& holder_;
    Table* old_;
};

}  // namespace talvenor
