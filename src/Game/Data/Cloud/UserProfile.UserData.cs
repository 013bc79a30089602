/*
 * Carries an account to and from the backend and turns the synced data sets into text and back. On
 * the way out, Current has SerializeUserData gather a record of each synced set, serialize the
 * collection and compress it. On the way in, GetUserData has Read decode the text in one form and,
 * if that gives nothing, in the other. Read checks the whole copy before handing it over, so a
 * caller gets either a copy that passed all the checks or null, and live sets stay untouched here.
 */
using System;
using System.Collections;
using System.IO;
using System.Linq;
using System.Runtime.Serialization;
using Engine;
using Game.Foundation;
using OvellPlugins.DataManagement;

namespace DataManagement;

partial class UserProfile
{
    partial class Json
    {
        /// <summary>An account with its cloud copy.</summary>
        public class UserData
        {
            public string user_id = "";
            public string user_name = "";
            public string restore_key = "";
            public string player_id = "";

            /// <summary>Tells one copy of the account from the next.</summary>
            public long save_date;

            public string fb_id = "";
            public string apple_id = "";
            public string push_token = "";
            public string device_type = "";
            public string data = "";
            public int data_compressed;
            public int session;
            public long updated_at;

            public UserData() { }

            /// <summary>
            /// Leaves restore_key, player_id and save_date at their defaults; only the ids known to
            /// the device, the token and the data are filled.
            /// </summary>
            public UserData(string userId, string userName, string pushToken, string data)
            {
                user_id = userId;
                user_name = userName;
                push_token = pushToken;
                this.data = data;
                // Goes with text from SerializeUserData, which is compressed. Whoever passes other
                // text has to change this flag, as it decides which form Read tries first.
                data_compressed = 1;
                device_type = DeviceType;
            }

            public string UID => user_id;
            public string Name => user_name;
            public string RestoreDataKey => restore_key;
            public string PID => player_id;
            public string FacebookID => fb_id;
            public string AppleID => apple_id;
            public string PushToken => push_token;
            public string Data => data;
            public bool DataIsCompressd => data_compressed == 1;
            /// <summary>
            /// Any number but 0 counts, negative ones too.
            /// </summary>
            public bool SessionStartedOnAnotherDevice => session != 0;
            public DateTime UpdatedAt => updated_at.UnixTimeStampToUtcDateTime();

            public static UserData Current() => new(UserId, Profile.UserName, UserProfile.PushToken, SerializeUserData());

            public static string SerializeUserData()
            {
                // The collection is keyed by the type of each set, so two synced sets of one type
                // would throw here.
                var bytes = BinarySerializer.SerializeToBytes(new DataManagersCollection([.. DataBase.SyncedSets.Select(DataBase.GetFieldsData)]));
                var text = BinarySerializer.CompressBytes(bytes);
                EngineLog.Info($"USER PROFILE LOG:\nUncompressed size:\t{BinarySerializer.GetBytesSizeDescr(bytes)}"
                    + $"\nCompressed size:\t{BinarySerializer.GetStringSizeDescr(text)}");
                return text;
            }

            /// <summary>True only for a copy that can be compared and taken over whole.</summary>
            public bool GetUserData(out DataManagersCollection copy)
            {
                copy = null;
                // An account without data is no error: it gives false without a warning, unlike
                // data that can't be read.
                if (string.IsNullOrEmpty(data))
                    return false;
                EngineLog.Info($"DataIsCompressd: [{DataIsCompressd}]");
                // Older versions didn't always say truly whether they compressed.
                copy = Read(DataIsCompressd) ?? Read(!DataIsCompressd);
                // Reached with null only after both forms have failed.
                if (copy is null)
                    EngineLog.Warning($"Can't deserialize server data of type [{typeof(DataManagersCollection).FullName}]!");
                return copy is not null;
            }

            /// <summary>A room, a balance or an event is listed, but missing.</summary>
            static bool HasGap(FieldDataRepository record) =>
                record.Fields.Any(static field => field.Value is IDictionary map && map.Values.Cast<object>().Contains(null));

            /// <summary>
            /// Gives null for a copy that can't be used, which lets GetUserData go on to the other
            /// form. With data_compressed at 0, for example, plain Base64 is tried first and
            /// decompression second.
            /// </summary>
            DataManagersCollection Read(bool isCompressed)
            {
                try
                {
                    var bytes = isCompressed ? BinarySerializer.DecompressString(data) : Convert.FromBase64String(data);
                    // Unknown content is skipped instead of failing the read. A collection without
                    // records is refused, since there would be nothing to compare or take over.
                    if (ObjectGraph.Read(bytes, skipUnknown: true) is not DataManagersCollection { Count: > 0 } copy)
                        return null;
                    // Later steps look records up by key but build sets from the record, so the
                    // two must name the same type. A null record fails here as well, before
                    // CreateSets and HasGap would touch it.
                    if (copy.Any(entry => entry.Key != entry.Value?.ObjectType))
                        return null;
                    // What doesn't fit its set, or has gaps, has to fail here, before anything is replaced.
                    copy.CreateSets();
                    return copy.Values.Any(HasGap) ? null : copy;
                }
                catch (Exception exception) when (exception is FormatException or InvalidDataException or SerializationException)
                {
                    // Only the failures expected from a wrong form or damaged data end here; other
                    // exceptions go on to the caller.
                    return null;
                }
            }
        }
    }
}
