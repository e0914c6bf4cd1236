#pragma once

#include "framework/element_holders.h"

// A row of page dots that a screen sets by hand.
class TinyNavigationUI : public Component {
public:
    Link<Pair2ImageUI> origin; // of the dots; `image2` marks the current one
    Link<SceneObject> content;
    FIELDS_OF(Component, origin, content)

    // Makes the dots anew and marks the first.
    void Init(std::int32_t navigationCount);
    // An index outside the dots marks none.
    void UpdateUI(std::int32_t index);

protected:
    void Created() override;

private:
    std::vector<Link<Pair2ImageUI>> images;
};
