/*
 * Turns a typed line into a call of a registered ConsoleCommand. The line is split at its spaces:
 * the first two words pick the command from the shared registry, and the rest go to Run, which
 * converts them to the function's parameters through the Read overloads. Lists, usage hints and
 * refusals go to the log.
 */
#include "devtools/console/Console_Command.h"

#include <algorithm>
#include <fmt/format.h>

#include "kit/Log.h"
#include "kit/Numbers.h"
#include "kit/Text.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

namespace Quorvix::Console {

const Named<Console_Command, Base> named("Quorvix.Console.Console_Command");

namespace {

// Two spaces in a row have an empty word between them.
ConsoleCommand::Words WordsOf(std::string_view line) {
    ConsoleCommand::Words words;
    // After each pass line holds the part not yet split: "save log" gives "save" and leaves "log".
    for (std::size_t end; (end = line.find(' ')) != line.npos; line.remove_prefix(end + 1))
        words.emplace_back(line.substr(0, end));
    // The rest is added even if it is empty, so the result has at least one word.
    words.emplace_back(line);
    return words;
}

void ListCommands() {
    std::string list = "List of commands:\n";
    for (const ConsoleCommand* command : ConsoleCommand::All())
        list += fmt::format("{} {}\n", command->space, command->name);
    LogInfo(ConsoleCommand::All().empty() ? list + "No command founded!" : list);
}

std::string UsageOf(const ConsoleCommand& command) {
    std::string usage = command.name + "(";
    for (const std::string& parameter : command.parameters) usage += parameter + " ";
    return usage + ")";
}

}  // namespace

// Created by the first call, so commands that are global objects can register whatever the order
// in which files are initialised.
std::vector<const ConsoleCommand*>& ConsoleCommand::All() {
    static std::vector<const ConsoleCommand*> all;
    return all;
}

void ConsoleCommand::Read(const std::string& word, bool& value) { value = Lowered(word) == "true"; }
// A word that is no number gives 0 and the command still runs.
void ConsoleCommand::Read(const std::string& word, int& value) { value = ToNumber<int>(word).value_or(0); }
void ConsoleCommand::Read(const std::string& word, float& value) { value = ToNumber<float>(word).value_or(0); }

void Console_Command::RunCommand() { RunCommand(userInput->GetText()); }

void Console_Command::RunCommand(const std::string& line) {
    if (Lowered(line) == "help") return ListCommands();
    LogInfo("Execute: " + line);
    ConsoleCommand::Words words = WordsOf(line);
    if (words.size() < 2) return LogInfo("Nothing to execute!");
    const auto& all = ConsoleCommand::All();
    // Typed words are lowered but registered ones are not, so a command registered with a capital
    // letter is never found.
    const auto found = std::ranges::find_if(all, [&words](const ConsoleCommand* command) {
        return command->space == Lowered(words[0]) && command->name == Lowered(words[1]);
    });
    if (found == all.end()) return LogInfo("Command not found!");
    words.erase(words.begin(), words.begin() + 2);
    const ConsoleCommand& command = **found;
    // Without parameters surplus words are ignored, so "save log now" still runs. Otherwise the
    // count must match, because the conversion takes one word for each parameter without checking
    // the range.
    if (!command.parameters.empty() && words.size() != command.parameters.size()) return LogInfo(UsageOf(command));
    command.Run(words);
}

void Console_Command::Describe(Fields& field) {
    Base::Describe(field);
    field("userInput", userInput);
    field.Call("RunCommand", static_cast<void (Console_Command::*)()>(&Console_Command::RunCommand));
}

}  // namespace Quorvix::Console
