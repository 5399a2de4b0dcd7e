/*
 * Sets the route that builds a new first page of the book at each call.
 */
#include "book/BookRoutes.h"

#include "book/MenuPictureBookScene.h"
#include "core/Routes.h"

void fillBookRoutes()
{
    routes().pictureBook = [] { return Scene::with(make<MenuPictureBookScene>()); };
}
