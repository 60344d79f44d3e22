/*
 * Converts levels to JSON text and back. To write, ReadableJson turns values into a tree,
 * ChangedFields drops what equals a new object, and the text functions lay out the rest, with the
 * cells as a grid. To read, FromJson fills the level, and then each item id in the cells is
 * resolved through the catalogue. Because defaults are not written, a reader has to start from the
 * same defaults, and changing one affects levels that leave the field out.
 */
#include "board/model/config/LevelFile.h"

#include <algorithm>
#include <fmt/format.h>
#include <nlohmann/json.hpp>
#include <vector>

#include "board/model/config/BoardConfig.h"
#include "board/model/config/ItemCatalogue.h"
#include "kit/ValueType.h"

namespace {

constexpr std::size_t LineLength = 110;

// Declared early because ReadableFields and this function call each other for nested objects.
Json ReadableJson(void* value, const ValueType& type);

class ReadableFields final : public Fields {
  public:
    // Starts as an object, so that a type without fields gives {} and not null.
    Json tree = Json::object();

  private:
    void Visit(std::string_view name, void* value, const ValueType& type, const FieldOptions&) override {
        tree[std::string(name)] = ReadableJson(value, type);
    }
};

// Writes values as the kit does, but uses the names of enumerated values.
Json ReadableJson(void* value, const ValueType& type) {
    Json tree;
    if (type.GetKind() == ValueType::Kind::Choice) {
        // A choice is written as its name, so this case must not fall through to the kit's way of
        // writing below.
        tree = static_cast<const ChoiceType&>(type).GetName(value);
    } else if (type.GetKind() == ValueType::Kind::Object) {
        ReadableFields fields;
        static_cast<const ObjectType&>(type).Describe(value, fields);
        tree = std::move(fields.tree);
    } else if (type.GetKind() == ValueType::Kind::List) {
        const auto& list = static_cast<const ListType&>(type);
        // Set before the loop so that an empty list becomes [] and not null.
        tree = Json::array();
        for (std::size_t i = 0; i < list.Size(value); ++i)
            tree.push_back(ReadableJson(list.At(value, i), list.Element()));
    } else {
        WriteTree(value, type, tree);
    }
    return tree;
}

template <class T>
Json ReadableJson(const T& value) {
    return ReadableJson(const_cast<T*>(&value), ValueTypeOf<T>());  // describing changes nothing here
}

// What differs from a new object of the same kind.
Json ChangedFields(const Json& tree, const Json& defaults) {
    // Lists and plain values are kept whole; only objects are compared field by field. With
    // defaults {a: 1, b: {c: 2, d: 0}}, the tree {a: 1, b: {c: 2, d: 3}} becomes {b: {d: 3}}.
    if (!tree.is_object() || !defaults.is_object()) return tree;
    Json changed = Json::object();
    for (const auto& [key, value] : tree.items())
        if (const auto old = defaults.find(key); old == defaults.end() || *old != value)
            changed[key] = old == defaults.end() ? value : ChangedFields(value, *old);
    return changed;
}

std::string OnOneLine(const Json& tree) {
    // Plain values and empty lists or objects have no members to join.
    if (!tree.is_structured() || tree.empty()) return JsonText(tree);
    std::string members;
    for (const auto& [key, value] : tree.items()) {
        if (!members.empty()) members += ", ";
        // For a list, items() gives the index as the key, which must not be written.
        if (tree.is_object()) members += JsonText(key) + ": ";
        members += OnOneLine(value);
    }
    return tree.is_object() ? '{' + members + '}' : '[' + members + ']';
}

// On one line if it fits, otherwise with one line for each member.
std::string OnLines(const Json& tree, std::size_t indent) {
    std::string line = OnOneLine(tree);
    // At an indent of 4, a text of up to 106 characters stays on one line. The key in front and
    // the comma behind are not counted.
    if (!tree.is_structured() || indent + line.size() <= LineLength) return line;
    const std::string start = '\n' + std::string(indent + 4, ' ');
    std::string members;
    for (const auto& [key, value] : tree.items()) {
        if (!members.empty()) members += ',';
        members += start;
        if (tree.is_object()) members += JsonText(key) + ": ";
        // Each member decides anew whether it fits, so long lists can contain short objects on
        // single lines.
        members += OnLines(value, indent + 4);
    }
    members += '\n' + std::string(indent, ' ');
    return tree.is_object() ? '{' + members + '}' : '[' + members + ']';
}

std::string CellText(const CellConfig& cell) {
    // Built once and reused, since it is the same for each cell.
    const static Json defaults = ReadableJson(CellConfig());
    const Json changed = ChangedFields(ReadableJson(cell), defaults);
    Json floorFirst = Json::object();
    // Inserted before the others to put the floor in front of the tiles, which relies on Json
    // keeping the order of insertion. The update below sets it again to the same value and adds
    // the rest.
    if (changed.contains("cItemsArr")) floorFirst["cItemsArr"] = changed["cItemsArr"];
    floorFirst.update(changed);
    return OnOneLine(floorFirst);
}

// Writes one line for each row, with the cells of a column below each other.
std::string CellsText(const BoardConfig& level) {
    std::vector<std::string> cells;
    for (const CellConfig& cell : level.cells) cells.push_back(CellText(cell));
    // At least 1, because it is used as a divisor below.
    const std::size_t width = std::max(level.boardWidth, 1);
    std::vector<std::size_t> longest(width);
    // With a width of 2 and cells of 5, 9, 8 and 3 characters, the columns are 8 and 9 wide.
    for (std::size_t i = 0; i < cells.size(); ++i) longest[i % width] = std::max(longest[i % width], cells[i].size());

    std::string text = "[";
    for (std::size_t i = 0; i < cells.size(); ++i) {
        const bool isLast = i + 1 == cells.size();
        text += (i % width == 0 ? "\n        " : " ") + cells[i] + (isLast ? "" : ",");
        // Pads after the comma: in the example above, the first cell gets 3 spaces. The last cell
        // of a row gets none, so lines do not end in blanks.
        if (!isLast && (i + 1) % width != 0) text.append(longest[i % width] - cells[i].size(), ' ');
    }
    return text + "\n    ]";
}

}  // namespace

std::string WriteLevel(const BoardConfig& level) {
    Json tree = ChangedFields(ReadableJson(level), ReadableJson(BoardConfig()));
    // Puts the key in even if the cells equal the default and were dropped. The array itself is
    // not written, as CellsText takes the cells from the level. It also ensures that there is a
    // last comma to remove.
    tree["cells"] = Json::array();
    std::string text = "{";
    for (const auto& [key, value] : tree.items())
        text += fmt::format("\n    \"{}\": {},", key, key == "cells" ? CellsText(level) : OnLines(value, 4));
    text.pop_back();  // the last comma
    return text + "\n}\n";
}

JsonResult ReadLevel(std::string_view text, const ItemCatalogue& items, BoardConfig& level) {
    JsonResult result = FromJson(text, level);
    for (std::size_t i = 0; i < level.cells.size(); ++i)
        for (auto [array, name] :
             {std::pair(&level.cells[i].itemsArr, "itemsArr"), std::pair(&level.cells[i].cItemsArr, "cItemsArr")})
            for (std::size_t j = 0; j < array->size(); ++j) {
                ItemReference& item = (*array)[j];
                // The catalogue owns the item, so it has to outlive the level.
                item.Resolve(items.Find(item.Id()));
                // An unknown id stays in the reference with a null item. It adds a problem,
                // located for example at "cells[3].itemsArr[0]", but leaves result.parsed as it
                // was, so the caller can still use the level.
                if (item.Get()) continue;
                const std::string field = fmt::format("cells[{}].{}[{}]", i, name, j);
                result.problems.push_back(
                    {field, fmt::format("there is no item \"{}\"", item.Id()), JsonLineOf(text, field)});
            }
    return result;
}
