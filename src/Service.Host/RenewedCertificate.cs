using System.Net.Security;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

/// <summary>What the two files hold now, so that a new certificate needs no restart.</summary>
sealed class RenewedCertificate(string file, string key)
{
    readonly Lock turn = new();
    SslStreamCertificateContext? current;
    (string Certificate, string Key) taken;

    /// <summary>While the files don't go together, the one before. Null if there was none.</summary>
    public SslStreamCertificateContext? Current
    {
        get
        {
            lock (turn)
            {
                try
                {
                    // Dates would tell less: behind a link they are those of the link, and the key's file may be the last to change.
                    var found = (File.ReadAllText(file), File.ReadAllText(key));
                    if (found != taken)
                        (current, taken) = (Read(found), found);
                }
                catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or CryptographicException or ArgumentException)
                {
                    // They are being written.
                }
                return current;
            }
        }
    }

    static SslStreamCertificateContext Read((string Certificate, string Key) found)
    {
        using var certificate = X509Certificate2.CreateFromPem(found.Certificate, found.Key);
        var authorities = new X509Certificate2Collection();
        authorities.ImportFromPem(found.Certificate);
        // Windows takes no key that was never in a store.
        return SslStreamCertificateContext.Create(X509CertificateLoader.LoadPkcs12(certificate.Export(X509ContentType.Pkcs12), null), authorities, offline: true);
    }
}
