#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>

// A class that is stored, sent, edited, shown in the console or filled from a template lists its fields once:
//
//     void GoalInfo::Describe(Fields& field) {
//         field("goalType", goalType);
//         field("goalAmount", goalAmount, {.formerly = {"amount"}});
//     }
//
// A derived class calls its base's Describe first. Code that goes through the fields (JSON, templates, the editor)
// derives from Fields and handles each value by its ValueType (kit/ValueType.h).

class Living;
class ValueType;

template <class T>
const ValueType& ValueTypeOf();  // sources that implement Describe include kit/ValueType.h

struct FieldOptions {
    std::initializer_list<std::string_view> formerly = {};  // older names that stored data may still use
    bool optional = false;                                  // a reference that may stay absent
};

// Calls a described method. The argument is JSON. False if it does not fit the method.
using DescribedMethod = std::function<bool(Living& object, const std::string& argument)>;

class Fields {
  public:
    virtual ~Fields() = default;

    template <class T>
    void operator()(std::string_view name, T& value, const FieldOptions& options = {}) {
        Visit(name, &value, ValueTypeOf<std::remove_cv_t<T>>(), options);
    }

    // A method that templates may call, with one argument or none:
    //
    //     field.Call("OnBuyButtonClick", &Popup_Life::OnBuyButtonClick);
    template <class T, class... Argument>
        requires(sizeof...(Argument) < 2)
    void Call(std::string_view name, void (T::*method)(Argument...));

  protected:
    virtual void Visit(std::string_view name, void* value, const ValueType& type, const FieldOptions& options) = 0;
    virtual void VisitMethod(std::string_view name, const DescribedMethod& method) {}
};

template <class T>
concept Described = requires(T& value, Fields& fields) { value.Describe(fields); };
