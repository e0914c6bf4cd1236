/*
 * Builds sample arguments for the game's popups, so that each can be opened without playing up to
 * it. The table at the end pairs a popup type with a function that makes its argument, and
 * PopupExamples hands out that table. Nothing is built until such a function is called, and those
 * that read the player's heroes or party need that data to be there by then. Some also write to
 * shared state, such as the server list or the damage meter, and these changes stay after the
 * popup has gone.
 */
#include "sample/server/popup_examples.h"

#include "account/auth.h"
#include "account/server_info.h"
#include "base/enums/bm_error.h"
#include "base/enums/modes/party_type.h"
#include "base/records/account/br_account_info.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/account/br_server_group_info.h"
#include "base/records/dungeons/br_dungeon_auto_play_fast_reward.h"
#include "base/records/heroes/br_party_info.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/unit_buff.h"
#include "battle/units/unit_setup.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_post_resource_info.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/player/server_time.h"
#include "data/rules/battles/damage_meter.h"
#include "data/rules/battles/deal_meta.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/summons/summons.h"
#include "framework/popup_args/battle.h"
#include "framework/popup_args/dialogs.h"
#include "framework/popup_args/dungeons.h"
#include "framework/popup_args/notices.h"
#include "framework/popup_args/rewards.h"
#include "framework/popup_args/sign_in.h"
#include "framework/popup_args/social.h"
#include "framework/popup_args/tooltips.h"

namespace {

using enum EPopupboxType;

// The amount comes before the id here, but after it in the record. Types that need no id, such as
// gold, keep -1.
Ref<BRResourceInfo> Amount(ResourceType type, std::int64_t amount, std::int32_t id = -1)
{
    return Ref<BRResourceInfo>::Make(type, id, -1, amount);
}

std::vector<Ref<BRResourceInfo>> Materials()
{
    using enum ResourceType;
    // The last two read as one of item 10104 and ten pieces of hero 2.
    return {Amount(Gold, 24'000), Amount(LvUpMet, 1'150), Amount(TierUpMet, 40), Amount(Item, 1, 10104),
            Amount(UnitPieces, 10, 2)};
}

// Dialogs

constexpr std::int32_t PurchaseTitle = 79;
// A text is named either by its number or by a key that _text turns into a number at compile time.
// Both kinds go to GetString alike.
constexpr std::int32_t PurchaseQuestion = "purchaseQuestion"_text;
constexpr std::int32_t BuyText = 1358;

// Works for any argument with a strTitle and a strDesc. It returns the exact type, not the base,
// so that callers can still fill in the fields that only their popup has.
template<class Arg> Ref<Arg> Question()
{
    const auto question = Ref<Arg>::Make();
    question->strTitle = BMString::GetString(PurchaseTitle);
    question->strDesc = BMString::GetString(PurchaseQuestion);
    return question;
}

// Three popup types in the table share this one, as they take the same argument.
Ref<PopupBoxArg> PlainQuestion()
{
    return Question<PBYesNo>();
}

Ref<PopupBoxArg> QuestionWithIcon()
{
    const auto question = Question<PBYesNo>();
    question->icon = Amount(ResourceType::Gold, 1);
    return question;
}

Ref<PopupBoxArg> QuestionWithTwoYeses()
{
    const auto question = Question<PBYesYesNo>();
    // The button takes the number of a text, whereas title and description take the finished
    // string.
    question->strYesBtn = BuyText;
    return question;
}

Ref<PopupBoxArg> QuestionWithCost()
{
    const auto question = Question<PBCostYesNo>();
    question->cost = Amount(ResourceType::Gold, 12'500);
    return question;
}

Ref<PopupBoxArg> QuestionWithMaterials()
{
    const auto question = Question<PBMaterialYesNo>();
    question->resourceList = Materials();
    return question;
}

// It serves the plain message too.
Ref<PopupBoxArg> MessageWithMaterials()
{
    const auto message = Ref<PBMaterialConfirm>::Make();
    // Error texts are looked up by error code through GetErrorString, not by text number.
    message->strDesc = BMString::GetErrorString(ToInt(BMError::Error_CheckTierUpResource1));
    message->resourceList = Materials();
    return message;
}

Ref<PopupBoxArg> ResourceChoice()
{
    const auto choice = Ref<PBResourceSelect>::Make();
    choice->list = Materials();
    // Materials already has pieces of hero 2, so this goes on with heroes 3 to 6. The choice then
    // has nine entries, five and four.
    for (std::int32_t hero = 3; hero <= 6; ++hero)
        choice->list.push_back(Amount(ResourceType::UnitPieces, 10, hero));
    return choice;
}

// Notices

constexpr std::int32_t SentToMailText = 8740;
constexpr std::int32_t PurchaseRunsText = 9999;
constexpr std::int32_t LoginRunsText = 30211;

Ref<PopupBoxArg> Toast()
{
    const auto toast = Ref<PBPush>::Make();
    toast->strDesc = BMString::GetString(SentToMailText);
    return toast;
}

Ref<PopupBoxArg> WaitForConnection()
{
    // No description is set here; WaitForPurchase uses the same argument with one.
    return Ref<PBNetWait>::Make();
}

// The minutes are a template argument because the table holds functions without parameters. Zero
// stands for the notice about another device, anything above it for a ban.
template<int BannedMinutes> Ref<PopupBoxArg> Kick()
{
    const auto notice = Ref<PBUserKick>::Make();
    notice->strDescID = BannedMinutes > 0 ? "kick.banned"_text : "kick.otherDevice"_text;
    // Half a minute less than the full count: a ban of 1565 minutes ends in 26 hours, 4 minutes
    // and 30 seconds, so the whole minutes left do not change for the first half minute. With zero
    // the end is already 30 seconds past.
    notice->endTime = BMUserInfo::GetTime().AddMinutes(BannedMinutes - 0.5);
    return notice;
}

Ref<PopupBoxArg> WaitForPurchase()
{
    const auto wait = Ref<PBNetWait>::Make();
    wait->desc = PurchaseRunsText;
    return wait;
}

Ref<PopupBoxArg> WaitForLogin()
{
    const auto wait = Ref<PBResourceWaitUI>::Make();
    wait->stringID = LoginRunsText;
    return wait;
}

Ref<PopupBoxArg> WebPage()
{
    const auto page = Ref<PBWebView>::Make();
    page->left = page->right = 300;
    page->strUrl = "https://example.com/aldervane/news";
    return page;
}

// The story map

Ref<PopupBoxArg> SeasonChoice()
{
    return Ref<PBDungeonSeasonSelect>::Make();
}

Ref<PopupBoxArg> FloorChest()
{
    const auto chest = Ref<PBPopupboxStarFloorReward>::Make();
    chest->reward = {Amount(ResourceType::Gold, 5'000), Amount(ResourceType::TierUpMet, 40)};
    chest->starIndex = 15;
    return chest;
}

// Sign-in

CenterserverGroupInfo Group(std::int32_t id, std::int32_t userCount)
{
    // The server name carries the number of a text, written as digits, not the name itself. Group
    // 1 gets the first text and any other id the second.
    const std::string name = std::to_string(id == 1 ? "servers.group.new"_text : "servers.group.veteran"_text);
    return {Ref<BRServerGroupInfo>::Of({.GroupID = id, .ServerName = name, .UserCount = userCount})};
}

// The day's count comes with the story map, from which the popup is opened.
Ref<PopupBoxArg> FastRewards()
{
    // The argument returned below is empty, so this count reaches the popup through the player's
    // state. It replaces the count that was there.
    BMUserInfo::State().dungeonAutoPlayFastReward->FastRewardRecvCount = 1;
    return PopupBoxArg::empty;
}

Ref<PopupBoxArg> ServerChoice()
{
    std::vector groups{Group(1, 120), Group(2, 640)};
    // Only the second group has an account, so the list shows one group of each kind. It must be
    // set before the next line, which copies the groups.
    groups[1].accountInfo = {Ref<BRAccountInfo>::Of({.NickName = "Rowan", .Exp = 9000, .RepresentProfile = 2, .SkinID = -1})};
    // The groups are filed under the nation selected now and replace those it had.
    BMAuth::State().serverGroupInfo[BMAuth::State().selectNationID] = groups;
    BMAuth::State().selectServerGroup = 2;
    // A list that is already there is kept; the three nations only fill an empty one.
    if (BMServerInfo::centerInfo().empty())
        BMServerInfo::centerInfo() = {{.nationID = 10, .nationName = 905001},
                                      {.nationID = 22, .nationName = 905002},
                                      {.nationID = 23, .nationName = 905003}};
    return Ref<PBSelectServer>::Make();
}

// Chat

Ref<PopupBoxArg> OtherPlayer()
{
    const auto other = Ref<PBChatUserInfo>::Make();
    other->Nickname = "Rowan";
    other->Exp = 9000;
    other->RepresentProfile = 2;
    other->vecUnitInfo = BMUserInfo::GetUnitList();
    // Four heroes at most. The minimum matters: a plain resize to 4 would pad a shorter list with
    // empty references.
    other->vecUnitInfo.resize(std::min<std::size_t>(other->vecUnitInfo.size(), 4));
    other->bVisibleChatUserBlockBtn = true;
    return other;
}

// Rewards

Ref<PopupBoxArg> Rewarding(std::vector<Ref<BRResourceInfo>> rewards)
{
    const auto list = Ref<PBGetReward>::Make();
    list->resourceList = std::move(rewards);
    return list;
}

Ref<PopupBoxArg> Rewards()
{
    using enum ResourceType;
    auto rewards = Materials();
    // Adds four kinds with ids of their own to the five materials, so nine rewards in all.
    rewards.insert(rewards.end(), {Amount(Artifact, 1, 30105), Amount(Accessory, 1, 40103), Amount(SceneCard, 1, 50005),
                                   Amount(SelectBox, 2, 1)});
    return Rewarding(rewards);
}

Ref<PopupBoxArg> OneReward()
{
    return Rewarding({Amount(ResourceType::Gold, 24'000)});
}

Ref<PopupBoxArg> ManyRewards()
{
    std::vector<Ref<BRResourceInfo>> rewards;
    // Four chains of six grades give 24 rewards. The amount falls as the grade rises: six of
    // 10101, five of 10102, down to one of 10106.
    for (const std::int32_t chain : {10101, 10201, 10301, 10401})
        for (std::int32_t grade = 0; grade <= 5; ++grade)
            rewards.push_back(Amount(ResourceType::Item, 6 - grade, chain + grade));
    return Rewarding(rewards);
}

Ref<PopupBoxArg> CardRewards()
{
    std::vector<Ref<BRResourceInfo>> cards;
    for (const std::int32_t id : {50001, 50002, 50004, 50005, 50008})
        cards.push_back(Ref<BRResourceInfo>::Make(ResourceType::SceneCard, id, -1, 0, 1, id == 50008));
    return Rewarding(cards);
}

Ref<PopupBoxArg> NewHero()
{
    const auto hero = Ref<PBGetRewardUnit>::Make();
    hero->unitID = 14;
    // The pieces must name the same hero as unitID.
    hero->piece = Amount(ResourceType::UnitPieces, 10, 14);
    return hero;
}

Ref<PopupBoxArg> NewHeroes()
{
    const auto heroes = Ref<PBGetListRewardUnit>::Make();
    heroes->unitIDList = {42, 1, 85};
    return heroes;
}

// The hero is a template argument, so that two rows of the table can differ in nothing else: one
// has -1, the other 85.
template<std::int32_t heroID> Ref<PopupBoxArg> RecallTicket()
{
    const auto ticket = Ref<PBSelectBoxRecall>::Make();
    ticket->unitID = heroID;
    return ticket;
}

Ref<PopupBoxArg> PackChances()
{
    const auto pack = Ref<PBUnitPiecePackRatio>::Make();
    // These chances come from the game's own data, not from numbers written here.
    pack->list = BMResource::GetGachaUnitPieceResult(1);
    return pack;
}

// Tooltips and help

constexpr Vec3 TouchPoint{480, 260, 0};
constexpr std::int32_t HoldRewardHint = "help.holdReward"_text;
constexpr std::int32_t GrowthHelp = "help.growth"_text;
constexpr std::int32_t RecallHelp = "help.recall"_text;

// Type and id are fixed at compile time, so each instance is a function without parameters that
// fits the table. Without an id it is -1, as in Amount.
template<ResourceType type, std::int32_t id = -1> Ref<PopupBoxArg> Tooltip()
{
    const auto tooltip = Ref<PBToolTip>::Make();
    tooltip->brResourceInfo = Amount(type, 1, id);
    tooltip->position = TouchPoint;
    return tooltip;
}

// Serves any argument that has a brResourceList and a position. With PBToolTip it fills the list
// and leaves brResourceInfo alone, the reverse of Tooltip.
template<class Arg> Ref<PopupBoxArg> ListTooltip()
{
    const auto tooltip = Ref<Arg>::Make();
    tooltip->brResourceList = Materials();
    tooltip->position = TouchPoint;
    return tooltip;
}

Ref<PopupBoxArg> Hint()
{
    const auto hint = Ref<PBInformationTooltip>::Make();
    hint->strID = HoldRewardHint;
    // Unlike the tooltips above, this one has its own position and does not use TouchPoint.
    hint->pos = {-200, 0};
    return hint;
}

Ref<PopupBoxArg> Help()
{
    const auto help = Ref<PBHelpContent>::Make();
    help->strs = {GrowthHelp, RecallHelp, HoldRewardHint};
    return help;
}

// Battle

Managed<std::unique_ptr<BasePlayUnit>> profiledUnit;

// The player's first hero, wounded and under some effects.
Ref<PopupBoxArg> HeroInBattle()
{
    // The profile below holds only a plain pointer, so the unit is kept in profiledUnit. The next
    // call destroys it and puts a new one in its place, after which an earlier profile must no
    // longer be used.
    BasePlayUnit& unit = *(*profiledUnit = std::make_unique<BasePlayUnit>());
    // The player must have at least one hero, as front on an empty list is undefined.
    const auto hero = BRUnitInfoAndItem::CreateUnitInfo(BMUserInfo::GetUnitList().front());
    SetUnitInfo(unit, nullptr, hero, UnitTeam::Team1p, EUnitPosition::EFront_1, TeamType::Ally);
    SetUnitAbility(unit, nullptr);
    // Taken only after both setup calls, as it depends on the unit's maximum: 1000 would give 700.
    unit.currentHP = unit.GetMaxHP() * 0.7;
    for (const UnitBuffType type : {UnitBuffType::Burn, UnitBuffType::Burn, UnitBuffType::AddAttackRatio}) {
        const auto buff = unit.currentBuff.emplace_back(UnitBuff::CreateBuff(type));
        // The size after adding serves as the uid, so the buffs get 1, 2 and 3, and the two burns
        // can be told apart.
        buff->uidBuff = std::int32_t(unit.currentBuff.size());
        buff->TargetUnit = &unit;
    }
    const auto profile = Ref<PBUnitIngameDetailProfile>::Make();
    profile->unitInfo = &unit;
    return profile;
}

Ref<PopupBoxArg> SkillSwitches()
{
    const auto switches = Ref<PBSkillOnOff>::Make();
    switches->partyInfo = BMUserInfo::GetDungeonPartyInfo();
    // The party must have a first slot, or front is undefined.
    switches->partyInfo.front()->SetSkillOff(SkillSlot::Chain2, true);
    return switches;
}

std::vector<Ref<BRResourceInfo>> BattleRewards()
{
    // The last entry is a BRPostResourceInfo built from a plain amount, so the list mixes both
    // record types.
    return {Amount(ResourceType::TotalCash, 20), Amount(ResourceType::Gold, 6000), Amount(ResourceType::Item, 1, 10104),
            Ref<BRPostResourceInfo>::Make(*Amount(ResourceType::Item, 1, 10201))};
}

// The story team has fought in that dungeon.
template<std::int32_t DungeonID, bool IsWon> Ref<PopupBoxArg> BattleResult()
{
    // Raised by 9130 before each use, so the heroes get 15370, 24500, 33630 and so on. A slot
    // without a hero is skipped and does not raise it.
    float dealt = 6240;
    for (const auto& slot : BMUserInfo::GetPartyInfo(PartyType::Dungeon))
        if (const auto hero = BRUnitInfoAndItem::CreateUnitInfo(slot))
            BMContents::AddDealMeta(hero, {.pos = static_cast<EUnitPosition>(slot->SlotIndex), .attack = dealt += 9130});
    const auto result = Ref<PBDungeonResult>::Make();
    result->dungeonID = DungeonID;
    result->dungeonName = BMContents::DungeonName(DungeonID);
    result->clear = result->nextStageVisible = IsWon;
    result->monsterKillCount = result->turnCount = 7;
    // After a defeat the list of rewards stays as it was made.
    if (IsWon)
        result->listResource = BattleRewards();
    return result;
}

template<class Run> Ref<PopupBoxArg> RepeatRun()
{
    const auto run = Ref<Run>::Make();
    // The values are matched by position, so both tuples must keep the same order. The numbers
    // agree: of 20 runs 12 are played, 11 won and 1 lost.
    std::tie(run->repeatCount, run->repeatPlayCount, run->winCount, run->loseCount) = std::tuple(20, 12, 11, 1);
    run->repeatReward = BattleRewards();
    return run;
}

Ref<PopupBoxArg> RepeatChoice()
{
    const auto choice = Ref<PBDungeonRepeatSet>::Make();
    choice->dungeonID = 1;
    return choice;
}

Ref<PopupBoxArg> RankUp()
{
    const auto rise = Ref<PBUserRankUp>::Make();
    std::tie(rise->prevRank, rise->nextRank, rise->famePoint) = std::tuple(11, 12, 10);
    return rise;
}

// Rows of one type are told apart by their variant; the first row of each type has none. Where
// only a later field is set, as with hasOverlay, the row names its fields, and these must follow
// the order of their declaration.
constexpr PopupExample Examples[] = {
    {PopupboxDungeonResult, BattleResult<1, true>},
    {PopupboxDungeonResult, BattleResult<9, false>, "defeat"},
    {PopupboxDungeonResult, BattleResult<50101, true>, "raid"},
    {PopupboxDungeonRepeatSet, RepeatChoice},
    {PopupboxDungeonRepeatStop, RepeatRun<PBDungeonRepeatStop>},
    {PopupboxDungeonRepeatResult, RepeatRun<PBDungeonRepeatResult>},
    {PopupBoxUserRankUp, RankUp},
    {PopupboxGetReward, Rewards},
    {PopupboxGetReward, OneReward, "one"},
    {PopupboxGetReward, ManyRewards, "many"},
    {PopupboxGetReward, CardRewards, "cards"},
    {PopupboxGetRewardUnit, NewHero},
    {PopupboxDungeonSeasonSelect, SeasonChoice},
    {PopupboxStarFloorReward, FloorChest},
    {PopupboxGetListRewardUnit, NewHeroes},
    {PopupboxSelectBoxRecall, RecallTicket<-1>},
    {PopupboxSelectBoxRecall, RecallTicket<85>, "nobody"},
    {PopupboxUnitPiecePackRatio, PackChances},
    {.type = PopupboxSpeedAcquired, .argument = FastRewards},
    {.type = PopupboxToolTip, .argument = Tooltip<ResourceType::Gold>, .hasOverlay = false},
    {.type = PopupboxToolTip, .argument = Tooltip<ResourceType::Item, 10104>, .variant = "item", .hasOverlay = false},
    {.type = PopupboxToolTip, .argument = ListTooltip<PBToolTip>, .variant = "list", .hasOverlay = false},
    {.type = PopupboxRewardInfo, .argument = ListTooltip<PBRewardInfo>, .hasOverlay = false},
    {.type = PopupBoxInformationTooltip, .argument = Hint, .hasOverlay = false},
    {PopupBoxHelpContent, Help},
    {PopupboxPush, Toast},
    {PopupIngameUnitInfo, HeroInBattle},
    {PopupboxSkillOnOff, SkillSwitches},
    {PopupboxNetWait, WaitForConnection},
    {PopupboxNetWait, WaitForPurchase, "purchase"},
    {.type = PopupboxWaitUI, .argument = WaitForLogin, .hasOverlay = false},
    {PopupboxUserKick, Kick<0>},
    {PopupboxUserKick, Kick<26 * 60 + 5>, "ban"},
    {PopupboxWebview, WebPage},
    {PopupboxChatUserInfo, OtherPlayer},
    {PopupBoxSelectServer, ServerChoice},
    {PopupboxYesNo, PlainQuestion},
    {PopupboxYesNo, QuestionWithIcon, "icon"},
    {PopupboxYesNoNotCheckClickOutside, PlainQuestion},
    {PopupBoxCloseGame, PlainQuestion},
    {PopupboxYesYesNo, QuestionWithTwoYeses},
    {PopupboxCostYesNo, QuestionWithCost},
    {PopupboxMaterialYesNo, QuestionWithMaterials},
    {PopupboxConfirm, MessageWithMaterials},
    {PopupboxMaterialConfirm, MessageWithMaterials},
    {PopupboxResourceSelect, ResourceChoice},
};

} // namespace

// The table is static, so the span stays valid for as long as the program runs.
std::span<const PopupExample> PopupExamples()
{
    return Examples;
}
