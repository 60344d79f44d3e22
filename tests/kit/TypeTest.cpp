#include <gmock/gmock.h>

#include "kit/As.h"
#include "kit/Type.h"

namespace {

using testing::ElementsAre;

struct Explosive {
    virtual ~Explosive() = default;
    int power = 0;
};
struct Piece {
    virtual ~Piece() = default;
    virtual int Size() const = 0;
};
struct Rocket : Piece, Explosive {
    Rocket() { power = 5; }
    int Size() const override { return 1; }
};
struct LongRocket : Rocket {
    int Size() const override { return 2; }
};

TEST(Types, CreateObjectsByTypeName) {
    Types& types = Types::All();
    types.Add<Piece>("Tiles.Piece");
    types.Add<Explosive>("Tiles.Explosive");
    types.Add<Rocket, Piece, Explosive>("Tiles.Rocket");
    types.Add<LongRocket, Rocket>("Tiles.LongRocket");
    types.Add<Rocket, Piece, Explosive>("Tiles.Rocket");  // adding it again changes nothing

    const Type* type = types.Find("Tiles.LongRocket");
    ASSERT_TRUE(type);
    EXPECT_EQ(type->ShortName(), "LongRocket");
    EXPECT_EQ(*type, TypeOf<LongRocket>());
    EXPECT_EQ(type->Make<Piece>()->Size(), 2);
    const std::unique_ptr<Explosive> second = type->Make<Explosive>();  // not the first base class
    EXPECT_EQ(second->power, 5);
    EXPECT_EQ(TypeOf(*second), *type);

    EXPECT_EQ(types.Find("Tiles.LongRocket, Game"), type);
    EXPECT_FALSE(types.Find("Tiles.Gone"));
    EXPECT_FALSE(types.Find("Tiles.Piece")->Make<Piece>());
    EXPECT_FALSE(types.Find("Tiles.Explosive")->Make<Piece>());
    EXPECT_TRUE(TypeOf<Piece>().IsAbstract());
    EXPECT_FALSE(type->IsAbstract());
    EXPECT_THAT(types.Of(TypeOf<Explosive>()),
                ElementsAre(&TypeOf<Explosive>(), &TypeOf<LongRocket>(), &TypeOf<Rocket>()));

    EXPECT_THROW(types.Add<Rocket>("Tiles.Other"), std::logic_error);
    EXPECT_THROW(types.Add<int>("Tiles.Rocket"), std::logic_error);
}

}  // namespace
