/*
 * Lets the pausable story popup play a webtoon: the base loads the script through LoadScript, has
 * it parsed by ReadScript and then shows the player.
 */
#include "content/assets/asset.h"
#include "engine/core/json/json.h"
#include "screens/story/played_story_popup.h"
#include "screens/story/webtoon_pack.h"
#include "screens/story/webtoon_player.h"

class PopupboxWebtoon : public PlayedStoryPopup {
public:
    Link<WebtoonPlayer> webtoonBox;
    FIELDS_OF(PlayedStoryPopup, webtoonBox)

protected:
    Link<StoryPlayer> Player() const override { return webtoonBox; }
    Load<std::optional<std::string>> LoadScript() override
    {
        // The script lies in the story's own pack, always under the same asset name.
        return BMAsset::LoadTextAsObservable(WebtoonPack(arg->storyValue), "webtoonData");
    }
    void ReadScript(const std::string& text) override
    {
        // A JsonError leaves here before the box is moved, and Begin catches it.
        webtoonBox->data = FromJson<DataWebtoonBox>(text);
        webtoonBox->Object()->transform.SetAnchoredPosition(webtoonBox->data.anchorPos.Point());
    }
};
COMPONENT(PopupboxWebtoon)
