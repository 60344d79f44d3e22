#include "ui/TimerActivator.h"

#include <cmath>
#include <fmt/format.h>

#include "foundation/base/DeviceClock.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Numbers.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Time.h"

const Named<TimerCountDown, Base> namedTimerCountDown("TimerCountDown");
const Named<TimerActivator, Base> namedTimerActivator("TimerActivator");

namespace {

// Stored as 100 ns steps since the year 1 on the device's own clock.
std::int64_t TicksNow() { return (UtcNow().ToLocal() - DateTime()).count(); }
constexpr std::int64_t TicksPerSecond = TimeSpan::period::den;

}  // namespace

void StoredWait::ResetTimer() {
    PersistentString(uniqueString).Set(fmt::format("{}", TicksNow() + delayTime * TicksPerSecond));
    remainTime = static_cast<float>(delayTime);
    lastRemainTimeValue = remainTime;
    UpdateView();
}

void StoredWait::Start() {
    const auto end = ToNumber<std::int64_t>(PersistentString(uniqueString).Get("0")).value_or(0);
    remainTime = static_cast<float>((end - TicksNow()) / TicksPerSecond);
    lastRemainTimeValue = std::floor(remainTime);
    UpdateView();
}

void StoredWait::Update() {
    if (remainTime <= 0) return;
    remainTime -= Time::Delta();
    const float seconds = std::floor(remainTime);
    if (seconds == lastRemainTimeValue) return;
    lastRemainTimeValue = seconds;
    UpdateView();
}

void StoredWait::UpdateView() {
    timerText->GetNode().SetActive(remainTime >= 0);
    if (ready) ready->SetActive(remainTime < 0);
}

void StoredWait::DescribeWait(Fields& field, std::string_view readyName) {
    Base::Describe(field);
    field("timerText", timerText);
    field("uniqueString", uniqueString);
    field("delayTime", delayTime);
    field(readyName, ready, {.optional = true});
}

void TimerCountDown::Describe(Fields& field) { DescribeWait(field, "freeCoinsTextSceneNode"); }

void TimerActivator::Describe(Fields& field) { DescribeWait(field, "readyTextSceneNode"); }

void TimerActivator::UpdateView() {
    StoredWait::UpdateView();
    if (GetRemainTime() < 0) return;
    const int seconds = static_cast<int>(GetRemainTime());
    const int unit = seconds >= 3600 ? 60 : 1;  // hours and minutes, or minutes and seconds
    timerText->SetText(fmt::format("{}:{:02}", seconds / unit / 60, seconds / unit % 60));
}
