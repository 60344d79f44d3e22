#pragma once

#include <memory>

#include "ads/AdvertisementPlacement.h"
#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"
#include "kit/Type.h"

// All adverts are shown through this manager:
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
    // If the player watches the advert to its end, the placement gives its reward, and then `onSuccess` is called. The
    // popup that offered the advert may be closed by then, so a callback that must run all the same has to be owned by
    // the manager: {adverts, tell}. New settings may arrive at any time; if the placement is gone, `onFailure` is
    // called.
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
