// Drives the pages of the template gallery:WidgetGallery, where the widgets that have no screen of their own can be seen and
// pressed. What a template can wire by itself stands there.
#include "content/assets/asset.h"
#include "content/rows/content_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/server_time.h"
#include "engine/ui/controls/button.h"
#include "framework/lists/addressable_base_scroll_view.h"
#include "framework/lists/base_scroll_view.h"
#include "framework/lists/empty_scroll_view_ui.h"
#include "framework/motion/tween_groups.h"
#include "framework/pagers/tiny_navigation_ui.h"
#include "framework/popups/message_popups.h"
#include "widgets/small/button_long_press_progress.h"
#include "widgets/small/grade_border_image.h"
#include "widgets/small/grade_text.h"
#include "widgets/small/group_backgound.h"
#include "widgets/small/localinformation_chapter.h"
#include "widgets/small/localinformation_story.h"
#include "widgets/small/radial_progress_bar.h"
#include "widgets/timers/reset_timer_ui.h"
#include "widgets/timers/timer_button.h"
#include "widgets/timers/timer_ui.h"

#include <numeric>

namespace {

// The id is built by the _text literal, so it is ready as a constant and is only looked up when
// the countdown's toast is shown.
constexpr std::int32_t TimeIsUpText = "gallery.timeIsUp"_text;
constexpr std::int32_t GradeCount = 7;
constexpr std::int32_t GroupCount = 5;
constexpr std::int32_t RechargeSeconds = 10;
constexpr float PercentForEachHold = 20;

// Counts from 1, so 3 gives {1, 2, 3}. 0 gives an empty vector, which is how the Empty button
// clears the lists. A negative number must not come in, as it would turn into a huge size.
std::vector<std::int32_t> NumbersUpTo(std::int32_t last)
{
    std::vector<std::int32_t> numbers(last);
    std::iota(numbers.begin(), numbers.end(), 1);
    return numbers;
}

} // namespace

// The same object, linked in the template as origin, serves as the asset for every number, so rows
// differ only in the text that InitItem writes.
class NumberScrollView : public BaseScrollView<Pair2TextUI, std::int32_t> {
    Link<SceneObject> origin;
    FIELDS_OF(BaseScrollView, origin)

    const SceneObject& CreateItemAsset(const std::int32_t&) override { return *origin; }

    void InitFirstItem(Link<SceneObject> obj) override
    {
        const auto view = obj->Get<Pair2TextUI>();
        // The press publishes the view and not a number. The listener reads the text at the time
        // of the press, so it stays right even if the row has been given another number since.
        obj->Get<Button>()->OnPress().Subscribe(obj.Get(), [this, view] { itemClickSubject.Publish(view); });
    }

    void InitItem(Link<Pair2TextUI> view, const std::int32_t& number, std::int32_t) override
    {
        view->text1->SetText(std::to_string(number));
    }
};
COMPONENT(NumberScrollView)

class LoadedNumberScrollView : public AddressableBaseScrollView<Pair2TextUI, std::int32_t> {
    FIELDS_OF(AddressableBaseScrollView)

    Stream<Link<SceneObject>> NewObservableAsyncAsset(std::int32_t, const std::int32_t&) override
    {
        // Unlike NumberScrollView, the row is not at hand: it is instantiated from the gallery
        // bundle and arrives through a stream. The number has no part in choosing the asset.
        return BMAsset::InstantiateAsObservable("gallery", "NumberRow");
    }

    void InitItem(Link<Pair2TextUI> view, const std::int32_t& number, std::int32_t) override
    {
        view->text1->SetText(std::to_string(number));
    }
};
COMPONENT(LoadedNumberScrollView)

// A page finds its exhibits by their names.
class GalleryPage : public Component {
public:
    FIELDS_OF(Component)

protected:
    // Searches anew on each call and keeps nothing. Callers use the result without a check, so the
    // template must hold an object of that name, and it must carry a T.
    template<class T> Link<T> Exhibit(std::string_view name) const { return Object()->FindBelow(name)->Get<T>(); }

    // The page is the owner of the subscription, which matters because the actions passed here
    // mostly capture the page itself.
    void OnPress(std::string_view button, std::function<void()> action)
    {
        Exhibit<Button>(button)->OnPress().Subscribe(this, std::move(action));
    }
};

class GalleryLists : public GalleryPage {
    FIELDS_OF(GalleryPage)

    void Start() override
    {
        const auto list = Exhibit<NumberScrollView>("AtOnce");
        // Both subscriptions come before the first Fill at the end of Start, so that the very
        // first list is reported to them as well.
        list->OnItemSelect().Subscribe(this, [](Link<Pair2TextUI> view) { BMPopupBox::ShowToast(view->text1->Text()); });
        // Runs at each replacement of the list, in both directions: a count of 200 hides the
        // placeholder, a count of 0 shows it and then plays its effect.
        list->OnItemListReplace().Subscribe(this, [placeholder = Exhibit<EmptyScrollViewUI>("Nothing")](std::int32_t count) {
            placeholder->Object()->Show(count == 0);
            if (count == 0)
                placeholder->PlayEffect();
        });
        OnPress("Fill", [this] { Fill(200, 20); });
        OnPress("Empty", [this] { Fill(0, 0); });
        Fill(200, 20);
    }

    // The first number is for the list AtOnce alone, the second for both others. Fill(200, 20)
    // thus puts 1 to 200 in the first and 1 to 20 in each of the other two.
    void Fill(std::int32_t cells, std::int32_t rows)
    {
        Exhibit<NumberScrollView>("AtOnce")->SetItemList(NumbersUpTo(cells));
        Exhibit<NumberScrollView>("Paced")->SetItemList(NumbersUpTo(rows));
        Exhibit<LoadedNumberScrollView>("Loaded")->SetItemList(NumbersUpTo(rows));
    }
};
COMPONENT(GalleryLists)

class GalleryControls : public GalleryPage {
    FIELDS_OF(GalleryPage)

    void Start() override
    {
        StartTimers();
        StartCountdown();
        Exhibit<ButtonLongPressProgress>("Hold")->OnLongPress().Subscribe(this, [ring = Exhibit<RadialProgressBar>("Ring")] {
            // Each long press adds 20 to what the ring holds at that moment: 80 becomes 100, and
            // from 100 on the next press starts again at 0.
            ring->SetAmount(ring->currentAmount < 100 ? ring->currentAmount + PercentForEachHold : 0);
        });
        // The page keeps no grade of its own but reads it back from the widget. The remainder
        // closes the circle: after 6 comes (6 + 1) % 7 = 0.
        OnPress("NextGrade", [this] { ShowGrade((ToInt(Exhibit<GradeText>("Grade")->grade) + 1) % GradeCount); });
        ShowGrade(ToInt(EGrade::Grade_4));
        StartLocations();
    }

    void StartTimers()
    {
        // The end is counted from the server's time, and 26 hours leave more than a day to show
        // for the first two hours.
        Exhibit<TimerUI>("Running")->SetTime(BMUserInfo::GetTime().AddHours(26));
        Exhibit<TimerUI>("Stopped")->SetTimerText(1, 30, 0);
        Exhibit<TimerUI>("Stopped")->Stop();
        Exhibit<TimerUI>("Days")->SetTime(BMUserInfo::GetTime().AddDays(3.5));
        // Reads the server's time inside the lambda, so every press begins a new span of ten
        // seconds. The button gets a copy, and the local one is called once to start the first
        // span.
        const auto recharge = [timer = Exhibit<ResetTimerUI>("Recharge")] {
            timer->SetResetTime(RechargeSeconds, BMUserInfo::GetTime(), false);
        };
        OnPress("RestartRecharge", recharge);
        recharge();
    }

    void StartCountdown()
    {
        const auto button = Exhibit<TimerButton>("Countdown");
        // Confirming starts the countdown again, while running out only shows a toast. Init comes
        // last, when both listeners are in place.
        button->OnConfirm().Subscribe(this, [button] { button->Init(); });
        button->OnTimeOut().Subscribe(this, [] { BMPopupBox::ShowToast(BMString::GetString(TimeIsUpText)); });
        button->Init();
    }

    // The number is cast to EGrade unchecked, so callers must keep it from 0 to GradeCount - 1.
    void ShowGrade(std::int32_t grade)
    {
        const auto text = Exhibit<GradeText>("Grade");
        const auto border = Exhibit<GradeBorderImage>("Border");
        text->grade = border->grade = EGrade(grade);
        // Gives the grades 0 to 6 the level counts 0, 1, 2, 0, 1, 2, 0. The fields are plain data,
        // so UpdateUI has to follow once all are written.
        text->levelCount = grade % 3;
        text->UpdateUI();
        border->UpdateUI();
    }

    void StartLocations()
    {
        const auto chapters = Object()->GetAllBelow<LocalinformationChapter>();
        // Holds its own copy of the links, because the press handlers keep using it after this
        // method has returned. Every chapter is told the choice, so the one chosen before can let
        // go of it.
        const auto choose = [chapters](std::int32_t chosen) {
            for (const auto& chapter : chapters)
                chapter->SelectChapter(chosen);
        };
        // Numbers the chapters 1, 2, 3 in the order they are found. Each one's object name also
        // serves to find its button, so the names must differ from one another.
        for (std::int32_t number = 1; const auto& chapter : chapters) {
            chapter->SetChapter(0, number++);
            OnPress(chapter->Object()->name, [choose, chapter] { choose(chapter->chapterID); });
        }
        // Only after the loop, when every chapter has its number to compare with.
        choose(1);
        Exhibit<LocalinformationStory>("Story")->SetStoryName({.storyOpenType = 1, .storyOpenValue = 2});
    }
};
COMPONENT(GalleryControls)

class GalleryMotion : public GalleryPage {
    FIELDS_OF(GalleryPage)

    void Start() override
    {
        // Two different components sit on the same object, and each button drives both of them
        // together.
        const auto linker = Exhibit<TweenAnimationExtensionsLinker>("Groups");
        const auto objects = Exhibit<TweenAnimationExtensions2>("Groups");
        OnPress("Play", [linker, objects] {
            linker->AllPlay();
            objects->AllPlay();
        });
        OnPress("Rewind", [linker, objects] {
            linker->AllRewind();
            objects->AllRewind();
        });
        // The dots must know their count before ShowGroup marks one of them.
        Exhibit<TinyNavigationUI>("GroupDots")->Init(GroupCount);
        OnPress("NextGroup", [this] { ShowGroup((group + 1) % GroupCount); });
        ShowGroup(0);
    }

    // Expects 0 to GroupCount - 1; NextGroup wraps from 4 back to 0. The field is the one source
    // for both the backdrop and the dots, which keeps them in step.
    void ShowGroup(std::int32_t next)
    {
        group = next;
        Exhibit<GroupBackgound>("Backdrop")->SetBackground(group);
        Exhibit<TinyNavigationUI>("GroupDots")->UpdateUI(group);
    }

    std::int32_t group = 0;
};
COMPONENT(GalleryMotion)
