/*
 * Supplies the record definitions for the commentary database and its entries.
 */
#include "match/session/MatchCommentaryDatabase.h"

RECORD_TYPE(MatchCommentaryDatabase)
RECORD_TYPE(MatchCommentaryDatabase::CommentaryData)
