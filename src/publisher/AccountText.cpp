/*
 * Turns an account into a line of comma-separated key=value pairs and back.
 */
#include "publisher/AccountText.h"

#include "core/Str.h"
#include "engine/data/Fill.h"

std::string Vantrel::AccountText::write(const Dictionary& account)
{
    if (!account.exists()) return "";
    // Values must contain no comma, as read splits there.
    return fill("filever=1.1.0,filename=fastinfo.plist,fast_id=%s,fast_sign=%s,fast_uid=%s",
                account.text("fast_id"), account.text("sign"), account.text("uid"));
}

Dictionary Vantrel::AccountText::read(const std::string& text)
{
    Dictionary parts;
    for (const std::string& part : Str::split(text, ",")) {
        // A signature may contain further ones.
        const size_t sign = part.find('=');
        // Cut at the first sign, "fast_sign=ab==" gives the value "ab==".
        if (sign != part.npos) parts.set(part.substr(0, sign), part.substr(sign + 1));
    }
    // Here fast_sign and fast_uid get back the names that write takes.
    return {{"fast_id", parts.text("fast_id")},
            {"sign", parts.text("fast_sign")},
            {"uid", parts.text("fast_uid")}};
}
