// The value types of the usual C++ types. Only kit/ValueType.h includes this file.

namespace detail {

template <class T>
struct ValueTypeFor;

template <>
struct ValueTypeFor<bool> : ValueType {
    ValueTypeFor() : ValueType(Kind::Bool) {}
};

template <>
struct ValueTypeFor<std::string> : ValueType {
    ValueTypeFor() : ValueType(Kind::Text) {}
};

template <std::integral T>
struct ValueTypeFor<T> final : WholeType {
    static_assert(sizeof(T) < 8 || std::is_signed_v<T>, "64-bit numbers are signed in data");
    std::int64_t Get(const void* value) const override { return *static_cast<const T*>(value); }
    bool Set(void* value, std::int64_t number) const override {
        if (!std::in_range<T>(number)) return false;
        *static_cast<T*>(value) = static_cast<T>(number);
        return true;
    }
};

template <std::floating_point T>
struct ValueTypeFor<T> final : RealType {
    double Get(const void* value) const override { return *static_cast<const T*>(value); }
    bool Set(void* value, double number) const override {
        if (number > std::numeric_limits<T>::max() || number < std::numeric_limits<T>::lowest()) return false;
        *static_cast<T*>(value) = static_cast<T>(number);
        return true;
    }
    bool IsSingle() const override { return sizeof(T) == 4; }
};

template <NamedEnum T>
struct ValueTypeFor<T> final : ChoiceType {
    std::int64_t Get(const void* value) const override {
        return static_cast<std::int64_t>(*static_cast<const T*>(value));
    }
    std::string_view GetName(const void* value) const override { return NameOf(*static_cast<const T*>(value)); }
    bool Set(void* value, std::int64_t number) const override {
        if (!std::in_range<std::underlying_type_t<T>>(number)) return false;
        const T choice = static_cast<T>(number);
        if (NameOf(choice).empty() && !MayGrow(choice)) return false;
        *static_cast<T*>(value) = choice;
        return true;
    }
    bool SetName(void* value, std::string_view name) const override {
        const std::optional<T> found = FromName<T>(name);
        if (found) *static_cast<T*>(value) = *found;
        return found.has_value();
    }
    std::vector<std::string_view> Names() const override {
        std::vector<std::string_view> names;
        for (const EnumName<T>& entry : NamesOf(T{})) names.push_back(entry.name);
        return names;
    }
};

// A class with `std::string ToText() const` and `static bool FromText(std::string_view, T&)`.
template <class T>
concept Spelled = requires(const T& value, T& target, std::string_view text) {
    { value.ToText() } -> std::convertible_to<std::string>;
    { T::FromText(text, target) } -> std::same_as<bool>;
};

template <Spelled T>
struct ValueTypeFor<T> final : SpelledType {
    std::string ToText(const void* value) const override { return static_cast<const T*>(value)->ToText(); }
    bool FromText(void* value, std::string_view text) const override {
        return T::FromText(text, *static_cast<T*>(value));
    }
};

template <Described T>
    requires(!Spelled<T>)
struct ValueTypeFor<T> final : ObjectType {
    void Describe(void* value, Fields& fields) const override { static_cast<T*>(value)->Describe(fields); }
};

template <class T>
struct ValueTypeFor<std::vector<T>> final : ListType {
    static_assert(!std::same_as<T, bool>, "std::vector<bool> has no elements to point at; use std::vector<char>");
    using List = std::vector<T>;
    const ValueType& Element() const override { return ValueTypeOf<T>(); }
    std::size_t Size(const void* list) const override { return static_cast<const List*>(list)->size(); }
    void* At(void* list, std::size_t index) const override { return &static_cast<List*>(list)->at(index); }
    void Resize(void* list, std::size_t size) const override { static_cast<List*>(list)->resize(size); }
};

template <class T>
concept TextMap = std::same_as<typename T::key_type, std::string> && requires { typename T::mapped_type; };

template <TextMap T>
struct ValueTypeFor<T> final : MapType {
    const ValueType& Element() const override { return ValueTypeOf<typename T::mapped_type>(); }
    void Clear(void* map) const override { static_cast<T*>(map)->clear(); }
    void* Insert(void* map, std::string_view key) const override { return &(*static_cast<T*>(map))[std::string(key)]; }
    void Remove(void* map, std::string_view key) const override { static_cast<T*>(map)->erase(std::string(key)); }
    void ForEach(void* map, const std::function<void(std::string_view, void*)>& action) const override {
        for (auto& [key, value] : *static_cast<T*>(map)) action(key, &value);
    }
};

template <class T>
struct ValueTypeFor<std::optional<T>> final : OptionalType {
    using Held = std::optional<T>;
    const ValueType& Element() const override { return ValueTypeOf<T>(); }
    void* Get(void* optional) const override {
        Held& held = *static_cast<Held*>(optional);
        return held ? &*held : nullptr;
    }
    void* Emplace(void* optional) const override { return &static_cast<Held*>(optional)->emplace(); }
    void Reset(void* optional) const override { static_cast<Held*>(optional)->reset(); }
};

template <class T>
struct ValueTypeFor<std::unique_ptr<T>> final : OwnedType {
    using Owner = std::unique_ptr<T>;
    bool IsEmpty(const void* owner) const override { return !*static_cast<const Owner*>(owner); }
    const Type& TypeOfHeld(const void* owner) const override { return TypeOf(**static_cast<const Owner*>(owner)); }
    void Describe(void* owner, Fields& fields) const override { (*static_cast<Owner*>(owner))->Describe(fields); }
    bool Make(void* owner, std::string_view fullName) const override {
        const Type* type = fullName.empty() ? &TypeOf<T>() : Types::All().Find(fullName);
        Owner made = type ? type->Make<T>() : nullptr;
        if (!made) return false;
        *static_cast<Owner*>(owner) = std::move(made);
        return true;
    }
    void Reset(void* owner) const override { static_cast<Owner*>(owner)->reset(); }
};

template <class T>
struct ValueTypeFor<Ref<T>> final : ReferenceType {
    bool IsAbsent(const void* reference) const override { return !*static_cast<const Ref<T>*>(reference); }
    Living* Get(const void* reference) const override {
        return const_cast<std::remove_const_t<T>*>(static_cast<const Ref<T>*>(reference)->Get());
    }
    bool Offer(void* reference, Living& candidate) const override {
        Ptr<T> found = As<T>(candidate);
        if (found) *static_cast<Ref<T>*>(reference) = Ref<T>(*found);
        return static_cast<bool>(found);
    }
    const std::type_info& Target() const override { return typeid(T); }
};

}  // namespace detail

template <class T>
const ValueType& ValueTypeOf() {
    static const detail::ValueTypeFor<T> type;
    return type;
}
