#pragma once

#include <string_view>
#include <vector>

#include "runtime/scene/Script.h"

// Knows which scripts need a call in each frame, so that all others cost nothing.
class FrameCalls {
  public:
    void Add(Script& script);
    void Start();
    void Update();
    void LateUpdate();
    void FixedUpdate();
    void ForgetDestroyed();

  private:
    struct List {
        std::vector<Script*> scripts;
        std::uint8_t bit;  // in Script::listed
    };
    template <class Call>
    void Run(List& list, std::string_view name, Call call);

    std::vector<Script*> starting;
    List updates{{}, 1};
    List lateUpdates{{}, 2};
    List fixedUpdates{{}, 4};
};

// Calls `function` for a script. An exception is logged with the node's path and goes no further.
template <class Function>
void RunGuarded(const Script& script, std::string_view call, Function function);
void LogFailure(const Script& script, std::string_view call);  // only within a catch

template <class Function>
void RunGuarded(const Script& script, std::string_view call, Function function) {
    try {
        function();
    } catch (...) {
        LogFailure(script, call);
    }
}
