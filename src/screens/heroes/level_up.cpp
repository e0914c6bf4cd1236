#include "screens/heroes/level_up.h"

#include "base/records/heroes/br_unit_info.h"
#include "framework/sound/bm_sound.h"
#include "net/session/br_net_game_server.h"

void SendLevelUp(const BRUnitInfo& hero)
{
    BRNetGameServer::Instance().proxy.UnitLevelUpReq(hero.UID);
    BMSound::Instance()->PlayAudioClipEffectSound("sfx_unitLevelUp");
}
