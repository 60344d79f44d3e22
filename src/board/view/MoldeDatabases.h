#pragma once

#include <string>
#include <unordered_map>

#include "board/model/TileColor.h"
#include "board/view/CellPresenter.h"
#include "board/view/TilePresenter.h"
#include "foundation/base/ServiceLocator.h"

class Type;

// The templates of the pieces' views. The databases of a new level replace those of the last one, and another screen
// may register its own for a while. Each throws for a kind that has no template.

class TileMoldeDatabase : public virtual Service {
  public:
    virtual TilePresenter& PresenterMoldeFor(const Type& kind) = 0;
};

// The drawing for a kind of tile, for places where no such tile exists yet.
std::string DrawingOf(const Type& kind, TileColor color);

class CellAttachmentMoldeDatabase : public virtual Service {
  public:
    virtual CellAttachmentPresenter& PresenterMoldeFor(const CellAttachment& attachment) = 0;
};

// A folder with one template for each kind, in a file named after the kind. A file is read when the first piece of its
// kind appears.
class MoldeFolder {
  public:
    explicit MoldeFolder(std::string folder) : folder(std::move(folder)) {}
    Node& MoldeFor(const Type& kind, Node& home);

  private:
    std::string folder;
    std::unordered_map<const Type*, Ref<Node>> moldes;
};

class GameTileMoldeDatabase : public Base, public TileMoldeDatabase {
  public:
    TilePresenter& PresenterMoldeFor(const Type& kind) override;

  protected:
    void OnCreated() override { ServiceLocator::Replace<TileMoldeDatabase>(*this); }

  private:
    MoldeFolder moldes{"Moldes/board/tiles/"};
};
class GameCellAttachmentMoldeDatabase : public Base, public CellAttachmentMoldeDatabase {
  public:
    CellAttachmentPresenter& PresenterMoldeFor(const CellAttachment& attachment) override;

  protected:
    void OnCreated() override { ServiceLocator::Replace<CellAttachmentMoldeDatabase>(*this); }

  private:
    MoldeFolder moldes{"Moldes/board/attachments/"};
};
class CellMoldeDatabase : public Base, public virtual Service {
  public:
    CellPresenter& PresenterMoldeFor(const Cell& cell);

  protected:
    void OnCreated() override { ServiceLocator::Replace<CellMoldeDatabase>(*this); }

  private:
    MoldeFolder moldes{"Moldes/board/cells/"};
};
