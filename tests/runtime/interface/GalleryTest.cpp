/*
 * Places a whole screen from a template, fills its list, and then taps, types and drags through
 * its controls in one run. Later steps build on earlier ones: the name typed into the field is
 * what the next touch outside it delivers. The pictures are saved between the steps, so moving a
 * step also changes what they show.
 */
#include <gtest/gtest.h>

#include "runtime/interface/InputField.h"
#include "runtime/interface/ScrollView.h"
#include "runtime/interface/Text.h"
#include "tests/support/runtime/Shapes.h"
#include "tests/support/runtime/Stage.h"

// Uses one control of each kind as a player would, and saves pictures in build/pictures/.
TEST(GalleryTest, ControlsRespondToTouches) {
    Stage stage(Stage::Show::Pictures, "tests/runtime/interface/assets");
    AddShapes(stage.GetRuntime().Sprites());
    const Ptr<const Template> gallery = Template::Find("Gallery");
    ASSERT_TRUE(gallery);
    const Ptr<Node> root = gallery->Place(stage.Root());
    ASSERT_TRUE(root);

    ScrollView& list = *root->FindNode("list")->Get<ScrollView>();
    // Serves as the pattern: the copies are switched on one by one, after their texts are set.
    Node& row = *list.Content()->FindNode("row");
    for (int i = 1; i <= 1000; ++i) {
        Node& player = row.Copy(*list.Content());
        player.FindNode("place")->Get<Text>()->SetText(std::to_string(i));
        player.FindNode("player")->Get<Text>()->SetText(i % 2 ? "Player " + std::to_string(i) : "بازیکن");
        player.SetActive(true);
    }
    stage.SavePicture("interface");

    std::string link;
    const Ptr<TextLinks> links = root->Find<TextLinks>();
    // The listener is tied to the control it belongs to and writes into a local variable, which
    // must outlive the taps below.
    links->Clicked.Add({*links, [&link](const std::string& clicked) { link = clicked; }});
    stage.Tap("english");
    EXPECT_EQ(link, "help");

    int clicks = 0;
    Button& play = *root->FindNode("playButton")->Get<Button>();
    play.Clicked.Add({play, [&clicks] { ++clicks; }});
    stage.Tap("playButton");
    stage.Tap("deadButton");
    EXPECT_EQ(clicks, 1);

    const Ptr<ToggleGroup> toggles = root->FindNode("toggles")->Get<ToggleGroup>();
    stage.Tap("hard");
    // A second tap on the chosen toggle must not clear the choice.
    stage.Tap("hard");
    ASSERT_TRUE(toggles->Chosen());
    EXPECT_EQ(toggles->Chosen()->GetNode().Name(), "hard");

    InputField& name = *root->FindNode("nameField")->Get<InputField>();
    std::string ended;
    name.Ended.Add({name, [&ended](const std::string& text) { ended = text; }});
    stage.Tap("nameField");
    EXPECT_TRUE(Input::WantsText());
    Input::Type("Sara می‌رود!");
    stage.Step();
    // Removes just the exclamation mark; the word before it contains an invisible joining sign
    // that must survive.
    Input::PressKey(Key::Backspace);
    stage.Step();
    EXPECT_EQ(name.GetText(), "Sara می‌رود");
    stage.SavePicture("interface-writing");

    stage.Tap("easy");
    EXPECT_EQ(ended, "Sara می‌رود") << "touch outside the field ends its editing";
    stage.Drag({950, 285}, {0, 200}, 20);
    // The finger stays down here, so the picture shows the button pressed.
    stage.Touch("playButton");
    stage.SavePicture("interface-used");
    // Input is shared by the whole process, so the finger is lifted before the test ends.
    Input::Release(0, Input::Position());
    stage.Step();
}
