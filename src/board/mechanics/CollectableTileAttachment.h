#pragma once

#include "board/engine/PresentationHandler.h"
#include "board/model/Tile.h"
#include "kit/Delegate.h"

// Live events put things on the pieces of a level, and the player collects each by hitting its piece. The board knows
// nothing of them. An event brings small classes of its own: the attachment, its factory and two handlers
// (AttachmentGenerationHandler.h, AttachmentHitHandler.h), and adds a CollectableTileAttachmentsGameplaySystem to the
// controller behind the tile sources.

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
    virtual void InternalHit() = 0;  // what the event makes of it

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
    int InLevelAttachmentsCountLimit = 0;  // with those of the start
    // How many new tiles that could have carried one go without, between two that do.
    int RequiredPassedGenerationTurnsCountMin = 0;
    int RequiredPassedGenerationTurnsCountMax = 0;
};
