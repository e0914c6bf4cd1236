/*
 * Keeps three records of a membership in step: the line in the guild's member list, the place
 * stored by account, and the player's own State(). AddMember and RemoveMember change them together
 * and then recount the guild; when a player's state is opened, it is pointed back at the guild's
 * own records, so that what handlers change through OwnGuild is the guild itself. Applicants stand
 * in the same list as members, so counting and notices go by IsMember and not by the list's
 * length. What other players get to see is a copy of the guild's base part.
 */
#include "sample/server/game/guilds.h"

#include "content/tables/constants.h"
#include "data/player/user_rank.h"
#include "sample/server/core/handler.h"
#include "server/notices.h"

namespace Server {

namespace {

using enum GuildRank;

constexpr std::int32_t Present = 0, Absent = 1; // values of ConnectState
// The error for who is in no guild, and also for who has merely applied to one.
constexpr std::int32_t NotInGuild = -9310;
constexpr std::int32_t FirstRaidTickets = 3;
const DateTime Never(2000, 1, 1);

// Where an account belongs.
struct GuildPlace {
    // Set for applicants too, so GuildOf finds the guild to which somebody has applied.
    std::int64_t GuildUID = -1;

    FIELDS(GuildUID)
};

// The line in a guild holds copies of what is on the player's card, and they grow old as he plays.
// This brings them up to date.
void Describe(BRGuildMember& member, const Card& card)
{
    RenewRaidTickets(member);
    member.NickName = card.NickName;
    member.TitleUnitID = card.RepresentProfile;
    member.SkinID = card.SkinID;
    member.UserRank = BMUserInfo::GetUserRank(card.Exp);
    member.vecUnitInfo = card.team;
    member.ConnectState = IsAround(card.AccountID) ? Present : Absent;
    // Of an applicant it is the time at which he applied.
    if (IsMember(member))
        member.tmLastLogIn = LastSeen(card);
}

// A change of guilds gives no second day of donations and raids.
void CarryDayOver(const BRGuildMember& from, BRGuildMember& to)
{
    // Without today's season the next renewal would take the record for an old one and fill up its
    // tickets again. So the first record must itself be of today, which both callers see to.
    to.DailySeason = Season();
    to.tmLastDonation = from.tmLastDonation;
    to.DonationCount = from.DonationCount;
    to.RaidTicketCount = from.RaidTicketCount;
}

} // namespace

Ref<BRGuild> OwnGuild()
{
    // Called for its refusal: past this line the state is sure to hold a guild he is a member of.
    OwnMembership();
    return State().GuildInfo;
}

Ref<BRGuildMember> OwnMembership()
{
    Require(IsMember(*State().GuildMember), NotInGuild);
    return State().GuildMember;
}

Ref<BRGuild> ManagedGuild()
{
    Require(OwnMembership()->IsManageGuild());
    return OwnGuild();
}

Ref<BRGuild> GuildOf(std::int32_t accountID)
{
    const auto place = Find<GuildPlace>(accountID);
    return place ? Find<BRGuild>(place->GuildUID) : nullptr;
}

Ref<BRGuildMember> MemberOf(const BRGuild& guild, std::int32_t accountID)
{
    return FindBy(guild.vecMember, &BRGuildMember::AccountID, accountID);
}

bool IsMember(const BRGuildMember& member)
{
    // Relies on the order of the ranks: whatever lies between master and member belongs to the
    // guild, and applicants and those who have left fall outside.
    return member.GuildUID != -1 && member.MemberState >= ToInt(GUILD_MASTER) && member.MemberState <= ToInt(GUILD_MEMBER);
}

std::vector<Ref<BRGuildMember>> MembersOf(const BRGuild& guild)
{
    return Filtered(guild.vecMember, IsMember);
}

Ref<Card> CardOf(std::int32_t accountID)
{
    return accountID == AccountID() ? OwnCard() : Find<Card>(accountID);
}

Ref<BRGuildBase> PublicRecord(const BRGuild& guild)
{
    return Ref<BRGuildBase>::Make(static_cast<const BRGuildBase&>(guild));
}

Ref<BRGuild> FoundGuild(const BRGuildBase& terms)
{
    const std::int64_t uid = NewUid();
    const auto guild = Shared<BRGuild>(uid);
    // This overwrites the whole base part, so the uid, the count and the times must be set after
    // it.
    static_cast<BRGuildBase&>(*guild) = terms;
    guild->UID = uid;
    // The founder isn't entered here; the count stays 0 until AddMember takes him in.
    guild->MemberCount = 0;
    guild->DailySeason = Season();
    guild->tmCreateTime = Now();
    return guild;
}

Ref<BRGuildMember> AddMember(const Ref<BRGuild>& guild, std::int32_t accountID, GuildRank rank)
{
    const auto member = Ref<BRGuildMember>::Of({.AccountID = accountID,
                                                .GuildUID = guild->UID,
                                                .MemberState = ToInt(rank),
                                                .WeeklySeason = Season(SeasonType::Weekly),
                                                .tmLastLogIn = Now(),
                                                .tmLastDonation = Never,
                                                .RaidTicketCount = FirstRaidTickets,
                                                .DailySeason = Season()});
    Shared<GuildPlace>(accountID)->GuildUID = guild->UID;
    // An applicant who is accepted already has a line. It is replaced, so that nobody stands in
    // the list twice.
    ReplaceAsLast(guild->vecMember, member, &BRGuildMember::AccountID);
    CountMembers(*guild);
    As(accountID, [&] {
        Describe(*member, *OwnCard());
        // Looks at the old record before the new one takes its place. If that is from an earlier
        // day, the new member keeps his first tickets and may donate at once.
        if (const auto& before = *State().GuildMember; before.DailySeason == Season())
            CarryDayOver(before, *member);
        State().GuildMember = member;
        // An applicant gets the record of his application, but no guild yet.
        if (IsMember(*member))
            State().GuildInfo = guild;
    });
    return member;
}

Ref<BRGuildMember> RemoveMember(const Ref<BRGuild>& guild, std::int32_t accountID)
{
    const auto member = Require(MemberOf(*guild, accountID));
    // Keeps his name and looks for the answer, but no guild's uid. A member is marked as having
    // left, while a withdrawn application leaves no rank.
    const auto left = Ref<BRGuildMember>::Of({.AccountID = accountID,
                                              .TitleUnitID = member->TitleUnitID,
                                              .MemberState = ToInt(IsMember(*member) ? GUILD_LEAVE : NONE),
                                              .NickName = member->NickName,
                                              .UserRank = member->UserRank,
                                              .tmLastLogIn = Now()});
    // Must precede the carrying over, which stamps the record with today: tickets used up
    // yesterday would otherwise count as used today.
    RenewRaidTickets(*member);
    CarryDayOver(*member, *left);
    Erase<GuildPlace>(accountID);
    guild->RemoveGuildMember(*member);
    CountMembers(*guild);
    As(accountID, [&] {
        State().GuildMember = left;
        // An empty guild and not a null one, as other code reads GuildInfo without asking.
        State().GuildInfo = Ref<BRGuild>::Make();
    });
    return left;
}

void RenewRaidTickets(BRGuildMember& member)
{
    // The exchange stores today's season and gives back the old one, so a second call on the same
    // day does nothing. Tickets are filled up but never taken away: if the most is 3, then 1
    // becomes 3 and 5 stays 5.
    if (std::exchange(member.DailySeason, Season()) != Season())
        member.RaidTicketCount = std::max(member.RaidTicketCount, BMResource::GetGuildRaidMaxJoinCount());
}

void CountMembers(BRGuild& guild)
{
    guild.MemberCount = CountOf(MembersOf(guild));
}

void DescribeMembers(BRGuild& guild)
{
    // Goes through the whole list, so applicants are described as well.
    for (const auto& member : guild.vecMember)
        Describe(*member, *CardOf(member->AccountID));
}

std::vector<std::int32_t> OthersOnline(const BRGuild& guild)
{
    std::vector<std::int32_t> ids;
    for (const auto& member : MembersOf(guild))
        if (member->AccountID != State().AccountID && IsOnline(member->AccountID))
            ids.push_back(member->AccountID);
    return ids;
}

void TellOfGuild(const BRGuild& guild)
{
    for (const std::int32_t id : OthersOnline(guild))
        Tell(id).GuildInfoUpdateNot(PublicRecord(guild));
}

void TellAllOfGuild(const BRGuild& guild)
{
    TellOfGuild(guild);
    Tell(AccountID()).GuildInfoUpdateNot(PublicRecord(guild));
}

// The store holds the records of the guild itself, so that handlers change them where they stand.
WHEN(Opened)
{
    const auto guild = GuildOf(AccountID());
    const auto member = guild ? MemberOf(*guild, AccountID()) : nullptr;
    // Without a line in a guild the state stays as it was, and with it the record of who has left.
    if (!member)
        return;
    State().GuildMember = member;
    if (IsMember(*member))
        State().GuildInfo = guild;
}

} // namespace Server
