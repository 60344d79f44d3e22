/*
 * Opens a test screen and a test popup from the assets folder and saves a picture of both in each
 * language. Before the first picture the progress bar is partly filled, and two fingers hold the
 * joystick and the steering wheel, so the controls are seen in use. The loop then changes the
 * language, lets the layout settle for two steps and takes its pictures.
 */
#include <gtest/gtest.h>

#include "kit/ValueType.h"
#include "shell/framework/behaviours/UIProgressBar.h"
#include "shell/framework/controls/InputManager.h"
#include "tests/support/runtime/Shapes.h"
#include "tests/support/shell/ScreenStage.h"

namespace {

class Gallery : public GameState {};
class Dialog : public GameState {};

}  // namespace

// Shows one of each visible part, in both directions of writing, and saves pictures in build/pictures/.
TEST(FrameworkGalleryTest, SavesPicturesInEveryLanguage) {
    ScreenStage stage(ScreenStage::Show::Pictures);
    AddShapes(stage.GetRuntime().Sprites());
    Types::All().Add<Gallery, GameState>("Test.Gallery");
    Types::All().Add<Dialog, GameState>("Test.Dialog");

    const std::string folder = "../tests/shell/framework/assets/";
    ASSERT_TRUE(stage.manager->GoToStateByResourcesPath<Gallery>(folder + "Gallery"));
    stage.manager->CurrentState()->GetNode().Find<UIProgressBar>()->Set(2, 3);
    stage.Step();
    Input::Press(0, {630, 145});
    Input::Press(1, {850, 205});
    stage.Step();
    Input::Move(0, {670, 205});
    Input::Move(1, {890, 185});
    stage.Step(2);
    EXPECT_GT(InputManager::JoystickLeft.verticalValue, 0.8f);
    EXPECT_NEAR(InputManager::Steering.totalAngle, 45, 1);

    for (const std::string& code : stage.localization.AllLanguageCodes()) {
        stage.localization.SetCurrentLanguageCode(code);
        stage.Step(2);
        stage.SavePicture("framework-" + code);
        ASSERT_TRUE(stage.manager->OpenPopup<Dialog>(*Template::Find(folder + "Dialog")));
        // The popup gets half a second before its picture, and is closed at the end of the round
        // so that the next language's first picture shows the bare screen.
        stage.Run(0.5f);
        stage.SavePicture("framework-popup-" + code);
        stage.manager->ClosePopup(true);
    }
}
