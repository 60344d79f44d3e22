/*
 * Plays touches on a stage and checks which node hears of them, in which order, and how lists and
 * cameras answer. Listeners write what they are told into one shared string, which a test takes
 * and empties after each action, so a call left over from one action would spoil the next
 * comparison. Touches use screen positions on a screen of 1120 by 630, while nodes are placed
 * around its centre, (560, 315). Input that is queued directly takes effect with the next step.
 */
#include <gtest/gtest.h>

#include "runtime/interface/Control.h"
#include "runtime/interface/CostlyTap.h"
#include "runtime/interface/Image.h"
#include "runtime/interface/ScrollView.h"
#include "runtime/interface/TouchArea.h"
#include "tests/support/runtime/Stage.h"

namespace {

// One string for all listeners, so calls to different nodes keep their common order.
std::string story;

class Listener : public Script, public PressHandler, public ClickHandler, public DragHandler {
  public:
    void OnPress(const PointerEvent&) override { Tell("press"); }
    void OnRelease(const PointerEvent&) override { Tell("release"); }
    void OnClick(const PointerEvent&) override { Tell("click"); }
    void OnBeginDrag(const PointerEvent&) override { Tell("begin"); }
    // Movement is added up and not told, because the number of calls depends on the steps of a
    // drag.
    void OnDrag(const PointerEvent& event) override { dragged += event.movement; }
    void OnEndDrag(const PointerEvent&) override { Tell("end"); }
    Vector2 dragged;

  private:
    void Tell(std::string_view what) {
        story += (story.empty() ? "" : " ") + GetNode().Name() + "." + std::string(what);
    }
};

struct PointerTest : testing::Test {
    // The string outlives a test, so each one begins by emptying it.
    PointerTest() { story.clear(); }
    std::string TakeCalls() { return std::exchange(story, {}); }

    // The place is relative to the parent's centre, with x and y as the lower left corner: {0, 0,
    // 100, 100} lies to the upper right of it.
    Node& Add(Node& parent, std::string_view name, Rect place) {
        Node& node = parent.AddChild(name);
        node.SetPosition(place.Center());
        node.SetSize(place.Size());
        return node;
    }

    Stage stage;
    Node& root = stage.Root();
};

}  // namespace

TEST_F(PointerTest, TopmostNodeBlocksTouchesAndItsNearestHandlerGetsThem) {
    Node& panel = Add(root, "panel", {-200, -200, 400, 400});
    panel.AddScript<TouchArea>();
    panel.AddScript<Listener>();
    Node& decoration = Add(panel, "decoration", {-50, -50, 100, 100});
    decoration.AddScript<Image>();
    stage.Tap("decoration");
    EXPECT_EQ(TakeCalls(), "panel.press panel.release panel.click");

    Node& cover = Add(root, "cover", {-50, -50, 100, 100});
    Image& image = cover.AddScript<Image>();
    // The tap goes to the panel's centre, which the later and therefore upper cover hides.
    stage.Tap("panel");
    EXPECT_EQ(TakeCalls(), "") << "picture without a handler blocks touches behind it";
    image.SetTouchable(false);
    stage.Tap("panel");
    EXPECT_EQ(TakeCalls(), "panel.press panel.release panel.click");
    image.SetTouchable(true);
    // The group makes its whole node untouchable, although the image itself has just been made
    // touchable again.
    cover.AddScript<CanvasGroup>().SetTouchable(false);
    stage.Tap("panel");
    EXPECT_EQ(TakeCalls(), "panel.press panel.release panel.click");
    EXPECT_EQ(Input::ObjectsAt({560, 315}).size(), 2u);
}

TEST_F(PointerTest, SortingOrderPutsCanvasesInFrontOrBehind) {
    // The nodes lie on the same spot, so only sorting decides. "plain" belongs to the root's
    // canvas with order 0, like "level", and is in front because it was added later.
    for (const auto& [name, order] : {std::pair("above", 2), {"below", -1}, {"between", 1}, {"level", 0}}) {
        Node& node = Add(root, name, {0, 0, 100, 100});
        node.AddScript<Canvas>().SetSortingOrder(order);
        node.AddScript<Image>();
    }
    Add(root, "plain", {0, 0, 100, 100}).AddScript<Image>();
    stage.Step();
    std::string order;
    for (const Ref<Node>& node : Input::ObjectsAt({600, 350})) order += node->Name() + " ";
    EXPECT_EQ(order, "above between plain level below ");
}

TEST_F(PointerTest, SortingOrderCountsOnlyWithinTheCanvasAround) {
    Node& menu = Add(root, "menu", {0, 0, 0, 0});
    menu.AddScript<Canvas>();
    Node& button = Add(menu, "button", {0, 0, 100, 100});
    // Order 1 lifts the button above its later neighbour, but not above the popup, which comes
    // after the whole menu.
    button.AddScript<Canvas>().SetSortingOrder(1);
    button.AddScript<Image>();
    Add(menu, "neighbour", {0, 0, 100, 100}).AddScript<Image>();
    Add(root, "popup", {0, 0, 100, 100}).AddScript<Image>();
    stage.Step();
    std::string order;
    for (const Ref<Node>& node : Input::ObjectsAt({600, 350})) order += node->Name() + " ";
    EXPECT_EQ(order, "popup button neighbour ");
}

TEST_F(PointerTest, DestroyedScreenCannotBeTouched) {
    Node& popup = Scenes::Current().AddChild("popup");
    popup.AddScript<Canvas>().SetSortingOrder(1);
    popup.AddScript<TouchArea>();
    Node& eye = Scenes::Current().AddChild("eye");
    eye.AddScript<Camera>();
    Node& world = Scenes::Current().AddChild("world");
    world.SetSize({100, 100});
    world.AddScript<Image>();
    stage.Step();
    EXPECT_EQ(Input::ObjectsAt({560, 315}).size(), 2u);
    // Both are gone for touches at once, before the next step. The world's image still exists, but
    // no camera sees it any more.
    popup.Destroy();
    eye.Destroy();
    EXPECT_TRUE(Input::ObjectsAt({560, 315}).empty());
    stage.Step();
    EXPECT_TRUE(Input::ObjectsAt({560, 315}).empty());
}

TEST_F(PointerTest, DragCancelsAButtonsClick) {
    Node& view = Add(root, "view", {-100, -100, 200, 200});
    view.AddScript<TouchArea>();
    view.AddScript<Listener>();
    Node& buttonNode = Add(view, "button", {-50, -50, 100, 100});
    buttonNode.AddScript<Image>();
    Button& button = buttonNode.AddScript<Button>();
    int clicks = 0;
    button.Clicked.Add({button, [&clicks] { ++clicks; }});

    stage.Touch("button");
    EXPECT_TRUE(button.IsPressed());
    // The first movement is small and the second goes well beyond it, so that the touch becomes a
    // drag.
    Input::Move(0, {570, 315});
    Input::Move(0, {620, 315});
    stage.Step();
    EXPECT_FALSE(button.IsPressed());
    Input::Release(0, {620, 315});
    stage.Step();
    // The button took the press, so the view hears nothing of it; as the button handles no drags,
    // the view gets the drag's begin and end.
    EXPECT_EQ(TakeCalls(), "view.begin view.end");
    EXPECT_EQ(clicks, 0);

    stage.Tap("button");
    EXPECT_EQ(clicks, 1);
    button.SetInteractable(false);
    stage.Tap("button");
    // The finger goes down on a living button, which is destroyed before the release arrives.
    EXPECT_EQ(clicks, 1);

    // A button that is destroyed under the finger gets no more touches.
    button.SetInteractable(true);
    stage.Touch("button");
    buttonNode.Destroy();
    Input::Release(0, Input::Position());
    stage.Step();
    EXPECT_EQ(clicks, 1);
}

TEST_F(PointerTest, DoubleTapDoesNotReachWhatItOpensOrUncovers) {
    const auto open = [this](std::string_view name) {
        Add(root, name, {-200, -200, 400, 400}).AddScript<TouchArea>().GetNode().AddScript<Listener>();
    };
    // A drag without movement is a tap at a free place, even where no named node is.
    const auto tap = [this](Vector2 place) {
        stage.Drag(place, {}, 1);
        return TakeCalls();
    };
    const Vector2 here{560, 315}, there{620, 315};
    open("menu");
    EXPECT_EQ(tap(here), "menu.press menu.release menu.click");
    EXPECT_EQ(tap(here), "menu.press menu.release menu.click") << "quick taps on the same node all count";
    open("popup");
    // The popup now lies where the menu was just tapped, so the whole tap is dropped, press
    // included.
    EXPECT_EQ(tap(here), "");
    EXPECT_EQ(tap(there), "popup.press popup.release popup.click") << "tap at another place reaches the new popup";
    root.FindNode("popup")->Destroy();
    // Likewise for the menu, which has come back to light under the last tap.
    EXPECT_EQ(tap(there), "");
    stage.Drag(there, {40, 0}, 3);
    // A drag is let through right away, and it ends without a click.
    EXPECT_EQ(TakeCalls(), "menu.press menu.begin menu.release menu.end");
    stage.Run(0.3f);
    EXPECT_EQ(tap(there), "menu.press menu.release menu.click");
}

TEST_F(PointerTest, TapDoesNotReachAPopupThatThePlayerHasNotNoticedYet) {
    const auto open = [this](std::string_view name) -> Node& {
        Node& node = Add(root, name, {-200, -200, 400, 400});
        return node.AddScript<TouchArea>().GetNode().AddScript<Listener>().GetNode();
    };
    const auto tap = [this](float x) {
        stage.Drag({x, 315}, {}, 1);
        return TakeCalls();
    };
    const std::string click = "offer.press offer.release offer.click";
    Node& first = open("offer");
    // Announces the node as new to the player, so taps on it are held off for a while even without
    // an earlier tap there.
    Input::Appear(first);
    stage.Run(0.2f);
    EXPECT_EQ(tap(560), "");
    stage.Drag({560, 315}, {40, 0}, 3);
    EXPECT_EQ(TakeCalls(), "offer.press offer.begin offer.release offer.end") << "a drag buys nothing";
    stage.Run(0.1f);
    EXPECT_EQ(tap(560), click);

    first.Destroy();
    stage.Step();
    Input::Appear(open("offer"));
    // The third tap comes more than 0.6 seconds after the popup and is still dropped, though 0.3
    // seconds were enough above. After one more pause the tap counts.
    for (const float pause : {0.2f, 0.2f, 0.2f}) {
        stage.Run(pause);
        EXPECT_EQ(tap(620), "") << "he taps on as before";
    }
    stage.Run(0.2f);
    EXPECT_EQ(tap(620), click);
}

TEST_F(PointerTest, WhoTapsOnSpendsNothingUnread) {
    const auto tapAfter = [this](float pause, float x = 560) {
        stage.Run(pause);
        stage.Drag({x, 315}, {}, 1);
        return TakeCalls();
    };
    const std::string click = "offer.press offer.release offer.click";
    // Removes the former offer first, so the tap meets empty ground, and then opens a new offer
    // under it. The second of waiting before keeps the rounds apart.
    const auto tapAndOpen = [&] {
        if (const Ptr<Node> former = root.FindNode("offer")) former->Destroy();
        tapAfter(1);
        Node& offer = Add(root, "offer", {-200, -200, 400, 400});
        offer.AddScript<TouchArea>();
        offer.AddScript<Listener>();
        offer.AddScript<CostlyTap>();
    };
    tapAndOpen();
    // The pauses of 0.4 seconds are longer than an ordinary double tap, so it is the script for
    // costly taps that refuses these three.
    for (int taps = 0; taps < 3; ++taps) EXPECT_EQ(tapAfter(0.4f), "");
    EXPECT_EQ(tapAfter(0.4f), click) << "he has had time to read it";
    tapAndOpen();
    EXPECT_EQ(tapAfter(0.4f), "");
    EXPECT_EQ(tapAfter(0.7f), click) << "he has paused";
    tapAndOpen();
    // 140 pixels from the tap before, so it is taken as meant for the offer, even after a short
    // pause.
    EXPECT_EQ(tapAfter(0.4f, 700), click) << "he aims elsewhere";
}

TEST_F(PointerTest, QuickTapsOnNeighbouringNodesBothCount) {
    // The nodes overlap from the centre to the right, where the menu is in front. The taps at 555
    // and 565 therefore meet different nodes, but both were there before the first tap.
    for (const auto& [name, left] : {std::pair("map", -200.f), {"menu", 0.f}})
        Add(root, name, {left, -200, 400, 400}).AddScript<TouchArea>().GetNode().AddScript<Listener>();
    stage.Drag({555, 315}, {}, 1);
    stage.Drag({565, 315}, {}, 1);
    EXPECT_EQ(TakeCalls(), "map.press map.release map.click menu.press menu.release menu.click");
}

TEST_F(PointerTest, ListScrollsGlidesAndSpringsBack) {
    Node& node = Add(root, "list", {-100, -100, 200, 200});
    node.AddScript<TouchArea>();
    ScrollView& list = node.AddScript<ScrollView>();
    // The top of the content, at -900 + 1000 = 100, meets the top of the view. Its centre is then
    // at -400, and at the end of the list it is at 400.
    Node& content = Add(node, "content", {-100, -900, 200, 1000});
    list.SetContent(content);
    Add(content, "row", {-100, -500, 200, 50}).AddScript<Image>();
    EXPECT_FLOAT_EQ(list.Position().y, 1);
    stage.Step();
    EXPECT_TRUE(Input::ObjectsAt({560, 20}).empty()) << "rows outside the view cannot be touched";

    int notices = 0;
    list.Moved.Add({list, [&notices](Vector2) { ++notices; }});
    stage.Drag({560, 315}, {0, 80}, 5);
    const float atRelease = content.Position().y;
    // The tolerance leaves room for the part of the movement that is needed to begin the drag.
    EXPECT_NEAR(atRelease, -400 + 80, 12);
    EXPECT_GT(list.Velocity().y, 100);
    stage.Run(0.5f);
    EXPECT_GT(content.Position().y, atRelease + 20);
    EXPECT_GT(notices, 10);

    list.SetPosition({0, 0});
    EXPECT_FLOAT_EQ(content.Position().y, 400);
    // The list is already at its end, so it follows the finger just part of the way and then
    // springs back.
    stage.Drag({560, 315}, {0, 150}, 30);
    EXPECT_GT(content.Position().y, 410);
    EXPECT_LT(content.Position().y, 400 + 120);
    stage.Run(2);
    EXPECT_NEAR(content.Position().y, 400, 0.5f);
    EXPECT_FALSE(stage.Step()) << "list at rest is not redrawn";

    content.SetSize({200, 50});
    for (const float pivot : {0.f, 1.f}) {
        // The content is shorter than the view. Its position is that of its pivot, so it rests at
        // the lower edge, -100, or at the upper one, 100.
        content.SetPivot({0.5f, pivot});
        stage.Run(2);
        EXPECT_NEAR(content.Position().y, pivot == 0 ? -100 : 100, 0.5f) << "short list rests at its pivot";
    }
}

TEST_F(PointerTest, ListGlidesAfterAFlickWithinOneFrame) {
    Node& node = Add(root, "list", {-100, -100, 200, 200});
    node.AddScript<TouchArea>();
    Node& content = Add(node, "content", {-100, -900, 200, 1000});
    node.AddScript<ScrollView>().SetContent(content);
    // The whole flick is queued before a step runs, so its speed cannot be measured from one frame
    // to the next.
    Input::Press(0, {560, 315});
    Input::Move(0, {560, 355});
    Input::Move(0, {560, 395});
    Input::Release(0, {560, 395});
    stage.Run(1);
    // 80 is the finger's way from 315 to 395; the further 50 must come from gliding.
    EXPECT_GT(content.Position().y, -400 + 80 + 50);
}

TEST_F(PointerTest, ScrollGlidesEquallyFarAfterALateFrame) {
    Node& node = Add(root, "list", {-100, -100, 200, 200});
    node.AddScript<TouchArea>();
    // Long enough that neither glide reaches the end, which would shorten it.
    Node& content = Add(node, "content", {-100, -4900, 200, 5000});
    node.AddScript<ScrollView>().SetContent(content);
    std::vector<float> glides;
    for (const float whileLate : {0.f, 200.f}) {
        Input::Press(0, {560, 230});
        for (int i = 1; i <= 20; ++i) {
            Input::Move(0, {560, 230 + 5 * float(i)});
            stage.Step();
        }
        Input::Move(0, {560, 330 + whileLate});
        // The finger leaps 200 pixels within one long frame of 0.1 seconds. That must not be taken
        // for its speed, or the second glide would be far longer.
        if (whileLate > 0) stage.GetRuntime().Step(0.1f);
        // Taken before the release, so just the glide is measured and not the leap.
        const float released = content.Position().y;
        Input::Release(0, {560, 330 + whileLate});
        stage.Run(3);
        glides.push_back(content.Position().y - released);
    }
    EXPECT_GT(glides[0], 50);
    EXPECT_NEAR(glides[1], glides[0], 20);
}

TEST_F(PointerTest, ListScrollsWithTwoThumbsInTurn) {
    Node& node = Add(root, "list", {-100, -300, 200, 600});
    node.AddScript<TouchArea>();
    Node& content = Add(node, "content", {-100, -2700, 200, 3000});
    node.AddScript<ScrollView>().SetContent(content);
    const auto move = [&](int finger, Vector2 place) {
        Input::Move(finger, place);
        stage.Step();
        return content.Position().y;
    };
    Input::Press(0, {500, 100});
    // The movement that begins a drag does not move the list itself, so each thumb makes a first
    // short move whose result is not used.
    move(0, {500, 120});
    const float pushed = move(0, {500, 320});
    Input::Press(1, {600, 100});
    move(1, {600, 120});
    EXPECT_FLOAT_EQ(move(1, {600, 170}), pushed + 50);
    EXPECT_FLOAT_EQ(move(0, {500, 321}), pushed + 50) << "first thumb no longer moves the list";
    Input::Release(0, {500, 321});
    EXPECT_FLOAT_EQ(move(1, {600, 220}), pushed + 100);

    Input::Press(0, {500, 100});
    move(0, {500, 120});
    Input::Release(0, {500, 120});
    // The other thumb has held the list in between. This first move takes it back without a jump,
    // and the next 50 pixels count in full.
    move(1, {600, 221});
    EXPECT_FLOAT_EQ(move(1, {600, 271}), pushed + 150) << "thumb that stayed moves the list on";
}

TEST_F(PointerTest, CameraConvertsBetweenScreenAndWorld) {
    Node& eye = Scenes::Current().AddChild("eye");
    Camera& camera = eye.AddScript<Camera>();
    // The size is half the visible height: the upper edge is at 50 + 10 = 60, and the right edge
    // at 100 + 10 * 1120 / 630, about 117.8.
    camera.SetSize(10);
    eye.SetPosition({100, 50, 0});
    const Vector3 place = camera.ScreenToWorld({1120, 630});
    EXPECT_NEAR(place.x, 100 + 10 * 1120 / 630.f, 1e-3);
    EXPECT_NEAR(place.y, 60, 1e-3);
    EXPECT_NEAR(camera.WorldToScreen({100, 50}).x, 560, 1e-2);
    EXPECT_EQ(Camera::Main().Get(), &camera);

    // A canvas with its own camera fills what the camera sees, wherever that is.
    Node& canvas = Scenes::Current().AddChild("canvas");
    canvas.AddScript<Canvas>().SetCamera(camera);
    stage.Step();
    EXPECT_EQ(canvas.Size(), Vector2(1120, 630));
    // The canvas still measures itself in pixels; its upper right corner must land where the
    // camera sees the corner of the screen.
    EXPECT_NEAR((canvas.World() * Vector3(560, 315)).x, place.x, 1e-3);
    Add(canvas, "spot", {300, 200, 40, 40}).AddScript<Image>();
    Listener& listener = canvas.FindNode("spot")->AddScript<Listener>();
    stage.Tap("spot");
    EXPECT_EQ(TakeCalls(), "spot.press spot.release spot.click");
    EXPECT_EQ(listener.dragged, Vector2());
}

TEST_F(PointerTest, AllDragHandlersOfANodeGetTheDrag) {
    Node& map = Add(root, "map", {-300, -300, 600, 600});
    map.AddScript<TouchArea>();
    const Listener &first = map.AddScript<Listener>(), &second = map.AddScript<Listener>();
    stage.Drag({560, 315}, {40, 0});
    EXPECT_GT(first.dragged.x, 0);
    EXPECT_EQ(second.dragged, first.dragged);
}

TEST_F(PointerTest, PressedNodeIsToldOnceThatTheFingerLeft) {
    struct Leaving : Script, PressHandler {
        void OnPress(const PointerEvent&) override {}
        void OnLeave(const PointerEvent&) override { ++left; }
        void OnRelease(const PointerEvent&) override { ++released; }
        int left = 0, released = 0;
    };
    Node& button = Add(root, "button", {-100, -100, 200, 200});
    // The corners are given as parts of the node's size, so (1, 0) is its lower right corner.
    button.AddScript<TouchArea>().SetOutline({{0, 0}, {1, 0}, {0, 1}});  // the lower left half of the button
    const Leaving& leaving = button.AddScript<Leaving>();
    // The button covers 460 to 660 and 215 to 415 on the screen, so this is at 0.15 of both sides,
    // within the triangle.
    Input::Press(0, {490, 245});
    stage.Step();
    Input::Move(0, {500, 250});
    stage.Step();
    EXPECT_EQ(leaving.left, 0);
    // The first place is within the rectangle but beyond the slanted side, the second is outside
    // of both; the node is told of leaving just once.
    for (const float x : {620.f, 700.f}) {
        Input::Move(0, {x, 400});
        stage.Step();
    }
    EXPECT_EQ(leaving.left, 1);
    Input::Release(0, {700, 400});
    stage.Step();
    // The node that took the press also gets the release, wherever the finger is by then.
    EXPECT_EQ(leaving.released, 1);
    stage.Drag({640, 395}, {5, 0});
    EXPECT_EQ(leaving.released, 1) << "upper right half of the button cannot be touched";
}
