#include "runtime/templates/References.h"

Ptr<Node> FindNear(Node& own, Node& root, std::string_view name) {
    if (name == "$") return root;
    for (Node* from = &own; from; from = from == &root ? nullptr : from->Parent().Get()) {
        if (from->Name() == name) return *from;
        if (const Ptr<Node> found = from->FindNode(name)) return found;
    }
    return nullptr;
}

bool Offer(const ReferenceType& type, void* reference, Node& node) {
    for (const auto& script : node.Scripts())
        if (type.Offer(reference, *script)) return true;
    return type.Offer(reference, node);
}

bool BindByName(const ValueType& type, void* field, std::string_view name, Node& own) {
    const Ptr<Node> named = own.FindNode(name);
    if (type.GetKind() == ValueType::Kind::Reference) {
        const auto& reference = static_cast<const ReferenceType&>(type);
        if (named && Offer(reference, field, *named)) return true;
        for (const auto& script : own.Scripts())
            if (reference.Offer(field, *script)) return true;
        return false;
    }
    if (!named) return false;
    const auto& list = static_cast<const ListType&>(type);
    const auto& element = static_cast<const ReferenceType&>(list.Element());
    for (Node& child : named->Children()) {
        const std::size_t last = list.Size(field);
        list.Resize(field, last + 1);
        if (!Offer(element, list.At(field, last), child)) list.Resize(field, last);
    }
    return true;
}
