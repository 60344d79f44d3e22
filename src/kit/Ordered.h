#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

// Sets and maps that keep the order of insertion; their methods are named like those of the standard containers. Up to
// a dozen entries are simply searched one by one. Adding and erasing may move the other entries, and so may operator[]
// with a new key. Erasing keeps the order, so it takes linear time.

namespace detail {

// Finds a key's position in the list by its hash. Used once the list is too long to be searched one by one.
class OrderedIndex {
  public:
    static constexpr std::size_t None = SIZE_MAX;

    bool IsUsed() const { return !slots.empty(); }
    void Clear() {
        slots.clear();
        taken = 0;
    }
    void Reserve(std::size_t count) {
        std::size_t size = 64;
        while (size < count * 4) size *= 2;
        slots.assign(size, Free);
        taken = 0;
    }
    bool HasRoom() const { return taken * 2 < slots.size(); }

    template <class Matches>
    std::size_t Find(std::size_t hash, Matches matches) const {
        for (std::size_t at = Spread(hash);; ++at) {
            const std::uint32_t position = slots[at & (slots.size() - 1)];
            if (position == Free) return None;
            if (position != Erased && matches(position)) return position;
        }
    }
    void Add(std::size_t hash, std::size_t position) {
        std::size_t at = Spread(hash);
        while (slots[at & (slots.size() - 1)] != Free) ++at;
        slots[at & (slots.size() - 1)] = static_cast<std::uint32_t>(position);
        ++taken;
    }
    void Erase(std::size_t position) {
        for (std::uint32_t& slot : slots)
            if (slot == position)
                slot = Erased;
            else if (slot > position && slot < Erased)
                --slot;
    }

  private:
    static constexpr std::uint32_t Free = UINT32_MAX;
    static constexpr std::uint32_t Erased = UINT32_MAX - 1;

    static std::size_t Spread(std::size_t hash) { return (hash * 0x9e3779b97f4a7c15) >> 32; }

    std::vector<std::uint32_t> slots;  // each holds a position, Free or Erased
    std::size_t taken = 0;             // slots that are not Free
};

template <class Key>
std::size_t HashOf(const Key& key) {
    if constexpr (std::is_convertible_v<const Key&, std::string_view>)
        return std::hash<std::string_view>()(key);
    else
        return std::hash<Key>()(key);
}

template <class Entry, class KeyOf>
class OrderedEntries {
  public:
    using const_iterator = typename std::vector<Entry>::const_iterator;
    using value_type = Entry;

    const_iterator begin() const { return entries.begin(); }
    const_iterator end() const { return entries.end(); }
    std::size_t size() const { return entries.size(); }
    bool empty() const { return entries.empty(); }
    void clear() {
        entries.clear();
        index.Clear();
    }
    void reserve(std::size_t count) { entries.reserve(count); }

    template <class Key>
    bool contains(const Key& key) const {
        return PositionOf(key) != OrderedIndex::None;
    }
    template <class Key>
    const_iterator find(const Key& key) const {
        const std::size_t position = PositionOf(key);
        return position == OrderedIndex::None ? end() : begin() + static_cast<std::ptrdiff_t>(position);
    }
    template <class Key>
    std::size_t erase(const Key& key) {
        const std::size_t position = PositionOf(key);
        if (position == OrderedIndex::None) return 0;
        entries.erase(entries.begin() + static_cast<std::ptrdiff_t>(position));
        index.Erase(position);
        return 1;
    }
    template <class Condition>
    friend std::size_t erase_if(OrderedEntries& from, Condition condition) {
        const std::size_t erased = std::erase_if(from.entries, condition);
        if (erased > 0) from.Reindex();
        return erased;
    }

    friend bool operator==(const OrderedEntries& left, const OrderedEntries& right) {
        return left.entries == right.entries;
    }

  protected:
    static constexpr std::size_t SearchedLength = 12;  // longer lists have an index

    template <class Key>
    std::size_t PositionOf(const Key& key) const {
        if (index.IsUsed())
            return index.Find(HashOf(key), [&](std::size_t position) { return KeyOf()(entries[position]) == key; });
        for (std::size_t i = 0; i < entries.size(); ++i)
            if (KeyOf()(entries[i]) == key) return i;
        return OrderedIndex::None;
    }
    void Append(Entry entry) {
        entries.push_back(std::move(entry));
        if (entries.size() <= SearchedLength && !index.IsUsed()) return;
        if (index.IsUsed() && index.HasRoom())
            index.Add(HashOf(KeyOf()(entries.back())), entries.size() - 1);
        else
            Reindex();
    }
    void Reindex() {
        index.Clear();
        if (entries.size() <= SearchedLength) return;
        index.Reserve(entries.size());
        for (std::size_t i = 0; i < entries.size(); ++i) index.Add(HashOf(KeyOf()(entries[i])), i);
    }

    std::vector<Entry> entries;
    OrderedIndex index;
};

struct FirstOfPair {
    const auto& operator()(const auto& entry) const { return entry.first; }
};

}  // namespace detail

template <class T>
class OrderedSet : public detail::OrderedEntries<T, std::identity> {
  public:
    using key_type = T;
    using iterator = typename OrderedSet::const_iterator;

    OrderedSet() = default;
    OrderedSet(std::initializer_list<T> values) : OrderedSet(values.begin(), values.end()) {}
    template <class Iterator>
    OrderedSet(Iterator first, Iterator last) {
        insert(first, last);
    }

    std::pair<iterator, bool> insert(T value) {
        const iterator found = this->find(value);
        if (found != this->end()) return {found, false};
        this->Append(std::move(value));
        return {this->end() - 1, true};
    }
    template <class Iterator>
    void insert(Iterator first, Iterator last) {
        for (; first != last; ++first) insert(*first);
    }

    const T& front() const { return this->entries.front(); }
    const T& back() const { return this->entries.back(); }
    const T& operator[](std::size_t position) const { return this->entries[position]; }
};

template <class K, class V>
class OrderedMap : public detail::OrderedEntries<std::pair<K, V>, detail::FirstOfPair> {
    using Base = detail::OrderedEntries<std::pair<K, V>, detail::FirstOfPair>;

  public:
    using key_type = K;
    using mapped_type = V;
    using iterator = typename std::vector<std::pair<K, V>>::iterator;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<std::pair<K, V>> values) {
        for (const auto& [key, value] : values) try_emplace(key, value);
    }

    // Through these iterators the values may be changed, but not the keys.
    using Base::begin, Base::end, Base::find;
    iterator begin() { return this->entries.begin(); }
    iterator end() { return this->entries.end(); }
    template <class Key>
    iterator find(const Key& key) {
        return begin() + (std::as_const(*this).find(key) - std::as_const(*this).begin());
    }

    V& operator[](const K& key) { return try_emplace(key).first->second; }
    template <class Key>
    V& at(const Key& key) {
        return this->entries.at(this->PositionOf(key)).second;
    }
    template <class Key>
    const V& at(const Key& key) const {
        return this->entries.at(this->PositionOf(key)).second;
    }
    template <class... Args>
    std::pair<iterator, bool> try_emplace(const K& key, Args&&... args) {
        const iterator found = find(key);
        if (found != end()) return {found, false};
        this->Append({key, V(std::forward<Args>(args)...)});
        return {end() - 1, true};
    }
};
