#include <gtest/gtest.h>

#include "engine/describe/Copy.h"
#include "engine/describe/Description.h"
#include "engine/describe/Equal.h"
#include "engine/describe/Json.h"
#include "engine/describe/MessagePack.h"
#include "support/Filler.h"

namespace talvenor {
namespace {

struct Instance {
    explicit Instance(const Description& type) : type(type), object(type.Create()) {}
    ~Instance() { type.Destroy(object); }
    const Description& type;
    void* object;
};

}  // namespace

TEST(EveryType, ComesBackAsItWasSent) {
    int tried = 0;
    for (const Description* type : Description::All()) {
        if (type->IsAbstract() || type->IsObject()) continue;
        Instance original(*type);
        Filler filler;
        filler.Fill(type->AsType(), original.object);
        if (filler.metReference) continue;
        ++tried;

        std::vector<uint8_t> bytes, again;
        Instance fromBytes(*type);
        WriteMessagePack(type->AsType(), original.object, bytes);
        EXPECT_EQ(ReadMessagePack(type->AsType(), fromBytes.object, bytes), "") << type->Name();
        WriteMessagePack(type->AsType(), fromBytes.object, again);
        EXPECT_EQ(again, bytes) << type->Name();

        Instance fromJson(*type);
        std::string json = WriteJson(type->AsType(), original.object);
        EXPECT_EQ(ReadJson(type->AsType(), fromJson.object, json), "") << type->Name();
        EXPECT_EQ(WriteJson(type->AsType(), fromJson.object), json) << type->Name();
    }
    EXPECT_GT(tried, 700);
}

TEST(EveryType, EqualsItsCopy) {
    for (const Description* type : Description::All()) {
        if (type->IsAbstract() || type->IsObject() || type->Fields().empty()) continue;
        Instance original(*type), copy(*type);
        Filler filler;
        filler.Fill(type->AsType(), original.object);
        if (filler.metReference) continue;
        EXPECT_FALSE(IsEqual(type->AsType(), original.object, copy.object)) << type->Name();
        CopyMembers(*type, original.object, copy.object);
        EXPECT_TRUE(IsEqual(type->AsType(), original.object, copy.object)) << type->Name();
    }
}

}  // namespace talvenor
