#pragma once

#include "foundation/base/ServiceLocator.h"

// The figures about the player that most events contain.
class PlayerFigures : public virtual Service {
  public:
    virtual int CoinCount() const = 0;
    virtual int LifeCount() const = 0;
    virtual int StarCount() const = 0;
    virtual int LastUnlockedLevel() const = 0;
    virtual int LastDoneConfigId() const = 0;
    virtual int PlayCount() const = 0;
};

// The same for the restoration of the town.
class TaskFigures : public virtual Service {
  public:
    virtual int DoneTasksCount() const = 0;
    virtual int CurrentDay() const = 0;
    virtual int LastTaskOfDay() const { return -1; }  // its id; -1 if it is unknown
};
