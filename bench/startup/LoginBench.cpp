/*
 * Plays a whole login against a server with prepared answers and measures the CPU time of the
 * calling thread, so that waiting for an answer does not count. In a round, Login prepares phone
 * and server, run() ticks the game until the home scene stands, and transfer() then sends the same
 * requests through the bare client. The share of the time that transfer() does not explain becomes
 * a counter. transfer() has to come after run(), as it takes the requests that run() left in the
 * backend.
 */
#include "startup/LoginDownload.h"

#include <benchmark/benchmark.h>

#include <ctime>

#include "core/File.h"
#include "core/Routes.h"
#include "engine/data/Digest.h"
#include "records/chara/CharaLib.h"
#include "records/things/WeaponLib.h"
#include "startup/LoginParts.h"
#include "tests/core/Backend.h"

// What the login of a full box costs the phone's main thread, which does not wait for the server: 500
// characters, as many weapons, and 300 files. What the transfers alone cost it is told apart.
namespace {

constexpr uint32_t BoxSize = 500;
constexpr int Files = 300;
constexpr size_t FileSize = 12'000;

// By this type run() knows that the login is over.
class Home final : public Layer {};

Dictionary charas()
{
    Dictionary charas;
    for (uint32_t u_id = 1; u_id <= BoxSize; ++u_id) {
        _CharaData chara;
        // Character and weapon share a number, so each weapon_uid finds its weapon in the other
        // dictionary.
        chara.u_id = chara.weapon_uid = u_id;
        chara.pas_skill_detail = chara.act_skill_detail = chara.detail = std::string(60, 'x');
        charas.set(toText(int64_t(u_id)), CharaLib::dicSetData(chara));
    }
    return charas;
}

Dictionary weapons()
{
    Dictionary weapons;
    for (uint32_t u_id = 1; u_id <= BoxSize; ++u_id) {
        _WeaponData weapon;
        weapon.u_id = u_id;
        weapon.battle_detail = std::string(60, 'x');
        weapons.set(toText(int64_t(u_id)), WeaponLib::dicSetData(weapon));
    }
    return weapons;
}

// A phone that knows its player and nothing else, and a server with the answers ready.
class Login {
public:
    Login()
    {
        const Dictionary constants{{"DEF_RETURN_CODE_SUCCESS", 1}};
        DefineLib::setData(constants);
        m_backend.reply("define/download.php", {{"define_data", constants}});
        m_backend.raw("app/fast_login", {.body = R"({"succ": 1, "fast_id": "f", "sign": "s", "uid": "7"})"});
        for (const char* path : {"login/set_user_agent.php", "push/set_device_token.php",
                                 "login/download_event.php", "cache/set_dl_list.php"})
            m_backend.reply(path);
        answer("user", LoginParts::User);
        answer("chara", LoginParts::Charas, {{"user_chara", charas()}});
        answer("weapon", LoginParts::Weapons, {{"user_weapon", weapons()}});
        answer("present", LoginParts::Presents);
        answer("friend", LoginParts::Friends);
        answer("etc", LoginParts::Others);
        Array files;
        const std::string bytes(FileSize, 'x');
        // All files have the same 12,000 bytes and so the same digest, but paths of their own,
        // from img/1.png to img/300.png: 3.6 million bytes in all.
        for (int i = 1; i <= Files; ++i) {
            const std::string path = "img/" + std::to_string(i) + ".png";
            files.add(Dictionary{{"filename", path}, {"md5", Digest::md5(bytes)}});
            m_backend.raw(path, {.body = bytes});
        }
        m_backend.reply("login/download_files.php",
                        {{"dl_ver", "1"}, {"dl_file_num", Files}, {"dl_file", files}});

        // The phone's records name player 7, as does the server's answer to the sign-in.
        UserLib::writeOwnId(7);
        File::writeDictionary("fastinfo.plist", {{"fast_id", "f"}, {"sign", "s"}, {"uid", "7"}});
        // An empty scene takes the place of home, so that building it adds next to nothing to the
        // login.
        routes().homeAfterLogin = [](const _UserBattleIncentive&) { return Scene::with(make<Home>()); };
    }

    void run()
    {
        m_phone.show(Scene::with(make<LoginDownload>()));
        // There is no other way out: if the login does not reach home, the loop does not end.
        while (!dynamic_cast<Home*>(Director::get().scene()->layer())) {
            HttpClient::get().wait(1);
            m_phone.tick();
        }
    }
    // The same transfers once more, with nothing done about them.
    void transfer()
    {
        Connect& client = Connect::get();
        for (const std::string& line : m_backend.takeAsked()) {
            // The path goes up to the first space; a line without one is taken whole.
            const std::string path = line.substr(0, line.find(' '));
            client.init();
            path.ends_with(".php") ? client.connectPost(path, {}) : client.connectGet(path);
            // deliver() is called here instead of the phone's tick, so no scene works on the
            // answers.
            while (client.getStatus() == Connect::Waiting) {
                HttpClient::get().wait(1);
                HttpClient::get().deliver();
            }
        }
    }

private:
    // With every part that has to be there.
    void answer(const std::string& what, const std::vector<Part>& parts, Dictionary values = {})
    {
        // A required part that the caller left out becomes an empty dictionary. Optional ones stay
        // out, and given ones stay as they are.
        for (const Part& part : parts)
            if (part.need == Part::Required && !values.has(part.key)) values.set(part.key, Dictionary());
        m_backend.reply("login/download_" + what + ".php", values);
    }

    // Has to stand before m_backend, which is built with it.
    Phone m_phone;
    Backend m_backend{m_phone};
};

// In which this thread has worked.
double secondsOf(const std::function<void()>& work)
{
    const auto now = [] {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        // 2 s and 500,000,000 ns give 2.5.
        return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
    };
    const double start = now();
    work();
    return now() - start;
}

void loginOfAFullBox(benchmark::State& state)
{
    double all = 0, transfers = 0;
    for (auto _ : state) {
        // Made anew for each round and outside the measured time, as only run() and transfer() are
        // passed to secondsOf().
        Login login;
        const double seconds = secondsOf([&] { login.run(); });
        state.SetIterationTime(seconds);
        all += seconds;
        transfers += secondsOf([&] { login.transfer(); });
    }
    // With 40 ms for the logins and 10 ms for the transfers this is 0.75.
    state.counters["outside transfers"] = 1 - transfers / all;
}

BENCHMARK(loginOfAFullBox)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
