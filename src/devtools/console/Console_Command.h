/*
 * Binds a space and a name to a plain function, and lets a line of text call it. The constructor
 * deduces the parameter types and stores the function with its type erased, beside a small caller
 * that still knows the type. Run hands the words to that caller, which converts them and calls the
 * function. Objects add themselves to a shared registry and leave it when destroyed, and
 * Console_Command searches it.
 */
#pragma once

#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <vector>

#include "foundation/platform/Base.h"
#include "runtime/interface/InputField.h"

namespace Quorvix::Console {

// A function that the console's command line can run. It is registered where it is written:
//
//     const ConsoleCommand saveLog("save", "log", &Logger::SaveLog);
class ConsoleCommand {
  public:
    using Words = std::vector<std::string>;

    // The signature alone fixes the parameter list: a void(int, const std::string&) is shown as
    // "int" and "String".
    template <class... Args>
    ConsoleCommand(std::string_view space, std::string_view name, void (*function)(Args...))
        : space(space),
          name(name),
          parameters{NameOf<std::remove_cvref_t<Args>>()...},
          function(reinterpret_cast<AnyFunction>(function)),
          call([](AnyFunction function, const Words& words) {
              // Holds plain values, so that a reference parameter has an object to refer to during
              // the call.
              std::tuple<std::remove_cvref_t<Args>...> values;
              std::apply(
                  [&words](auto&... value) {
                      // The comma fold runs from left to right, so words and parameters pair up in
                      // order.
                      std::size_t next = 0;
                      (Read(words[next++], value), ...);
                  },
                  values);
              // The pointer must get its exact type back before it is called.
              std::apply(reinterpret_cast<void (*)(Args...)>(function), values);
          }) {
        All().push_back(this);
    }
    ~ConsoleCommand() { std::erase(All(), this); }
    // The registry keeps this object's address, so it must not be copied or moved.
    ConsoleCommand(const ConsoleCommand&) = delete;

    static std::vector<const ConsoleCommand*>& All();
    void Run(const Words& words) const { call(function, words); }  // a word for each parameter

    const std::string space, name;  // in lower case
    const std::vector<std::string> parameters;

  private:
    using AnyFunction = void (*)();
    template <class T>
    static std::string NameOf() {
        if constexpr (std::is_same_v<T, bool>) return "Boolean";
        if constexpr (std::is_same_v<T, int>) return "int";
        if constexpr (std::is_same_v<T, float>) return "float";
        if constexpr (std::is_same_v<T, std::string>) return "String";
    }
    // A parameter type without an overload here, such as long, does not compile.
    static void Read(const std::string& word, bool& value);
    static void Read(const std::string& word, int& value);
    static void Read(const std::string& word, float& value);
    static void Read(const std::string& word, std::string& value) { value = word; }

    AnyFunction function;
    void (*call)(AnyFunction function, const Words& words);
};

// "save log" runs the command "log" of the space "save". "help" lists all commands.
class Console_Command : public Base {
  public:
    void RunCommand();
    static void RunCommand(const std::string& line);

    void Describe(Fields& field) override;

  private:
    Ref<InputField> userInput;
};

}  // namespace Quorvix::Console
