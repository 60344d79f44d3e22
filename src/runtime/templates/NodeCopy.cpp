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

// Copies described scripts with their fields. What referred to something within the copied tree then refers to its
// copy.
class Copier {
  public:
    void Pair(Living& original, Living& copy) { copies[&original] = &copy; }
    void Pair(Script& original, Script& copy) {
        Pair(static_cast<Living&>(original), copy);
        scripts.emplace_back(&original, &copy);
    }

    void CopyFields() {
        for (const auto& [original, copy] : scripts) {
            FieldList from, to;
            original->Describe(from);
            copy->Describe(to);
            Copy(from, to);
        }
    }

  private:
    void Copy(const FieldList& from, const FieldList& to) {
        for (std::size_t i = 0; i < from.fields.size(); ++i)
            Copy(from.fields[i].value, to.fields.at(i).value, *from.fields[i].type);
    }

    void Copy(void* from, void* to, const ValueType& type) {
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
            Copy(inFrom, inTo);
        } else if (type.GetKind() == ValueType::Kind::List) {
            const auto& list = static_cast<const ListType&>(type);
            list.Resize(to, list.Size(from));
            for (std::size_t i = 0; i < list.Size(from); ++i) Copy(list.At(from, i), list.At(to, i), list.Element());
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

}  // namespace

template <class Copies>
std::unique_ptr<Node> Node::MakeCopy(Copies& copies) const {
    auto copy = std::make_unique<Node>(name);
    copy->tag = tag;
    copy->layer = layer;
    copy->active = active;
    copy->position = position;
    copy->rotation = rotation;
    copy->scale = scale;
    copy->anchorMin = anchorMin;
    copy->anchorMax = anchorMax;
    copy->pivot = pivot;
    copy->sizeDelta = sizeDelta;
    copy->size = size;
    copy->anchorPoint = anchorPoint;
    copies.Pair(const_cast<Node&>(*this), *copy);
    for (const auto& script : scripts) {
        if (script->IsDestroyed()) continue;
        std::unique_ptr<Script> made = TypeOf(*script).Make<Script>();
        if (!made) {
            LogError(fmt::format("{} of {} cannot be copied: its type is not registered", TypeOf(*script).FullName(),
                                 Path()));
            continue;
        }
        copies.Pair(*script, *made);
        copy->AddScript(std::move(made));
    }
    for (const auto& child : children)
        if (!child->destroyed) copy->Insert(child->MakeCopy(copies));
    return copy;
}

Node& Node::Copy(Node& newParent) const {
    Copier copier;
    std::unique_ptr<Node> copy = MakeCopy(copier);
    copier.CopyFields();
    return newParent.AddChild(std::move(copy));
}
