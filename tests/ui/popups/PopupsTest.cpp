#include <gtest/gtest.h>

#include "foundation/base/SequentialSortedTaskChain.h"
#include "foundation/platform/FetchableAssets.h"
#include "runtime/interface/Canvas.h"
#include "runtime/sound/SoundSource.h"
#include "tests/ui/UiStage.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_Credits.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/popups/Popup_Generic.h"
#include "ui/popups/Popup_TouchDisabler.h"
#include "ui/popups/Popup_WaitBox.h"

namespace {

struct PopupsTest : testing::Test {
    void PressBack() {
        Input::PressKey(Key::Back);
        stage.Step();
        Input::ReleaseKey(Key::Back);
        stage.Step();
    }
    UiStage stage;
    GameManager& manager = *stage.manager;
    std::string reported;
};

}  // namespace

TEST_F(PopupsTest, ConfirmBoxClosesBeforeItsCallbackUnlessKeptOpen) {
    const struct {
        bool closeOnConfirm;
        const char* tapped;
        const char* reported;
        bool staysOpen;
    } cases[] = {{true, "confirmButton", "yes, closed", false},
                 {false, "confirmButton", "yes, open", true},
                 {false, "cancelButton", "no, closed", false}};
    for (const auto& [closeOnConfirm, tapped, expected, staysOpen] : cases) {
        manager.OpenPopup<Popup_ConfirmBox>()->Setup({"Sure?", "Yes", "No"}, closeOnConfirm,
                                                     {manager, [this](bool sure) {
                                                          reported = sure ? "yes, " : "no, ";
                                                          reported += manager.CurrentPopup() ? "open" : "closed";
                                                      }});
        stage.Run(0.5f);
        PressBack();
        EXPECT_TRUE(manager.CurrentPopup()) << "back key does not close the confirm box";
        stage.Tap(tapped);
        EXPECT_EQ(reported, expected);
        EXPECT_EQ(bool(manager.CurrentPopup()), staysOpen);
        manager.ClosePopup(true);
        stage.Step();
    }
}

TEST_F(PopupsTest, WhoTapsOnClosesMessagesButAnswersNoQuestion) {
    for (const std::string second : {"", "No"}) {
        const auto ask = [&, this] { manager.OpenPopup<Popup_ConfirmBox>()->Setup({"Sure?", "Yes", second}, true); };
        manager.OpenPopup<Popup_ConfirmBox>()->Setup({"Sure?", "Yes", second}, true, {manager, [&](bool) { ask(); }});
        stage.Run(0.5f);
        stage.Tap("confirmButton");
        stage.Run(0.4f);
        stage.Drag(Input::Position(), {}, 1);
        EXPECT_EQ(bool(manager.CurrentPopup()), !second.empty());
        stage.Run(0.7f);
        stage.Drag(Input::Position(), {}, 1);
        EXPECT_FALSE(manager.CurrentPopup());
    }
}

TEST_F(PopupsTest, GenericPopupClosesOnClickOnlyIfBackIsAvailable) {
    for (const bool isBackAvailable : {false, true}) {
        manager.OpenPopup<Popup_Generic>()->Setup("Hello", "OK", {manager, [this] { reported += "clicked "; }},
                                                  isBackAvailable);
        stage.Run(0.5f);
        stage.Tap("button");
        EXPECT_EQ(bool(manager.CurrentPopup()), !isBackAvailable);
        manager.ClosePopup(true);
        stage.Step();
    }
    EXPECT_EQ(reported, "clicked clicked ");
}

TEST_F(PopupsTest, TouchDisablerBlocksTapsAndTheBackKey) {
    manager.OpenPopup<Popup_ConfirmBox>()->Setup({"Sure?", "Yes", "No"}, true,
                                                 {manager, [this](bool) { reported = "yes"; }});
    stage.Run(0.5f);
    const Ptr<Popup_TouchDisabler> disabler = manager.OpenPopup<Popup_TouchDisabler>();
    PressBack();
    stage.Tap("confirmButton");
    EXPECT_EQ(reported, "");
    disabler->Close();
    stage.Tap("confirmButton");
    EXPECT_EQ(reported, "yes");
}

TEST_F(PopupsTest, WaitingTwiceOpensOneWaitBox) {
    WaitingScreenController waiting;
    waiting.CloseWaiting();
    waiting.BegingWaiting();
    waiting.BegingWaiting();
    PressBack();
    EXPECT_EQ(manager.GetAllPopup<Popup_WaitBox>().size(), 1u);
    waiting.CloseWaiting();
    EXPECT_FALSE(manager.CurrentPopup());
}

TEST_F(PopupsTest, WaitBoxClosesWhenItsControllerIsDestroyed) {
    std::optional<WaitingScreenController> waiting(std::in_place);
    waiting->BegingWaiting();
    waiting.reset();
    stage.scheduler.AdvanceTime(0.1f);
    EXPECT_FALSE(manager.CurrentPopup());
}

TEST_F(PopupsTest, WaitBoxAppearsAfterAShortDelay) {
    WaitingScreenController waiting;
    waiting.BegingWaiting();
    const CanvasGroup& look = *manager.CurrentPopup()->GetNode().FindNode("panel")->Get<CanvasGroup>();
    stage.Run(0.25f);
    EXPECT_EQ(look.Alpha(), 0);
    stage.Run(0.25f);
    EXPECT_EQ(look.Alpha(), 1);
}

TEST_F(PopupsTest, DownloadedPopupReplacesItsWaitBox) {
    MainMenuTaskChainService mainMenu;
    ServiceLocator::Register(mainMenu);
    ShippedAssets assets;
    BrisquelFetchableService fetchables(assets);
    ServiceLocator::Register(fetchables);
    for (const char* path : {"Moldes/UI/Popup_Generic", "Moldes/UI/Popup_Missing"}) {
        manager.OpenPopup<Popup_FetchableWrapper>()->Setup<Popup_Generic>(
            path, {manager, [this](Popup_Generic& popup) { reported += popup.GetNode().Name() + "; "; }},
            {manager, [this] { reported += "failed; "; }});
        PressBack();
        EXPECT_TRUE(manager.GetPopup<Popup_FetchableWrapper>());
        stage.scheduler.AdvanceTime(0.1f);
        EXPECT_FALSE(manager.GetPopup<Popup_FetchableWrapper>());
    }
    EXPECT_EQ(reported, "Popup_Generic; failed; ");
}

TEST_F(PopupsTest, CompletionIsCalledWhenADownloadsWaitBoxIsClosed) {
    struct EndlessDownload : ShippedAssets {
        void Fetch(std::string_view, Delegate<bool> onDone) override { waiting = std::move(onDone); }
        Delegate<bool> waiting;
    };
    MainMenuTaskChainService mainMenu;
    ServiceLocator::Register(mainMenu);
    EndlessDownload assets;
    BrisquelFetchableService fetchables(assets);
    ServiceLocator::Register(fetchables);
    OpenPopupAsync<Popup_Generic>(
        "Moldes/UI/Popup_Generic",
        {manager, [done = Completion({manager, [this] { reported += "told"; }})](Popup_Generic&) { done(); }});
    manager.ClosePopup(true);
    stage.Step();
    stage.scheduler.AdvanceTime(0.1f);
    EXPECT_EQ(reported, "told");
}

TEST_F(PopupsTest, DownloadedPopupIsReadAgainEachTime) {
    MainMenuTaskChainService mainMenu;
    ServiceLocator::Register(mainMenu);
    ShippedAssets assets;
    BrisquelFetchableService fetchables(assets);
    ServiceLocator::Register(fetchables);
    std::filesystem::create_directories("build/test-popups");
    for (const std::string part : {"first", "second"}) {
        std::ofstream("build/test-popups/Downloaded.json")
            << R"({"base": "Moldes/UI/Popup_Generic", "children": [{"name": ")" << part << R"("}]})";
        OpenPopupAsync<Popup_Generic>("../build/test-popups/Downloaded", {manager, [](Popup_Generic&) {}});
        stage.scheduler.AdvanceTime(0.1f);
        ASSERT_TRUE(manager.CurrentPopup());
        EXPECT_TRUE(manager.CurrentPopup()->GetNode().FindNode(part))
            << "popup shows the newest version of its template";
        manager.ClosePopup(true);
        stage.Run(0.1f);
    }
}

TEST_F(PopupsTest, ClosedPopupsLeaveNoNodesBehind) {
    const auto count = [](const auto& self, const Node& node) -> int {
        int nodes = 1;
        for (const Node& child : node.Children()) nodes += self(self, child);
        return nodes;
    };
    stage.Step();
    const int before = count(count, Scenes::Root());
    std::vector<Ref<Popup_ConfirmBox>> popups;
    for (int i = 0; i < 100; ++i) {
        popups.emplace_back(*manager.OpenPopup<Popup_ConfirmBox>());
        popups.back()->Setup({"Sure?", "Yes", "No"}, true);
        stage.Step();
        if (i % 3 == 2) popups[std::size_t(i) - 1]->Close();  // some are closed while others are above them
    }
    for (const Ref<Popup_ConfirmBox>& popup : popups)
        if (popup) popup->OnButtonClick(false);
    stage.Run(0.2f);  // until the dark background has faded
    EXPECT_EQ(count(count, Scenes::Root()), before);
}

TEST_F(PopupsTest, ButtonsAndTheBackKeyPlayAClickSound) {
    const SoundSource& click = *Template::Find("../tests/ui/assets/Clicks")->Place(stage.Root())->Find<SoundSource>();
    Popup_ConfirmBox::Tell("Hello");
    stage.Run(1);
    EXPECT_FALSE(click.IsPlaying());
    stage.Tap("confirmButton");
    EXPECT_TRUE(click.IsPlaying());

    stage.Run(1);
    EXPECT_FALSE(click.IsPlaying());
    manager.OpenPopup<Popup_Credits>();
    PressBack();
    EXPECT_TRUE(click.IsPlaying());
}
