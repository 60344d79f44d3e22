/*
 * Shows or removes a set of sample texts and writes the same words into each of them. The first
 * Toggle places the template below the given node, Start then fills the texts, and the next Toggle
 * finds the tester and destroys its node.
 */
#include "devtools/LocalizationTester.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/templates/Template.h"
#include "shell/framework/Localization.h"

const Named<LocalizationTester, Base> named("LocalizationTester");

void LocalizationTester::Toggle(Node& parent) {
    constexpr std::string_view path = "Moldes/devtools/LocalizationTester";
    if (const Ptr<LocalizationTester> shown = parent.Find<LocalizationTester>()) return shown->GetNode().Destroy();
    // Drops the stored template, so that Find has to load it again.
    Template::Forget(path);
    if (const Ptr<const Template> texts = Template::Find(path)) texts->Place(parent);
}

void LocalizationTester::SetTexts() {
    // Worked out once per call, so after a change of language SetTexts has to run again.
    const std::string text =
        setterType == SetterType::Number ? std::to_string(sampleNumber) : Localized(localizedString);
    for (const Ref<TextAdapter>& adapter : textAdapters) adapter->SetText(text);
}

void LocalizationTester::Describe(Fields& field) {
    Base::Describe(field);
    field("localizedString", localizedString);
    field("sampleNumber", sampleNumber);
    field("setterType", setterType);
    field("textAdapters", textAdapters);
}
