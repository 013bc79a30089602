using System;
using System.Security.Cryptography;
using Digest = System.Security.Cryptography.SHA256;

namespace Core.Cryptography;

/// <summary>The SHA-256 digest, and AES. A missing text gives nothing, a missing password counts as an empty one.</summary>
public class SHA256 : Algorithm
{
    const int Rounds = 1000;

    // Changing it makes texts of other builds unreadable.
    static readonly byte[] salt = "ovell-01"u8.ToArray();

    public override string HashSum(string text) => Convert.ToHexStringLower(Digest.HashData(Bytes(text)));

    public override string Encrypt(string text, string password) =>
        text is null ? null : Convert.ToBase64String(Encrypt(Bytes(text), Digest.HashData(Bytes(password ?? ""))));

    public override string Decrypt(string text, string password) =>
        text is null ? null : Text(Decrypt(Convert.FromBase64String(text), Digest.HashData(Bytes(password ?? ""))));

    public static byte[] Encrypt(byte[] bytesToBeEncrypted, byte[] passwordBytes)
    {
        using var cipher = Cipher(passwordBytes, out var start);
        return cipher.EncryptCbc(bytesToBeEncrypted, start);
    }

    public static byte[] Decrypt(byte[] bytesToBeDecrypted, byte[] passwordBytes)
    {
        using var cipher = Cipher(passwordBytes, out var start);
        return cipher.DecryptCbc(bytesToBeDecrypted, start);
    }

    static Aes Cipher(byte[] passwordBytes, out byte[] start)
    {
        var derived = Rfc2898DeriveBytes.Pbkdf2(passwordBytes, salt, Rounds, HashAlgorithmName.SHA1, 48);
        start = derived[32..];
        var cipher = Aes.Create();
        cipher.Key = derived[..32];
        return cipher;
    }
}
