#pragma once

#include <vector>

#include "board/view/BoardPresenterNew.h"
#include "kit/Log.h"
#include "runtime/interface/Image.h"
#include "runtime/scene/Scenes.h"

// Marks each square of the level's board for developers. It disappears with the level.
class BoardOverlay : public Base {
  public:
    template <class Overlay>
    static void Toggle() {
        const Ptr<BoardPresenterNew> board = Scenes::Find<BoardPresenterNew>();
        if (!board) return LogInfo("There is no board");
        if (const Ptr<Overlay> shown = board->GetNode().Find<Overlay>(Search::Everything))
            shown->SetVisible(!shown->Visible());
        else
            board->GetNode().AddChild("overlay").AddScript<Overlay>().Cover(*board);
    }

  protected:
    virtual void Mark(Node& place, const CellStack& cellStack) = 0;
    BoardPresenterNew& Board() const { return *board; }

  private:
    void Cover(BoardPresenterNew& newBoard);

    Ref<BoardPresenterNew> board;
};

// Each square's index, and its position.
class CellIndicesPresenter : public BoardOverlay {
  protected:
    void Mark(Node& place, const CellStack& cellStack) override;
};

// Red squares are those into which nothing can fall from above. All others are green.
class DownwardFlowPresenter : public BoardOverlay {
  protected:
    void Mark(Node& place, const CellStack& cellStack) override;
    void Update() override;

  private:
    struct FlowImage {
        IntVector2 position;
        Ref<Image> image;
    };
    std::vector<FlowImage> flowImages;
};
