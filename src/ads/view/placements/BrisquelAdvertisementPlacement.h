#pragma once

#include <string>

#include "ads/AdvertisementPlacement.h"
#include "ads/Adverts.h"
#include "analytics/AnalyticsDataBase.h"
#include "board/engine/Events.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Describe.h"
#include "kit/Type.h"

// How often a placement may offer adverts, and from which level on.
struct AdPlacementConfig {
    void Describe(Fields& field);

    int maxPlaysInDay = 3;  // 0: never
    int availabilityLevel = 0;
};

// A place in the game that offers adverts. It counts how many were watched on a day, by UTC, and gives the reward for
// each.
class BrisquelAdvertisementPlacement : public virtual Living {
  public:
    BrisquelAdvertisementPlacement(std::string_view name, AdvertisementPlacementType advertisementType, page_names page,
                                   const AdPlacementConfig& config);
    ~BrisquelAdvertisementPlacement() override = default;

    const std::string& Name() const { return name; }  // part of its stored keys, and reported to analytics
    AdvertisementPlacementType AdvertisementType() const { return advertisementType; }
    page_names Page() const { return page; }
    virtual AdvertisementPlacement& Place() = 0;
    virtual const Type& PlaceType() const = 0;  // the type by which features ask for it

    bool AreGeneralConditionsSatisfied() const;

    // Events that a placement may count before it offers an advert.
    virtual void OnLevelBegun() {}
    virtual void OnLevelEnded(LevelResult result) {}
    virtual void OnLifeConsumed(int livesLeft) {}
    virtual void OnTicketsConsumed(int ticketsLeft) {}
    virtual void OnMapEnteredAgain() {}

    // Call it when an advert was watched. The count and the reward are stored as one.
    void Execute(const Argument& argument);

    void ResetConditions_Debug() const;
    static inline bool FORCE_ALL_PLACEMENTS_TO_ALWAYS_AVAILABLE_DEBUG_MODE = false;

  protected:
    bool IsOffered() const;
    virtual bool IsConditionSatisfied() const { return true; }
    virtual void Apply(const Argument& argument) = 0;

  private:
    bool IsAnotherDay() const;
    void Store(int plays) const;

    const std::string name;
    const AdvertisementPlacementType advertisementType;
    const page_names page;
    const AdPlacementConfig config;
    const PersistentInt totalPlaysToday;
    const PersistentLong lastPlayedTime;
};

// Implements a placement that features know as T.
template <class T>
class PlacementOf : public T, public BrisquelAdvertisementPlacement {
  public:
    using BrisquelAdvertisementPlacement::BrisquelAdvertisementPlacement;
    bool IsAvailable() const final { return IsOffered(); }
    AdvertisementPlacement& Place() final { return *this; }
    const Type& PlaceType() const final { return TypeOf<T>(); }

  protected:
    virtual void Give(const typename T::Argument& argument) {}

  private:
    void Apply(const ::Argument& argument) final { Give(static_cast<const typename T::Argument&>(argument)); }
};
