#pragma once

#include <array>

#include "kit/EnumNames.h"

// The people of the stories, stored and sent by number. Another look of one of them is somebody of his own here.
enum class CharacterName {
    Brisquel = 0,
    Woman = 1,
    Mother = 2,
    Postman = 3,
    Duruz = 4,
    Plumber = 5,
    Car = 6,
    CarDriver = 7,
    Dududuzo = 8,
    SideCharacterA = 9,
    Dad = 10,
    SideCharacterB = 11,
    SideCharacterC = 12,
    SideCharacterD = 13,
    Brisquel_GrassCutter = 14,
    Dog = 15,
    Woman_Expecting = 16,
    BabyBoy = 17,
    BabyGirl = 18,
    Brisquel_Scifi = 19,
    UglyWoman = 20,
    UglyWoman_Expecting = 21,
    Pirate = 22,
    FemaleDuruz = 23,
    Pinguin = 24,
    Dad_Alive = 25,
    Dolphin = 26,
    Brisquel_Ax = 27,
    Mummy = 28,
    Monkey = 29,
    Robot = 30,
    CarDriver_Ghost = 31,
    Horse = 32,
    Horse_Kid = 33
};
constexpr auto NamesOf(CharacterName) {
    using enum CharacterName;
    return std::to_array<EnumName<CharacterName>>({{Brisquel, "Brisquel"},
                                                   {Woman, "Woman"},
                                                   {Mother, "Mother"},
                                                   {Postman, "Postman"},
                                                   {Duruz, "Duruz"},
                                                   {Plumber, "Plumber"},
                                                   {Car, "Car"},
                                                   {CarDriver, "CarDriver"},
                                                   {Dududuzo, "Dududuzo"},
                                                   {SideCharacterA, "SideCharacterA"},
                                                   {Dad, "Dad"},
                                                   {SideCharacterB, "SideCharacterB"},
                                                   {SideCharacterC, "SideCharacterC"},
                                                   {SideCharacterD, "SideCharacterD"},
                                                   {Brisquel_GrassCutter, "Brisquel_GrassCutter"},
                                                   {Dog, "Dog"},
                                                   {Woman_Expecting, "Woman_Expecting"},
                                                   {BabyBoy, "BabyBoy"},
                                                   {BabyGirl, "BabyGirl"},
                                                   {Brisquel_Scifi, "Brisquel_Scifi"},
                                                   {UglyWoman, "UglyWoman"},
                                                   {UglyWoman_Expecting, "UglyWoman_Expecting"},
                                                   {Pirate, "Pirate"},
                                                   {FemaleDuruz, "FemaleDuruz"},
                                                   {Pinguin, "Pinguin"},
                                                   {Dad_Alive, "Dad_Alive"},
                                                   {Dolphin, "Dolphin"},
                                                   {Brisquel_Ax, "Brisquel_Ax"},
                                                   {Mummy, "Mummy"},
                                                   {Monkey, "Monkey"},
                                                   {Robot, "Robot"},
                                                   {CarDriver_Ghost, "CarDriver_Ghost"},
                                                   {Horse, "Horse"},
                                                   {Horse_Kid, "Horse_Kid"}});
}

// The mood of a portrait.
enum class CharacterState { Normal = 0, Smile = 1, Sad = 2, Laugh = 3, Angry = 4, Think = 5, Surprise = 6, Phone = 7 };
constexpr auto NamesOf(CharacterState) {
    using enum CharacterState;
    return std::to_array<EnumName<CharacterState>>({{Normal, "Normal"},
                                                    {Smile, "Smile"},
                                                    {Sad, "Sad"},
                                                    {Laugh, "Laugh"},
                                                    {Angry, "Angry"},
                                                    {Think, "Think"},
                                                    {Surprise, "Surprise"},
                                                    {Phone, "Phone"}});
}
