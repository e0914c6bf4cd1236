/*
 * Handles the replies of the arena, the tag arena and the world arena, which follow the same path.
 * Entering goes through Enter, which stores the standing and either opens the entrance or
 * announces a new tier first. After a battle the result is published, while the stored grade stays
 * as it was, so that the next entry can notice the change. Rankings come in pages, which AddPage
 * gathers in the session until ShowList can open them. The helpers at the top share two values
 * that outlive a single reply: the tiers last shown, and the screen that asked for a ranking.
 */
#include "framework/popup_args/arenas.h"
#include "base/enums/scene_type.h"
#include "base/records/arenas/br_arena_info.h"
#include "base/records/arenas/br_arena_match_user.h"
#include "base/records/arenas/br_arena_result.h"
#include "data/player/battles/tag_arena_rounds.h"
#include "data/player/modes/tag_arena_info.h"
#include "data/player/modes/world_arena_info.h"
#include "data/player/possessions/parties.h"
#include "data/player/records/arena_match_user.h"
#include "engine/core/managed.h"
#include "engine/core/sort.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/arenas.h"
#include "net/game_server/world_arena.h"
#include "net/match_server/arena_rooms.h"
#include "net/protocol/game/arenas.h"
#include "net/protocol/game/arenas_replies.h"
#include "net/protocol/game/world_arena.h"
#include "net/protocol/game/world_arena_replies.h"
#include "net/protocol/match/arena_rooms.h"
#include "net/session/arean_result.h"
#include "net/session/replies/handler.h"

using namespace GameReplies;

namespace {

using Standing = Ref<BRArenaInfo>;
using Opponent = Ref<BRArenaMatchUser>;
using Opponents = std::vector<Opponent>;

// Arena and tag arena are refused with the same code; their handlers differ in the ticket they
// offer.
constexpr std::int32_t NoArenaTicket = -160;
// Has to be a value that BMScene::ChangeCount() does not give, or AddPage would take a screen that
// is gone for the present one.
constexpr std::int32_t GoneScreen = -1;

TagArenaInfo& TagArena()
{
    return *State().tagArenaMatchUserInfo;
}

WorldArenaInfo& WorldArena()
{
    return *State().worldArenaInfo;
}

Opponents ByGroup(Opponents opponents)
{
    // The opponents were taken by value, so the list in the reply keeps its order.
    SortBy(opponents, [](const Opponent& opponent) { return opponent->UserMatchGroup; });
    return opponents;
}

// How one of the three arenas tells that the player may enter.
struct Entrance {
    const SessionStream<Standing>& opened;
    // Gets 0 when the entrance opens at once. The refusals use the same stream for their error, so
    // a listener learns of both outcomes here.
    const SessionStream<std::int32_t>& checked;
    EPopupboxType tierUpPopup;
    // Without it, Enter announces no tier while the scene is still EAuth, and opens the entrance
    // directly.
    bool showsTierAtSignIn = false;
};

// The last tier that a player was shown, where he had left before he could see a new one. By account and popup.
Managed<std::map<std::pair<std::int32_t, EPopupboxType>, std::int32_t>> shownTiers;

// A new tier is shown first, and the entrance opens when the player has seen it. If he is no longer there, his next visit tells
// him.
void Enter(const Entrance& entrance, Standing& stored, const Standing& standing, const Changes& changes)
{
    Apply(changes);
    const bool mayShowTier = entrance.showsTierAtSignIn || BMScene::CurrentScene() != SceneType::EAuth;
    // Stored before any of the returns below, so the standing is up to date even if the player has
    // left the screen. The old one is still needed for the comparison.
    const Standing before = std::exchange(stored, standing);
    const std::pair key(State().AccountID, entrance.tierUpPopup);
    const auto shown = shownTiers->find(key);
    // A tier still to be announced goes before the stored standing, which may already hold the
    // newer grade. With neither, the grade just received is taken, so a first visit announces
    // nothing.
    const std::int32_t tier = shown != shownTiers->end() ? shown->second : before ? before->iGrade : standing->iGrade;
    const bool isNewTier = mayShowTier && tier != standing->iGrade;
    // Say the player knew tier 3, reaches 4 and has left: 3 is noted and nothing is published. If
    // he comes back with 5, the popup goes from 3 to 5. On a second miss, emplace leaves the noted
    // 3 in place.
    if (isNewTier && !Session().IsAskerHere()) {
        shownTiers->emplace(key, tier);
        return;
    }
    // The note has served its purpose, as the tier is either shown now or has not changed. While
    // no tier may be shown it stays for a later visit. The iterator found above is invalid after
    // this, but tier holds a copy.
    if (mayShowTier)
        shownTiers->erase(key);
    if (!isNewTier) {
        Publish(entrance.opened, standing);
        return Publish(entrance.checked, 0);
    }

    const auto tierUp = Ref<PBPvpTierUp>::Make(entrance.tierUpPopup);
    tierUp->prevTier = tier;
    tierUp->grade = standing->iGrade;
    // This runs after Enter has returned, so entrance and standing are captured by value. A
    // reference to entrance would dangle, since the callers pass a temporary. The streams it
    // refers to are not copied and must live until the popup is completed.
    tierUp->completeSubject.Subscribe(&Owner::Program(), [entrance, standing] {
        BMPopupBox::ClosePopupBox(entrance.tierUpPopup);
        Publish(entrance.opened, standing);
    });
    ShowPopupBox(tierUp);
}

// Asked for twice before the first reply, it opens once.
template<class Arg, class Record> void ShowList(const List<Record>& records)
{
    // Made before the check because the popup's type is asked of the argument itself. If that
    // popup is already open, the new records are dropped.
    const auto list = Ref<Arg>::Make();
    if (BMPopupBox::CheckPopupBox(list->Popup()))
        return;
    list->arenaBattleLog = records;
    ShowAnswer(list);
}

// The change of scene after which a ranking was asked for whose pages are coming in.
Managed<std::int32_t> askersScreen;

// Pages are numbered from 1, and only the first answers the request. True when this was the last, and the asker still stands.
bool AddPage(List<BRRanker>& ranking, std::int32_t pageCount, std::int32_t page, const List<BRRanker>& rankers)
{
    // The first page starts the list anew and notes the screen. Later pages no longer count as
    // answers, so IsAskerHere() would be true for them wherever the player is. With three pages,
    // the first two return false and the third returns true if the scene is still the one noted
    // and no change is under way.
    if (page == 1) {
        ranking.clear();
        *askersScreen = Session().IsAskerHere() ? BMScene::ChangeCount() : GoneScreen;
    }
    ranking.insert(ranking.end(), rankers.begin(), rankers.end());
    return page == pageCount && *askersScreen == BMScene::ChangeCount() && !BMScene::isMoveScene();
}

// The lobby asks for the whole standing and announces a new tier. If it is refused, it shows at least the new points.
void TakePoints(Standing& stored, const BRArenaResult& result)
{
    // Changes a copy, so that others who hold the old record, such as a tier popup still open, do
    // not see it change. The grade is left alone, because Enter compares it with the next
    // standing. Without a stored standing, a new record takes the points.
    stored = stored ? stored.Clone() : Standing::Make();
    stored->iMatchPoint = result.iAfterMatchPoint;
}

// In the tag arena and the world arena, new mail is the reward for the day's first battle.
Ref<AreanResult> ApplyResult(const Ref<BRArenaResult>& result, const Changes& changes, Rewards rewards, Rewards tierRewards)
{
    Apply(changes);
    return Ref<AreanResult>::Of({result, std::move(rewards), std::move(tierRewards), !changes->vecAddPost.empty()});
}

} // namespace

// The arena

REPLY(CheckArenaInfo, Ref<BRRankingInfo> ranking, Standing standing, Opponents opponents, Changes changes)
{
    State().userPVPRankInfo = ranking;
    State().userArenaMatchUser = ByGroup(opponents);
    // The standing is handed over by reference, so that Enter can replace it in the player's data.
    Enter({OnCheckArenaInfoAck, OnCheckArenaInfoErrorAck, "PopupboxPVPTierUp"_popup}, State().userArenaInfo, standing, changes);
}

REFUSAL(CheckArenaInfo)
{
    ShowErrorAndTell(error, OnCheckArenaInfoErrorAck);
}

REPLY(ChangeArenaDefenseParty, Parties parties, Standing standing, bool isNewSeason)
{
    StoreParties(parties);
    // In the same season the standing from the reply is not used and the change is simply
    // confirmed. With a new season the standing is replaced, and instead of the event a flag in
    // the session calls for new opponents.
    if (!isNewSeason)
        return Publish(OnChangeArenaPartyInfoAck, 0);
    State().userArenaInfo = standing;
    Session().changeArenaMatchUserReq = true;
}

REFUSAL(ChangeArenaDefenseParty)
{
    ShowErrorAndTell(error, OnChangeArenaPartyInfoErrorAck);
}

REPLY(ChangeArenaMatchUser, Opponents opponents, Changes changes, Standing standing)
{
    State().userArenaMatchUser = ByGroup(opponents);
    Apply(changes);
    State().userArenaInfo = standing;
    Publish(OnChangeArenaMatchUserAck, 0);
}

CODE_ON(JoinArena, OnJoinArenaAck)
REPLY(JoinArena, Opponent opponent, Parties parties)
{
    StoreParties(parties);
    // Fills the object that is already there instead of replacing it, so it must exist before the
    // reply comes. JoinTagArena writes to the same one.
    State().selectedPvPMatchPlayer->SetInfo(*opponent);
    Session().totalUnitPowerInfoReq = true;
}

REFUSAL(JoinArena)
{
    OfferOnShortage(error, NoArenaTicket, ResourceType::ArenaTicket);
}

LEAVE_ON_REFUSAL(PlayAreanReward)
CODE_ON(PlayAreanReward, OnAreanRewardAck)
REPLY(PlayAreanReward, Ref<BRArenaResult> result, Changes changes, Rewards rewards, Rewards tierRewards,
      List<BRContentsDailyPlayCount> playCounts)
{
    // This reply brings no standing, only the result, so the points are taken from that. It comes
    // before the event, whose listeners may show them.
    TakePoints(State().userArenaInfo, *result);
    State().dailyPlayCount = playCounts;
    Apply(changes);
    Publish(OnPlayAreanRewardAck, Ref<AreanResult>::Of({result, rewards, tierRewards}));
}

REPLY(AreanTierReward, Standing standing, Changes changes)
{
    State().userArenaInfo = standing;
    Publish(OnAreanTierRewardAck, Gain(changes));
}

MESSAGE(AreanBattleLogAck, List<BRArenaBattleLog> log)
{
    ShowList<PBPvPReview>(log);
}

MESSAGE(AreanRankInfoAck, std::int32_t pageCount, std::int32_t page, List<BRRanker> rankers)
{
    // False for all pages but the last, so the popup opens once, with the complete ranking.
    if (AddPage(Session().arenaBattleRanker, pageCount, page, rankers))
        ShowList<PBPvPRank>(Session().arenaBattleRanker);
}

CODE_ON(FriendPvpStart, OnFriendPvpStartAck)
REPLY(FriendPvpStart, Opponent opponent, Parties parties)
{
    StoreParties(parties);
    State().selectPvPMatchFriendInfo->SetInfo(*opponent);
}

// The tag arena

REPLY(CheckTagArenaInfo, Ref<BRRankingInfo> ranking, Standing standing, Opponents opponents, Changes changes)
{
    TagArena().userTagPVPRankInfo = ranking;
    TagArena().userTagArenaMatchUser = ByGroup(opponents);
    // The tag arena announces a new tier even during sign-in, unlike the other two.
    Enter({OnCheckTagArenaInfoAck, OnCheckTagArenaInfoErrorAck, "PopupboxTagPVPTierUp"_popup,
           /*showsTierAtSignIn=*/true},
          TagArena().userArenaInfo, standing, changes);
}

REFUSAL(CheckTagArenaInfo)
{
    ShowErrorAndTell(error, OnCheckTagArenaInfoErrorAck);
}

REPLY(ChangeTagArenaDefenseParty, Standing standing, Parties parties, bool isNewSeason)
{
    StoreParties(parties);
    if (!isNewSeason)
        return Publish(OnChangeTagArenaDefensePartyAck, 0);
    // As in the arena: a new season replaces the standing and sets the flag, and no confirmation
    // is published.
    TagArena().userArenaInfo = standing;
    Session().changeTagArenaMatchUserReq = true;
}

REFUSAL(ChangeTagArenaDefenseParty)
{
    ShowErrorAndTell(error, OnChangeArenaPartyInfoErrorAck);
}

REPLY(ChangeTagArenaMatchUser, Opponents opponents, Changes changes, Standing standing)
{
    TagArena().userTagArenaMatchUser = ByGroup(opponents);
    Apply(changes);
    TagArena().userArenaInfo = standing;
    Publish(OnChangeTagArenaMatchUserAck, 0);
}

CODE_ON(JoinTagArena, OnJoinTagArenaAck)
REPLY(JoinTagArena, Opponent opponent, Parties parties)
{
    BMUserInfo::AddParty(parties, /*update=*/false);
    State().selectedPvPMatchPlayer->SetInfo(*opponent);
}

REFUSAL(JoinTagArena)
{
    OfferOnShortage(error, NoArenaTicket, ResourceType::TagArenaTicket);
}

LEAVE_ON_REFUSAL(PlayTagArenaReward)
CODE_ON(PlayTagArenaReward, OnTagAreanRewardAck)
REPLY(PlayTagArenaReward, Ref<BRArenaResult> result, Changes changes, Rewards rewards, Rewards tierRewards)
{
    TakePoints(TagArena().userArenaInfo, *result);
    Publish(OnPlayTagArenaRewardAck, ApplyResult(result, changes, rewards, tierRewards));
}

MESSAGE(TagArenaBattleLogAck, List<BRArenaBattleLog> log)
{
    ShowList<PBTagArenaReview>(log);
}

REPLY(TagArenaBattlePlayRecordInfo, Ref<BRArenaBattleLog> battle)
{
    State().tagArenaBattleLog = battle;
}

MESSAGE(TagArenaRankInfoAck, std::int32_t pageCount, std::int32_t page, List<BRRanker> rankers)
{
    if (AddPage(Session().tagArenaBattleRanker, pageCount, page, rankers))
        ShowList<PBTagPvPRank>(Session().tagArenaBattleRanker);
}

// The world arena. Its ban and pick and its steps go through the match session.

REPLY(JoinWorldArena, Standing standing, Changes changes)
{
    Enter({OnJoinWorldArenaAck, OnCheckJoinWorldArenaAck, "PopupboxWorldArenaTierUp"_popup}, WorldArena().userArenaInfo, standing,
          changes);
}

REFUSAL(JoinWorldArena)
{
    ShowErrorAndTell(error, OnCheckJoinWorldArenaAck);
}

CODE_ON(StartMatchWorldArena, OnStartMatchWorldArenaAck)
REPLY(StartMatchWorldArena, Parties parties)
{
    StoreParties(parties);
}

REPLY(CancelWorldArena)
{
    Publish(OnCancelWorldArenaAck, 0);
}

MESSAGE(StartMatchWorldArenaNot, std::int64_t roomIndex, Changes changes)
{
    // Mode and room are set before the event, so that whoever starts the match on it finds both.
    WorldArena().playMode = WorldArenaInfo::WorldArenaPlayMode::EUser;
    Apply(changes);
    WorldArena().roomIndex = roomIndex;
    Publish(OnStartMatchWorldArenaNot, roomIndex);
}

MESSAGE(StartAIMatchWorldArenaNot, Opponent opponent, Changes changes)
{
    using enum WorldArenaInfo::WorldArenaPlayMode;
    // Against the AI there are two modes: placement while the placement matches are still going
    // on, and the ordinary one after that. No room index comes with this notice.
    WorldArena().playMode = WorldArena().IsActivePlacementMatch() ? EPlacement : EAI;
    WorldArena().matchUserAIInfo = opponent;
    Apply(changes);
    Publish(OnStartAIMatchWorldArenaNot, 0);
}

NO_POPUP_ON_REFUSAL(GameStartWorldArena)
CODE_ON(GameStartWorldArena, OnGameStartWorldArenaAck)
REPLY(GameStartWorldArena, Changes changes)
{
    Apply(changes);
}

NO_POPUP_ON_REFUSAL(WorldArenaLoadComplete)
CODE_ON(WorldArenaLoadComplete, OnWorldArenaLoadCompleteAck)
REPLY(WorldArenaLoadComplete, Changes changes)
{
    Apply(changes);
}

CODE_ON(EndWorldArena, OnEndWorldArenaTeamSelectAck)
REPLY(EndWorldArena, Standing, Ref<BRArenaResult> result, Changes changes, Rewards rewards, Rewards tierRewards)
{
    // The standing in the reply is not stored here. The old one stays until JoinWorldArena, where
    // Enter compares the grades.
    Publish(OnEndWorldArenaAck, ApplyResult(result, changes, rewards, tierRewards));
}

// The opponent has reported the battle.
MESSAGE(EndWorldArenaNot, std::int32_t error, Standing, Ref<BRArenaResult> result, Changes changes, Rewards rewards,
        Rewards tierRewards)
{
    // The error comes as part of the notice, as this player's own request is not being answered.
    // It is judged as if EndWorldArena had been refused, and then none of the changes or rewards
    // are taken over.
    if (Session().Refused(Requests::Rmi_EndWorldArenaReq, error))
        return ShowErrorAndLeave(error);
    Publish(OnEndWorldArenaNot, ApplyResult(result, changes, rewards, tierRewards));
}

MESSAGE(GetWorldArenaBattleLogAck, List<BRArenaBattleLog> log)
{
    ShowList<PBWorldArenaReview>(log);
}

MESSAGE(GetWorldArenaRankInfoAck, std::int32_t pageCount, std::int32_t page, List<BRRanker> rankers)
{
    // Uses the same list as the ranking of the arena. The first page empties it, so the entries of
    // the two do not mix when one ranking follows the other.
    if (AddPage(Session().arenaBattleRanker, pageCount, page, rankers))
        ShowList<PBWorldArenaRank>(Session().arenaBattleRanker);
}

// The rankings of the other contents

REPLY(GetRankInfo, List<BRContentsRanker> rankers)
{
    Publish(OnGetRankInfoAck, rankers);
}

REFUSAL(GetRankInfo)
{
    ShowErrorAndTell(error, OnGetRankInfoErrorAck);
}
