/*
 * Logs messages of several kinds and checks which of them open the error dialog, what it says and
 * what goes to analytics. The dialog follows while frames run, so the test logs first, lets some
 * frames pass and then reads the dialog.
 */
#include "data/DebugUtility.h"
#include "platform/ui/Label.h"
#include "tests/app/AppFixture.h"
#include "ui/dialogs/UIPlayfabErrorDialogBox.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIServices.h"

#include <thread>

class ConsoleCommandsTest : public AppFixture {
protected:
    using Screen = UIManager::Screen;

    // Joins header and text with "|", or gives an empty string while the dialog is hidden. The
    // dialog manager must exist already, which is why the first wait asks for it before calling
    // this.
    std::string Shown() {
        auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIPlayfabErrorDialogBox>();
        return dialog->IsShown() ? dialog->errorHeaderText->Text() + "|" + dialog->errorText->Text() : "";
    }
};

TEST_F(ConsoleCommandsTest, ErrorsOpenADialogThatBeginsAnew) {
    Start();
    Log::Error("Too early");
    ASSERT_TRUE(RunUntil([&] { return UIManager::instance->dialogBoxManager && !Shown().empty(); }));
    EXPECT_EQ(Shown(), "Error: Too early|");
    ASSERT_TRUE(RunTo(Screen::HomeScreen));
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIPlayfabErrorDialogBox>();
    // Hide() just closes the dialog. Its close button would reload the app, as the end of the test
    // shows.
    dialog->Hide();

    Log::Warning("Careful");
    Log::Info("So it is");
    DebugUtility::LogExceptionSilent("Dealt with");
    Log::Write(Log::Kind::Exception, "Dealt with", "[handled] before");
    Frame(5);
    EXPECT_EQ(Shown(), "");
    std::vector<UIServices::Data> reports;
    uiServices.sendAnalyticsEvent = [&](std::string_view event, const UIServices::Data& data) {
        EXPECT_EQ(event, "ClientError");
        reports.push_back(data);
    };
    // join() makes sure the other thread has written before the frames run. The dialog then holds
    // nothing of "Too early", because it was hidden in between.
    std::thread([] { Log::Write(Log::Kind::Assertion, "First", "here"); }).join();
    Frame(5);
    EXPECT_EQ(Shown(), "Error: First|here");
    // While the dialog is open, a further error replaces the header and adds its text on a new
    // line. It isn't reported: reports holds "First" alone.
    Log::Write(Log::Kind::Exception, "Second", "there");
    Frame(5);
    EXPECT_EQ(Shown(), "Error: Second|here\nthere");
    EXPECT_EQ(reports, (std::vector<UIServices::Data>{{{"Log", "First"},
                                                       {"AppState", "AppReadyState"},
                                                       {"GameState", "FrontendState"},
                                                       {"UISCreen", "HomeScreen"}}}));

    dialog->OnCloseButton();
    EXPECT_TRUE(app->IsReloading());
    EXPECT_TRUE(RunTo(Screen::HomeScreen));
}
