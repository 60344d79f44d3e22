#include <gtest/gtest.h>

#include "analytics/PlayerFigures.h"
#include "foundation/base/Money.h"
#include "kit/ValueType.h"
#include "runtime/motion/Particles.h"
#include "tests/ui/UiStage.h"
#include "ui/CounterUI.h"
#include "ui/MoneyStringFormatting.h"
#include "ui/PresentationElementActivation.h"
#include "ui/RemainedTimePresenter.h"
#include "ui/TimerActivator.h"
#include "ui/players/GameplaySounds.h"
#include "ui/players/SoundPlayers.h"
#include "ui/widgets/ScalableGridLayout.h"
#include "ui/widgets/TemplateActions.h"

using namespace std::chrono_literals;

namespace {

std::string TextOf(const Script& script, std::string_view name) {
    const Ptr<Node> node = script.GetNode().FindNode(name);
    return node->IsActive() ? node->Get<LocalText>()->GetText() : "hidden";
}

}  // namespace

TEST(CounterTest, ShowsTheStoredAmountPlusItsDelta) {
    UiStage stage;
    int stored = 20;
    CounterUI& counter = *stage.Open<CounterUI>("Moldes/parts/Counter");
    counter.Setup({counter, [&stored] { return stored; }});
    counter.SetDelta(-25);
    EXPECT_EQ(TextOf(counter, "amountText"), "-5");
    counter.AddDelta(5);
    EXPECT_EQ(TextOf(counter, "amountText"), "0");
    stored = 1500;
    counter.UpdateAmount();
    EXPECT_EQ(TextOf(counter, "amountText"), "1480");
    for (const int amount : {-2'000'000'000, -2'000'000'000, 2'000'000'000, 2'000'000'000}) counter.AddDelta(amount);
    EXPECT_EQ(TextOf(counter, "amountText"), "1500") << "counter stays right after very large deltas";
}

TEST(CounterTest, ShowsThePlayersCoinsAndStars) {
    struct Player : PlayerFigures {
        int coins = 70;
        int CoinCount() const override { return coins; }
        int StarCount() const override { return 3; }
        int LifeCount() const override { return 0; }
        int LastUnlockedLevel() const override { return 0; }
        int LastDoneConfigId() const override { return 0; }
        int PlayCount() const override { return 0; }
    };
    UiStage stage;
    Player player;
    ServiceLocator::Register(player);
    CommonGUIController& panel = *stage.Open<CommonGUIController>("../tests/ui/assets/CoinsAndStars");
    stage.Step();
    EXPECT_EQ(TextOf(panel, "coins") + TextOf(panel, "stars"), "703");
    player.coins = 5;
    panel.UpdateGUI();
    EXPECT_EQ(TextOf(panel, "coins"), "5");
}

TEST(CounterTest, TimerIsShownWhileItRuns) {
    UiStage stage;
    int left = 3700;
    TimedCounterUI& counter = *stage.Open<TimedCounterUI>("Moldes/parts/TimedCounter");
    counter.Setup({counter, [] { return 4; }}, {counter, [&left] { return left; }},
                  {counter, [&left] { return left > 0; }});
    stage.Step();
    EXPECT_EQ(TextOf(counter, "timerText"), "61:40");
    left = 0;
    stage.Step();
    EXPECT_EQ(TextOf(counter, "timerText"), "00:00");
    EXPECT_EQ(TextOf(counter, "timer"), "hidden");
}

TEST(MoneyStringFormattingTest, FormatsPricesForButtons) {
    const struct {
        Money money;
        const char* text;
    } cases[] = {
        {{125000, "IRR"}, "12,500 تومان"},         {{10, "IRR"}, "1 تومان"},
        {{Decimal(499, 2), "USD"}, "$4.99 "},      {{Decimal(4990, 3), "EUR"}, "€4.990 "},
        {{Decimal(14999, 2), "TRY"}, "149.99 TL"}, {{5, "irr"}, "5 irr"},
    };
    for (const auto& [money, text] : cases) EXPECT_EQ(MoneyStringFormatting::FormatMoneyToString(money), text);
    EXPECT_EQ(MoneyStringFormatting::GetCurrencySymbol("XXX"), "NA");
}

TEST(RemainedTimePresenterTest, ShowsDaysOrTheClock) {
    UiStage stage;
    RemainedTimePresenter& timer = *stage.Open<RemainedTimePresenter>("Moldes/parts/RemainedTime");
    const struct {
        TimeSpan left;
        const char *clock, *days;
    } cases[] = {
        {24h, "24:00:00", "hidden"},        {24h + 1s, "hidden", "1 d"},
        {35h + 59min, "hidden", "1 d"},     {36h, "hidden", "2 d"},
        {59s, "00:00:59", "hidden"},        {0s, "hidden", "hidden"},
        {24h * 36500, "hidden", "24855 d"},  // an event without an end
    };
    for (const auto& [left, clock, days] : cases) {
        timer.StartTimer({timer, [left] { return left; }});
        EXPECT_EQ(TextOf(timer, "detailedTimerText"), clock);
        EXPECT_EQ(TextOf(timer, "generalTimerText"), days);
        EXPECT_EQ(TextOf(timer, "finishedTimerText"), left > 0s ? "hidden" : "Finished");
    }
}

TEST(RemainedTimePresenterTest, StopsWhenItsEventIsDestroyed) {
    struct Event : Living {
        TimeSpan left = 1h;
        TimeSpan RemainingTime() const { return left; }
    };
    UiStage stage;
    RemainedTimePresenter& timer = *stage.Open<RemainedTimePresenter>("Moldes/parts/RemainedTime");
    auto event = std::make_unique<Event>();
    timer.StartTimer({*event, &Event::RemainingTime});
    EXPECT_EQ(TextOf(timer, "detailedTimerText"), "01:00:00");
    event.reset();
    stage.Run(1.5f);
    EXPECT_FALSE(timer.IsTimerStarted());
    EXPECT_EQ(TextOf(timer, "detailedTimerText"), "hidden");
}

TEST(RemainedTimePresenterTest, ContinuesAfterBeingHiddenAndShownAgain) {
    UiStage stage;
    RemainedTimePresenter& timer = *stage.Open<RemainedTimePresenter>("Moldes/parts/RemainedTime");
    TimeSpan left = 1h;
    timer.StartTimer({timer, [&left] { return left; }});
    timer.SetVisible(false);
    timer.SetVisible(true);
    left = 2s;
    stage.Run(1.5f);
    EXPECT_EQ(TextOf(timer, "detailedTimerText"), "00:00:02");
    left = 0s;
    stage.Run(1.5f);
    EXPECT_FALSE(timer.IsTimerStarted());
}

TEST(RemainedTimePresenterTest, SecondStartReplacesTheFirst) {
    UiStage stage;
    RemainedTimePresenter& timer = *stage.Open<RemainedTimePresenter>("Moldes/parts/RemainedTime");
    int finished = 0, asked = 0;
    timer.OnTimerFinished = {timer, [&finished] { ++finished; }};
    TimeSpan left = 2s;
    timer.StartTimer({timer, [] { return TimeSpan(1s); }});
    timer.StartTimer({timer, [&] {
                          ++asked;
                          return left;
                      }});
    EXPECT_EQ(finished, 0);
    const int atStart = asked;
    stage.Run(1.5f);
    EXPECT_EQ(asked, 2 * atStart) << "timer reads its time once a second although it was started twice";
    left = 0s;
    stage.Run(3);
    EXPECT_EQ(finished, 1);
    EXPECT_FALSE(timer.IsTimerStarted());
}

TEST(RemainedTimePresenterTest, GoesOnIfTimeIsLeftAgain) {
    UiStage stage;
    RemainedTimePresenter& timer = *stage.Open<RemainedTimePresenter>("Moldes/parts/RemainedTime");
    std::string calls;
    timer.OnTimerFinished = {timer, [&calls] { calls += "finished "; }};
    timer.OnTimerResumed = {timer, [&calls] { calls += "resumed "; }};
    TimeSpan left = 0s;
    timer.StartTimer({timer, [&left] { return left; }});
    for (const bool isShown : {false, true}) timer.SetVisible(isShown);
    stage.Run(2.5f);
    EXPECT_EQ(calls, "finished ") << "each end is told once";
    left = 30s;
    stage.Run(2.5f);
    EXPECT_EQ(TextOf(timer, "detailedTimerText"), "00:00:30");
    EXPECT_EQ(TextOf(timer, "finishedTimerText"), "hidden");
    EXPECT_EQ(calls, "finished resumed ");
    timer.Stop();
    for (const bool isShown : {false, true}) timer.SetVisible(isShown);
    stage.Run(2.5f);
    EXPECT_EQ(TextOf(timer, "detailedTimerText"), "hidden") << "a stopped timer stays so";
    EXPECT_EQ(calls, "finished resumed finished ");
}

TEST(TimerActivatorTest, TimerRunsOnWhileTheGameIsClosed) {
    UiStage stage;
    const auto open = [&stage]() -> TimerActivator& {
        TimerActivator& wait = *stage.Open<TimerActivator>("../tests/ui/assets/Wait");
        stage.Step();
        return wait;
    };
    TimerActivator& wait = open();
    EXPECT_EQ(TextOf(wait, "timerText"), "hidden") << "timer is hidden before its first start";
    wait.ResetTimer();
    EXPECT_EQ(TextOf(wait, "timerText"), "1:00");
    stage.Run(0.5f);
    EXPECT_EQ(TextOf(wait, "timerText"), "59:59");
    EXPECT_FALSE(wait.GetNode().FindNode("readyTextSceneNode")->IsActive());

    stage.clock.Pass(3590s);
    EXPECT_EQ(TextOf(open(), "timerText"), "0:09");
    stage.clock.Pass(30s);
    EXPECT_EQ(TextOf(open(), "timerText"), "hidden");
}

TEST(PresentationElementTest, SwitchedOffElementsAreHidden) {
    UiStage stage;
    SettingsConfigurer<PresentationElementSettings> configurer;
    ASSERT_TRUE(FromJson(R"({"deactivedPresentationElements": ["Settings_Gift", "Settings_Gift"]})", configurer));
    configurer.RegisterSelf(stage.configurations);
    PresentationElementActivationStateCenter center;
    ServiceLocator::Register(center);
    for (const char* element : {"Settings_Gift", "News"}) {
        Node& node = stage.Root().AddChild(element);
        auto& handler = node.AddScript<PresentationElementActivationHandler>();
        ASSERT_TRUE(FromJson(fmt::format(R"({{"element": "{}"}})", element), handler));
        stage.Step();
        EXPECT_EQ(node.IsActive(), std::string_view(element) == "News");
    }
}

TEST(WidgetsTest, PopupsFitTheScreen) {
    UiStage stage;
    const Ptr<const Template> molde = Template::Find("../tests/ui/assets/Popup_Wide");
    const Node& popup = *molde->Place(stage.Root());
    for (const auto& [screen, scale] :
         {std::pair{Vector2(1400, 630), 1.f}, {{1120, 630}, 1.f}, {{840, 630}, 840 / 1100.f}}) {
        stage.GetRuntime().SetScreenSize(screen);
        stage.Step(2);
        EXPECT_FLOAT_EQ(popup.Scale().x, scale) << screen.x;
        EXPECT_NEAR(popup.Size().x * scale, screen.x, 0.1f) << screen.x;
        EXPECT_TRUE(stage.IsOnScreen(*popup.FindNode("closeButton"))) << screen.x;
    }
}

TEST(WidgetsTest, BackdropFillsEveryScreen) {
    UiStage stage;
    const Ptr<Node> backdrop = Template::Find("Moldes/parts/Backdrop")->Place(stage.Root());
    const Node& picture = *backdrop->FindNode("picture");
    for (const auto& [screen, width] : {std::pair<Vector2, float>{{1120, 630}, 1400},
                                        {{1470, 630}, 1470},
                                        {{840, 630}, 1120},
                                        {{700, 630}, 1119.3f}}) {
        stage.GetRuntime().SetScreenSize(screen);
        stage.Step(2);
        EXPECT_NEAR(picture.Size().x * backdrop->Scale().x, width, 0.1f) << screen.x;
        EXPECT_GE(picture.Size().y * backdrop->Scale().y, 630) << screen.x;
    }
}

TEST(WidgetsTest, SafeFrameLeavesMarginsOnWideScreens) {
    UiStage stage;
    const Ptr<Node> widgets = Template::Find("../tests/ui/assets/Widgets")->Place(stage.Root());
    ASSERT_TRUE(widgets);
    const Node& frame = *widgets->FindNode("frame");
    for (const auto& [screen, width] :
         {std::pair<Vector2, float>{{1120, 630}, 1120}, {{1260, 630}, 1150}, {{840, 630}, 840}, {{2520, 1260}, 1150}}) {
        stage.GetRuntime().SetScreenSize(screen);
        stage.Step(2);
        EXPECT_NEAR(frame.Size().x, width, 0.01f) << screen.x;
    }
}

TEST(WidgetsTest, GridGrowsRowByRow) {
    UiStage stage;
    const Ptr<Node> widgets = Template::Find("../tests/ui/assets/Widgets")->Place(stage.Root());
    ScalableGridLayout& grid = *widgets->Find<ScalableGridLayout>();
    for (int i = 0; i < 7; ++i) {
        Node& element = stage.Root().AddChild("element");
        grid.AddElementToGrid(element);
        if (i == 4) EXPECT_NEAR(element.WorldPosition().x - grid.GetNode().WorldPosition().x, -150, 0.1f);
    }
    std::vector<std::size_t> cells;
    for (const Node& row : grid.GetNode().Children()) cells.push_back(row.ChildCount());
    EXPECT_EQ(cells, (std::vector<std::size_t>{3, 3, 1}));
}

// The window may become almost square later, which makes its rows shorter.
TEST(WidgetsTest, OverlongGridRowTakesNoMoreCells) {
    UiStage stage;
    const Ptr<Node> widgets = Template::Find("../tests/ui/assets/Widgets")->Place(stage.Root());
    ScalableGridLayout& grid = *widgets->Find<ScalableGridLayout>();
    for (int i = 0; i < 3; ++i) grid.GetNewCell();
    stage.GetRuntime().SetScreenSize({840, 630});
    grid.GetNewCell();
    EXPECT_EQ(grid.GetNode().ChildCount(), 2u);
}

TEST(WidgetsTest, TemplateActionsSetColorsOpenLinksAndPlaySounds) {
    struct Sounds : GameplaySounds {
        void TryPlay(std::string_view clip, bool loop, float volume) override {
            calls += fmt::format("{} {} {}; ", clip, loop, volume);
        }
        void TryStop(std::string_view clip) override { calls += fmt::format("stop {}; ", clip); }
        std::string calls;
    };
    UiStage stage;
    Sounds sounds;
    ServiceLocator::Register(sounds);
    const Ptr<Node> widgets = Template::Find("../tests/ui/assets/Widgets")->Place(stage.Root());
    widgets->Find<ColorSetter>()->SetColor();
    EXPECT_EQ(widgets->FindNode("picture")->Get<Image>()->GetColor(), Color(1, 0, 0));
    stage.Tap("links");
    EXPECT_EQ(stage.device.openedLinks, std::vector<std::string>{"https://example.org/help"});

    stage.Tap("sounds");
    stage.Tap("sounds");
    widgets->Find<CenteralAudioClipPlayer>()->Play();
    widgets->Destroy();
    stage.Step();
    EXPECT_EQ(sounds.calls, "sounds/tick false 0.3; sounds/tick false 0.3; sounds/wind true 1; stop sounds/wind; ");
}

TEST(WidgetsTest, ParticlesRepeatAndFollowersTrackTheirTarget) {
    UiStage stage;
    const Ptr<Node> effects = Template::Find("../tests/ui/assets/Effects")->Place(stage.Root());
    ASSERT_TRUE(effects);
    const Particles& sparks = *effects->Find<Particles>();
    int bursts = 0;
    for (int frame = 0, before = 0; frame < 70; ++frame) {
        stage.Step();
        if (sparks.Count() > before) ++bursts;
        before = sparks.Count();
    }
    EXPECT_EQ(bursts, 3) << "particles burst at 0, 0.5 and 1 s";

    effects->FindNode("glass")->SetAngle(0);
    effects->FindNode("glass")->SetPosition({30, 40});
    stage.Step();
    EXPECT_EQ(effects->FindNode("follower")->WorldPosition(), effects->FindNode("glass")->WorldPosition());

    EXPECT_TRUE(effects->FindNode("hint")->IsActive());
    Input::Press(1, {5, 5});
    stage.Step();
    EXPECT_FALSE(effects->FindNode("hint")->IsActive());
}
