/*
 * Adds to the common event data the text of the intro popup, which is held per language.
 */
#pragma once

#include "foundation/base/LanguageBasedValue.h"
#include "liveops/core/BrisquelEventMetaData.h"

namespace Neighborhood {

struct NeighborhoodEventMetaData : BrisquelEventMetaData {
    struct Presentation {
        LanguageBasedString introPopupDescriptionText;

        void Describe(Fields& field);
    };
    void Describe(Fields& field) override;

    Presentation presentationConfig;
};

}  // namespace Neighborhood
