/*
 * Draws a hero's card for the ban and pick and lays a ban or a not-ban mark on it. The hero is
 * kept by the inner unitProfile, so the UID of a press and the look-up in the lists both read it
 * from there.
 */
#include "screens/world_arena/world_arena_unit_profile_long.h"

#include "base/records/heroes/br_unit_info.h"
#include "widgets/heroes/unit_profile_long.h"
#include "widgets/team/party_map.h"

COMPONENT(WorldArenaUnitProfileLong)

void WorldArenaUnitProfileLong::Start()
{
    if (btn)
        btn->OnPress().Subscribe(this, [this] { _subjectSelectUnit.Publish(GetUnitUID()); });
}

void WorldArenaUnitProfileLong::Init(Ref<BRUnitInfo> hero)
{
    unitProfile->Init(std::move(hero));
    SetBan(false);
    SetNotBan(false);
}

void WorldArenaUnitProfileLong::SetBan(bool isBanned)
{
    SetMark(banImage, banColor, isBanned);
    unitProfile->SetGrayScale(isBanned);
}

void WorldArenaUnitProfileLong::SetNotBan(bool isProtected)
{
    SetMark(notBanImage, notBanColor, isProtected);
}

void WorldArenaUnitProfileLong::MarkBy(const HeroUIDs& banList, const HeroUIDs& notBanList)
{
    // Ban wins: a hero on both lists gets that mark alone, and one on neither keeps the look it
    // had.
    if (IsListed(banList, GetUnitUID()))
        SetBan(true);
    else if (IsListed(notBanList, GetUnitUID()))
        SetNotBan(true);
}

std::int64_t WorldArenaUnitProfileLong::GetUnitUID() const
{
    return unitProfile->unitInfo ? unitProfile->unitInfo->UID : NoHeroUID;
}

void WorldArenaUnitProfileLong::SetMark(Link<Image> mark, Color color, bool isSet)
{
    mark->Object()->Show(isSet);
    // Both marks share the back, so the last call decides its look.
    backImage->SetColor(isSet ? color : defaultColor);
    backImage->SetSprite(isSet ? emphasisSprite : defaultSprite);
}
