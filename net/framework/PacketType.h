#pragma once
// What kinds of packets there are, and how they travel.

#include "platform/base/Enum.h"

ENUM(PacketType, Game, Auth, Service, Session, Admin, Lobby, Split, SplitTransaction, Count)

ENUM(PacketEncryptionMode, None, AES, RSA)

constexpr PacketEncryptionMode GetPacketEncryptionMode(PacketType inType) {
    switch (inType) {
    case PacketType::Game:
    case PacketType::Session:
    case PacketType::SplitTransaction:
        return PacketEncryptionMode::AES;
    case PacketType::Auth:
    case PacketType::Admin:
        return PacketEncryptionMode::RSA;
    default:
        return PacketEncryptionMode::None;
    }
}

// Which end this is: a player's game, the game server, or one of several servers that talk to each other.
ENUM(PacketAPIMode, Client, Server, Network)

// What a packet has between its type and its body. It is never encrypted.
struct PacketFrame {
    bool hasSessionID;
    bool hasPacketNumber;

    static constexpr PacketFrame Get(PacketAPIMode inSender, PacketType inType) {
        // Sent before there is a session.
        if (inType == PacketType::Auth || inType == PacketType::Service || inType == PacketType::Admin)
            return {};
        return {inSender != PacketAPIMode::Server, inSender == PacketAPIMode::Client};
    }
};
