/*
 * Shows the player's card and the hero in the middle of the hub, who greets, reacts to a touch and
 * can be scaled. The card is redrawn after each profile change that is not about the wallpaper;
 * the hero also when new records bring another portrait. ShowHero sets the smallest scale for the
 * hero at hand, so DetailScaleControl has to run after it. The chosen scale is kept in BMAuth, as
 * the slider's value and not as the figure's size.
 */
#include "account/auth.h"
#include "base/enums/heroes/voice_type.h"
#include "base/enums/rewards/resource_type.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/battles/battle_random.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/rules/events/locks.h"
#include "data/rules/heroes/looks/profiles.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/tweens.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/sound/bm_sound.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/profile.h"
#include "screens/hub/hub_wallpaper.h"
#include "screens/hub/rank_progress.h"
#include "widgets/cells/resource_icon_helper.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"
#include "widgets/small/hops.h"

namespace {

// The bound of the random draw. The result is added to vDialogMain_1, so the greetings must follow
// one another in VoiceType.
constexpr std::int32_t Greetings = 3;
constexpr double SecondsBetweenReactions = 3;
constexpr double ScalingLull = 0.1;
// Longer than the pause before scaling, so the figure follows the slider soon while a drag with
// short halts is saved once, at its end.
constexpr double SavingLull = 0.5;

// Heroes below this rareness are painted smaller, and so shrink less.
constexpr std::int32_t LargePainting = 2;
constexpr float SmallestOfLarge = 0.75f;
constexpr float SmallestOfSmall = 0.85f;

// A portrait can be owned without its hero; then this is none.
Ref<BRUnitInfo> ProfileHero()
{
    return BMUserInfo::GetUnitInfoFromID(BMUserInfo::State().ProfileID);
}

} // namespace

// The player's name, rank and portrait, and the hero who stands for him in the middle of the hub.
class HubProfile : public Component {
public:
    Link<Label> nickName;
    Link<BCTMPro> level, exp;
    Link<Image> expProgress;
    Link<ResourceIconHelper> profile;
    Link<UnitDetailSkeletonHelper> imgUnitDetail;
    Link<Button> imgUnitDetailTouch;
    Link<Slider> sliderScale;
    Link<SceneObject> BigImage, smallImage; // the ends of the slider
    float scaleMultipiler = 0.25f;
    float scaleMax = 1;
    FIELDS_OF(Component, nickName, level, exp, expProgress, profile, imgUnitDetail, imgUnitDetailTouch, sliderScale, BigImage,
              smallImage, scaleMultipiler, scaleMax)

protected:
    void Start() override
    {
        // A new wallpaper is told by the same reply. Without this filter it would load the hero
        // again and make him repeat his greeting.
        const auto changes = GameServer::OnUserInfoChangeAck()
                                 .Where([](std::int32_t change) { return change != HubWallpaper::Changed; })
                                 .AsSignal();
        KeepDrawn(this, [this] { ShowCard(); }, changes);
        // Must come before WireScale, which already scales by the smallest size that is set here.
        ShowHero();
        WireScale();
        // The first tap counts and those of the next 3 seconds are dropped, so hasty tapping does
        // not start the animation and voice over and over.
        imgUnitDetailTouch->OnSilentPress().ThrottleFirst(SecondsBetweenReactions).Subscribe(this, [this] {
            if (const auto hero = ProfileHero())
                imgUnitDetail->SetUnitTouchAnimation(hero->Grade, /*voice=*/true);
        });
        // The reply to a change of portrait may have been lost.
        const auto otherHeroes = OnNewRecords().Where([this] { return BMUserInfo::State().ProfileID != shownProfile; });
        // ShowHero notes the portrait it shows, so new records with the same one leave the figure
        // alone. The scale is set again because the next hero may have another smallest size.
        changes.Merge(otherHeroes).Subscribe(this, [this] {
            ShowHero();
            DetailScaleControl(BMAuth::State().unitDetailScale, /*delay=*/false);
        });
    }

private:
    void ShowCard()
    {
        const PlayerState& player = BMUserInfo::State();
        nickName->SetText(player.NickName);
        profile->SetIconType(ToInt(ResourceType::Profile), player.ProfileID,
                             BMUserInfo::GetUnitSkinIndexFromID(player.ProfileID));
        ShowRankProgress(*level, *exp, *expProgress);
    }

    void ShowHero()
    {
        shownProfile = BMUserInfo::State().ProfileID;
        const auto hero = ProfileHero();
        // Needed with a hero too: the greeting is looked up by this picture.
        const std::int32_t picture =
            BMUnit::GetProfileDetailImage(shownProfile, BMUserInfo::GetUnitSkinIndexFromID(shownProfile));
        if (hero)
            imgUnitDetail->SetUnitAnimation(*hero, /*shadow=*/false);
        else
            imgUnitDetail->SetDetailSkeleton(picture, UnitDetailSpineAniType::Wait, /*bShadow=*/false);
        // A portrait without its hero counts as a large painting.
        scaleMin = hero && hero->currentRareness < LargePainting ? SmallestOfSmall : SmallestOfLarge;

        const std::int32_t greeting = ToInt(VoiceType::vDialogMain_1) + BMUserInfo::GetLocalPlayRand(0, Greetings);
        BMSound::Instance()->PlayAudioClipVoice(picture, static_cast<VoiceType>(greeting));
    }

    void WireScale()
    {
        if (BMEvent::CheckSystemFunctionOff(SystemFunction::HeroScale)) {
            for (const auto& piece : {sliderScale->Object(), BigImage, smallImage})
                piece->Show(false);
            // With the slider gone the figure gets the value 1, which for a large painting gives
            // 0.75 + 0.25 = 1, its full size.
            return DetailScaleControl(1, /*delay=*/false);
        }
        DetailScaleControl(BMAuth::State().unitDetailScale, /*delay=*/false);
        sliderScale->SetValue(BMAuth::State().unitDetailScale);
        // The first value is passed over, so that only later ones scale the figure and are saved.
        const auto moves = sliderScale->OnValue().Skip(1);
        moves.Debounce(ScalingLull).Subscribe(this, [this](float value) { DetailScaleControl(value, /*delay=*/true); });
        moves.Debounce(SavingLull).Subscribe(this, DetailScaleControlSave);
    }

    void DetailScaleControl(float value, bool delay)
    {
        const auto figure = imgUnitDetail->Object();
        // With the default fields, a slider at 0.4 gives 0.75 + 0.25 * 0.4 = 0.85 for a large
        // painting and 0.95 for a small one. The small one reaches the limit of 1 at about 0.6,
        // and the rest of the slider changes nothing.
        const float scale = std::min(scaleMax, std::max(scaleMin, scaleMin + scaleMultipiler * value));
        const float before = figure->transform.LocalScale().x;
        endHops.Stop();
        // The end towards which the size moves hops. If the limits leave the size as it was,
        // neither does.
        if (scale != before)
            endHops.Begin(scale > before ? BigImage : smallImage, /*height=*/2, /*count=*/5, /*seconds=*/0.2);

        // A tween still under way would go on writing its own sizes over the new one.
        scaling.Kill();
        if (delay)
            scaling = Tweens::Scale(figure, scale, 0.2);
        else
            figure->transform.SetLocalScale({scale, scale, scale});
    }

    static void DetailScaleControlSave(float value)
    {
        BMAuth::Change([&](AuthState& options) { options.unitDetailScale = value; });
    }

    // No portrait shown yet.
    std::int32_t shownProfile = -1;
    float scaleMin = SmallestOfLarge;
    Hops endHops;
    Tween scaling;
};
COMPONENT(HubProfile)
