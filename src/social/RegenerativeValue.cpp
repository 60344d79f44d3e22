/*
 * Refills a count by comparing the clock with one stored moment, the time of the next
 * regeneration. SetValue is the way to change the count after loading: it clamps, starts or stops
 * the wait, saves and then tells the listeners. UpdateTime adds what has fallen due, including the
 * periods that passed while the game was closed.
 */
#include "social/RegenerativeValue.h"

#include "foundation/base/DeviceClock.h"
#include "foundation/base/KeyValueStore.h"

namespace {

using Seconds = std::chrono::duration<double>;

TimeSpan SpanOf(double seconds) { return std::chrono::duration_cast<TimeSpan>(Seconds(seconds)); }

}  // namespace

RegenerativeValue::RegenerativeValue(const std::string& key)
    : storedTime("RegenerativeValue_" + key + "_NextRegenationTime"),
      storedValue("RegenerativeValue_" + key + "_CurrentLife") {}

void RegenerativeValue::Load() {
    // Without a stored state, nothing is regenerating and the count starts at the maximum.
    nextRegenerationTime = DateTime::FromFileTime(storedTime.Get(DateTime::Latest().FileTime()));
    currentValue = std::clamp(storedValue.Get(maxValue), 0, maxValue);
    if (IsFull()) return;
    TryStartingRegeneration();
    Save();  // after the maximum was raised, the wait has just begun
}

void RegenerativeValue::SetRegenerationDurationInSeconds(float value) {
    // At least a second, because UpdateTime divides by it.
    regenerationDurationInSeconds = std::max(value, 1.f);
}

float RegenerativeValue::RemainingSecondsToNextRegeneration() const {
    return static_cast<float>(Seconds(nextRegenerationTime - UtcNow()).count());
}

void RegenerativeValue::SetValue(int value) {
    const int previous = std::exchange(currentValue, std::clamp(value, 0, maxValue));
    if (IsFull())
        StopRegeneration();
    else
        TryStartingRegeneration();
    // Saved before the signal, which is raised even if clamping left the count unchanged.
    Save();
    OnValueChanged.Raise(previous, currentValue);
}

void RegenerativeValue::Consume() {
    // At 0 the count stays 0, and the event is still sent.
    AddValue(-1);
    Events().Propagate(TicketsConsumedEvent(currentValue), this);
}

void RegenerativeValue::UpdateTime(float) {
    const float remaining = RemainingSecondsToNextRegeneration();
    // A wait cannot be longer than one period; the extra second leaves room for small differences.
    // With a period of 600 seconds, a remaining 4000 is cut back to 600.
    if (!IsFull() && remaining > regenerationDurationInSeconds + 1) {  // the clock was set back
        nextRegenerationTime = UtcNow() + SpanOf(regenerationDurationInSeconds);
        Save();
    }
    if (remaining >= 0) return;
    // The new wait is set before AddValue, which saves it, or drops it if the count is now full.
    nextRegenerationTime = UtcNow() + SpanOf(regenerationDurationInSeconds);
    // One period has just ended, and others may have passed since.
    const float periods = std::min(1 - remaining / regenerationDurationInSeconds, float(maxValue));
    // With a period of 600 seconds and 1300 overdue, 1 + 1300 / 600 is 3.17, so 3 are added. The
    // begun fourth period is not credited, as a whole wait starts now. The cap also keeps a very
    // long absence within the range of int.
    AddValue(static_cast<int>(periods));
}

void RegenerativeValue::TryStartingRegeneration() {
    // A wait that is already running goes on, so spending a second ticket does not delay the first
    // one's return.
    if (nextRegenerationTime == DateTime::Latest())
        nextRegenerationTime = UtcNow() + SpanOf(regenerationDurationInSeconds);
}

void RegenerativeValue::Save() const {
    KeyValues().Together([this] {
        // Load reads the time and the count as a pair: a new count with an old time would credit
        // the wrong periods.
        storedTime.Set(nextRegenerationTime.FileTime());
        storedValue.Set(currentValue);
    });
}
