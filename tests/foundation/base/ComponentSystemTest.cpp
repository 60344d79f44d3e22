#include <gtest/gtest.h>
#include <stdexcept>

#include "foundation/base/ComponentSystem.h"

namespace {

struct Speaks {
    virtual ~Speaks() = default;
    virtual int Word() const = 0;
};
struct Animal : Component {
    int legs = 4;
};
struct Parrot : Animal, Speaks {
    int Word() const override { return 7; }
};
struct Weight : Component {
    int grams = 0;
};

class Zoo : public BasicEntity {
  public:
    int changes = 0;

  protected:
    void OnComponentsChanged() override { ++changes; }
};

}  // namespace

TEST(ComponentSystem, FindsComponentsByClassBaseOrInterface) {
    Animal animal;
    Parrot parrot;
    Zoo zoo;
    EXPECT_FALSE(zoo.GetComponent<Animal>());
    zoo.AddComponents({&animal, &parrot});

    for (int asked = 0; asked < 2; ++asked) {  // the second time, the answers come from the cache
        EXPECT_EQ(zoo.GetComponent<Animal>().Get(), &animal);
        EXPECT_EQ(zoo.GetComponent<Parrot>().Get(), &parrot);
        EXPECT_EQ(zoo.GetComponent<Speaks>()->Word(), 7);
        EXPECT_EQ(zoo.GetComponentFromEnd<Animal>().Get(), &parrot);
        EXPECT_FALSE(zoo.GetComponent<Weight>());
    }
    EXPECT_EQ(&zoo.GetComponent<Speaks>(1), &parrot);
    EXPECT_THROW(zoo.GetComponent<Speaks>(0), NullReference);
    EXPECT_THROW(zoo.GetComponent<Animal>(2), std::out_of_range);
}

TEST(ComponentSystem, EntitiesWithTheSameClassesKeepTheirOwnComponents) {
    Weight light, heavy;
    heavy.grams = 9;
    Zoo first, second;
    first.AddComponent(light);
    second.AddComponent(heavy);
    EXPECT_EQ(first.GetValue<Weight>().grams, 0);
    EXPECT_EQ(second.GetValue<Weight>().grams, 9);
    EXPECT_EQ(first.GetValue<Parrot>().legs, 4);
}

TEST(ComponentSystem, ReplacesOnlyComponentsOfTheSameClassInPlace) {
    Animal animal, other;
    Parrot parrot;
    Weight weight;
    Zoo zoo;
    zoo.AddComponents({&animal, &weight});
    const Components before = zoo.AllComponents();

    zoo.ReplaceComponent(parrot);
    EXPECT_EQ(zoo.changes, 1);
    zoo.ReplaceComponent(other);
    EXPECT_EQ(zoo.changes, 2);
    EXPECT_EQ(&zoo.AllComponents()[0], &other);
    EXPECT_EQ(zoo.AllComponents().size(), 2u);
    EXPECT_EQ(&before[0], &animal);
}

TEST(ComponentSystem, ComponentSnapshotsIgnoreLaterChanges) {
    std::vector<Weight> weights(40);
    Components snapshot;
    {
        Zoo zoo;
        for (Weight& weight : weights) {
            if (zoo.AllComponents().size() == 5) snapshot = zoo.AllComponents();
            zoo.AddComponent(weight);
        }
        EXPECT_EQ(zoo.AllComponents().size(), 40u);
        EXPECT_EQ(&zoo.AllComponents()[39], &weights[39]);
    }
    ASSERT_EQ(snapshot.size(), 5u);
    EXPECT_EQ(&snapshot[4], &weights[4]);
}
