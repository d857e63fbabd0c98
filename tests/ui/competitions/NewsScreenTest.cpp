/*
 * Opens a news article that is far too long for the screen and checks that the centre of the
 * dialog's first close button is still on it.
 */
#include "ui/competitions/NewsScreen.h"

#include "competitions/NewsManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Rectangle.h"
#include "tests/app/AppFixture.h"
#include "ui/framework/Screens.h"

using NewsScreenTest = AppFixture;

TEST_F(NewsScreenTest, TheDialogCanBeClosedHoweverLongAnArticleIs) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    auto record = std::make_shared<NewsUserData>();
    record->news.emplace_back().newsID = "long";
    // Eleven characters 300 times make 3300, more than a screen of text.
    for (int i = 0; i < 300; i++)
        record->news[0].content += "And so on. ";
    Game::instance->newsManager->ParseResult(record);
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UINewsDialogBox>();
    dialog->ShowNews("long");
    Frame(60);
    const Rectangle& button = dialog->closeButtons.at(0)->GetRectangle();
    Area screen{{0, 0}, Canvas::ScreenSize()};
    // The button's centre is in its own coordinates and must be converted before it can be
    // compared with the screen.
    EXPECT_TRUE(screen.Holds(button.PointToWorld(button.Own().Centre())));
}
