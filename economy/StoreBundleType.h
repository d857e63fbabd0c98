/*
 * Lists the kinds of store bundles as one enum, against which code can compare a product.
 */
#pragma once
// The kinds of store bundles. The display name of a catalogue item names one.

#include "platform/base/Enum.h"

// The spelling of a value matters, since catalogue items refer to it by name. Count stays last, as
// it is the number of kinds and not a kind.
ENUM(StoreBundleType, Starter, Trailblazer, Legendary, Promotion, BounceBack, CurrencyDeal, CurrencyBoost,
     CurrencySpecial, CurrencyChampion, HattrickHeroes, HattrickChampions, DreamTeamDeal, SuperClubDeal,
     SquadBuilder, TicketDeal, TicketSpecial, TicketChampion, DailyBundleGeneric, ConversionStarterKitBadge,
     ConversionKickOff, ConversionPremiumPack, ConversionChampionPack, ConversionDoublePack,
     ConversionTripleChampion, MinnowPack, MinnowPremiumPack, MinnowChampionPack, MinnowTrioPack, DolphinBoss,
     DolphinLeader, WhaleSpecialOne, DolphinLegendaryTrio, DolphinMegaTrioPack, WhaleUltimateTrioPack,
     WhaleMegaFortune, WhaleUltimateFortune, WhalePlatinum, WhaleMegaPlatinum, WhaleUltimatePack, Count)
