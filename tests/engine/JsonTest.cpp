#include <gtest/gtest.h>

#include "engine/describe/Describe.h"
#include "engine/describe/Json.h"
#include "engine/describe/MessagePack.h"

namespace talvenor {

ENUM(Colour, int, NONE = -1, RED = 1, GREEN = 2, BLUE = 4)

struct Slots {
    List<Text> ids = List<Text>(3);
};
struct Chest {
    Text owner = "nobody";
    std::string note = "n";
    int64_t value = 1;
    uint64_t seed = 0;
    float weight = 0.1f;
    bool locked = true;
    Colour colour = Colour::NONE;
    DateTime closed;
    List<int> coins = {1, 2};
    Map<Text, int> gems;
    Map<int, std::shared_ptr<Slots>> slots = kEmpty;
    Grid<int8_t> tiles;
    std::optional<int> visitors;
    Vector3 place{1, 2.5f, -3};
    List<uint8_t> data;
    std::shared_ptr<Chest> inner;
    int unsaved = 7;
};
DESCRIBE(Slots, Member<&Slots::ids>().OnlyJsonMember());
DESCRIBE(Chest, Member<&Chest::owner>(0, "o"), MEMBERS(note), Member<&Chest::value>(3, "v"),
         MEMBERS(seed, weight, locked, colour, closed, coins, gems, slots, tiles, visitors, place, data,
                 inner), Member<&Chest::unsaved>().NotInJson());

TEST(Json, IsCompactAndInOrder) {
    EXPECT_EQ(ToJson(Chest()),
              R"({"o":"nobody","note":"n","v":1,"seed":0,"weight":0.1,"locked":true,"colour":-1,)"
              R"("closed":"0001-01-01T00:00:00","coins":[1,2],"gems":null,"slots":{},"tiles":null,)"
              R"("visitors":null,"place":[1.0,2.5,-3.0],"data":null,"inner":null})");
    Chest chest{.owner = "o",
                .value = INT64_MIN,
                .seed = UINT64_MAX,
                .closed = DateTime::Of(2024, 2, 29),
                .gems = {{"z", 1}, {"a", 2}},
                .slots = {{7, std::make_shared<Slots>()}, {-1, nullptr}},
                .tiles = Grid<int8_t>(2, 2),
                .data = {1, 255}};
    std::string text = ToJson(chest);
    EXPECT_EQ(text, R"({"o":"o","note":"n","v":-9223372036854775808,"seed":18446744073709551615,)"
                    R"("weight":0.1,"locked":true,"colour":-1,"closed":"2024-02-29T00:00:00Z","coins":[1,2],)"
                    R"("gems":{"z":1,"a":2},"slots":{"7":[null,null,null],"-1":null},"tiles":[[0,0],[0,0]],)"
                    R"("visitors":null,"place":[1.0,2.5,-3.0],"data":[1,255],"inner":null})");
    const std::string without = R"(,"-1":null)";
    EXPECT_EQ(ToJson(*FromJson<Chest>(text)), text.erase(text.find(without), without.size()));
}

/// Nulls are dropped, so loops over a list needn't check for them.
TEST(Json, AListOfRecordsHasNoHoles) {
    using Chests = List<std::shared_ptr<Chest>>;
    EXPECT_EQ(FromJson<Chests>(R"([null,{"o":"a"},null,{"o":"b"}])")->Count(), 2);
    const Chests holes{nullptr, std::make_shared<Chest>(Chest{.owner = "a"}), nullptr};
    auto read = FromMessagePack<Chests>(ToMessagePack(holes));
    ASSERT_EQ(read->Count(), 1);
    EXPECT_EQ((*read)[0]->owner, "a");
}

TEST(Json, SetsOnlyWhatIsThere) {
    Result<Chest> chest = FromJson<Chest>(
        R"({"unknown": [{}], "o": null, "3": 5, "WEIGHT": 2, "colour": "RED&BLUE", "coins": null, "slots": {"1": 5}})");
    ASSERT_TRUE(chest) << chest.Error();
    EXPECT_TRUE(chest->owner.IsNull());
    EXPECT_EQ(chest->value, 5);
    EXPECT_EQ(chest->weight, 2);
    EXPECT_EQ(static_cast<int>(chest->colour), 5);
    EXPECT_TRUE(chest->coins.IsNull());
    EXPECT_EQ(chest->slots[1], nullptr);  // a wrong type is read as null
    EXPECT_TRUE(chest->locked);
    EXPECT_EQ(*FromJson<List<float>>(R"(["NaN", "-Infinity", "1.5"])")->rbegin(), 1.5f);
}

TEST(Json, SaysWhatDoesNotFitAndWhere) {
    struct {
        const char* text;
        const char* error;
    } cases[] = {
        {R"({"inner": {"coins": [1, "x"]}})", "inner.coins[1]: needs a whole number"},
        {R"({"coins": [1.5]})", "coins[0]: needs a whole number"},
        {R"({"coins": [4294967296]})", "coins[0]: the number is out of range"},
        {R"({"coins": {}})", "coins: needs a list"},
        {R"({"locked": null})", "locked: needs true or false"},
        {R"({"colour": "PINK"})", "colour: no Colour has the name PINK"},
        {R"({"slots": {"x": []}})", "slots.x: needs a whole number"},
        {R"({"tiles": [[1, 2], [3]]})", "tiles: needs a list of rows, each as long as the others"},
        {R"({"place": [1, 2]})", "place: needs another number of elements"},
        {R"({"closed": "today"})", "closed: needs a date"},
        {"[]", "needs an object"},
        {R"({"o": "secret)", "no JSON from byte 14 on"},
        {R"({"o": 1e999})", "a number is out of range"},
    };
    for (const auto& c : cases) EXPECT_EQ(FromJson<Chest>(c.text).Error(), c.error) << c.text;

    std::string deep = "{}";
    for (int i = 0; i < 100; ++i) deep = R"({"inner":)" + deep + "}";
    EXPECT_FALSE(FromJson<Chest>(deep));
    EXPECT_EQ(FromJson<Chest>(std::string(100'000, '[')).Error(), "nested too deeply");
}

TEST(Json, IsReadable) {
    EXPECT_EQ(Readable(List<Colour>{Colour::GREEN, static_cast<Colour>(9)}), R"(["GREEN",9])");
}

}  // namespace talvenor
