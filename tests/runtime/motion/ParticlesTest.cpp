/*
 * Checks how many particles live over time and when their end is told, then how a pool hands out
 * nodes and takes them back. Both tests go through the awkward cases: a node hidden while its
 * particles fly, one given back twice, one destroyed while idle, and one that gives itself back.
 */
#include <gtest/gtest.h>

#include "kit/Json.h"
#include "kit/ValueType.h"
#include "runtime/motion/NodePool.h"
#include "runtime/motion/Particles.h"
#include "tests/support/runtime/Stage.h"

namespace {

struct Counter : virtual Living {
    int told = 0;
    void Hear() { ++told; }
};

// Calls the pool again from inside GiveBack, because putting the node away disables it.
struct GoesBack : Script {
    Ptr<NodePool> pool;
    void OnDisabled() override { pool->GiveBack(GetNode()); }
};

TEST(Particles, RaiseFinishedAfterTheLastParticle) {
    Stage stage;
    Counter counter;
    Node& node = stage.Root().AddChild("sparks");
    auto particles = std::make_unique<Particles>();
    EXPECT_TRUE(FromJson(R"({"playOnEnabled": false, "duration": 0.5, "rate": 20, "burst": 5, "maximum": 12,
                             "life": [0.4, 0.4], "gravity": [0, -100]})",
                         *particles));
    // The node takes over the particles below, so this reference stays usable after the move.
    Particles& sparks = *particles;
    node.AddScript(std::move(particles));
    sparks.Finished.Add({counter, &Counter::Hear});
    stage.Run(0.1f);
    EXPECT_FALSE(sparks.IsAlive());

    sparks.Play();
    EXPECT_EQ(sparks.Count(), 5);
    stage.Run(0.3f);
    // The burst of 5 plus 0.3 s * 20 per second gives 11. With a life of 0.4 seconds none has died
    // yet.
    EXPECT_NEAR(sparks.Count(), 11, 1);
    // Particles go on ageing while their node is hidden. At 0.6 seconds the duration of 0.5 is
    // over, but those born last live until about 0.9, and only then is Finished raised.
    node.SetActive(false);
    stage.Run(0.3f);
    EXPECT_FALSE(sparks.IsPlaying());
    EXPECT_TRUE(sparks.IsAlive());
    EXPECT_EQ(counter.told, 0);
    stage.Run(0.4f);
    EXPECT_FALSE(sparks.IsAlive());
    EXPECT_EQ(counter.told, 1);

    node.SetActive(true);
    // The maximum of 12 caps what Emit adds.
    sparks.Emit(100);
    EXPECT_EQ(sparks.Count(), 12);
    // Removing the particles by hand counts as an end too, so Finished is raised a second time.
    sparks.Clear();
    stage.Step(2);
    EXPECT_EQ(counter.told, 2);
    EXPECT_FALSE(stage.Step()) << "nothing is redrawn without particles";
}

TEST(NodePool, HandsOutEachNodeOnce) {
    Stage stage;
    Node& original = stage.Root().AddChild("tile");
    original.SetActive(false);
    Node& home = stage.Root().AddChild("pool");
    NodePool pool(original, home);
    pool.Reserve(2);
    Node& first = pool.Take();
    Node& second = pool.Take();
    EXPECT_EQ(pool.IdleCount(), 0u);
    EXPECT_TRUE(first.IsActive());
    first.SetParent(stage.Root());
    pool.GiveBack(first);
    // Giving back an idle node again changes nothing, otherwise two takers would get the same
    // node.
    pool.GiveBack(first);
    EXPECT_EQ(pool.IdleCount(), 1u);
    EXPECT_EQ(first.Parent().Get(), &home);
    EXPECT_EQ(&pool.Take(), &first);
    // The pool is empty again, so it has to make another node.
    EXPECT_NE(&pool.Take(), &first);

    pool.GiveBack(second);
    pool.GiveBack(first);
    // An idle node that was destroyed is skipped by Take, and giving it back later does not put it
    // into the pool.
    first.Destroy();
    EXPECT_EQ(&pool.Take(), &second);
    pool.GiveBack(first);
    EXPECT_EQ(pool.IdleCount(), 0u);

    Node& third = pool.Take();
    third.AddScript<GoesBack>().pool = pool;
    pool.GiveBack(third);
    EXPECT_EQ(pool.IdleCount(), 1u) << "node that returns itself is in the pool only once";
}

}  // namespace
