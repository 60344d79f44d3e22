/*
 * Decides what a player sees of content that is fetched. Setup ties the refresher to
 * UpdateVisualState, which draws everything anew from three facts: whether there is content,
 * whether a fetch is running and how the latest one failed. Content wins over errors, so a failed
 * refresh leaves the old rows in view.
 */
#include "clan/screens/ClanContentContainer.h"

#include "clan/game/ClanErrorUtilities.h"
#include "kit/ValueType.h"

namespace Clan {

const Named<ClanContentContainer, Base> named("ClanContentContainer");

void ClanContentContainer::Setup(Content newContent) {
    content = std::move(newContent);
    // The refresher has to exist before the fetch below, as both TryRefreshContent and
    // UpdateVisualState use it unchecked.
    refresher.emplace(content.refresh, Delegate<>(*this, &ClanContentContainer::UpdateVisualState));
    if (refresherRequestDetector) refresherRequestDetector->Setup({*this, &ClanContentContainer::TryRefreshContent});
    TryRefreshContent();
}

void ClanContentContainer::UpdateVisualState() {
    const bool isAvailable = content.isAvailable();
    const bool isRefreshing = refresher->IsRefreshing();
    const std::optional<ClanFailureResponse>& error = refresher->LatestError();
    // DestroyNow takes each row away at once, which lets the count fall to 0 and the loop end.
    // Without it `fill` would add a second set of rows below the first.
    if (!content.keepsRows)
        while (contentParent->ChildCount() > 0) contentParent->ChildAt(0).DestroyNow();
    contentParent->SetActive(isAvailable);
    if (isAvailable) content.fill(*contentParent);

    refreshingIndicatorWhenHavingContentToShow->SetActive(isRefreshing && isAvailable);
    refreshingIndicatorWhenNoContentToShow->SetActive(isRefreshing && !isAvailable);
    // With no content and no fetch running, exactly one of the next two shows: this one without an
    // error, the other with one. The retry button goes with either.
    noContentToShowPresenter->SetActive(!isRefreshing && !error && !isAvailable);
    serverErrorPresenter->GetNode().SetActive(!isRefreshing && error && !isAvailable);
    serverErrorPresenter->SetText(error ? ClanErrorUtilities::ExtractErrorMessage(*error) : "");
    retryButton->SetActive(!isRefreshing && !isAvailable);
}

void ClanContentContainer::Describe(Fields& field) {
    Base::Describe(field);
    field("contentParent", contentParent);
    field("refreshingIndicatorWhenHavingContentToShow", refreshingIndicatorWhenHavingContentToShow);
    field("refreshingIndicatorWhenNoContentToShow", refreshingIndicatorWhenNoContentToShow);
    field("noContentToShowPresenter", noContentToShowPresenter);
    field("serverErrorPresenter", serverErrorPresenter);
    field("retryButton", retryButton);
    field("refresherRequestDetector", refresherRequestDetector, {.optional = true});
    field.Call("TryRefreshContent", &ClanContentContainer::TryRefreshContent);
}

}  // namespace Clan
