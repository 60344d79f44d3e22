/*
 * Checks how durations are written, how routines wait for input, what clearing device data leaves
 * behind, how the device id is derived and how a selection popup answers. Except for the
 * clock-like durations, each test builds its own ScreenStage and drives the code through it: it
 * steps frames, presses keys, or changes the device and the asset texts before a call. The popup
 * test uses the two types declared first, the waiting test uses the routine class after them.
 */
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <unistd.h>

#include "foundation/platform/StoredValues.h"
#include "kit/ValueType.h"
#include "shell/framework/DeviceData.h"
#include "shell/framework/GameStateSelectionListBase.h"
#include "shell/framework/Utilities.h"
#include "tests/support/shell/ScreenStage.h"

using namespace Quorvix;
namespace fs = std::filesystem;

namespace {

class TestColorItem : public SelectionItemBase<std::string> {
  public:
    void Describe(Fields& field) override {
        SelectionItemBase::Describe(field);
        field("data", data);
    }
};
class TestColorList : public GameStateSelectionListBase<std::string> {};

// Waits twice in a row and writes its progress to `answer`, so a test can tell from the text which
// wait the routine has passed.
class Asking : public Script {
  public:
    // The buttons are taken by value so that the coroutine's frame keeps its own list while it is
    // suspended. A reference could dangle once the caller has returned.
    Routine Ask(std::vector<Ref<Button>> buttons) {
        const Utilities::ButtonChoice choice(buttons);
        co_await choice.Made();
        answer = choice.Chosen()->GetNode().Name();
        co_await Utilities::WaitForBackPress();
        answer += ", back";
    }
    std::string answer;
};

}  // namespace

TEST(UtilitiesTest, DurationsAreFormattedLikeAClock) {
    // Hours appear from 3600 seconds on or when forced, so 90 becomes 00:01:30. They don't wrap at
    // a day: 360000 / 3600 = 100. A negative duration is shown as zero.
    struct {
        int seconds;
        bool forceShowHours;
        std::string text;
    } const cases[] = {{59, false, "00:59"},   {3599, false, "59:59"},       {3600, false, "01:00:00"},
                       {90, true, "00:01:30"}, {360000, false, "100:00:00"}, {-86000, false, "00:00"}};
    for (const auto& [seconds, force, text] : cases) EXPECT_EQ(Utilities::GetFormatedTime(seconds, force), text);
}

TEST(UtilitiesTest, DurationsAreWrittenInThePlayersLanguage) {
    ScreenStage stage;
    // 90061 = 86400 + 3600 + 60 + 1, one of each unit. Units that are zero are left out, as the
    // next cases show, unless the second argument asks for them.
    EXPECT_EQ(Utilities::GetLocalizedFormattedTime(90061), "1 d 1 h 1 min 1 s");
    EXPECT_EQ(Utilities::GetLocalizedFormattedTime(3600), "1 h");
    EXPECT_EQ(Utilities::GetLocalizedFormattedTime(0), "");
    EXPECT_EQ(Utilities::GetLocalizedFormattedTime(0, true), "0 d 0 h 0 min 0 s");
    // The language is looked up at each call, so the change shows at once. 86460 = 86400 + 60
    // gives a day and a minute, with hours and seconds left out.
    stage.localization.SetCurrentLanguageCode("fa");
    EXPECT_EQ(Utilities::GetLocalizedFormattedTime(86460), "1 روز و 1 دقیقه");
}

TEST(UtilitiesTest, ARoutineWaitsForAButtonAndTheBackKey) {
    ScreenStage stage;
    std::vector<Ref<Button>> buttons;
    for (const char* name : {"yes", "no"}) buttons.emplace_back(stage.Root().AddChild(name).AddScript<Button>());
    Asking& asking = stage.Root().AddScript<Asking>();
    asking.StartRoutine(asking.Ask(buttons));
    stage.Step(3);
    EXPECT_EQ(asking.answer, "");
    // Both clicks arrive before the routine gets to run again. The first one has to count, so the
    // later click on "yes" must not replace "no".
    buttons[1]->Click();
    buttons[0]->Click();
    stage.Step();
    EXPECT_EQ(asking.answer, "no");
    stage.Step();
    Input::PressKey(Key::Back);
    stage.Step();
    EXPECT_EQ(asking.answer, "no, back");
}

TEST(DeviceDataTest, ClearingLeavesTheOpenStoreAlone) {
    ScreenStage stage;
    // The process id keeps test runs that overlap on one machine out of each other's folder.
    stage.device.dataFolder = fs::temp_directory_path() / ("device-data-" + std::to_string(getpid()));
    stage.device.cacheFolder = stage.device.dataFolder / "cache";
    const fs::path folder = stage.device.dataFolder, stores = DeviceData::StoreFolder(stage.device);
    fs::remove_all(folder);
    fs::create_directories(stores);
    fs::create_directories(folder / "events/pictures");
    std::ofstream(folder / "events/pictures/one") << "picture";
    std::ofstream(folder / "log") << "line";

    {
        // The store stays open while the data is cleared and is written to again afterwards. The
        // inner scope closes it before a second StoredValues reads the same path.
        StoredValues values(stores / "values");
        values.SetInt("coins", 50);
        DeviceData::Clear();
        // Only direct children of the data folder are counted, not what lies inside them.
        EXPECT_EQ(std::distance(fs::directory_iterator(folder), {}), 1);
        values.SetInt("stars", 3);
    }
    EXPECT_EQ(StoredValues(stores / "values").GetInt("coins"), 50);
    fs::remove_all(folder);
}

TEST(DeviceDataTest, DeviceIdIsADigest) {
    ScreenStage stage;
    stage.device.id = "abc";
    stage.assets.texts["Quorvix"] = R"({"salt": ""})";
    EXPECT_EQ(DeviceData::DeviceId(), "900150983CD24FB0D6963F7D28E17F72");
    // The salt is read again at each call and put after the id: the result is the MD5 digest of
    // "abcde" in capital hex digits.
    stage.assets.texts["Quorvix"] = R"({"salt": "de"})";
    EXPECT_EQ(DeviceData::DeviceId(), "AB56B4D92B40713ACC5AF89985D4B786");
}

TEST(SelectionListTest, AnswersOnceWithTheSelection) {
    ScreenStage stage;
    Types::All().Add<TestColorItem, Base>("Test.TestColorItem");
    Types::All().Add<TestColorList, GameState>("Test.TestColorList");
    // Going back also reports the current selection, only with false, hence "no: blue". Confirming
    // without a selection gives an empty string.
    struct {
        std::string select;
        bool confirm;
        std::string answer;
    } const cases[] = {{"", true, "yes: "}, {"red", true, "yes: red"}, {"blue", false, "no: blue"}};
    for (const auto& [select, confirm, expected] : cases) {
        TestColorList& list =
            *stage.manager->OpenPopup<TestColorList>(*Template::Find("../tests/shell/framework/assets/TestColorList"));
        std::string answers;
        // Declared after `answers` and therefore destroyed before it. The delegate bound to this
        // owner writes to `answers` by reference.
        Living owner;
        const Delegate<bool, std::string> told(
            owner, [&answers](bool isOk, const std::string& color) { answers += (isOk ? "yes: " : "no: ") + color; });
        // The same callback is set twice on purpose. As `answers` is appended to, a second call
        // would show up as "yes: redyes: red".
        list.SetupCallback(told).SetupCallback(told);
        // Red is selected first, so in the "blue" case the selection has to move away and the red
        // image must turn white again.
        if (!select.empty()) list.SetSelected([](const std::string& color) { return color == "red"; });
        list.SetSelected([&select](const std::string& color) { return color == select; });
        const Image& red = *list.GetNode().FindNode("red")->Get<Image>();
        EXPECT_EQ(red.GetColor(), select == "red" ? Color(0, 1, 0, 1) : Color::White);
        if (confirm)
            list.OnConfirm(true);
        else
            list.Back();
        EXPECT_EQ(answers, expected);
        EXPECT_TRUE(stage.manager->IsEmpty());
    }
}
