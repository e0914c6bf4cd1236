/*
 * Starts an arena battle from the ready screen, shown or skipped. Both start buttons lead to
 * Launch, which sends the join through a single guard and opens the battle once the reply is
 * there. While that guard is busy IsStarting is true, which ReadyScene uses to freeze the screen
 * and to refuse going back.
 */
#include "base/records/heroes/br_party_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "engine/ui/controls/button.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/arenas.h"
#include "net/session/request_guard.h"
#include "screens/arena/arena_launch.h"
#include "screens/arena/ready_scene.h"

namespace {

// The stored attack team needs no word. Without one the defenders attack.
PartySlots SlotsToSend()
{
    PartySlots slots;
    // The copies keep slot index and hero but carry the attack party's type, so the defence party
    // itself stays untouched. An empty result means that an attack team is already stored.
    if (BMUserInfo::CheckEmptyParty(PartyType::ArenaAttack))
        for (const auto& slot : BMUserInfo::GetPartyInfo(PartyType::ArenaDefense))
            slots.push_back(Ref<BRPartyInfo>::Of({ToInt(PartyType::ArenaAttack), slot->SlotIndex, slot->UnitUID}));
    return slots;
}

} // namespace

// The last step before an arena battle.
class PvPReadySceneInit : public ReadyScene {
public:
    FIELDS_OF(ReadyScene)

protected:
    const Venue& Here() const override { return Venue::Arena(); }
    bool IsStarting() const override { return join.IsBusy(); }

    void Start() override
    {
        BMUserInfo::State().skipBattlePvp = false;
        btnStart->OnPress().Subscribe(this, [this] { Launch(/*isSkipped=*/false); });
        if (btnSkipStart)
            ArenaLaunch::InitSkipButton(btnSkipStart).Subscribe(this, [this] { Launch(/*isSkipped=*/true); });
        ReadyScene::Start();
    }

private:
    void Launch(bool isSkipped)
    {
        const auto openBattle = [] { BMScene::LoadScene(SceneType::EPvP, {.stack = false, .refresh = true}); };
        join.Send(this, [&] { ArenaLaunch::Join(SlotsToSend(), isSkipped); }, GameServer::OnJoinArenaAck(), openBattle);
    }

    AimedGuard join;
};
COMPONENT(PvPReadySceneInit)
