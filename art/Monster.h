#pragma once

#include "art/Claws.h"

// A small enemy on a field of 250 x 250, standing on its lower edge and looking to the left.
class Monster : public Claws {
public:
    Monster(Pen& pen, Color color, Color eyes) : Claws(pen), color(color), eyes(eyes) {}

    // Beasts.cpp
    void bat() const;
    void wolf() const;
    void cobra() const;
    void spider() const;
    void scorpion() const;
    void raven() const;
    void crab() const;
    void boar() const;
    void beetle() const;

    // Fiends.cpp
    void goblin() const;
    void orc() const;
    void lizardman() const;
    void imp() const;
    void skeleton() const;
    void shaman() const;
    void wraith() const;

    // Oddities.cpp
    void slime() const;
    void mushroom() const;
    void flytrap() const;
    void rockling() const;
    void treant() const;
    void mimic() const;
    void watcher() const;
    void ember() const;

    // Tyrants.cpp
    void reaper() const;
    void minotaur() const;
    void idol() const;

protected:
    static constexpr Color Bone{238, 226, 198}, Iron{150, 158, 178}, Bark{128, 86, 58};

private:
    Color color, eyes;
};
