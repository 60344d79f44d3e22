#include "liveops/events/common/Hooks.h"

#include <set>

#include "kit/Type.h"

void HangOn(HookContainer& hooks, HookItem& hook) {
    std::set<int> taken;
    for (const Ref<HookItem>& other : hooks.GetNode().FindAll<HookItem>())
        if (other.Get() != &hook) taken.insert(other->Priority());
    int priority = hook.Priority();
    while (taken.contains(priority)) ++priority;
    hook.SetHookPriority(priority);
    hooks.AddHookItem(hook);
}
