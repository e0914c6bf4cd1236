/*
 * Lets the player pick the hero that a choice cube is set for, and sends the pick to the server. A
 * press on a face goes to Pick, which checks the hero and writes selectUnitID; ShowPick listens to
 * that value and redraws the mark, the figure and the button. SendChoice reads the same value, so
 * what is shown and what is sent cannot drift apart.
 */
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/summon_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/br_local_data.h"
#include "data/player/offers/choice_cube.h"
#include "data/player/possessions/units.h"
#include "data/rules/events/summon_events.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/summons/summon_lists.h"
#include "engine/core/sort.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/lists/row_scroll_view.h"
#include "framework/popup_args/summon.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/summons.h"
#include "net/protocol/game/summons.h"
#include "net/session/request_guard.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"

namespace {

constexpr std::int32_t NoHero = -1;
constexpr std::int32_t NobodyQualifiesText = 42504;

// Serves the grey look and the toast, which need only a yes or no. Pick asks the same rule itself
// because it shows the error.
bool MayBeChosen(const Ref<const ChoiceCubeSummonList>& row)
{
    return BMUserInfo::IsChoiceCubeSummonableUnit(row->UnitID) == BMError::None;
}

// -1 sorts heroes that the player does not own behind the owned ones: levels 30, none and 1 come
// out as 30, 1, none.
std::int32_t OwnLevel(const Ref<const ChoiceCubeSummonList>& row)
{
    const auto hero = BMUserInfo::GetUnitInfoFromID(row->UnitID);
    return hero ? hero->Level : -1;
}

} // namespace

// A hero's face; grey for one who may not be chosen.
class ChoiceCubeUnitProfileScrollViewItem : public Component {
public:
    Link<Image> profile;
    Link<Button> button;
    Link<SceneObject> check;
    FIELDS_OF(Component, profile, button, check)

    std::int32_t UnitID = NoHero;

    void Init(const Ref<const ChoiceCubeSummonList>& row)
    {
        UnitID = row->UnitID;
        const auto hero = BMUserInfo::GetUnitInfoFromID(UnitID);
        // Without an owned hero there is no skin index to read, so -1 is passed in its place.
        BMUnit::SetUnitProfile(UnitID, profile, hero ? hero->GetSkinIndex() : -1);
        // Both cases set the material, so a cell that is filled again does not keep the grey of
        // its former hero.
        profile->SetMaterial(MayBeChosen(row) ? nullptr : BRLocalData::grayScale());
    }
};
COMPONENT(ChoiceCubeUnitProfileScrollViewItem)

class ChoiceCubeUnitProfileScrollView
    : public RowScrollView<ChoiceCubeUnitProfileScrollViewItem, Ref<const ChoiceCubeSummonList>> {
public:
    void Select(std::int32_t unitID)
    {
        // Visits all cells, so the former mark goes as the new one comes. NoHero clears the marks,
        // as long as no row has the id -1.
        for (const auto& row : item)
            row->check->Show(row->UnitID == unitID);
    }
};
COMPONENT(ChoiceCubeUnitProfileScrollView)

// The player sets a choice cube for one of its heroes.
class PopupBoxChoiceCubeSummonHeroSelect : public PopupBoxBase {
public:
    Link<ChoiceCubeUnitProfileScrollView> scrollView;
    Link<BCTMPro> remainCountText;
    Link<Button> cancelBtn, closeBtn, selectBtn;
    Link<UnitDetailSkeletonHelper> spine;
    Link<SceneObject> nobody; // in the figure's place while no hero is picked
    FIELDS_OF(PopupBoxBase, scrollView, remainCountText, cancelBtn, closeBtn, selectBtn, spine, nobody)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBChoiceSummonHeroSelect>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(cancelBtn);
        CloseOnPress(closeBtn);
        selectBtn->OnPress().Subscribe(this, [this] { SendChoice(); });
        const auto count = BMUserInfo::TryGetChoiceCubeSummonCountInfo(arg->gachaID);
        remainCountText->Object()->Show(count.has_value());
        if (count)
            remainCountText->SetText(count->remainCount, count->summonMax);

        auto rows = BMContents::GetChoiceCubeSummonUnitList();
        SortByDescending(rows, OwnLevel);
        // Has to come before the loop below, which attaches the presses to the cells found in the
        // list.
        scrollView->SetItemList(rows);
        for (const auto& row : scrollView->item)
            row->button->OnPress().Subscribe(this, [this, row] { Pick(row->UnitID); });
        // The pick from the argument goes straight into the value, past the check in Pick, so a
        // hero who does not qualify now can still appear as the current pick.
        selectUnitID.Set(arg->selectUnitID);
        selectUnitID.Subscribe(this, [this](std::int32_t heroID) { ShowPick(heroID); });

        if (std::ranges::none_of(rows, MayBeChosen))
            BMPopupBox::ShowToast(BMString::GetString(NobodyQualifiesText));
    }

private:
    void Pick(std::int32_t heroID)
    {
        // A refused press shows its reason and leaves the former pick standing.
        if (const BMError error = BMUserInfo::IsChoiceCubeSummonableUnit(heroID); error != BMError::None)
            return BMPopupBox::ShowClientError(error);
        selectUnitID.Set(heroID);
    }

    void ShowPick(std::int32_t heroID)
    {
        // The figure needs an owned hero, while the button goes by the id alone. An id without an
        // owned record therefore shows the placeholder, with the button still usable.
        const auto hero = BMUserInfo::GetUnitInfoFromID(heroID);
        scrollView->Select(heroID);
        selectBtn->SetUsable(heroID != NoHero);
        nobody->Show(!hero);
        spine->Object()->Show(bool(hero));
        if (hero)
            spine->SetUnitAnimation(*hero, /*shadow=*/false);
    }

    void SendChoice()
    {
        const std::int32_t heroID = selectUnitID.Value();
        if (heroID == NoHero)
            return BMPopupBox::ShowClientError(BMError::Error_ChoiceCubeNotSelectSummonUnit);
        // Asked again right before sending, because the popup may have stood open for a while
        // since it was started.
        if (!BMEvent::CheckChoiceCubeEvent(arg->gachaID))
            return BMPopupBox::ShowClientError(BMError::Error_ChoiceCubeCanNotFoundEventInfo);
        // The cube is already set for this hero, so the popup closes without a request.
        if (heroID == BMUserInfo::GetChoiceCubeSummonUnitID(arg->gachaID))
            return CloseSelf();

        request.Send(
            this, [&] { GameServer::SelectGachaChoiceCubeSummonHeroReq(arg->gachaID, heroID); },
            GameServer::OnSelectGachaChoiceCubeSummonHeroAck(), [this] { CloseSelf(); });
    }

    Ref<PBChoiceSummonHeroSelect> arg;
    Reactive<std::int32_t> selectUnitID{NoHero};
    AimedGuard request;
};
COMPONENT(PopupBoxChoiceCubeSummonHeroSelect)
