#pragma once

class BoardBlockageController;
class EditorController;

// A cat's path and a hose are linked automatically. From the start, each piece is linked to the next neighbour that
// belongs to the path, unless there is a wall or a rope between them. Each link is written to the level and to its
// board.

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

// A piece belongs to the first head that reaches it.
class AutomaticHosePathConnector {
  public:
    AutomaticHosePathConnector(EditorController& editorController, const BoardBlockageController& blockage)
        : editorController(editorController), blockage(blockage) {}
    void TryConnectPaths();

  private:
    EditorController& editorController;
    const BoardBlockageController& blockage;
};
