/*
 * Checks a book's event data and hands its fields, under fixed names, to a Fields object. The
 * event types let their base describe itself first and then add their own fields. ThrowIfUnsound
 * stops at the first fault it meets by throwing and changes nothing. The controllers build on what
 * it rules out, such as a list of prices without an entry.
 */
#include "liveops/events/booklet/BookletEventMetaData.h"

#include <algorithm>
#include <stdexcept>

#include "kit/ValueType.h"
#include "liveops/events/common/OwnPath.h"

namespace Booklet {

// The drawing "a" becomes OwnPath("events", "events/a"). An empty name skips OwnPath, so a missing
// picture is no error.
std::string PicturePath(const std::string& picture) {
    return picture.empty() ? "" : OwnPath("events", "events/" + picture);
}

std::string BookletStepData::Note(std::size_t page) const {
    // The range check must come first, as it guards both accesses to pagesData[page]. Just the
    // first note counts here.
    return page < pagesData.size() && !pagesData[page].notes.empty() ? pagesData[page].notes[0].GetValue() : "";
}

void BookletEventMetaData::ThrowIfUnsound() const {
    if (steps.empty()) throw std::invalid_argument("field 'steps' is empty");
    // OwnPath and PicturePath throw if a path leads out of their folders.
    if (const std::string& story = introData.introScenario.resourcePath; !story.empty()) OwnPath("liveops", story);
    for (const BookletStepData& step : steps) {
        // Zero passes: such a step is free.
        if (step.stepPlayCost < 0) throw std::invalid_argument("a step has a negative stepPlayCost");
        // The result is dropped; the call is made for the exception that a bad path causes.
        PicturePath(step.picture);
        for (const BookletStepPageData& page : step.pagesData) PicturePath(page.picture);
    }
}

void FaleDoravelEventMetaData::ThrowIfUnsound() const {
    BookletEventMetaData::ThrowIfUnsound();
    // Emptiness is tested first because std::ranges::min needs at least one element.
    if (playCost.empty() || std::ranges::min(playCost) < 0)
        throw std::invalid_argument("field 'playCost' is empty or has a negative price");
    const auto lacksPage = [](const BookletStepData& step) {
        // The size is tested before the two pages are indexed.
        return step.pagesData.size() < 2 || step.pagesData[0].notes.empty() || step.pagesData[1].notes.empty();
    };
    if (std::ranges::any_of(steps, lacksPage))
        throw std::invalid_argument("a step lacks the notes of one of its two pages");
}

void BookletIntroData::Describe(Fields& field) {
    field("introText", introText);
    field("introScenario", introScenario);
}

void BookletStepPageData::Describe(Fields& field) {
    field("pageTitle", pageTitle);
    field("notes", notes);
    field("picture", picture);
}

void BookletStepCharacterData::Describe(Fields& field) {
    field("characterName", characterName);
    field("characterState", characterState);
    field("characterDialogue", characterDialogue);
}

void BookletStepData::Describe(Fields& field) {
    field("pagesData", pagesData);
    field("picture", picture);
    field("characterData", characterData);
    field("stepPlayCost", stepPlayCost);
}

void BookletEventMetaData::Describe(Fields& field) {
    BrisquelEventMetaData::Describe(field);
    field("bookletTitle", bookletTitle);
    field("introData", introData);
    field("steps", steps);
}

void NewspaperEventMetaData::Describe(Fields& field) {
    BookletEventMetaData::Describe(field);
    field("newspaperShopPackage", newspaperShopPackage);
}

void FaleDoravelEventMetaData::Describe(Fields& field) {
    BookletEventMetaData::Describe(field);
    field("playCost", playCost);
}

}  // namespace Booklet
