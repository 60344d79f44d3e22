#pragma once

#include "board/model/Tile.h"
#include "board/model/components/Goals.h"

class LevelMemory;

class MailboxLetter : public Tile, public DestructionBasedGoalObject {};

// Hits wear down its lock. Once it is unlocked, it opens or closes after each move, and a hit takes out a letter while
// it is open. The effects of hits are up to its mechanic.
class Mailbox : public Tile {
  public:
    Mailbox(int initialLockLevel, int initialLettersCount, bool openAtSpawnWhenUnlocked);

    bool IsLocked() const { return lockLevel > 0; }
    int LockLevel() const { return lockLevel; }
    void DamageLock();  // opens the mailbox when the lock is gone

    bool IsOpen() const { return isOpen; }
    bool ToggleOpenState();  // while locked, changes nothing and returns false

    int RemainingLetters() const { return remainingLetters; }
    // Null if the mailbox is locked, closed or empty. Taking the last letter destroys the mailbox.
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
