#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "kit/As.h"
#include "kit/Json.h"
#include "runtime/scene/Script.h"

// What a template wants to happen when a control is used. It calls methods of scripts, one after another, by the names
// under which the scripts describe them. In data it is a text, with ";" between several calls:
//
//     "click": "$.OnButtonClick(true); closeSound.Play"
//
// "$" is the template's root. Any other name is the nearest node with that name, from the control's node upwards.
class Reaction {
  public:
    void operator()() const { Call({}); }
    // Passes the value to those methods for which the template gives no argument.
    template <class T>
    void operator()(const T& value) const {
        if (!IsEmpty()) Call(ToJson(value));
    }
    bool IsEmpty() const { return text.empty(); }

    std::string ToText() const { return text; }
    static bool FromText(std::string_view text, Reaction& reaction);

    // Finds the methods. Returns what is wrong, or an empty text.
    std::string Bind(Node& own, Node& root);

    // For the copy of a reaction: where a script was copied together with the reaction's owner, calls the script's
    // copy.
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
