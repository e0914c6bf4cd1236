#pragma once

#include "base/colors.h"
#include "engine/flow/tween.h"
#include "engine/scene/template.h"

class Label;
class UnitFigure;

// A unit's floating number: digits that hop one after another, stay, and vanish. A new number replaces the one that is seen.
class NormalDamageAction : public Component {
public:
    static constexpr Color CriticalColor = BromExtentions::red_br;
    static constexpr Color HealColor = BromExtentions::green_br;

    // The figure that it follows; a wider one gets larger digits.
    void SetBaseUnit(Link<UnitFigure> figure);

    void SetNumberNPlay(std::int64_t number, bool critical);
    // In the size of the number before it.
    void SetNumberNPlayGreen(std::int64_t number) { Play(number, HealColor); }

protected:
    void LateUpdate() override { Follow(); }

private:
    void Follow();
    void Play(std::int64_t number, Color color);
    std::span<const Link<Label>> LayOut(const std::string& text, Color color);

    Ref<Template> digit;
    float charHeight = 0.3f; // of a hop, in units of the world
    float jumpTime = 0.3f;
    float jumpInteval = 0.05f;
    float fadeTime = 0;
    Vec3 PunchVector3{1, 1, 1};
    float punchElasticity = 1;
    float damageStayTime = 0.33f;
    float damageTextMaxScale = 8;
    FIELDS_OF(Component, digit, charHeight, jumpTime, jumpInteval, fadeTime, PunchVector3, punchElasticity, damageStayTime,
              damageTextMaxScale)

    Link<UnitFigure> baseUnit;
    std::vector<Link<Label>> digitPool;
    Tween showing;
    float originalDamageTextScale = 1;
    float damageTextScale = 1;
};
