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
