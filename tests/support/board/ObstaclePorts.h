#pragma once

#include <vector>

#include "board/mechanics/VaseSystem.h"
#include "tests/support/board/AnswerQueue.h"

struct VaseAnswers : Answering<VasePresentationHandler> {
    void OnFlowerConsumed(Vase&, VaseFlower& consumedFlower) override { flowers.push_back(consumedFlower.Color); }

    std::vector<TileColor> flowers;
};
