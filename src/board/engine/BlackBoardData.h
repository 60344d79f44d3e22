#pragma once

#include <algorithm>
#include <cstdint>
#include <utility>
#include <vector>

#include "foundation/base/ComponentSystem.h"

class InterSystemBlackBoard;
class RecordField;

// A record through which systems pass data to each other: one system writes its fields, and the systems that run after
// it read them. A record is a list of fields:
//
//     struct RequestedSwapsData : BlackBoardData {
//         RecordList<SwapRequestData> data{*this};
//     };
//
// Each field marks its record as written. So a blackboard clears only the records that were used, and a system can
// sleep until one of its records is written.
class BlackBoardData : public Component {
  public:
    BlackBoardData() = default;
    BlackBoardData(const BlackBoardData&) = delete;
    BlackBoardData& operator=(const BlackBoardData&) = delete;

    // Resets every field to its initial value.
    virtual void Clear();

  private:
    friend class InterSystemBlackBoard;
    friend class RecordField;

    RecordField* fields = nullptr;
    std::uint64_t bit = 0;
    std::uint64_t* written = &bit;  // points to the blackboard's bits once the record is on one
};

class RecordField {
  public:
    virtual void Reset() = 0;

  protected:
    explicit RecordField(BlackBoardData& record) : record(record), next(std::exchange(record.fields, this)) {}
    RecordField(const RecordField&) = delete;
    RecordField& operator=(const RecordField&) = delete;
    ~RecordField() = default;

    void MarkWritten() { *record.written |= record.bit; }

  private:
    friend class BlackBoardData;

    BlackBoardData& record;
    RecordField* next;
};

// A list that is emptied when its record is cleared. It is used like a vector whose elements cannot be changed.
template <class T>
class RecordList final : public RecordField {
  public:
    explicit RecordList(BlackBoardData& owner) : RecordField(owner) {}

    auto begin() const { return items.begin(); }
    auto end() const { return items.end(); }
    std::size_t size() const { return items.size(); }
    bool empty() const { return items.empty(); }
    const T& operator[](std::size_t index) const { return items[index]; }
    const T& back() const { return items.back(); }
    bool contains(const T& item) const { return std::find(items.begin(), items.end(), item) != items.end(); }

    void push_back(T item) {
        items.push_back(std::move(item));
        MarkWritten();
    }
    // Works as in a set: an item that is already in the list is not added again.
    void insert(T item) {
        if (!contains(item)) push_back(std::move(item));
    }
    void erase(const T& item) { std::erase(items, item); }
    template <class Range>
    void append(const Range& more) {
        for (const auto& item : more) push_back(item);
    }
    void clear() { items.clear(); }
    void Reset() override { items.clear(); }

  private:
    std::vector<T> items;
};

// A single value that returns to its default when its record is cleared.
template <class T>
class RecordValue final : public RecordField {
  public:
    explicit RecordValue(BlackBoardData& owner, T defaultValue = T{})
        : RecordField(owner), value(defaultValue), defaultValue(defaultValue) {}

    operator T() const { return value; }
    RecordValue& operator=(T newValue) {
        if (value != newValue) {
            value = newValue;
            MarkWritten();
        }
        return *this;
    }
    RecordValue& operator+=(T amount) { return *this = value + amount; }
    RecordValue& operator-=(T amount) { return *this = value - amount; }
    void Reset() override { value = defaultValue; }

  private:
    T value;
    const T defaultValue;
};
