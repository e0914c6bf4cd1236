#pragma once

#include "engine/scene/component.h"

// Makes its button open the help of a second pass.
class HeroPass2HelpContentUI : public Component {
public:
    std::vector<std::int32_t> helpStrings;
    FIELDS_OF(Component, helpStrings)

    void Init(std::int32_t type) { passType = type; }

protected:
    void Start() override;

private:
    std::int32_t passType = -1;
};
