#include "foundation/base/Range.h"

#include "kit/ValueType.h"

void RangeFloat::Describe(Fields& field) {
    field("min", min);
    field("max", max);
}
