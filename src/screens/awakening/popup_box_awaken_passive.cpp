/*
 * Shows the sums of the account's role stats, one row for a role. The popup fetches the totals
 * once at its start and hands the same map to its rows, and a row picks out its own entries by
 * number. Later changes don't reach an open popup.
 */
#include "content/rows/possessions/awakening_rows.h"
#include "data/player/possessions/awakening.h"
#include "data/rules/heroes/looks/display_names.h"
#include "data/rules/heroes/looks/sprites.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "screens/awakening/role_stat_look.h"

// The role stats of one role, as a row.
class AwakenPassiveInfo : public Component {
public:
    // A role's number is the base of its stat types: the place in textList is added to it, so role
    // 300 and place 2 give type 302. The numbers are cast to RoleStatPointType and must stay in
    // step with it.
    ENUM_IN_CLASS(PassiveRoleType,
        ROLETYPE_NONE = 0, ROLETYPE_FIGHT = 100, ROLETYPE_WEAPON = 200, ROLETYPE_ELEMENT = 300, ROLETYPE_SKILL = 400,
        ROLETYPE_GOD_DEVIL = 500)

    Link<Image> roleTypeImage;
    Link<BCTMPro> roleTypeTitle;
    std::vector<Link<BCTMPro>> textList; // by stat
    PassiveRoleType roleType = PassiveRoleType::ROLETYPE_NONE;
    FIELDS_OF(Component, roleTypeImage, roleTypeTitle, textList, roleType)

    void SetInfo(const RoleStatMap& totals)
    {
        // A row without a role keeps whatever its template shows.
        if (roleType == PassiveRoleType::ROLETYPE_NONE)
            return;
        // The bare role number, such as 200, serves as the type here, since icon and title depend
        // on the role and not on one stat.
        const auto role = static_cast<RoleStatPointType>(roleType);
        BMUnit::SetAwakenSlotRoleTypeIcon(role, roleTypeImage);
        roleTypeTitle->SetText(BMUnit::GetAwakenSlotRoleTypeName(role));
        for (std::int32_t stat = 0; stat < std::ssize(textList); ++stat) {
            const std::int32_t type = ToInt(roleType) + stat;
            const auto total = totals.Get(static_cast<RoleStatPointType>(type));
            // A type absent from the totals is an ordinary case: it reads as a plain 0 in the
            // paler colour, without passing through FormatRoleStat.
            textList[stat]->SetText(total ? FormatRoleStat(type, total->roleStatValue) : "0");
            textList[stat]->SetColor(Color::Named(total ? "moss" : "mist"));
        }
    }
};
COMPONENT(AwakenPassiveInfo)

// All that the account's role stats add up to.
class PopupBoxAwakenPassive : public PopupBoxBase {
public:
    std::vector<Link<AwakenPassiveInfo>> totalRolstatInfos;
    Link<Button> closeBtn;
    FIELDS_OF(PopupBoxBase, totalRolstatInfos, closeBtn)

protected:
    void Start() override
    {
        const RoleStatMap unitRoleStat = BMUserInfo::GetLocalUserUnitAwakenRoleStat();
        for (const auto& row : totalRolstatInfos)
            row->SetInfo(unitRoleStat);
        CloseOnPress(closeBtn);
    }
};
COMPONENT(PopupBoxAwakenPassive)
