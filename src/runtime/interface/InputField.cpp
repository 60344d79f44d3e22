/*
 * Edits one line of UTF-8 text with a caret that is a byte position between two letters. Focus
 * asks for the keyboard and makes the field the writer; from then on OnType and OnKey change the
 * text through SetText, until Unfocus gives the keyboard back and reports the end. SetText puts
 * the caret at the end, so the editing methods set it again afterwards. ShowText brings the label,
 * its alignment and the placeholder up to date, while Update blinks and places the caret mark.
 */
#include "runtime/interface/InputField.h"

#include <algorithm>
#include <cctype>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/drawing/PersianText.h"
#include "runtime/scene/Time.h"

const Named<InputField, Control> named("Runtime.InputField");

namespace {

// In UTF-8 the bytes after the first one of a letter have the form 10xxxxxx.
bool IsInsideLetter(char byte) { return (byte & 0xC0) == 0x80; }

// Counts the bytes that begin a letter: "é" has two bytes, one of them inside the letter, and so
// counts as 1.
std::size_t LetterCount(std::string_view text) {
    return text.size() - std::count_if(text.begin(), text.end(), IsInsideLetter);
}

// Judges single bytes. Name and Email treat the bytes from 128 on alike, so a letter of several
// bytes is kept or dropped as a whole.
bool IsAllowed(char byte, InputContent content) {
    // std::isdigit and std::isalnum are undefined for negative values, which a plain char may
    // have.
    const auto value = static_cast<unsigned char>(byte);
    if (value < 32 || value == 127) return false;
    switch (content) {
        case InputContent::Number:
            return std::isdigit(value) || byte == '-';
        case InputContent::Decimal:
            return std::isdigit(value) || byte == '.' || byte == '-';
        case InputContent::Name:
            return value >= 128 || std::isalnum(value) || byte == ' ' || byte == '-' || byte == '\'';
        case InputContent::Email:
            return value < 128 && byte != ' ';
        default:
            return true;
    }
}

}  // namespace

void InputField::SetText(std::string_view value, Notice notice) {
    // An equal text leaves the caret where it is and tells nobody. Neither the content type nor
    // the limit is checked for texts set by code.
    if (value == text) return;
    text = value;
    caret = text.size();
    ShowText();
    if (notice == Notice::Silent) return;
    Changed.Raise(text);
    changed(text);
}

void InputField::Focus() {
    if (focused || !IsInteractable() || !IsActive()) return;
    focused = true;
    caret = text.size();
    blinkSince = Time::RealNow();
    // Asking before WriteTo keeps the keyboard open when the user goes from one field to another:
    // the count goes from 1 to 2, and back to 1 when the former writer ends.
    Input::WantText(true);
    Input::WriteTo(*this);
    ShowText();
}

void InputField::Unfocus() {
    if (!focused) return;
    // Cleared first, so that a listener which calls Unfocus again finds nothing to do. Each Focus
    // is thus matched by one WantText(false) and one Ended.
    focused = false;
    Input::WantText(false);
    ShowText();
    Ended.Raise(text);
    ended(text);
}

void InputField::Update() {
    if (!focused) return;
    // The mark changes twice per unit of time: 0.3 after the start gives 0, which is on, and 0.7
    // gives 1, which is off.
    const bool blinkOn = static_cast<int>((Time::RealNow() - blinkSince) * 2) % 2 == 0;
    if (caretMark) {
        caretMark->SetActive(blinkOn);
        PlaceCaret();
    }
}

void InputField::OnKey(Key key) {
    // Unfocus does not withdraw the field as writer, so keys may still arrive after the end.
    if (!focused) return;
    blinkSince = Time::RealNow();  // shows the caret at once, so that the user sees where it has gone
    if (key == Key::Backspace) EraseBefore();
    if (key == Key::Delete && caret < text.size()) {
        // Deleting forwards is a step over the next letter followed by erasing backwards.
        StepOn();
        EraseBefore();
    }
    if (key == Key::Home) caret = 0;
    if (key == Key::End) caret = text.size();
    // The arrows move the caret to the left or right on the screen. Persian text goes on to the left.
    if (key == Key::Left || key == Key::Right) (key == Key::Left) == IsPersian() ? StepOn() : StepBack();
    if (key != Key::Enter && key != Key::Back) return;
    Input::Use(Key::Back);
    Unfocus();
}

void InputField::OnType(std::string_view letters) {
    if (!focused) return;
    std::string allowed;
    for (const char byte : letters)
        if (IsAllowed(byte, content)) allowed += byte;
    if (characterLimit > 0)
        while (!allowed.empty() && LetterCount(text) + LetterCount(allowed) > std::size_t(characterLimit)) {
            while (IsInsideLetter(allowed.back())) allowed.pop_back();
            // Takes the first byte of the letter whose other bytes the inner loop has removed.
            // Only new letters are cut, from their end: with a limit of 5 and 4 letters present,
            // "1é" becomes "1".
            allowed.pop_back();
        }
    // Worked out before SetText moves the caret: 3 new bytes at caret 2 lead to 5.
    const std::size_t place = caret + allowed.size();
    SetText(std::string(text).insert(caret, allowed));
    caret = std::min(place, text.size());  // a listener may have changed the text
}

// Goes back to the first byte of the letter before the caret. In "aé" the caret moves from 3 over
// the inner byte at 2 to 1; at 0 it stays.
void InputField::StepBack() {
    while (caret > 0 && IsInsideLetter(text[--caret])) {
    }
}

// The counterpart of StepBack: in "éa" the caret goes from 0 past the inner byte at 1 to 2. It
// stops at the end of the text.
void InputField::StepOn() {
    while (caret < text.size() && ++caret < text.size() && IsInsideLetter(text[caret])) {
    }
}

void InputField::EraseBefore() {
    const std::size_t end = caret;
    StepBack();
    const std::size_t from = caret;
    // With the caret at 0 nothing is cut out, and SetText ignores the equal text.
    SetText(std::string(text).erase(from, end - from));
    caret = std::min(from, text.size());
}

void InputField::ShowText() {
    if (label) {
        label->SetText(Shown(text));
        Align();
    }
    if (placeholder) placeholder->SetActive(text.empty() && !focused);
    // Only hides the mark; while the field has the focus, Update decides whether it is seen.
    if (caretMark && !focused) caretMark->SetActive(false);
}

// Persian text begins at the right edge. If a text is longer than the label, its end is shown, where the user writes.
void InputField::Align() {
    // Remembered once, because SetAlignment below overwrites the style from which it is read.
    if (!alignment) alignment = label->Style().alignment;
    constexpr int Left = 0, Center = 1, Right = 2, Columns = 3;
    const float room = label->GetNode().Size().x;  // 0 until a layout has placed the field
    const bool runsOver = room > 0 && label->PreferredSize(Shown(text)).x > room;
    // An alignment is row * 3 + column. A Persian text that is too long turns an authored 5 (row
    // 1, right) into 3 (row 1, left), since its end lies on the left; other long texts go to the
    // right.
    const int authored = static_cast<int>(*alignment);
    int column = authored % Columns;
    if (runsOver || (column != Center && IsPersian())) column = IsPersian() == runsOver ? Left : Right;
    label->SetAlignment(static_cast<TextAlignment>(authored / Columns * Columns + column));
}

bool InputField::IsPersian() const {
    // Looks at the shown text, so a password is judged by its stars.
    const std::u32string letters = ToLetters(Shown(text));
    return NeedsJoining(letters) && StartOf(letters) != LineStart::Left;
}

// Places the caret after the letters that come before it. In Persian text these lie to its right.
void InputField::PlaceCaret() {
    if (!label) return;
    const float width = label->PreferredSize(Shown(text)).x;
    const float before = label->PreferredSize(Shown(std::string_view(text).substr(0, caret))).x;
    const Rect rect = label->GetNode().LocalRect();
    // The share of the free space to the left of the text: 0, 0.5 or 1. A centred text of width 80
    // in a label from 0 to 200 begins at 60. With 30 before the caret, the mark stands at 90, or
    // in Persian at 60 + 80 - 30 = 110.
    const float column = static_cast<float>(static_cast<int>(label->Style().alignment) % 3) / 2;
    const float place = rect.x + (rect.width - width) * column + (IsPersian() ? width - before : before);
    const Vector3 inWorld = label->GetNode().World() * Vector3(place, 0);
    caretMark->SetWorldPosition({inWorld.x, caretMark->WorldPosition().y, inWorld.z});
}

std::string InputField::Shown(std::string_view part) const {
    // One star for each letter, not for each byte, so the caret can be measured in the stars as
    // well.
    return content == InputContent::Password ? std::string(LetterCount(part), '*')
                                             : WithPersianLetters(std::string(part));
}

void InputField::OnClick(const PointerEvent&) { Focus(); }

void InputField::OnCreated() {
    if (label) {
        TextStyle asWritten = label->Style();
        asWritten.marks = false;
        label->SetStyle(asWritten);
    }
    ShowText();
}

void InputField::OnDisabled() {
    Control::OnDisabled();
    // Ends the writing properly; otherwise the wish for the keyboard would remain counted.
    Unfocus();
}

void InputField::Describe(Fields& field) {
    Control::Describe(field);
    field("text", text);
    field("content", content);
    field("characterLimit", characterLimit);
    field("label", label);
    field("placeholder", placeholder, {.optional = true});
    // This name stands for the node that marks the caret; the byte position is not described.
    field("caret", caretMark, {.optional = true});
    field("changed", changed);
    field("ended", ended);
}
