/*
 * Encrypts, decrypts, signs and verifies with one RSA key through OpenSSL, and makes a new
 * self-signed certificate with its private key. Both factories hand what they parsed to the
 * constructor, which owns the key from then on and refuses null or another kind of key. Encrypt
 * and Decrypt differ only in the two functions they pass to Apply. Sign and Verify set no padding,
 * so both rely on OpenSSL's default and have to change together.
 */
#include "net/framework/SecurityRSA.h"

#include "net/framework/VAVException.h"

#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/rsa.h>
#include <openssl/x509.h>

namespace {

template <auto free> struct Free {
    template <class T> void operator()(T* inObject) const { free(inObject); }
};
using Bio = std::unique_ptr<BIO, Free<BIO_free_all>>;
using Certificate = std::unique_ptr<X509, Free<X509_free>>;
using KeyContext = std::unique_ptr<EVP_PKEY_CTX, Free<EVP_PKEY_CTX_free>>;
using DigestContext = std::unique_ptr<EVP_MD_CTX, Free<EVP_MD_CTX_free>>;

// The BIO doesn't copy the text, so the string must outlive it.
Bio Reading(const std::string& inText) {
    return Bio(BIO_new_mem_buf(inText.data(), static_cast<int>(inText.size())));
}
std::string Written(BIO* inBio) {
    char* text = nullptr;
    long size = BIO_get_mem_data(inBio, &text);
    return std::string(text, static_cast<size_t>(size));
}

using Transform = int (*)(EVP_PKEY_CTX*, unsigned char*, size_t*, const unsigned char*, size_t);

// The padding and both hashes must be the same in both directions. With 2048 bits and SHA-256 the
// padding leaves 256 - 2 * 32 - 2 = 190 bytes.
Bytes Apply(EVP_PKEY* inKey, int (*inStart)(EVP_PKEY_CTX*), Transform inTransform, ByteView inData) {
    KeyContext context(EVP_PKEY_CTX_new(inKey, nullptr));
    size_t size = 0;
    if (!context || inStart(context.get()) <= 0 ||
        EVP_PKEY_CTX_set_rsa_padding(context.get(), RSA_PKCS1_OAEP_PADDING) <= 0 ||
        EVP_PKEY_CTX_set_rsa_oaep_md(context.get(), EVP_sha256()) <= 0 ||
        EVP_PKEY_CTX_set_rsa_mgf1_md(context.get(), EVP_sha256()) <= 0 ||
        inTransform(context.get(), nullptr, &size, inData.data(), inData.size()) <= 0)
        throw VAVException("The key can't be used");
    // The first call gave only an upper limit. A decrypted text is shorter, so the size from the
    // second call counts.
    Bytes result(size);
    if (inTransform(context.get(), result.data(), &size, inData.data(), inData.size()) <= 0)
        throw VAVException("Too long, or encrypted with another key");
    result.resize(size);
    return result;
}

}

// mKey takes the key before the test, so a refused key is freed too.
SecurityRSA::SecurityRSA(EVP_PKEY* inKey) : mKey(inKey, EVP_PKEY_free) {
    if (!inKey || EVP_PKEY_base_id(inKey) != EVP_PKEY_RSA)
        throw VAVException("There is no RSA key in the text");
}

SecurityRSA SecurityRSA::FromCertificate(const std::string& inCertificate) {
    Certificate certificate(PEM_read_bio_X509(Reading(inCertificate).get(), nullptr, nullptr, nullptr));
    // X509_get_pubkey returns a reference of its own, so the key survives the certificate.
    return SecurityRSA(certificate ? X509_get_pubkey(certificate.get()) : nullptr);
}
SecurityRSA SecurityRSA::FromPrivateKey(const std::string& inPrivateKey) {
    return SecurityRSA(PEM_read_bio_PrivateKey(Reading(inPrivateKey).get(), nullptr, nullptr, nullptr));
}

SecurityRSA::KeyPair SecurityRSA::Generate() {
    SecurityRSA key(EVP_RSA_gen(2048));
    Certificate certificate(X509_new());
    ASN1_INTEGER_set(X509_get_serialNumber(certificate.get()), 1);
    X509_gmtime_adj(X509_getm_notBefore(certificate.get()), 0);
    // 20 * 365 days are 630,720,000 seconds, which still fits a 32-bit long.
    X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 60L * 60 * 24 * 365 * 20);
    X509_set_pubkey(certificate.get(), key.mKey.get());
    // The name belongs to the certificate, so the entry goes straight into it. Using it as the
    // issuer too makes the certificate self-signed.
    X509_NAME* name = X509_get_subject_name(certificate.get());
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const uint8_t*>("Game server"), -1,
                               -1, 0);
    X509_set_issuer_name(certificate.get(), name);

    Bio certificateText(BIO_new(BIO_s_mem())), keyText(BIO_new(BIO_s_secmem()));
    // Signing comes after the setters because the signature covers what they set.
    if (!X509_sign(certificate.get(), key.mKey.get(), EVP_sha256()) ||
        !PEM_write_bio_X509(certificateText.get(), certificate.get()) ||
        !PEM_write_bio_PrivateKey(keyText.get(), key.mKey.get(), nullptr, nullptr, 0, nullptr, nullptr))
        throw VAVException("No certificate could be made");
    return {Written(certificateText.get()), Written(keyText.get())};
}

Bytes SecurityRSA::Encrypt(ByteView inData) const {
    return Apply(mKey.get(), EVP_PKEY_encrypt_init, EVP_PKEY_encrypt, inData);
}
Bytes SecurityRSA::Decrypt(ByteView inData) const {
    return Apply(mKey.get(), EVP_PKEY_decrypt_init, EVP_PKEY_decrypt, inData);
}

bool SecurityRSA::Verify(ByteView inData, ByteView inSignature) const {
    DigestContext context(EVP_MD_CTX_new());
    // EVP_DigestVerify returns 0 for a wrong signature and may return a negative number for other
    // errors, so only 1 counts.
    return EVP_DigestVerifyInit(context.get(), nullptr, EVP_sha256(), nullptr, mKey.get()) > 0 &&
           EVP_DigestVerify(context.get(), inSignature.data(), inSignature.size(), inData.data(),
                            inData.size()) == 1;
}
Bytes SecurityRSA::Sign(ByteView inData) const {
    DigestContext context(EVP_MD_CTX_new());
    Bytes signature(static_cast<size_t>(EVP_PKEY_get_size(mKey.get())));
    // Goes in as the room in the buffer and comes out as the length used.
    size_t size = signature.size();
    if (EVP_DigestSignInit(context.get(), nullptr, EVP_sha256(), nullptr, mKey.get()) <= 0 ||
        EVP_DigestSign(context.get(), signature.data(), &size, inData.data(), inData.size()) <= 0)
        throw VAVException("The key can't sign");
    signature.resize(size);
    return signature;
}
