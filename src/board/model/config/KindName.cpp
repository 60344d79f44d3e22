/*
 * Looks up registered kinds by the part of the name before the first comma, with one function for
 * callers that handle an unknown name and one for callers that cannot go on.
 */
#include "board/model/config/KindName.h"

#include <stdexcept>

#include "kit/Type.h"

// "A.B, C" is looked up as "A.B". Without a comma, find gives npos and substr keeps the whole
// name.
Ptr<const Type> FindKind(std::string_view name) { return Types::All().Find(name.substr(0, name.find(','))); }

const Type& KindOf(std::string_view name) {
    if (const Ptr<const Type> kind = FindKind(name)) return *kind;
    throw std::invalid_argument("No kind of piece is called \"" + std::string(name) + '"');
}
