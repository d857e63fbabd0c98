/*
 * Defines the record types of a post and of the saved list.
 */
#include "competitions/TweetsUserData.h"

RECORD_TYPE(ParsedTweetData)
RECORD_TYPE(TweetsUserData)
