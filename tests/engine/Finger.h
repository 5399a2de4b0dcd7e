#pragma once

#include "tests/engine/Stage.h"

// Touches the running scene as a player does, a tick for each movement. Two of them have two numbers.
class Finger {
public:
    explicit Finger(Stage& stage, int number = 0) : m_stage(stage), m_number(number) {}

    void down(Point place)
    {
        m_place = place;
        Director::get().touchDown(place, m_number);
        m_stage.tick();
    }
    void move(Point to)
    {
        m_place = to;
        Director::get().touchMove(to, m_number);
        m_stage.tick();
    }
    void up()
    {
        Director::get().touchUp(m_place, m_number);
        m_stage.tick();
    }
    void tap(Point place)
    {
        down(place);
        up();
    }
    void drag(Point from, Point by, int steps = 6)
    {
        down(from);
        for (int i = 1; i <= steps; ++i)
            move(from + by * (static_cast<float>(i) / static_cast<float>(steps)));
        up();
    }

private:
    Stage& m_stage;
    int m_number;
    Point m_place;
};
