#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "kit/As.h"
#include "kit/Json.h"
#include "runtime/scene/Script.h"

struct ReactionMethod;

// What a template wants to happen when a control is used: methods of scripts, called in order, by the names that
// Reactions::Add gave them. In data one text, several calls apart by ";":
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
        const ReactionMethod* method = nullptr;
        std::string argument;
    };
    std::string text;
    std::vector<Target> targets;
};

struct ReactionMethod {
    std::string name;
    bool (*isFor)(Script& script);
    // The argument is JSON; false when it is none for this method.
    std::function<bool(Script& script, const std::string& argument)> call;
    bool takesArgument;
};

// The methods that templates may name, each registered beside its type:
//
//     Reactions::Add("OnButtonClick", &Popup_ConfirmBox::OnButtonClick);
class Reactions {
  public:
    template <class T>
    static void Add(std::string_view name, void (T::*method)()) {
        Add({std::string(name), &Is<T>,
             [method](Script& script, const std::string&) {
                 ((*As<T>(script)).*method)();
                 return true;
             },
             false});
    }
    template <class T, class Argument>
    static void Add(std::string_view name, void (T::*method)(Argument)) {
        Add({std::string(name), &Is<T>,
             [method](Script& script, const std::string& argument) {
                 std::remove_cvref_t<Argument> value{};
                 if (!FromJson(argument, value)) return false;
                 ((*As<T>(script)).*method)(value);
                 return true;
             },
             true});
    }
    static const ReactionMethod* Find(Script& script, std::string_view name);

  private:
    template <class T>
    static bool Is(Script& script) {
        return static_cast<bool>(As<T>(script));
    }
    static void Add(ReactionMethod method);
};
