#pragma once

// How a movement speeds up and slows down between its ends. "Back" and "Elastic" reach beyond them.
enum class Ease {
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InBack,
    OutBack,
    InOutBack,
    InElastic,
    OutElastic,
    InOutElastic,
    InBounce,
    OutBounce,
    InOutBounce,
};

inline constexpr float UsualOvershoot = 1.70158f;  // "Back" goes a tenth of the way too far

// How much of the way is done, from 0 to 1, after a part of the time, also from 0 to 1.
float Eased(Ease ease, float time, float overshoot = UsualOvershoot);
