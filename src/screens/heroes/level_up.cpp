#include "screens/heroes/level_up.h"

#include "base/records/heroes/br_unit_info.h"
#include "framework/sound/bm_sound.h"
#include "net/protocol/game/heroes.h"

void SendLevelUp(const BRUnitInfo& hero)
{
    GameServer::UnitLevelUpReq(hero.UID);
    BMSound::Instance()->PlayAudioClipEffectSound("sfx_unitLevelUp");
}
