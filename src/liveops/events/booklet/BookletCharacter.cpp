/*
 * Puts the character of one booklet step on screen: the previous portrait makes way for the new
 * one, and the speech bubble pops up with its text. Show() can be called for step after step, as
 * it replaces what the last call left. Without a portrait the place stays empty, but the text
 * still appears.
 */
#include "liveops/events/booklet/BookletCharacter.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "liveops/events/booklet/BookletPage.h"
#include "map/people/CharactersManager.h"
#include "map/story/Popup_DialogueBox.h"
#include "runtime/motion/Rig.h"
#include "runtime/motion/Tween.h"

namespace Booklet {

const Named<BookletCharacter, Base> named("BookletCharacter");

void BookletCharacter::Show(const BookletStepCharacterData& data) {
    GetNode().SetActive(true);
    while (character->ChildCount() > 0) character->ChildAt(0).DestroyNow();
    if (const auto portrait = ServiceLocator::Find<CharactersManager>().LoadCharacterRigbone(data.characterName)) {
        const std::string clip = Popup_DialogueBox::GetAnimationName(data.characterName, data.characterState);
        const Ptr<Rig> placed = portrait->Place<Rig>(*character);
        if (placed && !clip.empty()) placed->Play(clip);
    }
    const std::string said = data.characterDialogue.GetValue();
    characterDialogueBox->SetActive(!said.empty());
    // A bubble still growing from the last call would otherwise interfere with the new animation.
    StopMotion(*characterDialogueBox);
    characterDialogueBox->SetScale(0);
    ScaleTo(*characterDialogueBox, 1, 0.5f);
    characterDialogueText->SetText(said);
    FadeIn(*characterDialogueText, 3);
}

void BookletCharacter::Describe(Fields& field) {
    Base::Describe(field);
    field("character", character);
    field("characterDialogueBox", characterDialogueBox);
    field("characterDialogueText", characterDialogueText);
}

}  // namespace Booklet
