/*
 * Shows the materials a hero needs next and opens one of three places from there. NextMaterials
 * works out the list, and the drawing handed to KeepDrawn looks the hero up again on each run
 * before ShowMaterials deals the list to the three cells. The buttons load their scenes directly,
 * apart from the store, which goes through `doors`.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/shop_form_def.h"
#include "data/player/possessions/units.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/heroes/growth.h"
#include "engine/ui/controls/button.h"
#include "framework/actions/doors.h"
#include "framework/popup_args/shop.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/kept_drawn.h"
#include "widgets/cells/cell_parts.h"
#include "widgets/cells/resource_reward.h"

namespace {

using Materials = std::vector<Ref<BRResourceInfo>>;

// Of the next tier once the level is at its cap, and else of the next level.
Materials NextMaterials(const BRUnitInfo& hero)
{
    Materials materials;
    // A hero at the level cap for whom no tier cost comes back falls through to the level cost
    // below.
    if (BMUnit::CheckMaxLevelUnit(hero))
        materials = BMUnit::GetTierUpCost(hero);
    if (materials.empty())
        materials = BMUnit::GetLevelUpCost(hero);
    // Entries with a Type1 of -1 hold no material. Types 5, -1 and 7 leave two entries, so no cell
    // is spent on a gap.
    std::erase_if(materials, [](const auto& material) { return material->Type1 == -1; });
    return materials;
}

} // namespace

// What a hero needs to grow, and three places to get it.
class PopupboxResourceGetShortcut : public PopupBoxBase {
public:
    Link<Button> closeBtn, storyBtn, dimensionBtn, storeBtn;
    Link<ResourceReward> material1, material2, material3;
    FIELDS_OF(PopupBoxBase, closeBtn, storyBtn, dimensionBtn, storeBtn, material1, material2, material3)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBResourceGetShortcut>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        KeepDrawn(this, [this] {
            // The player's own record, found by UID, is preferred, so a redraw follows the hero's
            // growth. A hero who isn't found there is shown as passed in, and with no hero at all
            // the list is empty.
            const auto own = arg->unitInfo ? BMUserInfo::GetUnitInfo(arg->unitInfo->UID) : nullptr;
            const auto hero = own ? own : arg->unitInfo;
            ShowMaterials(hero ? NextMaterials(*hero) : Materials());
        });

        storyBtn->OnPress().Subscribe(this, [] {
            // The request for the dungeon list goes out before its scene is loaded.
            BMContents::SendDungeonListScene();
            BMScene::LoadScene(SceneType::EDungeonList);
        });
        dimensionBtn->OnPress().Subscribe(this, [] { BMScene::LoadScene(SceneType::ETrainingTowerDungeon); });
        storeBtn->OnPress().Subscribe(this, [this] { doors.ToStore(ToInt(ShopFormDef::ShopType::MENU_SHOP_DAILY)); });
    }

private:
    void ShowMaterials(const Materials& materials) { CellParts::Deal(std::array{material1, material2, material3}, materials); }

    Ref<PBResourceGetShortcut> arg;
    // Kept in the box because the press reaches it through `this`, after Start has returned.
    Doors doors;
};
COMPONENT(PopupboxResourceGetShortcut)
