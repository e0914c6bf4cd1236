/*
 * Keeps the known alien dungeons and the player's part in them up to date from replies and
 * notices, and opens the popups that belong to them. A dungeon is stored first and then published
 * or shown. Attack and end of battle share StoreAfterAttack, which decides whether the record from
 * the server or the known one is kept. Dungeons shared in the chat go to a list of their own.
 */
#include "data/player/battles/alien_dungeons.h"
#include "account/auth.h"
#include "base/records/dungeons/br_alien_dungeon_info.h"
#include "base/records/dungeons/br_alien_mon_info.h"
#include "content/texts/bm_string.h"
#include "data/player/br_local_data.h"
#include "data/player/social/chat.h"
#include "engine/draw/text/markup.h"
#include "framework/popup_args/dungeons.h"
#include "framework/popups/message_popups.h"
#include "net/game_server/alien_dungeons.h"
#include "net/game_server/dungeons.h"
#include "net/protocol/game/alien_dungeons.h"
#include "net/protocol/game/alien_dungeons_replies.h"
#include "net/session/alien_dungeon_result.h"
#include "net/session/replies/handler.h"

using namespace GameReplies;

namespace {

using Dungeon = Ref<BRAlienDungeonInfo>;
using Play = Ref<BRAlienDungeonPlayInfo>;

constexpr std::int32_t FriendFoundBossText = 5396;

// Of a dungeon that is cleared the known record stays, with its monsters dead. None if there is no such record.
Dungeon StoreAfterAttack(Dungeon dungeon)
{
    if (dungeon->ClearFlag != 0) {
        // UID and AccountID together identify a dungeon, which is why AlienDungeonStart remembers
        // both.
        dungeon = BMUserInfo::GetAlienDungeonInfo(dungeon->UID, dungeon->AccountID);
        if (!dungeon)
            return nullptr;
        for (const auto& monster : dungeon->vecMonInfo)
            monster->HP = 0;
    }
    BMUserInfo::AddAlienDungeonInfo(dungeon);
    return dungeon;
}

} // namespace

CODE_ON(CheckDetectMonster, OnCheckDetectMonsterAck)
REPLY(CheckDetectMonster, Changes changes, Dungeon dungeon, Play play, bool isFound)
{
    // The changes are taken over in both cases. The rewards are shown when no dungeon was found;
    // otherwise the popup of the found dungeon is the answer.
    const Rewards rewards = Gain(changes);
    BMUserInfo::AddAlienDungeonInfo(dungeon);
    BMUserInfo::AddAlienPlayDungeonInfo(play);
    if (!isFound)
        return ShowRewards(rewards, changes);

    const auto found = Ref<PBAlienBossAppear>::Make();
    found->dungeonInfo = dungeon;
    ShowAnswer(found);
}

MESSAGE(AlienDungeonTotalInfoAck, std::vector<Dungeon> dungeons, std::vector<Play> plays)
{
    // The reply brings the whole list. Without clearing first, dungeons that are no longer in it
    // would stay known.
    BMUserInfo::ClearAlienDungeonInfo();
    BMUserInfo::AddAlienDungeonInfo(dungeons);
    BMUserInfo::AddAlienPlayDungeonInfo(plays);
    Publish(OnAlienDungeonTotalInfoAck, 0);
}

REPLY(AlienDungeonOneInfo, Dungeon dungeon, List<BRAlienDungeonPlayRank> ranks, std::int32_t)
{
    BMUserInfo::AddAlienDungeonInfo(dungeon);
    Publish(OnAlienDungeonOneInfoAck, {dungeon, ranks});

    const auto stage = Ref<PBAlienBossStageInfo>::Make();
    stage->dungeonInfo = dungeon;
    stage->vecRank = ranks;
    ShowAnswer(stage);
}

CODE_ON(AlienDungeonStart, OnDungeonStart)
REPLY(AlienDungeonStart, Dungeon dungeon, Changes changes, std::int32_t, Parties parties)
{
    BRLocalData::Instance().SelectPrevPlayAlienDungeonAccountID = dungeon->AccountID;
    BRLocalData::Instance().SelectPrevPlayAlienDungeonUID = dungeon->UID;
    StoreParties(parties);
    BMUserInfo::AddAlienDungeonInfo(dungeon);
    Apply(changes);
}

REPLY(AlienDungeonAttack, Dungeon dungeon)
{
    // A cleared dungeon without a known record gives null, and then no event is sent, as there are
    // no monsters to show as dead.
    if (const Dungeon stored = StoreAfterAttack(dungeon))
        Publish(OnAlienDungeonAttackAck, stored);
}

// The battle waits for its result, also where the dungeon is no longer known.
LEAVE_ON_REFUSAL(AlienDungeonEnd)
REPLY(AlienDungeonEnd, Dungeon dungeon, Play play, Changes changes)
{
    const Rewards rewards = Gain(changes);
    const Dungeon stored = StoreAfterAttack(dungeon);
    BMUserInfo::AddAlienPlayDungeonInfo(play);
    // Unlike after an attack, the event is sent in any case. If StoreAfterAttack gives null, the
    // record from the reply stands in, though it has not been stored.
    Publish(OnAlienDungeonEndAck, Ref<AlienDungeonResult>::Of({stored ? stored : dungeon, play, rewards}));
}

REPLY(AlienDungeonReward, Changes changes, List<BRAlienDungeonPlayRank>, Play play)
{
    BMUserInfo::AddAlienPlayDungeonInfo(play);
    GainTellAndShow(changes, OnAlienDungeonRewardAck);
}

REPLY(AlienDungeonSharing, Dungeon dungeon)
{
    BMUserInfo::AddAlienDungeonInfo(dungeon);
}

MESSAGE(AlienDungeonOpenFriendNot, Dungeon dungeon)
{
    // The toast depends on the player's setting, and the dungeon is not stored here. The nickname
    // is escaped, so that characters in it which mean markup appear as they were typed.
    if (BMAuth::State().AlienPush)
        BMPopupBox::ShowToast(BMString::GetString(FriendFoundBossText, Markup::Escape(dungeon->NickName)));
}

MESSAGE(AlienDungeonOpenTotalUserChatNot, Dungeon dungeon)
{
    BMUserInfo::AddSharedAlienDungeon(dungeon);
}
