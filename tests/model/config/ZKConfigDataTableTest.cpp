#include <gtest/gtest.h>

#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/io/Resources.h"
#include "model/config/Columns.h"
#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

ENUM(Metal, int, Tin = -1, Iron = 1, Gold = 2)

struct CoinRecord {
    int id = 0;
    std::string name;
    int64_t minted = 0;
    float weight = 0;
    bool isRare = false;
    Metal metal{};
    DateTime firstSeen;
};
COLUMNS(CoinRecord, id, name, minted, weight, isRare, metal, firstSeen);

namespace {

class Coins : public ZKConfigDataTable<CoinRecord, &CoinRecord::id> {
public:
    using ZKConfigDataTable::GetRecordByIndex;
    int totalOfIds = 0;

protected:
    void RebuildIndex() override {
        totalOfIds = 0;
        for (const CoinRecord* coin : Records()) {
            if (coin->name == "forged") throw std::runtime_error("a forged coin");
            totalOfIds += coin->id;
        }
    }
};

struct Log {
    std::string text;
    LogWatcher watcher{[this](LogLevel, std::string_view line) { text.append(line) += '\n'; }};
};

TextAsset Asset(const std::string& rows) { return {"Coins", "the header is skipped\n" + rows}; }

TEST(ZKConfigDataTable, ReadsEachTypeOfCell) {
    struct Case {
        int column;
        const char* cell;
        const char* value;  // as the record tells it; null: the row is dropped
    };
    const Case cases[] = {
        {0, "", "0"},
        {0, " -7 ", "-7"},
        {0, " ", nullptr},
        {0, "1.5", nullptr},
        {0, "2147483648", nullptr},
        {1, "", ""},
        {1, " kept blanks ", " kept blanks "},
        {1, R"("a ""big"" coin")", R"(a "big" coin)"},
        {1, R"(")", ""},
        {1, R"("")", ""},
        {1, R"(two\nlines)", "two\nlines"},
        {2, "", nullptr},
        {2, "9000000000", "9000000000"},
        {3, "", nullptr},
        {3, "1,250.5", "1250.5"},
        {3, "2,5e", nullptr},
        {4, "TRUE", "1"},
        {4, "0", "0"},
        {4, "", nullptr},
        {4, "yes", nullptr},
        {5, " gOLD ", "2"},
        {5, "", "1"},  // the lowest value, a negative one counting as the highest
        {5, "2", nullptr},
        {6, "2024-02-29 23:59:58,125", "2024-02-29T23:59:58.125"},
        {6, "2024-02-29 23:59:58", nullptr},
    };
    for (const Case& test : cases) {
        std::string cells[] = {"1", "penny", "2", "3", "true", "Iron", "2000-01-01 00:00:00,000"};
        cells[test.column] = test.cell;
        std::string row;
        for (const std::string& cell : cells) row += cell + '\t';

        Log log;
        Coins coins;
        coins.LoadFromTextAsset(Asset(row));
        SCOPED_TRACE(testing::Message() << "column " << test.column << ", cell <" << test.cell << ">");
        ASSERT_EQ(coins.Records().size(), test.value ? 1u : 0u);
        EXPECT_EQ(log.text, test.value ? ""
                                       : fmt::format("Load textasset Coins line 1 error: {}\n",
                                                     DescriptionOf<CoinRecord>().Fields()[test.column].name));
        if (!test.value) continue;
        const CoinRecord& coin = *coins.Records()[0];
        const std::string values[] = {
            std::to_string(coin.id),     coin.name,
            std::to_string(coin.minted), fmt::format("{}", coin.weight),
            std::to_string(coin.isRare), std::to_string(static_cast<int>(coin.metal)),
            coin.firstSeen.ToText()};
        EXPECT_EQ(values[test.column], test.value);
    }
}

TEST(ZKConfigDataTable, OneBadRowLeavesTheOthers) {
    Log log;
    Coins coins;
    const char* kRest = "\tpenny\t2\t3\ttrue\tIron\t2000-01-01 00:00:00,000";
    coins.LoadFromTextAsset(
        Asset(std::string("5") + kRest + "\r\n\r\nx" + kRest + "\r5" + kRest + "\tmore\n6" + kRest));
    EXPECT_EQ(log.text, "Load textasset Coins line 2 error 1,7\nLoad textasset Coins line 3 error: id\n");
    ASSERT_EQ(coins.Records().size(), 3u);
    EXPECT_EQ(coins.GetRecordByIndex(5), coins.Records()[0]);
    EXPECT_EQ(coins.GetRecordByIndex(7), nullptr);
    EXPECT_TRUE(coins.isLoaded);
}

TEST(ZKConfigDataTable, RowsThatDontFitLeaveWhatWasThere) {
    const char* kRest = "\t2\t3\ttrue\tIron\t2000-01-01 00:00:00,000\n";
    Coins coins;
    coins.LoadFromTextAsset(Asset(std::string("5\tpenny") + kRest));
    EXPECT_THROW(coins.LoadFromTextAsset(Asset(std::string("6\tforged") + kRest)), std::runtime_error);
    for (const char* json : {"{}", "7", R"([{"id":6,"name":"forged"}])"})
        EXPECT_FALSE(coins.LoadFromJson(json));
    EXPECT_EQ(coins.Records().size(), 1u);
    EXPECT_EQ(coins.totalOfIds, 5);
    EXPECT_EQ(coins.GetRecordByIndex(6), nullptr);
}

}  // namespace
}  // namespace talvenor
