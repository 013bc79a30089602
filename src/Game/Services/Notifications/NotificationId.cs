/*
 * Gives each kind of notification the integer under which the device holds it. The kinds add
 * nothing to their base class; the type itself is the key. NotificationIdMaster makes one instance
 * of each listed kind, sorts them by full type name and sets each one's position as its Id.
 * NotificationService turns a type argument into that number through GetId whenever it schedules
 * or cancels.
 */
using System;
using System.Buffers.Binary;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using Engine;
using Game.Services;
using OvellPlugins.Services.Notifications.Core.Examples;
using Velmora.Notifications;
using Velmroa.Purchasing.DiamondRun.Presenter;
using Velmroa.Purchasing.RegularOffer;

namespace Game.Services
{
    /// <summary>A kind of notification. The device holds one of each, under the kind's number.</summary>
    public interface INotificationId
    {
        int Id { get; }

        void SetId(int id);
    }

    public abstract class NotificationId : INotificationId
    {
        public int Id { get; private set; }

        public void SetId(int id) => Id = id;
    }

    /// <summary>Numbered by its name until it is given a number.</summary>
    public abstract class NotificationAutoHashId : INotificationId
    {
        /// <summary>
        /// GetType gives the concrete class even in this base constructor, so each subclass is
        /// numbered by its own name. In unchecked arithmetic a hash above int.MaxValue becomes a
        /// negative Id.
        /// </summary>
        protected NotificationAutoHashId() => Id = (int)Hash(GetType().FullName);

        public int Id { get; private set; }

        public void SetId(int id) => Id = id;

        /// <summary>
        /// Depends on the text alone, so a name gives the same number in every run, which
        /// string.GetHashCode doesn't promise. Null or empty text gives 0.
        /// </summary>
        public static uint Hash(string text)
        {
            if (string.IsNullOrEmpty(text))
                return 0;
            var digest = SHA1.HashData(Encoding.Unicode.GetBytes(text));
            // A SHA-1 digest has 20 bytes, so offset 16 reads the last four. The fixed byte order
            // keeps the result the same on any processor.
            uint Word(int at) => BinaryPrimitives.ReadUInt32LittleEndian(digest.AsSpan(at));
            return Word(0) ^ Word(8) ^ ~Word(16);
        }
    }

    /// <summary>Numbers the kinds in the order of their full names: a new kind moves the numbers of those behind it.</summary>
    public sealed class NotificationIdMaster : IEnumerable<INotificationId>
    {
        /// <summary>
        /// A kind needs a place in this list to get a number, and one listed twice makes
        /// ToDictionary throw. The field is filled before the constructor body runs, which counts
        /// and numbers its values.
        /// </summary>
        readonly Dictionary<Type, INotificationId> _instances = new INotificationId[]
        {
            new TestNotificationId(), new DayTime1NotificationArgs(), new DayTime2NotificationArgs(), new DayTime3NotificationArgs(),
            new FarAloneNotificationArgs(), new HolidayEndNotificationArgs(), new HolidayReminderNotificationArgs(), new HolidayStartNotificationArgs(),
            new LifeNotificationArgs(), new OfferNotificationArgs(), new RoomNotificationId(), new SpecialReminderNotificationArgs(),
            new SpecialStartNotificationArgs(), new DiamondRunNotificationId(), new RegularOfferNotificationArgs(),
        }.ToDictionary(kind => kind.GetType());

        public NotificationIdMaster()
        {
            EngineLog.Info($"[Notification Id Master]: Count of founded keys: {_instances.Count}");
            // Ordinal comparison keeps the order independent of the device's language. Namespaces
            // count too: TestNotificationId gets 0, DayTime1NotificationArgs 1,
            // SpecialStartNotificationArgs 12, DiamondRunNotificationId 13 and
            // RegularOfferNotificationArgs 14. Renaming or moving a class can therefore shift
            // numbers as well.
            foreach (var (id, kind) in _instances.Values.OrderBy(kind => kind.GetType().FullName, StringComparer.Ordinal).Index())
                kind.SetId(id);
        }

        public int GetId<T>() where T : INotificationId => GetId(typeof(T));

        public int GetId(Type kind)
        {
            // Matches the exact type: a base class or an interface isn't found, and the caller
            // then goes on with 0 after the logged error.
            if (_instances.TryGetValue(kind, out var known))
                return known.Id;
            EngineLog.Error($"[Notification Id Master]: Can't find type {kind.FullName} that implements interface INotificationId and has constructor without parameters!");
            return 0;
        }

        public IEnumerator<INotificationId> GetEnumerator() => _instances.Values.GetEnumerator();
        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }
}

namespace OvellPlugins.Services.Notifications.Core.Examples
{
    public sealed class TestNotificationId : NotificationId;

    /// <summary>An example of how a notification is scheduled.</summary>
    public sealed class TestNotificationClient
    {
        /// <summary>
        /// Creating the object is enough to schedule: once, five minutes from now by local time.
        /// </summary>
        public TestNotificationClient() =>
            NotificationService.ScheduleNotification<TestNotificationId>(new NotificationArgs("Title", "Body", World.Current.Time.LocalNow.AddMinutes(5), false));
    }
}

namespace Velmora.Notifications
{
    public sealed class DayTime1NotificationArgs : NotificationId;
    public sealed class DayTime2NotificationArgs : NotificationId;
    public sealed class DayTime3NotificationArgs : NotificationId;
    public sealed class FarAloneNotificationArgs : NotificationId;
    public sealed class HolidayEndNotificationArgs : NotificationId;
    public sealed class HolidayReminderNotificationArgs : NotificationId;
    public sealed class HolidayStartNotificationArgs : NotificationId;
    public sealed class LifeNotificationArgs : NotificationId;
    public sealed class OfferNotificationArgs : NotificationId;
    public sealed class RoomNotificationId : NotificationId;
    public sealed class SpecialReminderNotificationArgs : NotificationId;
    public sealed class SpecialStartNotificationArgs : NotificationId;
}

namespace Velmroa.Purchasing.DiamondRun.Presenter
{
    public sealed class DiamondRunNotificationId : NotificationId;
}

namespace Velmroa.Purchasing.RegularOffer
{
    public sealed class RegularOfferNotificationArgs : NotificationId;
}
