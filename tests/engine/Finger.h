#pragma once

#include "tests/engine/Stage.h"

// Touches the running scene as a player does, a tick for each movement.
class Finger {
public:
    explicit Finger(Stage& stage) : m_stage(stage) {}

    void down(Point place)
    {
        m_place = place;
        Director::get().touchDown(place);
        m_stage.tick();
    }
    void move(Point to)
    {
        m_place = to;
        Director::get().touchMove(to);
        m_stage.tick();
    }
    void up()
    {
        Director::get().touchUp(m_place);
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
    Point m_place;
};
