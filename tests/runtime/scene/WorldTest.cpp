/*
 * Checks that a tilted camera shows upright pictures in the right order and finds the ground under
 * a screen position. Each test places nodes in a small world, and SeenAt steps the stage, turns a
 * place into a screen position and lists the pictures there, nearest first.
 */
#include <gtest/gtest.h>

#include "runtime/interface/Image.h"
#include "runtime/interface/Input.h"
#include "runtime/scene/World.h"
#include "tests/support/runtime/Stage.h"

namespace {

struct WorldTest : testing::Test {
    WorldTest() {
        Node& eye = world.AddChild("eye");
        // Lies 100 units from the origin against the view direction: 100 · sin 30° = 50 up, and
        // 100 · cos 30° / √2 ≈ 61.24 along each ground axis. The origin is therefore in the middle
        // of the view.
        eye.SetPosition({61.24f, 50, -61.24f});
        eye.SetRotation({30, -45, 0});
        camera = eye.AddScript<Camera>();
        camera->SetSize(10);
        world.AddScript<World>().SetCamera(*camera);
    }
    // Adds a picture 4 units wide and 6 high, which stands on its lower left corner.
    Node& Add(std::string_view name, Vector3 place, std::vector<Vector3> foot = {{}}) {
        Node& node = world.AddChild(name);
        node.SetPivot({0, 0});
        node.SetSize({4, 6});
        node.SetPosition(place);
        // The same turn as the camera's, so the picture faces it squarely.
        node.SetRotation({30, -45, 0});
        node.AddScript<Image>();
        // The default foot is a single point at the node's own position. An empty one leaves out
        // Upright, as for the lawn, which lies beneath the others.
        if (!foot.empty()) node.AddScript<Upright>().Set(std::move(foot), 0);
        return node;
    }
    // What is visible at a place on the ground, with the nearest first.
    std::string SeenAt(Vector3 place) {
        // Lets moves made since the last frame take effect before the lookup.
        stage.Step();
        std::string seen;
        for (const Ref<Node>& node : Input::ObjectsAt(camera->WorldToScreen(place)))
            seen += (seen.empty() ? "" : " ") + node->Name();
        return seen;
    }

    Stage stage;
    Node& world = stage.Root().AddChild("world");
    Ref<Camera> camera;
};

}  // namespace

TEST_F(WorldTest, PersonIsDrawnBehindOrInFrontOfAHouse) {
    Node& person = Add("person", {});
    // The foot follows two walls, from the left corner to the front one and on to the right, so
    // the order depends on which side of this line the person stands.
    Node& house = Add("house", {0, 0, 0}, {{}, {2.8f, 0, 0}, {2.8f, 0, 2.8f}});
    Add("lawn", {0, 0, 0}, {});
    const auto order = [&](Vector3 place) {
        person.SetPosition(place);
        // Aims at the person's picture, not at its corner: 0.35 along both axes is about 0.5 to
        // the right, and 3 is up.
        return SeenAt(place + Vector3(0.35f, 3, 0.35f));
    };
    EXPECT_EQ(order({0.6f, 0, 0.6f}), "house person lawn") << "person is behind the house's left wall";
    EXPECT_EQ(order({0.6f, 0, -0.2f}), "person house lawn") << "person is in front of the house's left wall";
    EXPECT_EQ(order({2, 0, 2.5f}), "house person lawn") << "person is behind the house's right wall";
    EXPECT_EQ(order({1.8f, 0, -1}), "person house lawn");
    house.SetActive(false);
    EXPECT_EQ(order({0.6f, 0, 0.6f}), "person lawn");
}

TEST_F(WorldTest, FindsTheGroundUnderAScreenPosition) {
    const Vector3 ground = camera->GroundAt({560, 315});
    EXPECT_NEAR(ground.x, 0, 0.02f);
    EXPECT_NEAR(ground.y, 0, 0.02f);
    EXPECT_NEAR(ground.z, 0, 0.02f);
    const Vector3 place{3, 0, -2};
    // Going to the screen and back must return the same place, which works because it lies on the
    // ground, at y = 0.
    EXPECT_NEAR((camera->GroundAt(camera->WorldToScreen(place)) - place).Length(), 0, 0.02f);
}
