using System;
using Engine;
using Plugins;

namespace DataManagement;

public static partial class UserProfile
{
    /// <summary>What goes to the backend and comes from there, under the names of its fields.</summary>
    public static partial class Json
    {
        /// <summary>An event that is kept until it can be sent.</summary>
        [Serializable]
        public class UserAnalyticsEvent
        {
            public const string DefaultType = "default";
            public const string ChangeIdType = "changeId";

            public string key;
            public string event_type;
            public OvellAnalyticsParameter[] parameters;
            public string fire_time;

            public UserAnalyticsEvent() { }

            public UserAnalyticsEvent(string key, OvellAnalyticsParameter[] parameters) : this(key, DefaultType, parameters) { }

            public UserAnalyticsEvent(string key, string eventType, OvellAnalyticsParameter[] parameters)
            {
                (this.key, event_type, this.parameters) = (key, eventType, parameters);
                fire_time = World.Current.Time.LocalNow.DateToString();
            }
        }
    }
}
