/*
 * Hits the attachment of a given tile and remembers it until the next clearing, while a subclass
 * decides what can be hit and adds its own reaction.
 */
#pragma once

#include <vector>

#include "board/mechanics/CollectableTileAttachment.h"
#include "kit/Ordered.h"

// Collects the attachments of the tiles that are hit, each one once.
template <class TAttachment>
class AttachmentHitHandler : public virtual Living {
  public:
    using Attachments = OrderedMap<Ptr<Tile>, Ptr<TAttachment>>;

    void HitAttachmentsOfThisTile(const Attachments& allCurrentAttachments, Tile& tile) {
        const auto found = allCurrentAttachments.find(Ptr(tile));
        // Nothing changes for a tile without an attachment, one already hit since the last
        // clearing, or an attachment that the subclass refuses.
        if (found == allCurrentAttachments.end() || hittedAttachments.contains(Ptr(tile)) ||
            !CanAttachmentBeHit(*found->second))
            return;
        found->second->Hit();
        hittedAttachments[Ptr(tile)] = found->second;
        ++totalHittedAttachmentsCount;
        // Called last, so that the subclass finds the map and the total up to date.
        HitAttachmentInternal(*found->second);
    }

    const Attachments& GetHittedAttachments() const { return hittedAttachments; }  // since the last clearing
    // The total is kept, so it goes on counting across clearings.
    void ClearHittedAttachments() { hittedAttachments.clear(); }
    int GetTotalHittedAttachmentsCount() const { return totalHittedAttachmentsCount; }

  protected:
    virtual bool CanAttachmentBeHit(const TAttachment& attachment) const = 0;
    virtual void HitAttachmentInternal(TAttachment& attachment) = 0;

  private:
    Attachments hittedAttachments;
    int totalHittedAttachmentsCount = 0;
};
