#pragma once

#include "engine/core/geometry.h"
#include "engine/scene/component.h"

class Button;
class TutorialItem;

// Lays a tutorial's step over the controls that it speaks of, wherever the shape of the screen has put them: a ring around them,
// an arrow and the guide's words beside them, and a shade that keeps touches off all else. A popup that comes in between is
// answered first: until then the step is out of sight. Templates: "common:TutorialSpeech", "common:TutorialTask".
class TutorialPointer : public Component {
public:
    // Names, or ends of paths such as "Panel/Close". A drag leads from the first to the second.
    std::vector<std::string> controls;
    bool endsByPress = false;    // a press of the first control, or of the button in it, completes the step
    bool movesWords = true;      // otherwise they stay where the template has put them
    bool waitsForPopups = false; // gives way also to a popup that is open as the step begins
    Link<SceneObject> ring, goalRing, arrow;
    // These are optional.
    Link<SceneObject> words;
    Link<SceneObject> shade; // its four children lie around the controls
    FIELDS_OF(Component, controls, endsByPress, movesWords, waitsForPopups, ring, goalRing, arrow, words, shade)

    // In place of what `controls` names. None leave the words alone.
    void PointAt(std::vector<Link<SceneObject>> objects);
    // What is pointed at, while all of it is shown.
    std::vector<Link<SceneObject>> Targets() const;
    // Whether a popup has to be answered first.
    bool IsCovered() const;

protected:
    void Created() override;
    void LateUpdate() override;

private:
    void FindControls();
    void FollowPress();
    Rect AreaOf(const SceneObject& object) const;
    void LayShade(const Rect& gap) const;
    void PlaceBeside(const Rect& start, const Rect& area) const;

    std::vector<Link<SceneObject>> found;
    bool isGiven = false;
    std::int32_t newestKnownPopup = -1;
    Link<Button> followed;
    Slot press;
};
