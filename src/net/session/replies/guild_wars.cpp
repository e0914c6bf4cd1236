/*
 * Keeps the state of a guild war, from the application to the result of a season. What concerns
 * the player's own guild is stored in Guild(), what concerns the opponent in War(), and the
 * player's plays and used heroes directly in State(). CheckGuildWarsInfo builds War() anew and
 * carries over only the chosen target and a result not yet shown; other handlers then set single
 * fields of it. GetGuildWarsTotalRankInfo shows that result and clears it.
 */
#include "data/rules/guild/guild_wars.h"
#include "base/enums/modes/contents_type.h"
#include "base/records/guild/br_guild_wars_match.h"
#include "base/records/guild/br_guild_wars_pvp_index.h"
#include "content/rows/guild_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/modes/guild_wars_info.h"
#include "data/player/selection.h"
#include "framework/extensions/reward_lists.h"
#include "framework/popup_args/guild_wars.h"
#include "framework/popups/message_popups.h"
#include "net/game_server/guild_wars.h"
#include "net/protocol/game/guild_wars.h"
#include "net/protocol/game/guild_wars_replies.h"
#include "net/session/replies/guild_records.h"

using namespace GameReplies;

namespace {

using DefenceSlot = Ref<BRGuildWarsPvpIndex>;

constexpr std::int32_t AppliedText = 33260;
constexpr std::int32_t CancelledText = 33261;
constexpr std::int32_t TooFewMembersText = 33310;

GuildWarsInfo& War()
{
    return *State().guildWars;
}

bool IsTooFewForAnyWar(std::int32_t memberCount)
{
    const auto sizes = BMContents::GetGuildWarInfoList();
    // True only if the count is below every size: with sizes 10 and 20, a count of 9 is too few
    // and 10 is not. all_of is true for an empty list, so without the first test any count would
    // be too few when no sizes are known.
    return !sizes.empty() && std::ranges::all_of(sizes, [=](const auto& size) { return memberCount < size->UserCount; });
}

// The guild's mirror sees the same tally from the other side.
void MirrorTally(BRGuildWarsMatch& mirror, const BRGuildWarsMatch& own)
{
    // Each side's own total is the opposing total of the other. If the guild has 300 points
    // against 200, its mirror gets 200 against 300.
    mirror.PvpTotalPoint = own.MatchGuildPvpTotalPoint;
    mirror.MatchGuildPvpTotalPoint = own.PvpTotalPoint;
    mirror.PveTotalDamage = own.MatchGuildPveTotalDamage;
    mirror.MatchGuildPveTotalDamage = own.PveTotalDamage;
}

// Answers the slot as it is to be shown.
DefenceSlot StoreSlot(const DefenceSlot& slot, const List<BRAwakenStat>& stats)
{
    // The guild's UID tells whose slot it is. A slot of the player's own guild is stored there,
    // and neither the chosen target nor the stats in War() are touched. In both cases the slot is
    // read back by its index, so the caller shows the stored record.
    if (slot->GuildUID == Guild().UID) {
        Guild().AddMatchUserPvpIndexInfo(slot);
        return Guild().GetPvpIndexInfo(slot->Index);
    }
    // A slot of the other guild becomes the chosen target, and its stats replace those of the slot
    // seen before.
    War().selectIndex = slot->Index;
    War().matchAwakenStat = stats;
    War().AddMatchUserPvpIndexInfo(slot);
    return War().GetMatchUserPvpIndexInfo(slot->Index);
}

void StorePlays(const Ref<BRGuildWarsPlay>& play, const List<BRGuildWarsUnit>& usedHeroes)
{
    State().guildWarsPlay = play;
    State().guildWarsUnit = usedHeroes;
}

} // namespace

// Before the war

REPLY(GuildWarsApplication, GuildBase guild)
{
    Guild().Update(*guild);
    // The guild is updated and the stream is told either way. The count from the reply only
    // decides between a message that the members are too few and a toast.
    if (IsTooFewForAnyWar(guild->GuildWarsJoinCount))
        BMPopupBox::ShowMessage(BMString::GetString(TooFewMembersText));
    else
        Toast(AppliedText);
    Publish(OnGuildWarsApplicationAck, 0);
}

REPLY(GuildWarsCancel, GuildBase guild)
{
    Guild().Update(*guild);
    Toast(CancelledText);
    Publish(OnGuildWarsCancelAck, 0);
}

REPLY(ChangeGuildWarsBuff, GuildBase guild)
{
    Guild().Update(*guild);
    Publish(OnChangeGuildWarsBuffAck, 0);
}

CODE_ON(GuildWarsDefensePartyChange, OnGuildWarsDefensePartyChangeAck)
REPLY(GuildWarsDefensePartyChange, Parties parties)
{
    StoreParties(parties);
}

// The two sides

CODE_ON(CheckGuildWarsInfo, OnCheckGuildWarsInfoAck)
REPLY(CheckGuildWarsInfo, GuildBase guild, GuildBase opponent, Changes changes, List<BRGuildWarsUnit> usedHeroes,
      Ref<BRGuildWarsPlay> play, bool isNewSeason)
{
    // The result of a season waits until it has been shown, whatever is asked meanwhile.
    const GuildWarsInfo former = std::exchange(War(), {});
    // Kept rewards are carried over only while their result is still to be shown, and those from
    // this reply's post are appended. Two kept rewards and one from the post make three; once the
    // result has been shown, only the new one is left.
    auto rewards = former.receivedSeasonReward ? former.getPostRewardList : Rewards();
    std::ranges::copy(BromExtentions::ToRewardList(changes->vecAddPost), std::back_inserter(rewards));
    // War() was emptied above, so against a new opponent the choice starts from its defaults. An
    // index chosen against the former guild would mean nothing there.
    if (former.matchGuild->UID == opponent->UID) { // the player may have chosen whom to attack
        War().selectIndex = former.selectIndex;
        War().matchPartyType = former.matchPartyType;
    }
    // Such an opponent is the guild's own mirror, so its tally is derived from the guild's. This
    // has to happen before the opponent is stored in War() below.
    if (Guild().IsGuildWarsAI(opponent->UID))
        MirrorTally(*opponent->GuildWarsMatch, *guild->GuildWarsMatch);
    Guild().Update(*guild);
    Apply(changes);
    War().matchGuild = opponent;
    StorePlays(play, usedHeroes);
    War().getPostRewardList = rewards;
    // Once set, the mark survives later replies: if it was true and this reply says no new season,
    // it stays true. Only showing the result clears it.
    War().receivedSeasonReward = former.receivedSeasonReward || isNewSeason;
}

REPLY(GetGuildWarsPvpIndex, DefenceSlot slot, Parties parties, List<BRUnitInfo> heroes, List<BRAwakenStat> stats)
{
    const auto defence = Ref<PBGuildWarsPvpInfo>::Make();
    // The popup gets the slot as it is stored, while the stream below gets the one that came with
    // the reply.
    defence->pvpIndex = StoreSlot(slot, stats);
    defence->partyInfo = parties;
    defence->unitInfo = heroes;
    ShowAnswer(defence);
    Publish(OnGetGuildWarsPvpIndexAck, slot);
}

// Battles

// The attack that was chosen can't be made any more.
REFUSAL(JoinGuildWarsPvp)
{
    // There is no battle to go on to after this refusal, so the player is led away from it and not
    // only told of the error.
    ShowErrorAndLeave(error);
}

CODE_ON(JoinGuildWarsPvp, OnJoinGuildWarsPvpAck)
REPLY(JoinGuildWarsPvp, Parties defenders, List<BRUnitInfo> heroes, Parties parties, DefenceSlot slot, List<BRAwakenStat> stats)
{
    BMUserInfo::SetContents(ContentsType::GuildWarsPvp, BMContents::GetGuildWarsPvpDungeonID());
    StoreParties(parties);
    // The target is taken from the reply, and CheckGuildWarsInfo keeps it as long as the opponent
    // stays the same.
    War().selectIndex = slot->Index;
    // The defenders are kept in War(). StoreParties above takes only the player's own parties, and
    // mixing the two would overwrite those.
    War().matchPartyInfo = defenders;
    War().matchUnitInfo = heroes;
    War().matchAwakenStat = stats;
    War().AddMatchUserPvpIndexInfo(slot);
}

LEAVE_ON_REFUSAL(PlayGuildWarsPvpReward)
REPLY(PlayGuildWarsPvpReward, std::int32_t, Ref<BRGuildWarsPlay> play, List<BRGuildWarsUnit> usedHeroes)
{
    // The plays and used heroes are replaced before the publish, so subscribers see which heroes
    // are spent.
    StorePlays(play, usedHeroes);
    Publish(OnPlayGuildWarsPvpRewardAck, 0);
}

REFUSAL(JoinGuildWarsPve)
{
    ShowErrorAndLeave(error);
}

CODE_ON(JoinGuildWarsPve, OnJoinGuildWarsPveAck)
REPLY(JoinGuildWarsPve, Parties parties)
{
    // The dungeon depends on how many members take part in the war, so the guild's record has to
    // be up to date when the attack starts.
    BMUserInfo::SetContents(ContentsType::GuildWarsPve, BMContents::GetGuildWarsPveDungeonID(Guild().GetGuildWarsMemberCount()));
    StoreParties(parties);
}

LEAVE_ON_REFUSAL(PlayGuildWarsPveReward)
REPLY(PlayGuildWarsPveReward, Ref<BRGuildWarsPlay> play, List<BRGuildWarsUnit> usedHeroes)
{
    StorePlays(play, usedHeroes);
    Publish(OnPlayGuildWarsPveRewardAck, 0);
}

// Rankings

REPLY(GetGuildWarsRankInfo, Ref<BRGuildWarsMatch> tally, List<BRGuildWarsUserPveRank> own, List<BRGuildWarsUserPveRank> opposing)
{
    // Only the tally is stored. The two rankings go into the popup and are asked for anew each
    // time.
    Guild().UpdateGuildWarsMatch(tally);
    const auto ranks = Ref<PBGuildWarsPveInfo>::Make();
    ranks->myGuildRank = own;
    ranks->matchGuildRank = opposing;
    ShowAnswer(ranks);
    Publish(OnGetGuildWarsRankInfoAck, 0);
}

// The result of a season is shown once; after that the same request shows the records.
REPLY(GetGuildWarsTotalRankInfo, Ref<BRGuildWarsMatch> lastWar, List<BRGuildWarsMatch> wars, List<BRGuildWarsRank> ranks)
{
    // The mark is set by CheckGuildWarsInfo, so a result can appear only after that reply has
    // come.
    if (War().receivedSeasonReward) {
        const auto result = Ref<PBGuildWarsResult>::Make();
        result->info = lastWar;
        // The rewards were gathered by CheckGuildWarsInfo and aren't part of this reply.
        result->resourceList = War().getPostRewardList;
        ShowPopupBox(result);
    } else {
        const auto record = Ref<PBGuildWarsRecord>::Make();
        record->prevRecord = lastWar;
        record->totalRecord = wars;
        record->guildRank = ranks;
        ShowAnswer(record);
    }
    // Both are reset after the popup has been given its list. If the mark stayed set, the next
    // request would show the result again instead of the records, and the next check would carry
    // the same rewards over.
    War().receivedSeasonReward = false;
    War().getPostRewardList.clear();
}
