#pragma once

// Starts the reporting of crashes, on devices that have a service for it.
class AppCenterInitializer {
  public:
    AppCenterInitializer();
};
