#pragma once

#include <string>

#include "art/Recipe.h"

enum class Tribe { Human, Elf, Animal, Demon, Bear };
enum class Face { Calm, Happy, Angry, Sad, Surprised, Wink, Asleep };

// How a character looks. All of it follows from the number, so the same character is the same everywhere; a
// recipe may set any of it.
struct Person {
    Tribe tribe;
    Face face = Face::Calm;
    Color hair, eyes, skin, cloth, trim;
    int bangs, backHair, outfit, hat;
    bool isMan;

    static Person of(const Recipe& recipe);
};

// The parts of a standing figure, from the back to the front, with their places in its space: x from its
// middle, y down to the ground at 0.
struct BodyPart {
    const char* name;
    Rect place;
};
extern const BodyPart bodyParts[12];

void drawBodyPart(Canvas& canvas, const Person& person, const std::string& part, Transform place);
// All of it but the weapon.
void drawFigure(Canvas& canvas, const Person& person, Transform place);
