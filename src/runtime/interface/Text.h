#pragma once

#include <string>
#include <string_view>

#include "kit/Signal.h"
#include "runtime/drawing/TextLayout.h"
#include "runtime/interface/Graphic.h"
#include "runtime/interface/Pointer.h"

// Shows a text. Persian letters are joined and put in the right order. Size, alignment, wrapping, fitting and marks are
// set by the TextStyle, the colour by the Graphic. By default touches pass through it.
class Text : public Graphic {
  public:
    Text() { touchable = false; }

    const std::string& GetText() const { return text; }
    void SetText(std::string_view value);
    const TextStyle& Style() const { return style; }
    void SetStyle(const TextStyle& value);
    void SetAlignment(TextAlignment value);
    void SetFontSize(float value);
    void SetArc(float degrees);

    Vector2 PreferredSize() const override;  // of the text shown, wrapped at the node's width if it wraps
    Vector2 PreferredSize(std::string_view other) const;
    const TextLayout& Layout() const;

    void Describe(Fields& field) override;

  protected:
    std::optional<Rect> Bounds() const override;
    void Draw(DrawingList& list, const Matrix& world, const Paint& paint) override;

  private:
    void Changed();

    std::string text;
    TextStyle style;
    mutable TextLayout layout;
};

// Makes the links in its node's text touchable.
class TextLinks : public Script, public ClickHandler {
  public:
    Signal<std::string> Clicked;  // with the name in <link=name>
    void OnClick(const PointerEvent& event) override;

  protected:
    void OnCreated() override { GetNode().Get<Text>()->SetTouchable(true); }
};
