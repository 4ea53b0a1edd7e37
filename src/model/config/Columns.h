#pragma once

#include "engine/describe/Describe.h"
#include "model/config/ZKConfigDataTable.h"

/// Names the columns of a record, in the order of the file. Leave out members that the table calculates.
///   COLUMNS(ConfigFastRewardRecord, id, consumeMinutes, gemPrice);
#define COLUMNS(Record, ...) DESCRIBE(Record, MEMBERS(__VA_ARGS__))

/// Registers a table class with GameConfigManager.
///   TABLE(ConfigFastReward);
#define TABLE(Class)                                                             \
    static const ::talvenor::TableClass TALVENOR_JOIN(table, __COUNTER__)(       \
        #Class, []() -> ::talvenor::IZKConfigDataTable* { return new Class(); }, \
        [](void* holder, ::talvenor::IZKConfigDataTable* table) {                \
            *static_cast<Class**>(holder) = static_cast<Class*>(table);          \
        })

namespace talvenor {

struct TableClass {
    TableClass(std::string_view name, IZKConfigDataTable* (*create)(),
               void (*put)(void* holder, IZKConfigDataTable* table));

    std::string_view name;
    IZKConfigDataTable* (*create)();
    void (*put)(void* holder, IZKConfigDataTable* table);
};

}  // namespace talvenor
