#pragma once

#include "board/mechanics/MailboxSystem.h"
#include "board/mechanics/RockWithGemSystem.h"
#include "board/mechanics/VaseSystem.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Image.h"

class GoalObject;

// The base of ports for pieces that give something away and stay.
class GivingPort : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    // Flies to its goal, if the level has one for it.
    void Give(const GoalObject& gift, std::string_view drawing, const Tile& from);

  private:
    Ref<Image> flyer;
};

class MailboxPresentationHandlerImp : public GivingPort, public MailboxPresentationHandler {
  public:
    void OnLockDamaged(Mailbox& mailbox, int newLockLevel) override;
    void OnOpenStateChanged(Mailbox& mailbox, bool isOpen) override;
    void OnLetterConsumed(Mailbox& mailbox, MailboxLetter& consumedLetter) override;
};

class VasePresentationHandlerImp : public GivingPort, public VasePresentationHandler {
  public:
    void OnFlowerConsumed(Vase& vase, VaseFlower& consumedFlower) override;
};

class RockWithGemPresentationHandlerImp : public GivingPort, public RockWithGemPresentationHandler {
  public:
    void OnGemExtracted(RockWithGem& rockWithGem) override;
};
