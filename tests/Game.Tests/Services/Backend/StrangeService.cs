using System.Text.Json.Nodes;
using Engine;
using Service;

namespace Game.Tests.Services;

static class StrangeService
{
    /// <summary>Tells the game also what our own service would refuse to start with: one of another version may.</summary>
    public static World WithStrangeService(this World world, string settings)
    {
        var sound = JsonNode.Parse(settings).AsObject();
        var (liveOps, document) = (sound["live_ops"], sound["remote_settings"]);
        sound.Remove("live_ops");
        sound.Remove("remote_settings");
        var service = new GameService(Path.Combine(world.Storage.Folder, "service"), () => world.Time.UtcNow, new ServiceSettings(sound.ToJsonString()));
        world.Web = new Wire(new BuiltInService(() => service))
        {
            Tamper = (path, answer) => Lay(path.EndsWith("/live") ? liveOps : path.StartsWith("api/manifest") ? document : null, answer["data"]),
        }.Transport;
        return world;
    }

    static void Lay(JsonNode above, JsonNode below)
    {
        foreach (var (key, change) in above?.AsObject() ?? [])
            if (change is JsonObject && below[key] is JsonObject)
                Lay(change, below[key]);
            else if (change is null)
                below.AsObject().Remove(key);
            else
                below[key] = change.DeepClone();
    }
}
