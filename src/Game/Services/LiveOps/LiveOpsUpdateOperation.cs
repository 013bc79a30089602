using System.Globalization;
using Engine;
using Game.Delivery;

namespace Game.Services;

/// <summary>Brings the live-ops parameters among other downloads, and hands them to the features.</summary>
public class LiveOpsUpdateOperation : LoadingOperation
{
    readonly BaseLiveOpsModel model;

    public LiveOpsUpdateOperation(BaseLiveOpsModel model)
    {
        this.model = model;
        DescribePlayer();
    }

    public override string Id => "live_ops_update";
    public override ulong Size => 10000;

    public override void Run()
    {
        DescribePlayer();
        LiveOpsPresenter.Request(model, this, isAccepted => Complete(isAccepted));
    }

    void DescribePlayer()
    {
        model.SetUserProperty("iso_region_name", DeviceDataCollector.DeviceCountry);
        model.SetUserProperty("language", CultureInfo.GetCultureInfo(World.Current.Device.Language).EnglishName);
        model.SetUserProperty("current_level", Profile.GameLevel.ToString(CultureInfo.InvariantCulture));
        model.SetUserProperty("app_version", Globals.AppVersion.ToString());
        model.SetUserProperty("registration_date", Profile.UtcRegistrationDateTimestamp.ToString(CultureInfo.InvariantCulture));
    }
}
