#pragma once

#include <initializer_list>
#include <string_view>
#include <type_traits>

// What is stored, sent, authored, shown in the console or filled from a template lists its fields once:
//
//     void GoalInfo::Describe(Fields& field) {
//         field("goalType", goalType);
//         field("goalAmount", goalAmount, {.formerly = {"amount"}});
//     }
//
// A derived class calls its base's Describe first. Whoever walks the fields (JSON, templates, the editor) derives from
// Fields and learns each value's form from its ValueType (kit/ValueType.h).

class ValueType;

template <class T>
const ValueType& ValueTypeOf();  // include kit/ValueType.h in the source that describes

struct FieldOptions {
    std::initializer_list<std::string_view> formerly = {};  // names under which stored data may still hold it
    bool optional = false;                                  // a reference that may stay absent
};

class Fields {
  public:
    virtual ~Fields() = default;

    template <class T>
    void operator()(std::string_view name, T& value, const FieldOptions& options = {}) {
        Visit(name, &value, ValueTypeOf<std::remove_cv_t<T>>(), options);
    }

  protected:
    virtual void Visit(std::string_view name, void* value, const ValueType& type, const FieldOptions& options) = 0;
};

template <class T>
concept Described = requires(T& value, Fields& fields) { value.Describe(fields); };
