#include <gtest/gtest.h>

#include "foundation/base/SequentialSortedTaskChain.h"
#include "tests/support/TestServices.h"
#include "ui/JoySystem.h"

TEST(JoySystemTest, JoyRisesAfterAWinAndNeverFallsBelowZero) {
    TestServices services;
    MainMenuTaskChainService mainMenu;
    ServiceLocator::Register(mainMenu);
    JoySystem joy;
    joy.SetPlayerJoy(true);
    EXPECT_EQ(services.store.GetInt("joyValue"), 4);
    for (int i = 0; i < 5; ++i) joy.SetPlayerJoy(false);
    EXPECT_EQ(services.store.GetInt("joyValue"), 0);
}
