#pragma once

#include <string>
#include <vector>

#include "kit/Describe.h"
#include "runtime/Math.h"

// One hand that points at something.
struct TutorialPointer {
    enum class Dir { None = 0, Left = 1, Right = 2, Up = 3, Down = 4 };

    Vector2 position;
    Dir dir = Dir::Down;

    void Describe(Fields& field);
};

// What one tutorial shows. Each has its own file: assets/tutorials/5.json is tutorial 5. Positions count from the
// middle of the screen, or of its left or right edge. Rectangles are given by their middle and their size.
struct TutorialConfig {
    enum class Align { Center = 0, Left = 1, Right = 2 };

    std::string dialogueLocalizedString;  // a term
    Vector2 dialoguePosition;
    std::string neighborhoodMessage;  // shown as it is, in a box of its own
    Align align = Align::Center;
    std::vector<TutorialPointer> tutorialPointers;
    std::vector<Rect> darkRects;     // darken, and keep touches away
    std::vector<Rect> noAlphaRects;  // only keep touches away
    bool touchCancel = false;        // a touch anywhere closes it
    bool touchGoesOn = false;        // and then also reaches what lies there, unless a panel covers it
    int analyticId = -1;             // the step's number for analytics, if it has one

    // The object that the tutorial is about. On narrow screens the layout shrinks with it. With `hasDynamicPosition`
    // the layout also follows the object if that is not where it is expected.
    std::string targetObjectName;
    bool hasDynamicPosition = false;
    Vector3 expectingPosition;
    Vector3 baseAlignPosition;  // of the layout, while the object is where it is expected

    void Describe(Fields& field);
};
