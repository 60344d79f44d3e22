#include <gtest/gtest.h>

#include "kit/ValueType.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "runtime/interface/Text.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/runtime/Stage.h"

class Popup_Frame : public Script {
  public:
    void OnClose(bool sure) { closed = sure; }
    void Describe(Fields& field) override {
        Script::Describe(field);
        field("framed", framed);
        field("parts", parts);
        field.Call("OnClose", &Popup_Frame::OnClose);
    }
    struct Part {
        Ref<Node> shown;
        void Describe(Fields& field) { field("shown", shown); }
    };
    bool framed = false;
    std::vector<Part> parts;
    bool closed = false;
};

class Popup_Sample : public Popup_Frame {
  public:
    void OnRow(int row) { rowClicked = row; }

    struct Step {
        std::string name;
        Reaction happened;
        void Describe(Fields& field) {
            field("name", name);
            field("happened", happened);
        }
    };
    void Describe(Fields& field) override {
        Popup_Frame::Describe(field);
        field("title", title);
        field("messageText", messageText);
        field("rows", rows);
        field("marked", marked);
        field("closeButton", closeButton);
        field("background", background, {.optional = true});
        field("extra", extra, {.optional = true});
        field("steps", steps);
        field.Call("OnRow", &Popup_Sample::OnRow);
    }
    std::string title;
    Ref<Text> messageText;
    std::vector<Ref<Button>> rows;
    Ref<Node> marked;
    Ref<Button> closeButton;
    Ref<Image> background;  // no node has this name, so it is the image on the popup itself
    Ref<Text> extra;
    std::vector<Step> steps;
    int rowClicked = 0;
};

namespace {

struct TemplateTest : testing::Test {
    TemplateTest() {
        Types::All().Add<Popup_Frame, Script>("Tests.Popup_Frame");
        Types::All().Add<Popup_Sample, Popup_Frame>("Tests.Popup_Sample");
    }
    Stage stage{Stage::Show::Nothing, "tests/runtime/templates/assets"};
};

}  // namespace

TEST_F(TemplateTest, FillsFieldsAndBindsMissingOnesByName) {
    const Ptr<Popup_Sample> popup = stage.Open<Popup_Sample>("Moldes/UI/Popup_Sample");
    ASSERT_TRUE(popup);
    Node& node = popup->GetNode();
    EXPECT_EQ(node.Name(), "Popup_Sample");
    EXPECT_EQ(node.Size(), Vector2(560, 340));
    EXPECT_EQ(popup->title, "Hello");
    EXPECT_EQ(popup->messageText->GetText(), "message");
    EXPECT_EQ(popup->rows.size(), 2u);
    EXPECT_EQ(popup->marked->Name(), "secondRow");
    EXPECT_EQ(popup->background.Get(), node.Get<Image>().Get());
    EXPECT_FALSE(popup->extra);

    // These come from the template that this one extends, with this one's changes.
    EXPECT_TRUE(popup->framed);
    ASSERT_EQ(popup->parts.size(), 3u);
    EXPECT_EQ(popup->parts[0].shown->Name(), "secondRow");
    EXPECT_EQ(node.Pivot(), Vector2(0, 1));
    EXPECT_EQ(node.Find<Popup_Frame>().Get(), popup.Get());
    const Node& close = popup->closeButton->GetNode();
    EXPECT_EQ(close.Index(), 0u);
    EXPECT_EQ(close.AnchoredPosition(), Vector3(10, 20));
    EXPECT_EQ(close.Size(), Vector2(40, 40));
    EXPECT_EQ(popup->closeButton->DisabledColor().r, 1);
    const Rect margin = node.FindNode("margin")->LocalRect();
    EXPECT_EQ(margin.Size(), Vector2(520, 280));
    EXPECT_EQ(node.FindNode("label")->Size(), Vector2(100, 30)) << "size given here replaces the inherited margins";
    EXPECT_EQ(node.FindNode("label")->AnchoredPosition(), Vector3());

    popup->closeButton->Click();
    EXPECT_TRUE(popup->closed);
    popup->rows[0]->Click();
    EXPECT_EQ(popup->rowClicked, 7);
    popup->steps.at(0).happened();
    EXPECT_EQ(popup->rowClicked, 1);
}

TEST_F(TemplateTest, CopyRefersToItsOwnNodes) {
    const Ptr<Popup_Sample> popup = stage.Open<Popup_Sample>("Moldes/UI/Popup_Sample");
    popup->title = "changed";
    Node& copied = popup->GetNode().Copy(stage.Root());
    const Ptr<Popup_Sample> copy = copied.Get<Popup_Sample>();
    EXPECT_EQ(copied.Name(), "Popup_Sample");
    EXPECT_EQ(copy->title, "changed");
    EXPECT_EQ(copied.Size(), Vector2(560, 340));
    EXPECT_TRUE(copy->messageText->GetNode().IsWithin(copied));
    copy->rows.at(0)->Click();
    EXPECT_EQ(copy->rowClicked, 7);
    EXPECT_EQ(popup->rowClicked, 0);
}

TEST_F(TemplateTest, ErrorsNameFileLineAndField) {
    ExpectError("Popup_Broken.json:2: colour: a node has no such field");
    ExpectError("Popup_Broken.json:4: children[0].Image.color");
    ExpectError("Popup_Broken.json:5: children[0].Image.sprit: there is no such field");
    ExpectError("Popup_Broken.json:6: children[1].Imagee: no script is called Imagee");
    ExpectError("Popup_Broken.json:7: children[2].base: a template cannot start from itself");
    EXPECT_FALSE(stage.Open<Script>("Moldes/UI/Popup_Broken"));

    ExpectError("Popup_Unbound.json:1: Popup_Sample: Popup_Sample.marked is not set, and no Node was found");
    ExpectError("Popup_Unbound.json:1: Popup_Sample: Popup_Sample.closeButton is not set, and no Button was found");
    ExpectError("Popup_Unbound.json:5: children[2].Button.click: no script describes the method of $.OnNothing");
    EXPECT_FALSE(stage.Open<Script>("Moldes/UI/Popup_Unbound"));

    ExpectError("There is no template");
    EXPECT_FALSE(stage.Open<Script>("Moldes/UI/Popup_Missing"));
    EXPECT_EQ(stage.Root().ChildCount(), 0u);
}

TEST_F(TemplateTest, LoadedSceneReplacesTheOldOneOnceAllowed) {
    const Ref<Node> old = stage.Root();
    Node& lasting = stage.Root().AddChild("lasting");
    Scenes::Keep(lasting);
    const std::shared_ptr<SceneLoading> loading = Scenes::LoadInBackground("Map");
    loading->SetMayActivate(false);
    stage.Step(3);
    EXPECT_FLOAT_EQ(loading->Progress(), 0.9f);
    EXPECT_TRUE(old);

    bool told = false;
    const Connection listening = loading->Completed.Connect(lasting, [&told] { told = true; });
    loading->SetMayActivate(true);
    stage.Step();
    EXPECT_TRUE(told);
    EXPECT_FALSE(old);
    EXPECT_TRUE(lasting.IsActiveInTree());
    EXPECT_EQ(Scenes::Current().Name(), "Map");
    EXPECT_EQ(Scenes::FindNode("house")->FindAbove<Canvas>()->GetNode().Size(), Vector2(1120, 630));

    Scenes::Load("Map");
    stage.Step();
    EXPECT_TRUE(Scenes::Get("Map"));
    ExpectError("There is no template");
    Scenes::Load("Nowhere");
    stage.Step();
    EXPECT_TRUE(Scenes::Get("Map")) << "old scene stays if the new one does not exist";
}
