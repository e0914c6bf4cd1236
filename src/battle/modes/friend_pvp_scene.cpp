#include "battle/modes/arena_battle_scene.h"
#include "battle/modes/arena_mode.h"
#include "data/player/player_state.h"
#include "data/player/records/arena_match_user.h"
#include "framework/scenes/bm_scene.h"

// A practice battle against a friend's defence team. Nothing is at stake, so nobody is told how it has ended.
class FriendPvPScene : public ArenaBattleScene {
public:
    FIELDS_OF(ArenaBattleScene)

protected:
    Ref<const ArenaMatchUser> Opponent() const override { return BMUserInfo::State().selectPvPMatchFriendInfo; }

    std::unique_ptr<BattleMode> CreateMode() override
    {
        auto mode = std::make_unique<FrenziedArenaMode>(ContentsType::PvPFriend, Opponent());
        AnnounceFrenzy(*mode);
        return mode;
    }

    void GameEnd() override { BMScene::LoadScene(SceneType::EMenu); }
};
COMPONENT(FriendPvPScene)
