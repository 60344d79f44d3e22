/*
 * Describes the event's fields by name, those of the base first, with the presentation as a nested
 * group of its own.
 */
#include "liveops/events/neighborhood/NeighborhoodEventMetaData.h"

#include "kit/ValueType.h"

namespace Neighborhood {

void NeighborhoodEventMetaData::Describe(Fields& field) {
    BrisquelEventMetaData::Describe(field);
    field("presentationConfig", presentationConfig);
}

void NeighborhoodEventMetaData::Presentation::Describe(Fields& field) {
    field("introPopupDescriptionText", introPopupDescriptionText);
}

}  // namespace Neighborhood
