#pragma once

#include "foundation/platform/Base.h"
#include "runtime/interface/Image.h"

namespace SwampQuest {

// One of the stones on which the players cross: leaves of water lilies.
class SwampQuestLobbyStepPoint : public Base {
  public:
    void SetLook(std::size_t index) { leaf->SetSprite(looks.at(index % looks.size())); }

    // In the coordinates of the stone's parent.
    Vector2 Place() const { return (GetNode().Position() + avatarContainer->Position()).Flat(); }
    Vector2 Size() const { return avatarContainer->Size(); }
    Vector2 GetRandomWaterPoint() const;

    void Describe(Fields& field) override;

  private:
    Ref<Image> leaf;
    std::vector<std::string> looks;
    Ref<Node> avatarContainer;  // where the players stand
    Ref<Node> leftWaterPoint;   // this and the next: relative to the container
    Ref<Node> rightWaterPoint;
};

}  // namespace SwampQuest
