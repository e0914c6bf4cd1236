/*
 * Draws one position of a raid party from one of two sources. The player's own card leaves
 * following and taps to the base class, while another player's card takes its hero from the room's
 * record and ignores taps.
 */
#include "screens/world_raid_room/world_raid_team_select_unit_profile.h"

#include "base/record_lists.h"
#include "base/records/arenas/br_room_user_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/player_state.h"
#include "data/rules/modes/world_raid.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "widgets/heroes/unit_profile_long.h"
#include "widgets/team/team_select_info_dependency.h"
#include "widgets/team/world_raid_unit_profile.h"

COMPONENT(WorldRaidTeamSelectUnitProfile)

namespace {

const WorldRaidInfo& Raid()
{
    return *BMUserInfo::State().worldRaidInfo;
}

} // namespace

bool WorldRaidTeamSelectUnitProfile::IsMine() const
{
    // In a single raid the team isn't even compared, so a card with any team is his.
    return Raid().IsSinglePlay() || ToInt(team) == Raid().GetUnitTeam();
}

void WorldRaidTeamSelectUnitProfile::FollowParty()
{
    emptyImage->SetColor(isSinglePlay ? Color::Named("white") : BMContents::GetWorldRaidPlayerColor(team));
    if (IsMine())
        return TeamSelectUnitProfile::FollowParty();
    // The link is cleared as well as the part hidden, so later drawing can't bring it back.
    ShowPart(std::exchange(deSelect, nullptr), false); // it asks the player for a hero
    FollowRoom();
}

void WorldRaidTeamSelectUnitProfile::FollowRoom()
{
    if (IsMine())
        return;
    const auto user = Raid().GetRoomUserInfo(ToInt(team));
    // Player, slot and hero are looked up in turn, and a gap at any step ends in no hero.
    const auto slot = user ? FindBy(user->vecPartyInfo, &BRPartyInfo::SlotIndex, ToInt(position)) : nullptr;
    const auto hero = slot ? FindBy(user->vecUnitInfo, &BRUnitInfo::UID, slot->UnitUID) : nullptr;
    // An empty card that stays empty isn't redrawn. One whose hero has gone is, with null, to
    // clear it.
    if (hero || unitInfo)
        ShowHero(hero);
}

void WorldRaidTeamSelectUnitProfile::Draw(const Ref<BRUnitInfo>& hero)
{
    TeamSelectUnitProfile::Draw(hero);
    if (hero)
        face->Init(hero, BMContents::GetWorldRaidPlayerColor(team));
}

void WorldRaidTeamSelectUnitProfile::Tapped()
{
    if (IsMine())
        TeamSelectUnitProfile::Tapped();
}
