#pragma once
// Makes up ordinary people whom posts and news can quote.

#include "club/Person.h"

#include <memory>

class Fan : public Person {
public:
    void Setup(std::string inFirstName, std::string inLastName, int32_t inAge,
               Nationality::Country inNationality);
    void SetGender(Gender inGender) { mGender = inGender; } // the portrait has to fit the first name
};

namespace FanGenerator {

// A different person on each call.
std::shared_ptr<Fan> GetFan();

}
