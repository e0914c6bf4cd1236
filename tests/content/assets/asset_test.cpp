/*
 * Checks how assets come out of packs: fetched, opened, cached and closed again. The tests on
 * AssetTest first set up content with ServePack, then patch, then load. A LEVEL0 pack can be read
 * straight after patching, while a DEFAULT one is fetched by the first load that needs it, so
 * those loads wait with PassUntil. The tests on SampleAsset use the sample world instead of packs
 * they serve themselves.
 */
#include "content/assets/asset.h"

#include "base/settings.h"
#include "content/patch/asset_path.h"
#include "content/patch/patcher.h"
#include "data/player/player_state.h"
#include "engine/core/files.h"
#include "engine/draw/sprite.h"
#include "engine/scene/scene.h"
#include "engine/ui/graphics/image.h"
#include "framework/scenes/bm_scene.h"
#include "support/patch_test.h"
#include "support/world_test.h"

namespace {

using Paths = std::vector<std::string>;

// Counts how often it is taken out of its pack.
struct Counted {
    // The number tells the reads apart: two loads with the same number shared one cached object,
    // and a higher one means the pack was read again.
    static Ref<Counted> Read(Pack&, std::string_view) { return Ref<Counted>::Of({++reads}); }

    static inline int reads = 0;
    int number;
};

} // namespace

template<> inline constexpr AssetKind KindOfAsset<Counted> = AssetKind::Text;

namespace {

class AssetTest : public PatchTest {
protected:
    // Clears the request log after patching, so that a later TakeRequests holds only what the
    // loads themselves asked for. A failed ASSERT here leaves only this helper, not the calling
    // test.
    void PatchAndForgetRequests()
    {
        ASSERT_EQ(Patch(), "complete");
        TakeRequests();
    }
};

TEST_F(AssetTest, RequestsForOneAssetShareOneDownloadOfItsPackAndOfWhatThatNeeds)
{
    ServePack("screens", "DEFAULT", {{"menu.prefab", R"({"name": "Menu", "template": "parts:Frame"})"}});
    ServePack("parts", "DEFAULT", {{"frame.prefab", R"({"+Close": {}})"}});
    ServePack("fonts", "LEVEL0");
    ServeManifest(R"({"packs": [{"name": "screens", "dependencies": ["fonts", "parts", "unlisted"]}]})");
    PatchAndForgetRequests();

    std::vector<Link<SceneObject>> made;
    Owner impatient;
    // Three requests overlap, and the middle one belongs to an owner that ends before the download
    // arrives. That must not cancel the download for the other two.
    for (Owner* owner : {&lifetime, &impatient, &lifetime})
        BMAsset::InstantiateAsObservable("screens", "Menu").Subscribe(owner, [&](Link<SceneObject> menu) {
            made.push_back(menu);
        });
    impatient.EndAll();
    ASSERT_TRUE(PassUntil([&] { return !made.empty(); }));

    // The two are screens and parts: fonts came with the patch, and the dependency that no list
    // names is passed over.
    EXPECT_EQ(TakeRequests().size(), 2u);
    // Equality also shows that no object was made for the owner that ended.
    EXPECT_EQ(Scene::Root().Children(), made);
    // Close comes from the template in parts, so that pack had to be open before the menu was
    // built.
    EXPECT_TRUE(made.at(1)->Find("Close"));
    // The entry is menu.prefab, so the case of the requested name does not matter. The pack is
    // open by now and the value is there without waiting.
    EXPECT_TRUE(BMAsset::LoadAsObservable("screens", "MENU").Value());

    EXPECT_FALSE(BMPatcher::HasPatchList()) << "nothing is left for the background";
    Relaunch();
    EXPECT_EQ(Patch(), "complete");
    EXPECT_TRUE(IsOnDevice("screens"));
}

TEST_F(AssetTest, WhatCannotBeHadArrivesAsNoneAndIsTriedAgainLater)
{
    ServePack("texts", "DEFAULT", {{"hello.json", "world"}, {"Upper.json", ""}});
    PatchAndForgetRequests();
    Paths announced;
    BMAsset::OnLoadTextAsset().Subscribe(&lifetime, [&](const std::string& name) { announced.push_back(name); });

    // All three are done at once although texts has not been downloaded yet, and the name is
    // announced even when nothing is found. Upper finds nothing because an entry with a capital in
    // its own name is not matched.
    for (const auto& [pack, asset] : {std::pair("nowhere", "hello"), {"texts", "absent"}, {"texts", "Upper"}}) {
        const auto load = BMAsset::LoadTextAsObservable(pack, asset);
        EXPECT_TRUE(load.IsDone() && !load.Value()) << asset;
    }
    EXPECT_EQ(announced, (Paths{"hello", "absent", "Upper"}));

    // The faults make the first load give up with no value. The second load must ask the server
    // again, so a failure may not be cached.
    server->Inject("/Android/texts", ContentServer::Fault::NotFound, 4);
    for (const std::optional<std::string>& expected : {std::optional<std::string>(), std::optional<std::string>("world")}) {
        const auto load = BMAsset::LoadTextAsObservable("texts", "hello");
        ASSERT_TRUE(PassUntil([&] { return load.IsDone(); }));
        EXPECT_EQ(load.Value(), expected);
    }
    TakeErrors();
}

TEST_F(AssetTest, ARecordedPackThatDoesNotOpenIsFetchedAnew)
{
    ServePack("texts", "LEVEL0", {{"hello.json", "world"}});
    PatchAndForgetRequests();
    // The record of downloads still lists the pack, but its file no longer opens. The load has to
    // notice this, report one error and download the pack again.
    Files::Write(BMAssetPath::downloadTargetAssetBundle() + "texts", "no pack");

    const auto load = BMAsset::LoadTextAsObservable("texts", "hello");
    ASSERT_TRUE(PassUntil([&] { return load.IsDone(); }));
    EXPECT_EQ(load.Value(), "world");
    EXPECT_EQ(TakeErrors().size(), 1u);
}

// All tests share the shipped folder, so this one takes the platform that no other has.
TEST_F(AssetTest, AShippedPackIsNotFetchedAndADownloadedOneGoesBeforeIt)
{
    Settings::Current().platform = "iOS";
    ServeManifest(R"({"packs": []})");
    const auto serve = [&](const char* text) { ServePack("texts", "LEVEL0", {{"hello.json", text}}); };
    const auto patchAndRead = [&] {
        // An open pack would go on answering with its old text, so it is closed before each patch.
        BMAssetBundle::Unload("texts");
        EXPECT_EQ(Patch(), "complete");
        return BMAsset::LoadTextAsObservable("texts", "hello").Value();
    };

    serve("shipped");
    patchAndRead();
    // Keeps the list entry that belongs to the first content. It serves as the record in the
    // shipped folder here and is published again below.
    const PatchInfo shipped{.patchlist = {packList.patchlist.back()}};
    Files::Write(BMAssetPath::BSABromworks() + "texts", *Files::Read(shipped.patchlist[0].LocalPath()));
    shipped.Write(BMAssetPath::BSABromworks() + BMAssetPath::downloadJson());

    serve("newer");
    EXPECT_EQ(patchAndRead(), "newer");

    // The list now asks for exactly what is shipped. Patching therefore requests nothing, and the
    // downloaded newer copy no longer stays on the device to take precedence.
    packList.patchlist.back() = shipped.patchlist[0];
    PublishLists();
    TakeRequests();
    EXPECT_EQ(patchAndRead(), "shipped");
    EXPECT_EQ(TakeRequests(), Paths{});
    EXPECT_FALSE(IsOnDevice("texts"));
    // The folder outlives the test, so a pack left in it would be found by later runs.
    Files::Delete(BMAssetPath::BSABromworks());
}

TEST_F(AssetTest, AnAssetStaysCachedForItsLifeCountOfSceneChanges)
{
    ServePack("a", "LEVEL0");
    // One pack name begins with the other, so that unloading "a" would show if it matched names by
    // prefix and dropped the assets of "ab" too.
    ServePack("ab", "LEVEL0");
    PatchAndForgetRequests();
    const auto take = [](const char* pack, int lifeCount) {
        return BMAsset::LoadAsObservable<Counted>(pack, "a", lifeCount).Value()->number;
    };

    const int first = take("a", 2);
    // Stands for a scene change. Taken with a life count of 2, the object is still the same after
    // two of these calls, and after the third it is read anew.
    BMAssetBundle::ReleaseReference();
    EXPECT_EQ(take("a", 2), first);
    BMAssetBundle::ReleaseReference();
    EXPECT_EQ(take("a", 0), first);
    BMAssetBundle::ReleaseReference();
    const int second = take("a", 7);
    EXPECT_NE(second, first);

    const int other = take("ab", 7);
    BMAssetBundle::Unload("a");
    EXPECT_NE(take("a", 7), second);
    EXPECT_EQ(take("ab", 7), other);
}

TEST_F(AssetTest, OnlyThe24LastUsedPacksOfScenarioCharactersStayOpen)
{
    for (int number = 0; number < 25; ++number)
        ServePack(fmt::format("character{}", number), "LEVEL0", {{"figure.prefab", "{}"}});
    PatchAndForgetRequests();
    Build(R"({"AssetAutoUnloader": {}})");

    // The 26 loads use packs 0 to 24 and then 0 again. With 25 packs open, one is too many, and
    // the repeat has made character1 the least recently used instead of character0.
    for (int number = 0; number <= 25; ++number)
        BMAsset::InstantiateScenarioCharacterAsObservable(fmt::format("character{}", number % 25), "Figure");
    Pass(1.1);
    EXPECT_TRUE(Pack::Find("character0") && Pack::Find("character2"));
    EXPECT_FALSE(Pack::Find("character1"));
}

using SampleAsset = WorldTest;

TEST_F(SampleAsset, AnImageKeepsItsPictureWhenThereIsNoSuchSprite)
{
    const auto image = Build(R"({"Image": {}})")->Get<Image>();
    // Only this call names a sprite that exists. The next two miss the sprite and then the atlas,
    // and neither may clear the picture.
    BMAsset::LoadSprite("spritepacker/common", "commonPacker", "icon_shop_1", image);
    BMAsset::LoadSprite("spritepacker/common", "commonPacker", "absent", image);
    BMAsset::LoadSprite("spritepacker/common", "absent", "icon_shop_2", image);
    EXPECT_EQ(image->GetSprite()->name, "icon_shop_1");
}

TEST_F(SampleAsset, ASceneIsPreloadedWithTheSharedSpritesAndItsOwnPacks)
{
    Paths opened;
    BMAsset::PreloadAssetAsObservable("InventoryPrefab").Subscribe(&lifetime, [&](const std::vector<Ref<Pack>>& packs) {
        for (const auto& pack : packs)
            opened.push_back(pack->Name());
    });
    // The order of the packs counts, and they must have arrived without any time passing.
    EXPECT_EQ(opened, (Paths{"spritepacker/multilanguege", "spritepacker/common", "spritepacker/resource"}));
}

TEST_F(SampleAsset, TheDungeonListIsPreloadedWithTheMapOfTheChosenDungeonOrElseOfTheNext)
{
    // With -1 no dungeon is chosen, and the map of the next one is expected instead.
    for (const auto& [dungeon, map] : {std::pair(5004, "maps/map2"), {-1, "maps/map1"}}) {
        Relaunch();
        BMUserInfo::State().SelectDungeon = dungeon;
        // Guards the later check: the map must not be open already, or finding it would prove
        // nothing about the preload.
        EXPECT_FALSE(Pack::Find(map));
        BMScene::LoadScene(SceneType::EDungeonList);
        Pass(1);
        EXPECT_TRUE(Pack::Find(map)) << dungeon;
        TakeErrors(); // the sample need not hold the scene itself
    }
}

} // namespace
