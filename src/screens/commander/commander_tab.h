#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class Label;
struct BRCommanderInfo;

// The base of the three pages on which a commander is managed. Each draws from the player's state, and keeps only the id.
class CommanderTab : public Component {
public:
    Link<BCTMPro> strName, strLevel;
    std::vector<Link<Label>> genres; // none, or one for each genre
    FIELDS_OF(Component, strName, strLevel, genres)

    // Nothing is drawn while the page is hidden.
    void UpdateUI(std::int32_t id);

protected:
    virtual void Draw(const BRCommanderInfo& commander) = 0;
    Ref<BRCommanderInfo> Commander() const;

private:
    std::int32_t commanderID = 0;
};
