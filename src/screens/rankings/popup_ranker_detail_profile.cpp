/*
 * Fills a popup with one ranker's party and redraws it for whichever hero is picked. Start draws
 * the header and subscribes to a press on each party card. The presses, and the first hero named
 * by the argument, go through Select, which marks the card, hands the hero's record to the slots
 * and then draws portrait, level and texts. InitPopupbox has to run before Start, since Start
 * reads arg throughout.
 */
#include "base/record_lists.h"
#include "base/records/arenas/br_contents_ranker.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/unit_info.h"
#include "data/rules/heroes/looks/display_names.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/heroes/lookups.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/popup_args/rankings.h"
#include "framework/popups/popup_box_base.h"
#include "screens/rankings/ranker_slot.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"
#include "widgets/rankings/ranker_line.h"

// A ranker's party, and all that the chosen hero wears. It shows what the ranking has brought, and asks the server nothing.
class PopupRankerDetailProfile : public PopupBoxBase {
public:
    Link<RankerLine> header; // with the party's cards
    Link<UnitDetailSkeletonHelper> ImgUnitProfile;
    Link<SceneObject> slots; // each RankerSlot below it
    Link<BCTMPro> UnitLevel, UnitName, elementNameText, roleTypeNameText;
    Link<Image> elementImage, roleTypeImage;
    Link<Button> closeBtn;
    FIELDS_OF(PopupBoxBase, header, ImgUnitProfile, slots, UnitLevel, UnitName, elementNameText, roleTypeNameText, elementImage,
              roleTypeImage, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBRankerDetailProfile>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        // A grade of 0 or less, or an argument that turns grades off, hides both the tier and its
        // name.
        const bool showsTier = arg->info->iGarde > 0 && arg->bDisplayGrade;
        header->tier->Object()->Show(showsTier);
        header->tierName->Object()->Show(showsTier);
        header->ShowRanker(*arg->info);

        // Each handler copies the ID that its card holds now, so the cards need their info by this
        // point.
        for (const auto& unit : header->units)
            unit->Object()->Get<Button>()->OnPress().Subscribe(this, [this, unitID = unit->info->ID] { Select(unitID); });
        Select(arg->unitID);
    }

private:
    void Select(std::int32_t unitID)
    {
        // An ID outside the party, or the hero already on show, changes nothing. unitInfo starts
        // as none, so the first hero that is found passes.
        const auto hero = FindBy(arg->info->vecPartyUnitInfo, &BRUnitInfo::ID, unitID);
        if (!hero || hero == unitInfo)
            return;
        unitInfo = hero;
        for (const auto& unit : header->units)
            unit->SetParty(unit->info->ID == unitID);
        for (const auto& slot : slots->GetAllBelow<RankerSlot>())
            slot->Show(hero);
        ShowHero(*hero);
    }

    void ShowHero(const BRUnitInfo& hero)
    {
        // A hero without a row hides the parent of the name and ends here, because the name,
        // element and role below are read from that row.
        const auto row = BMUnit::GetUnitInfo(hero.ID);
        UnitName->Object()->Parent()->Show(bool(row));
        if (!row)
            return;
        ImgUnitProfile->SetUnitAnimation(hero, /*shadow=*/false);
        UnitLevel->SetText(hero.Level);
        UnitName->SetStringID(row->NameID);
        BMUnit::SetUnitElementIcon(row->ElementID, elementImage);
        elementNameText->SetText(BMUnit::GetUnitElementName(row->ElementID));
        BMUnit::SetUnitRoleTypeIcon(row->RoleType, roleTypeImage);
        roleTypeNameText->SetText(BMUnit::GetUnitRoleTypeName(row->RoleType));
    }

    Ref<PBRankerDetailProfile> arg;
    Ref<BRUnitInfo> unitInfo; // none while no hero is chosen
};
COMPONENT(PopupRankerDetailProfile)
