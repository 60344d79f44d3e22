/*
 * Hands x and then y of both vector types to a Fields object.
 */
#include "board/model/Vectors.h"

#include "kit/ValueType.h"

void IntVector2::Describe(Fields& field) {
    field("x", x);
    field("y", y);
}

void FloatVector2::Describe(Fields& field) {
    field("x", x);
    field("y", y);
}
