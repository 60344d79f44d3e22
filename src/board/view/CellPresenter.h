#pragma once

#include "board/model/Cell.h"
#include "board/model/CellAttachment.h"
#include "board/view/PiecePresenter.h"

// The view of a layer of a square's floor.
class CellPresenter : public PiecePresenter {
  public:
    void Setup(::Cell& newCell);
    virtual void PlayHitAnimation(Delegate<> onCompleted);
    void Destroy();

    Cell& GetCell() const { return *cell; }

  protected:
    virtual void InternalSetup() {}

  private:
    Ptr<Cell> cell;
};

// The view of a wall, a rope, a portal and the like.
class CellAttachmentPresenter : public PiecePresenter {
  public:
    void Setup(CellAttachment& newAttachment);
    void PlayHitEffect(Delegate<> onCompleted);
    void Destroy();

    CellAttachment& Attachment() const { return *attachment; }

  protected:
    virtual void InternalSetup() {}

  private:
    Ptr<CellAttachment> attachment;
};
