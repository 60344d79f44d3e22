#include "kit/Type.h"

#include <map>
#include <stdexcept>
#include <unordered_map>

#include "kit/TypeName.h"

struct Types::Index {
    std::unordered_map<std::type_index, std::unique_ptr<Type>> byClass;
    std::map<std::string_view, const Type*> byName;
};

Types::Types() : index(std::make_unique<Index>()) {}
Types::~Types() = default;

Types& Types::All() {
    static Types types;
    return types;
}

Type& Types::Entry(const std::type_info& info) {
    std::unique_ptr<Type>& type = index->byClass[info];
    if (!type) type = std::make_unique<Type>(info);
    return *type;
}

const Type* Types::Find(std::string_view fullName) const {
    auto found = index->byName.find(fullName.substr(0, fullName.find(',')));
    return found == index->byName.end() ? nullptr : found->second;
}

std::vector<const Type*> Types::Of(const Type& base) const {
    std::vector<const Type*> found;
    for (const auto& [name, type] : index->byName)
        if (type->IsA(base)) found.push_back(type);
    return found;
}

void Types::SetName(Type& type, std::string_view fullName) {
    if (type.fullName == fullName) return;
    if (type.IsRegistered()) throw std::logic_error(type.fullName + " has a second name, " + std::string(fullName));
    if (Find(fullName)) throw std::logic_error("Two types are called " + std::string(fullName));
    type.fullName = fullName;
    index->byName.emplace(type.fullName, &type);
}

std::string Type::FullName() const { return IsRegistered() ? fullName : TypeName(info); }

std::string_view Type::ShortName() const {
    const std::string_view name = fullName;
    return name.substr(name.rfind('.') + 1);
}

bool Type::IsA(const Type& base) const {
    if (this == &base) return true;
    for (const BaseClass& own : bases)
        if (own.type->IsA(base)) return true;
    return false;
}

void* Type::Cast(void* object, const Type& target) const {
    if (this == &target) return object;
    for (const BaseClass& own : bases)
        if (void* found = own.type->Cast(own.cast(object), target)) return found;
    return nullptr;
}
