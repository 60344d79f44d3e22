#pragma once

#include "foundation/platform/Base.h"
#include "kit/Delegate.h"
#include "runtime/interface/Canvas.h"
#include "runtime/interface/ScrollView.h"

// Asks for fresh data when the player has pulled a list far enough beyond its end and lets go. Its indicator shows how
// far that is.
class RefreshRequestDetectorScrollView : public Base {
  public:
    void Setup(Delegate<> newOnRefreshRequested) { onRefreshRequested = std::move(newOnRefreshRequested); }

    void Describe(Fields& field) override;

  protected:
    RefreshRequestDetectorScrollView(float minPosition, float maxPosition)
        : scrollRectContentMinPosToStartRefreshRequest(minPosition),
          scrollRectContentMaxPosToStartRefreshRequest(maxPosition) {}
    void Update() override;
    virtual float GetNormalizedDragAmount() const = 0;  // from 0 to 1
    float NormalizedPosition() const;

  private:
    Ref<ScrollView> scrollRect;
    Ref<CanvasGroup> refreshIndicator;
    float scrollRectContentMinPosToStartRefreshRequest;  // of the content, from its anchors
    float scrollRectContentMaxPosToStartRefreshRequest;
    Delegate<> onRefreshRequested;
    bool wasDragged = false;
};

class RefreshRequestDetectorScrollView_FromTop : public RefreshRequestDetectorScrollView {
  public:
    RefreshRequestDetectorScrollView_FromTop() : RefreshRequestDetectorScrollView(-70, -20) {}

  private:
    float GetNormalizedDragAmount() const override { return 1 - NormalizedPosition(); }
};

// The first bound is above the second one here. So the indicator does not fade in, but appears at once when the first
// is reached.
class RefreshRequestDetectorScrollView_FromBottom : public RefreshRequestDetectorScrollView {
  public:
    RefreshRequestDetectorScrollView_FromBottom() : RefreshRequestDetectorScrollView(70, 20) {}

  private:
    float GetNormalizedDragAmount() const override { return NormalizedPosition(); }
};
