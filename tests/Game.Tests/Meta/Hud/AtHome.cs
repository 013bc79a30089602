using System.Text.Json.Nodes;
using Content;
using DataManagement;
using Engine;
using Game.App;
using Game.Ui;
using Service;

namespace Game.Tests.Hud;

/// <summary>A player at home, whose service can be disturbed. Only the home's own news step before the player, not those of rooms and events.</summary>
sealed class AtHome : IDisposable
{
    const string OwnModules = """
        { "live_ops": { "modules_order": {
            "default_order": ["start_crystal", "welcome_back", "whats_new", "refund_special"],
            "scene_specific_order": { "game": ["rate_the_game", "live"] } } } }
        """;

    readonly GameService service;

    /// <param name="level">The player's next one.</param>
    /// <param name="save">What else the player has; the starting crystals were given long ago, unless this says otherwise.</param>
    /// <param name="settings">What differs in the service's settings.</param>
    /// <param name="other">Another device, whose service and clock this one shares.</param>
    /// <param name="language">Of the device.</param>
    /// <param name="size">Of the window.</param>
    public AtHome(int level = 5, Action save = null, string settings = "{}", AtHome other = null, string language = "en", (int, int)? size = null)
    {
        Game = new HeadlessGame { Clock = other?.Game.Clock ?? new(), Language = language, Size = size ?? (1280, 720) };
        var changes = JsonNode.Parse(settings)!.AsObject();
        var liveOps = changes["live_ops"] ??= new JsonObject();
        liveOps["modules_order"] = JsonNode.Parse(OwnModules)!["live_ops"]!["modules_order"]!.DeepClone();
        service = other?.service ?? new GameService(Path.Combine(Game.Folder, "service"), () => Game.Clock.UtcNow, new ServiceSettings(changes.ToJsonString()));
        Game.Service = world => world.Web = new WebTransport(new Line(this) { InnerHandler = new BuiltInService(() => service) }) { IsInStep = true };
        Game.Save = PreparedSave.AtLevel(level) + (() =>
        {
            Profile.FirstCapitalReceivedCrystal = true;
            Crystals.SetCount(0);
            save?.Invoke();
            foreach (var set in DataBase.SyncedSets)
                set.SaveUnmarked();
        });
    }

    public HeadlessGame Game { get; }

    /// <summary>Gets the path of each request and the service's answer, and gives what arrives.</summary>
    public Func<string, HttpResponseMessage, Task<HttpResponseMessage>> Disturb { get; set; } = (_, answer) => Task.FromResult(answer);

    public static Currency.Cristal Crystals => Wallet.GetCurrency<Currency.Cristal>();
    public static Currency.Live Lives => Wallet.GetCurrency<Currency.Live>();

    public WindowManager.Window TopWindow => Game.World.Find<WindowManager>().PeekWindow();

    /// <summary>Starts the game, or starts it anew, and goes home.</summary>
    public HeadlessGame Start()
    {
        Game.Launch(BaseSceneController.META_SCENE_INDEX).WaitForScene(BaseSceneController.META_SCENE_INDEX);
        Game.Run(0.4f);
        return Game;
    }

    /// <summary>Clicks twice on the same spot, as fast as can be.</summary>
    public void DoubleTap(string name)
    {
        Game.Tap(name);
        Game.TapAt(Game.World.Input.PointerPosition);
    }

    public void Type(string field, string text)
    {
        Game.Tap(field);
        Game.World.Input.KeyDown(Key.A, KeyModifiers.Control);
        Game.World.Input.Type(text);
        Game.Step();
    }

    public void WaitUntilIdle() => Game.WaitUntil(() => TopWindow == null && Game.CanTap("interface.play_button/Play"), "the usual HUD");

    public void Dispose() => Game.Dispose();

    sealed class Line(AtHome home) : DelegatingHandler
    {
        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken token) =>
            await home.Disturb(request.RequestUri!.AbsolutePath, await base.SendAsync(request, token).ConfigureAwait(false)).ConfigureAwait(false);
    }
}
