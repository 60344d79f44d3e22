#pragma once

#include "runtime/drawing/Sprite.h"
#include "runtime/drawing/TextLayout.h"
#include "runtime/interface/ReadingOrder.h"

// A script that adapts its node when a size or a child has changed. Apply is called once a frame, after all motion.
class LayoutScript : public Script {
  public:
    LayoutScript() { roles |= LaysOut; }
    static void ApplyAllOf(Node& node);

  protected:
    virtual void Apply() = 0;
};

// Places the active children of its node in their order whenever one of them is added, removed or resized. This happens
// before drawing; Rebuild does it at once.
class Layout : public LayoutScript {
  public:
    static void Rebuild(Node& node);  // with all layouts below it
    static Vector2 PreferredSizeOf(const Node& node);

    virtual Vector2 PreferredSize() const = 0;
    void Describe(Fields& field) override;

  protected:
    std::vector<Ptr<Node>> Placed() const;  // the children that it places
    Rect Inside() const;                    // without the padding

    const bool isFromTheRight = ReadingOrder::IsFromTheRight();
    Border padding;
    Vector2 spacing;
    TextAlignment alignment = TextAlignment::UpperLeft;
};

// Places one child after another, in a column or in a row in reading direction. `fillAcross` makes all children as high
// as the row or as wide as the column.
class LineLayout : public Layout {
  public:
    Vector2 PreferredSize() const override;
    void Describe(Fields& field) override;

  protected:
    explicit LineLayout(bool isRow) : isRow(isRow) {}
    void Apply() override;

  private:
    Vector2 SizeOf(const Node& child) const;

    bool isRow;
    bool preferredSizes = false;  // children get their preferred size instead of keeping their own
    bool fillAcross = false;
    bool fillAlong = false;  // shares the remaining space among the children
    bool fromLeft = false;   // the row begins at the left in every language
};
class RowLayout : public LineLayout {
  public:
    RowLayout() : LineLayout(true) {}
};
class ColumnLayout : public LineLayout {
  public:
    ColumnLayout() : LineLayout(false) {}
};

// Cells of one size, row after row from the top, each row in reading direction.
class GridLayout : public Layout {
  public:
    Vector2 PreferredSize() const override;
    void Describe(Fields& field) override;

  protected:
    void Apply() override;

  private:
    int Columns() const;

    Vector2 cellSize{100, 100};
    int columns = 0;  // 0: as many as fit
    bool lastRowInMiddle = false;
};

// Tells the layout around its node to ignore the node, or which size the node should get (0: its usual one).
class LayoutElement : public Script {
  public:
    bool IsIgnored() const { return ignored; }
    Vector2 PreferredSize() const { return preferred; }
    void Describe(Fields& field) override;

  private:
    bool ignored = false;
    Vector2 preferred;
};

// Makes its node as large as its text, picture or layout wants to be.
class ContentFitter : public LayoutScript {
  public:
    void Describe(Fields& field) override;

  protected:
    void Apply() override;

  private:
    bool width = true;
    bool height = true;
};

// Keeps its node's ratio of width to height: one of them follows the other, or the node fits into or covers its parent.
class AspectFitter : public LayoutScript {
  public:
    enum class Mode { WidthControlsHeight, HeightControlsWidth, FitInParent, EnvelopeParent };

    void Describe(Fields& field) override;

  protected:
    void Apply() override;

  private:
    Mode mode = Mode::WidthControlsHeight;
    float aspect = 1;
};
