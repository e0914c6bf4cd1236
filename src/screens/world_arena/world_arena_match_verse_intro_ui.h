#pragma once

#include "engine/flow/ease.h"
#include "screens/world_arena/world_arena_unit_profile_long.h"

class BCTMPro;
class CanvasGroup;
class Label;
class ParticleSystem;
class UnitDetailSkeletonHelper;

// Presents both players and slides their heroes in. The teams then stay, beside the row that is being chosen from.
class WorldArenaMatchVerseIntroUI : public Component {
public:
    using Cards = std::vector<Link<WorldArenaUnitProfileLong>>;

    Link<Image> userTier, matchUserTier;
    Link<BCTMPro> userTierName, matchUserTierName;
    Link<Label> userName, matchUserName;
    Link<UnitDetailSkeletonHelper> myProfile, myProfileShadow, enermyProfile, enermyProfileShadow;
    Link<ParticleSystem> vsParticle;
    Cards userTeam, matchUserTeam;
    float aniDelay = 2.2f;
    float dominoStartDelay = 0.5f;
    float dominoLocalY = 500;
    float dominoDuration = 0.35f;
    float dominoInteval = 0.2f;
    Ease dominoEase = Ease::OutCirc;
    float dominioFadeDuration = 0.1f;
    Link<SceneObject> spineObj, matchInfoObj; // these go when the intro ends
    Link<CanvasGroup> teamCanvasGroup;
    FIELDS_OF(Component, userTier, matchUserTier, userTierName, matchUserTierName, userName, matchUserName, myProfile,
              myProfileShadow, enermyProfile, enermyProfileShadow, vsParticle, userTeam, matchUserTeam, aniDelay,
              dominoStartDelay, dominoLocalY, dominoDuration, dominoInteval, dominoEase, dominioFadeDuration, spineObj,
              matchInfoObj, teamCanvasGroup)

    void Init(const BRArenaInfo& own, const Heroes& ownHeroes, const BRArenaInfo& opponent, const Heroes& opponentHeroes);
    void ShowIntro();
    Stream<std::int32_t> OnCompleteIntro() const { return _subjectCompleteIntro; }

    // Shows one of the teams, with the marks that it has by now. The other's place is the choice's.
    void ShowOnlyTeam(bool isOwn);

private:
    Sequence Play();
    void SlideIn(Link<WorldArenaUnitProfileLong> card, std::size_t turn, float fromY);

    Subject<std::int32_t> _subjectCompleteIntro;
};
