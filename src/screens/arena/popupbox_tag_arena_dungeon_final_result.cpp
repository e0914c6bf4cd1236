/*
 * Shows how a tag arena match has ended: the winner, the score, the result of every round, the
 * rewards and the teams of both players. InitPopupbox has to store the argument before Start runs,
 * since Start reads the rewards from it and ClosePopup reports the end through it. Start fills one
 * side from the player's own state and the other from the selected opponent, then takes the round
 * results from BMUserInfo. Each side gets its heroes through a callback, so the same drawing code
 * serves two different ways of looking up a party.
 */
#include "base/record_lists.h"
#include "base/records/arenas/br_arena_info.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/tag_arena_rounds.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/player/records/arena_match_user.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/player/user_rank.h"
#include "data/rules/arenas/tag_arena_teams.h"
#include "data/rules/heroes/game_speed.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/heroes/looks/sprites.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/popup_args/arenas.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/sound/bm_sound.h"
#include "framework/text/bctm_pro.h"
#include "screens/arena/secret_power.h"
#include "screens/arena/unit_profile_position.h"
#include "screens/arena/venue.h"
#include "widgets/cells/post_resource_reward_scroll_view.h"
#include "widgets/cells/resource_icon_helper.h"
#include "widgets/heroes/unit_profile.h"

namespace {

constexpr std::int32_t ScoreText = 16762;
constexpr std::int32_t FirstPlayRewardText = 16769;

constexpr std::int32_t MatchWon = 1;

} // namespace

// One of the two players of a finished match, with his three teams.
class TagArenaResultSide : public Component {
public:
    Link<BCTMPro> totalPower, level;
    Link<Label> userName;
    Link<ResourceIconHelper> profile;
    Link<Image> profileDetail;
    std::vector<Link<SceneObject>> teams; // each holds cards with a UnitProfilePosition
    FIELDS_OF(Component, totalPower, level, userName, profile, profileDetail, teams)

    void ShowPlayer(std::string_view nickname, std::int32_t rank, std::int32_t power, std::int32_t profileID,
                    std::int32_t skinIndex)
    {
        userName->SetText(nickname);
        level->SetText(rank);
        totalPower->SetText(power);
        profile->SetIconType(ToInt(ResourceType::Profile), profileID, skinIndex);
        BMUnit::SetUnitProfileDetailBack(profileID, skinIndex, profileDetail);
    }

    // Entry r of `teams` shows the party numbered `first` + r, so the party types of one side must
    // be consecutive and in the order of the rounds. The number of teams drawn follows the
    // template's list, not TagArenaTeams::Count.
    void ShowTeams(PartyType first, const std::function<Ref<BRUnitInfo>(std::int32_t partyType, EUnitPosition)>& heroAt)
    {
        for (std::int32_t round = 0; round < std::ssize(teams); ++round)
            for (const auto& card : teams[round]->GetAllBelow<UnitProfile>()) {
                // The cards below teams[2] ask for the party numbered `first` + 2, each at the
                // position set on its own object.
                const auto hero = heroAt(ToInt(first) + round, card->Object()->Get<UnitProfilePosition>()->position);
                // A place without a hero yields null, which still passes through AtEventLevel and
                // Init before the card is hidden, so both have to cope with null.
                card->Init(TagArenaTeams::AtEventLevel(hero));
                card->Object()->Show(bool(hero));
            }
    }
};
COMPONENT(TagArenaResultSide)

// How a tag arena match has ended, round by round, and what it has brought.
class PopupboxTagArenaDungeonFinalResult : public PopupBoxBase {
public:
    Link<SceneObject> winText, loseText;
    Link<BCTMPro> scoreText;
    Link<ResourceRewardScrollView> rewardScrollView, postScrollView; // optional
    Link<Button> closeBtn;
    Link<TagArenaResultSide> user, matchUser;
    std::vector<Link<SceneObject>> roundWin, roundLose;
    // Compared with the opponent's iGrade: with 5, a player of grade 4 has his power shown and one
    // of grade 5 has it hidden.
    std::int32_t powerHideValue = -1;
    Link<SceneObject> powerHideObj;
    FIELDS_OF(PopupBoxBase, winText, loseText, scoreText, rewardScrollView, postScrollView, closeBtn, user, matchUser, roundWin,
              roundLose, powerHideValue, powerHideObj)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBTagArenaDungeonFinalResult>(boxArg); }
    // The close is passed on through the argument's callEnd; the base version is not called from
    // here.
    void ClosePopup() override { arg->callEnd.Publish(0); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        ShowSplitRewards(arg->tagArenaReward, rewardScrollView, postScrollView);
        ShowUser();
        // The opponent comes from the shared selection, not from the popup's argument, so the
        // selection must still be set, and still be the player of this match, when the popup
        // starts.
        ShowMatchUser(*BMUserInfo::State().selectedPvPMatchPlayer);
        ShowRounds();
        if (arg->tagArenaFirstPlayReward)
            BMPopupBox::ShowToast(BMString::GetString(FirstPlayRewardText));
        BMPopupBox::ClosePopupBox("PopupIngameUnitInfo"_popup);
    }

    // The battle behind it may set its own speed again.
    void Update() override { BMUnit::SetCurrentGameSpeed(1); }

private:
    void ShowUser()
    {
        const PlayerState& player = BMUserInfo::State();
        user->ShowPlayer(player.NickName, BMUserInfo::GetUserRank(), TagArenaTeams::PowerOf(PartyType::TagArenaAttack1),
                         player.ProfileID, BMUserInfo::GetUnitSkinIndexFromID(player.ProfileID));
        // For the player's own teams party and position lead straight to the hero.
        user->ShowTeams(PartyType::TagArenaAttack1, [](std::int32_t party, EUnitPosition position) {
            return BMUserInfo::GetPartyUnitInfo(party, ToInt(position));
        });
    }

    void ShowMatchUser(const ArenaMatchUser& opponent)
    {
        // Name, rank, profile and skin all come from the arena record, so it must be present. The
        // rank is worked out from the experience in it.
        const BRArenaInfo& standing = *opponent.brArenaInfo;
        const double power = Venue::TagArena().powerOf(opponent);
        matchUser->ShowPlayer(standing.strNickname, BMUserInfo::GetUserRank(standing.iExp), Truncate(power),
                              standing.RepresentProfile, BMUnit::GetSkinIndexBySkinID(standing.SkinID));
        matchUser->ShowTeams(PartyType::TagArenaDefense1, [&](std::int32_t party, EUnitPosition position) -> Ref<BRUnitInfo> {
            // The opponent's heroes take two steps: the slot with the wanted position names a
            // unit, and the UID of that unit finds its record in vecUnitInfo. A position without a
            // slot gives null, which hides the card.
            const auto units = opponent.GetPartyUnitInfo(party);
            const auto unit = std::ranges::find(units, position, &PlayUnitInfo::pos);
            return unit != units.end() ? FindBy(opponent.vecUnitInfo, &BRUnitInfo::UID, unit->unitInfo->UID) : nullptr;
        });
        ShowPowerUnlessSecret(powerHideObj, powerHideValue, opponent.brArenaInfo);
    }

    void ShowRounds()
    {
        // Any result other than MatchWon is presented as a loss, by the sound and by the text
        // alike.
        const bool isWon = BMUserInfo::CheckTagArenaRoundResult() == MatchWon;
        BMSound::Instance()->PlayAudioClipEffectSound(isWon ? "sfx_dungeonWin" : "sfx_dungeonLose");
        winText->Show(isWon);
        loseText->Show(!isWon);
        scoreText->SetStringID(ScoreText);
        scoreText->SetText(BMUserInfo::GetTagArenaRoundResult(TeamType::Ally, TagArenaTeams::Count),
                           BMUserInfo::GetTagArenaRoundResult(TeamType::Enermy, TagArenaTeams::Count));
        for (std::int32_t round = 0; round < TagArenaTeams::Count; ++round) {
            // A round without a result gives an empty optional, which equals neither true nor
            // false, so both of its marks stay hidden. Testing with a plain `!` instead would show
            // such a round as lost.
            const std::optional<bool> isRoundWon = BMUserInfo::TryGetTagArenaResult(round);
            // Both lists need an entry for each of the TagArenaTeams::Count rounds, because at()
            // throws for a missing one.
            roundWin.at(round)->Show(isRoundWon == true);
            roundLose.at(round)->Show(isRoundWon == false);
        }
    }

    Ref<PBTagArenaDungeonFinalResult> arg;
};
COMPONENT(PopupboxTagArenaDungeonFinalResult)
