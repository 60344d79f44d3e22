/*
 * Keeps the state of a mailbox: first a lock to wear down, then an open or closed door that
 * decides whether letters come out.
 */
#include "board/model/kinds/Mailbox.h"

#include "board/model/LevelMemory.h"
#include "kit/Type.h"

const Named<MailboxLetter, Tile, DestructionBasedGoalObject> namedMailboxLetter(
    "Zoror3.Game.Gameplay.Tiles.MailboxLetter");
const Named<Mailbox, Tile> namedMailbox("Zoror3.Game.Gameplay.Tiles.Mailbox");

// Starts open only without a lock and with the flag set; at lock level 1 the flag has no effect.
Mailbox::Mailbox(int initialLockLevel, int initialLettersCount, bool openAtSpawnWhenUnlocked)
    : memory(LevelMemory::Newest()),
      lockLevel(initialLockLevel),
      remainingLetters(initialLettersCount),
      isOpen(initialLockLevel < 1 && openAtSpawnWhenUnlocked) {}

void Mailbox::DamageLock() {
    if (!IsLocked()) return;
    --lockLevel;
    if (!IsLocked()) isOpen = true;
}

bool Mailbox::ToggleOpenState() {
    if (IsLocked()) return false;
    isOpen = !isOpen;
    return true;
}

Ptr<MailboxLetter> Mailbox::TryConsumeLetter() {
    if (IsLocked() || !isOpen || remainingLetters < 1) return nullptr;
    --remainingLetters;
    if (remainingLetters == 0) ForceDestroy();
    // The letter comes from the level memory that was newest when the mailbox was built.
    return memory.New<MailboxLetter>();
}
