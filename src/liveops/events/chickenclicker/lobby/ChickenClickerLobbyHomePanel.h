#pragma once

#include "foundation/base/Hears.h"
#include "liveops/events/chickenclicker/Events.h"
#include "liveops/events/chickenclicker/lobby/ChickenClickerLobbyPanel.h"
#include "runtime/interface/Image.h"
#include "runtime/interface/Pointer.h"
#include "runtime/motion/Particles.h"
#include "runtime/motion/Rig.h"
#include "ui/TextAdapter.h"
#include "ui/players/SoundPlayers.h"

namespace ChickenClicker {

// Hears of each finger as it goes down, not only once it is lifted.
class ChickenClickerTapButton : public Base, public PressHandler {
  public:
    void Setup(Delegate<Vector3> newOnTap) { onTap = std::move(newOnTap); }  // with the place in the world

    void OnPress(const PointerEvent& event) override { onTap(event.WorldPosition()); }
    void OnRelease(const PointerEvent&) override {}

  private:
    Delegate<Vector3> onTap;
};

// The hen, who lays an egg with each tap for as long as she has energy.
class ChickenClickerLobbyHomePanel : public ChickenClickerLobbyPanel {
  public:
    void Setup(ChickenClickerEventController& newFarm) override;
    void UpdateData() override;

    void OnRefillClick();
    void OnTapInfoClick();

    void Describe(Fields& field) override;

  private:
    void OnTap(Vector3 place);
    void Complain();
    void ShowRefill();
    void OnRefilled();
    static void Rest(Rig& chicken);

    Ptr<ChickenClickerEventController> farm;
    Ref<ChickenClickerTapButton> tapButton;
    std::vector<Ref<Rig>> chickens;  // one for each level
    Ref<Particles> feathers;
    int feathersEmitPerTap = 3;
    Ref<LocalText> tapText;
    Ref<TextAdapter> profitText;
    Ref<TextAdapter> eggsPerTapText;
    Ref<TextAdapter> energyText;
    Ref<Image> energyFilling;
    Ref<Node> refill;
    Ref<TextAdapter> refillPriceText;
    Ref<TextAdapter> refillTimeText;
    Ref<Node> bubble;
    Ref<TextAdapter> bubbleText;
    Ref<RandomAudioPlayer> tapSounds;
    Ref<RandomAudioPlayer> noEnergySounds;
    Ref<RandomAudioPlayer> refillSounds;
    bool hasComplained = false;  // aloud, since she last had energy
    Hears<ChickenClickerRefillEvent> refilled{*this, &ChickenClickerLobbyHomePanel::OnRefilled};
};

}  // namespace ChickenClicker
