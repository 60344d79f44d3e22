#pragma once

#include <array>

#include "kit/EnumNames.h"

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
constexpr auto NamesOf(Ease) {
    return std::to_array<EnumName<Ease>>({
        {Ease::Linear, "Linear"},           {Ease::InSine, "InSine"},
        {Ease::OutSine, "OutSine"},         {Ease::InOutSine, "InOutSine"},
        {Ease::InQuad, "InQuad"},           {Ease::OutQuad, "OutQuad"},
        {Ease::InOutQuad, "InOutQuad"},     {Ease::InCubic, "InCubic"},
        {Ease::OutCubic, "OutCubic"},       {Ease::InOutCubic, "InOutCubic"},
        {Ease::InQuart, "InQuart"},         {Ease::OutQuart, "OutQuart"},
        {Ease::InOutQuart, "InOutQuart"},   {Ease::InQuint, "InQuint"},
        {Ease::OutQuint, "OutQuint"},       {Ease::InOutQuint, "InOutQuint"},
        {Ease::InExpo, "InExpo"},           {Ease::OutExpo, "OutExpo"},
        {Ease::InOutExpo, "InOutExpo"},     {Ease::InCirc, "InCirc"},
        {Ease::OutCirc, "OutCirc"},         {Ease::InOutCirc, "InOutCirc"},
        {Ease::InBack, "InBack"},           {Ease::OutBack, "OutBack"},
        {Ease::InOutBack, "InOutBack"},     {Ease::InElastic, "InElastic"},
        {Ease::OutElastic, "OutElastic"},   {Ease::InOutElastic, "InOutElastic"},
        {Ease::InBounce, "InBounce"},       {Ease::OutBounce, "OutBounce"},
        {Ease::InOutBounce, "InOutBounce"},
    });
}

inline constexpr float UsualOvershoot = 1.70158f;  // a tenth of the way, in "Back"

// The way done, from 0 to 1, after a part of the time from 0 to 1.
float Eased(Ease ease, float time, float overshoot = UsualOvershoot);
