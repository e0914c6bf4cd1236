// How players come into a guild, rise in it and leave it, and what a guild says of itself.
#include "server/calls/game/guild_members.h"
#include "base/enums/modes/join_type.h"
#include "content/rows/guild_rows.h"
#include "content/tables/row_search.h"
#include "data/player/user_rank.h"
#include "data/rules/guild/guild.h"
#include "data/rules/guild/guild_rows.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/restraint.h"
#include "sample/server/game/guild_raids.h"
#include "sample/server/game/guilds.h"
#include "sample/server/game/names.h"
#include "server/notices.h"

namespace Server {

namespace {

using enum GuildRank;

constexpr std::int32_t NoGuildFound = -272; // the client takes it for an empty list
constexpr std::int32_t NameTaken = -9301;
constexpr std::int32_t GuildFull = -9302;
constexpr std::int32_t RankTooLow = -9303;
constexpr std::int32_t AlreadyInGuild = -9304;
constexpr std::int32_t NobodyOfThatName = -9305;
constexpr std::int32_t TheyAreInGuild = -9306;
constexpr std::int32_t TooManySubmasters = -9307;
constexpr std::int32_t ApplicationGone = -9308;
constexpr std::int32_t RankTooLowToFound = -9309;
constexpr std::int32_t GuildIsGone = -9311;

constexpr std::int32_t ApplicationHours = 24;
// Counted in UTF-16 units, not bytes, for introductions and comments alike.
constexpr std::size_t LongestText = 100;
// Also the number of invitations that an account keeps, see Invite().
constexpr std::size_t MostGuildsShown = 20;
// Applicants stand in the same vecMember as the members but are not in MemberCount, so their
// number is the difference of the two.
constexpr std::int32_t MostApplicants = 20;

// What one account has been invited to, oldest first. Invite() relies on that order when it drops
// the front.
struct GuildInvitations {
    std::vector<Ref<BRGuildInvite>> list;

    FIELDS(list)
};

using PublicRecords = std::vector<Ref<BRGuildBase>>;

// The level is worked out from the contribution at each call and stored nowhere here, so limits
// such as MaxCount and SeniorCount rise as soon as the guild has given enough.
Ref<const GuildLevelInfo> LevelOf(const BRGuild& guild)
{
    return Require(BMGuild::GetGuildLevelInfo(guild.Contribution));
}

// Applicants take no room. With a MaxCount of 30, a guild of 29 members and 10 applicants has room
// for one more.
bool HasRoom(const BRGuild& guild)
{
    return guild.MemberCount < LevelOf(guild)->MaxCount;
}

bool IsHidden(const BRGuild& guild)
{
    return guild.JoinType == ToInt(JoinType::guildOpenTypeHide);
}

// An application also makes GuildOf() find a guild, so a guild alone is no obstacle; the record in
// it must be that of a full member. The caller chooses the error, as the same check serves for the
// player himself and for somebody he invites.
void RequireGuildless(std::int32_t accountID, std::int32_t otherwise)
{
    const auto guild = GuildOf(accountID);
    Require(!guild || !IsMember(*MemberOf(*guild, accountID)), otherwise);
}

// Whoever is taken in somewhere no longer waits elsewhere.
void GiveUpApplication(std::int32_t accountID)
{
    if (const auto guild = GuildOf(accountID)) {
        // This takes out whatever record is found, a full member's too. Callers therefore run
        // RequireGuildless() for the same account first.
        RemoveMember(guild, accountID);
        TellOfGuild(*guild);
    }
}

// State() joins. The guild that is returned is for his reply.
Ref<BRGuild> Join(Ref<BRGuild> guild)
{
    // The checks stand before the first change, so a player who is refused keeps his application
    // elsewhere. JoinType and JoinRank are left to the callers, because an invitation overrides
    // both.
    RequireGuildless(AccountID(), AlreadyInGuild);
    Require(HasRoom(*guild), GuildFull);
    GiveUpApplication(AccountID());
    AddMember(guild, AccountID(), GUILD_MEMBER);
    // Once he belongs to a guild, the other invitations are of no more use to him.
    Own<GuildInvitations>()->list.clear();
    DescribeMembers(*guild);
    TellOfGuild(*guild);
    return guild;
}

void RequireFitText(const std::string& text)
{
    Require(Utf16Length(text) <= LongestText);
}

// What its master and sub-masters decide, and nothing else of a record that a client has sent.
void Settle(BRGuildBase& guild, const BRGuildBase& wish)
{
    // All five fields are checked before the first is written, so a bad one leaves the guild as it
    // was.
    RequireFitText(wish.Introduction);
    Require(FindBy(BMGuild::guildMark(), &GuildMark::Index, wish.MarkFlag));
    Require(FindBy(BMGuild::guildMarkColor(), &GuildMarkColor::Index, wish.MarkColorIndex));
    // This takes the open type as the lowest value and the hidden one as the highest, with the
    // valid ones between them.
    Require(wish.JoinType >= ToInt(JoinType::guildOpenTypeOpen) && wish.JoinType <= ToInt(JoinType::guildOpenTypeHide));
    Require(wish.JoinRank >= 0);
    guild.Introduction = wish.Introduction;
    guild.MarkFlag = wish.MarkFlag;
    guild.MarkColorIndex = wish.MarkColorIndex;
    guild.JoinType = wish.JoinType;
    guild.JoinRank = wish.JoinRank;
}

// Names that differ only in case count as the same: with a guild "Wolves" there can be no
// "wolves".
void RequireFreeName(const std::string& name)
{
    RequireFitName(name);
    Require(!AnyOf(All<BRGuild>(), [&](const BRGuild& guild) { return ToLower(guild.Name) == ToLower(name); }), NameTaken);
}

// The next in rank follows, and of equals the one who has given most.
Ref<BRGuildMember> SuccessorIn(const BRGuild& guild)
{
    auto members = MembersOf(guild);
    // Pairs sort upwards, so the lowest MemberState comes first. The contribution is negated to
    // put the greater one ahead: of two equals with 500 and 300, -500 sorts before -300.
    SortBy(members, [](const auto& member) { return std::pair(member->MemberState, -member->Contribution); });
    return members.empty() ? nullptr : members.front();
}

// The applicant's list of guilds then lets him apply again.
Ref<BRGuildMember> TurnAway(const Ref<BRGuild>& guild, std::int32_t applicantID)
{
    const auto applicant = RemoveMember(guild, applicantID);
    // He gets the record in the form that answers his own withdrawal in RejectJoinGuildMember,
    // though he has asked for nothing.
    GameCalls::RejectJoinGuildMemberReq::ReplyTo(Tell(applicantID), applicant);
    return applicant;
}

// For a guild without a successor. Those still in vecMember are turned away one by one, and the
// guild is erased last because TurnAway() needs it. The loop takes the front anew each time, since
// every removal shortens the list.
void Disband(const Ref<BRGuild>& guild)
{
    while (!guild->vecMember.empty())
        TurnAway(guild, guild->vecMember.front()->AccountID);
    Erase<BRGuild>(guild->UID);
}

// The oldest invitation makes room for a new one.
void Invite(std::int64_t guildUID)
{
    // The list is that of the current account, so this must run as the one who is invited. A guild
    // that invites again replaces its former entry and moves to the end instead of standing there
    // twice.
    auto& invitations = Own<GuildInvitations>()->list;
    ReplaceAsLast(invitations, Ref<BRGuildInvite>::Of({guildUID, Now()}), &BRGuildInvite::GuildUID);
    if (invitations.size() > MostGuildsShown)
        invitations.erase(invitations.begin());
}

// An invitation from a guild that has since been disbanded is passed over here but stays in the
// list.
PublicRecords InvitingGuilds()
{
    PublicRecords records;
    for (const auto& invitation : Own<GuildInvitations>()->list)
        if (const auto guild = Find<BRGuild>(invitation->GuildUID))
            records.push_back(PublicRecord(*guild));
    return records;
}

} // namespace

// Takes the current player out of his guild and returns his record. He must be in one, as
// GuildOf() is not checked here; WithdrawGuild makes sure of that first.
Ref<BRGuildMember> LeaveGuild()
{
    const auto guild = GuildOf(AccountID());
    // He goes before the successor is sought, otherwise a master could follow himself.
    const auto gone = RemoveMember(guild, AccountID());
    const auto successor = SuccessorIn(*guild);
    if (!successor) {
        Disband(guild);
        return gone;
    }

    successor->MemberState = ToInt(GUILD_MASTER); // as he was, unless it was the master who left
    for (const std::int32_t otherID : OthersOnline(*guild)) {
        Tell(otherID).GuildMemberInfoDelNot(gone);
        Tell(otherID).GuildMemberInfoUpdateNot(successor);
    }
    TellOfGuild(*guild);
    return gone;
}

// Finding one

HANDLER(RecomGuild)
{
    const std::int32_t rank = BMUserInfo::GetUserRank();
    auto guilds = Filtered(All<BRGuild>(), [](const BRGuild& guild) { return !IsHidden(guild); });
    // False sorts before true: guilds with room come first, then those whose JoinRank he meets,
    // then the greater contribution. A guild he can enter with 100 points stands before one with
    // 900 that asks for a higher rank.
    SortBy(guilds,
           [rank](const auto& guild) { return std::tuple(!HasRoom(*guild), guild->JoinRank > rank, -guild->Contribution); });
    // The minimum matters, since a plain resize would fill a short list up with empty references.
    guilds.resize(std::min(guilds.size(), MostGuildsShown));
    PublicRecords records;
    for (const auto& guild : guilds)
        records.push_back(PublicRecord(*guild));
    Reply(records);
}

// A hidden guild is found by its number only.
HANDLER(FindGuildInfo, std::int64_t uid, std::string name)
{
    PublicRecords records;
    // A uid of -1 asks for a search by name, which finds any part of it regardless of case. A
    // blank name is part of every name and so brings all guilds that aren't hidden.
    for (const auto& guild : All<BRGuild>())
        if (uid != -1 ? guild->UID == uid
                      : !IsHidden(*guild) && ToLower(guild->Name).find(ToLower(Trim(name))) != std::string::npos)
            records.push_back(PublicRecord(*guild));
    Require(!records.empty(), NoGuildFound);
    records.resize(std::min(records.size(), MostGuildsShown));
    Reply(records);
}

// Founding and joining

HANDLER(CreateGuild, Ref<BRGuild> wish)
{
    RequireGuildless(AccountID(), AlreadyInGuild);
    const GuildCommonInfo& rules = BMGuild::guildCommonInfo();
    Require(BMUserInfo::GetUserRank() >= rules.JoinLevel, RankTooLowToFound);
    RequireFreeName(wish->Name);
    // The guild is founded from a fresh record with the checked name and the settled fields, so
    // whatever else the client has put into its wish is dropped.
    BRGuildBase terms;
    terms.Name = wish->Name;
    Settle(terms, *wish);
    // Paid after the checks, so that a refused founding costs nothing, and before his application
    // elsewhere is given up.
    Pay(ResourceType::Gold, -1, rules.CreateGold);

    GiveUpApplication(AccountID());
    const auto guild = FoundGuild(terms);
    AddMember(guild, AccountID(), GUILD_MASTER);
    DescribeMembers(*guild);
    Reply(guild, Changes());
}

HANDLER(DirectJoinGuild, std::int64_t guildUID)
{
    const auto guild = Require(Find<BRGuild>(guildUID), GuildIsGone);
    // Other guilds must be asked through JoinGuild. Whether he is free and whether there is room
    // is checked in Join().
    Require(guild->JoinType == ToInt(JoinType::guildOpenTypeOpen));
    Require(BMUserInfo::GetUserRank() >= guild->JoinRank, RankTooLow);
    Reply(Join(guild), Changes());
}

// A neighbour who is master accepts at once.
HANDLER(JoinGuild, std::int64_t guildUID)
{
    const auto guild = Require(Find<BRGuild>(guildUID), GuildIsGone);
    RequireGuildless(AccountID(), AlreadyInGuild);
    Require(BMUserInfo::GetUserRank() >= guild->JoinRank, RankTooLow);
    // Full means either no place for a member or too many waiting. With 45 records and 25 members,
    // 20 are waiting, and the next is refused.
    Require(HasRoom(*guild) && CountOf(guild->vecMember) - guild->MemberCount < MostApplicants, GuildFull);
    RequireRestraint(AccountID());
    GiveUpApplication(AccountID());
    const auto own = AddMember(guild, AccountID(), GUILD_WAIT_MEMBER);
    // He is answered while he still waits; an admission by a neighbour follows as a notice of its
    // own.
    Reply(own, Changes());
    if (const auto master = guild->GetGuildMaster(); master && IsNeighbour(master->AccountID)) {
        own->MemberState = ToInt(GUILD_MEMBER);
        // The state was set by hand, so the count that HasRoom() goes by has to be renewed.
        CountMembers(*guild);
        Tell(AccountID()).GuildMemberInfoUpdateNot(own);
    }
    TellOfGuild(*guild); // whoever has the applicants in sight asks for them anew
}

// The player takes back his own application here. A full member is refused, as he leaves through
// WithdrawGuild, where a successor is found.
HANDLER(RejectJoinGuildMember)
{
    RequireGuildless(AccountID(), AlreadyInGuild);
    const auto guild = Require(GuildOf(AccountID()), ApplicationGone);
    Reply(RemoveMember(guild, AccountID()));
    TellOfGuild(*guild);
}

HANDLER(ChooseJoinGuildMember, std::int32_t applicantID, bool isAccepted)
{
    const auto guild = ManagedGuild();
    auto applicant = Require(MemberOf(*guild, applicantID), ApplicationGone);
    // Another manager may have accepted him in the meantime. That gets the same answer as an
    // application that was withdrawn.
    Require(!IsMember(*applicant), ApplicationGone);
    if (isAccepted) {
        Require(HasRoom(*guild), GuildFull);
        // Called for its effect alone: the visits due so far are fought by the members as they
        // are, so it must come before the change of state.
        RaidSeasonOf(*guild); // he makes up for no visit before his time
        applicant->MemberState = ToInt(GUILD_MEMBER);
        CountMembers(*guild);
        DescribeMembers(*guild);
        TellAllOfGuild(*guild);
        Tell(applicantID).GuildMemberInfoUpdateNot(applicant);
    } else {
        applicant = TurnAway(guild, applicantID);
        TellOfGuild(*guild);
    }
    Reply(applicant);
}

// Invitations

// A neighbour comes at once.
HANDLER(InviteGuildMember, std::string nickname)
{
    const auto guild = ManagedGuild();
    const auto card =
        Require(FindFirst(All<Card>(), [&](const Card& other) { return ToLower(other.NickName) == ToLower(Trim(nickname)); }),
                NobodyOfThatName);
    // Somebody who has merely applied elsewhere can still be invited.
    RequireGuildless(card->AccountID, TheyAreInGuild);
    Require(HasRoom(*guild), GuildFull);
    if (IsNeighbour(card->AccountID)) {
        GiveUpApplication(card->AccountID);
        RaidSeasonOf(*guild);
        AddMember(guild, card->AccountID, GUILD_MEMBER);
        TellAllOfGuild(*guild);
    } else {
        RequireRestraint(AccountID());
        // Run as the invited player, so that Own() in Invite() and InvitingGuilds() means his list
        // and not the inviter's.
        As(card->AccountID, [&] {
            Invite(guild->UID);
            GameCalls::GetInviteGuildInfoReq::ReplyTo(Tell(card->AccountID), InvitingGuilds());
        });
    }
    Reply();
}

HANDLER(GetInviteGuildInfo)
{
    Reply(InvitingGuilds());
}

HANDLER(RejectGuildInvite, std::int64_t guildUID)
{
    RemoveFirst(Own<GuildInvitations>()->list, &BRGuildInvite::GuildUID, guildUID);
    Reply(guildUID);
}

HANDLER(DirectJoinInviteGuild, std::int64_t guildUID)
{
    // The invitation stands in for JoinType and JoinRank, neither of which is asked here, so it
    // also opens a hidden guild. Room is still required by Join().
    Require(FindBy(Own<GuildInvitations>()->list, &BRGuildInvite::GuildUID, guildUID));
    Reply(Join(Require(Find<BRGuild>(guildUID), GuildIsGone)));
}

// Rising, falling and leaving

HANDLER(ChangeGuildMemberState, std::int32_t memberID, std::int32_t rank)
{
    const auto guild = OwnGuild();
    const auto own = OwnMembership();
    // The master can't change his own rank here. He loses it by handing it to another, which keeps
    // the guild from being left without one.
    Require(own->IsGuildMaster() && memberID != AccountID());
    auto member = Require(MemberOf(*guild, memberID));
    // Applicants are dealt with in ChooseJoinGuildMember.
    Require(IsMember(*member));

    std::vector<Ref<BRGuildMember>> changed;
    switch (static_cast<GuildRank>(rank)) {
    case GUILD_MASTER:
        // The old master steps down in the same call in which the member gets his rank below, so
        // two records are reported.
        own->MemberState = ToInt(GUILD_MEMBER);
        changed.push_back(own);
        break;
    case GUILD_SUBMASTER: {
        const auto submasters =
            Filtered(guild->vecMember, [](const auto& other) { return other.MemberState == ToInt(GUILD_SUBMASTER); });
        // With a SeniorCount of 2, a second sub-master passes (1 < 2) and a third is refused (2 <
        // 2 fails).
        Require(CountOf(submasters) < LevelOf(*guild)->SeniorCount, TooManySubmasters);
        break;
    }
    case GUILD_MEMBER: break;
    case GUILD_LEAVE: member = RemoveMember(guild, memberID); break;
    // Any other rank is refused, so nobody can be put back among the applicants.
    default: Require(false);
    }
    // For someone sent away this marks the record already removed, which is the one the clients
    // are shown.
    member->MemberState = rank;
    changed.push_back(member);

    // He is told separately, being no longer among the guild's people. In that case changed holds
    // just his record, so one kind of notice fits the whole list.
    const bool hasGone = rank == ToInt(GUILD_LEAVE);
    if (hasGone)
        Tell(memberID).GuildMemberInfoDelNot(member);
    for (const std::int32_t otherID : OthersOnline(*guild))
        for (const auto& record : changed)
            hasGone ? Tell(otherID).GuildMemberInfoDelNot(record) : Tell(otherID).GuildMemberInfoUpdateNot(record);
    TellOfGuild(*guild);
    Reply(PublicRecord(*guild), changed);
}

HANDLER(WithdrawGuild)
{
    OwnMembership(); // or he has only applied
    Reply(LeaveGuild());
}

// What a guild and its members say

HANDLER(ChangeGuildInfo, Ref<BRGuildBase> wish)
{
    const auto guild = ManagedGuild();
    RequireRestraint(AccountID());
    // A new name in the wish has no effect, as Settle() doesn't copy it.
    Settle(*guild, *wish);
    TellOfGuild(*guild);
    Reply(PublicRecord(*guild));
}

HANDLER(ChangeGuildComment, std::string comment)
{
    const auto guild = OwnGuild();
    Require(OwnMembership()->IsGuildMaster());
    RequireFitText(comment);
    RequireRestraint(AccountID());
    guild->Comment = comment;
    TellOfGuild(*guild);
    Reply(comment);
}

HANDLER(ChangeGuildMemberComment, std::string comment)
{
    const auto guild = OwnGuild();
    const auto own = OwnMembership();
    RequireFitText(comment);
    RequireRestraint(AccountID());
    own->Comment = comment;
    for (const std::int32_t otherID : OthersOnline(*guild))
        Tell(otherID).GuildMemberInfoUpdateNot(own);
    Reply(comment);
}

// An application that nobody answers ends after a day, as the list of guilds tells the player.
WHEN(TimePasses)
{
    const auto guild = GuildOf(AccountID());
    const auto own = guild ? MemberOf(*guild, AccountID()) : nullptr;
    // For a record that still waits, tmLastLogIn is read as the time of the application. One made
    // at 10:00 ends with the first check at or after 10:00 the next day. Neighbours may wait
    // longer.
    if (own && !IsMember(*own) && !IsNeighbour(AccountID()) && own->tmLastLogIn.AddHours(ApplicationHours) <= Now())
        TurnAway(guild, AccountID());
}

// Two guilds would like to have each newcomer. Their invitations wait until he is free.
WHEN(Created)
{
    if (IsNeighbour(AccountID()))
        return;
    // Only guilds led by a neighbour and with room are considered.
    auto guilds = Filtered(All<BRGuild>(), [](const BRGuild& guild) {
        const auto master = guild.GetGuildMaster();
        return master && IsNeighbour(master->AccountID) && HasRoom(guild);
    });
    // Those that ask for the lowest rank come first, and at most two of them are kept.
    SortBy(guilds, [](const auto& guild) { return guild->JoinRank; });
    guilds.resize(std::min<std::size_t>(guilds.size(), 2));
    for (const auto& guild : guilds)
        Invite(guild->UID);
}

} // namespace Server
