// Until the renderer is there, the director links with these.
#include "engine/Renderer.h"

#define PENDING __attribute__((weak))

PENDING void Renderer::fill(Rect, Color) {}
PENDING void Renderer::beginFrame() {}
PENDING void Renderer::endFrame() {}
PENDING Renderer* Renderer::current()
{
    return nullptr;
}
