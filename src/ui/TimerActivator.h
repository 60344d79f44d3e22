#pragma once

#include <string>

#include "foundation/platform/Base.h"
#include "ui/TextAdapter.h"

// A wait that goes on while the game is closed. Its timer is shown until it is over, and then the `ready` node.
class StoredWait : public Base {
  public:
    void ResetTimer();  // begins the wait
    float GetRemainTime() const { return remainTime; }

  protected:
    void Start() override;
    void Update() override;
    virtual void UpdateView();
    void DescribeWait(Fields& field, std::string_view readyName);

    Ref<TextAdapter> timerText;
    int delayTime = 0;  // seconds

  private:
    std::string uniqueString;  // the key under which its end is stored
    Ref<Node> ready;
    float remainTime = 0;
    float lastRemainTimeValue = 0;  // in whole seconds
};

class TimerCountDown : public StoredWait {
  public:
    void Describe(Fields& field) override;
};

// Also writes the time that is left.
class TimerActivator : public StoredWait {
  public:
    void Setup(int seconds) { delayTime = seconds; }
    void Describe(Fields& field) override;

  protected:
    void UpdateView() override;
};
