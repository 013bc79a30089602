using System;

// The least that rooms need of what is still to be built. Whoever builds one takes its type out of here.

namespace Game.Services
{
    public interface ILiveOpsImpl
    {
        string ImplKey { get; }
        Type ParametersType { get; }

        void UpdateParameters(ILiveOpsParams parameters);
        void SetDefaultParameters();
    }

    public static class LiveOpsPresenter
    {
        public static void RegisterImpl(ILiveOpsImpl liveOpsImpl, bool updateParameters)
        {
            if (updateParameters) liveOpsImpl.SetDefaultParameters();
        }

        public static void UnregisterImpl(ILiveOpsImpl liveOpsImpl) { }
    }
}
