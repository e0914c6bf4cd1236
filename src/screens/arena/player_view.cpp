/*
 * Writes one player of an arena into the linked parts of a screen. Show and ShowOwn differ just in
 * where the person comes from: the given record, or the account's own state. Both then share
 * ShowStanding for tier, points and power, and ShowPerson for name, level, face and figures.
 */
#include "screens/arena/player_view.h"

#include "base/enums/rewards/resource_type.h"
#include "base/records/arenas/br_arena_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/player/user_rank.h"
#include "data/rules/arenas/arena_art.h"
#include "data/rules/heroes/looks/profiles.h"
#include "data/rules/heroes/looks/skins.h"

void PlayerView::Show(const BRArenaInfo& player, std::int32_t totalPower) const
{
    ShowStanding(player, totalPower);
    // The record holds experience and a skin ID, so the level and the skin's index are worked out
    // from them first.
    ShowPerson(player.strNickname, BMUserInfo::GetUserRank(player.iExp), player.RepresentProfile,
               BMUnit::GetSkinIndexBySkinID(player.SkinID));
}

void PlayerView::ShowOwn(const BRArenaInfo& standing, std::int32_t totalPower) const
{
    const PlayerState& player = BMUserInfo::State();
    ShowStanding(standing, totalPower);
    ShowPerson(player.NickName, BMUserInfo::GetUserRank(), player.ProfileID,
               BMUserInfo::GetUnitSkinIndexFromID(player.ProfileID));
}

void PlayerView::ShowStanding(const BRArenaInfo& standing, std::int32_t totalPower) const
{
    BMContents::SetArenaTierImage(standing.iGrade, tier);
    points->SetText(standing.iMatchPoint);
    power->SetText(totalPower);
}

void PlayerView::ShowPerson(const std::string& nickname, std::int32_t rank, std::int32_t profileID, std::int32_t skinIndex) const
{
    name->SetText(nickname);
    level->SetText(rank);
    face->SetIconType(ToInt(ResourceType::Profile), profileID, skinIndex);
    const std::int32_t picture = BMUnit::GetProfileDetailImage(profileID, skinIndex);
    // Figure and shadow get the same picture and differ only in the flag. A missing helper is
    // skipped, and one whose detailID already matches is left alone, so redrawing the same player
    // does not set its skeleton again.
    for (const auto& [helper, isShadow] : {std::pair(figure, false), std::pair(shadow, true)})
        if (helper && helper->detailID != picture)
            helper->SetDetailSkeleton(picture, UnitDetailSpineAniType::BasicWait, isShadow);
}
