#include "DatabaseFiles.h"

#include <sqlite3.h>

#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <string_view>

#include "engine/core/Log.h"
#include "engine/io/Files.h"

namespace talvenor::backend {

namespace fs = std::filesystem;

/// Deletes the journal that killed servers have left, unless SQLite needs it to undo a half-written
/// transaction. If somebody has put back a backup since then, SQLite would mix the two.
///
/// Each transaction increments a number in the file's first page. Before that, it copies this page into the
/// journal. So the journal belongs to the file if the file has the number in that copy, or the next one.
static void DeleteUselessJournal(const std::string& file) {
    const auto read = [](std::string_view bytes, size_t at) {
        uint32_t value = 0;
        for (const unsigned char byte : bytes.substr(std::min(at, bytes.size()), 4))
            value = value << 8 | byte;
        return value;
    };
    constexpr size_t kNumber = 24;
    std::string head(kNumber + 4, '\0');
    std::ifstream(file, std::ios::binary).read(head.data(), static_cast<std::streamsize>(head.size()));
    const std::string journal = Files::Read(file + "-journal").value_or("");
    const uint32_t pages = read(journal, 8), begin = read(journal, 20), pageSize = read(journal, 24);
    size_t page = begin;  // its number, its bytes, and a checksum
    for (uint32_t i = 0; i < pages && page < journal.size(); ++i, page += 4 + pageSize + 4)
        if (read(journal, page) == 1 && read(head, kNumber) - read(journal, page + 4 + kNumber) <= 1) return;
    fs::remove(file + "-journal");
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

void PrepareDatabase(const std::string& file, const std::string& copy) {
    const std::string damaged = file + ".damaged";
    DeleteUselessJournal(file);
    const int faults = CountFaults(file);
    if (faults > 0 && CountFaults(copy) < faults) {
        LogError("{} is damaged or missing, and is replaced with its copy", file);
        if (fs::exists(file)) fs::rename(file, damaged);
        fs::remove(file + "-journal");
        fs::rename(copy, file);
    }
    fs::remove(copy + "-journal");
    if (!fs::exists(file)) return;
    if (faults > 0 && fs::exists(copy) && Files::Read(copy) != Files::Read(file)) {
        LogError("{} and its copy are both damaged", file);
        fs::rename(copy, damaged);  // it may have what the file has lost
    }
    fs::remove(copy);  // makes room for the new one
    Files::Write(copy, Files::Read(file).value());
}

}  // namespace talvenor::backend
