#pragma once

#include "devtools/DevLog.h"
#include "devtools/console/TextList.h"
#include "runtime/interface/Toggle.h"

namespace Quorvix::Console {

// Shows the game's log on the screen from the moment it is switched on.
class Logger : public Base {
  public:
    bool Enabled() const { return enable; }
    void SetEnabled(bool value);
    void Toggle() { SetEnabled(!enable); }
    void AddToLog(const std::string& text, Color color);
    void Clear();

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;
    void FixedUpdate() override;

  private:
    struct LogText {
        std::string VisualText() const;
        std::string text;
        int repeated = 1;
    };
    void HandleLog(const DevLog::Line& line);
    void Append(const std::string& text, Color color);
    void SaveLog() const;
    static void Save();

    Ref<TextList> scroll;
    Ref<::Toggle> autoScroll;
    bool enable = false;
    bool wasShown = false;
    std::vector<LogText> textList;
    std::vector<std::pair<std::string, Color>> pending;  // one of them moves into the view in each step
    Connection logged;
};

}  // namespace Quorvix::Console
