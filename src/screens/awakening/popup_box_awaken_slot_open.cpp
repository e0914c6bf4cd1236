/*
 * Shows a role stat with its gain and its terms, and lets the player open it once it is due. Start
 * draws stat and terms a single time from the argument, while the buttons follow the state of the
 * stat. Open sends the request through the payment, and the ack leads to ShowOpened. InitPopupbox
 * has to set the argument before Start, with both the hero and the role stat in it.
 */
#include "base/colors.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/awakening_rows.h"
#include "content/rows/possessions/hero_rows.h"
#include "data/player/possessions/awakening.h"
#include "data/rules/heroes/growth.h"
#include "data/rules/heroes/looks/display_names.h"
#include "data/rules/heroes/looks/sprites.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/popup_args/awakening.h"
#include "framework/popups/popup_payment.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/awakening.h"
#include "net/protocol/game/awakening.h"
#include "screens/awakening/awaken_result_popup.h"
#include "screens/awakening/role_stat_look.h"

namespace {

constexpr std::int32_t OpenedText = 30868;

} // namespace

// One role stat: what it gives to all heroes of a role, and the awakenings that open it.
class PopupBoxAwakenSlotOpen : public AwakenResultPopup {
public:
    Link<Image> roleTypeIcon, statIcon, statEdge;
    Link<BCTMPro> roleTypeText, skillDescText, scopeText, slotCountText, unitRarenessUpgradeText;
    Link<SceneObject> slotCount; // the count with its title
    Link<Button> skillOpenBtn;
    FIELDS_OF(AwakenResultPopup, roleTypeIcon, statIcon, statEdge, roleTypeText, skillDescText, scopeText, slotCount,
              slotCountText, unitRarenessUpgradeText, skillOpenBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBAwakenSlotOpen>(boxArg); }

protected:
    void Start() override
    {
        KeepDrawn(this, [this] { ShowButtons(); });
        skillOpenBtn->OnPress().Subscribe(this, [this] { Open(); });
        CloseOnPress(closeBtn);
        DrawStat(*arg->roleStatInfo);
        DrawTerms(*arg->roleStatInfo);
    }

private:
    void ShowButtons()
    {
        // A locked stat shows the open button greyed out of use, a due one shows it usable, and a
        // learned one shows the close button in its place. So one of the two buttons is visible in
        // any state.
        const std::int32_t state = BMUserInfo::CheckStateUnitAwakenRoleStat(arg->roleStatInfo->awakenRoleStatID);
        skillOpenBtn->SetUsable(state == RoleStatState::Due);
        skillOpenBtn->Object()->Show(state != RoleStatState::Learned);
        closeBtn->Object()->Show(state == RoleStatState::Learned);
    }

    void DrawStat(const UnitAwakenRoleStat& slot)
    {
        const auto type = static_cast<RoleStatPointType>(slot.roleStatPointType);
        BMUnit::SetAwakenSlotRoleTypeIcon(type, roleTypeIcon);
        BMUnit::SetAwakenSlotStatIcon(type, statIcon);
        SetRoleStatColor(slot.index, statIcon);
        SetRoleStatColor(slot.index, statEdge);
        roleTypeText->SetText(BMUnit::GetAwakenSlotRoleTypeName(type));
        skillDescText->SetStringID(slot.desc);
        // The row holds points, and the value of one point comes from the stat's type. With 0.02 a
        // point and 3 points the gain is 0.06, which reads as 6.0 if the stat is shown in percent.
        skillDescText->SetText(
            FormatRoleStat(slot.roleStatPointType, BMUnit::GetUnitAwakenRoleStatValue(type) * slot.roleStatPoint));
        scopeText->SetStringID(slot.desc2);
    }

    void DrawTerms(const UnitAwakenRoleStat& slot)
    {
        // Counted for the unit that the slot names in checkOpenUnit, not for the hero in the
        // argument.
        const std::int32_t count = BMUserInfo::GetLeanUnitAwakenNeedRoleStat(slot.checkOpenUnit);
        slotCountText->SetText(count, slot.openAwakenCnt);
        // With 4 of 6 the count turns red; with 6 of 6 it keeps the template's colour. Nothing
        // sets the colour back, which is enough as long as this is drawn once.
        if (count < slot.openAwakenCnt)
            slotCountText->SetColor(BromExtentions::red_br);

        // Looks for a class step of this hero that is bound to this role stat. Where there is one,
        // the text names the class that the step starts from; otherwise the text is hidden.
        const auto rareness = BMUnit::GetUnitRarenessInfoWithAwakenRoleStatID(arg->unitInfo->ID, slot.awakenRoleStatID);
        unitRarenessUpgradeText->Object()->Show(bool(rareness));
        if (rareness)
            unitRarenessUpgradeText->SetText(BMUnit::GetUnitRarenessName(static_cast<EUnitClass>(rareness->currentRareness)));
    }

    void Open()
    {
        // The ack awaited here is also one that LeanAwakenRoleStat redraws on, so the slots behind
        // the popup follow without a call from here.
        PaymentOf(*this).Send(
            this, [&] { GameServer::AwakenStatOpenReq(arg->roleStatInfo->awakenRoleStatID); }, GameServer::OnAwakenStatOpenAck(),
            [this] { ShowOpened(); });
    }

    void ShowOpened()
    {
        // The request is done and the terms are met, so the button and the count make way for the
        // result text.
        skillOpenBtn->Object()->Show(false);
        slotCount->Show(false);
        ShowResult(OpenedText);
    }

    Ref<PBAwakenSlotOpen> arg;
};
COMPONENT(PopupBoxAwakenSlotOpen)
