#pragma once

#include <memory>

#include "ads/AdvertisementPlacement.h"
#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"
#include "kit/Type.h"

// The way to every advert:
//
//     auto& adverts = ServiceLocator::Find<AdvertisementPlacementsManager>();
//     if (adverts.IsAvailable<LifePopupAdPlacement>()) adverts.Play<LifePopupAdPlacement>({}, onSuccess, onFailure);
class AdvertisementPlacementsManager : public virtual Service {
  public:
    template <class T>
    Ptr<T> Find() const {
        return As<T>(FindPlacement(TypeOf<T>()));
    }
    template <class T>
    bool IsAvailable() const {
        const Ptr<T> placement = Find<T>();
        return placement && placement->IsAvailable();
    }
    // When it was watched to its end the placement gives what it promised, and then onSuccess is called. The popup that
    // offered it may be closed by then: what the player is to see all the same belongs to the adverts, {adverts, tell}.
    // One that is gone by now, as new settings may come at any time, is a failure.
    template <class T>
    void Play(const typename T::Argument& argument, Delegate<> onSuccess, Delegate<> onFailure) {
        const Ptr<T> placement = Find<T>();
        if (!placement) return onFailure();
        PlayPlacement(*placement, std::make_shared<const typename T::Argument>(argument), std::move(onSuccess),
                      std::move(onFailure));
    }

  protected:
    virtual Ptr<AdvertisementPlacement> FindPlacement(const Type& type) const = 0;
    virtual void PlayPlacement(AdvertisementPlacement& placement, std::shared_ptr<const Argument> argument,
                               Delegate<> onSuccess, Delegate<> onFailure) = 0;
};
inline AdvertisementPlacementsManager& Adverts() { return ServiceLocator::Find<AdvertisementPlacementsManager>(); }
