#pragma once

#include <string>
#include <string_view>

#include "board/mechanics/CollectableTileAttachment.h"
#include "board/view/BoardPresenterNew.h"
#include "foundation/platform/BrisquelFetchableService.h"
#include "runtime/motion/Rig.h"
#include "runtime/templates/Template.h"

// The view of something that an event has put on a piece. It moves with the piece until it is collected.
class CollectableTileAttachmentPresentation : public Base, public CollectableTileAttachmentPresentationPort {
  public:
    void Setup(Node& newParentTransformForAfterGettingHit) {
        parentTransformForAfterGettingHit = newParentTransformForAfterGettingHit;
    }
    void PlayHitEffect(Delegate<> onComplete) override;
    void Destroy() override { GetNode().Destroy(); }

    void Describe(Fields& field) override;

  private:
    std::string hitAnimation;
    Ref<Rig> rig;
    Ref<Node> parentTransformForAfterGettingHit;
};

// Puts an event's attachments on pieces, each with its view. The event names the template of the view, which may have
// to be downloaded first, and creates the attachment itself.
template <class TAttachment, class TAttachmentPresentation = CollectableTileAttachmentPresentation>
class AttachmentPresentationFactory : public AttachmentFactory<TAttachment> {
  public:
    void SetupAttachmentPresentationMolde(std::string_view reference) {
        ServiceLocator::Find<BrisquelFetchableService>().LoadAssetAsync(
            reference, {*this, [this](const Template& loaded) { loadedAttachmentPresentationMolde = loaded; }});
    }
    bool IsReady() const override { return bool(loadedAttachmentPresentationMolde); }

    TAttachment& CreateNewAttachmentTo(Tile& tile) override {
        Node& piece = tile.Parent()->template GetComponent<TileStackPresenter>()->Content();
        TAttachmentPresentation& view = *loadedAttachmentPresentationMolde->Place<TAttachmentPresentation>(piece);
        view.Setup(piece.FindAbove<BoardPresenterNew>()->PostTileAttachmentContainer());
        return CreateNewAttachment(view);
    }

  protected:
    virtual TAttachment& CreateNewAttachment(TAttachmentPresentation& view) = 0;

  private:
    Ptr<const Template> loadedAttachmentPresentationMolde;
};
