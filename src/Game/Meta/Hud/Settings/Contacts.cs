/*
 * Carries two addresses from the live settings and asks for them anew at each read of Current. A
 * private Reader is handed to LiveOpsPresenter, and what its UpdateParameters stored is returned.
 */
using System;
using System.Text.Json.Serialization;
using Game.Services;

namespace Meta.Hud;

/// <summary>Where players reach the makers, as the service's settings say. What has no address isn't offered.</summary>
public class Contacts : ILiveOpsParams
{
    [JsonPropertyName("support_mail")] public string SupportMail { get; set; } = "";
    [JsonPropertyName("store_page")] public string StorePage { get; set; } = "";

    public static Contacts Current
    {
        get
        {
            var reader = new Reader();
            LiveOpsPresenter.UpdateImplParams(reader);
            return reader.Contacts;
        }
    }

    public bool HasSupportMail => !string.IsNullOrEmpty(SupportMail);
    public bool HasStorePage => !string.IsNullOrEmpty(StorePage);

    public bool Validate() => true;

    sealed class Reader : ILiveOpsImpl
    {
        /// <summary>
        /// Starts as an empty Contacts, so if no parameters arrive, Current still isn't null and
        /// both Has properties are false.
        /// </summary>
        public Contacts Contacts { get; private set; } = new();
        public string ImplKey => "contacts";
        public Type ParametersType => typeof(Contacts);

        public void UpdateParameters(ILiveOpsParams parameters) => Contacts = (Contacts)parameters;
        public void SetDefaultParameters() { }
    }
}
