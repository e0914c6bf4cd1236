/*
 * Shows the heroes of one group, or of all, in a popup. HeroesOf builds records for display from
 * the collection book, and Start hands them to the scroll view, which greys them by their uid.
 */
#include "base/records/account/br_resource_info.h"
#include "content/rows/possessions/unit_info.h"
#include "content/rows/summon_rows.h"
#include "data/player/possessions/collection.h"
#include "data/rules/heroes/looks/hero_groups.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/summons/summons.h"
#include "engine/ui/graphics/image.h"
#include "framework/popup_args/towers.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "widgets/heroes/unit_profile_scroll_view.h"

namespace {

constexpr std::int32_t HeroBook = 0;
constexpr std::int32_t ShownGrade = 5;

// In the order of the collection book. Their uids tell whether the player has ever had them.
std::vector<Ref<BRUnitInfo>> HeroesOf(std::int32_t group)
{
    std::vector<Ref<BRUnitInfo>> heroes;
    for (const auto& entry : BMResource::GetCollectionBookInfo(HeroBook)) {
        // A book entry names its hero as a resource of three numbers, which is turned into a hero
        // record to learn the id.
        const auto hero = BMUnit::BRResourceToInfo({entry->ResourceType1, entry->ResourceType2, entry->ResourceType3});
        const auto row = BMUnit::GetUnitInfo(hero->ID);
        // Entries without a unit row are left out even when all groups are asked for.
        if (!row || (group != BMUnit::AllGroups && row->GroupID != group))
            continue;
        // The uid is no real one here but a marker: TEMP for a hero once owned, even if he is gone
        // now, and NONE for the rest.
        hero->UID = ToInt(BMUserInfo::HasEverOwned(hero->ID) ? BRUnitInfo::ETYPE::TEMP : BRUnitInfo::ETYPE::NONE);
        // Each hero is shown at this grade, whatever grade the player's own has.
        hero->Grade = ShownGrade;
        heroes.push_back(hero);
    }
    return heroes;
}

} // namespace

// All heroes of a group. Those that the player has never had are grey.
class PopupboxUnitGroupView : public PopupBoxBase {
public:
    Link<Button> close1Btn;
    Link<UnitProfileScrollView> scrollViewUnit;
    Link<Image> ipImage;
    Link<BCTMPro> groupName;
    FIELDS_OF(PopupBoxBase, close1Btn, scrollViewUnit, ipImage, groupName)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBUnitGroupView>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(close1Btn);
        BMUnit::SetGroupIcon(arg->groupID, ipImage);
        groupName->SetText(BMUnit::GetGroupTitle(arg->groupID));
        // A group without a colour leaves the label in the one it has.
        if (const auto color = BMUnit::GetGroupColor(arg->groupID))
            groupName->SetColor(*color);
        scrollViewUnit->SetItemList(HeroesOf(arg->groupID));
        scrollViewUnit->SetGrayScaleNoneUID();
        scrollViewUnit->SetLevelObjDiactive();
    }

private:
    Ref<PBUnitGroupView> arg;
};
COMPONENT(PopupboxUnitGroupView)
