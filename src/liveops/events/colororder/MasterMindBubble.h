#pragma once

#include "foundation/platform/Base.h"
#include "liveops/events/colororder/MasterMindMainHandler.h"
#include "ui/TextAdapter.h"

namespace ColorOrder {

// What can be said about a full row whose counts lie in these ranges, both ends included.
struct ConditionalBubbleText {
    struct Between {
        int minimum = 0;
        int maximum = 7;
        void Describe(Fields& field);
        bool Holds(int count) const { return minimum <= count && count <= maximum; }
    };
    Between correct;
    Between wrong;
    Between placed;
    std::vector<std::string> texts;  // terms

    bool Fits(const RowFillResult& result) const;
    void Describe(Fields& field);
};

// The speech bubble of the pincushion.
class MasterMindBubble : public Base {
  public:
    void Greet() { Say(greetings); }
    void SayAbout(const RowFillResult& result);
    void SayNoPin() { Say(noPinTexts); }
    void SayLastPin() { Say(lastPinTexts); }  // the event is over, so no level brings another one

    void Describe(Fields& field) override;

  private:
    void Say(const std::vector<std::string>& terms);  // one of them

    Ref<Node> bubble;
    Ref<TextAdapter> bubbleText;
    std::vector<std::string> greetings;
    std::vector<std::string> noPinTexts;
    std::vector<std::string> lastPinTexts;
    std::vector<ConditionalBubbleText> bubbleTexts;
    float duration = 3.5f;
};

}  // namespace ColorOrder
