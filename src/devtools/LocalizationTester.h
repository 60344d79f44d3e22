#pragma once

#include <string>
#include <vector>

#include "foundation/platform/Base.h"
#include "ui/TextAdapter.h"

// Puts the same words into texts of many kinds, to check how a language, or writing from right to left, looks in each
// of them.
class LocalizationTester : public Base {
  public:
    enum class SetterType { LocalizedString = 0, Number = 1 };

    // Shows the sample texts, or removes them again. The template is read anew each time.
    static void Toggle(Node& parent);

    void SetTexts();

    void Describe(Fields& field) override;

  protected:
    void Start() override { SetTexts(); }

  private:
    std::string localizedString;  // a term
    int sampleNumber = 0;
    SetterType setterType = SetterType::LocalizedString;
    std::vector<Ref<TextAdapter>> textAdapters;
};
