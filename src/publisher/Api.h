#pragma once

namespace Vantrel {

// A file with an account, and its keys in the order in which a reply's texts go into it.
struct AccountFile {
    const char* name;
    const char* keys;
};

// One thing that the publisher's account server can be asked.
struct Api {
    enum Method { Get, Post };
    // Where the members of a reply lie: beside its result, in its "data", or in each entry of a list there.
    enum Place { Reply, Data, List };
    // What becomes of a text that a reply lacks: it is empty, the reply counts as incomplete besides, or what
    // an earlier one said stays.
    enum Gap { Empty, Incomplete, Stays };

    const char* path;
    // What is sent, in this order. "base" stands for what every request says of the phone and the game.
    const char* request;
    // What is kept of a reply: texts, and whole numbers.
    const char* texts = "";
    const char* numbers = "";
    AccountFile file{};
    Method method = Get;
    Place place = Reply;
    Gap gap = Empty;
    // An account that is kept as soon as it comes.
    bool savesItself = false;
};

inline constexpr AccountFile FastInfo{"fastinfo.plist", "fast_id sign uid"};
inline constexpr AccountFile MailInfo{"mailinfo.plist", "email_id email_sign uid"};
inline constexpr AccountFile FaceInfo{"faceinfo.plist", "fb_id sign uid"};

// Whether this version of the kit, and of the game, is still served, and where.
inline constexpr Api SDKVersionCheck{.path = "/app/sdk_version",
                                     .request = "base sdk_version",
                                     .texts =
                                         "stage_version sdk_domain sdk_data sdk_stage_domain "
                                         "sdk_stage_data",
                                     .numbers = "stage"};
inline constexpr Api GameVersionCheck{.path = "/app/game_version",
                                      .request = "base",
                                      .texts =
                                          "stage_version game_url game_data game_stage_url "
                                          "game_stage_data",
                                      .numbers = "stage"};

// The phone's own account, with which the game signs in. Its uid is the player's id.
inline constexpr Api FastRegister{.path = "/app/fast_reg",
                                  .request = "base key",
                                  .texts = "fast_id sign uid",
                                  .file = FastInfo,
                                  .gap = Api::Incomplete};
inline constexpr Api FastLogin{.path = "/app/fast_login",
                               .request = "fast_id base sign",
                               .texts = "fast_id sign uid",
                               .file = FastInfo,
                               .gap = Api::Incomplete};
// What the kit keeps of the phone. Nobody is asked for it.
inline constexpr Api PhoneInfo{
    .path = "", .request = "", .texts = "uuid pwd", .file = {"pmgrinfo.plist", "uuid pwd"}};

// What the app's store sells, whether it has sold it, and how long a monthly card still runs.
inline constexpr Api ProductID{.path = "/app/productid",
                               .request = "os_sys game",
                               .texts = "product_id name icon price gold",
                               .place = Api::List};
inline constexpr Api Payment{.path = "/app/payment",
                             .request = "uid sid appsorderid receipt signature base",
                             .texts = "id",
                             .file = {"payments.plist", "tid"},
                             .method = Api::Post};
// A receipt of the store that signs none.
inline constexpr Api PaymentAppleStore{.path = "/app/payment",
                                       .request = "uid sid appsorderid receipt signature base",
                                       .texts = "id",
                                       .method = Api::Post};
inline constexpr Api MonthlyCard{.path = "/app/monthly_card",
                                 .request = "os_sys game uid sid product_id action",
                                 .numbers = "surplus_day",
                                 .place = Api::Data};

// Payment by MyCard: the code that the first brings is the receipt of the second.
inline constexpr Api MyCardAuthCode{
    .path = "/app/mycard_pay", .request = "uid sid product_id area base key", .texts = "auth_code id"};
inline constexpr Api MyCardPay{
    .path = "/app/payment", .request = "uid sid appsorderid receipt signature base", .texts = "id"};

inline constexpr Api EmailBind{.path = "/app/email_bind",
                               .request = "fast_id email passwd base fast_sign",
                               .texts = "email_id sign uid",
                               .file = MailInfo,
                               .gap = Api::Incomplete};
inline constexpr Api EmailRegister{.path = "/app/email_reg",
                                   .request = "email passwd base",
                                   .texts = "email_id sign uid",
                                   .file = MailInfo,
                                   .gap = Api::Incomplete};
inline constexpr Api EmailLogin{.path = "/app/email_login",
                                .request = "email passwd base",
                                .texts = "email_id sign uid",
                                .file = MailInfo,
                                .gap = Api::Incomplete};
inline constexpr Api EmailPlay{.path = "/app/email_play",
                               .request = "email_id sign base",
                               .texts = "email_id sign uid",
                               .file = MailInfo,
                               .gap = Api::Incomplete};
inline constexpr Api EmailForget{
    .path = "/app/email_forget", .request = "email base", .gap = Api::Incomplete};
inline constexpr Api EmailReset{
    .path = "/app/email_reset", .request = "email new_passwd reset_key base", .gap = Api::Incomplete};
inline constexpr Api EmailPasswordUpdate{.path = "/app/email_passwd_update",
                                         .request = "&email new_passwd old_passwd base",
                                         .gap = Api::Incomplete};

inline constexpr Api FBBind{.path = "/app/fb_bind",
                            .request = "fast_id facebook_id email birthday username base fast_sign",
                            .texts = "fb_id sign uid",
                            .file = FaceInfo,
                            .gap = Api::Stays,
                            .savesItself = true};
inline constexpr Api FBRegister{.path = "/app/fb_reg",
                                .request = "facebook_id email username birthday base",
                                .texts = "fb_id sign uid",
                                .file = FaceInfo,
                                .gap = Api::Stays,
                                .savesItself = true};
inline constexpr Api FBLogin{.path = "/app/fb_login",
                             .request = "facebook_id base",
                             .texts = "fb_id sign uid",
                             .file = FaceInfo,
                             .gap = Api::Stays};
inline constexpr Api FBPlay{.path = "/app/fb_play",
                            .request = "fb_id base fb_sign",
                            .texts = "fb_id sign uid",
                            .file = FaceInfo,
                            .gap = Api::Stays};

inline constexpr Api Domain{
    .path = "/app/test", .request = "base", .texts = "staging url download_url", .numbers = "is_download"};
inline constexpr Api ErrorReport{.path = "/app/error", .request = "uid sid error_id msg data base"};

}  // namespace Vantrel
