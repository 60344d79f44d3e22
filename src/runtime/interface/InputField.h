#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "runtime/interface/Control.h"
#include "runtime/interface/Input.h"
#include "runtime/interface/Text.h"
#include "runtime/interface/Toggle.h"

enum class InputContent { Any, Number, Decimal, Name, Email, Password };

// A line of text that the user writes. A touch opens the device's keyboard; Enter, the back key or a touch elsewhere
// ends the writing.
class InputField : public Control, public ClickHandler, public WritingHandler {
  public:
    const std::string& GetText() const { return text; }
    void SetText(std::string_view value, Notice notice = Notice::Tell);

    bool IsFocused() const { return focused; }
    void Focus();
    void Unfocus();

    Signal<std::string> Changed;
    Signal<std::string> Ended;  // with the text as it is then

    void OnClick(const PointerEvent& event) override;
    void OnType(std::string_view letters) override;
    void OnKey(Key key) override;
    void OnTouchElsewhere() override { Unfocus(); }
    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;
    void OnDisabled() override;
    void Update() override;

  private:
    void StepBack();
    void StepOn();
    void EraseBefore();
    void ShowText();
    void Align();
    void PlaceCaret();
    bool IsPersian() const;
    std::string Shown(std::string_view part) const;

    std::string text;
    InputContent content = InputContent::Any;
    int characterLimit = 0;  // 0: none
    std::size_t caret = 0;   // in bytes, always between two letters
    bool focused = false;
    double blinkSince = 0;
    Ref<Text> label;
    std::optional<TextAlignment> alignment;  // the label's own
    Ref<Node> placeholder;
    Ref<Node> caretMark;
    Reaction changed;
    Reaction ended;
};
