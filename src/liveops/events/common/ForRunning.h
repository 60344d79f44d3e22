#pragma once

#include <functional>

#include "liveops/core/BrisquelLiveOpsManager.h"

// A callback for the controller that is running when the call comes, for instance after a payment. New data may have
// replaced the controller in the meantime.
//
//     Purchase::Buy({.package = package, .page = "Karting"}, ForRunning<Karting>(&Karting::ShowWhatWasBought));
template <class Controller, class Command>
Delegate<> ForRunning(const Command& command) {
    const auto call = [command] {
        if (const Ptr<Controller> running = Running<Controller>()) std::invoke(command, *running);
    };
    return {ServiceLocator::Find<BrisquelLiveOpsManager>(), call};
}
