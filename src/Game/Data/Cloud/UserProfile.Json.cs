/*
 * Builds the bodies that UserProfile posts to the backend and gives shape to the answers it reads
 * back. The static Current methods and the field initialisers take the ids, the name and the read
 * letters from UserProfile and the player's profile while the object is made, so a body is a
 * snapshot that later changes don't reach. Events are different: they are stamped when they
 * happen, may wait, and are put into a collection with the ids of the moment of sending.
 */
using System;
using System.Collections.Generic;
using Engine;
using Game.Services;
using Plugins;

namespace DataManagement;

public static partial class UserProfile
{
    /// <summary>What goes to the backend and comes from there, under the names of its fields.</summary>
    public static partial class Json
    {
        public class DataContainer : DefaultServerResponseJson<UserData>;

        public class MailData : DefaultServerResponseJson<Meta.Mail.MailPack>;

        public class UserID
        {
            public string user_id = "";
            public string user_name = "";

            public static UserID Current()
            {
                EngineLog.Info("Collecting a packet with id[***] to send a data request to the server");
                return new() { user_id = UserId, user_name = Profile.UserName };
            }
        }

        public class PlayerIdJson
        {
            public string player_id = "";

            public static PlayerIdJson Current() => new() { player_id = PlayerId };
        }

        public class ReadMailData
        {
            /// <summary>
            /// Runs with each construction. The letters are copied into an array, so mail read
            /// after that isn't in this request; if GetReadMail returns false, an empty array is
            /// sent instead of null.
            /// </summary>
            public string[] m_ids = Profile.GetReadMail(out var letters) ? [.. letters] : [];
        }

        public class RestoreUserData(string restoreKey)
        {
            /// <summary>
            /// The key names the account that is looked for, while user_id names the device that
            /// asks.
            /// </summary>
            public string restore_key = restoreKey;
            public string user_id = UserId;
        }

        public class UserAnalyticsEventCollection
        {
            public string user_id = "";
            public string appsFlyer_id = "";
            public string amplitude_id = "";
            public UserAnalyticsEvent[] events = [];

            /// <summary>
            /// Until the backend has given a PlayerId, amplitude_id carries TemporalId, so events
            /// sent before that still belong to somebody. The sequence is run through once, here.
            /// </summary>
            public static UserAnalyticsEventCollection Current(IEnumerable<UserAnalyticsEvent> events) => new()
            {
                user_id = UserId, appsFlyer_id = MobileAttributionManager.AttributionId, amplitude_id = PlayerId == "" ? TemporalId : PlayerId,
                events = [.. events],
            };
        }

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

            /// <summary>
            /// Leaves the fields null, the time too: whoever makes an event this way has to fill
            /// them.
            /// </summary>
            public UserAnalyticsEvent() { }

            public UserAnalyticsEvent(string key, OvellAnalyticsParameter[] parameters) : this(key, DefaultType, parameters) { }

            public UserAnalyticsEvent(string key, string eventType, OvellAnalyticsParameter[] parameters)
            {
                this.key = key;
                event_type = eventType;
                this.parameters = parameters;
                // Stamped on creation, by local time, so an event that waits keeps the time at
                // which it happened.
                fire_time = World.Current.Time.LocalNow.DateToString();
            }
        }
    }
}
