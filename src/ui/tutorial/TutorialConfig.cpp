/*
 * Ties the names in a tutorial's file to the fields of its config, so a name changed here has to
 * change in the files too.
 */
#include "ui/tutorial/TutorialConfig.h"

#include "kit/ValueType.h"

void TutorialPointer::Describe(Fields& field) {
    field("position", position);
    field("dir", dir);
}

void TutorialConfig::Describe(Fields& field) {
    field("dialogueLocalizedString", dialogueLocalizedString);
    field("dialoguePosition", dialoguePosition);
    field("neighborhoodMessage", neighborhoodMessage);
    field("align", align);
    field("tutorialPointers", tutorialPointers);
    field("darkRects", darkRects);
    field("noAlphaRects", noAlphaRects);
    field("touchCancel", touchCancel);
    field("touchGoesOn", touchGoesOn);
    field("analyticId", analyticId);
    // Needs a target's name to have any effect. The two positions below count only when this is
    // set.
    field("hasDynamicPosition", hasDynamicPosition);
    field("targetObjectName", targetObjectName);
    field("expectingPosition", expectingPosition);
    field("baseAlignPosition", baseAlignPosition);
}
