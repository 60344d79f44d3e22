#pragma once

#include <vector>

#include "economy/SelectableReward.h"
#include "economy/shop/HardCurrencyPackage.h"
#include "liveops/core/BrisquelEventMetaData.h"
#include "map/people/CharacterName.h"

namespace Booklet {

struct BookletIntroData {
    LanguageBasedString introText;
    ResourceScenarioConfig introScenario;  // a story that is played before the book first opens, or none

    void Describe(Fields& field);
};

struct BookletStepPageData {
    LanguageBasedString pageTitle;
    std::vector<LanguageBasedString> notes;  // the columns of a newspaper; other pages have one
    std::string picture;                     // one of the events' drawings, or none

    void Describe(Fields& field);
};

// The character beside a page, and what he says.
struct BookletStepCharacterData {
    CharacterName characterName = CharacterName::Brisquel;
    CharacterState characterState = CharacterState::Normal;
    LanguageBasedString characterDialogue;

    void Describe(Fields& field);
};

// What is shown at once: one page of the newspaper, or two facing pages, of which the first is on the right.
struct BookletStepData {
    std::string Note(std::size_t page) const;  // empty when there is none

    void Describe(Fields& field);

    std::vector<BookletStepPageData> pagesData;
    std::string picture;  // for two facing pages
    BookletStepCharacterData characterData;
    int stepPlayCost = 0;  // in coins, for a diary
};

struct BookletEventMetaData : BrisquelEventMetaData {
    virtual void ThrowIfUnsound() const;
    void Describe(Fields& field) override;

    LanguageBasedString bookletTitle;
    BookletIntroData introData;
    std::vector<BookletStepData> steps;  // in reading order
};

struct NewspaperShopPackage : HardCurrencyPackage {
    void Apply() override {}  // buying it gives nothing but the newspaper
};
struct NewspaperEventMetaData : BookletEventMetaData {
    void Describe(Fields& field) override;

    NewspaperShopPackage newspaperShopPackage;
};

struct FaleDoravelEventMetaData : BookletEventMetaData {
    void ThrowIfUnsound() const override;
    void Describe(Fields& field) override;

    std::vector<int> playCost;  // in coins, by how many poems were drawn before; the last price holds for all others
};

struct DiaryEventMetaData : BookletEventMetaData {};

// The path of a drawing that the data name; empty if there is none.
std::string PicturePath(const std::string& picture);

}  // namespace Booklet
