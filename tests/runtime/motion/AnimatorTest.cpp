/*
 * Takes an Animator through the states of a popup and checks what its clips do to the nodes. The
 * fixture writes a rig file and an interface file to a temporary folder and opens the popup from
 * there. Scripts on the root and on the panel record the calls made by clip events, so the test
 * sees which node an event reached.
 */
#include <fmt/format.h>
#include <fstream>
#include <gmock/gmock.h>
#include <unistd.h>

#include "kit/Json.h"
#include "kit/ValueType.h"
#include "runtime/interface/Canvas.h"
#include "runtime/motion/Animator.h"
#include "runtime/motion/Rig.h"
#include "runtime/templates/Reaction.h"
#include "tests/support/runtime/Stage.h"

namespace {

namespace fs = std::filesystem;
using testing::ElementsAre;

// Describe gives the methods the names by which the events in the JSON below call them.
struct MotionTestPopup : Script {
    std::vector<std::string> calls;
    void OnOpened() { calls.emplace_back("opened"); }
    void OnBlink(int times) { calls.push_back(fmt::format("blink {}", times)); }
    void Describe(Fields& field) override {
        field.Call("OnOpened", &MotionTestPopup::OnOpened);
        field.Call("OnBlink", &MotionTestPopup::OnBlink);
    }
};

// An interface whose rig file has only clips and no parts.
constexpr const char* Clips = R"json({"clips": {
  "closed": {"parts": {"panel": {"alpha": [[0, 0]], "visible": [[0, false]]}}},
  "opening": {"parts": {"panel": {"alpha": [[0, 0], [0.2, 1]]}, "$": {"scale": [[0, [0.5, 0.5]], [0.2, [1, 1]]]}},
              "events": [[0.1, "$.OnBlink(3)"], [0.2, "panel.OnOpened"]]},
  "open": {"length": 1}}})json";
// "show" works only in the closed state, while "hide" belongs to the animator as a whole. The
// panel's own alpha of 0.5 is the value that clips multiply.
constexpr const char* Popup = R"json({
  "Rig": {"file": "clips"},
  "Animator": {"states": [{"name": "closed", "triggers": {"show": "opening"}},
                          {"name": "opening", "next": "open"},
                          {"name": "open", "loop": true}],
               "triggers": {"hide": "closed"}},
  "MotionTestPopup": {},
  "children": [{"name": "panel", "CanvasGroup": {"alpha": 0.5}, "MotionTestPopup": {}}]})json";

struct AnimatorTest : testing::Test {
    AnimatorTest() {
        // The stage already has the folder's path, but the files and the script type must exist
        // before Open needs them.
        fs::create_directories(folder);
        std::ofstream(folder / "clips.json") << Clips;
        std::ofstream(folder / "popup.json") << Popup;
        Types::All().Add<MotionTestPopup, Script>("Test.MotionTestPopup");
        animator = stage.Open<Animator>("popup");
    }
    ~AnimatorTest() override { fs::remove_all(folder); }

    // Declared before the stage, which is built from it. The process id keeps test processes that
    // run side by side apart.
    const fs::path folder = fs::temp_directory_path() / fmt::format("animator-test-{}", getpid());
    Stage stage{Stage::Show::Nothing, folder};
    Ptr<Animator> animator;
};

TEST_F(AnimatorTest, ChangesStatesByTriggersAndClipEnds) {
    Node& node = animator->GetNode();
    Node& panel = *node.FindNode("panel");
    EXPECT_EQ(animator->State(), "closed");
    EXPECT_FALSE(panel.IsActive());
    // Raising and forgetting an unknown trigger must not disturb the "show" that follows.
    animator->Trigger("unknown");
    animator->ForgetTrigger("unknown");
    animator->Trigger("show");
    EXPECT_EQ(animator->State(), "opening");
    EXPECT_TRUE(panel.IsActive());
    stage.Run(0.1f);
    // Halfway through the 0.2 seconds the clip's alpha is 0.5, times the panel's 0.5 gives 0.25.
    // The scale is halfway from 0.5 to 1.
    EXPECT_NEAR(panel.Get<CanvasGroup>()->Alpha(), 0.25f, 0.01f);
    EXPECT_NEAR(node.Scale().x, 0.75f, 0.01f);
    animator->Trigger("show");  // this trigger waits until the panel is closed again
    stage.Run(0.15f);
    EXPECT_EQ(animator->State(), "open");
    EXPECT_THAT(node.Get<MotionTestPopup>()->calls, ElementsAre("blink 3"));
    EXPECT_THAT(panel.Get<MotionTestPopup>()->calls, ElementsAre("opened"));
    // The open clip does not move the panel, so its own alpha is back.
    EXPECT_EQ(panel.Get<CanvasGroup>()->Alpha(), 0.5f);

    stage.Run(2);
    EXPECT_EQ(animator->State(), "open");
    // "hide" leads to closed, where the waiting "show" is used up at once, so the state already
    // reads opening.
    animator->Trigger("hide");
    EXPECT_EQ(animator->State(), "opening");
}

}  // namespace
