#pragma once

#include "analytics/AnalyticsDataBase.h"
#include "liveops/core/LiveEvent.h"
#include "liveops/events/booklet/BookletEventMetaData.h"

namespace Booklet {

enum class BookletType { Diary = 0, Newspaper = 1, FaleDoravel = 2 };

// What the three books have in common: steps to read, and reports on how far players read.
class BookletEventController : public Living {
  public:
    static Standing StandingOf(const BookletEventMetaData&) { return Standing::Playing; }

    const BookletEventMetaData& Data() const { return data; }
    const BookletStepData& StepAt(int index) const { return data.steps.at(index); }
    int LastStep() const { return static_cast<int>(data.steps.size()) - 1; }

  protected:
    BookletEventController(const BookletEventMetaData& data, BookletType type);

    void ReportOpened() const;  // only the first time
    void ReportStepShown(int index) const;
    Fact FactOf(std::string_view what) const;
    static void UpdateCounters();  // after the number of coins has changed

  private:
    std::string SentKey(std::string_view what) const;

    const BookletEventMetaData& data;
    const BookletType type;
};

}  // namespace Booklet
