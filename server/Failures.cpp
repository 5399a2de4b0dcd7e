/*
 * Decides whether a request is to go wrong, and counts down how often that still happens. The
 * caller takes a failure first and then asks it for an answer at once.
 */
#include "server/Failures.h"

namespace server {

std::optional<HttpAnswer> Failures::Failure::atOnce() const
{
    if (is("silent")) return HttpAnswer{.end = HttpAnswer::End::Silent};
    if (is("empty")) return HttpAnswer();
    if (is("text")) return HttpAnswer{.body = text};
    if (const int status = int(toNumber(what))) return HttpAnswer{.status = status};
    return std::nullopt;
}

Failures::Failure Failures::take(const HttpAsk& ask, const Dictionary& request, bool isSealed)
{
    auto place = m_failures.find(ask.path);
    // An entry for the path itself hides the one for "*".
    if (place == m_failures.end()) place = m_failures.find("*");
    if (place == m_failures.end()) return {};
    Failure& failure = place->second;
    // Only sealed replies have a code or a seal.
    if (!isSealed && !failure.atOnce() && !failure.is("cut")) return {};
    if (failure.is("MAINTENANCE") && request.number("not_mainte_chk")) return {};
    if (failure.is("VERSION_UP") && request.number("not_ver_chk")) return {};
    // A client repeats this by itself, on a new connection.
    if (failure.is("silent") && !ask.isFirst) return failure;
    // Copied because the erase below destroys what the reference names.
    const Failure taken = failure;
    // With 2 times, the first take leaves 1 and the second removes the entry.
    if (--failure.times <= 0) m_failures.erase(place);
    return taken;
}

}  // namespace server
