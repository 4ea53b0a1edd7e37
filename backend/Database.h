#pragma once

#include <exception>
#include <functional>
#include <initializer_list>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace talvenor::backend {

/// What the servers save: texts by table and id, in one SQLite file. Most of the texts are JSON.
///
/// The servers also keep their data in memory. So a transaction covers both:
///
///     database.Transact([&] {
///         database.OnUndo([&, before = player] { player = before; });
///         player.level = 5;
///         database.Write("players", player.id, ToJson(player));
///         database.OnSaved([&] { Congratulate(player); });
///     });
class Database {
public:
    /// Opens the file, or creates it. If it is damaged or missing, its last copy takes its place.
    explicit Database(const std::string& file);
    ~Database();

    using IsReadable =
        std::function<bool(const std::string& table, const std::string& id, const std::string& record)>;
    /// Copies the file for the next start. Before that, replaces records that can't be read with those of the
    /// last copy.
    void BackUp(const IsReadable& isReadable);

    std::optional<std::string> Read(std::string_view table, std::string_view id);
    std::vector<std::string> Ids(std::string_view table);
    void Write(std::string_view table, std::string_view id, std::string_view value);
    void Delete(std::string_view table, std::string_view id);
    /// Runs a statement in SQL, with these values for its question marks. Returns the first column of its
    /// result.
    std::vector<std::string> Run(std::string_view sql, std::initializer_list<std::string_view> values = {});

    /// Runs a step, and saves all that it writes, or nothing if it throws. Inside of another transaction, it
    /// is saved with that one. If anything can't be written, because the disk is full, the outermost
    /// transaction fails, even if a step has caught the exception.
    void Transact(const std::function<void()>& step);
    /// Runs `undo` if the current transaction isn't saved. The last one that was added runs first.
    void OnUndo(std::function<void()> undo);
    /// Runs `action` as soon as everything is saved; at once if there is no transaction.
    void OnSaved(std::function<void()> action);

    const std::string& File() const { return file_; }

private:
    struct Close {
        void operator()(sqlite3* connection) const;
        void operator()(sqlite3_stmt* statement) const;
    };

    void Check(int error) const;
    void CheckTransaction() const;

    std::string file_, backup_;
    std::unique_ptr<sqlite3, Close> connection_;
    std::map<std::string, std::unique_ptr<sqlite3_stmt, Close>, std::less<>> statements_;  // by their SQL
    int depth_ = 0;               // of transactions inside of each other
    std::exception_ptr failure_;  // why the current transaction can't be saved
    std::vector<std::function<void()>> undos_, actions_;
};

}  // namespace talvenor::backend
