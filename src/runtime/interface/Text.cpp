/*
 * Keeps a string and its style, lays them out on request and hands the result to the drawing list.
 * The setters lead through SetText or SetStyle to Changed, so setting an equal value causes no
 * redraw. Drawing and the search for touched links both use Layout, so they work from the same
 * text, style and rectangle.
 */
#include "runtime/interface/Text.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/drawing/DrawingList.h"
#include "runtime/scene/Runtime.h"

const Named<Text, Graphic> namedText("Runtime.Text");
const Named<TextLinks, Script> namedTextLinks("Runtime.TextLinks");

// Layouts and fitters follow the text's size.
void Text::Changed() {
    Redraw();
    // The string and style can be set while there is no node yet, and then there is no layout to
    // mark.
    if (HasNode()) GetNode().MarkLayout();
}

void Text::SetText(std::string_view value) {
    if (value == text) return;
    text = value;
    Changed();
}

void Text::SetStyle(const TextStyle& value) {
    if (value == style) return;
    style = value;
    Changed();
}

void Text::SetAlignment(TextAlignment value) {
    // Works on a copy because SetStyle compares it with the present style. If `style` were edited
    // in place, no difference would be found and nothing redrawn.
    TextStyle changed = style;
    changed.alignment = value;
    SetStyle(changed);
}

void Text::SetFontSize(float value) {
    TextStyle changed = style;
    changed.size = value;
    SetStyle(changed);
}

void Text::SetArc(float degrees) {
    TextStyle changed = style;
    changed.arc = degrees;
    SetStyle(changed);
}

Vector2 Text::PreferredSize() const { return PreferredSize(text); }

Vector2 Text::PreferredSize(std::string_view other) const {
    Font& font = Runtime::Get().GetFont();
    // Wrapped text is measured against the node's present width, so its answer changes when the
    // node is resized.
    if (style.wrap) return TextLayout::PreferredSize(font, other, style, GetNode().Size().x);
    return TextLayout::PreferredSize(font, other, style);
}

const TextLayout& Text::Layout() const {
    // All inputs are passed on each call, so no setter has to mark the layout as outdated. The
    // returned reference is to the one shared member, which the next call may change.
    layout.Set(Runtime::Get().GetFont(), text, style, GetNode().LocalRect());
    return layout;
}

// A text may run over its node's rectangle. This says how far at most, without laying the text out, which saves that
// work for the hidden rows of a list.
std::optional<Rect> Text::Bounds() const {
    const Rect own = GetNode().LocalRect();
    // Without wrapping, each byte counts as one font size to either side: 10 bytes at size 20
    // allow 200 units left and right, and 40 above and below. With wrapping it is 20 at the sides
    // and 80 above and below.
    const Vector2 over{style.wrap ? style.size : style.size * static_cast<float>(text.size()),
                       style.size * (style.wrap ? 4.f : 2.f)};
    return Rect{own.x - over.x, own.y - over.y, own.width + 2 * over.x, own.height + 2 * over.y};
}

// Text that wraps needs some width. Without any it would be a column of single letters.
void Text::Draw(DrawingList& list, const Matrix& world, const Paint& paint) {
    const bool hasRoom = !style.wrap || GetNode().LocalRect().width > 0;
    if (hasRoom && !text.empty()) list.DrawText(world, Layout(), paint);
}

void Text::Describe(Fields& field) {
    Graphic::Describe(field);
    field("text", text);
    field("size", style.size);
    field("alignment", style.alignment);
    field("wrap", style.wrap);
    field("smallestSize", style.smallestSize);
    field("lineSpacing", style.lineSpacing);
    field("bold", style.bold);
    field("italic", style.italic);
    field("marks", style.marks);
    field("outlineColor", style.outlineColor);
    field("outline", style.outline);
    field("shadowColor", style.shadowColor);
    field("shadow", style.shadow);
    field("shadowSoftness", style.shadowSoftness);
    field("arc", style.arc);
}

void TextLinks::OnClick(const PointerEvent& event) {
    const Vector2 place = event.PositionOn(GetNode());
    // The first link that contains the place wins, and a touch beside the links raises nothing.
    for (const TextLayout::Link& link : GetNode().Get<Text>()->Layout().Links())
        if (link.rect.Contains(place)) return Clicked.Raise(link.name);
}
