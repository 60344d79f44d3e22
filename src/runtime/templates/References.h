#pragma once

#include <functional>
#include <string_view>

#include "kit/ValueType.h"
#include "runtime/scene/Script.h"

// How templates find what they refer to by name.

// The nearest node of that name below `own`, else seen from each node above it up to `root`, which is called "$".
Ptr<Node> FindNear(Node& own, Node& root, std::string_view name);

// Refers to the node's first script of the reference's type, or to the node itself.
bool Offer(const ReferenceType& type, void* reference, Node& node);

// Fills a field that no template has set: with what stands on or below the nearest node of the field's name, else with
// a script on the node itself; a list with the children of the node of its name. False when there is nothing.
bool BindByName(const ValueType& type, void* field, std::string_view name, Node& own);
