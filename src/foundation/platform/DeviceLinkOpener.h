#pragma once

#include "foundation/base/StoreFunctionalityManager.h"
#include "runtime/device/Device.h"

// Lets the device choose the app for a link. Store links have schemes of their own, which lead to the right app.
class DeviceLinkOpener : public LinkOpener {
  public:
    explicit DeviceLinkOpener(Device& device) : device(device) {}
    void Open(const std::string& link, Action, std::string_view) override { device.OpenLink(link); }

  private:
    Device& device;
};
