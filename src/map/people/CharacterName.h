#pragma once

// The characters of the stories, stored and sent by number. Some of their other looks are characters of their own here.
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
constexpr bool MayGrow(CharacterName) { return true; }  // others are not shown

// The mood of a portrait.
enum class CharacterState { Normal = 0, Smile = 1, Sad = 2, Laugh = 3, Angry = 4, Think = 5, Surprise = 6, Phone = 7 };
