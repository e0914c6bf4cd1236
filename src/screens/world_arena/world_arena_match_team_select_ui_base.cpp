#include "screens/world_arena/world_arena_match_team_select_ui_base.h"

#include "base/records/all.h"
#include "content/texts/bm_string.h"
#include "data/rules/heroes/lookups.h"
#include "framework/popup_args/confirm.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/bm_scene.h"
#include "framework/sound/bm_sound.h"
#include "net/game_server/login.h"
#include "net/game_server/world_arena.h"
#include "net/protocol/game/world_arena.h"
#include "net/session/br_net_game_server.h"
#include "net/session/br_net_match_server.h"

namespace {

using enum WorldArenaMatchTeamSelectUIBase::Step;
namespace Requests = GameServerC2S::Common;

constexpr std::size_t LeastHeroes = 4; // for two bans and a protection, and somebody to fight

BRNetGameServer& Game()
{
    return BRNetGameServer::Instance();
}

bool IsPlayable(const Heroes& team)
{
    return team.size() >= LeastHeroes &&
           std::ranges::all_of(team, [](const auto& hero) { return hero && BMUnit::GetUnitInfo(hero->ID); });
}

} // namespace

void WorldArenaMatchTeamSelectUIBase::Init()
{
    ShowChoice(nullptr);
    swapUI->Object()->Show(false);
    if (!OpponentStanding() || !IsPlayable(OpponentHeroes()))
        return ShowError(BMString::GetString("worldArena.unknownTeam"_text));

    ListenToViews();
    ListenToFailures();
    GameServer::OnWorldArenaLoadCompleteAck().First().Subscribe(
        this, [this](std::int32_t error) { error == 0 ? JumpNextStep(EIntro) : ShowError(error); });
    GameServer::OnGameStartWorldArenaAck().Subscribe(this, [this](std::int32_t error) {
        if (error != 0)
            ShowError(error);
        else if (isOnline) // the opponent may have left since
            BMScene::LoadScene(BattleScene(), {.stack = false, .refresh = true});
    });
    // The battle or the lobby could not be opened, and there is no other way out. What fails twice may fail for ever.
    BMScene::OnLoadScene().Subscribe(this, [this] {
        if (isOnline && !std::exchange(hasStartedAgain, true))
            return void(Run(StartAgain()));
        hasEnded = false;
        ShowError(BMString::GetString(ConnectionLostText));
    });
    GameServer::WorldArenaLoadCompleteReq();
}

void WorldArenaMatchTeamSelectUIBase::ListenToViews()
{
    introUI->OnCompleteIntro().Subscribe(this, [this] { JumpNextStep(ESelectBanTargetUnit01); });
    for (const auto& [view, step] :
         {std::pair(ban01UI, ESelectBanTargetUnit01), {notBanUI, ESelectNotBanUnit}, {ban02UI, ESelectBanTargetUnit02}})
        view->OnSelectUnit().Where([this] { return isOnline; }).Subscribe(this, [this, step](std::int64_t uid) {
            BMSound::Instance()->PlayAudioClipEffectSound(step == ESelectNotBanUnit ? "sfx_protect" : "sfx_ban");
            Chosen(step, uid);
        });
    swapUI->OnCompletePartyInfo().Where([this] { return isOnline; }).Subscribe(this, [this](const PartySlots& party) {
        LinedUp(party);
    });
}

// No reply will come to a request that the link has lost.
void WorldArenaMatchTeamSelectUIBase::ListenToFailures()
{
    static constexpr std::array Awaited{Requests::Rmi_WorldArenaLoadCompleteReq, Requests::Rmi_GameStartWorldArenaReq,
                                        Requests::Rmi_EndWorldArenaReq};
    Game().OnRequestFailed().Subscribe(this, [this](const FailedRequest& failed) {
        if (failed.error || std::ranges::count(Awaited, failed.requestID) == 0)
            return;
        if (failed.requestID != Requests::Rmi_GameStartWorldArenaReq || BattleScene() != SceneType::EWorldAIArenaPlay)
            return ShowError(BMString::GetString(ConnectionLostText));
        // The computer waits, and the ticket is paid once: the same match starts after a new login.
        GameServer::OnLogin().Where([](std::int32_t error) { return error == 0; }).First().Subscribe(this, [this] {
            StartBattle();
        });
        Game().LogInAnew();
    });
}

void WorldArenaMatchTeamSelectUIBase::JumpNextStep(Step step)
{
    const WorldArenaInfo& match = MatchState();
    if (!isOnline)
        return;
    switch (step) {
    case EIntro: Run(PlayIntro()); break;
    case ESelectBanTargetUnit01:
    case ESelectBanTargetUnit02: {
        const auto view = step == ESelectBanTargetUnit01 ? ban01UI : ban02UI;
        ShowChoice(view);
        introUI->ShowOnlyTeam(/*isOwn=*/true);
        view->InitBan(OpponentHeroes(), match.matchUserBanList, match.matchUserNotBanList);
        break;
    }
    case ESelectNotBanUnit:
        ShowChoice(notBanUI);
        introUI->ShowOnlyTeam(/*isOwn=*/false);
        notBanUI->InitNotBan(match.userUnitInfo, match.userBanList, match.userNotBanList);
        break;
    case ECompletePartyInfo: ShowLineUp(); break;
    case EStartWorldArena: break;
    }
}

Sequence WorldArenaMatchTeamSelectUIBase::PlayIntro()
{
    introUI->Init(*MatchState().userArenaInfo, MatchState().userUnitInfo, *OpponentStanding(), OpponentHeroes());
    co_await NextFrame();
    introUI->Object()->Show(true);
    introUI->ShowIntro();
}

void WorldArenaMatchTeamSelectUIBase::ShowChoice(Link<WorldArenaMatchUnitProfileUI> view)
{
    for (const auto& each : {ban01UI, notBanUI, ban02UI})
        each->Object()->Show(each == view);
}

void WorldArenaMatchTeamSelectUIBase::ShowLineUp()
{
    ShowChoice(nullptr);
    introUI->Object()->Show(false);
    swapUI->Object()->Show(true);
    swapUI->Init(MatchState().userUnitInfo, MatchState().userBanList);
    _subjectOrganizeParty.Publish(swapUI->GetPartyInfo());
}

void WorldArenaMatchTeamSelectUIBase::StartBattle()
{
    if (isOnline)
        GameServer::GameStartWorldArenaReq();
}

// A match that has begun is lost in the lobby. The ticket is paid once.
Sequence WorldArenaMatchTeamSelectUIBase::StartAgain()
{
    co_await Until([] { return !BMPopupBox::CheckPopupBox("PopupboxConfirm"_popup); });
    StartBattle();
}

// The room is left at once, so that the opponent need not wait until the message has been read. Once the battle is loading, the
// room is its affair.
bool WorldArenaMatchTeamSelectUIBase::EndMatch()
{
    if (BMScene::isMoveScene())
        return false;
    isOnline = false;
    BRNetMatchServer::Instance().Disconnect();
    return !std::exchange(hasEnded, true);
}

void WorldArenaMatchTeamSelectUIBase::ShowError(std::int32_t error)
{
    if (EndMatch())
        Run(ReplaceMessageBy(error));
}

// The session may have asked for its own message on this error, which leads nowhere. It can be closed once it is open.
Sequence WorldArenaMatchTeamSelectUIBase::ReplaceMessageBy(std::int32_t error)
{
    while (BMPopupBox::CheckPopupBox("PopupboxConfirm"_popup)) {
        BMPopupBox::ClosePopupBox("PopupboxConfirm"_popup);
        co_await NextFrame();
    }
    BMPopupBox::ShowServerError(error, [self = Link(this)] {
        if (self)
            self->ReturnToLobby();
    });
}

void WorldArenaMatchTeamSelectUIBase::ShowError(const std::string& text)
{
    if (EndMatch())
        BMPopupBox::ShowMessage(text)->subjectConfirm.Subscribe(this, [this] { ReturnToLobby(); });
}

// The scene goes back on the reply. Without one the lobby opens with the standing that is known.
void WorldArenaMatchTeamSelectUIBase::ReturnToLobby()
{
    lobbyGuard.Send(this, [&] { GameServer::JoinWorldArenaReq(); }, nullptr, [] { BMScene::PreScene(); });
}
