/*
 * Declares the ports that tell the views of mailboxes, vases and rocks with gems what was taken or
 * changed. None of the methods takes a completion callback, so the rules get no word when these
 * animations end.
 */
#pragma once

#include "board/mechanics/MailboxSystem.h"
#include "board/mechanics/RockWithGemSystem.h"
#include "board/mechanics/VaseSystem.h"
#include "foundation/platform/Base.h"

// Pieces that give something away and stay: their views know how.

class MailboxPresentationHandlerImp : public Base, public MailboxPresentationHandler {
  public:
    void OnLockDamaged(Mailbox& mailbox, int newLockLevel) override;
    void OnOpenStateChanged(Mailbox& mailbox, bool isOpen) override;
    void OnLetterConsumed(Mailbox& mailbox, MailboxLetter& consumedLetter) override;
};

class VasePresentationHandlerImp : public Base, public VasePresentationHandler {
  public:
    void OnFlowerConsumed(Vase& vase, VaseFlower& consumedFlower) override;
};

class RockWithGemPresentationHandlerImp : public Base, public RockWithGemPresentationHandler {
  public:
    void OnGemExtracted(RockWithGem& rockWithGem) override;
};
