#pragma once

#include "config/ZKConfigDataTable.h"
#include "engine/describe/Describe.h"

/// Names the columns of a record, in the order of the file; members that the table works out are left out.
///   COLUMNS(ConfigFastRewardRecord, id, consumeMinutes, gemPrice);
#define COLUMNS(Record, ...) DESCRIBE(Record, TALVENOR_EACH_COLUMN(Record, __VA_ARGS__))

/// Makes a class of tables known to the configuration manager, which then creates and loads them. Stands
/// behind the columns.
///   TABLE(ConfigFastReward);
#define TABLE(Class)                                                             \
    static const ::talvenor::TableClass TALVENOR_JOIN(table, __LINE__)(          \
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

#define TALVENOR_EACH_COLUMN(R, ...) TALVENOR_AGAIN(TALVENOR_COLUMN(R, __VA_ARGS__))
#define TALVENOR_COLUMN(R, column, ...) \
    Member<&R::column>() __VA_OPT__(, TALVENOR_NEXT_COLUMN TALVENOR_PARENS(R, __VA_ARGS__))
#define TALVENOR_NEXT_COLUMN() TALVENOR_COLUMN
#define TALVENOR_PARENS ()
#define TALVENOR_AGAIN(...) TALVENOR_AGAIN1(TALVENOR_AGAIN1(TALVENOR_AGAIN1(TALVENOR_AGAIN1(__VA_ARGS__))))
#define TALVENOR_AGAIN1(...) TALVENOR_AGAIN2(TALVENOR_AGAIN2(TALVENOR_AGAIN2(TALVENOR_AGAIN2(__VA_ARGS__))))
#define TALVENOR_AGAIN2(...) TALVENOR_AGAIN3(TALVENOR_AGAIN3(TALVENOR_AGAIN3(TALVENOR_AGAIN3(__VA_ARGS__))))
#define TALVENOR_AGAIN3(...) __VA_ARGS__
