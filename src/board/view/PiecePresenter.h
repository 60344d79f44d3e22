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

// How every piece of the board is seen: what differs from kind to kind is written in its template.
//
//     {"base": "Moldes/board/Tile", "TilePresenter": {"drawing": "board/box-{level}", "burst": "wood"}}
//
// {level}, {color} and the like stand for the state of the model, see PieceState.h. The drawing follows it by itself.
// A view is a component of the model object that it shows, so it is never destroyed before the board is.
class PiecePresenter : public Base, public Component {
  public:
    void Describe(Fields& field) override;

    // Draws the piece as its model is now.
    void Refresh();
    // Any clip of its rig.
    void Play(std::string_view clip, Delegate<> onCompleted = {});
    void GoOnIdling();  // after whatever it plays now
    void PlayHitSound();

    // For pieces that look somewhere and have no direction of their own.
    void Turn(Direction newDirection);

    bool PeeksOut() const { return peeksOut; }  // of what lies over it
    const std::string& Drawing() const { return drawing; }
    const Ref<Rig>& GetRig() const { return rig; }

  protected:
    void Show(BasicEntity& newPiece);
    void Forget();
    // What is seen on it beside its drawing, as its model is now.
    virtual std::vector<PieceDetail> Details() const;
    // It was hit and is still there, or is gone: its clip, its burst and its sound.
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
    bool keepsSize = false;     // of the template, in place of the drawing's own
    std::string idleAnimation;  // goes on for ever
    RangeFloat idleStartDelayRange;
    std::string hitAnimation = "hit";
    std::string popAnimation = "pop";
    std::string burst;
    std::string sound;
    Ref<Image> image;
    Ref<TextAdapter> numberText;  // shows {number}
    Ref<Rig> rig;
};
