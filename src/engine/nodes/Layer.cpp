/*
 * Makes a layer as large as the window, placed by its lower-left corner but scaled and turned
 * about its middle.
 */
#include "engine/nodes/Layer.h"

#include "engine/Director.h"

Layer::Layer()
{
    setContentSize(Director::get().winSize());
    setAnchor(0.5f, 0.5f);
    setHonoursAnchor(false);
}
