/*
 * Builds effect components from small JSON objects, lets time pass and checks what they have
 * changed. The movie tests watch the time scale, which a movie sets to 1 while it plays and must
 * give back to the battle. The others sample colours, materials, transparency or direction at
 * moments where the expected value is known.
 */
#include "data/player/player_state.h"
#include "data/rules/heroes/game_speed.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/texture_image.h"
#include "engine/ui/graphics/video_player.h"
#include "support/interface_test.h"

namespace {

using Effects = InterfaceTest;

TEST_F(Effects, AMovieGivesTheBattleItsSpeedBackHoweverItEnds)
{
    constexpr const char* movie = R"({"VideoPlayer": {"clip": "res:movies/intro"}, "ParticleMovie": {}})";
    BMUnit::SetCurrentGameSpeed(2);

    const auto destroyed = OnCanvas(movie);
    Frames();
    EXPECT_EQ(Clock::TimeScale(), 1);
    destroyed->Destroy();
    EXPECT_EQ(Clock::TimeScale(), 2);

    // Without a clip the movie can't play, so it has to switch its object off and restore the
    // speed by itself.
    const auto broken = OnCanvas(R"({"VideoPlayer": {}, "ParticleMovie": {}})");
    ASSERT_TRUE(PassUntil([&] { return !broken->IsOn(); }));
    EXPECT_EQ(Clock::TimeScale(), 2);

    // With this set the movie must not start at all, so the battle's speed is never touched.
    BMUserInfo::State().tagArenaSkipAni = true;
    const auto skipped = OnCanvas(movie);
    Frames();
    EXPECT_FALSE(skipped->Get<VideoPlayer>()->IsPlaying());
    EXPECT_EQ(Clock::TimeScale(), 2);
}

TEST_F(Effects, AMovieThatGoesWithItsBattleLeavesTheNextScreenAtNormalSpeed)
{
    BMUnit::SetCurrentGameSpeed(2);
    OnCanvas(R"({"VideoPlayer": {"clip": "res:movies/intro"}, "ParticleMovie": {}})");
    Frames();
    OpenPack("screens", {{"next.scene", "{}"}});
    // The movie is removed together with its battle. Giving back the speed of 2 here would make
    // the next screen run too fast.
    Scene::LoadScene("screens", "next");
    Frames();
    EXPECT_EQ(Clock::TimeScale(), 1);
}

TEST_F(Effects, ColoursBreatheThereAndBackAndATextureScrolls)
{
    const auto image = OnCanvas(R"({"Image": {"color": "#000000"}, "ImageColorBreathEffect": {},
        "GlowBreathEffect": {"low": "#FF0000", "high": "#000000", "playTime": 1}})")
                           ->Get<Image>();
    const auto strip = OnCanvas(R"({"TextureImage": {}, "RawImageUVAnimation": {"speed": 0.25}})");
    // After one second the image has gone from black to full red, and after the next it is back.
    // The glow starts at red and runs the opposite way, hence 1 - way.
    for (const float way : {1, 0}) {
        Pass(1);
        EXPECT_NEAR(image->GetColor().r, way, 0.05);
        EXPECT_NEAR(image->GetMaterial()->outlineColor.r, 1 - way, 0.05);
    }
    // Two passes of one second at 0.25 move the texture by 0.5.
    EXPECT_THAT(strip->Get<TextureImage>()->UvRect(), IsNearRect(Rect{0.5f, 0, 1, 1}));
}

TEST_F(Effects, ABlurWaitsThenFollowsItsCurveOnAMaterialOfItsOwn)
{
    const auto image =
        OnCanvas(R"({"Image": {"material": "res:blur"}, "FadeBlurFill": {"aniCurve": [[0, 0], [1, 1]]}})")->Get<Image>();
    // The waits add up to 2, 3 and 8 seconds: still no blur, then half of it, then the full size
    // of 2.
    for (const auto& [wait, size] : {std::pair(2.0, 0.0), {1.0, 1.0}, {5.0, 2.0}}) {
        Pass(wait);
        EXPECT_NEAR(image->GetMaterial()->size, size, 0.05);
    }
    // The shared asset must keep its size, or each other image with this material would be blurred
    // too.
    EXPECT_EQ(TakeAsset<Material>("res:blur")->size, 0);
}

TEST_F(Effects, SlidesComeRound)
{
    const auto panels = OnCanvas(R"({"RawImageFadeAnimation": {"rawImage": ["A", "B"]},
        "+A": {"CanvasGroup": {}},
        "+B": {"CanvasGroup": {}}})")
                            ->GetAllBelow<CanvasGroup>();
    // The samples fall at 1.5, 7.5 and 13.5 seconds, between the fades, so the panels are exactly
    // at 1 or 0.
    Pass(1.5);
    for (const int shown : {0, 1, 0}) {
        EXPECT_EQ(panels[shown]->Alpha(), 1);
        EXPECT_EQ(panels[1 - shown]->Alpha(), 0);
        Pass(6);
    }
}

TEST_F(Effects, AnObjectTurnsItsFrontToTheCamera)
{
    const auto object = Build(R"({"BRLookupMainCamera": {}})");
    // The first frames run without any camera, which the component has to bear.
    Frames();
    Build(R"({"at": "-4,9,0", "tag": "MainCamera", "Camera": {}})");
    Frames();
    // The front is -Z. The camera stands at x -4 and 9 above, and the front turns to -X without
    // tilting, so the height is ignored.
    EXPECT_THAT(object->transform.ToWorld({0, 0, -1}), IsNearPoint(Vec3{-1, 0, 0}));
}

} // namespace
