/*
 * Drives the dialog boxes through their own calls and looks at what is then visible. The tests
 * take each box from the dialog manager, so several uses of the same object follow one another and
 * leftovers of an earlier use would show. Time passes in frames that the tests step themselves.
 * The last test fills nine dialogs with texts in 13 languages and measures their layout on two
 * screen sizes.
 */
#include "backend/PlayfabFunctionUtilities.h"
#include "club/TeamLooksDatabases.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/SceneTexts.h"
#include "tests/ui/ScreenFixture.h"
#include "ui/dialogs/UIBlockDialogBox.h"
#include "ui/dialogs/UINetworkErrorDialogBox.h"
#include "ui/dialogs/UIPlayfabErrorDialogBox.h"
#include "ui/dialogs/UIUnhandledExceptionWarning.h"
#include "ui/dialogs/UIUpdateGameDialogBox.h"
#include "ui/framework/UIConfirmDialogBox.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UISmallInfoDialogBox.h"

namespace {

class DialogsTest : public ScreenFixture {
protected:
    using Icon = UIConfirmDialogBox::Icon;

    template <class T> T& Get() { return *manager->dialogBoxManager->GetDialog<T>(); }
    // An object can be active itself and still be hidden by a parent, so the parents count too.
    static bool IsSeen(const Ref<Object>& inObject) { return inObject->IsActiveWithParents(); }
};

}

TEST_F(DialogsTest, LoadingEndsWithTheLastThatWaits) {
    auto& loading = Get<UILoadingDialogBox>();
    UILoadingDialogBox::ShowDialog();
    // Shows are counted: two need two hides, and after the first hide the box still shows the
    // advert that was asked for last.
    UILoadingDialogBox::ShowDialog(true);
    UILoadingDialogBox::HideDialog();
    EXPECT_TRUE(IsSeen(loading.advertLoadingContainer) && !IsSeen(loading.wifiContainer));
    UILoadingDialogBox::HideDialog();
    EXPECT_FALSE(loading.IsShown());

    for (int i = 0; i < 3; i++)
        UILoadingDialogBox::ShowDialog();
    UILoadingDialogBox::ResetAndHide();
    EXPECT_FALSE(loading.IsShown());
    // The reset has already dropped all three shows, so these hides must not take the count below
    // zero, or the next show would not open the box.
    for (int i = 0; i < 3; i++)
        UILoadingDialogBox::HideDialog(); // the late answers still come
    UILoadingDialogBox::ShowDialog();
    EXPECT_TRUE(IsSeen(loading.wifiContainer) && !IsSeen(loading.advertLoadingContainer));
    // The flag is static and the open box follows it from frame to frame. It is set back so that
    // later tests start with a connection.
    PlayfabFunctionUtilities::noConnection = true;
    Frame();
    EXPECT_TRUE(IsSeen(loading.noInternetContainer));
    PlayfabFunctionUtilities::noConnection = false;
    Frame();
    EXPECT_FALSE(IsSeen(loading.noInternetContainer));
    UILoadingDialogBox::HideDialog();
    EXPECT_FALSE(loading.IsShown());
}

TEST_F(DialogsTest, AQuestionShowsWhatItWasGiven) {
    auto& question = Get<UIConfirmDialogBox>();
    const struct {
        Icon icon;
        const char* title;
        const char* content;
        bool hasActions, hasHelp, hasCancel;
    } cases[] = {
        {Icon::None, "", "Sold", false, false, true},
        {Icon::SkipMatch, "Skip it?", "", true, false, false},
        {Icon::DeleteAccount, "Delete?", "All is lost", true, true, true},
    };
    for (auto& each : cases) {
        question.Setup(each.icon, each.title, each.content, nullptr, nullptr, each.hasActions, each.hasHelp,
                       each.hasCancel);
        question.Show();
        EXPECT_EQ(IsSeen(question.titleTextContainer), *each.title != 0);
        EXPECT_EQ(IsSeen(question.contentTextContainer), *each.content != 0);
        EXPECT_EQ(IsSeen(question.problemsPanelContainer), each.hasHelp);
        EXPECT_EQ(question.confirmButton->GetObject().IsActiveWithParents(), each.hasActions);
        EXPECT_EQ(question.CanBeClosed(), each.hasCancel);
        EXPECT_EQ(IsSeen(question.iconParentContainer), each.icon != Icon::None);
        // For an icon other than None, the container at index Number(icon) is seen and no other,
        // so the order of iconContainer has to follow those numbers.
        for (size_t i = 0; i < question.iconContainer.size(); i++)
            EXPECT_EQ(IsSeen(question.iconContainer[i]), static_cast<int>(i) == Number(each.icon)) << i;
    }
    EXPECT_EQ(question.iconContainer.size(), 12u);

    TeamKitDatabaseEntry kit;
    kit.singleImageSpriteName = "icons/squad";
    question.Setup(Icon::KitPurchase, "Buy?", "", nullptr, &kit, nullptr);
    EXPECT_EQ(question.kitImages.at(0)->GetPicture().Name(), "icons/squad");
    EXPECT_TRUE(question.kitImages.at(0)->GetObject().IsActiveWithParents());
}

TEST_F(DialogsTest, AnAnswerMayAskAgain) {
    auto& question = Get<UIConfirmDialogBox>();
    std::string answers;
    // The first answer sets up and shows the same box again while its own action is still running.
    // The click must therefore neither close the box afterwards nor lose the new actions.
    question.Setup(
        Icon::None, "First", "",
        [&] {
            answers += "yes ";
            question.Setup(Icon::None, "Second", "", nullptr, [&] { answers += "no "; });
            question.Show();
        },
        nullptr);
    question.Show();
    question.confirmButton->Click();
    EXPECT_TRUE(question.IsShown());
    EXPECT_EQ(question.titleText->Text(), "Second");
    question.closeButtons.at(0)->Click();
    EXPECT_FALSE(question.IsShown());
    // The third question has no actions, so closing it adds nothing. Had the second's been kept,
    // the string would end in a further "no".
    question.Setup(Icon::None, "Third", "", nullptr, nullptr);
    question.Show();
    question.closeButtons.at(0)->Click();
    EXPECT_EQ(answers, "yes no ") << "each question has answers of its own";
}

TEST_F(DialogsTest, TheSecondOfTwoQuickTapsAnswersNothing) {
    auto& question = Get<UIConfirmDialogBox>();
    question.Setup(Icon::None, "Sell him?", "", nullptr, nullptr);
    question.Show();
    // Steps one frame, then asks which element lies on top at the confirm button's position. The
    // hit may be a part of the button, so the search goes up to the button that holds it.
    auto takesTouches = [&] {
        Frame();
        const Object* touched = ui->ElementAt(question.confirmButton->GetRectangle().Position());
        return touched && touched->FindAbove<Button>() == question.confirmButton;
    };
    // One frame after Show the button does not get the touch yet; the next call looks at the
    // twelfth frame.
    EXPECT_FALSE(takesTouches());
    Frame(10);
    EXPECT_TRUE(takesTouches());
}

TEST_F(DialogsTest, AShortMessageGoesByItselfAndANewOneTakesItsPlace) {
    auto& info = Get<UISmallInfoDialogBox>();
    UISmallInfoDialogBox::Show("First");
    // First and Second share one stretch of time, which is running out at frame 50. Third starts
    // it over and calls off the close: the box is open 40 frames later and gone after 60.
    Frame(40);
    UISmallInfoDialogBox::Show("Second"); // still early: only its words change
    EXPECT_EQ(info.label->Text(), "Second");
    Frame(10);
    EXPECT_TRUE(info.IsShown());
    UISmallInfoDialogBox::Show("Third"); // already closing: it stays for its full time again
    Frame(40);
    EXPECT_TRUE(info.IsShown());
    Frame(20);
    EXPECT_FALSE(info.IsShown());
}

// In all languages, on small and tall phones, with more text than anybody should write.
TEST_F(DialogsTest, TextsFitAndNothingLeavesTheScreen) {
    ContentFile::SetFolder("content"); // for the texts
    std::string sentence, text;
    // Each entry fills one dialog and returns it. They hold sentence and text by reference, so
    // they use what the loops below have put there at the time of the call.
    const std::function<UIDialogBox&()> dialogs[] = {
        [&]() -> UIDialogBox& {
            auto& question = Get<UIConfirmDialogBox>();
            question.Setup(Icon::SquadWarning, sentence, text, nullptr, nullptr, true, true);
            return question;
        },
        [&]() -> UIDialogBox& {
            Get<UIBlockDialogBox>().Setup(sentence, text);
            return Get<UIBlockDialogBox>();
        },
        [&]() -> UIDialogBox& {
            Get<UIPlayfabErrorDialogBox>().errorHeaderText->SetText(sentence);
            Get<UIPlayfabErrorDialogBox>().errorText->SetText(text);
            return Get<UIPlayfabErrorDialogBox>();
        },
        [&]() -> UIDialogBox& {
            Get<UINetworkErrorDialogBox>().SetErrorText(text, nullptr);
            return Get<UINetworkErrorDialogBox>();
        },
        [&]() -> UIDialogBox& { return Get<UIUpdateGameDialogBox>(); },
        [&]() -> UIDialogBox& {
            Get<UISoftUpdateGameDialogBox>().Show(nullptr);
            return Get<UISoftUpdateGameDialogBox>();
        },
        [&]() -> UIDialogBox& {
            Get<UIUnhandledExceptionWarning>().descriptionLabel->SetText(text);
            return Get<UIUnhandledExceptionWarning>();
        },
        [&]() -> UIDialogBox& {
            Get<UISmallInfoDialogBox>().label->SetText(sentence + sentence);
            return Get<UISmallInfoDialogBox>();
        },
        [&]() -> UIDialogBox& {
            auto& loading = Get<UILoadingDialogBox>();
            GameUtility::SetActive(loading.advertLoadingContainer, true);
            GameUtility::SetActive(loading.noInternetContainer, true);
            return loading;
        },
    };
    // Switches the dialog on directly, without Show, and lays everything out at once, as the sizes
    // read below come from that layout. It is switched off again so that the next dialog is
    // measured without it.
    auto check = [](UIDialogBox& dialog, const std::string& where) {
        dialog.GetObject().SetActive(true);
        Rectangle::LayOutAll();
        const Rectangle& screen = Rectangle::Of(dialog.GetObject());
        for (auto& label : dialog.GetObject().FindAllBelow<Label>())
            EXPECT_FALSE(label->Layout().IsCut()) << where << ": no room for " << label->Text();
        for (auto& control : dialog.GetObject().FindAllBelow<Control>())
            for (glm::vec2 corner : control->GetRectangle().Corners())
                EXPECT_TRUE(screen.Holds(corner)) << where << ": " << control->GetObject().Name();
        dialog.GetObject().SetActive(false);
    };
    for (const char* language : {"English", "French", "Italian", "German", "Spanish", "Brasilian", "Polish",
                                 "Turkish", "Russian", "Japanese", "Korean", "Arabic", "Chinese"}) {
        // The source has to be in place before the labels look up their texts again. The sample
        // sentence comes from the same table, so it is in the language under test.
        SceneTexts::Source texts = SceneTexts::ReadTable(language);
        SceneTexts::SetSource(texts);
        Label::FindTextsAnew();
        sentence = texts("10001852").value();
        // Forty sentences in a row. With 13 languages, 2 sizes, 9 dialogs and 2 texts there are
        // 468 checks.
        std::string novel;
        for (int i = 0; i < 40; i++)
            novel += sentence + " ";
        for (glm::vec2 size : {glm::vec2(720, 1280), glm::vec2(1080, 2400)}) {
            Canvas::SetScreen(size);
            for (auto& fill : dialogs)
                for (const std::string& each : {sentence, novel}) {
                    // The text must be set before fill reads it; sentence stays the same in both
                    // rounds.
                    text = each;
                    UIDialogBox& dialog = fill();
                    check(dialog, std::string(dialog.DynamicType().name) + " in " + language);
                }
        }
    }
    // Screen size and text source are shared by all tests in the program, so they are put back for
    // those that follow.
    Canvas::SetScreen({1080, 1920});
    SceneTexts::SetSource(nullptr);
}
