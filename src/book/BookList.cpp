/*
 * Puts a list back at its kept offset, if there is one.
 */
#include "book/BookList.h"

void BookList::returnToPlace()
{
    list()->setBounces(list()->leastOffset().y < 0);
    if (const auto& places = pictureBookShare().offsets; places.contains(m_list)) setPlace(places.at(m_list));
}
