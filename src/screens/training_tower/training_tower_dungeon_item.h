#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class Image;
class Label;
class ParticleSystem;
class Toggle;

// Beside the toggle of one training tower: its bonus, and how it looks when it is chosen.
class TrainingTowerDungeonItem : public Component {
public:
    std::int32_t trainingTowerGroupID = 0;
    Link<Label> title;
    Link<BCTMPro> rewardEvent1, rewardEvent2; // the bonus of an event
    std::vector<Link<Image>> visibleObj;      // these fade in,
    std::vector<Link<Label>> textObj;         // and these are shown, while it is chosen
    Link<ParticleSystem> particle;
    FIELDS_OF(Component, trainingTowerGroupID, title, rewardEvent1, rewardEvent2, visibleObj, textObj, particle)

    Link<Toggle> toggle() const;

protected:
    void Start() override;

private:
    void ShowChosen(bool isOn);
};
