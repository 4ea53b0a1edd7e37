/*
 * Selects rows of a table by a column that is not its key, and moves the selection to another
 * table and to a plain list.
 */
#include <gtest/gtest.h>

#include "model/config/Columns.h"
#include "spare/TableLists.h"

namespace talvenor {

struct CupRecord {
    int id = 0;
    std::string color;
};
COLUMNS(CupRecord, id, color);

TEST(TableListsTest, RowsGoFromTableToTable) {
    ZKConfigDataTable<CupRecord, &CupRecord::id> cups, others;
    cups.LoadFromJson(R"([{"id":1,"color":"red"},{"id":2,"color":"blue"},{"id":3,"color":"red"}])");
    const auto red = GetRecordsByIndex(cups, &CupRecord::color, "red");
    ASSERT_EQ(red.size(), 2u);
    EXPECT_EQ(red[1]->id, 3);
    EXPECT_TRUE(GetRecordsByIndex(cups, &CupRecord::color, "green").empty());

    CopyFrom(others, red);
    EXPECT_EQ(others.ConvertToJson(), R"({"data":[{"id":1,"color":"red"},{"id":3,"color":"red"}]})");
    // The 3 is an id, not a position: this table has just two rows.
    EXPECT_EQ(others.GetRecordByIndex(3)->color, "red");
    std::vector<const CupRecord*> all = red;
    // The list starts with two rows and ends with three, not five, so its old content is replaced.
    CopyTo(cups, all);
    EXPECT_EQ(all.size(), 3u);
}

}  // namespace talvenor
