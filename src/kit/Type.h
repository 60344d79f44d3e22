#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeindex>
#include <typeinfo>
#include <utility>
#include <vector>

class Types;

// Describes a class at run time: its name in data, its bases and how an object is made. There is one Type object per
// class, so two types are equal if their addresses are.
class Type {
  public:
    explicit Type(const std::type_info& info) : info(info) {}
    Type(const Type&) = delete;

    // The full dotted name under which the class is registered, or its C++ name if it is not.
    std::string FullName() const;
    std::string_view ShortName() const;  // the last part of the registered name, empty without one
    bool IsRegistered() const { return !fullName.empty(); }
    bool IsAbstract() const { return isAbstract; }

    // True for the type itself and for every registered base, however far up.
    bool IsA(const Type& base) const;
    // Whether the object is of exactly this class.
    template <class T>
    bool IsClassOf(const T& object) const {
        return typeid(object) == info;
    }

    // A new object, or nullptr if the class cannot be made without arguments or does not derive from Base.
    template <class Base>
    std::unique_ptr<Base> Make() const;

    friend bool operator==(const Type& left, const Type& right) { return &left == &right; }

  private:
    friend class Types;

    struct BaseClass {
        const Type* type;
        void* (*cast)(void* object);
    };
    void* Cast(void* object, const Type& target) const;

    const std::type_info& info;
    std::string fullName;
    std::vector<BaseClass> bases;
    void* (*make)() = nullptr;
    void (*destroy)(void* object) = nullptr;
    bool isAbstract = false;
};

// All named types. Adding a type again under the same name changes nothing.
class Types {
  public:
    static Types& All();

    template <class T, class... Bases>
    const Type& Add(std::string_view fullName);

    // Finds a type by its full dotted name. A comma in the name and everything after it are ignored. nullptr if there
    // is no such type.
    const Type* Find(std::string_view fullName) const;
    // `base` and all named types that derive from it, sorted by name.
    std::vector<const Type*> Of(const Type& base) const;

    Type& Entry(const std::type_info& info);  // the type of a class, named or not

  private:
    Types();
    ~Types();
    void SetName(Type& type, std::string_view fullName);

    struct Index;
    std::unique_ptr<Index> index;
};

template <class T>
const Type& TypeOf() {
    static const Type& type = Types::All().Entry(typeid(T));
    return type;
}

// The type of the object itself, not of the reference.
template <class T>
    requires std::is_polymorphic_v<T>
const Type& TypeOf(const T& object) {
    return Types::All().Entry(typeid(object));
}

template <class Base>
std::unique_ptr<Base> Type::Make() const {
    static_assert(std::has_virtual_destructor_v<Base> || std::is_final_v<Base> || !std::is_polymorphic_v<Base>);
    if (!make) return nullptr;
    void* object = make();
    void* base = Cast(object, TypeOf<Base>());
    if (!base) destroy(object);
    return std::unique_ptr<Base>(static_cast<Base*>(base));
}

template <class T, class... Bases>
const Type& Types::Add(std::string_view fullName) {
    static_assert((std::derived_from<T, Bases> && ...));
    Type& type = Entry(typeid(T));
    type.bases = {
        {&TypeOf<Bases>(), [](void* object) -> void* { return static_cast<Bases*>(static_cast<T*>(object)); }}...};
    type.isAbstract = std::is_abstract_v<T>;
    if constexpr (std::default_initializable<T> && !std::is_abstract_v<T>) {
        type.make = []() -> void* { return new T(); };
        type.destroy = [](void* object) { delete static_cast<T*>(object); };
    }
    SetName(type, fullName);
    return type;
}

// Gives a class its name in data. It stands in the class's own source, and no other file needs to know of it:
//
//     const Named<Popup_Life, GameState> named("Popup_Life");
template <class T, class... Bases>
struct Named {
    explicit Named(std::string_view fullName) { Types::All().Add<T, Bases...>(fullName); }
};
