#include "platform/storage/Cipher.h"

#include <openssl/evp.h>
#include <openssl/pkcs12.h>
#include <openssl/rsa.h>
#include <openssl/x509.h>

#include <memory>
#include <stdexcept>

#include "platform/storage/RawBytes.h"

namespace qv {

namespace {

std::string Encrypt(const EVP_CIPHER* method, std::string_view content, std::string_view key,
                    std::string_view start, bool isPadded) {
  if (key.size() != static_cast<std::size_t>(EVP_CIPHER_get_key_length(method)) ||
      start.size() != static_cast<std::size_t>(EVP_CIPHER_get_iv_length(method)))
    throw std::invalid_argument("invalid key size");
  std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> cipher(EVP_CIPHER_CTX_new(),
                                                                    EVP_CIPHER_CTX_free);
  std::string result(content.size() + EVP_MAX_BLOCK_LENGTH, '\0');
  int size = 0, rest = 0;
  EVP_EncryptInit_ex(cipher.get(), method, nullptr, Raw(key), Raw(start));
  EVP_CIPHER_CTX_set_padding(cipher.get(), isPadded);
  EVP_EncryptUpdate(cipher.get(), Raw(result), &size, Raw(content), static_cast<int>(content.size()));
  if (EVP_EncryptFinal_ex(cipher.get(), Raw(result) + size, &rest) != 1)
    throw std::invalid_argument("the text size must be a multiple of the block size");
  result.resize(static_cast<std::size_t>(size + rest));
  return result;
}

}  // namespace

std::string EncryptBlocks(std::string_view content, std::string_view key) {
  return Encrypt(EVP_aes_128_ecb(), content, key, "", false);
}

std::string EncryptChained(std::string_view content, std::string_view key, std::string_view start) {
  return Encrypt(EVP_aes_256_cbc(), content, key, start, true);
}

std::string KeyFromPassword(std::string_view password, std::string_view salt, int rounds, std::size_t size) {
  std::string key(size, '\0'), saltBytes(salt);
  if (PKCS12_key_gen_utf8(password.data(), static_cast<int>(password.size()), Raw(saltBytes),
                          static_cast<int>(saltBytes.size()), PKCS12_KEY_ID, rounds, static_cast<int>(size),
                          Raw(key), EVP_sha1()) != 1)
    throw std::invalid_argument("cannot derive a key from the password");
  return key;
}

std::optional<std::string> EncryptFor(std::string_view publicKey, std::string_view content) {
  const unsigned char* der = Raw(publicKey);
  std::unique_ptr<EVP_PKEY, void (*)(EVP_PKEY*)> key(
      d2i_PUBKEY(nullptr, &der, static_cast<long>(publicKey.size())), EVP_PKEY_free);
  if (!key || EVP_PKEY_get_base_id(key.get()) != EVP_PKEY_RSA) return std::nullopt;
  std::unique_ptr<EVP_PKEY_CTX, void (*)(EVP_PKEY_CTX*)> cipher(EVP_PKEY_CTX_new(key.get(), nullptr),
                                                                EVP_PKEY_CTX_free);
  std::string result(static_cast<std::size_t>(EVP_PKEY_get_size(key.get())), '\0');
  std::size_t size = result.size();
  // OAEP uses SHA-1 by default, so the hash doesn't have to be set.
  if (EVP_PKEY_encrypt_init(cipher.get()) != 1 ||
      EVP_PKEY_CTX_set_rsa_padding(cipher.get(), RSA_PKCS1_OAEP_PADDING) != 1 ||
      EVP_PKEY_encrypt(cipher.get(), Raw(result), &size, Raw(content), content.size()) != 1)
    return std::nullopt;
  result.resize(size);
  return result;
}

}  // namespace qv
