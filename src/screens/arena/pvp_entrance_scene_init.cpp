/*
 * Adds two things to the shared arena lobby: the tickets with a countdown to the next one, and the
 * reward that the tier earns over time. The end of the countdown asks the server for a refresh,
 * and the reply redraws the tickets and sets the countdown again. The time reward is redrawn when
 * its stored time changes and after a claim.
 */
#include "base/records/account/br_resource_info.h"
#include "content/rows/resource_rows.h"
#include "data/player/battles/arena.h"
#include "data/player/possessions/resources.h"
#include "data/rules/resources.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/tweens.h"
#include "framework/actions/labels.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/sound/bm_sound.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/session.h"
#include "net/protocol/game/arenas.h"
#include "net/protocol/game/session.h"
#include "screens/arena/arena_lobby.h"
#include "widgets/timers/reset_timer_ui.h"

namespace {

constexpr ResourceType Ticket = ResourceType::ArenaTicket;
constexpr std::int32_t SecondsPerMinute = 60;
constexpr double SparkSeconds = 0.1;

} // namespace

// The arena's lobby. It also counts down to the next ticket, and shows what the tier has earned by time.
class PvPEntranceSceneInit : public ArenaLobby {
public:
    Link<Image> tierRewardImg; // fills from the left
    Link<BCTMPro> tierReward;
    Link<SceneObject> rewardParticle; // rides on the edge of the fill
    Link<Button> collectBtn;
    Link<ResetTimerUI> resetTicketTime;
    Link<BCTMPro> arenaTicket;
    FIELDS_OF(ArenaLobby, tierRewardImg, tierReward, rewardParticle, collectBtn, resetTicketTime, arenaTicket)

    void RecvArenaTimeReward()
    {
        // The button is unusable at zero too, but this method is also listed in METHODS, so it
        // checks for itself and sends nothing when there is nothing to collect.
        if (BMUserInfo::GetArenaTierRewardCount() != 0)
            claim.Send(this, [&] { GameServer::AreanTierRewardReq(); }, [this] { Claimed(); });
    }
    METHODS(RecvArenaTimeReward)

protected:
    const Venue& Here() const override { return Venue::Arena(); }

    void Start() override
    {
        KeepDrawn(this, [this] { ShowTickets(); }, GameServer::OnCheckRefreshResourceAck());
        // Comes after KeepDrawn, so that the display already listens when the reply arrives.
        AskForRefill();
        // At the maximum there is no next ticket to wait for, so the end of a countdown then sends
        // no request.
        resetTicketTime->OnResetTimerUI()
            .Where([] { return !BMUserInfo::CheckMaxResource(Ticket); })
            .Subscribe(this, AskForRefill);
        ShowTimeReward();
        ArenaLobby::Start();
    }

    void Update() override
    {
        // Asked every frame, but the redraw and its tween start only when the value differs from
        // the one last drawn.
        if (currentTimeRewardTime != BMUserInfo::GetArenaTierRewardTime())
            ShowTimeReward();
    }

private:
    static void AskForRefill() { GameServer::CheckRefreshResourceReq(); }

    void ShowTickets()
    {
        const auto refill = BMResource::GetResourceRefreshInfo(ToInt(Ticket));
        // If the held tickets or the refill rule are unknown, the countdown is left as it was; the
        // ticket count below is drawn all the same.
        if (const auto held = BMUserInfo::GetResourceInfo(Ticket); held && refill)
            resetTicketTime->SetResetTime(refill->ChargeTime * SecondsPerMinute, held->RegDate,
                                          BMUserInfo::CheckMaxResource(Ticket));
        BMUserInfo::SetResource(*arenaTicket, Ticket);
    }

    void ShowTimeReward()
    {
        // Remembered on every redraw, including the one after a claim, so that Update does not
        // repeat it.
        currentTimeRewardTime = BMUserInfo::GetArenaTierRewardTime();
        BMUserInfo::SetArenaTierRewardCount(*tierReward);
        collectBtn->SetUsable(BMUserInfo::GetArenaTierRewardCount() != 0);
        BMUserInfo::SetArenaTierRewardTime(*tierRewardImg);
        const float share = BMUserInfo::GetArenaTierRewardTimeProgress().value_or(0);
        // On an image 400 wide, a share of 0.5 moves the particle to 200. Missing progress counts
        // as 0 and puts it at the left end.
        Tweens::MoveX(rewardParticle, tierRewardImg->Object()->transform.Width() * share, SparkSeconds);
    }

    void Claimed()
    {
        ShowTimeReward();
        BMSound::Instance()->PlayAudioClipEffectSound("sfx_GetReward");
    }

    std::int32_t currentTimeRewardTime = 0;
    RequestGuard claim;
};
COMPONENT(PvPEntranceSceneInit)
