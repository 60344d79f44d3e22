/*
 * Collects the game's log while switched on and shows it in a scrolling list. HandleLog colours a
 * line by its level and queues it, FixedUpdate takes one line from the queue in each step, and
 * AddToLog cuts it into parts that Append adds to the view. textList mirrors the view's lines, so
 * that repeats can be counted and SaveLog can write them to a file. OnCreated also registers the
 * console commands for the log, the caches and the paths.
 */
#include "devtools/console/Logger.h"

#include <fmt/format.h>
#include <fstream>
#include <unistd.h>

#include "devtools/console/Console_Command.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/ServiceLocator.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/device/Device.h"
#include "runtime/scene/Scenes.h"
#include "shell/framework/DeviceData.h"

namespace Quorvix::Console {

const Named<Logger, Base> named("Quorvix.Console.Logger");

namespace {

constexpr Color Yellow{1, 0.92156863f, 0.015686275f, 1}, Red{1, 0, 0, 1}, Green{0, 1, 0, 1};

Device& TheDevice() { return ServiceLocator::Find<Device>(); }

// The longest text of one entry; less on small devices.
std::size_t MaxTextLength() {
    // Physical memory in megabytes; dividing the pages by 1024 before multiplying keeps the
    // intermediate value small.
    const long megabytes = sysconf(_SC_PHYS_PAGES) / 1024 * sysconf(_SC_PAGESIZE) / 1024;
    return megabytes <= 999 ? 2000 : 16000;
}

void ClearCache() {
    KeyValues().DeleteAll();
    LogInfo("Cache Cleared");
}
void ClearData() {
    ClearCache();
    DeviceData::Clear();
    LogInfo("Data Cleared");
}
void PathData() { LogInfo(TheDevice().DataFolder().string()); }
void PathCache() { LogInfo(TheDevice().CacheFolder().string()); }

}  // namespace

// A console command holds a plain function without an object, so the logger is looked up at the
// time of the call. Without one nothing happens.
void Logger::Save() {
    if (const Ptr<Logger> logger = Scenes::Find<Logger>(Search::Everything)) logger->SaveLog();
}

void Logger::OnCreated() {
    // Static, so that the commands are registered once, however many loggers are created, and stay
    // registered until the program ends.
    static const ConsoleCommand saveLog("save", "log", &Logger::Save), clearCache("clear", "cache", &ClearCache),
        clearData("clear", "data", &ClearData), pathData("path", "data", &PathData),
        pathCache("path", "cache", &PathCache);
    logged = ServiceLocator::Find<DevLog>().Logged.Connect(*this, &Logger::HandleLog);
    GetNode().SetActive(false);
}

void Logger::SetEnabled(bool value) {
    enable = value;
    GetNode().SetActive(value);
    // The start line is added when the logger is first switched on, not on later switches.
    if (value && !std::exchange(wasShown, true))
        AddToLog(fmt::format("Start Version {} on {} based on {}", TheDevice().Version(), DeviceData::DeviceId(),
                             TheDevice().Id()),
                 Green);
}

void Logger::HandleLog(const DevLog::Line& line) {
    // Lines that arrive while the logger is off are dropped, not kept for later.
    if (!enable || line.message.empty()) return;
    pending.emplace_back(line.message, line.level == LogLevel::Error     ? Red
                                       : line.level == LogLevel::Warning ? Yellow
                                                                         : Color::White);
}

void Logger::FixedUpdate() {
    if (pending.empty()) return;
    // This must be a copy, because the erase below destroys the entry.
    const auto [text, color] = pending.front();
    pending.erase(pending.begin());
    AddToLog(text, color);
}

// A long text is split so that its last part has the full length.
void Logger::AddToLog(const std::string& text, Color color) {
    static const std::size_t length = MaxTextLength();
    std::size_t start = 0;
    // The remainder comes first: with a length of 2000, a text of 4500 is cut at 500 and 2500. For
    // 4000 the first end is 0, and the check below skips that empty part. A text shorter than the
    // length skips the loop and is appended whole.
    for (std::size_t end = text.size() % length; end < text.size(); end += length) {
        if (end > start) Append(text.substr(start, end - start), color);
        start = end;
    }
    Append(text.substr(start), color);
}

void Logger::Append(const std::string& text, Color color) {
    // Compares with the plain text, not with the one shown, which may carry a count. A third equal
    // text turns the last line into "(3) text" and keeps its colour.
    if (!textList.empty() && textList.back().text == text) {
        ++textList.back().repeated;
        scroll->ChangeLast(textList.back().VisualText());
    } else {
        textList.push_back({text});
        scroll->Append(text, color);
    }
    if (autoScroll->IsOn()) scroll->ShowLast();
}

std::string Logger::LogText::VisualText() const { return repeated < 2 ? text : fmt::format("({}) {}", repeated, text); }

void Logger::Clear() {
    // Both are emptied together, since Append relies on the last entry here being the last line in
    // the view.
    textList.clear();
    scroll->Clear();
}

void Logger::SaveLog() const {
    std::filesystem::path path = TheDevice().CacheFolder();
    path += ".txt";
    // Binary mode leaves line ends as they are written; the loop itself puts a carriage return
    // before each line feed.
    std::ofstream file(path, std::ios::binary);
    for (const LogText& entry : textList)
        for (const char letter : entry.VisualText() + "\n") file << (letter == '\n' ? "\r" : "") << letter;
    // Closing writes out what is still buffered, so the check below also notices a failure at the
    // very end.
    file.close();
    if (!file) return LogError(fmt::format("{} cannot be written", path.string()));
    LogInfo("Saved to " + path.string());
}

void Logger::Describe(Fields& field) {
    Base::Describe(field);
    field("scroll", scroll);
    field("autoScroll", autoScroll);
    field.Call("Toggle", &Logger::Toggle);
    field.Call("Clear", &Logger::Clear);
}

}  // namespace Quorvix::Console
