#include "publisher/cServerResponseErrorHelper.h"

#include <algorithm>

#include "device/MessageBox.h"
#include "engine/data/Fill.h"
#include "publisher/cObjectManager.h"

namespace Vantrel {

namespace {

struct Error {
    int code;
    const char* text;
};

constexpr int Unknown = 0;
constexpr const char* Hidden = "";
constexpr Error errors[] = {
    {-2, "連線錯誤！"},
    {-1, "連線逾時！"},
    {0, "找不到錯誤代碼！"},
    {100, "資料庫無法連線！"},
    {101, "資料庫操作錯誤！"},
    {999, "異常錯誤！"},
    {1001, "mysql stored procedure 出錯"},
    {1002, "資料庫處理錯誤 insert select update ... etc"},
    {1003, "資料庫查詢(select)錯誤"},
    {1004, "資料庫統計錯誤(count)錯誤"},
    {10001, "驗證錯誤！"},
    {10002, "參數錯誤！遺失參數。"},
    {10005, "簽章檢驗錯誤！"},
    {14001, "遊戲版本資料取得錯誤。"},
    {14010, "遊戲版本檢查格式設定錯誤。"},
    {14020, "遊戲版本檢查資料錯誤。"},
    {14101, "SDK版本資料取得錯誤。"},
    {14110, "SDK版本檢查資料錯誤。"},
    {20001, "登入錯誤！帳號驗證失敗。"},
    {20002, "帳號凍結！請聯絡客服人員。"},
    {20010, "帳號凍結！請聯絡客服人員。"},
    {20100, "註冊失敗！信箱已存在。"},
    {30001, "信箱登入失敗！資料驗證錯誤。"},
    {30002, "信箱凍結！請聯絡客服人員。"},
    {30010, "信箱不允許操作！"},
    {30100, "信箱綁定失敗！ID 不存在。"},
    {30101, "信箱綁定失敗！簽章錯誤。"},
    {30102, "信箱已被綁定！"},
    {30103, "快速登入帳號已綁定！"},
    {30201, "信箱不存在！"},
    {30202, "發送信件失敗！"},
    {30301, "信箱沒有申請忘記密碼！"},
    {30302, "KEY 已被使用！"},
    {30303, "KEY 輸入錯誤！"},
    {30304, "系統錯誤！請聯絡客服人員。"},
    {30401, "帳號不存在，或密碼錯誤！"},
    {30501, "信箱不存在！"},
    {30502, "遊戲名稱錯誤！"},
    {30503, "郵件寄送失敗！"},
    {30504, "信箱密碼重設失敗！"},
    {30505, "KEY 已被使用！"},
    {30506, "錯誤的 KEY！"},
    {30507, "信箱不存在！"},
    {30508, "請填寫所有欄位！"},
    {30509, "輸入的密碼不相符！"},
    {40001, "請檢查二次密碼是否相同。"},
    {40002, "重設密碼失敗！請重新嘗試。"},
    {40003, "請輸入有效的信箱。"},
    {50001, "臉書帳號已註冊！"},
    {50101, "臉書登入失敗！請重新嘗試。"},
    {50102, "臉書帳號已凍結！請聯絡GM。"},
    {50110, "未知的臉書帳號狀態！"},
    {50201, "臉書登入失敗！"},
    {50202, "臉書已凍結！請聯絡GM。"},
    {50210, "臉書登入失敗！"},
    {50301, "臉書綁定失敗！"},
    {50302, "臉書綁定失敗！"},
    {50303, "臉書帳號已綁定！"},
    {50304, "ID已被臉書帳號綁定！"},
    {50305, "臉書綁定失敗！"},
    {50401, "信箱綁定失敗！"},
    {50402, "信箱已被使用！"},
    {50403, "信箱綁定失敗！"},
    {50501, "Google帳號已被註冊！"},
    {50502, "Google綁定失敗！"},
    {50503, "Google帳號已被綁定！"},
    {50504, "ID已被Google帳號綁定！"},
    {50505, "Google綁定失敗！"},
    {50601, "Google登入失敗！"},
    {50602, "帳號已凍結！請聯絡GM。"},
    {50610, "帳號已凍結！請聯絡GM。"},
    {60100, "無法取得商品列表！"},
    {60105, "交易已完成！"},
    {60110, "找不到遊戲名稱！"},
    {60120, "交易失敗！"},
    {60130, "交易資料錯誤！"},
    {60131, "MyCard錯誤！回應異常"},
    {60132, "MyCard錯誤！回應異常"},
    {60140, "找不到產品項目！"},
    {60150, "交易失敗！因為 Transmission Errors。"},
    {60160, "未知的付費模式！"},
    {60161, "MyCard交易失敗！沒有auth_code"},
    {60162, "MyCard交易失敗！沒有向 Mycard 請求資料"},
    {60163, "MyCard交易失敗！沒有交易成功資料"},
    {60170, "無法取得商品列表！"},
    {60180, Hidden},
    {61100, Hidden},
    {62100, "Mycard 交易錯誤（os_sys）！"},
    {62110, "Mycard 商品編號不存在！"},
    {62120, "交易區域錯誤！"},
    {62130, "Mycard 回應錯誤！"},
    {70002, Hidden},
    {70003, Hidden},
    {80001, Hidden},
    {80002, Hidden},
    {80003, Hidden},
    {81000, Hidden},
};

}  // namespace

std::string cServerResponseErrorHelper::GetErrorStringByCode(int code)
{
    const Error* error = std::ranges::find(errors, code, &Error::code);
    return error != std::end(errors) ? error->text : GetErrorStringByCode(Unknown);
}

void cServerResponseErrorHelper::ShowErrorMessageBox(int code)
{
    constexpr int Success = 1;
    if (code == Success || code == Answer::Waiting) return;
    const std::string text = GetErrorStringByCode(code);
    if (!text.empty()) MessageBox::show(text, fill("(Error Code: %d)", code));
}

}  // namespace Vantrel
