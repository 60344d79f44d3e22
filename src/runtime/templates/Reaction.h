#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "kit/As.h"
#include "kit/Json.h"
#include "runtime/scene/Script.h"

// What a template wants to happen when a control is used: methods of scripts, called in order, by the names under which
// the scripts describe them. In data one text, several calls apart by ";":
//
//     "click": "$.OnButtonClick(true); closeSound.Play"
//
// "$" is the template's root; another name is the nearest node of that name, seen from the control's own node upwards.
class Reaction {
  public:
    void operator()() const { Call({}); }
    // The value goes to methods for which the template writes no argument.
    template <class T>
    void operator()(const T& value) const {
        if (!IsEmpty()) Call(ToJson(value));
    }
    bool IsEmpty() const { return text.empty(); }

    std::string ToText() const { return text; }
    static bool FromText(std::string_view text, Reaction& reaction);

    // Finds the methods; gives back what is wrong, or nothing.
    std::string Bind(Node& own, Node& root);

    // Speaks to the copies of the scripts that were copied together with its owner.
    void Rebind(const std::function<Living*(Living*)>& copyOf);

  private:
    void Call(const std::string& given) const;

    struct Target {
        Ref<Script> script;
        std::string name;
        DescribedMethod method;
        std::string argument;
    };
    std::string text;
    std::vector<Target> targets;
};

// The methods that templates may name. Those that no script describes are registered beside its type:
//
//     Reactions::Add("OnButtonClick", &Popup_ConfirmBox::OnButtonClick);
class Reactions {
  public:
    template <class T>
    static void Add(std::string_view name, void (T::*method)()) {
        Add({std::string(name), &Is<T>, [method](Living& script, const std::string&) {
                 ((*As<T>(script)).*method)();
                 return true;
             }});
    }
    template <class T, class Argument>
    static void Add(std::string_view name, void (T::*method)(Argument)) {
        Add({std::string(name), &Is<T>, [method](Living& script, const std::string& argument) {
                 std::remove_cvref_t<Argument> value{};
                 if (!FromJson(argument, value)) return false;
                 ((*As<T>(script)).*method)(value);
                 return true;
             }});
    }
    static DescribedMethod Find(Script& script, std::string_view name);  // an empty one when there is none

  private:
    struct Method {
        std::string name;
        bool (*isFor)(Script& script);
        DescribedMethod call;
    };
    template <class T>
    static bool Is(Script& script) {
        return static_cast<bool>(As<T>(script));
    }
    static void Add(Method method);
    static std::vector<Method>& Methods();
};
