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

// Shows a few of endlessly many items, evenly spaced along a line. The offset counts items: at 2.5, each item is
// halfway between two places. Items grow at one end and shrink at the other. They exist only while they are in view.
class FancyScroller : public Base {
  public:
    // `newInstanceBuilder` may return nothing for an index. At least two places are visible. The first items pop in,
    // one after the other.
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
    FancyState GetStateAt(float place) const;  // place 0 is hidden, before the first visible one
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
    Ref<Node> startPoint;  // this and the next: the first and the last visible place
    Ref<Node> endPoint;
    Curve startScaleOverTime{{{0, 0, 1, 1}, {1, 1, 1, 1}}};
    float startScaleDelay = 0.5f;  // seconds between the items
    float speed = 1;               // items a second, at most
    float smooth = 10;             // the higher, the later it slows down before its target
};

}  // namespace EndlessTreasure
