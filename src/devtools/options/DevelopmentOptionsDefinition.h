#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <vector>

#include "kit/Living.h"
#include "kit/Type.h"

// Commands for developers, shown in the developer panel. A feature has a class for its own commands, which is
// registered by its name. The parameters come from the function's signature: whole numbers, decimal ones and texts.
//
//     class SeasonPassDevOptions : public DevelopmentOptionsDefinition {
//         void Describe(DevOptions& option) override {
//             option.Group("Season Pass", 39);
//             option("Give Badges", GiveBadges, "badges");  // void GiveBadges(int badges)
//             option("Finish", Finish).Closes();
//         }
//     };
//     const Named<SeasonPassDevOptions, DevelopmentOptionsDefinition> named("SeasonPassDevOptions");
//
// Commands that several groups share are described by their common base, which is called last.

enum class DevOptionColor { None = 0, Red = 1, Blue = 2, Magenta = 3, White = 4, Cyan = 5, Green = 6, Yellow = 7 };

class DevCommand {
  public:
    enum class ParameterKind { Int, Float, String };
    struct Parameter {
        std::string name;
        ParameterKind kind;
    };

    // What the panel does with it.
    DevCommand& Closes();                     // the panel closes once it has run the command
    DevCommand& In(DevOptionColor color);     // the row's band
    DevCommand& Keys(std::string_view keys);  // "LeftShift+N": runs it, also while the panel is hidden
    DevCommand& Ignored();                    // it has no row

    // `texts` has one typed text for each parameter. Text that is not a number counts as 0.
    void Run(const std::vector<std::string>& texts = {}) const { run(function, texts); }

    std::string name;
    std::vector<Parameter> parameters;
    std::vector<std::string> keyCodes;
    DevOptionColor color = DevOptionColor::None;
    bool shouldAutoClose = false;
    bool ignore = false;

  private:
    friend class DevOptions;
    using AnyFunction = void (*)();
    AnyFunction function = nullptr;
    void (*run)(AnyFunction function, const std::vector<std::string>& texts) = nullptr;  // knows its parameters
};

struct DevOptionGroup {
    std::string name;
    int priority = 0;  // a lower one comes first
    std::vector<DevCommand> commands;
};

class DevOptions {
  public:
    static std::vector<DevOptionGroup> All();
    // Does the same as a tap on the command's row, for tests and consoles. Throws if there is no such command.
    static void Run(std::string_view group, std::string_view command, const std::vector<std::string>& texts = {});

    void Group(std::string_view name, int priority);
    // The names are those of the parameters.
    template <class Function, std::convertible_to<std::string_view>... Names>
    DevCommand& operator()(std::string_view name, Function function, Names... names) {
        return Add(name, +function, {std::string_view(names)...});
    }

  private:
    template <class... Args>
    DevCommand& Add(std::string_view name, void (*function)(Args...), std::vector<std::string_view> names);
    template <class T>
    static constexpr DevCommand::ParameterKind KindOf();
    static void Read(const std::string& text, int& value);
    static void Read(const std::string& text, float& value);
    static void Read(const std::string& text, std::string& value) { value = text; }

    DevOptionGroup group;
};

class DevelopmentOptionsDefinition : public virtual Living {
  public:
    virtual void Describe(DevOptions& option) = 0;
};

template <class T>
constexpr DevCommand::ParameterKind DevOptions::KindOf() {
    using Value = std::remove_cvref_t<T>;
    static_assert(std::is_same_v<Value, int> || std::is_same_v<Value, float> || std::is_same_v<Value, std::string>);
    if constexpr (std::is_same_v<Value, int>) return DevCommand::ParameterKind::Int;
    if constexpr (std::is_same_v<Value, float>) return DevCommand::ParameterKind::Float;
    return DevCommand::ParameterKind::String;
}

template <class... Args>
DevCommand& DevOptions::Add(std::string_view name, void (*function)(Args...), std::vector<std::string_view> names) {
    names.resize(sizeof...(Args));
    DevCommand& command = group.commands.emplace_back();
    command.name = name;
    std::size_t place = 0;
    (command.parameters.push_back({std::string(names[place++]), KindOf<Args>()}), ...);
    command.function = reinterpret_cast<DevCommand::AnyFunction>(function);
    command.run = [](DevCommand::AnyFunction function, const std::vector<std::string>& texts) {
        std::tuple<std::remove_cvref_t<Args>...> values;
        std::apply(
            [&texts](auto&... value) {
                std::size_t next = 0;
                ((next < texts.size() ? Read(texts[next], value) : void(), ++next), ...);
            },
            values);
        std::apply(reinterpret_cast<void (*)(Args...)>(function), values);
    };
    return command;
}
