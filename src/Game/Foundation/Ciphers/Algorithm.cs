using System.Text;

namespace Core.Cryptography;

/// <summary>
/// A digest with a cipher beside it, for texts. The digest is what services check; the ciphers keep curious eyes off a text
/// but guard no secret.
/// </summary>
public abstract class Algorithm
{
    public static T Create<T>() where T : Algorithm, new() => new();

    public static string Encrypt<T>(string text, string password) where T : Algorithm, new() => new T().Encrypt(text, password);
    public static string Decrypt<T>(string text, string password) where T : Algorithm, new() => new T().Decrypt(text, password);

    /// <summary>Gives Base64.</summary>
    public abstract string Encrypt(string text, string password);

    /// <exception cref="System.Security.Cryptography.CryptographicException">Usually, when the password is wrong.</exception>
    public abstract string Decrypt(string text, string password);

    /// <summary>Gives lowercase hexadecimal digits.</summary>
    public abstract string HashSum(string text);

    protected static byte[] Bytes(string text) => Encoding.UTF8.GetBytes(text);
    protected static string Text(byte[] bytes) => Encoding.UTF8.GetString(bytes);
}
