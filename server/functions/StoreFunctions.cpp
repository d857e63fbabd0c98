#include "server/functions/StoreFunctions.h"

#include "data/DesignData.h"

using namespace PlayFabInterfaces;

MoneyConversionResult CloudFunctions::RequestMoneyConversion(
    Career& ioCareer, const PlayFabInterfaces::RequestMoneyConversion& inRequest) {
    int64_t rate = ioCareer.rules.Get<DesignData>().superstarInfluenceToTokenConversion;
    int64_t missing = int64_t{inRequest.superstarTokenTarget} - ioCareer.wallet.Get(Currency::SuperstarToken);
    int64_t influence = (missing + rate - 1) / rate;
    if (missing <= 0) return {ioCareer.wallet.GetResult(true)}; // asked for again after a lost answer
    if (influence > ioCareer.wallet.Get(Currency::Influence)) return {ioCareer.wallet.GetResult(false)};
    ioCareer.wallet.Pay({{Currency::Influence, static_cast<int32_t>(influence)}});
    ioCareer.wallet.Earn(Currency::SuperstarToken, static_cast<int32_t>(influence * rate));
    return {ioCareer.wallet.GetResult(true)};
}
