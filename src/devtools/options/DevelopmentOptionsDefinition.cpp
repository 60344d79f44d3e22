#include "devtools/options/DevelopmentOptionsDefinition.h"

#include <algorithm>
#include <fmt/format.h>
#include <stdexcept>

#include "kit/Numbers.h"

DevCommand& DevCommand::Closes() {
    shouldAutoClose = true;
    return *this;
}

DevCommand& DevCommand::In(DevOptionColor newColor) {
    color = newColor;
    return *this;
}

DevCommand& DevCommand::Keys(std::string_view keys) {
    keyCodes.clear();
    for (std::size_t from = 0; from <= keys.size();) {
        const std::size_t end = std::min(keys.find('+', from), keys.size());
        keyCodes.emplace_back(keys.substr(from, end - from));
        from = end + 1;
    }
    return *this;
}

DevCommand& DevCommand::Ignored() {
    ignore = true;
    return *this;
}

void DevOptions::Group(std::string_view name, int priority) {
    group.name = name;
    group.priority = priority;
}

std::vector<DevOptionGroup> DevOptions::All() {
    std::vector<DevOptionGroup> groups;
    for (const Type* type : Types::All().Of(TypeOf<DevelopmentOptionsDefinition>())) {
        if (type->IsAbstract()) continue;
        DevOptions option;
        type->Make<DevelopmentOptionsDefinition>()->Describe(option);
        // Some groups have commands in more than one feature.
        const auto known = std::ranges::find(groups, option.group.name, &DevOptionGroup::name);
        if (known == groups.end())
            groups.push_back(std::move(option.group));
        else
            std::ranges::move(option.group.commands, std::back_inserter(known->commands));
    }
    std::ranges::sort(groups, {}, &DevOptionGroup::priority);
    return groups;
}

void DevOptions::Run(std::string_view groupName, std::string_view commandName, const std::vector<std::string>& texts) {
    for (const DevOptionGroup& group : All())
        for (const DevCommand& command : group.commands)
            if (group.name == groupName && command.name == commandName) return command.Run(texts);
    throw std::invalid_argument(fmt::format("There is no developer option \"{}\" in \"{}\"", commandName, groupName));
}

void DevOptions::Read(const std::string& text, int& value) { value = ToNumber<int>(text).value_or(0); }
void DevOptions::Read(const std::string& text, float& value) { value = ToNumber<float>(text).value_or(0); }
