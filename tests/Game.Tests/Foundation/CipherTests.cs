/*
 * Checks digests against fixed values and that encrypted text returns only with its password; the
 * algorithms are written with their namespace because the imported system one also has an MD5 and
 * a SHA256.
 */
using System.Security.Cryptography;
using Core.Cryptography;

namespace Game.Tests.Foundation;

public class CipherTests
{
    [Fact]
    public void Digests_are_those_that_services_check()
    {
        Assert.Equal("d41d8cd98f00b204e9800998ecf8427e", Algorithm.Create<Core.Cryptography.MD5>().HashSum(""));
        Assert.Equal("ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad", new Core.Cryptography.SHA256().HashSum("abc"));
    }

    [Fact]
    public void Texts_come_back_with_their_password_only()
    {
        Comes_back<Core.Cryptography.MD5>();
        Comes_back<Core.Cryptography.SHA256>();
        Assert.Equal(Algorithm.Encrypt<Core.Cryptography.SHA256>("text", ""), Algorithm.Encrypt<Core.Cryptography.SHA256>("text", null));
    }

    /// <summary>
    /// Text and password go beyond ASCII, so a lossy encoding would show. A wrong password has to
    /// throw instead of returning garbled text.
    /// </summary>
    static void Comes_back<T>() where T : Algorithm, new()
    {
        const string text = "Привет, ゲーム!";
        var hidden = Algorithm.Encrypt<T>(text, "пароль");
        Assert.Equal(text, Algorithm.Decrypt<T>(hidden, "пароль"));
        Assert.Throws<CryptographicException>(() => Algorithm.Decrypt<T>(hidden, "password"));
    }
}
