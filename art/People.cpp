/*
 * Works out the transform that fits a recipe's person to the canvas, then leaves the painting to
 * drawBodyPart or drawFigure.
 */
#include "art/Person.h"

#include <stdexcept>

#include "art/Looks.h"

void Looks::part(Canvas& canvas, const Recipe& recipe)
{
    for (auto& part : bodyParts)
        if (recipe.kind(1) == part.name)
            return drawBodyPart(canvas, Person::of(recipe), part.name,
                                {1, 0, 0, 1, -part.place.x, -part.place.y});
    throw std::runtime_error("no part " + recipe.kind(1));
}

void Looks::figure(Canvas& canvas, const Recipe& recipe)
{
    float zoom = recipe.number("zoom", canvas.size().height / 440), top = recipe.number("top", 0);
    // With top at 0 the ground, y = 0, lands 436 units down: at height 880, zoom 2 puts it at 872.
    drawFigure(canvas, Person::of(recipe), {zoom, 0, 0, zoom, canvas.size().width / 2, (436 - top) * zoom});
}
