#pragma once

#include <gtest/gtest.h>

#include "kit/Json.h"
#include "kit/Ordered.h"
#include "kit/ValueType.h"
#include "liveops/core/EventLifeTimeCommunicationPort.h"
#include "liveops/core/EventMetaDataReader.h"

// A live-ops server that answers what a test tells it to, and records what it hears.
class ScriptedLiveOps : public EventLifeTimeCommunicationPort {
  public:
    std::vector<std::string> heard;  // "joined 7_r1", "claimed 7_r1", "closed 7_r1"
    bool isReachable = true;         // for joining, claiming and closing
    bool isAsked = true;             // whether it answers when asked for the events

    // Reports an event that the player has joined, in place of what was said about it before. The event is written in
    // the server's own form.
    void Say(EventLifeTimeStage stage, const std::string& event) { events[IdOf(event)] = {event, stage, true}; }
    void Offer(const std::string& event) { events[IdOf(event)] = {event, EventLifeTimeStage::Activated, false}; }

    void RequestEventStages(Delegate<LifeTimes> onAnswer) override {
        LifeTimes lifeTimes(std::in_place);
        for (const auto& [id, said] : events) {
            BrisquelEventMetaData known;
            FromJson(said.data, known);
            std::unique_ptr<BrisquelEventMetaData> event = EventMetaDataReader::Make(known.clientEventType);
            EXPECT_EQ(FromJson(said.data, *event).Text(), "");
            event->stage = said.stage;
            (said.isJoined ? lifeTimes->joined : lifeTimes->availableToJoin).push_back(std::move(event));
        }
        onAnswer(isAsked ? std::move(lifeTimes) : LifeTimes());
    }
    void JoinEvents(const LiveEvents& joined, Delegate<LifeTimes> onAnswer) override {
        for (const auto& event : joined) Hear("joined ", *event);
        if (!isReachable) return onAnswer({});
        for (const auto& event : joined) events[event->GetId()].isJoined = true;
        RequestEventStages(onAnswer);
    }
    void InformEventClaimed(const BrisquelEventMetaData& event, Delegate<bool> onDone) override {
        Forget("claimed ", event, onDone);
    }
    void InformEventClosed(const BrisquelEventMetaData& event, Delegate<bool> onDone) override {
        Forget("closed ", event, onDone);
    }

  private:
    struct Said {
        std::string data;
        EventLifeTimeStage stage{};
        bool isJoined = false;
    };
    static std::string IdOf(const std::string& data) {
        BrisquelEventMetaData event;
        FromJson(data, event);
        return event.GetId();
    }
    void Hear(std::string_view what, const BrisquelEventMetaData& event) {
        heard.push_back(std::string(what) + event.GetId());
    }
    void Forget(std::string_view what, const BrisquelEventMetaData& event, const Delegate<bool>& onDone) {
        Hear(what, event);
        if (isReachable) events.erase(event.GetId());
        onDone(isReachable);
    }

    OrderedMap<std::string, Said> events;
};
