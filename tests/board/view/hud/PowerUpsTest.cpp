#include <gtest/gtest.h>

#include "board/engine/PowerUpActivationSystem.h"
#include "board/view/hud/Events.h"
#include "board/view/hud/PowerUpActivationPresentationHandlerImp.h"
#include "board/view/hud/ViewOf.h"
#include "economy/ShopPopupCreator.h"
#include "tests/board/view/hud/HudStage.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace {

struct PowerUpStage : HudStage {
    explicit PowerUpStage(Show show = Show::Nothing) : HudStage(show, "...... .#.... ...... ...... ......") {
        ServiceLocator::Register(shops);
        player->profiler.SetLastUnlockedLevel(40);
    }
    struct Shops : ShopPopupCreator {
        std::vector<std::string> pages;
        void TrySetupMainShop(std::string_view page, Delegate<>) override { pages.emplace_back(page); }
    } shops;

    bool IsAiming() { return Scenes::FindNode("powerUpSelection")->IsActive(); }
    bool IsChosen(std::string_view button) { return Scenes::FindNode(button)->FindNode("chosen")->IsActive(); }
    Vector2 ScreenPlaceOf(IntVector2 square) {
        return Root().Get<Canvas>()->SeenBy().WorldToScreen(ViewOf(At(square)).WorldPosition());
    }
    void TapSquare(IntVector2 square) {
        Input::Press(0, ScreenPlaceOf(square));
        Step();
        Input::Release(0, ScreenPlaceOf(square));
        Step();
    }
    const PowerUpRequestData& Requests() {
        return *controller->FrameCenteredBlackBoard().GetComponent<PowerUpRequestData>();
    }
};

}  // namespace

TEST(PowerUpsTest, TheHammerIsAimedAndPaidWhenItStrikes) {
    PowerUpStage stage(PowerUpStage::Show::Pictures);
    stage.Play();
    stage.SavePicture("power-ups");
    stage.Tap("hammer");
    EXPECT_TRUE(stage.IsAiming() && stage.IsChosen("hammer"));
    stage.SavePicture("power-ups-aiming");
    EXPECT_EQ(stage.recorded.Count<PowerUpSelectedEvent>(), 1u);
    stage.TapSquare({2, 2});
    EXPECT_FALSE(stage.IsAiming() || stage.IsChosen("hammer"));
    EXPECT_EQ(stage.player->profiler.GetPowerupCount(0), 3) << "The rules have not taken it yet";
    stage.Frames(2);
    EXPECT_EQ(stage.player->profiler.GetPowerupCount(0), 2);
    EXPECT_EQ(HudStage::TextOf(*Scenes::FindNode("hammer")->FindNode("availableItemsText")), "2");
}
