#pragma once

#include "devtools/DevLog.h"
#include "devtools/console/TextList.h"
#include "runtime/interface/Toggle.h"

// The title of the console's window, by which it is dragged.
class MyConsoleGUI : public Base, public DragHandler {
  public:
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent&) override {}

    void Describe(Fields& field) override;

  private:
    Ref<Node> window;
    Vector2 grip;  // from the finger to the window's place
};

// A log window. It opens when its corner is tapped several times in a row; from then on each tap shows or hides it.
class MyConsole : public Base {
  public:
    void OnShow();
    void Clear();
    void SetCollapse(bool value);

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    void HandleLog(const DevLog::Line& line);
    void ShowLine(std::size_t index);
    void ShowAll();

    Ref<Node> window;
    Ref<TextList> list;
    int unlockTaps = 5;
    float unlockSeconds = 2;

    std::vector<DevLog::Line> logs;
    bool collapse = false;
    bool activated = false;
    int tapCount = 0;
    Connection logged;
};
