#pragma once

#include <array>
#include <concepts>
#include <cstdint>
#include <functional>
#include <limits>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <vector>

#include "kit/As.h"
#include "kit/Describe.h"
#include "kit/EnumNames.h"
#include "kit/Json.h"
#include "kit/Type.h"

// Reads and writes the value of a described field without knowing its C++ type. Callers switch on GetKind() and cast to
// the class of that kind. Bool and Text have no class of their own; their values are plain bool and std::string.
class ValueType {
  public:
    enum class Kind {
        Bool,
        Text,
        Whole,      // WholeType: any integer
        Real,       // RealType: float or double
        Choice,     // ChoiceType: an enumeration with names
        Spelled,    // SpelledType: a class with a text form of its own
        Object,     // ObjectType: a described class
        List,       // ListType: std::vector
        Map,        // MapType: a map with texts as keys
        Optional,   // OptionalType: std::optional
        Owned,      // OwnedType: std::unique_ptr to a described class or one that derives from it
        Reference,  // ReferenceType: Ref, set by templates
    };

    explicit ValueType(Kind kind) : kind(kind) {}
    virtual ~ValueType() = default;
    Kind GetKind() const { return kind; }

  private:
    Kind kind;
};

class WholeType : public ValueType {
  public:
    WholeType() : ValueType(Kind::Whole) {}
    virtual std::int64_t Get(const void* value) const = 0;
    // Returns false and changes nothing if the number is outside the value's range.
    virtual bool Set(void* value, std::int64_t number) const = 0;
};

class RealType : public ValueType {
  public:
    RealType() : ValueType(Kind::Real) {}
    virtual double Get(const void* value) const = 0;
    virtual bool Set(void* value, double number) const = 0;
    virtual bool IsSingle() const = 0;  // a float, written in a float's shortest form
};

class ChoiceType : public ValueType {
  public:
    ChoiceType() : ValueType(Kind::Choice) {}
    virtual std::int64_t Get(const void* value) const = 0;
    virtual std::string_view GetName(const void* value) const = 0;
    virtual bool Set(void* value, std::int64_t number) const = 0;
    virtual bool SetName(void* value, std::string_view name) const = 0;
    virtual std::vector<std::string_view> Names() const = 0;
};

class SpelledType : public ValueType {
  public:
    SpelledType() : ValueType(Kind::Spelled) {}
    virtual std::string ToText(const void* value) const = 0;
    virtual bool FromText(void* value, std::string_view text) const = 0;
};

class ObjectType : public ValueType {
  public:
    ObjectType() : ValueType(Kind::Object) {}
    virtual void Describe(void* value, Fields& fields) const = 0;
};

class ListType : public ValueType {
  public:
    ListType() : ValueType(Kind::List) {}
    virtual const ValueType& Element() const = 0;
    virtual std::size_t Size(const void* list) const = 0;
    virtual void* At(void* list, std::size_t index) const = 0;
    virtual void Resize(void* list, std::size_t size) const = 0;
};

class MapType : public ValueType {
  public:
    MapType() : ValueType(Kind::Map) {}
    virtual const ValueType& Element() const = 0;
    virtual void Clear(void* map) const = 0;
    virtual void* Insert(void* map, std::string_view key) const = 0;
    virtual void Remove(void* map, std::string_view key) const = 0;
    virtual void ForEach(void* map, const std::function<void(std::string_view, void*)>& action) const = 0;
};

class OptionalType : public ValueType {
  public:
    OptionalType() : ValueType(Kind::Optional) {}
    virtual const ValueType& Element() const = 0;
    virtual void* Get(void* optional) const = 0;  // nullptr when empty
    virtual void* Emplace(void* optional) const = 0;
    virtual void Reset(void* optional) const = 0;
};

class OwnedType : public ValueType {
  public:
    OwnedType() : ValueType(Kind::Owned) {}
    virtual bool IsEmpty(const void* owner) const = 0;
    virtual const Type& TypeOfHeld(const void* owner) const = 0;
    virtual void Describe(void* owner, Fields& fields) const = 0;
    // Makes an object of the named type, or of the declared type if the name is empty. False if there is no such type
    // or it does not fit.
    virtual bool Make(void* owner, std::string_view fullName) const = 0;
    virtual void Reset(void* owner) const = 0;
};

class ReferenceType : public ValueType {
  public:
    ReferenceType() : ValueType(Kind::Reference) {}
    virtual bool IsAbsent(const void* reference) const = 0;
    virtual Living* Get(const void* reference) const = 0;  // nullptr when absent
    // Sets the reference to the candidate if the type fits.
    virtual bool Offer(void* reference, Living& candidate) const = 0;
    virtual const std::type_info& Target() const = 0;
};

#include "kit/ValueTypes.inl"

template <class T, class... Argument>
    requires(sizeof...(Argument) < 2)
void Fields::Call(std::string_view name, void (T::*method)(Argument...)) {
    VisitMethod(name, [method](Living& object, const std::string& argument) {
        std::tuple<std::remove_cvref_t<Argument>...> values;
        const auto read = [&](auto&... value) { return (bool(FromJson(argument, value)) && ...); };
        if (!std::apply(read, values)) return false;
        std::apply([&](const auto&... value) { ((*As<T>(object)).*method)(value...); }, values);
        return true;
    });
}
