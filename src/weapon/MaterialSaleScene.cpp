/*
 * Sells a number of pieces of a single material. A pick fills m_chosen and sets the slider's
 * range, the slider's value becomes count(), and showAmounts() works out the panel from these two
 * whenever one of them changes. sell() uses the same two for its question and its request, and a
 * successful sale leads to a fresh scene.
 */
#include "weapon/MaterialSaleScene.h"

#include "core/DefineLib.h"
#include "core/Routes.h"
#include "core/UserLib.h"
#include "engine/data/Fill.h"
#include "ui/Place.h"
#include "ui/popups/SaleCheck.h"
#include "ui/requests/Ask.h"
#include "ui/thumbnails/MaterialThum.h"
#include "weapon/OwnedMaterials.h"

MaterialSaleScene::MaterialSaleScene() : PickScreen({.most = 1, .firstMark = 0})
{
    addFooter();
    addBackBar(ReturnLib::Length::Short, "WeaponLabel.png", Align::Left);
    addOrder(SortList::MaterialSale);
    // The panel and the slider have to exist before the picks are added, because picksChanged()
    // and showAmounts() use both.
    m_panel = addBelow(SalePanel::create([this] { sell(); }));
    m_slider = m_panel->addChild(ControlSliderLib::createControlSlider(110, 0, 100, 0));
    m_slider->setListener([this](float, ControlSliderLib::Change) { showAmounts(); });
    addHint("請選擇欲出售的素材");
    addPicks<_MaterialNum>({.collect = [this] { return OwnedMaterials::collect(where(), sort()); },
                            .make = OwnedMaterials::makeThumbnail,
                            .count = OwnedMaterials::makeBox});
    showAmounts();
    m_slider->setPosition(m_panel->lowerLeft() + Point{94, -20});
}

void MaterialSaleScene::picksChanged()
{
    // Emptied first, so that a pick taken back leaves no price or number of the old material
    // behind. The picks hold ids alone, so the record is looked up again.
    m_chosen = {};
    for (const _MaterialNum& material : MaterialLib::readAllMaterialNum())
        if (picks().has(idOf(material))) m_chosen = material;
    if (picks().isEmpty()) {
        m_slider->setGrayProc();
    } else {
        m_slider->rescissionGrayProc();
        // The range ends at the pieces held, and the value goes back to 0 so that the amount set
        // for another material is not carried over. With 30 pieces held, the slider can offer 0 to
        // 30.
        m_slider->setBarMax(static_cast<float>(m_chosen.num));
        m_slider->setBarValue(0);
    }
    showAmounts();
}

std::vector<SaleAmount> MaterialSaleScene::gold() const
{
    // Widened to 64 bits before multiplying, since the product may not fit into an int: 50,000
    // pieces at 99,999 bring 4,999,950,000.
    return SaleLib::amountsOf("All/Icon/Gold.png", int64_t{m_chosen.sale} * count(),
                              UserLib::readStatusData().money);
}

void MaterialSaleScene::showAmounts()
{
    auto pieces = SaleLib::makeWindow(SaleLib::NarrowWindow,
                                      {{{"All/Label/Sale.png", "All/Label/Num.png"}, count()},
                                       {{"All/Label/Possession.png", "All/Label/Num.png"}, m_chosen.num}});
    // count() cuts off the fraction, so a slider at 0.9 still means 0 pieces and the second
    // argument is false.
    m_panel->showWindows({SaleLib::makeWindow(SaleLib::NarrowWindow, gold()), std::move(pieces)},
                         count() > 0);
}

void MaterialSaleScene::goBack()
{
    Director::get().replace(routes().weapons());
}

void MaterialSaleScene::sell()
{
    const _Define& d = define();
    // Put together in any case, but passed on only when the material's rarity reaches DEF_RARE_R.
    const std::string warning = fill("欲出售的素材中包含了\n稀有(R)等級以上的%s。", d.DEF_NAME_MATERIAL);
    auto thumbnail = MaterialLib::makeThum(m_chosen.material_id, m_chosen.rare_id);
    // Measured from the thumbnail's lower left corner, so -10 puts the text under the picture. It
    // reads "(3/20)" when 3 of 20 pieces go.
    const Point below{thumbnail->width() / 2, -10};
    placeMiddle(*thumbnail, makeText(fill("(%d/%d)", count(), m_chosen.num), 13, Black), below);
    std::vector<RefPtr<Node>> windows;
    for (const SaleAmount& amount : gold())
        windows.push_back(SaleLib::makeWindow(SaleLib::NarrowWindow, {amount}));
    askBeforeSale(
        *this,
        {.things = {std::move(thumbnail)},
         .windows = std::move(windows),
         .notes = {{fill("將%s出售並獲得%s", d.DEF_NAME_MATERIAL, d.DEF_NAME_POINT_GOLD), 12}},
         .warning = m_chosen.rare_id >= d.DEF_RARE_R ? warning : "",
         .sell = [this](Popup& popup) {
             // The next scene is made inside the function, thus after the reply and not now.
             // Picks, slider and m_chosen start over with it.
             ask(popup,
                 {.request = {"material/set_sale.php",
                              {{"material_id", m_chosen.material_id}, {"sale_num", count()}},
                              {"user_status", "user_create_weapon", "user_material", "user_material_num"}},
                  .next = Next::plainly([] { return Scene::with(make<MaterialSaleScene>()); })});
         }});
}
