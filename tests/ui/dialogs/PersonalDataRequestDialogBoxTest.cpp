/*
 * Runs the email check over one list of addresses it must accept and one of texts it must refuse.
 */
#include "ui/dialogs/PersonalDataRequestDialogBox.h"

#include <gtest/gtest.h>

TEST(PersonalDataRequestDialogBoxTest, KnowsAnEmailAddress) {
    // A quoted name may hold a blank or an escaped quote.
    for (const char* address :
         {"ann@example.org", "ANN.B+c@mail.example.co.uk", "o'neil_1@ex-ample.org", "\"ann b\"@example.org",
          "a@b1.de", "\"a\\\"b\"@example.org", "a@under_score.example.org"})
        EXPECT_TRUE(PersonalDataRequestDialogBox::IsEmailAddress(address)) << address;
    // The part before the last dot needs two characters, so x fails where b1 passes above. The
    // ending needs at least two letters and no digit.
    for (const char* text : {"", "ann", "ann@", "@example.org", "ann@example", "ann@example.o",
                             "ann@example.org1", ".ann@example.org", "ann.@example.org", "a..b@example.org",
                             "ann b@example.org", "ann@-example.org", "ann@example.org ", "ann@@example.org",
                             "\"a\"b\"@example.org", "ann@x.org", "ann@example..", "анна@example.org"})
        EXPECT_FALSE(PersonalDataRequestDialogBox::IsEmailAddress(text)) << text;
}
