using System;
using Engine;

namespace Game.Services;

/// <summary>Gives one segment of the live-ops address.</summary>
public interface IApplicationInfoHandler
{
    string GetInfo();
}

[Stored]
public class PlatformInfoHandler : IApplicationInfoHandler
{
    public string GetInfo() => Globals.ProjectPlatform;
}

[Stored]
public class ApplicationIdInfoHandler : IApplicationInfoHandler
{
    public string GetInfo() => Globals.ApplicationId;
}

[Stored]
public class VelmApplicationIdInfoHandler : ApplicationIdInfoHandler
{
    public string m_TestAppId = "";
}

/// <summary>The store that installed the game: on a desktop none did.</summary>
[Stored]
public class ApplicationInstallerInfoHandler : IApplicationInfoHandler
{
    public string GetInfo() => "";
}

[Stored]
public class CustomApplicationIdInfoHandler : IApplicationInfoHandler
{
    public string m_TestAppId = "";
    public string m_ProductionAppId = "";

    public bool IsTestBuild => false;

    public string GetInfo() => m_ProductionAppId;
}

[Stored]
public class CustomInfoHandler : IApplicationInfoHandler
{
    public string m_CustomInstaller = "";

    public string GetInfo() => m_CustomInstaller;
}

public interface IDateHandler
{
    DateTime Now { get; }
}

[Stored]
public class DefaultDateHandler : IDateHandler
{
    public DateTime Now => World.Current.Time.LocalNow;
}

public interface IUrlBuilder
{
    string GetUrl();
}

[Stored]
public class LiveOpsUrlBuilder : IUrlBuilder
{
    public string m_Api = "api";
    public IApplicationInfoHandler m_PlatformInfo = new PlatformInfoHandler();
    public IApplicationInfoHandler m_AppIdInfo = new CustomApplicationIdInfoHandler();

    public string GetUrl() => Join(m_Api, m_AppIdInfo?.GetInfo(), m_PlatformInfo?.GetInfo());

    internal static string Join(string api, string applicationId, string platform) => $"{api}/{applicationId}/{platform}/{Globals.AppVersion}/live";
}
