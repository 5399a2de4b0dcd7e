#pragma once

#include "art/Claws.h"

// A big enemy, drawn part by part in the space of its skeleton.
class Beast : public Claws {
public:
    Beast(Pen& pen, Color color, Color eyes) : Claws(pen), color(color), eyes(eyes) {}

    void golem(const std::string& part) const;
    void dragon(const std::string& part) const;
    void bear(const std::string& part) const;
    void snake(const std::string& part) const;

private:
    void plates(const Path& body, Point from, Point to, float width) const;
    void scales(const Path& body, Rect place) const;
    void claw(Point wrist, Color skin) const;

    Color color, eyes;
};
