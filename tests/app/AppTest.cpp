#include "tests/app/AppFixture.h"

using testing::IsEmpty;

class AppTest : public AppFixture {};

TEST_F(AppTest, AFreshStartEndsOnTheHomeScreenOfANewCareer) {
    Start();
    EXPECT_TRUE(RunTo(UIManager::Screen::HomeScreen)) << Current();
    EXPECT_THAT(Errors(), IsEmpty());
}
