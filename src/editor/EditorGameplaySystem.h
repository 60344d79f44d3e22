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

// A tool of the level editor. It changes the level and has the board made anew, so it keeps squares by their positions,
// never pieces of the board. What the panel shows of it follows from Describe, what lies over the board from ShowMarks.
class EditorGameplaySystem : public IGameplaySystem {
  public:
    explicit EditorGameplaySystem(EditorController& editorController) : editorController(editorController) {}

    void Update(float dt) override {}

    // Its choices, its commands, and the values of the piece that is selected.
    virtual void Describe(Fields& field) {}
    // One of them was changed by hand.
    virtual void OnEdited() {}
    // The values that a field may have, for those whose type does not say it.
    virtual std::vector<std::string> OptionsOf(std::string_view field) const { return {}; }
    virtual std::string Description() const { return {}; }
    virtual void ShowMarks(BoardMarks& marks) const {}

  protected:
    const SelectionData& Clicks() const;
    BoardConfig& Level() const;
    CellStack& At(IntVector2 position) const;   // as it is now
    bool HasGround(IntVector2 position) const;  // nothing can lie in a square without

    EditorController& editorController;
};
