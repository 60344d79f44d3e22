#pragma once

#include "foundation/base/ServiceLocator.h"
#include "runtime/device/Device.h"

// A device registered as a service, so that everybody can find it: ServiceLocator::Find<Device>().IsOnline().
template <class Kind>
class DeviceService : public Kind, public virtual Service {
  public:
    using Kind::Kind;
};
