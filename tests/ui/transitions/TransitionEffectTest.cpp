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
        told.clear();
        effect.StartTransitionEffect(
            {stage.Root(),
             [this] {
                 told += "covered ";
                 switchNow = true;
             }},
            {stage.Root(), [this] { told += Scenes::Find<BaseTransitionEffectController>() ? "open" : "gone"; }});
        for (int i = 0; i < 30 && !std::exchange(switchNow, false); ++i) stage.GetRuntime().Step(0.05f);
        EXPECT_EQ(told, "covered ");
        if (!picture.empty()) stage.SavePicture(picture);
        for (int i = 0; i < 30; ++i) stage.GetRuntime().Step(0.05f);
    }
    UiStage stage;
    std::vector<std::unique_ptr<AuthoredConfiguration>> configurers;
    std::string told;
    bool switchNow = false;
};

}  // namespace

TEST_F(TransitionEffectTest, CoverTellSwitchAndOpen) {
    Play(DarkInTransitionEffect(), "transition-dark");
    EXPECT_EQ(told, "covered open");
    Play(CloudTransitionEffect(), "transition-clouds");
    EXPECT_EQ(told, "covered open");
    EXPECT_FALSE(Scenes::Find<BaseTransitionEffectController>(Search::Everything));
    Play(EmptyTransitionEffect(), "");
    EXPECT_EQ(told, "covered ");
}
