/*
 * Plays the ban and pick over the network: each choice goes out as a match server request, and the
 * step ends through messages that come back. Init subscribes to all of them and only then calls
 * the base Init, which asks for the match to begin. Chosen and LinedUp show a waiting text and
 * start a countdown, and Arrived hides the text and moves on. The battle request hangs on the
 * match server's start message, not on the end of the last step. An absent opponent, a lost link
 * or an error leads to the base's ShowError.
 */
#include "base/enums/battle/dungeon_clear.h"
#include "base/records/all.h"
#include "content/texts/bm_string.h"
#include "engine/ui/graphics/label.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/login.h"
#include "net/game_server/world_arena.h"
#include "net/match_server/arena_rooms.h"
#include "net/protocol/game/world_arena.h"
#include "net/protocol/match/arena_rooms.h"
#include "net/session/br_net_match_server.h"
#include "screens/world_arena/world_arena_match_team_select_ui_base.h"

namespace {

using enum WorldArenaMatchTeamSelectUIBase::Step;

constexpr std::int32_t OpponentLeftText = 25947;
constexpr double PatienceSeconds = 60; // the server gives a silent opponent up well before

BRNetMatchServer& Match()
{
    return BRNetMatchServer::Instance();
}

} // namespace

// Tells what the player is waiting for.
class WorldArenaMatchAckWaitUI : public Component {
public:
    Link<BCTMPro> text;
    FIELDS_OF(Component, text)

    void Show(std::int32_t stringID)
    {
        text->SetStringID(stringID);
        Object()->Show(true);
    }

    void Hide() { Object()->Show(false); }
};
COMPONENT(WorldArenaMatchAckWaitUI)

// The ban and pick against a player. Both choose at the same time, and a step is over when the match server has confirmed the
// player's choice and told the opponent's, in either order.
class WorldArenaMatchTeamSelectUI : public WorldArenaMatchTeamSelectUIBase {
public:
    Link<WorldArenaMatchAckWaitUI> waitUI;
    // The index is the step less ESelectBanTargetUnit01, so step 1 reads entry 0 and
    // ECompletePartyInfo, step 4, reads entry 3. The lookup uses at(), which throws if the scene
    // lists fewer than four.
    std::vector<std::int32_t> waitingMessages; // a text for each of the four choices
    FIELDS_OF(WorldArenaMatchTeamSelectUIBase, waitUI, waitingMessages)

    void Init() override
    {
        roomIndex = MatchState().roomIndex;
        ListenToStep(ESelectBanTargetUnit01, MatchServer::OnSelectBanTargetUnit01Ack(),
                     MatchServer::OnSelectBanTargetUnit01Not());
        ListenToStep(ESelectNotBanUnit, MatchServer::OnSelectNotBanUnitAck(), MatchServer::OnSelectNotBanUnitNot());
        ListenToStep(ESelectBanTargetUnit02, MatchServer::OnSelectBanTargetUnit02Ack(),
                     MatchServer::OnSelectBanTargetUnit02Not());
        ListenToStep(ECompletePartyInfo, MatchServer::OnCompletePartyInfoAck(), MatchServer::OnCompletePartyInfoNot());
        MatchServer::OnStartWArenaNot().First().Subscribe(this, [this] { StartBattle(); });
        ListenToOpponentLeaving();
        ListenToOwnLink();
        // This comes last because the base sends the load request, and the steps that follow from
        // its reply need the subscriptions above.
        WorldArenaMatchTeamSelectUIBase::Init();
    }

protected:
    Ref<BRArenaInfo> OpponentStanding() const override { return MatchState().matchUserArenaInfo; }
    const Heroes& OpponentHeroes() const override { return MatchState().matchUserUnitInfo; }
    SceneType BattleScene() const override { return SceneType::EWorldArenaPlay; }

    void Chosen(Step step, std::int64_t uid) override
    {
        // Waiting starts before the request is sent, so that Arrived has a text to hide and a
        // countdown to stop however soon the answer comes.
        WaitIn(step);
        if (step == ESelectBanTargetUnit01)
            MatchServer::SelectBanTargetUnit01Req(roomIndex, uid);
        else if (step == ESelectNotBanUnit)
            MatchServer::SelectNotBanUnitReq(roomIndex, uid);
        else
            MatchServer::SelectBanTargetUnit02Req(roomIndex, uid);
    }

    void LinedUp(const PartySlots& party) override
    {
        WaitIn(ECompletePartyInfo);
        MatchServer::CompletePartyInfoReq(roomIndex, party);
    }

private:
    template<class Choice> void ListenToStep(Step step, const Stream<std::int32_t>& reply, const Stream<Choice>& notice)
    {
        // Arrived counts messages without knowing their source, so First is needed on both
        // streams: a repeated notice would otherwise pass for the missing reply. A reply with an
        // error doesn't count, but ends the match.
        reply.First().Subscribe(this, [this, step](std::int32_t error) { error == 0 ? Arrived(step) : ShowError(error); });
        notice.First().Subscribe(this, [this, step] { Arrived(step); });
    }

    // The second of a step's two messages ends it.
    void Arrived(Step step)
    {
        // If the opponent bans first, his notice enters step 1 here and returns, and the player
        // can go on choosing. The reply to the player's own ban then finds the step entered and
        // opens step 2.
        if (halfDone.insert(step).second)
            return;
        waitUI->Hide();
        // After the line-up the countdown runs on, because the start message is still to come and
        // its absence must be noticed too.
        if (step != ECompletePartyInfo)
            patience.Stop();
        JumpNextStep(After(step));
    }

    void WaitIn(Step step)
    {
        waitUI->Show(waitingMessages.at(ToInt(step) - ToInt(ESelectBanTargetUnit01)));
        patience = Run(LosePatience());
    }

    Sequence LosePatience()
    {
        co_await Seconds(PatienceSeconds);
        ShowConnectionLost();
    }

    // The match is then reported as won.
    void ListenToOpponentLeaving()
    {
        MatchServer::OnOfflineUserInfoNot().Subscribe(this, [this](const Ref<BRPairInt2>& away) {
            // The account is compared first, so a notice about somebody else leaves isOnline as it
            // is. Clearing isOnline stops further choices and a late battle start, and lets a
            // repeated notice report nothing. ShowError goes by another flag, so the reply below
            // can still bring up its message.
            if (away->first != OpponentStanding()->iAccountID || !std::exchange(isOnline, false))
                return;
            GameServer::EndWorldArenaReq(BMUserInfo::State().SelectDungeon, away->first, DungeonClear::Won, 0, 0, roomIndex);
        });
        GameServer::OnEndWorldArenaTeamSelectAck().Subscribe(this, [this](std::int32_t error) {
            waitUI->Hide();
            error == 0 ? ShowError(BMString::GetString(OpponentLeftText)) : ShowError(error);
        });
    }

    // Either server may tell a player who was away for too long that the match has ended without him.
    void ListenToOwnLink()
    {
        GameServer::OnLogin().Subscribe(this, [this] { ShowConnectionLost(); });
        GameServer::OnEndWorldArenaNot().Subscribe(this, [this] { ShowConnectionLost(); });
        MatchServer::OnEndWorldArenaNot().Subscribe(this, [this] { ShowConnectionLost(); });
        Match().OnRequestFailed().Subscribe(this, [this](const FailedRequest& failed) {
            // Only a failure without an error code counts as a lost link here. Unlike the base's
            // check on the game server, this one covers every match server request.
            if (!failed.error)
                ShowConnectionLost();
        });
    }

    void ShowConnectionLost()
    {
        waitUI->Hide();
        ShowError(BMString::GetString(ConnectionLostText));
    }

    std::int64_t roomIndex = -1;
    // Steps of which at least one message has come. Entries stay, as no step is played twice.
    std::set<Step> halfDone;
    RunSlot patience;
};
COMPONENT(WorldArenaMatchTeamSelectUI)
