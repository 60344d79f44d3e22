#pragma once

#include "board/engine/PresentationHandler.h"
#include "board/model/Tile.h"
#include "kit/Delegate.h"

// Live events can attach things to the tiles of a level, and the player collects them by hitting these tiles. The board
// itself knows nothing about this. An event has its own small classes for the attachment, its factory and two handlers
// (AttachmentGenerationHandler.h, AttachmentHitHandler.h). It adds a CollectableTileAttachmentsGameplaySystem to the
// controller, right after the tile sources.

class CollectableTileAttachmentPresentationPort : public virtual PresentationHandler {
  public:
    virtual void PlayHitEffect(Delegate<> onComplete) = 0;
    virtual void Destroy() = 0;
};

class CollectableTileAttachment : public virtual Living {
  public:
    explicit CollectableTileAttachment(CollectableTileAttachmentPresentationPort& presentationPort)
        : presentationPort(presentationPort) {}

    void Hit() {
        presentationPort->PlayHitEffect({*presentationPort, &CollectableTileAttachmentPresentationPort::Destroy});
        InternalHit();
    }

  protected:
    virtual void InternalHit() = 0;  // what the hit means for the event

  private:
    Ref<CollectableTileAttachmentPresentationPort> presentationPort;
};

template <class TAttachment>
class AttachmentFactory : public virtual Living {
  public:
    virtual bool IsReady() const = 0;  // the view's template has been loaded
    virtual TAttachment& CreateNewAttachmentTo(Tile& tile) = 0;
};

struct CollectableTileAttachmentsGenerationData {
    int InBoardAttachmentsCountLimit = 0;  // at once
    int InLevelAttachmentsCountLimit = 0;  // including those at the start
    // How many suitable new tiles get no attachment between two that do.
    int RequiredPassedGenerationTurnsCountMin = 0;
    int RequiredPassedGenerationTurnsCountMax = 0;
};
