/*
 * Checks that text fields handle touches, letters and keys in the order in which they came, even
 * if they all arrive before one step. Input is collected first and takes effect in Step, so the
 * tests queue a whole story and look at the fields afterwards. Focus decides which field gets the
 * letters, and it changes in the middle of that queue.
 */
#include <gtest/gtest.h>

#include "runtime/interface/Image.h"
#include "runtime/interface/InputField.h"
#include "tests/support/runtime/Shapes.h"
#include "tests/support/runtime/Stage.h"

namespace {

// A stage with a field above the centre and a button below it. Both are made by initialisers that
// need the root, which works because the base class is complete before the members are made.
struct FieldStage : Stage {
    InputField& field = *Control<InputField>("field", 100);
    Button& button = *Control<Button>("button", -100);

    template <class T>
    Ptr<T> Control(std::string_view name, float height) {
        Node& node = Root().AddChild(name);
        node.SetSizeDelta({200, 60});
        node.SetAnchoredPosition({0, height});
        node.AddScript<Image>();
        return node.AddScript<T>();
    }
    // On a slow device, a whole tap can fit into one frame.
    void TapWithinOneFrame(std::string_view name) {
        // Goes through the canvas's camera to get the place on the screen, as touches are given in
        // screen positions.
        const Vector2 place = Root().Get<Canvas>()->SeenBy().WorldToScreen(Scenes::FindNode(name)->WorldPosition());
        Input::Press(0, place);
        Input::Release(0, place);
    }
};

}  // namespace

TEST(InputFieldTest, HandlesAllInputOfOneFrameInOrder) {
    FieldStage stage;
    std::string submitted;
    stage.button.Clicked.Add({stage.button, [&] { submitted = stage.field.GetText(); }});

    stage.TapWithinOneFrame("field");
    Input::Type("Nona");
    // Three of the four letters go, so "N" and the following "ila" make "Nila".
    for (int i = 0; i < 3; ++i) Input::PressKey(Key::Backspace);
    Input::Type("ila");
    stage.TapWithinOneFrame("button");
    // The tap on the button has already taken the focus, so this letter must reach no field.
    Input::Type("!");
    stage.Step();
    EXPECT_EQ(submitted, "Nila");
    EXPECT_EQ(stage.field.GetText(), "Nila");
    EXPECT_FALSE(stage.field.IsFocused());

    stage.TapWithinOneFrame("field");
    stage.Step(2);
    EXPECT_TRUE(stage.field.IsFocused()) << "tap within one frame opens the field";
}

TEST(InputFieldTest, TwoFieldsTouchedTogetherCanBothBeFilled) {
    FieldStage stage;
    InputField& other = *stage.Control<InputField>("other", -200);
    // The screen's centre is (560, 315), so these places are the field at +100 and the other one
    // at -200.
    Input::Press(0, {560, 415});
    Input::Press(1, {560, 115});
    Input::Release(0, {560, 415});
    Input::Release(1, {560, 115});
    // The second finger came down last, so its field has the focus and gets these letters.
    Input::Type("Rose");
    stage.TapWithinOneFrame("field");
    Input::Type("Nila");
    stage.TapWithinOneFrame("button");
    stage.Step();
    EXPECT_EQ(other.GetText(), "Rose");
    EXPECT_EQ(stage.field.GetText(), "Nila");
    EXPECT_FALSE(Input::WantsText());
}

TEST(InputFieldTest, KeysMoveTheCaretByTheTextsDirection) {
    FieldStage stage;
    // Focusing anew puts the caret at the end of the text. The typed "-" then shows where the keys
    // have left it.
    const auto after = [&stage](std::string_view text, std::initializer_list<Key> keys) {
        stage.field.Unfocus();
        stage.field.SetText(text);
        stage.field.Focus();
        for (const Key key : keys) Input::PressKey(key);
        Input::Type("-");
        stage.Step();
        return stage.field.GetText();
    };
    EXPECT_EQ(after("Nila", {Key::Left}), "Nil-a");
    EXPECT_EQ(after("Nila", {Key::Home, Key::Right}), "N-ila");
    // Delete removes the letter after the caret: the N at the beginning, and nothing at the end.
    EXPECT_EQ(after("Nila", {Key::Home, Key::Delete, Key::End, Key::Delete}), "ila-");
    // In Persian text Right goes back towards the beginning and Left goes on, the reverse of Latin
    // text.
    EXPECT_EQ(after("نیلا", {Key::Right}), "نیل-ا");
    EXPECT_EQ(after("نیلا", {Key::Home, Key::Left, Key::Delete}), "ن-لا");
    // The caret is inside the Persian word, yet Left goes back, because the whole text begins with
    // a Latin letter.
    EXPECT_EQ(after("Hi نیلا", {Key::Left}), "Hi نیل-ا") << "first letter decides";
}

TEST(InputFieldTest, ShowsArabicLettersInTheirPersianForm) {
    Stage stage(Stage::Show::Nothing, "tests/runtime/interface/assets");
    AddShapes(stage.GetRuntime().Sprites());
    const Node& node = *Template::Find("Gallery")->Place(stage.Root())->FindNode("nameField");
    node.Get<InputField>()->SetText("علي ٤");
    // The label shows the Persian yeh and four, while the field's own text keeps the letters as
    // they were typed.
    EXPECT_EQ(node.FindNode("label")->Get<Text>()->GetText(), "علی ۴");
    EXPECT_EQ(node.Get<InputField>()->GetText(), "علي ٤");

    node.Get<InputField>()->SetText("<b>Ali");
    stage.Step();
    // Three letters of the mark and three of the name.
    EXPECT_EQ(node.FindNode("label")->Get<Text>()->Layout().Letters().size(), 6u) << "typed marks are shown as text";
}
