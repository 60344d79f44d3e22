#pragma once

#include <optional>
#include <vector>

#include "foundation/platform/Base.h"
#include "runtime/motion/Ease.h"
#include "runtime/motion/Tween.h"

enum class TransitionType { Open = 0, Close = 1, Custom = 2 };

// How parts of a popup move when it opens, or when another one covers it (Custom). It belongs on the popup's root:
//
//     "PopupTransitionScaleAnimation": {"targets": ["panel"], "openConfig": {
//         "transitionType": "Open", "easing": "OutBack", "duration": 0.3,
//         "start": [0.7, 0.7, 1], "isFromToDefault": true}}
class PopupTransitionAnimation : public Base {
  public:
    // Starts after the delay, but sets the start values at once. Returns in how many seconds it will be over.
    virtual float Play(TransitionType transition, float delay) = 0;
};

// `Value` is what changes: a place, a scale or an alpha. A part returns to the value that it had at rest, so a value
// that code has set in between is kept.
template <class Value>
class PopupTransitionAnimationOf : public PopupTransitionAnimation {
  public:
    float Play(TransitionType transition, float delay) override;
    void Describe(Fields& field) override;

  protected:
    virtual Value Get(const Node& target) const = 0;
    virtual void Set(Node& target, const Value& value) const = 0;

  private:
    struct Config {
        TransitionType transitionType = TransitionType::Open;
        Ease easing = Ease::OutQuad;
        float duration = 0.3f;
        Value start{};
        Value target{};
        bool isFromToDefault = false;
        bool isFromToTarget = false;
        bool shouldHandleWithoutAnimation = false;
        void Describe(Fields& field);
    };
    struct Part {
        Value rest{};
        Value shown{};  // the value that was last set here
        bool isKnown = false;
        Value from{}, to{};
        Tween move;
    };
    void Show(std::size_t index, const Value& value);
    void Move(std::size_t index, float progress);

    std::vector<Ref<Node>> targets;
    std::vector<Part> parts;
    std::optional<Config> openConfig, closeConfig, customConfig;
};

// Fades canvas groups, pictures and texts.
class PopupTransitionFadeAnimation : public PopupTransitionAnimationOf<float> {
    float Get(const Node& target) const override;
    void Set(Node& target, const float& alpha) const override;
};

class PopupTransitionScaleAnimation : public PopupTransitionAnimationOf<Vector3> {
    Vector3 Get(const Node& target) const override { return target.Scale(); }
    void Set(Node& target, const Vector3& scale) const override { target.SetScale(scale); }
};

class PopupTransitionAnchoredMoveAnimation : public PopupTransitionAnimationOf<Vector3> {
    Vector3 Get(const Node& target) const override { return target.AnchoredPosition(); }
    void Set(Node& target, const Vector3& place) const override { target.SetAnchoredPosition(place); }
};

class PopupTransitionLocalMoveAnimation : public PopupTransitionAnimationOf<Vector3> {
    Vector3 Get(const Node& target) const override { return target.Position(); }
    void Set(Node& target, const Vector3& place) const override { target.SetPosition(place); }
};

class PopupTransitionMoveAnimation : public PopupTransitionAnimationOf<Vector3> {
    Vector3 Get(const Node& target) const override { return target.WorldPosition(); }
    void Set(Node& target, const Vector3& place) const override { target.SetWorldPosition(place); }
};
