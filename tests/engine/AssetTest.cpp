#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "engine/describe/Asset.h"
#include "engine/describe/Copy.h"
#include "engine/describe/Describe.h"
#include "engine/io/Files.h"
#include "engine/scene/Component.h"

namespace talvenor {

ENUM(Terrain, int, NONE = 0, ROAD = 1, FOREST = 2, RIVER = 4)

struct Toll {
    int price = 1;
};
struct Place : Asset {
    virtual int Distance() const = 0;
    Text title = "untitled";
};
struct Town : Place {
    int Distance() const override { return 1; }
    int houses = 10;
    Terrain around = Terrain::NONE;
    Toll toll;
    List<Ref<Place>> neighbours = kEmpty;
    int visits = 0;  // running state, which is neither saved nor copied
};
struct Village : Town {};
struct Dragon : Asset {};
struct Office : Component {};

DESCRIBE(Toll, Member<&Toll::price>().OnlyJsonMember());
DESCRIBE(Place, MEMBERS(title));
DESCRIBE(Town, Extends<Place>(), MEMBERS(houses, around, toll, neighbours));
DESCRIBE(Village, Extends<Town>());
DESCRIBE(Dragon);
DESCRIBE(Office);

struct AssetsTest : testing::Test {
    ~AssetsTest() override { Assets::UnloadAll(); }
    static void Write(std::string_view path, std::string_view text) { Files::Write(Files::Data(path), text); }

    std::vector<std::string> log;
    LogWatcher watcher{[this](LogLevel, std::string_view line) { log.emplace_back(line); }};
};

TEST_F(AssetsTest, ReferToEachOther) {
    Write("Places/Elm.json",
          R"({"$type": "Town", "title": "Elm", "around": "FOREST&RIVER", "toll": 5,  // gold
        "neighbours": [{"$ref": "Places/Oak"}, {"$type": "Village", "title": "Ash"}]})");
    Write("Places/Oak.json", R"({"$type": "Village", "neighbours": [{"$ref": "Places/Elm"}]})");
    Ref<Town> elm = Assets::Load<Town>("Places/Elm");
    ASSERT_TRUE(elm);
    EXPECT_EQ(elm->Name(), "Elm");
    EXPECT_EQ(elm->around, static_cast<Terrain>(6));
    EXPECT_EQ(elm->toll.price, 5);
    EXPECT_EQ(elm->houses, 10);
    ASSERT_EQ(elm->neighbours.size(), 2u);
    Ref<Town> oak = elm->neighbours[0].As<Town>();
    EXPECT_EQ(oak, Assets::Load<Town>("Places/Oak"));
    EXPECT_EQ(oak->neighbours[0], elm);
    EXPECT_EQ(elm->neighbours[1]->title, "Ash");
    EXPECT_THAT(log, testing::IsEmpty());

    elm->visits = 3;
    std::unique_ptr<Object> copied = Copy(*elm);
    auto& copy = dynamic_cast<Town&>(*copied);
    EXPECT_EQ(copy.title, "Elm");
    EXPECT_EQ(copy.visits, 0);
    EXPECT_EQ(copy.neighbours, elm->neighbours);
}

TEST_F(AssetsTest, LoadWhatFitsAndReportTheRest) {
    Write("Places/Fen.json",
          R"({"$type": "Town", "hauses": 5, "houses": "many", "title": "Fen", "around": "ROAD&SEA",
        "neighbours": [{"$type": "Dragon"}, {"$type": "Vilage"}, {"$type": "Office"}, {"title": "x"},
                       {"$ref": "Places/Atlantis"}, {"$ref": "../Fen"}, {"$ref": "/Fen"}, {"$type": "Village"}]})");
    Ref<Town> fen = Assets::Load<Town>("Places/Fen");
    ASSERT_TRUE(fen);
    EXPECT_EQ(fen->title, "Fen");
    EXPECT_EQ(fen->houses, 10);
    EXPECT_EQ(fen->neighbours.size(), 1u);
    EXPECT_THAT(log, testing::ElementsAre("Places/Fen: hauses: there is no such member",
                                          "Places/Fen: houses: needs a whole number",
                                          "Places/Fen: around: no Terrain has the name ROAD&SEA",
                                          "Places/Fen: neighbours[0]: needs a Place and not a Dragon",
                                          "Places/Fen: neighbours[1]: there is no asset class \"Vilage\"",
                                          "Places/Fen: neighbours[2]: there is no asset class \"Office\"",
                                          "Places/Fen: neighbours[3]: needs a \"$type\"",
                                          "Places/Fen: neighbours[4]: there is no asset \"Places/Atlantis\"",
                                          "Places/Fen: neighbours[5]: there is no asset \"../Fen\"",
                                          "Places/Fen: neighbours[6]: there is no asset \"/Fen\""));
    log.clear();
    Write("Places/Torn.json", "{");
    EXPECT_FALSE(Assets::Load("Places/Torn"));
    EXPECT_FALSE(Assets::Load("Places/Nowhere"));
    EXPECT_FALSE(Assets::Load<Dragon>("Places/Fen"));
    EXPECT_THAT(log,
                testing::ElementsAre(testing::StartsWith("Places/Torn: "), "there is no asset Places/Nowhere",
                                     "Places/Fen: needs a Dragon and not a Town"));
}

}  // namespace talvenor
