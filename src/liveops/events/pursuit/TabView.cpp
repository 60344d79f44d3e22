/*
 * Gives the lobby's tabs their shared setup, drawing on demand and a tutorial shown once.
 */
#include "liveops/events/pursuit/TabView.h"

#include "kit/ValueType.h"

namespace MissionPursuit {

void TabView::Setup(MissionPursuitController& newPursuit, ClaimOverlayView& newOverlay) {
    pursuit = newPursuit;
    overlay = newOverlay;
    // Overrides connect to signals of `pursuit`, so it has to be set by now.
    OnSetup();
    MarkChanged();
}

void TabView::Update() {
    // The mark is cleared first, so a change during Render() leads to another one.
    if (std::exchange(isChanged, false)) Render();
}

void TabView::ShowTutorial() {
    if (tutorials) return;
    tutorials = std::make_unique<ExternalTutorialManager>(tutorial);
    const PersistentBool isShown = pursuit->lobby.stored.TutorialShown(tutorialName);
    if (isShown.Get()) return;
    // Stored before the start, so a tutorial that is broken off does not come back.
    isShown.Set(true);
    tutorials->TryStartTutorials();
}

void TabView::Describe(Fields& field) {
    Base::Describe(field);
    field("icon", icon);
    field("tutorialName", tutorialName);
    field("tutorial", tutorial);
}

}  // namespace MissionPursuit
