#include <gtest/gtest.h>

#include "engine/describe/Describe.h"

namespace talvenor {

ENUM(Fruit, int, NONE = -1, APPLE = 0, PEAR, PLUM = 1 << 4, BOTH = APPLE | PLUM, FIG)

struct Basket {
    Text owner = "nobody";
    List<int> weights = kEmpty;
    int unsaved = 7;
    void Empty() { weights.clear(); }
};
struct PicnicBasket : Basket {
    virtual ~PicnicBasket() = default;  // moves the base class away from the object's start
    std::shared_ptr<Basket> inner;
    Fruit fruit = Fruit::NONE;
    DateTime packed;
};

DESCRIBE(Basket, Member<&Basket::owner>(0, "o"), Member<&Basket::weights>(2), Operation<&Basket::Empty>());
DESCRIBE(PicnicBasket, Extends<Basket>(), Member<&PicnicBasket::inner>(5), Member<&PicnicBasket::fruit>("f"));

TEST(Description, KnowsMembersOfTheBaseWhereTheyLie) {
    const Description& type = DescriptionOf<PicnicBasket>();
    PicnicBasket basket;
    basket.weights = {1, 2};
    ASSERT_EQ(type.Fields().size(), 4u);
    EXPECT_EQ(type.Find("weights")->In(&basket), static_cast<void*>(&basket.weights));
    EXPECT_EQ(type.Find("unsaved"), nullptr);
    EXPECT_EQ(type.FindJson("o"), type.Find("owner"));
    EXPECT_EQ(type.FindJson("2"), type.Find("weights"));
    EXPECT_EQ(type.KeyCount(), 6u);
    EXPECT_EQ(Description::Of("PicnicBasket"), &type);
    type.FindOperation("Empty")->Call(&basket);
    EXPECT_TRUE(basket.weights.empty());
}

TEST(Enum, ReadsItsOwnSource) {
    EXPECT_EQ(ToString(Fruit::PEAR), "PEAR");
    EXPECT_EQ(ParseEnum<Fruit>("FIG"), Fruit::FIG);
    EXPECT_EQ(static_cast<int>(Fruit::FIG), 17);
    EXPECT_EQ(NamesOf<Fruit>().ValueOfIgnoreCase("plum"), 16);
    EXPECT_EQ(ParseEnum<Fruit>("pear"), std::nullopt);
}

}  // namespace talvenor
