#pragma once

#include "foundation/base/DebugPro.h"
#include "foundation/base/EventManager.h"

enum class AdvertisementPlacementType { Rewarded = 0, Interstitial = 1, NativeAd = 2 };

// How an advert ended after it was shown.
enum class AdShownResult { Skipped = 0, Completed = 1 };

// Why no advert was shown.
enum class AdFailReason {
    None = 0,
    RequestIsAlreadyInProgress = 1,
    SessionIsAlreadyOpen = 2,
    SessionIsNotOpen = 3,
    InvalidZoneId = 4,
    NoAdAvailable = 5,
    NoConnection = 6,
    UnknownError = 7,
    NoAdReady = 8,
    AdPlayerNotAvailableInBuild = 9,
    TimeOut = 10,
    InvalidAdvertisementPlayer = 11
};

struct AdvertisementLogTag : LogTag {};

// A session begins when an advert is requested, and ends when it is over.
struct AdvertisementSessionOpenEvent : GameEvent {};
struct AdvertisementSessionCloseEvent : GameEvent {};
struct OnAdvertisementShownEvent : GameEvent {
    explicit OnAdvertisementShownEvent(AdShownResult result) : Result(result) {}

    AdShownResult Result;
};
