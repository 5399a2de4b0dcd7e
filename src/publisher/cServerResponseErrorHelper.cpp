/*
 * Turns the result codes of the publisher's replies into messages for the player.
 * cObjectManager::receive passes the succ of each reply it has read to ShowErrorMessageBox, which
 * gets its text through GetErrorStringByCode and find. find looks in the fixed table first, then
 * among the errors added at run time, and falls back to the entry for code 0. Events are a
 * separate matter: showing a message does not run them, and CallbackErrorEvent has to be called
 * for that.
 */
#include "publisher/cServerResponseErrorHelper.h"

#include <algorithm>
#include <map>

#include "device/MessageBox.h"
#include "engine/data/Fill.h"
#include "engine/PerRun.h"
#include "publisher/cObjectManager.h"

namespace Vantrel {

namespace {

// Gives the last field of a row a readable name. A row marked with it yields "" in
// GetErrorStringByCode, so no box opens for it; rows that leave it out are shown.
constexpr bool Hidden = true;
// Each row has a code, a Chinese text, an English one, a second Chinese one that is often vaguer,
// and the optional mark. 10001, 10002 and 10005, for example, differ in the first two texts but
// share the last. A code should stand here once, since the search stops at its first row. The
// search is linear and does not need the rows sorted, but the row for 0 has to remain the third,
// because Unknown refers to it by index.
constexpr sServerResponseError errors[] = {
    {-2, "連線錯誤！", "Connection Error!", "連線錯誤！"},
    {-1, "連線逾時！", "Connection Timeout!", "連線逾時！"},
    {0, "找不到錯誤代碼！", "Unknown Error!", "發生未知的錯誤！"},
    {100, "資料庫無法連線！", "System Error! Please contact customer service.", "系統錯誤！請聯絡客服人員。"},
    {101, "資料庫操作錯誤！", "System Error! Please contact customer service.", "系統錯誤！請聯絡客服人員。"},
    {999, "異常錯誤！", "System Error! Please contact customer service.", "系統錯誤！請聯絡客服人員。"},
    {1001, "mysql stored procedure 出錯", "System Error! Please contact customer service.",
     "系統錯誤！請聯絡客服人員。"},
    {1002, "資料庫處理錯誤 insert select update ... etc", "System Error! Please contact customer service.",
     "系統錯誤！請聯絡客服人員。"},
    {1003, "資料庫查詢(select)錯誤", "System Error! Please contact customer service.",
     "系統錯誤！請聯絡客服人員。"},
    {1004, "資料庫統計錯誤(count)錯誤", "System Error! Please contact customer service.",
     "系統錯誤！請聯絡客服人員。"},
    {10001, "驗證錯誤！", "Key Error!", "傳輸錯誤！請聯絡客服人員。"},
    {10002, "參數錯誤！遺失參數。", "Parameter Error! Lost parameter.", "傳輸錯誤！請聯絡客服人員。"},
    {10005, "簽章檢驗錯誤！", "Signature Check Error!", "傳輸錯誤！請聯絡客服人員。"},
    {14001, "遊戲版本資料取得錯誤。", "game version error! Please contact customer service.",
     "版本錯誤！請聯絡客服人員。"},
    {14010, "遊戲版本檢查格式設定錯誤。", "game version error! Please contact customer service.",
     "版本錯誤！請聯絡客服人員。"},
    {14020, "遊戲版本檢查資料錯誤。", "game version error! Please contact customer service.",
     "版本錯誤！請聯絡客服人員。"},
    {14101, "SDK版本資料取得錯誤。", "sdk version error! Please contact customer service.",
     "版本錯誤！請聯絡客服人員。"},
    {14110, "SDK版本檢查資料錯誤。", "sdk version error! Please contact customer service.",
     "版本錯誤！請聯絡客服人員。"},
    {20001, "登入錯誤！帳號驗證失敗。", "Fast Login Failed! Account authorization failed.", "登入失敗！"},
    {20002, "帳號凍結！請聯絡客服人員。", "Account Freeze! Please contact customer service.",
     "帳號凍結！請聯絡客服人員。"},
    {20010, "帳號凍結！請聯絡客服人員。", "Account Freeze! Please contact customer service.",
     "帳號凍結！請聯絡客服人員。"},
    {20100, "註冊失敗！信箱已存在。", "Email Already Exist!", "註冊失敗！"},
    {30001, "信箱登入失敗！資料驗證錯誤。", "Email Login Failed!", "信箱登入失敗！"},
    {30002, "信箱凍結！請聯絡客服人員。", "Email Freeze! Please contact customer service.",
     "信箱凍結！請聯絡客服人員。"},
    {30010, "信箱不允許操作！", "Email Not Allowed!", "信箱不允許操作！"},
    {30100, "信箱綁定失敗！ID 不存在。", "Email Binding Failed! ID not found.", "信箱綁定失敗！"},
    {30101, "信箱綁定失敗！簽章錯誤。", "Email Binding Failed! Signature error.", "信箱綁定失敗！"},
    {30102, "信箱已被綁定！", "Email Already Bound!", "信箱已被綁定！"},
    {30103, "快速登入帳號已綁定！", "Fast Login Account Already Bound!", "帳號已綁定！"},
    {30201, "信箱不存在！", "Email Not Found!", "信箱不存在！"},
    {30202, "發送信件失敗！", "Sending Mail Failed!", "發送信件失敗！"},
    {30301, "信箱沒有申請忘記密碼！", "No Password Reset Requested!", "重設密碼失敗！"},
    {30302, "KEY 已被使用！", "Key Already Used!", "重設密碼失敗！"},
    {30303, "KEY 輸入錯誤！", "Wrong Key!", "重設密碼失敗！"},
    {30304, "系統錯誤！請聯絡客服人員。", "System Error! Please contact customer service.",
     "系統錯誤！請聯絡客服人員。"},
    {30401, "帳號不存在，或密碼錯誤！", "Account not found, or wrong password!", "信箱登入失敗！"},
    {30501, "信箱不存在！", "Email Not Found!", "信箱不存在！"},
    {30502, "遊戲名稱錯誤！", "Wrong Game Name!", "遊戲名稱錯誤！"},
    {30503, "郵件寄送失敗！", "Sending Mail Failed!", "發送信件失敗！"},
    {30504, "信箱密碼重設失敗！", "Password Reset Failed!", "重設密碼失敗！"},
    {30505, "KEY 已被使用！", "Key Already Used!", "重設密碼失敗！"},
    {30506, "錯誤的 KEY！", "Wrong Key!", "重設密碼失敗！"},
    {30507, "信箱不存在！", "Email Not Found!", "信箱不存在！"},
    {30508, "請填寫所有欄位！", "Please fill in all fields!", "請填寫所有欄位！"},
    {30509, "輸入的密碼不相符！", "Passwords do not match!", "輸入的密碼不相符！"},
    {40001, "請檢查二次密碼是否相同。", "Passwords do not match!", "輸入的密碼不相符！"},
    {40002, "重設密碼失敗！請重新嘗試。", "Password Reset Failed! Please retry", "重設密碼失敗！"},
    {40003, "請輸入有效的信箱。", "Please enter a valid email.", "請輸入有效的信箱。"},
    {50001, "臉書帳號已註冊！", "Facebook Account Already Registered!", "臉書帳號已註冊！"},
    {50101, "臉書登入失敗！請重新嘗試。", "Facebook login failed! Please retry", "臉書登入失敗！"},
    {50102, "臉書帳號已凍結！請聯絡GM。", "Facebook Account Freeze! Please contact GM.", "臉書帳號已凍結！"},
    {50110, "未知的臉書帳號狀態！", "Unknown Facebook Account Status!", "臉書登入失敗！"},
    {50201, "臉書登入失敗！", "Facebook login failed!", "臉書登入失敗！"},
    {50202, "臉書已凍結！請聯絡GM。", "Facebook Account Freeze! Please contact GM.", "臉書帳號已凍結！"},
    {50210, "臉書登入失敗！", "Facebook login failed!", "臉書登入失敗！"},
    {50301, "臉書綁定失敗！", "Facebook Binding Failed!", "臉書綁定失敗！"},
    {50302, "臉書綁定失敗！", "Facebook Binding Failed!", "臉書綁定失敗！"},
    {50303, "臉書帳號已綁定！", "Facebook Account Already Bound!", "臉書帳號已綁定！"},
    {50304, "ID已被臉書帳號綁定！", "ID Already Bound To Facebook!", "臉書帳號已綁定！"},
    {50305, "臉書綁定失敗！", "Facebook Binding Failed!", "臉書綁定失敗！"},
    {50401, "信箱綁定失敗！", "Email Binding Failed!", "信箱綁定失敗！"},
    {50402, "信箱已被使用！", "Email Already Used!", "信箱已被使用！"},
    {50403, "信箱綁定失敗！", "Email Binding Failed!", "信箱綁定失敗！"},
    {50501, "Google帳號已被註冊！", "Google Account Already Registered!", "Google帳號已被註冊！"},
    {50502, "Google綁定失敗！", "Google Binding Failed!", "Google綁定失敗！"},
    {50503, "Google帳號已被綁定！", "Google Account Already Bound!", "Google帳號已被綁定！"},
    {50504, "ID已被Google帳號綁定！", "ID Already Bound To Google!", "Google帳號已被綁定！"},
    {50505, "Google綁定失敗！", "Google Binding Failed!", "Google綁定失敗！"},
    {50601, "Google登入失敗！", "Google login failed!", "Google登入失敗！"},
    {50602, "帳號已凍結！請聯絡GM。", "Account Freeze! Please contact GM.", "帳號已凍結！"},
    {50610, "帳號已凍結！請聯絡GM。", "Account Freeze! Please contact GM.", "帳號已凍結！"},
    {60100, "無法取得商品列表！", "No product id list!", "交易資料錯誤！"},
    {60105, "交易已完成！", "Transaction completed!", "交易已完成！"},
    {60110, "找不到遊戲名稱！", "Game not found!", "交易資料錯誤！"},
    {60120, "交易失敗！", "Transaction failed!", "交易失敗！"},
    {60130, "交易資料錯誤！", "Error in transaction data!", "交易資料錯誤！"},
    {60131, "MyCard錯誤！回應異常", "MyCard error!", "MyCard錯誤！"},
    {60132, "MyCard錯誤！回應異常", "MyCard error!", "MyCard錯誤！"},
    {60140, "找不到產品項目！", "No product_id found!", "交易資料錯誤！"},
    {60150, "交易失敗！因為 Transmission Errors。", "Transaction failed due to transmission errors!",
     "交易失敗！"},
    {60160, "未知的付費模式！", "Unknown pay method!", "交易失敗！"},
    {60161, "MyCard交易失敗！沒有auth_code", "MyCard transaction failed!", "MyCard交易失敗！"},
    {60162, "MyCard交易失敗！沒有向 Mycard 請求資料", "MyCard transaction failed!", "MyCard交易失敗！"},
    {60163, "MyCard交易失敗！沒有交易成功資料", "MyCard transaction failed!", "MyCard交易失敗！"},
    {60170, "無法取得商品列表！", "No product id list!", "交易資料錯誤！"},
    {60180, "日誌檔產生失敗！", "Log creating fail!", "發生錯誤！", Hidden},
    {61100, "日誌檔產生失敗！", "Log creating fail!", "發生錯誤！", Hidden},
    {62100, "Mycard 交易錯誤（os_sys）！", "No product id list!", "MyCard錯誤！"},
    {62110, "Mycard 商品編號不存在！", "No product id list!", "MyCard錯誤！"},
    {62120, "交易區域錯誤！", "Transaction failed!", "MyCard交易失敗！"},
    {62130, "Mycard 回應錯誤！", "Transaction failed!", "MyCard交易失敗！"},
    {70002, "取得玩家錯誤！", "Player not found!", "發生錯誤！", Hidden},
    {70003, "Paypal 交易失敗！", "Paypal transaction failed!", "交易失敗！", Hidden},
    {80001, "廣告不存在！", "Ad not found!", "發生錯誤！", Hidden},
    {80002, "取得頻道錯誤！", "Channel not found!", "發生錯誤！", Hidden},
    {80003, "取得項目錯誤！", "Item not found!", "發生錯誤！", Hidden},
    {81000, "登入錯誤！", "Prelogin Be Registed!", "測試中！", Hidden},
};
// Refers to the row itself, not to a copy. A row put in before it would shift the index, and the
// assertion below then stops the build.
constexpr const sServerResponseError& Unknown = errors[2];
static_assert(Unknown.code == 0);

// Errors that the table lacks, by code. Entries are added but not removed here, and a std::map
// does not move its nodes, so adding one leaves references handed out by find valid.
PerRun<std::map<int, sServerResponseError>> added;
// One handler for each code, whether or not that code has a text.
PerRun<std::map<int, std::function<void()>>> events;

}  // namespace

// Does not fail: a code found nowhere gives Unknown, whose own code is 0. A caller that wants to
// name the code must therefore keep the one it asked for, as ShowErrorMessageBox does.
const sServerResponseError& cServerResponseErrorHelper::find(int code)
{
    // The table comes first, so an added error cannot replace a row in it: one added for 60105
    // would not be found, while one for 90000 would.
    if (const auto* known = std::ranges::find(errors, code, &sServerResponseError::code);
        known != std::end(errors))
        return *known;
    const auto other = added->find(code);
    return other == added->end() ? Unknown : other->second;
}

// An empty result means that the error is hidden, not that it is unknown: 81000 gives "", while
// 12345 gives the text of row 0.
std::string cServerResponseErrorHelper::GetErrorStringByCode(int code)
{
    const sServerResponseError& error = find(code);
    return error.isHidden ? "" : error.text;
}

void cServerResponseErrorHelper::ShowErrorMessageBox(int code)
{
    constexpr int Success = 1;
    // Waiting arrives here when a reply was read but had no usable succ and its Api tolerates
    // that. Without this check it would be reported as an unknown error.
    if (code == Success || code == Answer::Waiting) return;
    const std::string text = GetErrorStringByCode(code);
    // The number is the code that was asked for, even when the text is the fallback: 12345 shows
    // the unknown error's text with "(Error Code: 12345)".
    if (!text.empty()) MessageBox::show(text, fill("(Error Code: %d)", code));
}

void cServerResponseErrorHelper::SetErrorStringByCode(const sServerResponseError& error)
{
    // emplace leaves an existing entry alone, so the first error added for a code stays and a
    // later one is ignored.
    added->emplace(error.code, error);
}

void cServerResponseErrorHelper::RegiestErrorEvent(int code, std::function<void()> event)
{
    // As with added errors, the first handler for a code stays; a second one is dropped, not run
    // after it.
    events->emplace(code, std::move(event));
}

void cServerResponseErrorHelper::CallbackErrorEvent(int code)
{
    // A code without a handler does nothing. The handler runs at once, inside this call, and stays
    // registered for the next one. It must not be an empty std::function, since calling that
    // throws std::bad_function_call.
    if (const auto event = events->find(code); event != events->end()) event->second();
}

}  // namespace Vantrel
