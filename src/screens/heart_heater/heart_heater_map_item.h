#pragma once

#include "engine/scene/component.h"
#include "net/session/request_guard.h"

class BCTMPro;
class Button;

ENUM(HeartHeaterMapState, NONE = 0, UNMOVABLE = 1, MOVABLE = 2, CURRENT = 3)

// A path from a point of the layer before to the node on which it stands.
class HeartHeaterMapLine : public Component {
public:
    Link<SceneObject> passedLine, activeLine, defaultLine;
    std::int32_t toIndex = 0; // the point at its other end
    FIELDS_OF(Component, passedLine, activeLine, defaultLine, toIndex)

    // `index` is its node's.
    void Init(std::int32_t index);
};

// The node of one route point. Template: "scenes/heartheater:MapPoint".
class HeartHeaterMapItem : public Component {
public:
    std::int32_t index = 0;
    Link<SceneObject> rect;
    Link<SceneObject> particleRoot, iconRoot, aniRoot; // iconRoot has a canvas group
    Link<Button> btnPoint;
    Link<SceneObject> clickEffect, nextPointEffect, passPointEffect; // the looks of a current, a reachable and a passed node
    float alphaValue = 0.5f;                                         // of the icon of a current or a passed node
    std::vector<Link<HeartHeaterMapLine>> lines;
    Vec2 scrollPosition;         // of the map while this node is current
    Link<BCTMPro> dungeonIDText; // for testers
    FIELDS_OF(Component, index, rect, particleRoot, iconRoot, aniRoot, btnPoint, clickEffect, nextPointEffect, passPointEffect,
              alphaValue, lines, scrollPosition, dungeonIDText)

    // Draws it as the run stands.
    void Init();
    bool IsCurrent() const { return state == HeartHeaterMapState::CURRENT; }
    Vec2 GetPosition() const;

protected:
    void Start() override;

private:
    void UpdateState();
    void UpdateParticle();
    void UpdatePointObject();
    void Decorate(const Stream<Link<SceneObject>>& load, Link<SceneObject> root);
    bool IsPassed() const;
    void Touched();
    void TouchedResurrection();

    HeartHeaterMapState state = HeartHeaterMapState::NONE;
    std::vector<Link<SceneObject>> decos;
    Owner decoLoads;
    RequestGuard move;
};
