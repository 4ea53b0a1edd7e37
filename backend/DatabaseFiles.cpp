#include "DatabaseFiles.h"

#include <sqlite3.h>

#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <filesystem>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/io/Files.h"

namespace talvenor::backend {

namespace fs = std::filesystem;

/// Deletes the journal of a save that was cut off if somebody has put back a backup since then. SQLite would
/// mix the two.
///
/// Each save increments a number in the file's first page, and keeps the former page in the journal. So the
/// numbers of the two pages differ by more than 1 if the journal belongs to other records.
static void DeleteForeignJournal(const std::string& file) {
    const auto read = [](const std::string& bytes, size_t at) {
        uint32_t number = 0;
        for (size_t i = 0; i < 4 && at + i < bytes.size(); ++i)
            number = number << 8 | static_cast<uint8_t>(bytes[at + i]);
        return number;
    };
    constexpr size_t kNumber = 24;
    std::string journal = Files::Read(file + "-journal").value_or("");
    const size_t pages = read(journal, 8), begin = read(journal, 20), pageSize = read(journal, 24);
    if (pages) journal.resize(std::min(journal.size(), begin + pages * (pageSize + 8)));  // older ones follow
    const size_t firstPage = journal.find("SQLite format 3");
    if (firstPage == journal.npos) return;
    const uint32_t now = read(Files::Read(file).value_or(""), kNumber);
    if (now - read(journal, firstPage + kNumber) > 1) fs::remove(file + "-journal");
}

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
    DeleteForeignJournal(file);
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
