/*
 * Compares the current states of each skin with those last reported, and sends one analytics event
 * for each difference.
 */
#include "map/skins/CharacterSkinsAnalyticsController.h"

#include "analytics/AnalyticsManager.h"
#include "board/engine/Events.h"

CharacterSkinsAnalyticsController::CharacterSkinsAnalyticsController(const CharacterSkins& all)
    : allCharacterSkins(all) {}

void CharacterSkinsAnalyticsController::TrySendNeededAnalytics() {
    for (const CharacterSkinData* skin : allCharacterSkins) {
        const auto report = [skin](std::string_view key, bool isSo, std::string_view yes, std::string_view no) {
            // The stored name joins the skin's id and the key, so the three states are remembered
            // separately. If true is stored and IsCollected() is now false, "UnCollected" is sent.
            const PersistentBool wasSo(skin->Id() + std::string(key));
            if (wasSo.Get() == isSo) return;
            AnalyticsManager::SendEvent(
                AnalyticsData_CharacterSkin(isSo ? yes : no, skin->OwnerCharacterName(), skin->Id()));
            // Remembers what was sent, so that an unchanged state sends nothing next time.
            wasSo.Set(isSo);
        };
        report("_ANALYTICS_SENT_STATE_WAS_AVAILABLE", skin->IsAvailable(), "Made Available", "Made Not Available");
        report("_ANALYTICS_SENT_STATE_WAS_COLLECTED", skin->IsCollected(), "Collected", "UnCollected");
        report("_ANALYTICS_SENT_STATE_WAS_APPLIED", skin->IsCurrentlyApplied(), "Made Applied", "Made Not Applied");
    }
}
