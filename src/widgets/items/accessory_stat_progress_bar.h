#pragma once

#include "engine/core/color.h"
#include "engine/flow/sequence.h"
#include "engine/scene/component.h"

class Image;
class Label;
class ParticleSystem;
class Toggle;
struct BRAccessoryEffectInfo;
struct BRAccessoryInfo;

// One stat of an accessory, with a bar that tells how good its roll is. Template: "common:AccessoryStatRow".
class AccessoryStatProgressBar : public Component {
public:
    Link<Label> statName, statValue;
    Link<Image> progressBar; // optional
    Color colorGray, colorProgressBar, colorStatValue, colorStatName;
    Link<ParticleSystem> particleAccessoryStat;
    Link<Toggle> lockBtn;
    Link<SceneObject> lockImage, unlockImage;
    FIELDS_OF(Component, statName, statValue, progressBar, colorGray, colorProgressBar, colorStatValue, colorStatName,
              particleAccessoryStat, lockBtn, lockImage, unlockImage)

    void Init(std::int32_t grade, Ref<BRAccessoryEffectInfo> effect);
    void InitWithUnknown();
    void SetLockOnOff(bool on);
    void PlayNewStatAnimation();

    // The number of the slot that the player has locked, or -1.
    Stream<std::int32_t> OnSelectSlot() const { return _onLock; }

protected:
    void Start() override;

private:
    void Draw(std::string_view name, std::string_view value, Color valueColor, float fill, Color barColor);
    void ShowParts(bool on);

    Ref<BRAccessoryEffectInfo> info;
    Subject<std::int32_t> _onLock;
};

// The rows below a parent show the entries of an accessory's stats, one by one.
namespace AccessoryStatRows {

struct Filled {
    Link<AccessoryStatProgressBar> row;
    Ref<BRAccessoryEffectInfo> effect;
};

// Sets up and shows the rows that have a stat, and hides the others. Stats for which there is no row are left out.
std::vector<Filled> Show(const SceneObject& parent, const BRAccessoryInfo& accessory, std::int32_t grade);

// Hides the rows, and lets one after the other come in.
Sequence Reveal(std::vector<Filled> rows);

} // namespace AccessoryStatRows
