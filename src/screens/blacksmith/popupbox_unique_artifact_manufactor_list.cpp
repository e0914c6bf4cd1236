#include "base/records/heroes/br_unit_info.h"
#include "base/records/items/br_artifact_info.h"
#include "content/rows/possessions/artifact_rows.h"
#include "content/rows/possessions/item_info.h"
#include "content/rows/possessions/unit_info.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/items/artifacts.h"
#include "data/rules/items/items.h"
#include "framework/popup_args/blacksmith.h"
#include "framework/popup_args/collection.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/popup_box_base.h"
#include "widgets/heroes/unit_long_profile_scroll_view.h"
#include "widgets/heroes/unit_profile_long.h"

namespace {

constexpr std::int32_t ToManufactureText = 12467;

// The player's own hero, or a stand-in without a uid.
Ref<BRUnitInfo> HeroCardOf(std::int32_t unitID)
{
    if (const auto owned = BMUserInfo::GetUnitInfoFromID(unitID))
        return owned;
    const auto hero = Ref<BRUnitInfo>::Make();
    hero->UID = -1;
    hero->ID = unitID;
    hero->Level = 1;
    if (const auto row = BMUnit::GetUnitInfo(unitID))
        hero->currentRareness = row->Rareness;
    return hero;
}

} // namespace

// The heroes for whom the smith knows an artifact of their own.
class PopupboxUniqueArtifactManufactorList : public PopupBoxBase {
public:
    Link<Button> closeBtn;
    Link<UnitLongProfileScrollView> scrollView;
    FIELDS_OF(PopupBoxBase, closeBtn, scrollView)

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        std::vector<Ref<BRUnitInfo>> heroes;
        for (const auto& recipe : BMUnit::GetUniqueArtifactCreateList())
            heroes.push_back(HeroCardOf(recipe->UnitID));
        scrollView->SetItemList(heroes);
        scrollView->SetGrayScaleNoneUID();
        scrollView->OnItemSelect().Subscribe(this, [this](Link<UnitProfileLong> card) { ShowArtifactOf(card->unitInfo->ID); });
    }

private:
    void ShowArtifactOf(std::int32_t unitID)
    {
        const auto preview = Ref<PBCollectionArtifactInfo>::Make();
        preview->artifact = Ref<BRArtifactInfo>::Of({.ID = BMUnit::GetUniqueArtifactInfoByUnitID(unitID)->artifactID});
        if (const auto item = BMUnit::GetItemInfo(preview->artifact->ID))
            preview->artifact->UniqueRandEffectID = item->UniqueRandEffectGroupID;
        preview->closeText = ToManufactureText;
        preview->closeSubject.Subscribe(this, [unitID] {
            const auto order = Ref<PBUniqueArtifactManufactor>::Make();
            order->unitID = unitID;
            BMPopupBox::ShowPopupBox(order);
        });
        BMPopupBox::ShowPopupBox(preview);
    }
};
COMPONENT(PopupboxUniqueArtifactManufactorList)
