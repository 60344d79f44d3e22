/*
 * Runs the developer panel: it builds the rows, opens and closes the panel, and starts commands
 * from a tap or a shortcut. A tapped command with parameters goes through the prompt, which runs
 * it and then calls OnExecuted; one without is run here and takes the same last step. Lines from
 * the log arrive through a signal, and errors among them are passed on.
 */
#include "devtools/DevelopmentToolManager.h"

#include <optional>

#include "devtools/CommandInputPrompt.h"
#include "devtools/DevelopmentRows.h"
#include "devtools/console/FPSProfiler.h"
#include "kit/ValueType.h"
#include "runtime/interface/Input.h"
#include "runtime/scene/Scenes.h"
#include "runtime/templates/Template.h"

namespace {

const Named<DevelopmentToolManager, Base> named("Zoror3.Development.Base.DevelopmentConsole.DevelopmentToolManager");

// "LeftShift" or a letter.
std::optional<Key> KeyOf(const std::string& name) {
    if (name == "LeftShift") return Key::Shift;
    if (name.size() != 1 || name[0] < 'A' || name[0] > 'Z') return {};
    // Counts on the letters following each other in Key, as in "C", which is two after Key::A.
    return static_cast<Key>(static_cast<int>(Key::A) + name[0] - 'A');
}

// Whether all keys are held, and at least one of them was pressed in this frame.
bool ArePressed(const std::vector<std::string>& keyCodes) {
    // Stays false for an empty list, so a command without keys never starts from here. With
    // LeftShift held, the frame in which D goes down gives true, and the next one, with both
    // merely held, gives false.
    bool isAnyNew = false;
    for (const std::string& name : keyCodes) {
        const std::optional<Key> key = KeyOf(name);
        if (!key || !(Input::IsDown(*key) || Input::WentDown(*key))) return false;
        isAnyNew |= Input::WentDown(*key);
    }
    return isAnyNew;
}

}  // namespace

Ptr<DevelopmentToolManager> DevelopmentToolManager::Open() {
    if (!DevelopmentToolSettings::AreToolsEnabled()) return nullptr;
    Node& scene = Scenes::AddEmpty("DevelopmentTools");
    // Keeps the scene, and the panel in it, when the game moves on to another one.
    Scenes::Keep(scene);
    return Template::Find("Moldes/devtools/DevelopmentToolManager")->Place<DevelopmentToolManager>(scene);
}

void DevelopmentToolManager::OnCreated() {
    errors = log->Logged.Connect(*this, &DevelopmentToolManager::CheckForErrors);
    CreateGroups();
}

void DevelopmentToolManager::CreateGroups() {
    // The rows point to the commands in this list, so it must not change while they exist.
    groups = DevOptions::All();
    for (const DevOptionGroup& group : groups) {
        const auto heading =
            Template::Find("Moldes/devtools/DevelopmentGroup")->Place<DevelopmentGroup>(*groupsContainer);
        heading->Init(group.name);
        for (const DevCommand& command : group.commands)
            if (!command.ignore) heading->AddCommand(command, *this);
    }
}

void DevelopmentToolManager::Start() {
    groupsView->SetPosition({0, 1});
    // Hidden directly and not through Toggle, so no listener hears of a closing at the start.
    toolsPanel->SetActive(false);
}

void DevelopmentToolManager::Update() {
    // Comes before the check for typing, so those frames are counted too.
    ServiceLocator::Find<FPSProfiler>().CountFrame();
    // While the user is typing, keys are letters and not shortcuts.
    if (Input::WantsText()) return;
    for (const DevOptionGroup& group : groups)
        for (const DevCommand& command : group.commands)
            if (ArePressed(command.keyCodes)) command.Run();
}

void DevelopmentToolManager::Toggle() {
    // IsOpen is asked again below, after the change, so the signal tells the new state.
    toolsPanel->SetActive(!IsOpen());
    (IsOpen() ? onToolsPanelOpened : onToolsPanelClosed).Raise();
}

void DevelopmentToolManager::Execute(const DevCommand& command) {
    if (!command.parameters.empty()) return commandInputPrompt->Init(command);
    command.Run();
    OnExecuted(command);
}

void DevelopmentToolManager::OnExecuted(const DevCommand& command) {
    // Without the check of IsOpen, Toggle would open a panel that is already closed.
    if (command.shouldAutoClose && IsOpen()) Toggle();
}

void DevelopmentToolManager::CheckForErrors(const DevLog::Line& line) {
    if (line.level == LogLevel::Error) onErrorDetected.Raise();
}

void DevelopmentToolManager::Describe(Fields& field) {
    Base::Describe(field);
    field("toolsPanel", toolsPanel);
    field("groupsView", groupsView);
    field("groupsContainer", groupsContainer);
    field("commandInputPrompt", commandInputPrompt);
    field.Call("Toggle", &DevelopmentToolManager::Toggle);
}
