/*
 * Zooms or shakes up to two objects, one after the other. For a zoom, ActionInit sets the size to
 * start from and Steps brings it back to 1; a shake needs no such start.
 */
#include "engine/ui/tweens.h"
#include "screens/story/webtoon_cut_box.h"

// Something happens to a panel, and then to an object of its own.
class WebtoonCutBoxAction : public WebtoonBaseAction {
public:
    // ZoomOut shrinks from 1.2 to 1, and ZoomIn grows from 0.8 to 1.
    ENUM_IN_CLASS(CutBoxActionType, ZoomOut = 0, ZoomIn = 1, Shake = 2)

    Link<WebtoonCutBox> cutBox; // this and the next may be none
    Link<SceneObject> actionObject;
    CutBoxActionType actionType = CutBoxActionType::ZoomOut;
    // This and the next two count only for Shake.
    float strength = 5;
    std::int32_t vibrato = 10;
    float randomness = 90;
    // Seconds for each object: with both set, the default makes the action last one second.
    float testTime = 0.5f;
    FIELDS_OF(WebtoonBaseAction, cutBox, actionObject, actionType, strength, vibrato, randomness, testTime)

    void ActionInit(Link<SceneObject> player) override
    {
        WebtoonBaseAction::ActionInit(player);
        if (actionType != CutBoxActionType::Shake)
            for (const auto& object : Objects())
                object->transform.SetLocalScale(actionType == CutBoxActionType::ZoomOut ? 1.2f : 0.8f);
    }

protected:
    Sequence Steps() override
    {
        for (const auto& object : Objects()) {
            if (actionType == CutBoxActionType::Shake)
                co_await Tweens::ShakePosition(object, {{strength, strength, 0}, vibrato, randomness}, testTime);
            else
                co_await Tweens::Scale(object, 1, testTime);
        }
    }

private:
    std::vector<Link<SceneObject>> Objects() const
    {
        std::vector<Link<SceneObject>> objects{cutBox ? cutBox->Object() : nullptr, actionObject};
        // With neither object set the list is empty, and the action ends at once.
        std::erase(objects, nullptr);
        return objects;
    }
};
COMPONENT(WebtoonCutBoxAction)
