#pragma once

#include "board/view/MoldeDatabases.h"

// Some pieces look different in the editor, or are only visible there. Their templates are the children of these
// databases, with the names of their classes. All others look as in a level.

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

// Shows something about a square that players do not see. It lies over the tiles.
class SquareSignPresenter : public CellAttachmentPresenter {
  protected:
    void InternalSetup() override;
};

// Shows where tiles enter the board, and which ones, unless they are beads.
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
