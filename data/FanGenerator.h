#pragma once
// Makes up ordinary people whom posts and news can quote.

#include "club/Person.h"

#include <memory>

class Fan : public Person {
public:
    void Setup(std::string inFirstName, std::string inLastName, int32_t inAge,
               Nationality::Country inNationality);
    void SetGender(Gender inGender) { mGender = inGender; } // a beard wouldn't become every name
};

namespace FanGenerator {

// Someone else each time.
std::shared_ptr<Fan> GetFan();

}
