/*
 * Describes a Size as one field, with width and height together.
 */
#include "board/model/Size.h"

#include "kit/ValueType.h"

void Size::Describe(Fields& field) { field("internalSize", internalSize); }
