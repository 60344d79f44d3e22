#pragma once

#include "board/view/MoldeDatabases.h"

// Some pieces look different in the editor, or are seen only there. Their templates are the children of these
// databases, named like their kinds; all others look as in a level.

class EditorTileMoldeDatabase : public Base, public TileMoldeDatabase {
  public:
    TilePresenter& PresenterMoldeFor(const Type& kind) override;

  protected:
    void OnCreated() override;

  private:
    Ref<TileMoldeDatabase> original;
};

class EditorCellAttachmentMoldeDatabase : public Base, public CellAttachmentMoldeDatabase {
  public:
    CellAttachmentPresenter& PresenterMoldeFor(const CellAttachment& attachment) override;

  protected:
    void OnCreated() override;

  private:
    Ref<CellAttachmentMoldeDatabase> original;
};

// What players do not see of a square. It lies over the tiles.
class SquareSignPresenter : public CellAttachmentPresenter {
  protected:
    void InternalSetup() override;
};

// Where tiles enter the board, and which, if they are no beads.
class TileSourcePresenter : public SquareSignPresenter {
  protected:
    std::vector<PieceDetail> Details() const override;
};

// How many fireflies are in a jar.
class FireflyJarAmountDisplayer : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    Ref<Text> amountText;
};
