#pragma once

#include <functional>

#include "liveops/core/BrisquelLiveOpsManager.h"

// A call for the controller that plays by then, as when a payment comes: new data may have made it anew.
//
//     Purchase::Buy({.package = package, .page = "Karting"}, ForRunning<Karting>(&Karting::ShowWhatWasBought));
template <class Controller, class Command>
Delegate<> ForRunning(const Command& command) {
    const auto call = [command] {
        if (const Ptr<Controller> running = Running<Controller>()) std::invoke(command, *running);
    };
    return {ServiceLocator::Find<BrisquelLiveOpsManager>(), call};
}
