#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/rows/shop_form_def.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/heroes/growth.h"
#include "data/rules/heroes/lookups.h"
#include "engine/ui/controls/button.h"
#include "framework/actions/doors.h"
#include "framework/popup_args/shop.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scenes/bm_scene.h"
#include "widgets/cells/resource_reward.h"

namespace {

using Materials = std::vector<Ref<BRResourceInfo>>;

template<class Row> Materials FirstTwoOf(const Row& row)
{
    return {Ref<BRResourceInfo>::Make(row.ResourceID_1, -1, -1, row.Val_1),
            Ref<BRResourceInfo>::Make(row.ResourceID_2, -1, -1, row.Val_2)};
}

// Of the next tier once the level is at its cap, and else of the next level.
Materials NextMaterials(const BRUnitInfo& hero)
{
    const std::int32_t element = BMUnit::GetUnitElement(hero.ID);
    const auto tier = BMUnit::GetUnitTierUpinfo(hero.Tier, element);
    if (!tier)
        return {};
    if (const auto next = BMUnit::GetUnitTierUpinfo(hero.Tier + 1, element); next && hero.Level >= tier->MaxLv) {
        Materials materials = FirstTwoOf(*next);
        if (next->ResourceID_3 != -1)
            materials.push_back(Ref<BRResourceInfo>::Make(next->ResourceID_3, next->ResourceID_3_Type2, -1, next->Val_3));
        return materials;
    }
    const auto level = BMUnit::GetUnitLevelUpinfo(hero.Level + 1);
    return level ? FirstTwoOf(*level) : Materials();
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
        ShowMaterials(arg->unitInfo ? NextMaterials(*arg->unitInfo) : Materials());

        storyBtn->OnPress().Subscribe(this, [] {
            BMContents::SendDungeonListScene();
            BMScene::LoadScene(SceneType::EDungeonList);
        });
        dimensionBtn->OnPress().Subscribe(this, [] { BMScene::LoadScene(SceneType::ETrainingTowerDungeon); });
        storeBtn->OnPress().Subscribe(this, [this] { doors.ToStore(ToInt(ShopFormDef::ShopType::MENU_SHOP_DAILY)); });
    }

private:
    void ShowMaterials(const Materials& materials)
    {
        const std::array cells{material1, material2, material3};
        for (std::size_t i = 0; i < cells.size(); ++i) {
            cells[i]->Object()->Show(i < materials.size());
            if (i < materials.size())
                cells[i]->Init(materials[i]);
        }
    }

    Ref<PBResourceGetShortcut> arg;
    Doors doors;
};
COMPONENT(PopupboxResourceGetShortcut)
