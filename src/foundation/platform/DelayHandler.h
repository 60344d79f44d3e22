#pragma once

#include "foundation/platform/Base.h"
#include "runtime/templates/Reaction.h"

// Does something some seconds after it was started. Starting it again begins the wait anew.
class DelayHandler : public Base {
  public:
    void StartTimer();
    void StopTimer();

    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    Routine Wait();

    std::string id;  // only for readers of the template
    float duration = 0;
    bool autoStart = false;
    Reaction timeoutEvent;
};
