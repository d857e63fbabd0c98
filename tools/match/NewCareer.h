#pragma once

namespace NewCareer {

// What a user is told before he plays. In any other place it does nothing.
void AcceptNotice();
// A new career waits until its club is founded. This takes the club as it is; elsewhere it
// does nothing.
void SkipFounding();

}
