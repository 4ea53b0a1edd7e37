#include "DatabaseFiles.h"

#include <sqlite3.h>

#include <cstdlib>
#include <filesystem>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/io/Files.h"

namespace talvenor::backend {

namespace fs = std::filesystem;

/// Returns how many faults a database has. Throws if it can't be read now, but is not damaged.
static int CountFaults(const std::string& file) {
    constexpr int kUnusable = 1'000'000, kPatience = 2000;  // milliseconds
    constexpr const char* kCount =
        "SELECT (SELECT count(*) FROM pragma_quick_check WHERE quick_check <> 'ok')"
        "     + (SELECT count(*) FROM players WHERE NOT json_valid(value))"
        "     + (SELECT count(*) FROM clans WHERE NOT json_valid(value))"
        "     + (SELECT count(*) FROM boards WHERE NOT json_valid(value))";
    if (!fs::exists(file)) return kUnusable;
    int faults = kUnusable;
    const auto keep = [](void* result, int, char** values, char**) {
        *static_cast<int*>(result) = std::atoi(values[0]);
        return 0;
    };
    sqlite3* connection = nullptr;
    int error = sqlite3_open(file.c_str(), &connection);
    sqlite3_busy_timeout(connection, kPatience);
    if (!error) error = sqlite3_exec(connection, kCount, keep, &faults, nullptr);
    const std::string reason = sqlite3_errmsg(connection);
    sqlite3_close(connection);
    // SQLITE_ERROR means that there are no tables.
    for (const int damage : {SQLITE_OK, SQLITE_ERROR, SQLITE_CORRUPT, SQLITE_NOTADB, SQLITE_IOERR})
        if (error == damage) return faults;
    throw std::runtime_error(file + ": " + reason);
}

/// Renames a damaged file to a name that is free, because each of these files may have what the others have
/// lost.
static void KeepDamaged(const std::string& damaged, const std::string& file) {
    const std::string name = file + ".damaged";
    std::string kept = name;
    for (int number = 2; fs::exists(kept); ++number) kept = name + "-" + std::to_string(number);
    fs::rename(damaged, kept);
}

void PrepareDatabase(const std::string& file, const std::string& copy) {
    const int faults = CountFaults(file);
    if (faults > 0 && CountFaults(copy) < faults) {
        LogError("{} is damaged or missing, and is replaced with its copy", file);
        if (fs::exists(file)) KeepDamaged(file, file);
        fs::remove(file + "-journal");
        fs::rename(copy, file);
    }
    fs::remove(copy + "-journal");
    if (!fs::exists(file)) return;
    const auto records = Files::Read(file);
    if (!records) throw std::runtime_error(file + " can't be read");
    if (faults > 0 && fs::exists(copy) && Files::Read(copy) != records) {
        LogError("{} and its copy are both damaged", file);
        KeepDamaged(copy, file);
    }
    fs::remove(copy);  // makes room for the new one
    Files::Write(copy, *records);
}

}  // namespace talvenor::backend
