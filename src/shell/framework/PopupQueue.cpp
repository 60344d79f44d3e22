#include "shell/framework/PopupQueue.h"

#include "kit/Type.h"
#include "runtime/scene/Time.h"
#include "shell/framework/GameManager.h"

const Named<PopupQueue, Base> named("Quorvix.PopupQueue");

void PopupQueue::Add(float delay, Delegate<> call) { commands.push_back({delay, std::move(call)}); }

void PopupQueue::Update() {
    const Ptr<GameManager> manager = GameManager::Instance();
    if (commands.empty() || (manager && manager->CurrentPopup())) return;
    if (commands.front().delay > 0.001f) {
        delayCounter += Time::Delta();
        if (delayCounter < commands.front().delay) return;
        delayCounter = 0;
    }
    const Command command = std::move(commands.front());
    commands.pop_front();
    command.call();
}
