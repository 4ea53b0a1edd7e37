#pragma once

#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/describe/DescriptionOf.h"
#include "engine/values/Map.h"

namespace talvenor {

struct TextAsset;

/// A table of the game's data. This base class works with any type of row.
///
/// A text has one row a line, its cells separated by tabs in the order of the record's columns; the first
/// line names them and is skipped. A row that can't be read is logged and left out, the others load. Rows
/// never move and live as long as their table, so any code may keep pointers to them.
class IZKConfigDataTable {
public:
    explicit IZKConfigDataTable(const Description& record) : record_(record) {}
    virtual ~IZKConfigDataTable();
    IZKConfigDataTable(const IZKConfigDataTable&) = delete;
    IZKConfigDataTable& operator=(const IZKConfigDataTable&) = delete;

    /// Adds the rows of a shipped text, or of the file that replaces it on this device.
    void LoadFromAssetPath(std::string_view path);
    /// Adds the rows of a text. Throws if the rows contradict each other. The table then keeps its old rows.
    /// If it had none, it keeps the new ones that could be read.
    void LoadFromTextAsset(const TextAsset& asset);
    /// Replaces the rows by those of a JSON array. If they can't be read or contradict each other, this logs
    /// the error, keeps any old rows and returns false.
    bool LoadFromJson(std::string_view json);
    /// Returns the rows as {"data":[...]}.
    std::string ConvertToJson() const;
    void Clear();

    bool IsEmpty() const { return records_.empty(); }
    /// Returns the description of the record. Its fields are the columns.
    const Description& Columns() const { return record_; }
    bool isLoaded = false;  // a text has been loaded

protected:
    /// Runs after every load, and rebuilds everything that the table derives from its rows. It may throw.
    virtual void RebuildIndex() {}

private:
    virtual void SetRecords(std::span<void* const> records) = 0;

    void LoadRows(std::string_view text, const std::string& source);
    void Take(std::vector<void*> records);

    const Description& record_;
    std::vector<void*> records_;
    std::vector<void*> all_;  // including replaced ones, because other code may still use them
};

/// A table whose rows are of class T; Key is the column by which they are looked up.
template <class T, auto Key = nullptr>
class ZKConfigDataTable : public IZKConfigDataTable {
public:
    ZKConfigDataTable() : IZKConfigDataTable(DescriptionOf<T>()) {}

    /// Returns the rows in the order in which they were read.
    std::span<const T* const> Records() const {
        return {const_cast<const T* const*>(records.data()), records.size()};
    }

    /// Returns the first row with this key, or null.
    template <class K>
    const T* GetRecordByIndex(const K& key) const {
        const T* const* record = index_.Find(key);
        return record ? *record : nullptr;
    }
    /// Returns the first row with this value in another column, or null. It searches row by row.
    template <class V, class Value>
    const T* Find(V T::*column, const Value& value) const {
        for (const T* record : records)
            if (record->*column == value) return record;
        return nullptr;
    }

protected:
    std::vector<T*> records;

private:
    void SetRecords(std::span<void* const> all) final {
        records.clear();
        records.reserve(all.size());
        for (void* record : all) records.push_back(static_cast<T*>(record));
        if constexpr (!std::is_null_pointer_v<decltype(Key)>) {
            index_.clear();
            index_.reserve(all.size());
            for (const T* record : records)
                if (!index_.Contains(record->*Key)) index_.Add(record->*Key, record);
        }
    }

    struct None {};
    template <class M>
    struct KeyOf {
        using Index = None;
    };
    template <class K>
    struct KeyOf<K T::*> {
        using Index = Map<K, const T*>;
    };
    [[no_unique_address]] typename KeyOf<std::remove_const_t<decltype(Key)>>::Index index_;
};

}  // namespace talvenor
