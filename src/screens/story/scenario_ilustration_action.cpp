/*
 * Shakes, bounces or removes a picture that a ScenarioIlustrationStart brought in; imgIlustration
 * has to point to it. Steps first settles the order of layers, then shows its own object, starts
 * the movement and waits for it. After a shake or a jump the picture stays, and after the other
 * kinds it is hidden.
 */
#include "engine/ui/tweens.h"
#include "screens/story/scenario_ilustration_start.h"

// Something happens to a picture that has come in, or it leaves.
class ScenarioIlustrationAction : public ScenarioBaseAction {
public:
    ENUM_IN_CLASS(IlustrationAction, Out, Shake, Jump, LeftOut, RightInOut, TopInOut, BottomInOut, FadeOut)

    Link<ScenarioIlustrationStart> imgIlustration;
    IlustrationAction actionType = IlustrationAction::Out;
    float actionTime = 1;
    Vec2 strength{100, 10};
    std::int32_t vibrato = 10;
    float randomness = 90;
    IlustrationLayer LayerType = IlustrationLayer::Front;
    FIELDS_OF(ScenarioBaseAction, imgIlustration, actionType, actionTime, strength, vibrato, randomness, LayerType)

    void ActionInit(Link<SceneObject>) override { Object()->Show(false); }

protected:
    Sequence Steps(Link<ScenarioUnitSetting>) override
    {
        Arrange();
        Object()->Show(true);
        Move(imgIlustration->Object());
        // A jump has its own fixed length and ignores actionTime. The wait has to match the tween
        // started in Move, or the picture would vanish too early.
        co_await Seconds(actionType == IlustrationAction::Jump ? JumpSeconds : actionTime);
        if (actionType != IlustrationAction::Shake && actionType != IlustrationAction::Jump)
            imgIlustration->Object()->Show(false);
    }

private:
    static constexpr double JumpSeconds = 2;
    static constexpr float JumpHeight = 100;

    // Only a difference between the two layers matters, and it is this action's object that moves,
    // not the picture. Back over a Front picture sends it behind its siblings; Front over a Back
    // picture gives it the index that the picture had before going to the back.
    void Arrange()
    {
        const auto layer = imgIlustration->LayerType;
        if (LayerType == IlustrationLayer::Back && layer == IlustrationLayer::Front)
            Object()->MoveToFirst();
        else if (LayerType == IlustrationLayer::Front && layer == IlustrationLayer::Back)
            Object()->SetSiblingIndex(imgIlustration->baseSiblingIndex);
    }

    void Move(const Link<SceneObject>& picture)
    {
        const Vec3 place = picture->transform.AnchoredPosition3D();
        // Offsets count from where the picture stands now: from (0, 100), TopInOut ends at (0,
        // 1380).
        const auto leave = [&](Vec2 offset) { Tweens::MoveAnchored(picture, place.XY() + offset, actionTime); };
        switch (actionType) {
        // No movement: the picture stands for actionTime, and then Steps hides it.
        case IlustrationAction::Out: return;
        case IlustrationAction::Shake:
            Tweens::ShakePosition(picture, {{strength.x, strength.y, 0}, vibrato, randomness}, actionTime);
            return;
        case IlustrationAction::Jump: Tweens::Jump(picture, place, JumpHeight, 1, JumpSeconds); return;
        case IlustrationAction::LeftOut: return leave(StorySides::Left);
        case IlustrationAction::RightInOut: return leave(StorySides::Right);
        case IlustrationAction::TopInOut: return leave({0, 1280});
        case IlustrationAction::BottomInOut: return leave({0, -1280});
        case IlustrationAction::FadeOut:
            // The graphic on this action's own object is what fades, if there is one; the picture
            // itself keeps its colour until Steps hides it.
            if (const auto ownPicture = Object()->Get<Graphic>())
                Tweens::Fade(ownPicture, 0, actionTime);
            return;
        }
    }
};
COMPONENT(ScenarioIlustrationAction)
