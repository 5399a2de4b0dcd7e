// Until the renderer and the HTTP client are there, the director links with these.
#include "engine/HttpClient.h"
#include "engine/Renderer.h"

#define PENDING __attribute__((weak))

PENDING void Renderer::fill(Rect, Color) {}
PENDING void Renderer::beginFrame() {}
PENDING void Renderer::endFrame() {}
PENDING Renderer* Renderer::current()
{
    return nullptr;
}

PENDING HttpClient::HttpClient() {}
PENDING HttpClient::~HttpClient() {}
PENDING void HttpClient::deliver() {}
PENDING HttpClient& HttpClient::get()
{
    static HttpClient client;
    return client;
}
