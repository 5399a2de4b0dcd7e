#include "art/Person.h"

#include "art/Looks.h"

// part NUMBER NAME: one part of a character's moving figure, in the size that its name has there
void Looks::part(Canvas& canvas, const Recipe& recipe)
{
    for (auto& part : bodyParts)
        if (recipe.kind(1) == part.name)
            drawBodyPart(canvas, Person::of(recipe), part.name, {1, 0, 0, 1, -part.place.x, -part.place.y});
}

// figure NUMBER [FACE] [zoom=1] [at the top=0]: a standing character, cut where the picture ends
void Looks::figure(Canvas& canvas, const Recipe& recipe)
{
    float zoom = recipe.number("zoom", canvas.size().height / 440), top = recipe.number("top", 0);
    drawFigure(canvas, Person::of(recipe), {zoom, 0, 0, zoom, canvas.size().width / 2, (436 - top) * zoom});
}
