#pragma once

#include "board/model/Tile.h"
#include "board/model/components/Goals.h"

class LevelMemory;

class MailboxLetter : public Tile, public DestructionBasedGoalObject {};

// Locked, hits wear its lock down; unlocked, it opens and closes from move to move and gives a letter while open. What
// a hit does is up to its mechanic.
class Mailbox : public Tile {
  public:
    Mailbox(int initialLockLevel, int initialLettersCount, bool openAtSpawnWhenUnlocked);

    bool IsLocked() const { return lockLevel > 0; }
    int LockLevel() const { return lockLevel; }
    void DamageLock();  // the last lock to go opens it

    bool IsOpen() const { return isOpen; }
    bool ToggleOpenState();  // false, and as it was, while locked

    int RemainingLetters() const { return remainingLetters; }
    // None while it is locked, closed or empty. The last letter ends the mailbox.
    Ptr<MailboxLetter> TryConsumeLetter();

  protected:
    bool InteralDoesAcceptDirectHit(HitCause) const override { return IsLocked() || isOpen; }
    bool InteralDoesAcceptSideHit(HitCause) const override { return IsLocked() || isOpen; }
    void InternalHit(HitType, HitCause) override {}

  private:
    LevelMemory& memory;
    int lockLevel;
    int remainingLetters;
    bool isOpen;
};
