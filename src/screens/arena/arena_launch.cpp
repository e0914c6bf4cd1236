/*
 * Keeps the rule for the skip button and sends the request that starts an arena battle. The
 * button's look and the split of its presses both rest on HasFoughtToday, and Join notes the
 * choice in the player's state before it asks the server.
 */
#include "screens/arena/arena_launch.h"

#include "content/texts/bm_string.h"
#include "data/player/battles/battle_random.h"
#include "data/player/battles/dungeons.h"
#include "data/player/br_local_data.h"
#include "data/player/player_state.h"
#include "data/rules/events/locks.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/popups/message_popups.h"
#include "net/protocol/game/arenas.h"

namespace ArenaLaunch {

namespace {

constexpr std::int32_t FightFirstText = 34831;

bool HasFoughtToday()
{
    return BMUserInfo::GetDailyPlayCount(ToInt(ContentsType::ArenaAttack)) >= 1;
}

} // namespace

Stream<> InitSkipButton(Link<Button> button)
{
    // The gray look is chosen once, at this call, while the two filters below ask anew at each
    // press.
    if (!HasFoughtToday())
        button->Object()->Get<Image>()->SetMaterial(BRLocalData::grayScale());
    button->Object()->Show(!BMEvent::CheckSystemFunctionOff(SystemFunction::ArenaSkip));
    button->OnPress().Where([] { return !HasFoughtToday(); }).Subscribe(button.Get(), [] {
        BMPopupBox::ShowToast(BMString::GetString(FightFirstText));
    });
    return button->OnPress().Where([] { return HasFoughtToday(); });
}

void Join(const PartySlots& changed, bool isSkipped)
{
    PlayerState& player = BMUserInfo::State();
    player.skipBattlePvp = isSkipped;
    // Has to come before the request, which reads the seed back.
    BMUserInfo::initPlayRand();
    GameServer::JoinArenaReq(changed, player.selectPvPMatchPlayerUID, player.SelectDungeon, BMUserInfo::GetPlayRandomSeed());
}

} // namespace ArenaLaunch
