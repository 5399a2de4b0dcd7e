#include <algorithm>
#include <tuple>

#include "engine/data/Digest.h"
#include "server/KitCalls.h"

namespace server::Kit {

namespace {

enum Failure {
    NoSuchMail = 30201,
    NotForgotten = 30301,
    WrongResetKey = 30303,
    WrongPassword = 30401,
    NoAddress = 40003,
};

// By what else than their phone players sign in: an e-mail address with a password, or a Facebook account.
struct Family {
    // In requests; and in accounts.
    const char *name, *id, *sign;
    // When there is an account already, when there is none, and when its signature is wrong.
    int taken, unknown, forged;
    // The phone is unknown, or its signature wrong; who is known elsewhere has another phone, or the phone
    // another owner.
    int binding;
};
constexpr Family Mail{"email", "email_id", "sign", 20100, WrongPassword, 30001, 30100};
constexpr Family Face{"facebook_id", "fb_id", "fb_sign", 50001, 50101, 50201, 50301};

std::string memberOf(const Family& family, const Dictionary& request)
{
    return std::string(family.name) + " " + request.text(family.name);
}

// The password itself is not kept.
std::string mark(const Family& family, const Dictionary& request, const char* password)
{
    return Digest::md5(memberOf(family, request) + ":" + request.text(password));
}

// What a reply tells of a member.
Dictionary accountOf(const Family& family, const Dictionary& member)
{
    return {{family.id, member.text("id")}, {"sign", member.text("sign")}, {"uid", member.text("uid")}};
}

Dictionary enrol(Realm& realm, const Family& family, const Dictionary& request, const std::string& uid)
{
    const Dictionary member{{"id", Accounts::secret()},
                            {"sign", Accounts::secret()},
                            {"uid", uid},
                            {"pass", mark(family, request, "passwd")}};
    realm.accounts.members.set(memberOf(family, request), member);
    return accountOf(family, member);
}

template <const Family& family>
Dictionary registerMember(Realm& realm, const Dictionary& request)
{
    if (request.text(family.name).empty()) return failed(NoAddress);
    if (realm.accounts.members.has(memberOf(family, request))) return failed(family.taken);
    return enrol(realm, family, request, realm.accounts.addPhone().text("uid"));
}

template <const Family& family>
Dictionary bind(Realm& realm, const Dictionary& request)
{
    enum Reason { NoPhone, Forged, IsBound, PhoneIsBound };
    const auto& [phones, members] = std::tie(realm.accounts.phones, realm.accounts.members);
    const auto phone = std::ranges::find_if(phones, [&](const auto& entry) {
        return entry.value.dictionary()->text("fast_id") == request.text("fast_id");
    });
    if (request.text(family.name).empty()) return failed(NoAddress);
    if (phone == phones.end()) return failed(family.binding + NoPhone);
    if (phone->value.dictionary()->text("sign") != request.text("fast_sign"))
        return failed(family.binding + Forged);
    if (members.has(memberOf(family, request))) return failed(family.binding + IsBound);
    for (const auto& [name, member] : members)
        if (name.starts_with(family.name) && member.dictionary()->text("uid") == phone->key)
            return failed(family.binding + PhoneIsBound);
    return enrol(realm, family, request, phone->key);
}

template <const Family& family>
Dictionary login(Realm& realm, const Dictionary& request)
{
    const Dictionary& member = realm.accounts.members.dictionary(memberOf(family, request));
    if (member.text("pass") != mark(family, request, "passwd")) return failed(family.unknown);
    return accountOf(family, member);
}

template <const Family& family>
Dictionary play(Realm& realm, const Dictionary& request)
{
    for (const auto& [name, value] : realm.accounts.members) {
        const Dictionary& member = *value.dictionary();
        if (name.starts_with(family.name) && member.text("id") == request.text(family.id) &&
            member.text("sign") == request.text(family.sign))
            return accountOf(family, member);
    }
    return failed(family.forged);
}

// The key to a new password goes out by mail.
Dictionary forget(Realm& realm, const Dictionary& request)
{
    Dictionary member = realm.accounts.members.dictionary(memberOf(Mail, request));
    if (!member.exists()) return failed(NoSuchMail);
    member.set("reset_key", Accounts::secret());
    realm.accounts.members.set(memberOf(Mail, request), member);
    return {};
}

Dictionary setPassword(Realm& realm, const Dictionary& request, Dictionary member)
{
    member.set("pass", mark(Mail, request, "new_passwd"));
    member.erase("reset_key");
    realm.accounts.members.set(memberOf(Mail, request), member);
    return {};
}

Dictionary reset(Realm& realm, const Dictionary& request)
{
    const Dictionary& member = realm.accounts.members.dictionary(memberOf(Mail, request));
    if (!member.has("reset_key")) return failed(NotForgotten);
    if (member.text("reset_key") != request.text("reset_key")) return failed(WrongResetKey);
    return setPassword(realm, request, member);
}

Dictionary updatePassword(Realm& realm, const Dictionary& request)
{
    const Dictionary& member = realm.accounts.members.dictionary(memberOf(Mail, request));
    if (member.text("pass") != mark(Mail, request, "old_passwd")) return failed(WrongPassword);
    return setPassword(realm, request, member);
}

constexpr Call Calls[] = {
    {"app/email_reg", registerMember<Mail>},
    {"app/email_bind", bind<Mail>},
    {"app/email_login", login<Mail>},
    {"app/email_play", play<Mail>},
    {"app/email_forget", forget},
    {"app/email_reset", reset},
    {"app/email_passwd_update", updatePassword},
    {"app/fb_reg", registerMember<Face>},
    {"app/fb_bind", bind<Face>},
    {"app/fb_login", login<Face>},
    {"app/fb_play", play<Face>},
};

}  // namespace

std::span<const Call> memberCalls()
{
    return Calls;
}

}  // namespace server::Kit
