#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "board/engine/GameplaySystemsExecuter.h"
#include "board/model/Vectors.h"

class BoardConfig;
class BoardMarks;
class CellStack;
class EditorController;
class Fields;
struct SelectionData;

// A tool of the level editor. It changes the level and has the board made anew, so it must remember squares by their
// positions, and never keep pieces of the board. Describe decides what the panel shows, and ShowMarks what lies over
// the board.
class EditorGameplaySystem : public IGameplaySystem {
  public:
    explicit EditorGameplaySystem(EditorController& editorController) : editorController(editorController) {}

    void Update(float dt) override {}

    // Its choices, its commands, and the values of the piece that is selected.
    virtual void Describe(Fields& field) {}
    // Called when the user has changed one of them.
    virtual void OnEdited() {}
    // The values that a field may have, if its type does not tell.
    virtual std::vector<std::string> OptionsOf(std::string_view field) const { return {}; }
    virtual std::string Description() const { return {}; }
    virtual void ShowMarks(BoardMarks& marks) const {}

  protected:
    const SelectionData& Clicks() const;
    BoardConfig& Level() const;
    CellStack& At(IntVector2 position) const;   // as it is now
    bool HasGround(IntVector2 position) const;  // nothing can lie in a square without it

    EditorController& editorController;
};
