#pragma once

#include <vector>

#include "board/engine/GameplaySystemsExecuter.h"
#include "board/engine/InterSystemBlackBoard.h"
#include "board/engine/PresentationHandler.h"
#include "board/model/GameBoard.h"

// What the board's view needs from the object that runs the board: a level's controller or the level editor.
class IGameplayController : public virtual Living {
  public:
    virtual void Update(float dt) = 0;

    GameBoard& GetGameBoard() const { return *gameBoard; }

    // The handler may implement one port or several.
    void AddPresentationHandler(Living& handler) { presentationHandlers.push_back(&handler); }
    // The first handler that is a T.
    template <class T>
    Ptr<T> GetPresentationHandler() const;

    // The first system that is a T.
    template <class T>
    Ptr<T> GetSystem() const {
        return systems.GetSystem<T>();
    }
    template <class T>
    bool IsDeactive() const;  // also if there is none
    const std::vector<IGameplaySystem*>& ActiveSystems() const { return systems.ActiveSystems(); }

    // The first is cleared after each frame, the second when a lost level is continued.
    InterSystemBlackBoard& FrameCenteredBlackBoard() { return frameCenteredSystemBlackBoard; }
    InterSystemBlackBoard& SessionCenteredBlackBoard() { return sessionCenteredSystemBlackBoard; }

  protected:
    Ptr<GameBoard> gameBoard;
    GameplaySystemsExecuter systems;
    InterSystemBlackBoard frameCenteredSystemBlackBoard;
    InterSystemBlackBoard sessionCenteredSystemBlackBoard;

  private:
    std::vector<Living*> presentationHandlers;
};

template <class T>
Ptr<T> IGameplayController::GetPresentationHandler() const {
    for (Living* handler : presentationHandlers)
        if (Ptr<T> found = As<T>(handler)) return found;
    return nullptr;
}

template <class T>
bool IGameplayController::IsDeactive() const {
    const Ptr<T> system = GetSystem<T>();
    return !system || !systems.IsActive(*system);
}
