/*
 * Lists the player's past arena battles and starts their replays. The popup passes the logs from
 * its argument to the scroll view, and each row turns a log round to the player's side before it
 * shows the opponent, the result and the change of points. The list knows only the base class of
 * the rows; the derived rows decide how a replay is reached. Two of them find the record in the
 * log itself, while the tag arena's has to ask the server first.
 */
#include "base/enums/scene_type.h"
#include "base/records/arenas/br_arena_battle_log.h"
#include "data/player/battles/tag_arena_rounds.h"
#include "data/player/player_state.h"
#include "data/player/user_rank.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/heroes/looks/sprites.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/popup_args/arenas.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/arenas.h"
#include "net/session/request_guard.h"
#include "screens/arena_lists/arena_scroll_view.h"

namespace {

constexpr std::int32_t AttackText = 934, DefenceText = 935;
constexpr Color AttackColor = Color::Bytes(116, 155, 255), DefenceColor = Color::Bytes(255, 0, 43);
// The value of iWinLose when the attacker has won. Every other value counts as a win of the
// defender.
constexpr std::int32_t AttackerWon = 1;

// One of the two players of a logged battle.
struct Side {
    // Attacker() and Defender() fill these fields by position, so a change of their order has to
    // be made in both functions too.
    std::string name;
    std::int64_t exp;
    std::int32_t power, tier, unitID, skinID;
    // Negative when the battle has cost points: 1520 before and 1500 after give -20.
    std::int64_t pointChange;
};

Side Attacker(const BRArenaBattleLog& log)
{
    // The first operand of the difference is widened to 64 bits, so that the subtraction is not
    // done in a narrower type.
    return {log.strAttackUserNickName,
            log.iAttackUserExp,
            log.iAttackUserTotalPower,
            log.iAttackUserTier,
            log.iAttackUserUnitID,
            log.AttackUserSkinID,
            std::int64_t{log.iAttackUserAfterMatchPoint} - log.iAttackUserBeforeMatchPoint};
}

Side Defender(const BRArenaBattleLog& log)
{
    return {log.strDefenseUserNickName,
            log.iDefenseUserExp,
            log.iDefenseUserTotalPower,
            log.iDefenseUserTier,
            log.iDefenseUserUnitID,
            log.DefenseUserSkinID,
            std::int64_t{log.iDefenseUserAfterMatchPoint} - log.iDefenseUserBeforeMatchPoint};
}

} // namespace

// A past battle from the player's side: the opponent, the result, and the points that it has brought or cost.
class PopupboxPvPReviewScrollViewBase : public Component {
public:
    Link<SceneObject> box; // the stripe of every other row
    Link<Image> userProfile, tier;
    Link<BCTMPro> logType, power, level, nickname;
    Link<SceneObject> win, lose;
    Link<BCTMPro> winAddScore, loseAddScore; // below these two
    Link<Button> btnReview;
    FIELDS_OF(Component, box, userProfile, tier, logType, power, level, nickname, win, lose, winAddScore, loseAddScore, btnReview)

    void initInfo(ArenaKind arena, std::int32_t index, const Ref<BRArenaBattleLog>& log)
    {
        // Has to be stored before OfferReplay() runs below, since the derived rows read it there
        // or when the button is pressed.
        info = log;
        box->Show(index % 2 == 0);
        // Whoever is not the attacker is taken for the defender; the defender's account is not
        // compared.
        const bool hasAttacked = log->iAttackUserAccountID == BMUserInfo::State().AccountID;
        // In a live match nobody defends.
        if (hasAttacked || arena == ArenaKind::WorldArena)
            logType->SetStringID(AttackText, AttackColor);
        else
            logType->SetStringID(DefenceText, DefenceColor);

        // The opponent is the side that the player was not on, while the points shown below are
        // the player's own.
        ShowOpponent(arena, hasAttacked ? Defender(*log) : Attacker(*log));
        // The player has won if both tests agree. An attacker with iWinLose 1 has won (true ==
        // true), a defender with iWinLose 1 has lost (false == true), and a defender with any
        // other value has won (false == false).
        ShowResult(hasAttacked == (log->iWinLose == AttackerWon), hasAttacked ? Attacker(*log) : Defender(*log));
        OfferReplay();
    }

protected:
    // Called at the end of initInfo, when the log is stored and the rest of the row is drawn.
    virtual void OfferReplay() = 0;

    // Only a log that carries its record can be watched.
    void OfferStoredRecord(SceneType replayScene)
    {
        // Hiding the button's object is what keeps a log without a record from being opened; the
        // subscription below is made in either case.
        btnReview->Object()->Show(!info->strPlayRecordInfo.empty());
        btnReview->OnPress().Subscribe(this, [replayScene] { BMScene::LoadScene(replayScene); });
    }

    Ref<BRArenaBattleLog> info;

private:
    void ShowOpponent(ArenaKind arena, const Side& opponent)
    {
        power->SetText(opponent.power);
        level->SetText(BMUserInfo::GetUserRank(opponent.exp));
        nickname->SetText(opponent.name);
        // Tiers are drawn by the rules of the arena that the list was given.
        RulesOf(arena).drawTier(opponent.tier, tier);
        BMUnit::SetUnitProfile(opponent.unitID, userProfile, BMUnit::GetSkinIndexBySkinID(opponent.skinID));
    }

    void ShowResult(bool isWon, const Side& player)
    {
        win->Show(isWon);
        lose->Show(!isWon);
        (isWon ? winAddScore : loseAddScore)->SetText(player.pointChange);
    }
};

class PopupboxPvPReviewScrollViewPiece : public PopupboxPvPReviewScrollViewBase {
protected:
    void OfferReplay() override { OfferStoredRecord(SceneType::EPVPReplayScene); }
};
COMPONENT(PopupboxPvPReviewScrollViewPiece)

class PopupboxWorldArenaReviewScrollViewPiece : public PopupboxPvPReviewScrollViewBase {
protected:
    void OfferReplay() override { OfferStoredRecord(SceneType::EWorldArenaReplayScene); }
};
COMPONENT(PopupboxWorldArenaReviewScrollViewPiece)

// The server keeps these records.
class PopupboxTagPvPReviewScrollViewPiece : public PopupboxPvPReviewScrollViewBase {
protected:
    void OfferReplay() override
    {
        btnReview->OnPress().Subscribe(this, [this] { FetchRecord(); });
    }

private:
    void FetchRecord()
    {
        // The first function sends the request, and the second one goes on to the replay once it
        // has been answered. Loading the scene right after sending would start it before the
        // record is there.
        fetch.Send(
            this,
            [&] {
                // The two accounts and the time of registration together tell the server which
                // battle is meant.
                GameServer::TagArenaBattlePlayRecordInfoReq(info->iAttackUserAccountID, info->iDefenseUserAccountID,
                                                            info->tmRegDate);
            },
            [] {
                // The local state of the tag arena is set up before the replay's scene loads.
                BMUserInfo::InitTagArenaLocalInfo();
                BMScene::LoadScene(SceneType::ETagArenaReplay);
            });
    }

    // Each row has a guard of its own, so this one covers the request of this row alone.
    RequestGuard fetch;
};
COMPONENT(PopupboxTagPvPReviewScrollViewPiece)

class PopupboxPvPReviewScrollView : public ArenaScrollView<PopupboxPvPReviewScrollViewBase, Ref<BRArenaBattleLog>> {};
COMPONENT(PopupboxPvPReviewScrollView)

// The player's last battles, attacks and defences alike.
template<ArenaKind Arena, class Arg> class ReviewPopup : public PopupBoxBase {
public:
    Link<Button> OkBtn;
    Link<PopupboxPvPReviewScrollView> scrollView;
    FIELDS_OF(PopupBoxBase, OkBtn, scrollView)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<Arg>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(OkBtn);
        scrollView->ShowList(Arena, arg->arenaBattleLog);
    }

private:
    // Set by InitPopupbox and read by Start without a test, so the popup cannot be started without
    // its argument.
    Ref<Arg> arg;
};

// Also the tag arena's, with that one's rows.
class PopupboxPvPReview : public ReviewPopup<ArenaKind::Arena, PBPvPReview> {};
COMPONENT(PopupboxPvPReview)

class PopupboxWorldArenaReview : public ReviewPopup<ArenaKind::WorldArena, PBWorldArenaReview> {};
COMPONENT(PopupboxWorldArenaReview)
