using System;
using System.Security.Cryptography;
using Digest = System.Security.Cryptography.MD5;

namespace Core.Cryptography;

/// <summary>The MD5 digest, and Triple DES.</summary>
public class MD5 : Algorithm
{
    public override string HashSum(string text) => Convert.ToHexStringLower(Digest.HashData(Bytes(text)));

    public override string Encrypt(string text, string password)
    {
        using var cipher = Cipher(password);
        return Convert.ToBase64String(cipher.EncryptEcb(Bytes(text), PaddingMode.PKCS7));
    }

    public override string Decrypt(string text, string password)
    {
        using var cipher = Cipher(password);
        return Text(cipher.DecryptEcb(Convert.FromBase64String(text), PaddingMode.PKCS7));
    }

    static TripleDES Cipher(string password)
    {
        // Two keys of eight bytes: the first one comes again as the third.
        var keys = Digest.HashData(Bytes(password));
        var cipher = TripleDES.Create();
        cipher.Key = [.. keys, .. keys[..8]];
        return cipher;
    }
}
