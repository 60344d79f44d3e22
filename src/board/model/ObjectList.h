#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <iterator>
#include <memory>
#include <stdexcept>

// Iterates over pointers and returns the objects to which they point.
template <class T>
class ObjectIterator {
  public:
    using iterator_category = std::bidirectional_iterator_tag;
    using value_type = T;
    using difference_type = std::ptrdiff_t;
    using pointer = T*;
    using reference = T&;

    ObjectIterator() = default;
    explicit ObjectIterator(T* const* place) : place(place) {}
    T& operator*() const { return **place; }
    T* operator->() const { return *place; }
    ObjectIterator& operator++() {
        ++place;
        return *this;
    }
    ObjectIterator operator++(int) { return ObjectIterator(place++); }
    ObjectIterator& operator--() {
        --place;
        return *this;
    }
    ObjectIterator operator--(int) { return ObjectIterator(place--); }
    bool operator==(const ObjectIterator&) const = default;

  private:
    T* const* place = nullptr;
};

// A list of objects that live elsewhere. There are no null entries, so a loop over the list gives T&. The first
// `Inline` entries are stored in the list itself. Its functions are named like those of a standard container, since it
// is used like one.
template <class T, std::uint32_t Inline>
class ObjectList {
  public:
    ObjectList() = default;
    ObjectList(const ObjectList&) = delete;
    ObjectList& operator=(const ObjectList&) = delete;

    auto begin() const { return ObjectIterator<T>(items); }
    auto end() const { return ObjectIterator<T>(items + count); }
    std::size_t size() const { return count; }
    bool empty() const { return count == 0; }
    T& operator[](std::size_t index) const { return *items[index]; }
    T& back() const {
        if (count == 0) [[unlikely]]
            throw std::out_of_range("An empty list has no last object");
        return *items[count - 1];
    }
    bool contains(const T& object) const { return std::find(items, items + count, &object) != items + count; }

    void push_back(T& object) {
        if (count == capacity) [[unlikely]]
            Grow();
        items[count++] = &object;
    }
    void pop_back() {
        if (count == 0) [[unlikely]]
            throw std::out_of_range("An empty list has no last object to remove");
        --count;
    }
    void clear() { count = 0; }
    void replace(std::size_t index, T& object) { items[index] = &object; }
    void insert(std::size_t index, T& object) {
        push_back(object);
        std::rotate(items + index, items + count - 1, items + count);
    }
    // These remove the first or the last entry that is this object. They return false if there is none.
    bool RemoveFirst(const T& object) { return RemoveAt(std::find(items, items + count, &object) - items); }
    bool RemoveLast(const T& object) {
        for (std::uint32_t i = count; i-- > 0;)
            if (items[i] == &object) return RemoveAt(i);
        return false;
    }

  private:
    void Grow() {
        auto larger = std::make_unique<T*[]>(capacity * 2);
        std::copy_n(items, count, larger.get());
        capacity *= 2;
        largerStorage = std::move(larger);
        items = largerStorage.get();
    }
    bool RemoveAt(std::uint32_t index) {
        if (index == count) return false;
        std::copy(items + index + 1, items + count, items + index);
        --count;
        return true;
    }

    T** items = inlineItems;
    std::uint32_t count = 0;
    std::uint32_t capacity = Inline;
    T* inlineItems[Inline];
    std::unique_ptr<T*[]> largerStorage;  // replaces inlineItems once they are full
};
