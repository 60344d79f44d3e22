/*
 * Keeps the log lines it receives and shows them in a window that a series of quick taps unlocks.
 * HandleLog records a line and passes its index to ShowLine, which decides whether it appears;
 * changing the collapse setting replays all records through the same step. MyConsoleGUI moves the
 * window with the pointer.
 */
#include "devtools/console/MyConsole.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<MyConsoleGUI, Base> namedGui("MyConsoleGUI");
const Named<MyConsole, Base> named("MyConsole");

namespace {

Color ColorOf(LogLevel level) {
    if (level == LogLevel::Error) return {1, 0, 0, 1};
    if (level == LogLevel::Warning) return {1, 0.92156863f, 0.015686275f, 1};
    return Color::White;
}

}  // namespace

void MyConsoleGUI::OnBeginDrag(const PointerEvent& event) {
    // With the window at (100, 50) and the pointer at (130, 70), grip is (-30, -20). Dragging to
    // (150, 90) then puts the window at (120, 70), without a jump at the start.
    grip = window->AnchoredPosition().Flat() - event.PositionOn(*window->Parent());
}

void MyConsoleGUI::OnDrag(const PointerEvent& event) {
    window->SetAnchoredPosition(Vector3(grip + event.PositionOn(*window->Parent())));
}

void MyConsoleGUI::Describe(Fields& field) {
    Base::Describe(field);
    field("window", window);
}

void MyConsole::OnCreated() {
    logged = ServiceLocator::Find<DevLog>().Logged.Connect(*this, &MyConsole::HandleLog);
    window->SetActive(false);
}

void MyConsole::HandleLog(const DevLog::Line& line) {
    // Stored first, because ShowLine reads the line and its predecessor from logs.
    logs.push_back(line);
    ShowLine(logs.size() - 1);
}

void MyConsole::OnShow() {
    if (activated) return window->SetActive(!window->IsActive());
    ++tapCount;
    // Each tap expires by itself, so tapCount holds the taps of the last unlockSeconds. By default
    // the fifth tap must come within two seconds of the first.
    DelayCall(Seconds(unlockSeconds), [this] { --tapCount; });
    if (tapCount < unlockTaps) return;
    activated = true;
    window->SetActive(true);
}

void MyConsole::ShowLine(std::size_t index) {
    // Only direct neighbours are compared, and by message alone: A, A, B, A collapses to A, B, A.
    const bool isRepeated = index > 0 && logs[index - 1].message == logs[index].message;
    if (!collapse || !isRepeated) list->Append(logs[index].message, ColorOf(logs[index].level));
}

void MyConsole::ShowAll() {
    list->Clear();
    for (std::size_t i = 0; i < logs.size(); ++i) ShowLine(i);
}

void MyConsole::Clear() {
    logs.clear();
    list->Clear();
}

void MyConsole::SetCollapse(bool value) {
    collapse = value;
    ShowAll();
}

void MyConsole::Describe(Fields& field) {
    Base::Describe(field);
    field("window", window);
    field("list", list);
    field("unlockTaps", unlockTaps);
    field("unlockSeconds", unlockSeconds);
    field.Call("OnShow", &MyConsole::OnShow);
    field.Call("Clear", &MyConsole::Clear);
    field.Call("SetCollapse", &MyConsole::SetCollapse);
}
