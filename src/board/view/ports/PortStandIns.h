#pragma once

#include <memory>

#include "foundation/platform/Base.h"

class IGameplayController;

// Answers for every port of the rules that nobody else shows: the first handler of a kind counts, so these come last.
class PortStandIns : public Base {
  public:
    PortStandIns();
    ~PortStandIns() override;

    void AddTo(IGameplayController& gameplayController);

  private:
    struct Ports;
    std::unique_ptr<Ports> ports;
};
