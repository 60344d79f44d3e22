#pragma once

class BoardBlockageController;
class EditorController;

// A cat's path and a hose are linked by themselves: from where they start, always to the next neighbour that belongs to
// them and that neither a wall nor a rope keeps off. Both write each step into the level and onto its board.

// Only the first cat of a board gets a path.
class AutomaticCatPathConnector {
  public:
    AutomaticCatPathConnector(EditorController& editorController, const BoardBlockageController& blockage)
        : editorController(editorController), blockage(blockage) {}
    void TryConnectPaths();

  private:
    EditorController& editorController;
    const BoardBlockageController& blockage;
};

// A piece that one head has reached belongs to no other.
class AutomaticHosePathConnector {
  public:
    AutomaticHosePathConnector(EditorController& editorController, const BoardBlockageController& blockage)
        : editorController(editorController), blockage(blockage) {}
    void TryConnectPaths();

  private:
    EditorController& editorController;
    const BoardBlockageController& blockage;
};
