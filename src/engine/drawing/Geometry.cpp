/*
 * Inverts an affine transform; one without an inverse gives zeros throughout, which sends each
 * point to the origin.
 */
#include "engine/drawing/Geometry.h"

Transform Transform::inverse() const
{
    float determinant = a * d - b * c;
    if (determinant == 0) return {0, 0, 0, 0, 0, 0};
    float f = 1 / determinant;
    return {d * f, -b * f, -c * f, a * f, (c * y - d * x) * f, (b * x - a * y) * f};
}
