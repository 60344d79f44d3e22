/*
 * Two independent settings drive this system, a mode and an artifact type, and both are set from
 * outside through plain setters. The overrides take part in the editor's update, panel and marks,
 * while the private helpers find an artifact, its config entry and the room around it.
 * MushroomEditingController::OnEdited sets the mode back to None while mushrooms are being placed,
 * so a mode chosen here can be ended by another system.
 */
#pragma once

#include <vector>

#include "board/model/config/BoardConfig.h"
#include "board/model/kinds/Buried.h"
#include "editor/EditorGameplaySystem.h"

// Places artifacts in the ground, and changes their size and direction.
class ArtifactEditingController : public EditorGameplaySystem {
  public:
    enum class Mode { None = 0, ArtifactEditing = 1, ArtifactPlacing = 2 };
    enum class ArtifactType { None = 0, ArtifactSimple = 1, ArtifactWithRocket = 2 };

    using EditorGameplaySystem::EditorGameplaySystem;

    void SetMode(Mode mode) { currentMode = mode; }
    void SetArtifactType(ArtifactType type) { currentArtifactType = type; }

    void Update(float dt) override;
    void Describe(Fields& field) override;
    void OnEdited() override;  // stops the placing of mushrooms
    std::string Description() const override;
    void ShowMarks(BoardMarks& marks) const override;

  private:
    using Artifact = AbstractArtifactMainCell;

    Ptr<Artifact> ArtifactIn(IntVector2 position) const;
    // The list for the chosen type, or none if no type is chosen.
    Ptr<std::vector<StatueConfig>> GetStatusConfig() const;
    StatueConfig& ArtifactConfigFor(const Artifact& artifact) const;

    bool IsFreeFor(Ptr<const Artifact> artifact, IntVector2 position, int size, Direction direction) const;
    int MaxValidSizeFor(const Artifact& artifact) const;

    void TryPlaceArtifactIn(IntVector2 position);
    void Remove(const Artifact& artifact);
    void ChangeSize(const Artifact& artifact);
    void ChangeDirection(const Artifact& artifact);

    Mode currentMode = Mode::None;
    // Until a type is chosen, GetStatusConfig gives none, so its result has to be tested before
    // use.
    ArtifactType currentArtifactType = ArtifactType::None;
};
