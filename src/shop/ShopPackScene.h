#pragma once

#include "core/DefineLib.h"
#include "records/shop/ShopLib.h"
#include "ui/popups/Popup.h"
#include "ui/requests/Ask.h"
#include "ui/Screen.h"

// Packs of one kind of item: where they are told and bought, and by what name their pictures go.
struct ShopPacks {
    std::vector<_ShopItemData> (*read)();
    int8_t _Define::*item;
    const char* name;
    std::string _Define::*banner;
    const char* path;
};
inline constexpr ShopPacks HealPacks{ShopLib::readHealData, &_Define::DEF_ITEM_ID_HEAL, "Heal",
                                     &_Define::DEF_IMG_SHOP_HEAL_BARGAIN_PATH, "shop/set_heal.php"};
inline constexpr ShopPacks RevivalPacks{ShopLib::readRevivalData, &_Define::DEF_ITEM_ID_REVIVAL, "Revival",
                                        &_Define::DEF_IMG_SHOP_REVIVAL_BARGAIN_PATH, "shop/set_revival.php"};
inline constexpr ShopPacks TimePacks{ShopLib::readTimeData, &_Define::DEF_ITEM_ID_TIME, "Time",
                                     &_Define::DEF_IMG_SHOP_TIME_BARGAIN_PATH, "shop/set_time.php"};

// A page that sells such packs, up to three and the one it recommends.
class ShopPackScene final : public Screen {
public:
    explicit ShopPackScene(const ShopPacks* packs);

private:
    void goBack() override;
    RefPtr<Node> makePossession() const;
    RefPtr<Node> makeRow(const _ShopItemData& pack, int row) const;
    RefPtr<MenuItem> makeButton(RefPtr<Node> face, const _ShopItemData& pack);

    const ShopPacks& m_packs;
};

// Packs as a page shows them: the last of those that are recommended stands by itself, above the others.
struct ShopShelf {
    explicit ShopShelf(const std::vector<_ShopItemData>& packs);

    std::vector<_ShopItemData> packs;
    _ShopItemData bargain;
};

// The picture that recommends a pack.
RefPtr<Sprite> makeBargainBanner(std::string _Define::*path, const _ShopItemData& pack);

// Asks before a pack is bought, and comes to the next screen once it is.
void askForPack(Layer& page, const _ShopItemData& pack, const char* path, Routes::Screen next,
                std::vector<Ask::Message> messages = {});
// A player who is short of premium currency gets some here.
Price shopPrice(int64_t lomix);
// To a fresh screen, with the sound of a purchase.
Next afterPurchase(Routes::Screen next);
