/*
 * Makes random session keys, encrypts and decrypts data with them, and tells new packet numbers
 * and message bodies from those that came before. The checks for repeats work in pairs of calls:
 * IsNew and Has only look, and nothing is remembered until the caller calls Add. SecurityAES works
 * in the caller's memory and returns a view of the part that it filled.
 */
#include "net/framework/Session.h"

#include "net/framework/VAVException.h"

#include <algorithm>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <string_view>

AuthCode GenerateAuthCode() {
    AuthCode code;
    // RAND_bytes reports failure with 0 or a negative number, so only 1 counts as success.
    if (RAND_bytes(code.data(), static_cast<int>(code.size())) != 1)
        throw VAVException("There is no secure random source");
    return code;
}

void SecurityAES::Free::operator()(EVP_CIPHER_CTX* inContext) const { EVP_CIPHER_CTX_free(inContext); }

SecurityAES::SecurityAES(const AuthCode& inKey)
    : mEncrypt(EVP_CIPHER_CTX_new()), mDecrypt(EVP_CIPHER_CTX_new()) {
    if (!EVP_EncryptInit_ex(mEncrypt.get(), EVP_aes_128_ecb(), nullptr, inKey.data(), nullptr) ||
        !EVP_DecryptInit_ex(mDecrypt.get(), EVP_aes_128_ecb(), nullptr, inKey.data(), nullptr))
        throw VAVException("There is no AES");
}

ByteView SecurityAES::Encrypt(ByteView inData, std::span<uint8_t> outRoom) {
    if (outRoom.size() < EncryptedSize(inData.size())) throw VAVException("Too little room");
    int size = 0, last = 0;
    // Without a key, OpenSSL starts again with the one that it has.
    if (!EVP_EncryptInit_ex(mEncrypt.get(), nullptr, nullptr, nullptr, nullptr) ||
        !EVP_EncryptUpdate(mEncrypt.get(), outRoom.data(), &size, inData.data(),
                           static_cast<int>(inData.size())) ||
        !EVP_EncryptFinal_ex(mEncrypt.get(), outRoom.data() + size, &last))
        throw VAVException("Not encrypted");
    // Update writes whole blocks and Final adds the padded one: 20 bytes give 16 and then 16 more,
    // and 16 bytes give 32 in all as well.
    return outRoom.first(static_cast<size_t>(size + last));
}

ByteView SecurityAES::Decrypt(ByteView inData, std::span<uint8_t> outRoom) {
    if (inData.empty() || inData.size() % 16 || outRoom.size() < inData.size())
        throw VAVException("Not encrypted data");
    int size = 0, last = 0;
    if (!EVP_DecryptInit_ex(mDecrypt.get(), nullptr, nullptr, nullptr, nullptr) ||
        !EVP_DecryptUpdate(mDecrypt.get(), outRoom.data(), &size, inData.data(),
                           static_cast<int>(inData.size())) ||
        !EVP_DecryptFinal_ex(mDecrypt.get(), outRoom.data() + size, &last))
        throw VAVException("Encrypted with another key");
    // Update holds back the last block until Final has checked its padding, so the length is known
    // only now.
    return outRoom.first(static_cast<size_t>(size + last));
}

bool ReceivedNumbers::IsNew(int16_t inNumber) const {
    if (inNumber < 0) return false;
    int ahead = Ahead(inNumber);
    // With 32766 as the latest, number 1 is (1 - 32766) & 32767 = 3 ahead and so new, whatever its
    // mark, which may be left from the round before. An older number is new only without a mark.
    return mLatest < 0 || (ahead > 0 && ahead < count / 2) || !mReceived[static_cast<size_t>(inNumber)];
}

void ReceivedNumbers::Add(int16_t inNumber) {
    if (mLatest < 0) mLatest = inNumber;
    if (int ahead = Ahead(inNumber); ahead < count / 2) {
        // The numbers in between were last used one round ago.
        for (int i = 1; i <= ahead; i++)
            mReceived.reset(static_cast<size_t>((mLatest + i) & INT16_MAX));
        mLatest = inNumber;
    }
    mReceived.set(static_cast<size_t>(inNumber));
}

std::array<size_t, 4> SaidBefore::Places(ByteView inBody) {
    size_t hash =
        std::hash<std::string_view>()({reinterpret_cast<const char*>(inBody.data()), inBody.size()});
    std::array<size_t, 4> places;
    // Each place takes 18 bits of the hash. A copy finds all four marks set; a new body does so
    // only if earlier ones happened to set them.
    for (size_t& place : places) {
        place = hash % count;
        hash >>= 15;
    }
    return places;
}

bool SaidBefore::Has(ByteView inBody) const {
    return std::ranges::all_of(Places(inBody), [&](size_t place) { return mMarks[place]; });
}

void SaidBefore::Add(ByteView inBody) {
    for (size_t place : Places(inBody))
        mMarks.set(place);
}
