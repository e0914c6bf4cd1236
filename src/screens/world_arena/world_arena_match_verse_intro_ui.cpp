/*
 * Fills the versus screen, animates it and later serves as the team display beside the choices.
 * Init must come before ShowIntro, which starts the slides and, alongside them, the timed Play.
 * When Play has hidden the intro's own objects it publishes the completion, on which the first ban
 * opens. From then on ShowOnlyTeam switches between the teams and refreshes their marks from the
 * match state.
 */
#include "screens/world_arena/world_arena_match_verse_intro_ui.h"

#include "base/records/arenas/br_arena_info.h"
#include "data/rules/arenas/arena_art.h"
#include "data/rules/arenas/arena_tiers.h"
#include "data/rules/heroes/looks/profiles.h"
#include "data/rules/heroes/looks/skins.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/graphics/particle_system.h"
#include "engine/ui/tweens.h"
#include "framework/sound/bm_sound.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/cell_parts.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"
#include "widgets/heroes/unit_profile_long.h"

COMPONENT(WorldArenaMatchVerseIntroUI)

namespace {

void ShowStanding(const BRArenaInfo& standing, Link<Image> tier, BCTMPro& tierName, Label& name)
{
    BMContents::GetWorldArenaTierImage(standing.iGrade, tier);
    tierName.SetText(BMContents::SetWorldArenaTierString(standing.iGrade));
    name.SetText(standing.strNickname);
}

void ShowFigure(const BRArenaInfo& standing, UnitDetailSkeletonHelper& figure, UnitDetailSkeletonHelper& shadow)
{
    // Figure and shadow share one id, so the shadow has the outline of the skin that is worn.
    const std::int32_t id =
        BMUnit::GetProfileDetailImage(standing.RepresentProfile, BMUnit::GetSkinIndexBySkinID(standing.SkinID));
    figure.SetDetailSkeleton(id, UnitDetailSpineAniType::BasicWait, /*bShadow=*/false);
    shadow.SetDetailSkeleton(id, UnitDetailSpineAniType::BasicWait, /*bShadow=*/true);
}

} // namespace

void WorldArenaMatchVerseIntroUI::Init(const BRArenaInfo& own, const Heroes& ownHeroes, const BRArenaInfo& opponent,
                                       const Heroes& opponentHeroes)
{
    CellParts::Deal(userTeam, ownHeroes);
    CellParts::Deal(matchUserTeam, opponentHeroes);
    ShowStanding(own, userTier, *userTierName, *userName);
    ShowStanding(opponent, matchUserTier, *matchUserTierName, *matchUserName);
    ShowFigure(own, *myProfile, *myProfileShadow);
    ShowFigure(opponent, *enermyProfile, *enermyProfileShadow);
}

void WorldArenaMatchVerseIntroUI::ShowIntro()
{
    teamCanvasGroup->SetAlpha(1);
    vsParticle->Play();
    BMSound::Instance()->PlayAudioClipEffectSound("sfx_versus");
    for (std::size_t i = 0; i < userTeam.size(); ++i)
        SlideIn(userTeam[i], i, dominoLocalY);
    for (std::size_t i = 0; i < matchUserTeam.size(); ++i)
        SlideIn(matchUserTeam[i], matchUserTeam.size() - 1 - i, -dominoLocalY);
    Run(Play());
}

void WorldArenaMatchVerseIntroUI::SlideIn(Link<WorldArenaUnitProfileLong> card, std::size_t turn, float fromY)
{
    const auto face = card->unitProfile->Object();
    const auto group = face->GetOrAdd<CanvasGroup>();
    // With the header's values, the seventh card waits 0.5 + 6 * 0.2 = 1.7 seconds and comes to
    // rest at 2.05.
    const double delay = dominoStartDelay + static_cast<double>(turn) * dominoInteval;
    // The card is moved away and made transparent at once, since the tweens begin only after the
    // delay and it would show in its final place until then.
    face->transform.SetAnchoredPosition({0, fromY});
    group->SetAlpha(0);
    Tweens::MoveY(face, 0, dominoDuration).SetEase(dominoEase).SetDelay(delay);
    Tweens::Fade(group, 1, dominioFadeDuration).SetEase(dominoEase).SetDelay(delay);
}

Sequence WorldArenaMatchVerseIntroUI::Play()
{
    co_await NextFrame();
    // This wait is not tied to the slides. The default of 2.2 seconds just outlasts seven cards,
    // so larger teams or slower slides need a longer aniDelay.
    co_await Seconds(aniDelay);
    spineObj->Show(false);
    matchInfoObj->Show(false);
    // The 0 carries no meaning; the base class only takes it as the signal to go on.
    _subjectCompleteIntro.Publish(0);
}

void WorldArenaMatchVerseIntroUI::ShowOnlyTeam(bool isOwn)
{
    const WorldArenaInfo& match = MatchState();
    for (const auto& card : userTeam) {
        card->Object()->Parent()->Show(isOwn);
        // The hidden team is marked as well, so both are up to date whichever is shown next. Each
        // list names heroes of the team that it marks.
        card->MarkBy(match.userBanList, match.userNotBanList);
    }
    for (const auto& card : matchUserTeam) {
        card->Object()->Parent()->Show(!isOwn);
        card->MarkBy(match.matchUserBanList, match.matchUserNotBanList);
    }
}
