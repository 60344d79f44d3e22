#pragma once

#include <map>
#include <vector>

#include "foundation/platform/Base.h"
#include "kit/Question.h"
#include "runtime/motion/Curve.h"

namespace EndlessTreasure {

struct FancyState {
    Vector3 Position;  // in the world
    float Scale = 0;
};

// Shows a few of endlessly many items on even places along a line. The offset counts items: at 2.5 each of them is
// halfway between two places. They grow in at one end and shrink away at the other, and exist only while a place shows
// them.
//
//     scroller->Setup(3, bought, {*this, &Popup_EndlessTreasure::AddPackage});
//     scroller->SlideTo(bought);
class FancyScroller : public Base {
  public:
    // An index may have no item. At least two places are visible. Whatever is there pops in, one after the other.
    void Setup(int visibleItemCount, float offset, Question<Ref<Node>, int> newInstanceBuilder);
    void SetScaleMultiplier(float value) { scaleMultiplier = value; }
    void SlideTo(float newTarget) { target = newTarget; }

    void Describe(Fields& field) override;

  protected:
    void LateUpdate() override;

  private:
    void Slide();
    void PlaceItems();
    void PlaceSpacers();
    FancyState GetStateAt(float place) const;  // 0 is hidden before the first one
    FancyState GetStateAtIndex(int place) const;
    float GetStartScaleAt(float index) const;

    Question<Ref<Node>, int> instanceBuilder;
    std::map<int, Ref<Node>> contents;  // by their indices
    std::vector<Ref<Node>> spacers;     // between the visible places
    int itemCount = 0;                  // the hidden places at both ends included
    float offset = 0;
    float target = 0;
    float scaleMultiplier = 1;
    float passedTime = 0;  // since the item of index 0 would have popped in

    Ref<Node> spacerMolde;
    Ref<Node> startPoint;  // where the first visible place is, and the last
    Ref<Node> endPoint;
    Curve startScaleOverTime{{{0, 0, 1, 1}, {1, 1, 1, 1}}};
    float startScaleDelay = 0.5f;  // seconds between the items
    float speed = 1;               // items a second, at most
    float smooth = 10;
};

}  // namespace EndlessTreasure
