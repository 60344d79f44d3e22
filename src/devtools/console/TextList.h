#pragma once

#include <string>
#include <vector>

#include "foundation/platform/Base.h"
#include "runtime/interface/ScrollView.h"
#include "runtime/interface/Text.h"

// Coloured lines below each other, however many there are. Only the visible ones have a node.
class TextList : public Base {
  public:
    void Append(std::string text, Color color);
    void ChangeLast(std::string text);
    void Clear();
    void ShowLast();
    std::vector<std::string> Shown() const;  // in their order, from the first in sight

    void Describe(Fields& field) override;

  protected:
    void LateUpdate() override;

  private:
    struct Line {
        std::string text;
        Color color;
        float top = 0, height = 0;  // down from the first
        Ref<Text> visual = {};
    };
    void Show(Line& line);

    Ref<ScrollView> scroll;
    Ref<Text> textVisual;  // the sample of a line
    std::vector<Line> lines;
};
