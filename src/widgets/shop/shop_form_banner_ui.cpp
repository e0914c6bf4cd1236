/*
 * Fills a shop's banner with its title and picture and, where the template has the parts, a
 * countdown and a mission. Init reads the shop's row first, because the other methods work from
 * it. The countdown redraws every second; the mission icon redraws when the server confirms the
 * claim.
 */
#include "widgets/shop/shop_form_banner_ui.h"

#include "base/records/account/br_season_value.h"
#include "data/player/offers/shop.h"
#include "data/player/player_state.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/player/seasons.h"
#include "data/player/server_time.h"
#include "data/rules/shops/shops.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "framework/actions/mission_claims.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/missions.h"
#include "widgets/missions/mission_reward_icon_ui.h"

COMPONENT(ShopFormBannerUI)

namespace {

constexpr std::int32_t HoursLeftText = 27799;
constexpr std::int32_t DaysLeftText = 28282;

} // namespace

// The shop must have a row, which is used without a test. A second call would add another timer
// and another set of mission handlers.
void ShopFormBannerUI::Init(std::int32_t formShopUID)
{
    formInfo = BMResource::GetShopFormDefInfo(formShopUID);
    titleText->SetStringID(formInfo->shopBannerTitle);
    if (formInfo->shopBannerID != -1)
        BMResource::SetShopBannerImage(formInfo->shopBannerID, bannerImage);
    if (remainTimeText)
        StartCountdown();
    if (missionIcon)
        OfferMission();
}

void ShopFormBannerUI::StartCountdown()
{
    const auto end = EndOfOffers();
    remainTimeText->Object()->Parent()->Show(end.has_value());
    // The end is asked for again every second, so a season that renews counts down to its new end.
    // If there is none any more, the first one stands. StartWith writes the time without waiting
    // for the first second.
    if (end)
        Interval(1).StartWith().Subscribe(this, [this, end] { ShowTimeUntil(EndOfOffers().value_or(*end)); });
}

std::optional<DateTime> ShopFormBannerUI::EndOfOffers() const
{
    // A season set in the row goes first; without one, only the shop for new users has an end.
    if (formInfo->displaySeasonType != -1)
        return BMUserInfo::GetSeasonEnd(static_cast<SeasonType>(formInfo->displaySeasonType));
    return formInfo->shopUID == ToInt(ShopFormDef::ShopType::MENU_SHOP_NEWUSER) ? BMUserInfo::EndOfNewUserOffers() : std::nullopt;
}

void ShopFormBannerUI::ShowTimeUntil(DateTime end)
{
    // Stays at zero once the end has passed.
    const TimeSpan left = std::max(end - BMUserInfo::GetTime(), TimeSpan());
    // The text must fit the number of arguments below: 2 days and 5 hours give (2, 5), while
    // 5:10:03 gives (5, 10, 3).
    remainTimeText->stringID = left.Days() > 0 ? DaysLeftText : HoursLeftText;
    if (left.Days() > 0)
        remainTimeText->SetText(left.Days(), left.Hours());
    else
        remainTimeText->SetText(left.Hours(), left.Minutes(), left.Seconds());
}

void ShopFormBannerUI::OfferMission()
{
    const std::int32_t missionID = formInfo->missionID;
    missionIcon->Object()->Show(missionID != -1);
    if (missionID == -1)
        return;
    missionIcon->InitMission(missionID);

    missionIcon->OnClickMissionClear().Subscribe(this, [this, missionID] { ClaimMission(claim, missionID); });
    // The reply comes for any mission, so the ID is compared before the icon is drawn again.
    GameServer::OnGetMissionRewardAck().Subscribe(this, [this, missionID](std::int32_t claimed) {
        if (claimed == missionID)
            missionIcon->InitMission(missionID);
    });
}
