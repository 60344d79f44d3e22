#pragma once

#include "board/model/kinds/GrassSack.h"
#include "editor/modes/PieceEditingController.h"

// Places the artifacts that a sack lays into the ground when it opens. The sack stays selected while another mode is
// current.
class GrassSackEditingController
    : public RecordEditingController<TileEditingController<GrassSackMainTile>, GrassSackBoardSpecificConfig> {
  public:
    enum class Mode { None = 0, AddOrRemove = 1, ResizeOrRotate = 2 };

    using RecordEditingController::RecordEditingController;

    void SetMode(Mode mode) { currentMode = mode; }

    void Update(float dt) override;
    void OnActivated() override;
    void OnDeactivated() override {}
    void Describe(Fields& field) override;
    void OnEdited() override {}
    void ShowMarks(BoardMarks& marks) const override;  // the number for each sack, and the selected one's artifacts

  protected:
    std::string_view PieceName() const override { return "GrassSack"; }

  private:
    using ArtifactData = GrassSackArtifactData;

    // The artifact that begins in this square.
    Ptr<ArtifactData> ArtifactIn(IntVector2 position);
    void AddOrRemove(IntVector2 position, bool isAdding);
    template <class Change>
    void ChangeArtifactIn(IntVector2 position, Change change);

    Mode currentMode = Mode::None;
};
