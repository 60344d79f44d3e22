#include "runtime/templates/TemplateReader.h"

#include <algorithm>
#include <array>
#include <fmt/format.h>
#include <nlohmann/json.hpp>
#include <unordered_map>

#include "kit/Json.h"
#include "kit/TypeName.h"
#include "runtime/scene/Runtime.h"
#include "runtime/storage/AssetFile.h"
#include "runtime/templates/References.h"

namespace {

constexpr std::array NodeKeys = {"name",   "tag",       "layer",     "active",   "pos",   "size",
                                 "anchor", "anchorMin", "anchorMax", "stretch",  "pivot", "rotation",
                                 "angle",  "scale",     "base",      "children", "$"};

// Finds a script's type by its short name, or by its full name, which is needed if two types have the same short name.
const Type* FindScriptType(std::string_view name) {
    if (name.find('.') != name.npos) return Types::All().Find(name);
    static std::unordered_multimap<std::string_view, const Type*> scripts;
    if (!scripts.contains(name)) {  // nothing was searched yet, or the type was named since then
        scripts.clear();
        for (const Type* type : Types::All().Of(TypeOf<Script>())) scripts.emplace(type->ShortName(), type);
    }
    const auto [first, end] = scripts.equal_range(name);
    if (first == end) return nullptr;
    if (const auto second = std::next(first); second != end)
        throw std::invalid_argument(fmt::format("{} and {} have the same short name: write the full name",
                                                first->second->FullName(), second->second->FullName()));
    return first->second;
}

bool IsReferenceList(const ValueType& type) {
    return type.GetKind() == ValueType::Kind::List &&
           static_cast<const ListType&>(type).Element().GetKind() == ValueType::Kind::Reference;
}

}  // namespace

TemplateReader::Place TemplateReader::Place::At(std::string_view name) const {
    return {source, root, field.empty() ? std::string(name) : fmt::format("{}.{}", field, name), scriptEnd};
}
TemplateReader::Place TemplateReader::Place::At(std::string_view list, std::size_t index) const {
    return At(fmt::format("{}[{}]", list, index));
}

void TemplateReader::Report(const Place& place, std::string_view message) {
    const std::filesystem::path file = AssetFile(Runtime::Get().Assets(), place.source->path + ".json");
    problems.push_back(
        fmt::format("{}:{}: {}: {}", file.string(), JsonLineOf(place.source->text, place.field), place.field, message));
}

template <class T>
bool TemplateReader::Read(const Json& tree, std::string_view key, T& value, const Place& place) {
    const auto found = tree.find(key);
    if (found == tree.end()) return false;
    for (const JsonProblem& problem : FromTree(*found, value).problems) Report(place.At(key), problem.message);
    return true;
}

std::unique_ptr<Node> TemplateReader::Make(const Template& source) {
    auto node = std::make_unique<Node>(source.ShortName());
    ReadRoot(*node, source);
    if (!problems.empty()) return node;  // half a tree would only give further errors
    Bind(*node);
    return node;
}

void TemplateReader::ReadRoot(Node& node, const Template& source) {
    reading.push_back(&source);
    ReadNode(node, *source.tree, {&source, &node, ""});
    reading.pop_back();
}

void TemplateReader::ReadNode(Node& node, const Json& tree, const Place& place) {
    if (!tree.is_object()) return Report(place, "a node must be an object");
    // The root's script is made first, so that the template in "base" sets fields of the same script.
    Script* rootScript = nullptr;
    if (tree.contains("$")) {
        if (!place.field.empty())
            Report(place.At("$"), "only a template's root has a root script");
        else if (!(rootScript = FindRootScript(node, *place.source)))
            rootScript = GetScript(node, place.source->ShortName(), place.At("$"));
    }

    std::string base;
    if (Read(tree, "base", base, place)) {
        const Ptr<const Template> start = Template::Find(base);
        if (!start)
            Report(place.At("base"), "there is no such template");
        else if (std::find(reading.begin(), reading.end(), start.Get()) != reading.end())
            Report(place.At("base"), "a template cannot start from itself");
        else
            ReadRoot(node, *start);
    }

    std::string text;
    if (Read(tree, "name", text, place)) node.SetName(text);
    if (Read(tree, "tag", text, place)) node.SetTag(text);
    int layer = node.Layer();
    if (Read(tree, "layer", layer, place)) node.SetLayer(std::clamp(layer, 0, 31));
    bool active = true;
    if (Read(tree, "active", active, place)) node.SetActive(active);
    ReadPlace(node, tree, place);

    if (rootScript) ReadScript(*rootScript, tree["$"], place.At("$"));
    for (const auto& [key, value] : tree.items()) {
        if (std::find(NodeKeys.begin(), NodeKeys.end(), key) != NodeKeys.end()) continue;
        if (key.empty() || key[0] < 'A' || key[0] > 'Z')
            Report(place.At(key), "a node has no such field");
        else if (Script* script = GetScript(node, key, place.At(key)))
            ReadScript(*script, value, place.At(key));
    }
    if (const auto children = tree.find("children"); children != tree.end()) ReadChildren(node, *children, place);
}

void TemplateReader::ReadPlace(Node& node, const Json& tree, const Place& place) {
    const auto isGiven = [&tree](const char* key) { return tree.contains(key); };
    const bool fillsParent = node.AnchorMin() == Vector2(0, 0) && node.AnchorMax() == Vector2(1, 1);
    if (fillsParent && isGiven("size") &&  // the stretching came from "base"; a size ends it
        std::ranges::none_of(std::array{"anchor", "anchorMin", "anchorMax", "stretch"}, isGiven)) {
        node.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
        node.SetAnchoredPosition({});
    }
    Vector2 min = node.AnchorMin(), max = node.AnchorMax(), pivot = node.Pivot();
    if (Read(tree, "anchor", min, place)) max = min;
    Read(tree, "anchorMin", min, place);
    Read(tree, "anchorMax", max, place);
    node.SetAnchors(min, max);
    if (Read(tree, "pivot", pivot, place)) node.SetPivot(pivot);

    if (const auto stretch = tree.find("stretch"); stretch != tree.end()) {
        if (stretch->is_array()) {
            std::array<float, 4> margins{};
            std::vector<float> given;
            Read(tree, "stretch", given, place);
            std::copy_n(given.begin(), std::min(given.size(), margins.size()), margins.begin());
            const auto [left, bottom, right, top] = margins;
            node.SetAnchors({0, 0}, {1, 1});
            node.SetSizeDelta({-left - right, -bottom - top});
            node.SetAnchoredPosition({left - (left + right) * pivot.x, bottom - (bottom + top) * pivot.y});
        } else if (bool fill = false; Read(tree, "stretch", fill, place) && fill) {
            node.Stretch();
        }
    }
    Vector2 size = node.SizeDelta();
    if (Read(tree, "size", size, place)) node.SetSizeDelta(size);

    Vector3 value = node.AnchoredPosition();
    if (Read(tree, "pos", value, place)) node.SetAnchoredPosition(value);
    value = node.Rotation();
    Read(tree, "rotation", value, place);
    Read(tree, "angle", value.z, place);
    node.SetRotation(value);
    if (const auto scale = tree.find("scale"); scale != tree.end()) {
        value = node.Scale();
        float all = 1;
        if (!scale->is_number())
            Read(tree, "scale", value, place);
        else if (Read(tree, "scale", all, place))
            value = {all, all, all};
        node.SetScale(value);
    }
}

// If the template in "base" has a child of the same name, that child is changed. Other children are added.
void TemplateReader::ReadChildren(Node& node, const Json& children, const Place& place) {
    if (!children.is_array()) return Report(place.At("children"), "children must be a list");
    const std::size_t known = node.ChildCount();
    for (std::size_t i = 0; i < children.size(); ++i) {
        const std::string name = children[i].is_object() ? children[i].value("name", "") : "";
        Node* child = nullptr;
        for (std::size_t k = 0; k < known && !name.empty() && !child; ++k)
            if (node.ChildAt(k).Name() == name) child = &node.ChildAt(k);
        if (!child) child = &node.AddChild("Node");
        ReadNode(*child, children[i], place.At("children", i));
    }
}

Script* TemplateReader::FindRootScript(Node& node, const Template& source) {
    const Type* type = FindScriptType(source.ShortName());
    for (const auto& script : node.Scripts())
        if (type && TypeOf(*script).IsA(*type)) return script.get();
    return nullptr;
}

Script* TemplateReader::GetScript(Node& node, std::string_view typeName, const Place& place) {
    const Type* type = nullptr;
    try {
        type = FindScriptType(typeName);
        if (!type) Report(place, fmt::format("no script is called {}", typeName));
    } catch (const std::invalid_argument& ambiguous) {
        Report(place, ambiguous.what());
    }
    if (!type) return nullptr;
    for (const auto& script : node.Scripts())
        if (type->IsClassOf(*script)) return script.get();
    std::unique_ptr<Script> made = type->Make<Script>();
    if (!made) {
        Report(place, fmt::format("{} is only a base class of other scripts", typeName));
        return nullptr;
    }
    Script* script = made.get();
    node.AddScript(std::move(made));
    return script;
}

// Reads the fields of a script that are written in a template, and reports names that the script does not have.
class TemplateReader::ScriptFields : public Fields {
  public:
    ScriptFields(TemplateReader& reader, Script& script, const Json& tree, const Place& place)
        : reader(reader), script(script), tree(tree), place(place) {}

    void ReportUnknown() {
        for (const auto& [key, value] : tree.items())
            if (std::find(seen.begin(), seen.end(), key) == seen.end())
                reader.Report(place.At(key), "there is no such field");
    }

  protected:
    void Visit(std::string_view name, void* value, const ValueType& type, const FieldOptions& options) override {
        Read(name, value, type);
        for (const std::string_view former : options.formerly) Read(former, value, type);
    }

  private:
    void Read(std::string_view name, void* value, const ValueType& type) {
        const auto found = tree.find(name);
        if (found == tree.end()) return;
        seen.push_back(name);
        reader.ReadValue(script, *found, value, type, place.At(name));
    }

    TemplateReader& reader;
    Script& script;
    const Json& tree;
    const Place& place;
    std::vector<std::string_view> seen;
};

void TemplateReader::ReadScript(Script& script, const Json& tree, const Place& place) {
    if (!tree.is_object()) return Report(place, "a script's fields must be an object");
    scripts.emplace_back(&script, place);
    const Place start{place.source, place.root, place.field, place.field.size()};
    ScriptFields fields(*this, script, tree, start);
    script.Describe(fields);
    fields.ReportUnknown();
}

void TemplateReader::ReadValue(Script& script, const Json& tree, void* value, const ValueType& type,
                               const Place& place) {
    if (type.GetKind() == ValueType::Kind::Reference) {
        if (!tree.is_string()) return Report(place, "a reference must be the name of a node");
        references.push_back(
            {&script, &static_cast<const ReferenceType&>(type), value, tree.get<std::string>(), place});
    } else if (type.GetKind() == ValueType::Kind::Object && tree.is_object()) {
        ScriptFields fields(*this, script, tree, place);
        static_cast<const ObjectType&>(type).Describe(value, fields);
        fields.ReportUnknown();
    } else if (type.GetKind() == ValueType::Kind::List && tree.is_array()) {
        ReadList(script, tree, value, static_cast<const ListType&>(type), place);
    } else {
        for (const JsonProblem& problem : ReadTree(tree, value, type).problems) Report(place, problem.message);
        if (&type == &ValueTypeOf<Reaction>()) reactions.push_back({&script, static_cast<Reaction*>(value), place});
    }
}

// A list replaces the one from the template in "base". So the references and reactions in the old list are no longer
// bound.
void TemplateReader::ReadList(Script& script, const Json& tree, void* value, const ListType& type, const Place& place) {
    const std::string items = fmt::format("{}[", place.InScript());
    const auto wasInIt = [&](const auto& written) {
        return written.script == &script && written.place.InScript().starts_with(items);
    };
    std::erase_if(references, wasInIt);
    std::erase_if(reactions, wasInIt);
    type.Resize(value, 0);
    type.Resize(value, tree.size());
    for (std::size_t i = 0; i < tree.size(); ++i)
        ReadValue(script, tree[i], type.At(value, i), type.Element(),
                  {place.source, place.root, fmt::format("{}[{}]", place.field, i), place.scriptEnd});
}

// Binds the references that no template has written.
class TemplateReader::Binder : public Fields {
  public:
    Binder(Node& node, std::vector<std::string>& missing) : node(node), missing(missing) {}

  protected:
    void Visit(std::string_view name, void* value, const ValueType& type, const FieldOptions& options) override {
        const bool isReference = type.GetKind() == ValueType::Kind::Reference;
        if (isReference ? !static_cast<const ReferenceType&>(type).IsAbsent(value)
                        : !IsReferenceList(type) || static_cast<const ListType&>(type).Size(value) > 0)
            return;
        if (BindByName(type, value, name, node) || options.optional) return;
        const ValueType& target = isReference ? type : static_cast<const ListType&>(type).Element();
        missing.push_back(fmt::format("{} is not set, and no {} was found for it", name,
                                      TypeName(static_cast<const ReferenceType&>(target).Target())));
    }

  private:
    Node& node;
    std::vector<std::string>& missing;
};

void TemplateReader::Bind(Node& root) {
    for (const WrittenReference& written : references) {
        const Ptr<Node> node = FindNear(written.script->GetNode(), *written.place.root, written.name);
        if (!node || !Offer(*written.type, written.value, *node))
            Report(written.place,
                   fmt::format("no {} was found on a node called {}", TypeName(written.type->Target()), written.name));
    }
    for (const WrittenReaction& written : reactions)
        if (const std::string wrong = written.value->Bind(written.script->GetNode(), *written.place.root);
            !wrong.empty())
            Report(written.place, wrong);
    BindLeftOut(root);
}

void TemplateReader::BindLeftOut(Node& node) {
    for (const auto& script : node.Scripts()) {
        std::vector<std::string> missing;
        Binder binder(node, missing);
        script->Describe(binder);
        for (const std::string& what : missing)
            Report(WhereWritten(*script), fmt::format("{}.{}", TypeOf(*script).ShortName(), what));
    }
    for (Node& child : node.Children()) BindLeftOut(child);
}

TemplateReader::Place TemplateReader::WhereWritten(const Script& script) const {
    for (const auto& [written, place] : scripts)
        if (written == &script) return place;
    throw std::logic_error("A template has no such script");
}
