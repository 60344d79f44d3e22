#include <fmt/format.h>
#include <nlohmann/json.hpp>
#include <unordered_map>

#include "kit/Json.h"
#include "kit/Log.h"
#include "kit/ValueType.h"
#include "runtime/scene/Node.h"
#include "runtime/templates/Reaction.h"

namespace {

// The fields that a script describes, in their order.
class FieldList : public Fields {
  public:
    struct Field {
        void* value;
        const ValueType* type;
    };
    std::vector<Field> fields;

  protected:
    void Visit(std::string_view, void* value, const ValueType& type, const FieldOptions&) override {
        fields.push_back({value, &type});
    }
};

}  // namespace

// Copies nodes and their scripts with all described fields. References to something within the copied tree refer to its
// copy afterwards.
class NodeCopier {
  public:
    std::unique_ptr<Node> CopyTree(const Node& root) {
        std::unique_ptr<Node> copy = Copy(root);
        for (const auto& [original, twin] : scripts) {
            FieldList from, to;
            original->Describe(from);
            twin->Describe(to);
            CopyFields(from, to);
        }
        return copy;
    }

  private:
    void Pair(Living& original, Living& copy) { copies[&original] = &copy; }

    std::unique_ptr<Node> Copy(const Node& original) {
        auto copy = std::make_unique<Node>(original.name);
        copy->tag = original.tag;
        copy->layer = original.layer;
        copy->active = original.active;
        copy->position = original.position;
        copy->rotation = original.rotation;
        copy->scale = original.scale;
        copy->anchorMin = original.anchorMin;
        copy->anchorMax = original.anchorMax;
        copy->pivot = original.pivot;
        copy->sizeDelta = original.sizeDelta;
        copy->size = original.size;
        copy->anchorPoint = original.anchorPoint;
        Pair(const_cast<Node&>(original), *copy);
        for (const auto& script : original.scripts)
            if (!script->IsDestroyed()) CopyScript(*script, *copy);
        for (const auto& child : original.children)
            if (!child->destroyed) copy->Insert(Copy(*child));
        return copy;
    }

    void CopyScript(Script& original, Node& node) {
        std::unique_ptr<Script> copy = TypeOf(original).Make<Script>();
        if (!copy) {
            LogError(fmt::format("{} of {} cannot be copied: its type is not registered", TypeOf(original).FullName(),
                                 original.GetNode().Path()));
            return;
        }
        Pair(original, *copy);
        scripts.emplace_back(&original, copy.get());
        node.AddScript(std::move(copy));
    }

    void CopyFields(const FieldList& from, const FieldList& to) {
        for (std::size_t i = 0; i < from.fields.size(); ++i)
            CopyValue(from.fields[i].value, to.fields.at(i).value, *from.fields[i].type);
    }

    void CopyValue(void* from, void* to, const ValueType& type) {
        if (&type == &ValueTypeOf<Reaction>()) {
            auto& reaction = *static_cast<Reaction*>(to);
            reaction = *static_cast<Reaction*>(from);
            reaction.Rebind([this](Living* original) { return CopyOf(original); });
        } else if (type.GetKind() == ValueType::Kind::Reference) {
            const auto& reference = static_cast<const ReferenceType&>(type);
            Living* referred = reference.Get(from);
            if (Living* copy = CopyOf(referred)) referred = copy;
            if (referred) reference.Offer(to, *referred);
        } else if (type.GetKind() == ValueType::Kind::Object) {
            FieldList inFrom, inTo;
            static_cast<const ObjectType&>(type).Describe(from, inFrom);
            static_cast<const ObjectType&>(type).Describe(to, inTo);
            CopyFields(inFrom, inTo);
        } else if (type.GetKind() == ValueType::Kind::List) {
            const auto& list = static_cast<const ListType&>(type);
            list.Resize(to, list.Size(from));
            for (std::size_t i = 0; i < list.Size(from); ++i)
                CopyValue(list.At(from, i), list.At(to, i), list.Element());
        } else {
            Json value;
            WriteTree(from, type, value);
            ReadTree(value, to, type);
        }
    }

    Living* CopyOf(Living* original) const {
        const auto found = copies.find(original);
        return found == copies.end() ? nullptr : found->second;
    }

    std::unordered_map<Living*, Living*> copies;
    std::vector<std::pair<Script*, Script*>> scripts;
};

Node& Node::Copy(Node& newParent) const { return newParent.AddChild(NodeCopier().CopyTree(*this)); }
