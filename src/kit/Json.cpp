/*
 * Converts values to JSON trees and back, steered by a ValueType that tells what kind of value
 * lies behind a void pointer. WriteTree walks the value and recurses into its parts; for a class
 * it passes an ObjectWriter to Describe, which collects the fields. Reading mirrors this: one
 * Reader recurses through the tree, and an ObjectReader passed to Describe finds the data for a
 * field and hands it back to that Reader. Problems gather in the Reader while the rest of the
 * value is still read, and ReadJson adds line numbers to them at the end.
 */
#include "kit/Json.h"

#include <charconv>
#include <cmath>
#include <cstdint>
#include <nlohmann/json.hpp>
#include <optional>
#include <utility>

#include "kit/JsonMembers.h"
#include "kit/Text.h"
#include "kit/ValueType.h"

namespace {

using Kind = ValueType::Kind;

constexpr std::string_view TypeKey = "$type";

// The double that is written with the same digits as the float: 0.1f as 0.1, not as 0.10000000149011612.
double ShortestDouble(float value) {
    char digits[32];
    const char* end = std::to_chars(digits, std::end(digits), value).ptr;
    double result = value;
    // Infinity and NaN skip the round trip through text and are returned as they came.
    if (std::isfinite(value)) std::from_chars(digits, end, result);
    return result;
}

class ObjectWriter final : public Fields {
  public:
    void Add(std::string_view name, const void* value, const ValueType& type) {
        // The reference to the new member stays valid during the call, because nested objects
        // collect into writers of their own and do not grow this vector.
        WriteTree(value, type, members.emplace_back(name, nullptr).second);
    }

    JsonMembers members;

  private:
    void Visit(std::string_view name, void* value, const ValueType& type, const FieldOptions&) override {
        // References get no key in the object; ObjectReader passes over them in the same way.
        if (type.GetKind() != Kind::Reference) Add(name, value, type);
    }
};

// The path to a value. It is only put together as text when there is a problem to report.
struct Place {
    // Points to the Place of the enclosing value, which lives on the stack of a caller, so a Place
    // must not be kept beyond the read it was made for. Null marks the root.
    const Place* parent = nullptr;
    std::string_view name = {};
    std::size_t index = 0;

    std::string Path() const {
        if (!parent) return {};
        // For cells[3].itemsArr[0] the recursion starts with the empty path of the root, so
        // "cells" gets no dot in front; then "[3]", ".itemsArr" and "[0]" are appended.
        std::string path = parent->Path();
        if (name.empty()) return path + '[' + std::to_string(index) + ']';
        if (!path.empty()) path += '.';
        return path.append(name);
    }
};

class Reader {
  public:
    explicit Reader(JsonSource source) : source(source) {}

    // False if the tree does not have the form of the value, which then stays as it was.
    bool Read(const Json& tree, void* value, const ValueType& type, const Place& place);

    // Shared by the whole recursion, in the order in which the problems were found.
    std::vector<JsonProblem> problems;

  private:
    bool ReadWhole(const Json& tree, void* value, const WholeType& type, const Place& place);
    bool ReadReal(const Json& tree, void* value, const RealType& type, const Place& place);
    bool ReadChoice(const Json& tree, void* value, const ChoiceType& type, const Place& place);
    bool ReadList(const Json& tree, void* list, const ListType& type, const Place& place);
    bool ReadMap(const Json& tree, void* map, const MapType& type, const Place& place);
    bool ReadOptional(const Json& tree, void* optional, const OptionalType& type, const Place& place);
    bool ReadOwned(const Json& tree, void* owner, const OwnedType& type, const Place& place);

    // Both return false, as a reader does that reports a problem.
    bool Report(const Place& place, std::string message) {
        problems.push_back({place.Path(), std::move(message)});
        return false;
    }
    bool ReportExpected(std::string_view wanted, const Json& tree, const Place& place) {
        constexpr std::size_t shown = 60;
        // The library prints an infinite number as null, so without this case the message would
        // claim that null was found.
        const bool isTooLarge = tree.is_number_float() && std::isinf(tree.get<double>());
        std::string found = isTooLarge ? "a number that is too large" : JsonText(tree);
        // The cut counts bytes and may split a character, so the broken end is repaired before the
        // ellipsis is added.
        if (found.size() > shown) found = RepairUtf8(std::string_view(found).substr(0, shown)) + "…";
        return Report(place, "expected " + std::string(wanted) + ", found " + found);
    }

    const JsonSource source;
};

// Reads a described class from an object by its fields' names, or from a list by their order.
class ObjectReader final : public Fields {
  public:
    ObjectReader(Reader& reader, const Json& tree, const Place& place) : reader(reader), tree(tree), place(place) {}

  private:
    void Visit(std::string_view name, void* value, const ValueType& type, const FieldOptions& options) override {
        // Returns before `next` moves, so a reference takes up no position in a list either.
        if (type.GetKind() == Kind::Reference) return;
        if (tree.is_array()) {
            // A list that is shorter than the class leaves the remaining fields as they were, and
            // surplus elements are ignored.
            if (next < tree.size()) reader.Read(tree[next], value, type, {&place, {}, next});
            ++next;
            return;
        }
        const Json* found = Find(name);
        // Former names are tried in their order, and only if the current name has no key. `name`
        // follows along, so that a problem is reported under the key that the document really
        // uses.
        for (std::string_view former : options.formerly) {
            if (found) break;
            name = former;
            found = Find(name);
        }
        // The result can be dropped: a failure is already in the reader's problems, and the other
        // fields are still to be read.
        if (found) reader.Read(*found, value, type, {&place, name});
    }

    // Keys mostly come in the order in which the fields are described, so each search starts where the last one ended.
    const Json* Find(std::string_view name) {
        const auto& members = tree.get_ref<const Json::object_t&>();
        // Goes round the members once at most. With three members and `next` at 1, a key that is
        // missing is compared with members 1, 2 and 0, and `next` is back at 1 for the following
        // field.
        for (std::size_t tried = 0; tried < members.size(); ++tried) {
            if (next >= members.size()) next = 0;
            const auto& [key, value] = *(members.begin() + next++);
            if (key == name) return &value;
        }
        return nullptr;
    }

    Reader& reader;
    const Json& tree;
    const Place& place;
    // For a list the index of the next field's element, for an object the member at which the next
    // search starts.
    std::size_t next = 0;
};

// Turns a number into a text if a text is wanted, and a text of digits into a number if one is wanted. Else null.
Json ConvertNumberOrText(const Json& tree, Kind wanted) {
    // The number 12 becomes the text "12" by way of the normal JSON output.
    if (tree.is_number()) return wanted == Kind::Text ? Json(JsonText(tree)) : Json();
    if (!tree.is_string() || (wanted != Kind::Whole && wanted != Kind::Real && wanted != Kind::Choice)) return {};
    Json number;
    // The whole text must be one JSON number: "12" gives 12, while "12 px" or "true" gives null
    // and so stays a text for the caller.
    return ParseJson(tree.get_ref<const std::string&>(), number) && number.is_number() ? number : Json();
}

bool Reader::Read(const Json& tree, void* value, const ValueType& type, const Place& place) {
    // Optional and owned values must be handled before the null test below, since null empties
    // them instead of keeping what they hold. References are not restored from JSON and count as
    // read.
    switch (type.GetKind()) {
        case Kind::Optional:
            return ReadOptional(tree, value, static_cast<const OptionalType&>(type), place);
        case Kind::Owned:
            return ReadOwned(tree, value, static_cast<const OwnedType&>(type), place);
        case Kind::Reference:
            return true;
        default:
            break;
    }
    if (tree.is_null()) return true;  // a value that cannot be empty keeps its default
    // The recursion ends after one step, because the converted tree already has the wanted form
    // and is not converted again. A choice given as "2" is read as the number 2, while one given
    // by its name does not parse as a number and goes on as text.
    if (source == JsonSource::Foreign)
        if (const Json converted = ConvertNumberOrText(tree, type.GetKind()); !converted.is_null())
            return Read(converted, value, type, place);
    switch (type.GetKind()) {
        case Kind::Bool:
            if (!tree.is_boolean()) return ReportExpected("true or false", tree, place);
            *static_cast<bool*>(value) = tree.get<bool>();
            return true;
        case Kind::Text:
            if (!tree.is_string()) return ReportExpected("a text", tree, place);
            *static_cast<std::string*>(value) = tree.get_ref<const std::string&>();
            return true;
        case Kind::Spelled:
            if (!tree.is_string()) return ReportExpected("a text", tree, place);
            return static_cast<const SpelledType&>(type).FromText(value, tree.get_ref<const std::string&>()) ||
                   ReportExpected("a text of the right form", tree, place);
        case Kind::Object:
            if (!tree.is_object() && !tree.is_array()) return ReportExpected("an object", tree, place);
            {
                ObjectReader fields(*this, tree, place);
                static_cast<const ObjectType&>(type).Describe(value, fields);
            }
            // True even if single fields had problems: the object as such was there, and an
            // optional or a list should keep it.
            return true;
        case Kind::Whole:
            return ReadWhole(tree, value, static_cast<const WholeType&>(type), place);
        case Kind::Real:
            return ReadReal(tree, value, static_cast<const RealType&>(type), place);
        case Kind::Choice:
            return ReadChoice(tree, value, static_cast<const ChoiceType&>(type), place);
        case Kind::List:
            return ReadList(tree, value, static_cast<const ListType&>(type), place);
        // Only maps are left, as the first switch has returned for the kinds not listed here. A
        // new kind without a case of its own would be cast to MapType.
        default:
            return ReadMap(tree, value, static_cast<const MapType&>(type), place);
    }
}

// A number like 3.0 is read as an integer. One that does not fit into 64 bits is not.
std::optional<std::int64_t> WholeNumber(const Json& tree) {
    // Must come before the test for integers, which the library also answers with true for
    // unsigned numbers. 9223372036854775808 is one more than a signed 64-bit integer can hold and
    // gives no result.
    if (tree.is_number_unsigned()) {
        const auto number = tree.get<std::uint64_t>();
        return std::in_range<std::int64_t>(number) ? std::optional(static_cast<std::int64_t>(number)) : std::nullopt;
    }
    if (tree.is_number_integer()) return tree.get<std::int64_t>();
    if (!tree.is_number_float()) return {};
    const auto number = tree.get<double>();
    // The limit is 2 to the power of 63, from which on the cast below would be undefined. Infinity
    // is stopped by it too, and NaN by the first comparison, as it differs from itself. 1e3 passes
    // and gives 1000.
    if (number != std::trunc(number) || std::abs(number) >= 0x1p63) return {};
    return static_cast<std::int64_t>(number);
}

bool Reader::ReadWhole(const Json& tree, void* value, const WholeType& type, const Place& place) {
    const std::optional<std::int64_t> number = WholeNumber(tree);
    if (number && type.Set(value, *number)) return true;
    // If there is a number, it was Set that refused it, so the message speaks of the range; 2.5
    // never gets that far and is reported as not whole.
    return ReportExpected(number ? "a number in range" : "a whole number", tree, place);
}

bool Reader::ReadReal(const Json& tree, void* value, const RealType& type, const Place& place) {
    if (!tree.is_number()) return ReportExpected("a number", tree, place);
    return type.Set(value, tree.get<double>()) || ReportExpected("a number in range", tree, place);
}

bool Reader::ReadChoice(const Json& tree, void* value, const ChoiceType& type, const Place& place) {
    // Numbers are tried before names. A tree that is neither gives no number here and no match
    // below, and so ends in the message that lists the names.
    const std::optional<std::int64_t> number = WholeNumber(tree);
    if (number && type.Set(value, *number)) return true;
    if (tree.is_string() && type.SetName(value, tree.get_ref<const std::string&>())) return true;
    std::string names;
    for (std::string_view name : type.Names()) names.append(names.empty() ? "one of " : ", ").append(name);
    return ReportExpected(names, tree, place);
}

bool Reader::ReadList(const Json& tree, void* list, const ListType& type, const Place& place) {
    if (!tree.is_array()) return ReportExpected("a list", tree, place);
    // Emptying the list first drops the old elements, so that a field missing in the new data does
    // not keep a value from an earlier one.
    type.Resize(list, 0);
    type.Resize(list, tree.size());
    std::size_t size = 0;
    for (std::size_t i = 0; i < tree.size(); ++i) {
        // `size` is the next free slot and `i` the position in the document. If the second of
        // three owned objects fails, the third is read into slot 1 and the list ends with 2
        // elements, but problems in the third are still reported at [2].
        const bool read = Read(tree[i], type.At(list, size), type.Element(), {&place, {}, i});
        // An object that could not be made is left out, or the list would hold an empty pointer.
        if (read || type.Element().GetKind() != Kind::Owned) ++size;
    }
    type.Resize(list, size);
    return true;
}

bool Reader::ReadMap(const Json& tree, void* map, const MapType& type, const Place& place) {
    if (!tree.is_object()) return ReportExpected("an object", tree, place);
    type.Clear(map);
    for (const auto& [key, element] : tree.get_ref<const Json::object_t&>()) {
        const bool read = Read(element, type.Insert(map, key), type.Element(), {&place, key});
        // The entry had to exist before its element could be read into it, so a failed owned
        // object is taken out again. Elements of other kinds stay with their defaults.
        if (!read && type.Element().GetKind() == Kind::Owned) type.Remove(map, key);
    }
    return true;
}

bool Reader::ReadOptional(const Json& tree, void* optional, const OptionalType& type, const Place& place) {
    if (tree.is_null()) {
        type.Reset(optional);
        return true;
    }
    void* held = type.Get(optional);
    // A value that is already there is read into directly, so fields that the document leaves out
    // keep their content.
    if (held) return Read(tree, held, type.Element(), place);
    if (Read(tree, type.Emplace(optional), type.Element(), place)) return true;
    // The value was only made to have something to read into. If reading fails, the optional goes
    // back to being empty.
    type.Reset(optional);
    return false;
}

bool Reader::ReadOwned(const Json& tree, void* owner, const OwnedType& type, const Place& place) {
    if (tree.is_null()) {
        type.Reset(owner);
        return true;
    }
    // The form of the tree and of its type name is checked before Make, so data of the wrong form
    // leaves the present object in place.
    if (!tree.is_object() && !tree.is_array()) return ReportExpected("an object", tree, place);
    std::string_view name;
    if (tree.is_object()) {
        const auto given = tree.find(TypeKey);
        if (given != tree.end() && !given->is_string()) return ReportExpected("a type's name", *given, place);
        // The view points into the tree, which outlives this call. A list has no room for a type
        // name, so for it the name stays empty.
        if (given != tree.end()) name = given->get_ref<const std::string&>();
    }
    // An empty name is passed on as well, since Make may be able to do without one; "$type is
    // missing" is only reported if it refuses.
    if (!type.Make(owner, name))
        return Report(place, name.empty() ? "$type is missing"
                                          : "type " + std::string(name) + " is unknown or does not fit here");
    ObjectReader fields(*this, tree, place);
    // Describes the new object, not the former one, so Make has to come first. The "$type" member
    // itself matches no field and is passed over by the search.
    type.Describe(owner, fields);
    return true;
}

}  // namespace

void WriteTree(const void* value, const ValueType& type, Json& tree) {
    // Describe serves reading and writing alike, so it needs a value that is not const. Writing changes nothing in it.
    void* described = const_cast<void*>(value);
    switch (type.GetKind()) {
        case Kind::Bool:
            tree = *static_cast<const bool*>(value);
            break;
        case Kind::Text:
            tree = *static_cast<const std::string*>(value);
            break;
        case Kind::Whole:
            tree = static_cast<const WholeType&>(type).Get(value);
            break;
        case Kind::Choice:
            tree = static_cast<const ChoiceType&>(type).Get(value);
            break;
        case Kind::Spelled:
            tree = static_cast<const SpelledType&>(type).ToText(value);
            break;
        case Kind::Reference:
            // Reached for references inside lists, maps and optionals; those that are fields never
            // get here, as ObjectWriter leaves them out.
            tree = nullptr;
            break;
        case Kind::Real: {
            const auto& real = static_cast<const RealType&>(type);
            const double number = real.Get(value);
            // A single-precision 0.1 is thus written as 0.1. Narrowing to float loses nothing
            // here, as the number came from one.
            tree = real.IsSingle() ? ShortestDouble(static_cast<float>(number)) : number;
            break;
        }
        case Kind::Object: {
            ObjectWriter object;
            static_cast<const ObjectType&>(type).Describe(described, object);
            tree = ObjectOf(object.members);
            break;
        }
        case Kind::List: {
            const auto& list = static_cast<const ListType&>(type);
            tree = Json::array();
            // The new element starts as null and is filled in place, so no finished subtree has to
            // be copied into the list.
            for (std::size_t i = 0; i < list.Size(value); ++i)
                WriteTree(list.At(described, i), list.Element(), tree.emplace_back());
            break;
        }
        case Kind::Map: {
            const auto& map = static_cast<const MapType&>(type);
            ObjectWriter object;
            map.ForEach(described, [&](auto key, void* element) { object.Add(key, element, map.Element()); });
            tree = ObjectOf(object.members);
            break;
        }
        case Kind::Optional: {
            const auto& optional = static_cast<const OptionalType&>(type);
            if (const void* held = optional.Get(described))
                WriteTree(held, optional.Element(), tree);
            else
                tree = nullptr;
            break;
        }
        case Kind::Owned: {
            const auto& owned = static_cast<const OwnedType&>(type);
            // Null stands for an empty owner, and ReadOwned turns it back into one.
            tree = nullptr;
            if (owned.IsEmpty(value)) break;
            const Type& held = owned.TypeOfHeld(value);
            ObjectWriter object;
            // Goes in before the fields, so it is the first key of the object. A type that is not
            // registered is written without a name.
            if (held.IsRegistered()) object.members.emplace_back(TypeKey, held.FullName());
            owned.Describe(described, object);
            tree = ObjectOf(object.members);
            break;
        }
    }
}

JsonResult ReadTree(const Json& tree, void* value, const ValueType& type, JsonSource source) {
    Reader reader(source);
    reader.Read(tree, value, type, {});
    // The tree has been parsed already, so only the problems decide whether the result counts as a
    // success.
    return {std::move(reader.problems), true};
}

std::string WriteJson(const void* value, const ValueType& type, JsonLayout layout) {
    Json tree;
    WriteTree(value, type, tree);
    return JsonText(tree, layout);
}

JsonResult ReadJson(std::string_view text, void* value, const ValueType& type) {
    Json tree;
    JsonResult result = ParseJson(text, tree);
    // On a syntax error the value has not been touched yet.
    if (!result.parsed) return result;
    result = ReadTree(tree, value, type);
    // Trees carry no positions, so the line is searched for in the text by the problem's path.
    // This costs a new pass for each problem but nothing when there is none.
    for (JsonProblem& problem : result.problems) problem.line = JsonLineOf(text, problem.field);
    return result;
}
