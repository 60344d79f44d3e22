#include <gtest/gtest.h>

#include "foundation/base/AuthoredConfiguration.h"
#include "tests/ui/UiStage.h"
#include "ui/transitions/TransitionEffect.h"

namespace {

struct TransitionEffectTest : testing::Test {
    TransitionEffectTest() : stage(UiStage::Show::Pictures) {
        for (const char* effect : {"configurations/DarkInTransitionEffect", "configurations/CloudTransitionEffect"}) {
            configurers.push_back(Load<AuthoredConfiguration>(effect));
            configurers.back()->RegisterSelf(stage.configurations);
        }
    }
    void Play(TransitionEffect&& effect, const std::string& picture) {
        reported.clear();
        effect.StartTransitionEffect(
            {stage.Root(),
             [this] {
                 reported += "covered ";
                 switchNow = true;
             }},
            {stage.Root(), [this] { reported += Scenes::Find<BaseTransitionEffectController>() ? "open" : "gone"; }});
        for (int i = 0; i < 30 && !std::exchange(switchNow, false); ++i) {
            Input::PressKey(Key::Back);
            stage.GetRuntime().Step(0.05f);
            EXPECT_FALSE(Input::WentDown(Key::Back) && !switchNow) << "closing cover takes the back key";
        }
        EXPECT_EQ(reported, "covered ");
        if (!picture.empty()) stage.SavePicture(picture);
        for (int i = 0; i < 30; ++i) stage.GetRuntime().Step(0.05f);
    }
    UiStage stage;
    std::vector<std::unique_ptr<AuthoredConfiguration>> configurers;
    std::string reported;
    bool switchNow = false;
};

}  // namespace

TEST_F(TransitionEffectTest, CoversTheScreenBeforeItChanges) {
    Play(DarkInTransitionEffect(), "transition-dark");
    EXPECT_EQ(reported, "covered open");
    Play(CloudTransitionEffect(), "transition-clouds");
    EXPECT_EQ(reported, "covered open");
    const DarkInTransitionEffect neverStarted;
    EXPECT_FALSE(Scenes::Find<BaseTransitionEffectController>(Search::Everything));
    Play(EmptyTransitionEffect(), "");
    EXPECT_EQ(reported, "covered ");
}
