#pragma once

#include <array>
#include <string>
#include <vector>

#include "board/model/Direction.h"
#include "foundation/base/ComponentSystem.h"
#include "foundation/base/Range.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Image.h"
#include "runtime/motion/Rig.h"
#include "ui/TextAdapter.h"

struct PieceDetail;

// The view of any piece of the board. What differs from kind to kind is written in its template:
//
//     {"base": "Moldes/board/Tile", "TilePresenter": {"drawing": "board/box-{level}", "burst": "wood"}}
//
// {level}, {color} and the like stand for the state of the model, see PieceState.h. The drawing changes with the model.
// A view is a component of the model object that it shows, so it is never destroyed before the board is.
class PiecePresenter : public Base, public Component {
  public:
    void Describe(Fields& field) override;

    // Draws the piece as its model is now.
    void Refresh();
    // Plays a clip of its rig. Without a rig it completes at once.
    void Play(std::string_view clip, Delegate<> onCompleted = {});
    void GoOnIdling();  // after the clip that it plays now
    void PlayHitSound();

    // Sets where the piece looks, for kinds whose model has no direction.
    void Turn(Direction newDirection);

    bool PeeksOut() const { return peeksOut; }  // it is drawn over the tile that lies on it
    const std::string& Drawing() const { return drawing; }
    const Ref<Rig>& GetRig() const { return rig; }

  protected:
    void Show(BasicEntity& newPiece);
    void Forget();
    // The pictures on top of its drawing, as its model is now.
    virtual std::vector<PieceDetail> Details() const;
    // Plays the clip, the burst and the sound of a hit. `isGone` means that the piece did not survive it.
    void PlayHit(bool isGone, Delegate<> onCompleted);
    void ShowHitEffects();  // only the burst and the sound

  private:
    void ShowDetails();

    Ptr<BasicEntity> piece;
    std::array<Connection, 2> changes;
    std::vector<Ref<Node>> details;

    std::string drawing;
    std::string direction;  // for {direction}
    bool peeksOut = false;
    bool keepsSize = false;     // uses the size in the template, not that of the drawing
    std::string idleAnimation;  // repeats for ever
    RangeFloat idleStartDelayRange;
    std::string hitAnimation = "hit";
    std::string popAnimation = "pop";
    std::string burst;
    std::string sound;
    Ref<Image> image;
    Ref<TextAdapter> numberText;  // shows {number}
    Ref<Rig> rig;
};
