/*
 * Uses the developer tools over a running game: the panel and its prompts, keys, level and map
 * commands, overlays, the console, profiling and the story player. A command is run either through
 * the opened tools, by taps, keys or Execute, or directly with DevOptions::Run, which takes the
 * group, the label and the values as text. OpenTools puts the configuration in place that the
 * tools need, so tests of the panel or console call it first. Input, Time and DevOptions are
 * reached through static calls, so some tests put their state back at the end.
 */
#include <gmock/gmock.h>
#include <nlohmann/json.hpp>

#include "devtools/DevelopmentToolManager.h"
#include "devtools/LocalizationTester.h"
#include "devtools/console/Console_Command.h"
#include "devtools/console/TextList.h"
#include "devtools/gameplay/GameplayStateDumper.h"
#include "map/MapManager.h"
#include "map/story/TaskManager.h"
#include "shell/framework/Localization.h"
#include "tests/support/RecordedLog.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/level/Popup_GameOver.h"
#include "ui/level/Popup_WinBase.h"

namespace {

// A developer uses the tools over a running game.
struct DevelopmentToolsTest : PlayedGame {
    // This only places the text of the configuration among the assets. Nothing is enabled until
    // OpenTools loads and registers it, and the test for players relies on that.
    DevelopmentToolsTest() {
        game->assets.texts["configurations/DevelopmentTools"] =
            R"({"$type": "Zoror3.Data.Configuration.DevlopmentToolsConfigurer", "isEnabled": true})";
    }
    void OpenTools() {
        settings = Load<AuthoredConfiguration>("configurations/DevelopmentTools");
        // The configuration must be registered before Open is called. Without it, Open returns
        // nothing.
        settings->RegisterSelf(ServiceLocator::Find<ConfigurationManager>());
        tools = DevelopmentToolManager::Open();
        game->Step(2);
    }
    std::unique_ptr<AuthoredConfiguration> settings;
    Ptr<DevelopmentToolManager> tools;
};

}  // namespace

// OpenTools is left out on purpose: with no registered configuration there must be neither a panel
// nor a developer log.
TEST_F(DevelopmentToolsTest, AreNotAvailableToPlayers) {
    EXPECT_FALSE(DevelopmentToolManager::Open());
    EXPECT_FALSE(ServiceLocator::Has<DevLog>());
}

TEST_F(DevelopmentToolsTest, RunsCommandsAndAsksForTheirValues) {
    OpenTools();
    ASSERT_TRUE(tools);
    EXPECT_FALSE(tools->IsOpen());
    game->Tap("devButton");
    ASSERT_TRUE(tools->IsOpen());
    game->Step(2);
    game->SavePicture("developer-panel");

    // Finds a command by its group and label and returns a copy. An unknown label throws, so a
    // renamed command fails the test instead of being skipped.
    const auto row = [](std::string_view group, std::string_view label) {
        for (const DevOptionGroup& one : DevOptions::All())
            for (const DevCommand& command : one.commands)
                if (one.name == group && command.name == label) return command;
        throw std::invalid_argument(std::string(label));
    };
    const DevCommand setCoin = row("Resources", "Set Coin");
    // This command takes a value, so Execute opens a prompt and does not change the coins yet.
    tools->Execute(setCoin);
    game->Step();
    EXPECT_TRUE(Scenes::FindNode("inputFieldsContainer")->FindNode("placeholder")->IsActive())
        << "input field says which value to type";
    // The field drops everything but digits, so "12x.5" becomes 125.
    Input::Type("12x.5");
    game->Step(2);
    game->SavePicture("developer-prompt");
    game->Tap("confirmCommandButton");
    EXPECT_EQ(Profile().CoinCount(), 125);
    EXPECT_TRUE(tools->IsOpen());

    const DevCommand english = row("Localization", "Change To English");
    // The second run asks for a language that is already set. The panel must close then too.
    for (int time = 0; time < 2; ++time) {
        tools->Execute(english);
        EXPECT_FALSE(tools->IsOpen());
    }
}

TEST_F(DevelopmentToolsTest, KeysRunCommandsUnlessTextIsBeingTyped) {
    OpenTools();
    Profile().SetLastUnlockedLevel(4);
    // Shift stays down for the rest of the test, so the second press of N differs from the first
    // only in that text is wanted.
    Input::PressKey(Key::Shift);
    game->Step();
    Input::PressKey(Key::N);
    game->Step(3);
    EXPECT_EQ(Profile().LastUnlockedLevel(), 5);
    // N has to be released, or the next PressKey would not be a new press.
    Input::ReleaseKey(Key::N);
    Input::WantText(true);
    game->Step();
    Input::PressKey(Key::N);
    game->Step(3);
    EXPECT_EQ(Profile().LastUnlockedLevel(), 5);
    // Text input is switched off again, since this state belongs to the static Input and not to
    // the game stage.
    Input::WantText(false);
}

TEST_F(DevelopmentToolsTest, CommandsLoadWinAndLoseLevels) {
    DevOptions::Run("Gameplay", "Load Level", {""});  // an empty number means the first level
    ASSERT_TRUE(game->RunUntil([this] { return bool(Level()); }, 3));
    EXPECT_EQ(Level()->CurrentLevelIndex(), 0);
    game->Run(1);
    // Parsing throws if the dump is not valid JSON, so this line checks the format as well.
    const Json state = Json::parse(DescribeGameplayState(*Level()));
    EXPECT_TRUE(state["TileLockStates"].empty());
    EXPECT_GT(state["ActiveSystem"].size(), 10u);
    DevOptions::Run("Gameplay", "Toggle Tile Indices");
    DevOptions::Run("Gameplay", "Toggle Downward Flow");
    game->Step(2);
    game->SavePicture("developer-overlays");

    // Each round wins the level that is open and loads the next one over the win popup: level 1 is
    // won first, then level 17. Level 3 stays open for the forced loss below.
    for (const int next : {17, 3}) {  // the first one has honey as a goal, which grows with each move
        DevOptions::Run("Gameplay", "Force Win");
        EXPECT_TRUE(game->RunUntil([this] { return IsOpen<Popup_WinBase>(); }, 30));
        DevOptions::Run("Gameplay", "Load Level", {std::to_string(next)});
        // Commands count levels from 1 while the index counts from 0, so level 17 has index 16.
        ASSERT_TRUE(game->RunUntil([&] { return Level() && Level()->CurrentLevelIndex() == next - 1; }, 3));
        game->Run(1);
    }
    DevOptions::Run("Gameplay", "Force Lose");
    EXPECT_TRUE(game->RunUntil([this] { return IsOpen<Popup_GameOver>(); }, 30));
}

TEST_F(DevelopmentToolsTest, OpensLevelsInARow) {
    OpenTools();
    ASSERT_TRUE(ComesToTheMenu());
    DevOptions::Run("Gameplay", "Load Levels Consecutively", {"3", "5", "2"});
    std::set<int> opened;
    // The level is looked at once a second, and the set drops repeated sightings. Levels 3 to 5
    // appear as the indices 2, 3 and 4, and any other level would fail the match.
    for (int time = 0; time < 7; ++time) {
        game->Run(1);
        if (Level()) opened.insert(Level()->CurrentLevelIndex());
    }
    EXPECT_THAT(opened, testing::ElementsAre(2, 3, 4));
}

// The editor shows a board without playing a level.
TEST_F(DevelopmentToolsTest, DownwardFlowOverlayDoesNotFailInTheEditor) {
    OpenTools();
    ASSERT_TRUE(ComesToTheMenu());
    DevOptions::Run("Editor", "Level Editor");
    game->Step(3);
    // There is no expectation to read here: the test passes if the overlay gets through two frames
    // without an error.
    DevOptions::Run("Gameplay", "Toggle Downward Flow");
    game->Step(2);
}

TEST_F(DevelopmentToolsTest, GoesToTheMaps) {
    OpenTools();
    ASSERT_TRUE(ComesToTheMenu());
    const MapManager& maps = ServiceLocator::Find<MapManager>();
    DevOptions::Run("Map", "Go To Mill");
    // The map's id alone is not enough. The player must also have arrived in a map.
    EXPECT_TRUE(game->RunUntil([&] { return maps.IsInMap() && maps.CurrentMapId() == "mill"; }, 5));
    game->Run(2);
    DevOptions::Run("Map", "Go To Behestan");
    EXPECT_TRUE(game->RunUntil([&] { return maps.IsInMap() && maps.CurrentMapId() == "behestan"; }, 5));
}

TEST_F(DevelopmentToolsTest, ShowsSampleTextsOfTheLanguage) {
    OpenTools();
    DevOptions::Run("Localization", "Toggle Sample Texts");
    game->Step(2);
    for (const char* name : {"middle", "high"})
        EXPECT_EQ(Scenes::FindNode(name)->Get<Text>()->GetText(),
                  Localized("Message/Advertisement/WatchVideoCompletely"));
    game->SavePicture("developer-sample-texts");
    // The same command hides the texts again, and the tester must then be gone from the scenes.
    DevOptions::Run("Localization", "Toggle Sample Texts");
    game->Step(2);
    EXPECT_FALSE(Scenes::Find<LocalizationTester>());
}

TEST_F(DevelopmentToolsTest, CommandsCheckAppsAndSubscribeToPushMessages) {
    // The test device reports only the apps listed here, so the first name is found and the second
    // is not.
    game->device.apps = {"com.company.other"};
    RecordedLog log;
    DevOptions::Run("Other", "Check App Installed", {"com.company.other"});
    DevOptions::Run("Other", "Check App Installed", {"com.company.third"});
    EXPECT_THAT(log.Take(), testing::ElementsAre("info: App is Installed : True", "info: App is Installed : False"));
    DevOptions::Run("Other", "Subscribe To Push Dev Topic");
    EXPECT_THAT(game->device.pushTopics, testing::ElementsAre("/topics/Developer"));
}

TEST_F(DevelopmentToolsTest, ConsoleRunsTypedCommands) {
    OpenTools();
    game->Tap("devButton");
    game->Tap("logButton");
    game->Run(0.5f);
    using Quorvix::Console::Console_Command;
    TextList& log = *Scenes::FindNode("logList")->Get<TextList>();
    // The list is cleared before each command, so the result holds only that command's lines. The
    // half second gives the list time to show them.
    const auto outputOf = [&](const std::string& line) {
        game->Tap("clearLogButton");
        Console_Command::RunCommand(line);
        game->Run(0.5f);
        return log.Shown();
    };
    using testing::ElementsAre;
    EXPECT_THAT(outputOf("HELP"),
                ElementsAre("List of commands:\nsave log\nclear cache\nclear data\npath data\npath cache\n"));
    // A known first word without a second gives "Nothing to execute!", while a wrong second word
    // gives "Command not found!".
    EXPECT_THAT(outputOf("save"), ElementsAre("Execute: save", "Nothing to execute!"));
    EXPECT_THAT(outputOf("save logs"), ElementsAre("Execute: save logs", "Command not found!"));
    EXPECT_TRUE(store.HasKey("isFirstOpen"));
    // Two spaces between the words are not taken as one, so nothing is cleared here. Upper and
    // lower case make no difference, as the next line shows.
    EXPECT_THAT(outputOf("Clear  Cache"), ElementsAre("Execute: Clear  Cache", "Command not found!"));
    EXPECT_THAT(outputOf("Clear Cache"), ElementsAre("Execute: Clear Cache", "Cache Cleared"));
    // The key was still there before the command, so its absence shows that clearing the cache
    // empties the player's store too.
    EXPECT_FALSE(store.HasKey("isFirstOpen"));

    game->Tap("clearLogButton");
    // Equal messages in a row share one line with their count in front.
    for (int i = 0; i < 3; ++i) LogInfo("again");
    LogWarning("careful");
    game->Run(0.5f);
    EXPECT_THAT(log.Shown(), ElementsAre("(3) again", "careful"));
    game->SavePicture("developer-console");
}

TEST_F(DevelopmentToolsTest, ProfilingContinuesWhileThePanelIsClosed) {
    OpenTools();
    game->Tap("devButton");
    game->Tap("startProfiling");
    game->Tap("devButton");
    game->Run(3);
    game->Tap("devButton");
    // Recording starts just before profiling stops, so the report is the only line in the log.
    RecordedLog log;
    game->Tap("stopProfiling");
    // Only the first digit is fixed: values such as 60 and 62.5 both match.
    EXPECT_THAT(log.Take(), testing::ElementsAre(testing::HasSubstr("Max: 6")));
}

TEST_F(DevelopmentToolsTest, ConsoleOpensAfterFiveQuickCornerTaps) {
    OpenTools();
    const Node& window = *Scenes::FindNode("consoleWindow");
    // Four taps and then a pause must be forgotten. If they still counted, the window would open
    // with the first tap of the next round, and the check before the second tap would fail.
    for (int i = 0; i < 4; ++i) game->Tap("consoleCorner");
    game->Run(2.5f);
    for (int i = 0; i < 5; ++i) {
        EXPECT_FALSE(window.IsActive());
        game->Tap("consoleCorner");
    }
    EXPECT_TRUE(window.IsActive());
}

// Commands may fail with a message, but whatever they store must not keep the next level from starting.
TEST_F(DevelopmentToolsTest, CommandsWithEmptyFieldsDoNotBreakTheNextLevel) {
    {
        const RecordedLog log;
        OpenTools();
        ASSERT_TRUE(ComesToTheMenu());
        for (const DevOptionGroup& group : DevOptions::All())
            for (const DevCommand& command : group.commands) {
                try {
                    // Each command gets as many values as it has parameters, all of them empty.
                    command.Run(std::vector<std::string>(command.parameters.size()));
                } catch (const std::exception&) {
                }
                game->Step();
            }
        game.reset();
    }
    // The time scale outlives the stage and the commands may have changed it. They may also have
    // cleared the store, so the accepted privacy policy is written again before the new game
    // starts.
    Time::SetScale(1);
    store.SetInt("privacyPolicy", 1);
    game = std::make_unique<GameStage>(store, Stage::Show::Pictures);
    StartLevel();
    EXPECT_TRUE(Level());
}

TEST_F(DevelopmentToolsTest, StoryPlaysAutomatically) {
    OpenTools();
    ASSERT_TRUE(ComesToTheMenu());
    DevOptions::Run("Tutorial & Intros", "Leave Me Alone!");
    DevOptions::Run("Map", "Play Scenario");
    game->Step(2);
    game->Tap("speed8");
    game->Tap("delay01");
    game->Tap("play");
    const TaskManager& tasks = ServiceLocator::Find<TaskManager>();
    // The story opens pictures on its way, so reaching this task shows that it also closes them
    // and goes on by itself.
    EXPECT_TRUE(game->RunUntil([&] { return tasks.IsTaskDone(tasks.Task(4)); }, 90))
        << "story goes on past the pictures that it opens";
    EXPECT_TRUE(game->RunUntil([] { return Time::Scale() == 8; }, 2))
        << "story returns to the speed that the developer chose";
    // Leaving the player must bring back normal speed, or the game would go on eight times as
    // fast.
    game->Tap("exit");
    EXPECT_EQ(Time::Scale(), 1);
}
