/*
 * Fills the rows and headings of the developer panel. A group places a row from a template for
 * each command it is given, and the row shows the command's name, shortcut and color. A tap goes
 * back to the manager, which decides whether to ask for parameters or run the command at once.
 */
#include "devtools/DevelopmentRows.h"

#include <array>
#include <fmt/ranges.h>

#include "devtools/DevelopmentToolManager.h"
#include "kit/ValueType.h"
#include "runtime/templates/Template.h"

const Named<DevelopmentCommand, Base> namedDevelopmentCommand("DevelopmentCommand");
const Named<DevelopmentGroup, Base> namedDevelopmentGroup("DevelopmentGroup");

namespace {

// The enum's number is the index, so the order here has to follow DevOptionColor. Number 2 gives
// blue, and a number past the eight colors makes at() throw.
Color ColorOf(DevOptionColor color) {
    static constexpr std::array<Color, 8> colors = {
        Color{0, 0, 0, 0}, Color{1, 0, 0, 1}, Color{0, 0, 1, 1}, Color{1, 0, 1, 1},
        Color{1, 1, 1, 1}, Color{0, 1, 1, 1}, Color{0, 1, 0, 1}, Color{1, 235 / 255.f, 4 / 255.f, 1}};
    return colors.at(static_cast<std::size_t>(color));
}

}  // namespace

void DevelopmentCommand::Init(const DevCommand& command, DevelopmentToolManager& newManager) {
    commandInfo = command;
    manager = newManager;
    commandNameText->SetText(command.name);
    // The keys "LeftShift" and "D" show as "LeftShift+D", and a command without keys shows an
    // empty text.
    shortcutText->SetText(fmt::format("{}", fmt::join(command.keyCodes, "+")));
    colorBand->SetColor(ColorOf(command.color));
}

void DevelopmentCommand::Execute() { manager->Execute(*commandInfo); }

void DevelopmentCommand::Describe(Fields& field) {
    Base::Describe(field);
    field("commandNameText", commandNameText);
    field("shortcutText", shortcutText);
    field("colorBand", colorBand);
    field.Call("Execute", &DevelopmentCommand::Execute);
}

void DevelopmentGroup::AddCommand(const DevCommand& command, DevelopmentToolManager& manager) {
    Template::Find("Moldes/devtools/DevelopmentCommand")->Place<DevelopmentCommand>(*commands)->Init(command, manager);
}

void DevelopmentGroup::Describe(Fields& field) {
    Base::Describe(field);
    field("gourpNameText", gourpNameText);
    field("commands", commands);
}
