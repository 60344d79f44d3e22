#pragma once

#include <memory>

// Registers what answers for the parts of the game that are still to come, for as long as this lives.
class StandIns {
  public:
    StandIns();
    ~StandIns();

  private:
    struct Services;
    std::unique_ptr<Services> services;
};
