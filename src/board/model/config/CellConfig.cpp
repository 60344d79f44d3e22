/*
 * Takes an id from text and clears the item, so that a reference never keeps an item found for an
 * earlier id.
 */
#include "board/model/config/CellConfig.h"

bool ItemReference::FromText(std::string_view text, ItemReference& reference) {
    reference.id = text;
    reference.item = nullptr;
    return true;
}
