/*
 * Calls the per-frame methods of scripts and passes over those that leave them as in the base
 * class. Add compares a script's vtable with that of a plain Script and lists the script once for
 * each method it replaces. Start begins the new scripts, and the three list runs then call only
 * started ones. A script found disabled or destroyed during a run drops out and needs another Add
 * to come back.
 */
#include "runtime/scene/FrameCalls.h"

#include <cstring>
#include <fmt/format.h>

#include "kit/Log.h"
#include "kit/Type.h"

namespace {

// The entry for a virtual method in the object's vtable. The compiler stores the entry's offset in the method pointer,
// plus 1 on some processors.
template <class Method>
const void* Implementation(const Script& script, Method method) {
    std::uintptr_t place;
    std::memcpy(&place, &method, sizeof place);
    const char* vtable;
    std::memcpy(&vtable, static_cast<const void*>(&script), sizeof vtable);
    const void* implementation;
    // The method must be virtual, so that its pointer holds an offset. Clearing the lowest bit
    // removes the added 1: a stored 17 reads the entry at offset 16.
    std::memcpy(&implementation, vtable + (place & ~std::uintptr_t(1)), sizeof implementation);
    return implementation;
}

template <class Method>
bool Overrides(const Script& script, Method method) {
    static const Script plain;
    return Implementation(script, method) != Implementation(plain, method);
}

}  // namespace

void LogFailure(const Script& script, std::string_view call) {
    std::string reason = "unknown";
    try {
        // Rethrows the exception being handled to learn its type; with none being handled, this
        // ends the program.
        throw;
    } catch (const std::exception& failure) {
        reason = failure.what();
    } catch (...) {
    }
    LogError(
        fmt::format("{} of {} at {} failed: {}", call, TypeOf(script).FullName(), script.GetNode().Path(), reason));
}

void FrameCalls::Add(Script& script) {
    if (!script.started) starting.push_back(&script);
    const auto addTo = [&script](List& list, bool isWanted) {
        if (!isWanted || script.listed & list.bit) return;
        script.listed |= list.bit;
        list.scripts.push_back(&script);
    };
    addTo(updates, Overrides(script, &Script::Update));
    addTo(lateUpdates, Overrides(script, &Script::LateUpdate));
    addTo(fixedUpdates, Overrides(script, &Script::FixedUpdate));
}

void FrameCalls::Start() {
    // The size is read anew each time, so scripts added by a Start are started in this same pass.
    for (std::size_t i = 0; i < starting.size(); ++i) {
        Script& script = *starting[i];
        if (script.started || !script.toldEnabled || !script.IsLiving()) continue;
        // Set before the call, so that neither a throwing Start nor a second entry for the script
        // runs it again.
        script.started = true;
        RunGuarded(script, "Start", [&script] { script.Start(); });
    }
    starting.clear();
}

template <class Call>
void FrameCalls::Run(List& list, std::string_view name, Call call) {
    std::size_t kept = 0;
    const std::size_t count = list.scripts.size();  // scripts that join now are first called the next time
    for (std::size_t i = 0; i < count; ++i) {
        Script& script = *list.scripts[i];
        if (!script.toldEnabled || !script.IsLiving()) {
            // Without clearing the bit, a later Add would take the script for listed and skip it.
            script.listed &= ~list.bit;
            continue;
        }
        list.scripts[kept++] = &script;
        if (script.started) RunGuarded(script, name, [&] { call(script); });
    }
    // Closes the gap between the kept scripts and those that joined during the run.
    list.scripts.erase(list.scripts.begin() + kept, list.scripts.begin() + count);
}

void FrameCalls::Update() {
    Run(updates, "Update", [](Script& script) { script.Update(); });
}
void FrameCalls::LateUpdate() {
    Run(lateUpdates, "LateUpdate", [](Script& script) { script.LateUpdate(); });
}
void FrameCalls::FixedUpdate() {
    Run(fixedUpdates, "FixedUpdate", [](Script& script) { script.FixedUpdate(); });
}

void FrameCalls::ForgetDestroyed() {
    const auto isDestroyed = [](const Script* script) { return !script->IsLiving(); };
    std::erase_if(starting, isDestroyed);
    for (List* list : {&updates, &lateUpdates, &fixedUpdates}) std::erase_if(list->scripts, isDestroyed);
}
