using Engine;

namespace Game.Tests.Services;

/// <summary>Adverts that load and end when a test says so.</summary>
sealed class ScriptedAdverts : IAdverts
{
    readonly HashSet<string> ready = [];

    public event Action<bool> Initialized;
    public event Action<AdvertEvent, AdvertInfo> Happened;

    public string Name => "scripted";
    public bool NeedsKey => false;
    public bool HasUserConsent { get; set; }
    public bool FailsToLoad { get; set; }
    public List<(string Unit, double At)> Loads { get; } = [];
    public List<string> Shown { get; } = [];

    public void Initialize(string key) => Initialized?.Invoke(true);
    public bool IsReady(string unitId) => ready.Contains(unitId);

    public void Load(string unitId)
    {
        Loads.Add((unitId, World.Current.Time.Now));
        if (!FailsToLoad)
            ready.Add(unitId);
        Happened?.Invoke(FailsToLoad ? AdvertEvent.LoadFailed : AdvertEvent.Loaded, new(unitId));
    }

    public void Show(string unitId)
    {
        ready.Remove(unitId);
        Shown.Add(unitId);
    }

    public void Tell(params AdvertEvent[] course) => Array.ForEach(course, what => Happened?.Invoke(what, new(Shown[^1], "net", "video", 0.25)));
}

/// <summary>Notes all that the services for reports are told, a line for each call.</summary>
sealed class ScriptedReports : IEventAnalytics, IProductAnalytics, ICustomEvents, IAttribution, ICrashReports
{
    public List<string> Lines { get; } = [];
    public Action<string> Answer { get; private set; } = _ => { };
    public IAttributionListener Listener { get; private set; }
    public string Id => "campaign-7";

    public OutsideServices AsAll() => new() { EventAnalytics = this, ProductAnalytics = this, CustomEvents = this, Attribution = this, CrashReports = this };

    public void CheckDependencies(Action<string> done) => Answer = done;
    public void EnableCollection(TimeSpan sessionTimeout) { }
    public void ResetData() => Lines.Add("reset");
    public void ClearUserProperties() => Lines.Add("clear");
    public void SetUserId(string id) => Lines.Add($"id {id}");
    public void SetMetadata(string key, string value) => Lines.Add($"crash {key}={value}");
    public void Init(string key, string userId, bool writesLog, bool tracksSessions) => Lines.Add("product starts");
    public void Start(string developerKey, string appId, bool isDebug, IAttributionListener listener) => Listener = listener;
    public void SendEvent(string name, IReadOnlyDictionary<string, string> values) => Note("attribution", name, values);
    public void LogAdRevenue(string network, string mediation, double revenue, string currency) => Lines.Add($"revenue {network} {currency}");
    public void LogRevenue(string productId, int quantity, double price, string receipt, string receiptSignature) => Lines.Add($"revenue {productId}");

    void IEventAnalytics.LogEvent(string name, IReadOnlyList<KeyValuePair<string, object>> parameters) => Note("event", name, parameters);
    void IEventAnalytics.SetUserProperty(string name, string value) => Lines.Add($"event {name}={value}");
    void IProductAnalytics.LogEvent(string name, IReadOnlyDictionary<string, object> parameters) => Note("product", name, parameters);
    void IProductAnalytics.SetUserProperty(string name, object value) => Lines.Add($"product {name}={value}");
    void ICustomEvents.LogEvent(string name, IReadOnlyDictionary<string, object> parameters) => Note("engine", name, parameters);

    void Note<T>(string service, string name, IEnumerable<KeyValuePair<string, T>> values) =>
        Lines.Add($"{service} {name}({string.Join(", ", values?.Select(pair => $"{pair.Key}={(pair.Value is DateTime ? "date" : pair.Value)}") ?? [])})");
}

/// <summary>Signs everybody in. What it is told of the game it notes, and then may fail.</summary>
sealed class ScriptedSignIn : ISocialSignIn, IPlatformSignIn
{
    public SignInResult Result { get; set; }
    public List<string> Events { get; } = [];
    public bool FailsAfterEvents { get; init; }
    public bool IsInitialized { get; init; } = true;
    public bool IsSignedIn => true;

    public void Initialize(Action onReady) => onReady();
    public void ReportActivation() { }

    public void LogEvent(string name, IReadOnlyDictionary<string, string> values)
    {
        Events.Add($"{name}: {string.Join(", ", values)}");
        if (FailsAfterEvents)
            throw new InvalidOperationException("the network fails");
    }

    public void SignIn(string[] readPermissions, Action<SignInResult> onResult) => onResult(Result);
    public void SignIn(Action<SignInResult> onResult) => onResult(Result);
    public void AskName(Action<string> onName) => onName("Ada");
    public void AskPicture(int size, Action<Sprite> onPicture) => onPicture(null);
    public void AskCredentialState(string userId, Action<string> onState) => onState("authorized");
}

sealed class ScriptedNotifications : INotifications
{
    public Dictionary<int, DeviceNotification> Waiting { get; } = [];
    public bool Grants { get; set; } = true;

    public bool Start() => true;
    public void Register(NotificationChannel channel) { }
    public void Send(int id, DeviceNotification notification, string channelId) => Waiting[id] = notification;
    public void Cancel(int id) => Waiting.Remove(id);
    public void CancelAll() => Waiting.Clear();
    public void RequestAuthorization(Action<bool, string> answer) => answer(Grants, "");
}

sealed class ScriptedConsent(string texts) : IConsent
{
    public bool HasAgreed { get; private set; }

    public bool CheckNeedShow(string locale) => !HasAgreed;
    public string GdprTexts() => texts;
    public void SaveUserAnswer() => HasAgreed = true;
}
