#pragma once

#include "kit/Signal.h"
#include "liveops/dice/DiceRollerBaker.h"
#include "runtime/interface/Graphic.h"
#include "runtime/interface/Pointer.h"

struct Sprite;

namespace MissionPursuit {

// Dice in a tray, seen from above and a little from the front. The node is as wide as the inside of the tray.
class DiceRollerView : public Graphic, public ClickHandler {
  public:
    void Show(std::vector<DicePose> resting, float newTrayWidth);  // also ends a throw that is being played
    void Play(DiceRollerBakedData newThrow);
    bool IsPlaying() const { return !thrown.frames.empty(); }

    Signal<std::size_t> DiceClicked;  // with the die's place, and only when all dice lie still

    void OnClick(const PointerEvent& event) override;
    void Describe(Fields& field) override;

  protected:
    void Update() override;
    void Draw(DrawingList& list, const Matrix& world, const Paint& paint) override;

  private:
    struct Projection;
    Projection Project(const DicePose& pose) const;
    void DrawShadow(DrawingList& list, const Matrix& world, const Paint& paint, const DicePose& pose) const;
    void DrawDice(DrawingList& list, const Matrix& world, const Paint& paint, const DicePose& pose) const;
    std::vector<DicePose> FromFarToNear() const;

    std::string side = "events/mission-pursuit-die-side-";  // followed by the side's value
    float trayWidth = 7;                                    // in edges of a die
    std::vector<DicePose> dices;
    DiceRollerBakedData thrown;  // has no frames if no throw is being played
    float restsAfter = 0;
    float time = 0;  // since the throw
};

}  // namespace MissionPursuit
