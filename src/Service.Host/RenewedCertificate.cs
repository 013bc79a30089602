using System.Net.Security;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

/// <summary>What the two files hold now, so that a new certificate needs no restart.</summary>
sealed class RenewedCertificate(string file, string key)
{
    readonly Lock turn = new();
    SslStreamCertificateContext? current;
    DateTime changed;

    /// <summary>While the files don't go together, the one before. Null if there was none.</summary>
    public SslStreamCertificateContext? Current
    {
        get
        {
            lock (turn)
            {
                var date = File.GetLastWriteTimeUtc(file);
                if (date == changed)
                    return current;
                try
                {
                    (current, changed) = (Read(), date);
                }
                catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or CryptographicException or ArgumentException)
                {
                    // They are being written.
                }
                return current;
            }
        }
    }

    SslStreamCertificateContext Read()
    {
        using var certificate = X509Certificate2.CreateFromPemFile(file, key);
        var authorities = new X509Certificate2Collection();
        authorities.ImportFromPemFile(file);
        // Windows takes no key that was never in a store.
        return SslStreamCertificateContext.Create(X509CertificateLoader.LoadPkcs12(certificate.Export(X509ContentType.Pkcs12), null), authorities, offline: true);
    }
}
