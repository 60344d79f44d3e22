#pragma once

#include <functional>
#include <string_view>

#include "kit/ValueType.h"
#include "runtime/scene/Script.h"

// How templates find what they refer to by name.

// The nearest node with that name, from `own` downwards, then from each node above it up to `root`, which is "$".
Ptr<Node> FindNear(Node& own, Node& root, std::string_view name);

// Sets the reference to the node's first script of its type, or to the node itself. False if neither fits.
bool Offer(const ReferenceType& type, void* reference, Node& node);

// Fills a reference that no template has set. It gets a script on the nearest node below `own` that has the field's
// name, or that node itself, or else a script on `own`. A list gets the children of the node that has its name. False
// if nothing was found.
bool BindByName(const ValueType& type, void* field, std::string_view name, Node& own);
