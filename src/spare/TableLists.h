#pragma once

#include <string>
#include <vector>

#include "engine/describe/Json.h"
#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

// Converts between tables and plain lists of rows. The lists point to the table's own rows.

/// Returns all rows with that value in a column, in the order of the table.
template <class T, auto Key, class V, class Value>
std::vector<const T*> GetRecordsByIndex(const ZKConfigDataTable<T, Key>& table, V T::*column,
                                        const Value& value) {
    std::vector<const T*> found;
    for (const T* record : table.Records())
        if (record->*column == value) found.push_back(record);
    return found;
}

/// Replaces the table's rows by copies of these rows.
template <class T, auto Key>
void CopyFrom(ZKConfigDataTable<T, Key>& table, const std::vector<const T*>& desRecords) {
    std::string json;
    for (const T* record : desRecords) json += (json.empty() ? "" : ",") + ToJson(*record);
    table.LoadFromJson("[" + json + "]");
}

template <class T, auto Key>
void CopyTo(const ZKConfigDataTable<T, Key>& table, std::vector<const T*>& newRecords) {
    newRecords.assign(table.Records().begin(), table.Records().end());
}

}  // namespace talvenor
