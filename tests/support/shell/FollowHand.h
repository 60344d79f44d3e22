#pragma once

#include "runtime/interface/Canvas.h"
#include "tests/support/shell/GameStage.h"
#include "ui/tutorial/Popup_Tutorial.h"

inline void DragOnScreen(GameStage& game, Vector3 from, Vector3 way) {
    const Camera& camera = game.Screens().GetCanvas().SeenBy();
    const Vector2 place = camera.WorldToScreen(from);
    game.Drag(place, camera.WorldToScreen(from + way) - place, 4);
}

// Does what a level's tutorial shows: drags or taps where its hand points, or taps anywhere if there is no hand.
inline void FollowHand(GameStage& game) {
    Input::NoticePopups();
    const auto tutorial = [&game] { return game.Screens().GetPopup<Popup_Tutorial>(); };
    for (Node& hand : tutorial()->GetNode().FindNode("alignParentRectTransform")->Children()) {
        if (!hand.FindNode("finger")) continue;
        const Vector3 way = hand.World().Direction({0, -1, 0}) * 26;
        const Vector3 from = hand.WorldPosition() - way, to = hand.WorldPosition() + way;
        if (hand.Angle() != 0) return DragOnScreen(game, from, to - from);
        // The hand points either from a piece to its neighbour, or at a piece to set off. Taps do for both.
        for (const Vector3 place : {to, from, to})
            if (tutorial()) DragOnScreen(game, place, {});
        return;
    }
    DragOnScreen(game, tutorial()->GetNode().WorldPosition(), {});
}
