#include "Database.h"

#include <sqlite3.h>

#include <filesystem>
#include <stdexcept>
#include <utility>

#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/io/Files.h"

namespace talvenor::backend {

namespace fs = std::filesystem;

constexpr int kPatience = 2000;  // milliseconds, while another program uses the file
constexpr const char* kTables[] = {"players", "clans", "logins", "boards"};

/// How much of a file can be read. A file without players is never better than one that has some.
enum Condition { kNothing, kNoPlayers, kSomePlayers, kWhole };

/// Returns the condition of a file; creates it if it is missing. Throws if it can't be read now but may be
/// whole, such as while another program uses it.
static Condition ConditionOf(const std::string& file) {
    constexpr const char* kChecks =  // each returns a row if the condition is better than before
        "SELECT id FROM players LIMIT 1;"
        "SELECT 'ok' FROM pragma_integrity_check"
        " WHERE integrity_check = 'ok' AND EXISTS (SELECT id FROM players)";
    int condition = kNoPlayers;
    const auto improve = [](void* result, int, char**, char**) {
        ++*static_cast<int*>(result);
        return 0;
    };
    sqlite3* connection = nullptr;
    sqlite3_open(file.c_str(), &connection);
    sqlite3_busy_timeout(connection, kPatience);
    const int error = sqlite3_exec(connection, kChecks, improve, &condition, nullptr);
    const std::string reason = sqlite3_errmsg(connection);
    sqlite3_close(connection);
    for (const int damage : {SQLITE_OK, SQLITE_ERROR, SQLITE_CORRUPT, SQLITE_NOTADB, SQLITE_IOERR})
        if (error == damage) return fs::is_empty(file) ? kNothing : static_cast<Condition>(condition);
    throw std::runtime_error(file + ": " + reason);
}

/// Renames a file with all that SQLite keeps beside it, or else SQLite would mix that with the next file.
static void Move(const std::string& from, const std::string& to) {
    for (const std::string end : {"", "-journal", "-wal", "-shm"})
        if (fs::exists(from + end)) fs::rename(from + end, to + end);
}

/// Replaces a damaged or missing file with its copy from the last start, if that is in a better condition.
static void Restore(const std::string& file, const std::string& backup) {
    const std::string former = fs::path(file).replace_extension("copy.db").string();  // of earlier versions
    if (!fs::exists(backup)) Move(former, backup);
    // Looks twice, because some errors are over after a moment.
    if (ConditionOf(file) == kWhole || ConditionOf(file) >= ConditionOf(backup)) return;
    LogError("{} is damaged or missing, and is replaced with its copy from the last start", file);
    std::string damaged = file + ".damaged";
    for (int number = 2; fs::exists(damaged); ++number) damaged = file + ".damaged-" + std::to_string(number);
    Move(file, damaged);
    Move(backup, file);
}

void Database::Close::operator()(sqlite3* connection) const { sqlite3_close(connection); }
void Database::Close::operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }

Database::Database(const std::string& file) : file_(file), backup_(file + ".backup") {
    fs::create_directories(fs::path(file).parent_path());
    Restore(file, backup_);
    sqlite3* connection = nullptr;
    const int error = sqlite3_open(file.c_str(), &connection);
    connection_.reset(connection);  // also after an error, which it describes
    Check(error);
    sqlite3_busy_timeout(connection, kPatience);
    // Records are always in the file itself, and not in one beside it, because people copy and replace it.
    Run("PRAGMA journal_mode = PERSIST");
    Run("PRAGMA temp_store = MEMORY");  // or else a full /var/tmp would stop long changes
    Run("PRAGMA synchronous = FULL");   // what was answered is saved, even if the power fails
    for (const std::string table : kTables)
        Run("CREATE TABLE IF NOT EXISTS " + table + " (id TEXT PRIMARY KEY, value TEXT NOT NULL)");
}
Database::~Database() = default;

void Database::BackUp(const IsReadable& isReadable) {
    const auto read = [this](const std::string& table, const std::string& id) -> std::string {
        try {
            return Read(table, id).value_or("");
        } catch (const std::exception&) {
            return "";  // the disk has damaged this part of the file
        }
    };
    const bool hasLast = Guarded("the last copy", [&] { Run("ATTACH ? AS last", {backup_}); });
    for (const std::string table : kTables)
        for (const std::string& id : Ids(table)) {
            const std::string now = read(table, id);
            if (isReadable(table, id, now)) continue;
            const std::string before = read("last." + table, id);
            if (!isReadable(table, id, before)) continue;
            LogError("{}: {} in {} can't be read, and is replaced with its copy from the last start", file_,
                     id, table);
            Transact([&] {
                // Keeps the text, because somebody may be able to mend it.
                Run("CREATE TABLE IF NOT EXISTS damaged (id TEXT, value TEXT)");
                Write("damaged", id, now);
                Write(table, id, before);
            });
        }
    if (hasLast) Run("DETACH last");
    Guarded("the copy of the records", [&] { Files::Write(backup_, Files::Read(file_).value()); });
}

std::optional<std::string> Database::Read(std::string_view table, std::string_view id) {
    auto found = Run("SELECT value FROM " + std::string(table) + " WHERE id = ?", {id});
    return found.empty() ? std::nullopt : std::optional(std::move(found[0]));
}

std::vector<std::string> Database::Ids(std::string_view table) {
    return Run("SELECT id FROM " + std::string(table));
}

void Database::Write(std::string_view table, std::string_view id, std::string_view value) {
    Run("REPLACE INTO " + std::string(table) + " VALUES (?, ?)", {id, value});
}

void Database::Delete(std::string_view table, std::string_view id) {
    Run("DELETE FROM " + std::string(table) + " WHERE id = ?", {id});
}

std::vector<std::string> Database::Run(std::string_view sql, std::initializer_list<std::string_view> values) {
    auto& statement = statements_[std::string(sql)];
    if (!statement) {
        sqlite3_stmt* fresh = nullptr;
        Check(
            sqlite3_prepare_v2(connection_.get(), sql.data(), static_cast<int>(sql.size()), &fresh, nullptr));
        statement.reset(fresh);
    }
    const bool isWriting = !sqlite3_stmt_readonly(statement.get());
    if (isWriting) CheckTransaction();
    int place = 0;
    for (const std::string_view value : values)
        sqlite3_bind_text64(statement.get(), ++place, value.data(), value.size(), SQLITE_STATIC, SQLITE_UTF8);
    std::vector<std::string> rows;
    while (sqlite3_step(statement.get()) == SQLITE_ROW) {
        const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement.get(), 0));
        rows.emplace_back(text, sqlite3_column_bytes(statement.get(), 0));
    }
    try {
        Check(sqlite3_reset(statement.get()));  // returns the error of the last step
    } catch (...) {
        // After some errors, also of a query, SQLite has taken the whole transaction back.
        const bool isTakenBack = sqlite3_get_autocommit(connection_.get());
        if (depth_ > 0 && (isWriting || isTakenBack)) failure_ = std::current_exception();
        throw;
    }
    return rows;
}

void Database::Transact(const std::function<void()>& step) {
    CheckTransaction();
    const size_t undos = undos_.size(), actions = actions_.size();
    const bool isOutermost = depth_ == 0;
    Run(isOutermost ? "BEGIN IMMEDIATE" : "SAVEPOINT step");  // the former waits for other programs
    ++depth_;
    try {
        step();
        CheckTransaction();
        Run(isOutermost ? "COMMIT" : "RELEASE step");
    } catch (...) {
        --depth_;
        sqlite3_exec(connection_.get(), isOutermost ? "ROLLBACK" : "ROLLBACK TO step; RELEASE step", nullptr,
                     nullptr, nullptr);
        if (isOutermost) failure_ = nullptr;
        for (; undos_.size() > undos; undos_.pop_back()) Guarded("taking a change back", undos_.back());
        actions_.resize(actions);
        throw;
    }
    if (--depth_ > 0) return;
    undos_.clear();
    for (const auto& action : std::exchange(actions_, {})) Guarded("what follows from a change", action);
}

void Database::OnUndo(std::function<void()> undo) {
    if (depth_ > 0) undos_.push_back(std::move(undo));
}

void Database::OnSaved(std::function<void()> action) {
    if (depth_ > 0)
        actions_.push_back(std::move(action));
    else
        action();
}

void Database::Check(int error) const {
    if (error) throw std::runtime_error(file_ + ": " + sqlite3_errmsg(connection_.get()));
}

void Database::CheckTransaction() const {
    if (failure_) std::rethrow_exception(failure_);
}

}  // namespace talvenor::backend
