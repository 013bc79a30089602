/*
 * Remembers when the player began and which versions of the game were seen. The getters for the
 * registration date and the first launch first look in the device's store; a value found there is
 * moved into the profile, saved, and only then deleted from the store. RegisterFirstLaunch sets
 * everything for a new player, with RegisterVersion doing the part about versions.
 */
using System;
using System.Collections.Generic;
using Engine;
using Game.Services;

partial class Repository
{
    // Older versions kept these two in the device's store.
    const string RegTimeKey = "registration_time";
    const string first_launch_key = "IsFirstLaunch";

    static KeyValueStore Preferences => World.Current.Storage.Values;

    /// <summary>When the game was first started. Saved when it is found out.</summary>
    public DateTime RegistrationDate
    {
        get
        {
            if (Preferences.Has(RegTimeKey))
            {
                // A value in the store wins over the one in the profile; text that is no date
                // counts as now. This saves before the key is forgotten, so an interruption in
                // between can't lose the date.
                SetRegistrationDate(Preferences.GetText(RegTimeKey).StringToDate(out var date) ? date : Now);
                Forget(RegTimeKey);
            }
            else if (m_RegistrationDate == default)
            {
                SetRegistrationDate(Now);
            }
            return m_RegistrationDate;
        }
    }

    public long UtcRegistrationDateTimestamp => RegistrationDate.DateTimeToUnixTimeStamp();

    public bool IsFirstLaunchRegistered
    {
        get
        {
            if (Preferences.Has(first_launch_key))
            {
                // Only 1 means true. Once the key is gone, the field alone answers.
                m_IsFirstLaunch = Preferences.GetInt(first_launch_key) == 1;
                Save();
                Forget(first_launch_key);
            }
            return m_IsFirstLaunch;
        }
        set => m_IsFirstLaunch = value;
    }

    public List<string> RegisteredVersions => m_RegisteredVersions;
    public Version LastRegisteredVersion => Version.TryParse(m_LastRegisteredVersion, out var version) ? version : Globals.AppVersion;
    public DateTime RegistrationDateAtVersion => m_RegistrationDateAtVersion;

    /// <summary>The player knew the game before its newest version.</summary>
    public bool IsOldUser() => RegistrationDate < m_RegistrationDateAtVersion;

    public void RegisterFirstLaunch(DateTime date)
    {
        m_IsFirstLaunch = true;
        // RegisterVersion doesn't save, so it comes before SetRegistrationDate, whose save covers
        // all three steps. Both dates are then equal, and IsOldUser is false.
        RegisterVersion(date, Globals.AppVersion.ToString());
        SetRegistrationDate(date);
    }

    /// <exception cref="FormatException">The text is no version.</exception>
    public void RegisterVersion(DateTime date, string versionText)
    {
        var version = Version.Parse(versionText);
        var last = Version.TryParse(m_LastRegisteredVersion, out var parsed) ? parsed : version;
        // From the initial "0.0.0", version 1.2.0 counts as a change and gets this date.
        // Registering 1.2.0 again leaves the date alone.
        if (last != version)
        {
            m_LastRegisteredVersion = versionText;
            m_RegistrationDateAtVersion = date;
        }
        // Takes in the former version as well as the new one, each only if it isn't listed yet.
        foreach (var text in (string[])[last.ToString(), versionText])
            if (!m_RegisteredVersions.Contains(text))
                m_RegisteredVersions.Add(text);
    }

    public static void UpdateRegistrationDateUserProperty(DateTime date) =>
        AnalyticsManager.SetUserProperty<EventAnalyticsAdapter>("registration_date", date.DateTimeToUnixTimeStamp());

    void SetRegistrationDate(DateTime date)
    {
        m_RegistrationDate = date;
        UpdateRegistrationDateUserProperty(date);
        Save();
    }

    static void Forget(string key)
    {
        Preferences.Delete(key);
        Preferences.Save();
    }
}
