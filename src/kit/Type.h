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

// A class of the game at run time: what data calls it, what it derives from, how one is made. There is one object per
// class, so two types are the same when their addresses are.
class Type {
  public:
    explicit Type(const std::type_info& info) : info(info) {}
    Type(const Type&) = delete;

    // The full dotted name under which it is registered, else the name in C++.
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

    // A new object, or none when the type cannot be made without arguments or is no Base.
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

// Every named type. Naming one again in the same way changes nothing.
class Types {
  public:
    static Types& All();

    template <class T, class... Bases>
    const Type& Add(std::string_view fullName);

    // By its full dotted name, whatever qualifier data adds behind a comma; nullptr for an unknown one.
    const Type* Find(std::string_view fullName) const;
    // The named types that are a kind of that one, by their names.
    std::vector<const Type*> Of(const Type& base) const;

    Type& Entry(const std::type_info& info);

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

// The type that the object really has.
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

// A class that data names says so in its own source, where nobody else has to know of it:
//
//     const Named<Popup_Life, GameState> named("Popup_Life");
template <class T, class... Bases>
struct Named {
    explicit Named(std::string_view fullName) { Types::All().Add<T, Bases...>(fullName); }
};
