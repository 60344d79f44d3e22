#include "economy/Events.h"
#include "economy/GameProfiler.h"
#include "foundation/base/Events.h"
#include "kit/ValueType.h"
#include "ui/notifications/Notification.h"

namespace {

// Its time starts again whenever the player leaves, so that it comes when he stays away.
struct BackToGameNotification : Notification {
    bool CheckEvent(const GameEvent& event) const override {
        return As<GameOpenEvent>(event) || As<GameLeftEvent>(event);
    }
    TimeSpan GetScheduleTime() const override { return std::chrono::days(3); }
};

struct FullLifeNotification : Notification {
    bool CheckEvent(const GameEvent& event) const override { return bool(As<LifeChangeEvent>(event)); }
    bool IsConditionsResolved() const override {
        return Profile().LifeCount() <= Profile().GetMaxLifeCount() - minimumConsumedLifeCount;
    }
    TimeSpan GetScheduleTime() const override {
        return std::chrono::seconds(static_cast<std::int64_t>(Profile().NextFullLifeTime()));
    }
    void Describe(Fields& field) override {
        Notification::Describe(field);
        field("minimumConsumedLifeCount", minimumConsumedLifeCount);
    }
    int minimumConsumedLifeCount = 1;
};

const Named<BackToGameNotification, Notification> namedBackToGame("BackToGameNotification");
const Named<FullLifeNotification, Notification> namedFullLife("FullLifeNotification");

}  // namespace

void Notification::Describe(Fields& field) {
    field("id", id);
    field("notificationLocalizedName", notificationLocalizedName);
    field("defaultActive", defaultActive);
    field("canBeDisable", canBeDisable);
    field("needToVerification", needToVerification);
    field("verificationQuestionLocalizedMessage", verificationQuestionLocalizedMessage);
    field("localizedTitle", localizedTitle);
    field("localizedMessage", localizedMessage);
    field("smallIcon", smallIcon);
    field("notifColor", notifColor);
}
