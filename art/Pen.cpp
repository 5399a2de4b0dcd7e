/*
 * Turns the pen about a fixed point and measures how much its transform enlarges.
 */
#include "art/Pen.h"

#include <cmath>
#include <numbers>

void Pen::turn(float degrees, Point about)
{
    float angle = degrees * std::numbers::pi_v<float> / 180, c = std::cos(angle), s = std::sin(angle);
    m_place =
        m_place *
        Transform{c, s, -s, c, about.x - about.x * c + about.y * s, about.y - about.x * s - about.y * c};
}

float Pen::scale() const
{
    // Length of the x axis alone, so stretching in height does not count.
    return std::hypot(m_place.a, m_place.b);
}
