#pragma once
// What can be sent: a record with an id. Its fields are sent as SerializerAPI writes them, unless the class
// writes its own bytes with these functions, and then it needs no RECORD:
//
//     Bytes Custom_Serialization() const;
//     void Custom_Deserialization(ByteView inMessageData);    // throws for invalid data

#include "net/framework/SerializerAPI.h"
#include "net/framework/VAVException.h"

#include <concepts>

template <class T>
concept HasCustomSerialization = requires(const T& message, T& outMessage, ByteView data) {
    { message.Custom_Serialization() } -> std::same_as<Bytes>;
    outMessage.Custom_Deserialization(data);
};

template <class T>
concept MessageBase = (IsRecord<T> || HasCustomSerialization<T>)&&requires {
    static_cast<int16_t>(T::messageId);
};

// For a message that remembers when it was sent. The time stays on this end: it isn't sent.
class MessageTimestampedBase {
public:
    static constexpr int64_t invalidTimeStamp = -1;

    void Setup(int64_t inTimeUTCMS) { mTimeStampUTCMS = inTimeUTCMS; }
    int64_t GetTimeStampUTCMS() const { return mTimeStampUTCMS; }

private:
    int64_t mTimeStampUTCMS = invalidTimeStamp;
};

template <class T> void WriteMessage(const T& inMessage, Bytes& outData) {
    if constexpr (HasCustomSerialization<T>) {
        Bytes data = inMessage.Custom_Serialization();
        if (data.empty()) throw VAVException("Custom Serialization data underflow - 0");
        outData.insert(outData.end(), data.begin(), data.end());
    } else {
        SerializerAPI::Serialize(inMessage, outData);
    }
}
template <class T> void ReadMessage(T& outMessage, ByteView inData) {
    if (inData.empty()) throw VAVException("Message Data Underflow");
    if constexpr (HasCustomSerialization<T>)
        outMessage.Custom_Deserialization(inData);
    else
        SerializerAPI::Deserialize(outMessage, inData);
}

// Any message, with its id.
struct MessageView {
    template <MessageBase T>
    MessageView(const T& inMessage)
        : id(static_cast<int16_t>(T::messageId)), message(&inMessage),
          write([](const void* which, Bytes& outData) {
              WriteMessage(*static_cast<const T*>(which), outData);
          }) {}

    int16_t id;
    const void* message;
    void (*write)(const void* message, Bytes& outData); // appends
};
