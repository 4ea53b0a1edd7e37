#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <limits>

#include "engine/describe/Describe.h"
#include "engine/describe/MessagePack.h"

namespace talvenor {
namespace {

std::string Hex(const std::vector<uint8_t>& bytes) {
    std::string text;
    for (uint8_t byte : bytes) {
        if (!text.empty()) text += ' ';
        text += "0123456789abcdef"[byte >> 4];
        text += "0123456789abcdef"[byte & 15];
    }
    return text;
}
std::vector<uint8_t> Bytes(std::string_view hex) {
    std::vector<uint8_t> bytes;
    for (size_t i = 0; i < hex.size(); i += 3)
        bytes.push_back(static_cast<uint8_t>(std::stoi(std::string(hex.substr(i, 2)), nullptr, 16)));
    return bytes;
}

/// Checks both writing and reading.
template <class T>
void ExpectForm(const T& value, std::string_view hex) {
    EXPECT_EQ(Hex(ToMessagePack(value)), hex);
    Result<T> read = FromMessagePack<T>(Bytes(hex));
    if (read)
        EXPECT_EQ(*read, value) << hex;
    else
        ADD_FAILURE() << hex << ": " << read.Error();
}

}  // namespace

struct Bag {
    int first = 7;
    Text second = "kept by nobody";
    List<Text> fourth = kEmpty;
    float unsaved = 1.5f;
    std::shared_ptr<Bag> inner;
    DateTime date = DateTime::Of(2020, 1, 1);

    bool operator==(const Bag&) const = default;
};
DESCRIBE(Bag, Member<&Bag::first>(1), Member<&Bag::second>(2), Member<&Bag::fourth>(4),
         Member<&Bag::inner>(5), Member<&Bag::date>(6));

struct Nothing {
    bool operator==(const Nothing&) const = default;
};
DESCRIBE(Nothing);

ENUM(Size, int16_t, NONE = -1, SMALL = 0, HUGE_ = 300)

TEST(MessagePack, HasTheFormThatPeersExpect) {
    struct {
        int64_t number;
        const char* hex;
    } numbers[] = {
        {5, "05"},
        {127, "7f"},
        {128, "cc 80"},
        {255, "cc ff"},
        {256, "cd 01 00"},
        {65535, "cd ff ff"},
        {65536, "ce 00 01 00 00"},
        {2147483647, "ce 7f ff ff ff"},
        {4294967295, "ce ff ff ff ff"},
        {4294967296, "cf 00 00 00 01 00 00 00 00"},
        {-1, "ff"},
        {-32, "e0"},
        {-33, "d0 df"},
        {-128, "d0 80"},
        {-129, "d1 ff 7f"},
        {-32768, "d1 80 00"},
        {-32769, "d2 ff ff 7f ff"},
        {-2147483648, "d2 80 00 00 00"},
        {-2147483649, "d3 ff ff ff ff 7f ff ff ff"},
    };
    for (const auto& c : numbers) {
        ExpectForm<int64_t>(c.number, c.hex);
        if (std::in_range<int>(c.number)) ExpectForm<int>(static_cast<int>(c.number), c.hex);
    }
    ExpectForm<uint8_t>(200, "cc c8");
    ExpectForm<uint64_t>(std::numeric_limits<uint64_t>::max(), "cf ff ff ff ff ff ff ff ff");
    ExpectForm(true, "c3");
    ExpectForm(0.5f, "ca 3f 00 00 00");
    ExpectForm(Size::NONE, "ff");
    ExpectForm(Size::HUGE_, "cd 01 2c");

    ExpectForm(DateTime::FromUnixSeconds(1), "d6 ff 00 00 00 01");
    ExpectForm(DateTime::Of(2024, 1, 1), "d6 ff 65 92 00 80");
    ExpectForm(DateTime::FromUnixSeconds(0) + TimeSpan{5'000'000}, "d7 ff 77 35 94 00 00 00 00 00");
    ExpectForm(DateTime::FromUnixSeconds(-1), "c7 0c ff 00 00 00 00 ff ff ff ff ff ff ff ff");
    ExpectForm(DateTime(), "c7 0c ff 00 00 00 00 ff ff ff f1 88 6e 09 00");
    ExpectForm(std::optional<DateTime>(), "c0");

    ExpectForm(Text(), "c0");
    ExpectForm(Text(""), "a0");
    ExpectForm(Text("é"), "a2 c3 a9");
    EXPECT_EQ(Hex(ToMessagePack(Text(std::string(32, 'a')))).substr(0, 8), "d9 20 61");
    EXPECT_EQ(Hex(ToMessagePack(Text(std::string(256, 'a')))).substr(0, 8), "da 01 00");
    ExpectForm(List<uint8_t>{1, 255}, "c4 02 01 ff");
    ExpectForm(List<List<uint8_t>>{kEmpty, nullptr}, "92 c4 00 c0");

    ExpectForm(List<int>(), "c0");
    ExpectForm(List<int>(kEmpty), "90");
    ExpectForm(List<bool>{true, false}, "92 c3 c2");
    EXPECT_EQ(Hex(ToMessagePack(List<int>(16))).substr(0, 8), "dc 00 10");
    ExpectForm(Map<int, Text>{{-1, "x"}, {0, nullptr}}, "82 ff a1 78 00 c0");
    Grid<int> grid(2, 3);
    for (int i = 0; i < 6; ++i) grid.Cells()[i] = i;
    ExpectForm(grid, "93 02 03 96 00 01 02 03 04 05");
    ExpectForm(Vector3(1, 0, 0.5f), "93 ca 3f 80 00 00 ca 00 00 00 00 ca 3f 00 00 00");
    ExpectForm(Vector2Int{5, -1}, "92 d2 00 00 00 05 d2 ff ff ff ff");

    ExpectForm(Nothing(), "90");
    ExpectForm(std::shared_ptr<Bag>(), "c0");
    ExpectForm(Bag{.first = 1, .second = "b", .date = DateTime::FromUnixSeconds(2)},
               "97 c0 01 a1 62 c0 90 c0 d6 ff 00 00 00 02");
}

TEST(MessagePack, SetsEveryMemberWithAKey) {
    Result<Bag> bag = FromMessagePack<Bag>(Bytes("93 c3 cc 05 c0"));
    ASSERT_TRUE(bag) << bag.Error();
    EXPECT_EQ(bag->first, 5);
    EXPECT_TRUE(bag->second.IsNull());
    EXPECT_TRUE(bag->fourth.IsNull());  // and not the empty list that a new bag has
    EXPECT_EQ(bag->date, DateTime());
    EXPECT_EQ(bag->unsaved, 1.5f);
}

TEST(MessagePack, AcceptsOtherFormsAndSkipsWhatItDoesNotKnow) {
    EXPECT_EQ(*FromMessagePack<int>(Bytes("d3 00 00 00 00 00 00 00 05")), 5);
    EXPECT_EQ(*FromMessagePack<float>(Bytes("cb 3f e0 00 00 00 00 00 00")), 0.5f);
    EXPECT_EQ(*FromMessagePack<float>(Bytes("fe")), -2.0f);
    EXPECT_EQ(*FromMessagePack<List<uint8_t>>(Bytes("a2 01 ff")), (List<uint8_t>{1, 255}));
    EXPECT_EQ(*FromMessagePack<Vector2Int>(Bytes("93 01 02 a1 78")), (Vector2Int{1, 2}));

    // The unknown key 0 holds a list with a value of each form, and all of it has to be skipped.
    Result<Bag> bag = FromMessagePack<Bag>(Bytes(
        "92 dc 00 22 c0 c2 81 01 02 92 01 02 a1 78 c4 02 01 02 c5 00 01 ff c6 00 00 00 01 ff c7 02 01 00 00 "
        "c8 00 01 01 00 c9 00 00 00 01 01 00 ca 00 00 00 00 cb 00 00 00 00 00 00 00 00 cc 00 cd 00 00 "
        "ce 00 00 00 00 cf 00 00 00 00 00 00 00 00 d0 00 d1 00 00 d2 00 00 00 00 d3 00 00 00 00 00 00 00 00 "
        "d4 01 00 d5 01 00 00 d6 01 00 00 00 00 d7 01 00 00 00 00 00 00 00 00 "
        "d8 01 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 d9 01 78 da 00 01 78 db 00 00 00 01 78 "
        "dc 00 01 c3 dd 00 00 00 01 c3 de 00 01 01 02 df 00 00 00 01 01 02 e0 "
        "05"));
    ASSERT_TRUE(bag) << bag.Error();
    EXPECT_EQ(bag->first, 5);
}

TEST(MessagePack, RefusesWhatDoesNotFit) {
    auto number = [](auto bytes) { return FromMessagePack<int>(bytes).Error(); };
    auto flag = [](auto bytes) { return FromMessagePack<bool>(bytes).Error(); };
    auto date = [](auto bytes) { return FromMessagePack<DateTime>(bytes).Error(); };
    auto list = [](auto bytes) { return FromMessagePack<List<Text>>(bytes).Error(); };
    auto map = [](auto bytes) { return FromMessagePack<Map<int, int>>(bytes).Error(); };
    auto grid = [](auto bytes) { return FromMessagePack<Grid<int>>(bytes).Error(); };
    auto bag = [](auto bytes) { return FromMessagePack<Bag>(bytes).Error(); };
    struct {
        std::string (*read)(std::vector<uint8_t>);
        const char* hex;
        const char* error;
    } cases[] = {
        {number, "", "the data ends too early"},
        {number, "d2 00 00", "the data ends too early"},
        {number, "ce 80 00 00 00", "a number is out of range"},
        {number, "c0", "needs a whole number and has a value of form 0xc0"},
        {number, "ca 00 00 00 00", "needs a whole number and has a value of form 0xca"},
        {flag, "01", "needs a truth value and has a value of form 0x01"},
        {date, "d6 01 00 00 00 00", "needs a date and has a value of form 0xd6"},
        {date, "c7 05 ff 00 00 00 00 00", "needs a date and has a value of form 0xc7"},
        {date, "c7 0c ff 00 00 00 00 7f ff ff ff ff ff ff ff", "a date is out of range"},
        {list, "dd ff ff ff ff c0", "the data ends too early"},
        {list, "91 db ff ff ff ff 78", "the data ends too early"},
        {list, "81 01 01", "needs a list and has a value of form 0x81"},
        {map, "df ff ff ff ff 00", "the data ends too early"},
        {map, "91 01", "needs a map and has a value of form 0x91"},
        {grid, "92 01 01", "Invalid T[,] format"},
        {grid, "93 ce 00 01 00 00 ce 00 01 00 00 90", "a grid with missing cells"},
        {bag, "93 c0 01 05", "Bag.second: needs a text and has a value of form 0x05"},
        {bag, "91 dd ff ff ff ff", "the data ends too early"},
        {bag, "96 c0 01 c0 c0 c0 92 c0 c2",
         "Bag.inner: Bag.first: needs a whole number and has a value of form 0xc2"},
    };
    for (const auto& c : cases) EXPECT_EQ(c.read(Bytes(c.hex)), c.error) << c.hex;

    std::vector<uint8_t> deep;
    for (int i = 0; i < 100'000; ++i) deep.insert(deep.end(), {0x96, 0xc0, 0x01, 0xc0, 0xc0, 0xc0});
    EXPECT_THAT(bag(deep), testing::EndsWith("nested too deeply"));
}

}  // namespace talvenor
