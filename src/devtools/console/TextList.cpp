/*
 * Keeps the place and height of each line, but creates a node just for those in sight. Append
 * measures the text with the sample and extends the content; LateUpdate then compares the lines
 * with the visible range, copying the sample for those that enter and destroying the nodes of
 * those that leave.
 */
#include "devtools/console/TextList.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<TextList, Base> named("TextList");

void TextList::Append(std::string text, Color color) {
    // A line starts where the one before it ends: after a top of 40 and a height of 20 the next
    // top is 60.
    const float top = lines.empty() ? 0 : lines.back().top + lines.back().height;
    const float height = textVisual->PreferredSize(text).y;
    lines.push_back({std::move(text), color, top, height});
    scroll->Content()->SetHeight(top + height);
}

void TextList::ChangeLast(std::string text) {
    // The list must not be empty here. A line out of sight gets the new text when its node is
    // made.
    Line& last = lines.back();
    last.text = std::move(text);
    if (last.visual) last.visual->SetText(last.text);
}

void TextList::Clear() {
    for (const Line& line : lines)
        if (line.visual) line.visual->GetNode().Destroy();
    lines.clear();
    scroll->Content()->SetHeight(0);
    // A y of 1 is the start of the list, 0 its end.
    scroll->SetPosition({0, 1});
}

void TextList::ShowLast() { scroll->SetPosition({0, 0}); }

std::vector<std::string> TextList::Shown() const {
    std::vector<std::string> shown;
    for (const Line& line : lines)
        if (line.visual) shown.push_back(line.visual->GetText());
    return shown;
}

void TextList::LateUpdate() {
    const float first = scroll->Content()->AnchoredPosition().y;
    const float last = first + scroll->GetNode().Size().y;
    for (Line& line : lines) {
        // A line partly in sight counts too: with 50 to 150 visible, one from 40 to 60 is shown.
        const bool isInSight = line.top + line.height >= first && line.top <= last;
        if (isInSight && !line.visual) Show(line);
        if (!isInSight && line.visual) line.visual->GetNode().Destroy();
    }
}

void TextList::Show(Line& line) {
    Node& node = textVisual->GetNode().Copy(*scroll->Content());
    node.SetActive(true);
    node.SetHeight(line.height);
    // top counts downwards while y grows upwards, hence the minus.
    node.SetAnchoredPosition({0, -line.top, 0});
    line.visual = *node.Get<Text>();
    line.visual->SetText(line.text);
    line.visual->SetColor(line.color);
}

void TextList::Describe(Fields& field) {
    Base::Describe(field);
    field("scroll", scroll);
    field("textVisual", textVisual);
}
