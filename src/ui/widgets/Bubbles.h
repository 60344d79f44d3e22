#pragma once

#include <vector>

#include "foundation/platform/Base.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Layout.h"
#include "shell/framework/GameManager.h"
#include "ui/TextAdapter.h"

// A small speech bubble, which grows and shrinks. Calls to open or close it are ignored while it moves.
class BubbleBase : public Base {
  public:
    void Open();
    void Close();
    bool IsOpen() const { return isOpen; }
    void SetCloseOnOutsideClick();  // any touch closes it

    virtual void SetAutoSize();  // fits it around its content
    void SetSize(Vector2 size) { bubbleMainPart->SetSize(size); }
    void SetPosition(Vector3 worldPosition) { mainContainer->SetWorldPosition(worldPosition); }
    void SetParent(Node& parent) { GetNode().SetParent(parent); }

    void Describe(Fields& field) override;

  protected:
    Node& Body() const { return *bubbleMainPart; }

  private:
    Ref<Node> mainContainer;   // the part that grows
    Ref<Node> bubbleMainPart;  // the bubble without its tail
    float sizeOffset = 1.2f;   // relative to its content
    bool isOpen = false;
};

// A bubble that shows things in rows.
class GridyBubble : public BubbleBase {
  public:
    void SetSceneNodesAsChild(const std::vector<Ref<Node>>& sceneNodes, float scale);  // replaces the previous ones
    void SetAutoSize() override;

    void Describe(Fields& field) override;

  private:
    Ref<GridLayout> layoutGroup;
    Vector2 gridChildsPosition;  // in their cells
    std::vector<Ref<Node>> gridChilds;
};

// The bubble of a button, made from the template that is named after its type. If the bubble is destroyed, a new one is
// made next time.
template <std::derived_from<BubbleBase> TBubble>
class BubbleHandler : public virtual Living {
  public:
    BubbleHandler() { Bubble(); }

    TBubble& Bubble() {
        if (!bubble) {
            const GameManager& manager = *GameManager::Instance();
            const std::string path = manager.MoldePath() + std::string(TypeOf<TBubble>().ShortName());
            bubble = *Template::Find(path)->Place<TBubble>(manager.GetCanvas().GetNode());
        }
        return *bubble;
    }
    void SetOpenerButton(Button& button) { clicks = button.Clicked.Connect(*this, &BubbleHandler::OpenBubble); }
    void OpenBubble() { Bubble().Open(); }
    void CloseBubble() {
        if (bubble) bubble->Close();
    }

  private:
    Ref<TBubble> bubble;
    Connection clicks;
};

// A label that moves along a progress bar. Its own node is as wide as the bar.
class ProgressBarBubble : public Base {
  public:
    void Setup(std::string_view newText, float progressAmount);

    void Describe(Fields& field) override;

  private:
    Ref<Node> bubble;
    Ref<TextAdapter> text;
};
