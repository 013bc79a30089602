using System;
using System.Collections.Generic;
using Engine;
using OvellPlugins.Patterns;

namespace Game.Services;

public interface ILiveOpsPresenter
{
    Type ResponseType { get; }

    void UpdateRemoteInfo();
    void UpdateRemoteInfoIfOutdate();
    void SetUserProperty(string key, object value);
    void RegisterImpl(ILiveOpsImpl liveOpsImpl, bool updateParameters);
    void UnregisterImpl(ILiveOpsImpl liveOpsImpl);
    bool IsImplRegistered(ILiveOpsImpl liveOpsImpl);
    void UpdateImplParams(ILiveOpsImpl impl);
    void UpdateAllImpls();
}

/// <summary>Hands every registered feature its part of the live-ops answer, or tells it to use its defaults.</summary>
public class LiveOpsPresenter : ConverterSingleton<LiveOpsPresenter, ILiveOpsPresenter>, ILiveOpsPresenter
{
    public BaseLiveOpsModel m_Model = new OrvixLiveOpsModel();

    readonly List<ILiveOpsImpl> RegisteredImpls = [];
    bool requestInProgress;

    public static BaseLiveOpsModel Model => ((LiveOpsPresenter)Instance).m_Model;

    public Type ResponseType => typeof(LiveOpsResponceJsonContainer);

    /// <param name="updateParameters">The feature gets its part of the stored answer at once, not only that of the next.</param>
    public static void RegisterImpl(ILiveOpsImpl liveOpsImpl, bool updateParameters) => Instance.RegisterImpl(liveOpsImpl, updateParameters);

    public static void UnregisterImpl(ILiveOpsImpl liveOpsImpl) => Instance.UnregisterImpl(liveOpsImpl);
    public static bool IsImplRegistered(ILiveOpsImpl liveOpsImpl) => Instance.IsImplRegistered(liveOpsImpl);
    public static void UpdateImplParams(ILiveOpsImpl impl) => Instance.UpdateImplParams(impl);
    public static void UpdateAllImpls() => Instance.UpdateAllImpls();
    public static void SetUserProperty(string key, object value) => Instance.SetUserProperty(key, value);
    public static void UpdateRemoteInfo() => Instance.UpdateRemoteInfo();
    public static void UpdateRemoteInfoIfOutdate() => Instance.UpdateRemoteInfoIfOutdate();

    void ILiveOpsPresenter.RegisterImpl(ILiveOpsImpl impl, bool updateParameters)
    {
        if (IsMissing(impl))
            return;
        if (RegisteredImpls.Contains(impl))
            EngineLog.Warning($"[{this}]: Can't add liveOps impl {impl} because it's already added!");
        else
            RegisteredImpls.Add(impl);
        if (updateParameters)
            Update(impl);
    }

    void ILiveOpsPresenter.UnregisterImpl(ILiveOpsImpl impl)
    {
        if (!IsMissing(impl) && !RegisteredImpls.Remove(impl))
            EngineLog.Warning($"[{this}]: Can't remove liveOps impl with key {impl.ImplKey} because it isn't in added!");
    }

    bool ILiveOpsPresenter.IsImplRegistered(ILiveOpsImpl impl) => RegisteredImpls.Contains(impl);
    void ILiveOpsPresenter.UpdateImplParams(ILiveOpsImpl impl) => Update(impl);
    void ILiveOpsPresenter.SetUserProperty(string key, object value) => m_Model.SetUserProperty(key, value);

    void ILiveOpsPresenter.UpdateAllImpls()
    {
        foreach (var impl in RegisteredImpls.ToArray())
            Guard.Run($"the parameters of {impl.ImplKey}", () => Update(impl));
    }

    void ILiveOpsPresenter.UpdateRemoteInfo()
    {
        if (requestInProgress)
        {
            EngineLog.Warning($"Info request for {this} already in progress! Wait for a {Exchange.DefaultTimeout}s.");
            return;
        }
        requestInProgress = true;
        Request(m_Model, this, _ => requestInProgress = false);
    }

    void ILiveOpsPresenter.UpdateRemoteInfoIfOutdate()
    {
        if (m_Model.InfoIsOutdated)
            UpdateRemoteInfo();
        else
            EngineLog.Info($"LiveOps Info still relevant [{this}]!");
    }

    /// <summary>Asks the service and stores its answer; calls back, and then updates the features if there was one.</summary>
    internal static void Request(BaseLiveOpsModel model, object asker, Action<bool> onComplete) =>
        WebManager.PostRequest<LiveOpsResponceJsonContainer>(model.CreateRequestInfoJson(), model.RequestUrl, (content, result, error) =>
        {
            var isAccepted = false;
            try
            {
                if (!result)
                    EngineLog.Warning($"LiveOpsPresenter: Info request for {asker} failed with result: [{result}]; error: [{error}];");
                else if (!model.ValidateResponseJson(content, out error))
                    EngineLog.Error($"LiveOpsPresenter: Info request for {asker} failed with validation error: [{error}]!");
                else
                {
                    model.SetResponseInfoJson(content);
                    isAccepted = true;
                }
            }
            finally
            {
                onComplete(isAccepted);
            }
            if (isAccepted)
                UpdateAllImpls();
        }, converter: Converter.Extended);

    void Update(ILiveOpsImpl impl)
    {
        if (impl is null)
        {
            EngineLog.Error("LiveOpsPresenter: Given implementation is null!");
            return;
        }
        if (m_Model == null)
            EngineLog.Error($"LiveOpsPresenter: Model for {this} is null!");
        else if (m_Model.GetLiveOpsParameters(impl, m_Model.StatusValidator, out var parameters))
        {
            impl.UpdateParameters(parameters);
            return;
        }
        else
            EngineLog.Warning($"LiveOpsPresenter: Model for implementation {impl} has no parameters!");
        impl.SetDefaultParameters();
    }

    bool IsMissing(ILiveOpsImpl impl)
    {
        if (impl is null)
            EngineLog.Warning($"[{this}]: Given liveOps impl to register is null!");
        return impl is null;
    }
}
