/*
 * Turns a name into something on the screen, and lists the names that there are. Open tries the
 * name as a template, a popup, a battle and a scene, in that order, and the first that accepts it
 * ends the search. Names of screens and popups are put together by the same NameOf for the lists
 * and for the openers, so that the two agree. Templates and popups stand before a backdrop, which
 * is remembered between calls so that the next one can replace it.
 */
#include "sample/server/sample_screens.h"

#include "account/auth.h"
#include "base/enums/e_popupbox_type.h"
#include "base/records/heroes/br_unit_info.h"
#include "base/settings.h"
#include "battle/scene/sandbox/skill_creator_scene.h"
#include "content/assets/asset.h"
#include "content/rows/tutorial_rows.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/missions/tutorials.h"
#include "engine/core/text.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/graphics/image.h"
#include "framework/menu/floating_objects.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/base_scene.h"
#include "framework/scenes/bm_scene.h"
#include "framework/story/bm_tutorial.h"
#include "sample/server/examples/examples.h"
#include "sample/server/plain_battle_scene.h"

namespace SampleScreens {

namespace {

constexpr std::string_view SceneExtension = ".scene";
constexpr std::string_view SandboxMonster = "1001";

Managed<Link<SceneObject>> backdrop;

Ref<Pack> PackAtHand(std::string_view name)
{
    // The built-in pack is looked up and never loaded; an empty name means it too.
    if (name.empty() || name == Pack::BuiltIn)
        return Pack::Find(Pack::BuiltIn);
    // The value is read right after the load is asked for, with no wait between, so this counts on
    // packs that can be loaded at once.
    return BMAsset::LoadAssetBundleAsObservable(name, DownloadPriorityType::IMMEDIATE).Value();
}

bool Holds(std::string_view packName, const std::string& entry)
{
    // A pack that cannot be had holds nothing, so its scenes and popups read as missing and raise
    // no error.
    const auto pack = PackAtHand(packName);
    return pack && pack->Has(entry);
}

bool HasScene(SceneType type)
{
    return Holds(BMScene::GetSceneAssetBundleName(type), BMScene::GetSceneName(type) + std::string(SceneExtension));
}

// A pack has its names in lower case; the scene's top object keeps the spelling of the source.
std::string BuiltInSceneName(const std::string& lowerCase)
{
    const auto scene = Template::ReadScene(*Pack::Find(Pack::BuiltIn), lowerCase);
    // The top object's name counts only if it differs from the entry in nothing but case.
    // Otherwise, or if the scene cannot be read, the lower-case name stays.
    return scene && ToLower(scene->Root().name) == lowerCase ? scene->Root().name : lowerCase;
}

// "PopupboxYesNo" with the variant "icon" gives "PopupboxYesNo.icon"; an example without a variant
// has the bare name.
std::string NameOf(const std::string& screen, std::string_view variant)
{
    return variant.empty() ? screen : fmt::format("{}.{}", screen, variant);
}

// The former backdrop is destroyed first, so at most one that was made here stands at a time.
Link<SceneObject> AddBackdrop(std::string_view picture)
{
    if (*backdrop)
        (*backdrop)->Destroy();
    const auto canvas = *backdrop = TakeAsset<Template>("res:theme/Screen")->Instantiate(nullptr);
    canvas->Find("Painting")->Get<Image>()->SetSprite(TakeAsset<Sprite>(picture));
    canvas->Add<BaseScene>()->SetBackPressKey();
    return canvas;
}

bool OpenTemplate(const std::string& name)
{
    // A template's name has exactly one colon: "gallery:WidgetGallery" is WidgetGallery in the
    // pack "gallery". The pack must be at hand before the template is taken; with any other name
    // this answers false, and the next opener has its turn.
    const auto address = Split(name, ':');
    const auto source = address.size() == 2 && PackAtHand(address[0]) ? TakeAsset<Template>(name) : nullptr;
    if (source) {
        const auto canvas = AddBackdrop("res:backgrounds/list");
        // A template with a Canvas at its root stands by itself; one without is put below the
        // backdrop's.
        source->Instantiate(source->Root().Get<Canvas>() ? nullptr : canvas);
    }
    return bool(source);
}

bool OpenPopup(const std::string& name)
{
    // The part before the first dot gives the type, and then the whole name is compared with each
    // example of it. "PopupboxYesNo.icon" is read as PopupboxYesNo, and opens only if one of its
    // examples has the variant "icon".
    const auto type = ParseEnum<EPopupboxType>(Split(name, '.').front());
    if (!type)
        return false;
    for (const auto& example : Examples::Of(*type)) {
        if (NameOf(EnumName(*type), example.variant) == name) {
            AddBackdrop("res:backgrounds/sign_in");
            BMPopupBox::ShowPopupBoxAs(example.type, example.argument(), {.hasOverlay = example.hasOverlay});
            return true;
        }
    }
    return false;
}

// The hero stands against a monster, and the skill buttons are his.
Sequence PlaceInSandbox(std::string heroID)
{
    constexpr double SecondsToSettle = 0.35; // longer than a button rests after a press
    // OpenBattle starts this when the scene has only been asked for, so the sandbox can be looked
    // up no earlier than here.
    co_await Next(Scene::OnSceneLoaded());
    const auto sandbox = Scene::Root().GetBelow<SkillCreatorScene>();
    // Team 0 gets the hero and team 1 the monster. Both are entered through the sandbox's own
    // buttons, and each again until its team has a unit.
    for (const auto& [team, unit] : {std::pair(0, heroID), {1, std::string(SandboxMonster)}})
        do {
            // The wait stands inside the loop, since each further try and the second team press
            // the same buttons again.
            co_await Seconds(SecondsToSettle);
            sandbox->OpenOptionBtn->Press();
            sandbox->UnitCreateData.team->SetIndex(team);
            sandbox->UnitCreateData.unitID->SetText(unit);
            sandbox->UnitCreateData.setUnit->Press();
            sandbox->CloseOptionBtn->Press();
        } while (sandbox->battle->GetTeamUnits(static_cast<UnitTeam>(team)).empty()); // it takes none while another is loaded
}

// "sandbox", which may go on with a hero: "sandbox.14"; or "battle" with a dungeon, heroes and their level: "battle.12.1,5,9.30".
bool OpenBattle(const std::string& name)
{
    const auto words = Split(name, '.');
    if (words.front() == "sandbox") {
        // The second word must be a known hero's number, and text that is no number is looked up
        // as -1. A false here lets Open go on to the scenes.
        if (words.size() > 1 && !BMUnit::GetUnitInfo(ParseInt(words[1]).value_or(-1)))
            return false;
        Settings::Current().bromserverInfo.isReal = false;
        // The scene is asked for only when its pack has arrived.
        BMAsset::LoadAssetBundleAsObservable("scenes/sandbox", DownloadPriorityType::IMMEDIATE).Subscribe(&Owner::Program(), [] {
            Scene::LoadScene("scenes/sandbox", "SkillCreatorScene");
        });
        // The sequence goes on after this function has returned and words is gone, which is why it
        // takes the hero's number by value.
        if (words.size() > 1)
            RunAlways(PlaceInSandbox(words[1]));
        return true;
    }
    if (words.front() != "battle")
        return false;

    // A missing word keeps its default. "battle.12.1,5,9.30" gives dungeon 12, the heroes 1, 5 and
    // 9, and level 30; plain "battle" gives dungeon 5 with the heroes 1 to 5.
    PlainBattle battle{.dungeonID = 5, .heroes = {1, 2, 3, 4, 5}};
    if (words.size() > 1)
        battle.dungeonID = ParseInt(words[1]).value_or(battle.dungeonID);
    if (words.size() > 2) {
        // A given list replaces all five default heroes, and an entry in it that is no number
        // becomes hero 1.
        battle.heroes.clear();
        for (const auto& id : Split(words[2], ','))
            battle.heroes.push_back(ParseInt(id).value_or(1));
    }
    if (words.size() > 3)
        battle.level = ParseInt(words[3]).value_or(battle.level);
    PlainBattleScene::Open(battle);
    return true;
}

constexpr std::string_view TutorialScene = "TutorialScenePrefab";

// "TutorialScenePrefab1_0" is the first scene of tutorial 1.
std::vector<std::pair<std::int32_t, std::int32_t>> TutorialScenes()
{
    std::vector<std::pair<std::int32_t, std::int32_t>> all;
    // Scenes are counted up from 0 to the first that the tutorial's pack lacks, so a gap in the
    // numbers would hide the scenes after it. For tutorial 1 the search begins with
    // "TutorialScenePrefab1_0.scene" in the pack "tutorial/tutorial1".
    for (const auto& tutorial : Tutorials::All())
        for (std::int32_t scene = 0; Holds(fmt::format("tutorial/tutorial{}", tutorial->tutorialID),
                                           fmt::format("{}{}_{}{}", TutorialScene, tutorial->tutorialID, scene, SceneExtension));
             ++scene)
            all.emplace_back(tutorial->tutorialID, scene);
    return all;
}

std::string NameOf(const std::pair<std::int32_t, std::int32_t>& scene)
{
    return fmt::format("{}{}_{}", TutorialScene, scene.first, scene.second);
}

bool OpenTutorialScene(const std::string& name)
{
    const auto scenes = TutorialScenes();
    const auto found = std::ranges::find(scenes, name, [](const auto& scene) { return NameOf(scene); });
    if (found == scenes.end())
        return false;
    BMTutorial::playTutorialID() = found->first;
    // Without a selected hero the first of the list is selected. A player without heroes keeps an
    // empty selection.
    if (!BMUserInfo::GetSelectUnitInfo() && !BMUserInfo::GetUnitList().empty())
        BMUserInfo::State().SelectUnitUID = BMUserInfo::GetUnitList().front()->UID;
    BMScene::LoadTutorialScene(found->first, found->second);
    return true;
}

bool OpenScene(const std::string& name)
{
    if (OpenTutorialScene(name))
        return true;
    for (const SceneType type : EnumValues<SceneType>()) {
        for (const auto& example : Examples::Of(type)) {
            // A screen answers to two names, that of its SceneType and that of its scene, each
            // with the example's variant behind it.
            if (name != NameOf(EnumName(type), example.variant) && name != NameOf(BMScene::GetSceneName(type), example.variant))
                continue;
            if (type == SceneType::ECheat)
                Settings::Current().bromserverInfo.isReal = false;
            example.prepare();
            BMScene::SetCurrentArg(nullptr); // which a screen that is only loaded anew would keep
            constexpr BMScene::ChangeOptions Anew{.stack = false, .refresh = true};
            // An example with shown is loaded by what that returns, one without by its type alone.
            // If no change of scene is under way afterwards, the answer is false, and Open treats
            // the name as unknown.
            example.shown ? BMScene::LoadScene(example.shown(), Anew) : BMScene::LoadScene(type, Anew);
            return BMScene::isMoveScene();
        }
    }

    // Scenes that are no screen of this edition, such as the theme's gallery.
    if (!Holds(Pack::BuiltIn, name + std::string(SceneExtension)))
        return false;
    Scene::LoadScene(Pack::BuiltIn, name);
    return true;
}

} // namespace

std::vector<std::string> SceneNames()
{
    // The two words of OpenBattle, in their plain form without a dungeon or heroes.
    std::vector<std::string> names{"battle", "sandbox"};
    for (const SceneType type : EnumValues<SceneType>())
        if (HasScene(type))
            for (const auto& example : Examples::Of(type))
                names.push_back(NameOf(BMScene::GetSceneName(type), example.variant));
    for (const auto& scene : TutorialScenes())
        names.push_back(NameOf(scene));

    for (const std::string& entry : Pack::Find(Pack::BuiltIn)->Entries()) {
        if (!entry.ends_with(SceneExtension))
            continue;
        const std::string name = entry.substr(0, entry.size() - SceneExtension.size());
        // Entries are in lower case and the names so far may not be, so these are lowered for the
        // comparison: "gallery.scene" loses its last six letters, and "gallery" is left out if
        // "Gallery" is already listed.
        if (std::ranges::count(names, name, ToLower) == 0)
            names.push_back(BuiltInSceneName(name));
    }
    std::ranges::sort(names);
    return names;
}

std::vector<std::string> PopupNames()
{
    std::vector<std::string> names;
    for (const EPopupboxType type : EnumValues<EPopupboxType>())
        if (Holds("popupbox", EnumName(type) + ".prefab"))
            for (const auto& example : Examples::Of(type))
                names.push_back(NameOf(EnumName(type), example.variant));
    return names;
}

bool IsStartUp(std::string_view name)
{
    // The SceneType's name must match as a whole and in its case. The scene's name counts in any
    // case and with anything behind it, such as a variant.
    return name == EnumName(SceneType::EResourceUpdate) || ToLower(name).starts_with("resourceupdatescene");
}

void ChooseLanguage(Language language)
{
    // The global edition has but one language, and its players choose no nation.
    const bool isGlobal = language == Language::ChineseTraditional;
    if (isGlobal)
        Settings::Current().identifier = "com.bromworks.avglobal";
    BMAuth::Unsaved().selectNationID = isGlobal ? -1 : ToInt(language);
    BMAuth::Unsaved().selectLanguage = ToInt(language);
}

bool IsSignIn(std::string_view name)
{
    // The same two tests as in IsStartUp, so a variant of the scene counts as a sign-in too.
    return name == EnumName(SceneType::EAuth) || ToLower(name).starts_with("authscene");
}

bool IsTutorial(std::string_view name)
{
    // Case matters here, as it does when OpenTutorialScene looks for the name.
    return name.starts_with(TutorialScene);
}

void Open(const std::string& name)
{
    // A start-up scene must find none of this in place. For all others the popups are started at
    // each call, and the tutorial manager is made only while it has no canvas.
    if (!IsStartUp(name)) {
        BMPopupBox::StartGame();
        if (!BMTutorial::Canvas())
            PackAtHand("common")->Take<Template>("TutorialManager")->Instantiate(nullptr);
    }
    // They come back with the next scene of the game.
    FloatingObjects::SetVisible(false);
    if (!OpenTemplate(name) && !OpenPopup(name) && !OpenBattle(name) && !OpenScene(name))
        throw std::invalid_argument(fmt::format("there is no scene, popup or template \"{}\"", name));
}

} // namespace SampleScreens
