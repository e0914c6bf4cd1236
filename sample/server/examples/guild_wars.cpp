/*
 * Stages a guild war on the client, since the popups and scenes need one to show. GoToWar fetches
 * the real guild, then adds a running season, a rival guild, both sides' scores and defenders, and
 * the player's own play record. Slot, Tally and Damages build the single records, and most
 * examples call GoToWar first because those read the fetched guild and account. The attack
 * examples go on to choose a target and a dungeon.
 */
#include "data/rules/guild/guild_wars.h"
#include "base/enums/battle/e_unit_position.h"
#include "base/enums/modes/guild_wars_index_type.h"
#include "base/enums/modes/party_type.h"
#include "base/enums/modes/season_type.h"
#include "base/record_lists.h"
#include "base/records/all.h"
#include "data/player/modes/guild_wars_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/player/seasons.h"
#include "data/player/selection.h"
#include "data/player/server_time.h"
#include "data/rules/battles/damage_meter.h"
#include "data/rules/battles/deal_meta.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "framework/popup_args/dungeon_result.h"
#include "framework/popup_args/guild_wars.h"
#include "net/protocol/game/guild.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

using BMUserInfo::State;
using enum GuildWarsIndexType;

constexpr std::int32_t WarSeason = 8;
// Equals the length of Names and Members. Slot relies on this when it wraps an index into them,
// and Records when it walks Names.
constexpr std::int32_t Size = 7;
// Also serves as the test for which side a record belongs to: a guild UID other than this one
// counts as the player's guild.
constexpr std::int64_t RivalsUID = 99;
constexpr std::array Names{"Thistledown", "Fenn", "Old Marrow", "Kestrel", "Bramble", "Sorrel", "Quill"};
constexpr std::array Members{"Nightjar", "Morwen", "Fenwick", "Quillon", "Pipkin", "Oddleaf", "Perrin"}; // of the own guild

Ref<BRGuildWarsPvpIndex> Slot(std::int64_t guildUID, std::int32_t index)
{
    const bool isOwn = guildUID != RivalsUID;
    // Every third index is marked Attack_Lose, with the turn shifting which one. The first team is
    // marked at 3 and 6; the second at 1, 4 and 7 in the own guild, and at 2 and 5 among the
    // rivals. No member has both teams marked.
    const auto state = [&](std::int32_t turn) { return ToInt((index + turn) % 3 == 0 ? Attack_Lose : Attack_Possible); };
    return Ref<BRGuildWarsPvpIndex>::Of(
        {.GuildUID = guildUID,
         .Season = WarSeason,
         .Index = index,
         .AccountID = isOwn && index == 1 ? State().AccountID : index,
         .DefenseParty1Attack = state(0),
         .DefenseParty2Attack = state(isOwn ? 2 : 1),
         .NickName = isOwn && index == 1 ? State().NickName : (isOwn ? Members : Names)[index % Size],
         .UserRank = 50 - 3 * index,
         .UserRepresentProfile = index + (isOwn ? 0 : 9),
         .DefenseParty1AttackNickName = "Kestrel",
         .DefenseParty1AttackProfile = 4,
         .DefenseParty2AttackNickName = "Fenn",
         .DefenseParty2AttackProfile = 6});
}

// Points come from the caller while both damage totals are fixed. It reads State().GuildInfo, so
// the guild must have been fetched.
Ref<BRGuildWarsMatch> Tally(std::int32_t points, std::int32_t theirs)
{
    return Ref<BRGuildWarsMatch>::Of({.GuildUID = State().GuildInfo->UID,
                                      .MatchGuildUID = RivalsUID,
                                      .Season = WarSeason,
                                      .PvpTotalPoint = points,
                                      .PveTotalDamage = 61'230'000,
                                      .MatchGuildPvpTotalPoint = theirs,
                                      .MatchGuildPveTotalDamage = 42'700'500,
                                      .PvpGroupCount = Size,
                                      .MatchGuildName = "Lantern Oath",
                                      .MatchGuildMarkFlag = 5,
                                      .MatchGuildMarkColorIndex = 2,
                                      .vecBuffInfo = {1, 3}});
}

// In the middle of a war, of which the servers know nothing.
void GoToWar()
{
    GameServer::GetGuildInfoReq();
    // The guild is dereferenced and changed below, so its reply has to be in first.
    AwaitReplies();
    const DateTime now = BMUserInfo::GetTime();
    // The season began two days ago and ends in four, which puts the current time inside it.
    BMUserInfo::AddSeasonValue(
        Ref<BRSeasonValue>::Of({ToInt(SeasonType::GuildWars), WarSeason, now.AddDays(-2), now.AddDays(4)}));

    BRGuild& own = *State().GuildInfo;
    const auto rivals = Ref<BRGuildBase>::Of(
        {.UID = RivalsUID, .Name = "Lantern Oath", .MarkFlag = 5, .MarkColorIndex = 2, .Contribution = 1600});
    own.GuildWarsMatch = Tally(5, 4);
    // The rivals see the same war from their side, so the points are given the other way round.
    rivals->GuildWarsMatch = Tally(4, 5);
    // Tally puts 61,230,000 first for whoever it is called for. The swap gives the rivals
    // 42,700,500 as their own total and the larger one as their opponent's.
    std::swap(rivals->GuildWarsMatch->PveTotalDamage, rivals->GuildWarsMatch->MatchGuildPveTotalDamage);
    // Emptied first because the fetched guild may bring slots of its own and GoToWar runs for many
    // examples; otherwise the seven slots would pile up. The rival guild is new each time and
    // needs no clearing.
    own.vecGuildWarsPvpIndex.clear();
    for (std::int32_t index = 1; index <= Size; ++index) {
        own.vecGuildWarsPvpIndex.push_back(Slot(own.UID, index));
        rivals->vecGuildWarsPvpIndex.push_back(Slot(RivalsUID, index));
    }
    State().guildWars->matchGuild = rivals;
    // Replaces the whole play record, so whatever an earlier example set in it is gone.
    State().guildWarsPlay = Ref<BRGuildWarsPlay>::Of({.Season = WarSeason, .PvpPlayCount = 1, .PvePlayCount = 0});
}

// Returns the full type so that AttackMember can read the teams out of it; Defence wraps it for
// the popup list, which needs the base reference.
template<bool IsOwn, std::int32_t Index> Ref<PBGuildWarsPvpInfo> DefenceOf()
{
    GoToWar();
    const auto info = Ref<PBGuildWarsPvpInfo>::Make();
    info->pvpIndex = Slot(IsOwn ? State().GuildInfo->UID : RivalsUID, Index);
    // The heroes are the player's own, even when the defender is a rival.
    info->unitInfo = BMUserInfo::GetUnitList();
    std::int32_t hero = 0;
    for (const PartyType party : {PartyType::GuildWarsDefense1, PartyType::GuildWarsDefense2})
        for (const EUnitPosition place :
             {EUnitPosition::EFront_1, EUnitPosition::EFront_2, EUnitPosition::EBack_1, EUnitPosition::EBack_2})
            info->partyInfo.push_back(Ref<BRPartyInfo>::Of({ToInt(party), ToInt(place), info->unitInfo.at(hero++)->UID}));
    return info;
}

template<bool IsOwn, std::int32_t Index> Ref<PopupBoxArg> Defence()
{
    return DefenceOf<IsOwn, Index>();
}

std::vector<Ref<BRGuildWarsUserPveRank>> Damages(std::int64_t guildUID)
{
    std::vector<Ref<BRGuildWarsUserPveRank>> ranks;
    for (std::int32_t rank = 1; rank <= 5; ++rank) {
        // The player ranks fourth in the own guild's list and does not appear among the rivals.
        const bool isPlayer = guildUID != RivalsUID && rank == 4;
        ranks.push_back(Ref<BRGuildWarsUserPveRank>::Of(
            {.Rank = rank,
             .GuildUID = guildUID,
             .UserRank = 48 - 3 * rank,
             .AccountID = isPlayer ? State().AccountID : rank,
             .NickName = isPlayer ? State().NickName : (guildUID == RivalsUID ? Names : Members)[rank],
             .AccumulateDamage = 19'400'000 / rank,
             .UserRepresentProfile = rank + (guildUID == RivalsUID ? 8 : 0)}));
    }
    return ranks;
}

Ref<PopupBoxArg> Boss()
{
    GoToWar();
    const auto info = Ref<PBGuildWarsPveInfo>::Make();
    info->myGuildRank = Damages(State().GuildInfo->UID);
    info->matchGuildRank = Damages(RivalsUID);
    return info;
}

Ref<PopupBoxArg> UntouchedBoss()
{
    GoToWar();
    // Both rank lists stay as made, as for a boss nobody has fought.
    return Ref<PBGuildWarsPveInfo>::Make();
}

Ref<PopupBoxArg> Records()
{
    GoToWar();
    const auto record = Ref<PBGuildWarsRecord>::Make();
    // Each pair gives the own guild's points, then the opponent's, so the six wars include wins,
    // losses and a 9 to 9 draw.
    record->totalRecord = {Tally(11, 8), Tally(7, 9), Tally(9, 9), Tally(12, 6), Tally(10, 7), Tally(3, 12)};
    record->prevRecord = record->totalRecord.front();
    for (std::int32_t rank = 1; rank <= Size; ++rank)
        record->guildRank.push_back(
            Ref<BRGuildWarsRank>::Of({.GuildUID = rank,
                                      .GuildName = rank == 1 ? "Lantern Oath" : fmt::format("{}’s Company", Names[rank - 1]),
                                      .GuildMarkFlag = rank,
                                      .GuildColorIndex = rank,
                                      .Rank = rank,
                                      .MasterRepresentProfile = rank,
                                      .MasterNickname = Names[rank - 1],
                                      .MasterRank = 50 - rank,
                                      .GuildWarsRewardPoint = 420 / rank}));
    return record;
}

Ref<PopupBoxArg> NoRecords()
{
    GoToWar();
    const auto record = Ref<PBGuildWarsRecord>::Make();
    // The previous war is a blank record rather than a missing one.
    record->prevRecord = Ref<BRGuildWarsMatch>::Make();
    return record;
}

template<std::int32_t Points, std::int32_t Theirs> Ref<PopupBoxArg> Result()
{
    GoToWar();
    const auto result = Ref<PBGuildWarsResult>::Make();
    result->info = Tally(Points, Theirs);
    // The rewards are worked out from the tally, so the info has to be set first.
    result->resourceList = BMContents::GetGuildWarsTotalRewardList(*result->info);
    return result;
}

template<std::int32_t DungeonID, bool IsWon> Ref<PopupBoxArg> BattleResult()
{
    GoToWar();
    // Must follow GoToWar, which puts a fresh play record in place and would discard the damage.
    State().guildWarsPlay->PveDamage = 47'705;
    // Gives each hero in the boss attack party the same attack figure at its own position. Slots
    // for which no hero can be made are skipped.
    for (const auto& slot : BMUserInfo::GetPartyInfo(PartyType::GuildWarsAttackPve))
        if (const auto hero = BRUnitInfoAndItem::CreateUnitInfo(slot))
            BMContents::AddDealMeta(hero, TeamType::Ally, {.pos = static_cast<EUnitPosition>(slot->SlotIndex), .attack = 9'130});
    const auto result = Ref<PBDungeonResult>::Make();
    result->dungeonID = DungeonID;
    result->dungeonName = BMContents::DungeonName(DungeonID);
    result->clear = IsWon;
    result->nextStageVisible = result->retryVisible = false;
    return result;
}

template<class Arg> Ref<PopupBoxArg> Buffs()
{
    const auto arg = Ref<Arg>::Make();
    // The same two buffs that Tally puts in a war's record. No war is set up for these popups.
    arg->buffs = {1, 3};
    return arg;
}

const Popups popups{
    {"PopupboxGuildWarsPvpInfo"_popup, Defence<false, 3>},
    {"PopupboxGuildWarsPvpInfo"_popup, Defence<true, 1>, "own"},
    {"PopupboxGuildWarsPveInfo"_popup, Boss},
    {"PopupboxGuildWarsPveInfo"_popup, UntouchedBoss, "empty"},
    {"PopupboxGuildWarsRecord"_popup, Records},
    {"PopupboxGuildWarsRecord"_popup, NoRecords, "empty"},
    {"PopupboxGuildWarsResult"_popup, Result<11, 8>},
    {"PopupboxGuildWarsResult"_popup, Result<4, 9>, "lost"},
    {"PopupboxDungeonResult"_popup, BattleResult<40004, true>, "won duel"},
    {"PopupboxDungeonResult"_popup, BattleResult<40004, false>, "lost duel"},
    {"PopupboxDungeonResult"_popup, BattleResult<43002, true>, "war boss"},
    {"PopupboxGuildWarsBuffSelect"_popup, Buffs<PBGuildWarsBuffSelect>},
    {"PopupboxGuildWarsBuffInfo"_popup, Buffs<PBGuildWarsBuffInfo>},
};

// The third defender's first team is attacked.
void AttackMember()
{
    // Goes through GoToWar, so the rival guild and guildWars are ready before the target is
    // written into them.
    const auto defence = DefenceOf<false, 3>();
    GuildWarsInfo& war = *State().guildWars;
    war.selectIndex = defence->pvpIndex->Index;
    war.matchPartyType = ToInt(PartyType::GuildWarsDefense1);
    // Both defence teams are handed over; matchPartyType tells which of them is meant.
    war.matchPartyInfo = defence->partyInfo;
    war.matchUnitInfo = defence->unitInfo;
    // Holds a single unit, the last in the player's list, which must not be empty.
    State().guildWarsUnit = {Ref<BRGuildWarsUnit>::Of({.UnitID = BMUserInfo::GetUnitList().back()->ID})};
    BMUserInfo::SetContents(ContentsType::GuildWarsPvp, BMContents::GetGuildWarsPvpDungeonID());
}

void AttackBoss()
{
    GoToWar();
    // Called after GoToWar, so the war is in place when the boss dungeon is selected.
    BMUserInfo::SetContents(ContentsType::GuildWarsPve, BMContents::GetGuildWarsPveDungeonID(Size));
}

// Team setting and battle share their preparation, so each can be opened directly without passing
// through the other.
const Scenes scenes{
    {SceneType::EGuildWarsEntrance, GoToWar},
    {SceneType::EGuildWarsDefenseTeamSetting, GoToWar},
    {SceneType::EGuildWarsAttackTeamSetting, AttackMember},
    {SceneType::EGuildWarsAttackTeamSetting, AttackBoss, "boss"},
    {SceneType::EGuildWarsPvpPlay, AttackMember},
    {SceneType::EGuildWarsPvePlay, AttackBoss},
};

} // namespace
} // namespace Examples
