/*
 * Offers as tileType the full names of all concrete kinds of DestructionBasedGoalObject, and gives
 * an empty list for any other field.
 */
#include "editor/modes/TableClothEditingController.h"

#include "board/model/components/Goals.h"
#include "kit/Type.h"

std::vector<std::string> TableClothEditingController::OptionsOf(std::string_view field) const {
    std::vector<std::string> kinds;
    if (field == "tileType")
        for (const Type* kind : Types::All().Of(TypeOf<DestructionBasedGoalObject>()))
            if (!kind->IsAbstract()) kinds.push_back(kind->FullName());
    return kinds;
}
