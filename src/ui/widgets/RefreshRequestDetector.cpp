/*
 * Watches a scroll view in each frame and calls onRefreshRequested when the player lets go of a
 * list that is pulled far enough. The subclasses turn the content's position into a drag amount,
 * which both fades the indicator and decides about the request.
 */
#include "ui/widgets/RefreshRequestDetector.h"

#include "foundation/base/FloatExtensions.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<RefreshRequestDetectorScrollView_FromTop, Base> namedFromTop(
    "Zoror3.Presentation.RefreshRequestDetectorScrollView_FromTop");
const Named<RefreshRequestDetectorScrollView_FromBottom, Base> namedFromBottom(
    "Zoror3.Presentation.RefreshRequestDetectorScrollView_FromBottom");

namespace {
constexpr float RefreshRequestNeededDragAmount = 0.9f;
}

float RefreshRequestDetectorScrollView::NormalizedPosition() const {
    return FloatExtensions::Normalize(scrollRect->Content()->AnchoredPosition().y,
                                      scrollRectContentMinPosToStartRefreshRequest,
                                      scrollRectContentMaxPosToStartRefreshRequest);
}

// Runs before the view lets its content spring back, which happens in LateUpdate.
void RefreshRequestDetectorScrollView::Update() {
    const float amount = GetNormalizedDragAmount();
    refreshIndicator->SetAlpha(amount);
    // A release is seen in one frame only: dragged in the last, not dragged in this one. So
    // wasDragged must be read here before the next line overwrites it.
    const bool isReleased = wasDragged && !scrollRect->IsDragged();
    wasDragged = scrollRect->IsDragged();
    if (isReleased && amount > RefreshRequestNeededDragAmount) onRefreshRequested();
}

void RefreshRequestDetectorScrollView::Describe(Fields& field) {
    Base::Describe(field);
    field("scrollRect", scrollRect);
    field("refreshIndicator", refreshIndicator);
    // The subclass constructors set both bounds first; the fields here let a template replace
    // them.
    field("scrollRectContentMinPosToStartRefreshRequest", scrollRectContentMinPosToStartRefreshRequest);
    field("scrollRectContentMaxPosToStartRefreshRequest", scrollRectContentMaxPosToStartRefreshRequest);
}
