#include "foundation/base/Hears.h"
#include "foundation/base/SequentialSortedTaskChain.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/menu/MenuTask.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_TouchDisabler.h"
#include "ui/transitions/GameTransitionManager.h"

namespace {

struct MainMenuTest : PlayedGame, Living {
    void CountFront() { ++inFront; }
    Popup_MainMenu& Menu() { return *game->Screens().GetPopup<Popup_MainMenu>(); }

    int inFront = 0;
};

// Events begin and end on it, so it must never come while something is being closed or opened.
TEST_F(MainMenuTest, SaysWhenNothingLiesAboveIt) {
    Hears<MainMenuInFrontEvent> hears(*this, &MainMenuTest::CountFront);
    Popup_ConfirmBox::Tell("one");
    game->Run(0.1f);
    const Ptr<Popup_ConfirmBox> one = game->Screens().GetPopup<Popup_ConfirmBox>();
    one->Close();
    Popup_ConfirmBox::Tell("two");  // by whoever closed the first
    game->Run(0.1f);
    EXPECT_EQ(inFront, 0);
    Menu().Hide();
    game->Screens().ClosePopup(false);
    game->Run(0.1f);
    EXPECT_EQ(inFront, 0) << "a story plays";
    Menu().Show();
    EXPECT_EQ(inFront, 0) << "not within the call";
    game->Run(0.1f);
    EXPECT_EQ(inFront, 1);
}

TEST_F(MainMenuTest, FeaturesShowOneAfterAnotherUntilItCloses) {
    std::string shown;
    const auto tells = [this, &shown](const char* name) {
        const auto show = [this, &shown, name](MenuTurn turn) {
            shown += name;
            game->Screens().OpenPopup<Popup_TouchDisabler>()->OnCloseEvent.Add({Profile(), [turn] { turn.GoOn(); }});
        };
        return Delegate<MenuTurn>(*this, show);
    };
    const Question<bool> always(*this, [] { return true; });
    const MenuTask last(9, always, tells("d")), second(7, always, tells("b")), first(2, always, tells("a")),
        third(7, always, tells("c"));
    ServiceLocator::Find<GameTransitionManager>().GoToLastMap<EmptyTransitionEffect>();
    game->Run(0.5f);
    EXPECT_EQ(shown, "a");
    game->Screens().ClosePopup(false);
    EXPECT_EQ(shown, "ab");
    game->Screens().ClosePopup(false);
    EXPECT_EQ(shown, "abc");
    ServiceLocator::Find<GameTransitionManager>().GoToLevel(*ServiceLocator::Find<LevelManager>().GetLevelConfig(0), 0);
    game->Run(2);
    EXPECT_EQ(shown, "abc") << "what opens while all closes is never seen";
    EXPECT_TRUE(Level());
}

}  // namespace
