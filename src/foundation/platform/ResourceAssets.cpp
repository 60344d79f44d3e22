/*
 * Describes a resource reference by its single field, the path.
 */
#include "foundation/platform/ResourceAssets.h"

#include "kit/ValueType.h"

void ResourceReference::Describe(Fields& field) { field("resourcePath", resourcePath); }
