/*
 * Connects a bud's view to its model at setup, so that growing plays "grow" and shrinking plays
 * "shrink". The number that both events carry is ignored, so the clip does not depend on it.
 */
#include "board/model/kinds/LilyPads.h"
#include "board/view/CellPresenter.h"
#include "kit/Type.h"

namespace {

// Plays a clip when the bud grows or shrinks.
class LilyPadBudPresenter : public CellAttachmentPresenter {
  protected:
    void InternalSetup() override;

  private:
    Connection grown;
    Connection shrunk;
};

const Named<LilyPadBudPresenter, CellAttachmentPresenter> named(
    "Zoror3.Presentation.Gameplay.CellAttachments.LilyPadBudPresenter");

}  // namespace

void LilyPadBudPresenter::InternalSetup() {
    const Ptr<LilyPadBud> bud = As<LilyPadBud>(Attachment());
    grown = bud->onGrown.Connect(*this, [this](int) { Play("grow"); });
    shrunk = bud->onShrunk.Connect(*this, [this](int) { Play("shrink"); });
}
