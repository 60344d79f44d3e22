/*
 * Makes queued calls one per update, oldest first, and stands still while a popup is open. The
 * queue is static and so outlives a scene's instance, while the time counted for the front call
 * belongs to the instance.
 */
#include "shell/framework/PopupQueue.h"

#include "kit/Type.h"
#include "runtime/scene/Time.h"
#include "shell/framework/GameManager.h"

const Named<PopupQueue, Base> named("Quorvix.PopupQueue");

void PopupQueue::Add(float delay, Delegate<> call) { commands.push_back({delay, std::move(call)}); }

void PopupQueue::Update() {
    constexpr float NoDelay = 0.001f;  // seconds; a shorter delay counts as none
    const Ptr<GameManager> manager = GameManager::Instance();
    // An open popup only pauses the count: the time already gathered for the front call is kept.
    if (commands.empty() || (manager && manager->CurrentPopup())) return;
    if (commands.front().delay > NoDelay) {
        delayCounter += Time::Delta();
        if (delayCounter < commands.front().delay) return;
        delayCounter = 0;
    }
    // Taken out before it runs, so a call may itself add to the queue, and the command lives on as
    // a local until the call returns.
    const Command command = std::move(commands.front());
    commands.pop_front();
    command.call();
}
